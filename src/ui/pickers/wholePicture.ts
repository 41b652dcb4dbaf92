/** A photo of more would take minutes on a phone's line. By its sides, a long screenshot couldn't be read any more. */
const mostPixels = 2000 * 1500

/** A picture at its own size, unless that is huge, as PNG; it rejects for a file that is none. */
export async function toPng(file: File): Promise<Blob> {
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
      canvas.toBlob(png => (png ? resolve(png) : reject(new Error('The picture is too large'))), 'image/png'),
    )
  } finally {
    URL.revokeObjectURL(address)
  }
}
