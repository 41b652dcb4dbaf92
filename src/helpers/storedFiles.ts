type Names = string | null | undefined

/** Full addresses of stored files, whose names come joined by commas. */
export const filesIn = (folder: string, names: Names) =>
  names && names !== 'null'
    ? names
        .split(',')
        .filter(Boolean)
        .map(name => folder + name)
    : []

/** The address of the first one; empty when there is none. */
export const firstPicture = (folder: string, names: Names) => filesIn(folder, names)[0] ?? ''

/** The address of the still picture that the server makes of a video. */
export const stillOf = (video: string) => video.replace(/mp4$/i, 'jpg')
