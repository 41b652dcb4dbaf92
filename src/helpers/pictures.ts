async function load(picture: Blob) {
  const address = URL.createObjectURL(picture)
  try {
    const image = Object.assign(new Image(), { src: address })
    await image.decode()
    return image
  } finally {
    URL.revokeObjectURL(address)
  }
}

/** Some phones keep photos as HEIC, which most web views can't show. */
export const canShow = (picture: Blob) =>
  load(picture).then(
    () => true,
    () => false,
  )

/** A copy at the picture's own size, unless that has more pixels; it rejects for a file that is no picture. */
export async function redraw(picture: Blob, mostPixels: number, type: 'image/png' | 'image/jpeg', quality = 0.9) {
  const image = await load(picture)
  const { naturalWidth: width, naturalHeight: height } = image
  const scale = Math.min(1, Math.sqrt(mostPixels / (width * height)))
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width: Math.floor(width * scale), height: Math.floor(height * scale) })
  canvas.getContext('2d')!.drawImage(image, 0, 0, canvas.width, canvas.height)
  const copy = await new Promise<Blob | null>(done => canvas.toBlob(done, type, quality))
  if (!copy) throw new Error('The picture is too large for a canvas')
  return copy
}
