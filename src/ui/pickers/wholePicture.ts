/** A photo of more would take minutes on a phone's line. By its sides, a long screenshot couldn't be read any more. */
const mostPixels = 2000 * 1500

async function redraw(file: File, type: 'image/png' | 'image/jpeg'): Promise<Blob> {
  const address = URL.createObjectURL(file)
  try {
    const picture = new Image()
    picture.src = address
    await picture.decode()
    const canvas = document.createElement('canvas')
    const { naturalWidth: width, naturalHeight: height } = picture
    const scale = Math.min(1, Math.sqrt(mostPixels / (width * height)))
    canvas.width = Math.round(width * scale)
    canvas.height = Math.round(height * scale)
    canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height)
    return await new Promise((resolve, reject) =>
      canvas.toBlob(copy => (copy ? resolve(copy) : reject(new Error('The picture is too large'))), type, 0.9),
    )
  } finally {
    URL.revokeObjectURL(address)
  }
}

/** A picture at its own size, unless that is huge, as PNG; it rejects for a file that is none. */
export const toPng = (file: File) => redraw(file, 'image/png')

/** A photo for a page that anybody may open: the phone's own file is many times larger, and tells where it was taken. */
export const toPublicPhoto = async (file: File) =>
  new File([await redraw(file, 'image/jpeg')], file.name, { type: 'image/jpeg' })
