type Pictures = readonly (string | Blob)[]

/** New pictures as they are sent: "0.png", "1.png", … in their order. */
export const asPngs = (pictures: Pictures) =>
  pictures.map((picture, at) => new File([picture], `${at}.png`, { type: 'image/png' }))

/** A picture as the phone's gallery gave it; it is drawn anew before it can be sent. */
export const isWaiting = (picture: string | Blob): picture is File => picture instanceof File
