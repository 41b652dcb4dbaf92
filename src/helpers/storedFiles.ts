import { fileAddress } from './files'

type Names = string | null | undefined

/** The names of stored files, which come joined by commas. */
export const namesIn = (names: Names) => (names && names !== 'null' ? names.split(',').filter(Boolean) : [])

/** Their full addresses. */
export const filesIn = (folder: string, names: Names) => namesIn(names).map(name => fileAddress(folder + name))

/** The address of the first one; empty when there is none. */
export const firstPicture = (folder: string, names: Names) => filesIn(folder, names)[0] ?? ''

/** The address of the still picture that the server makes of a video. */
export const stillOf = (video: string) => video.replace(/mp4$/i, 'jpg')
