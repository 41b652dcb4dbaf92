import { chooseFiles } from '@/helpers/chooseFiles'

/** A picture at its own size, as PNG; it rejects for a file that is none. */
export async function toPng(file: File): Promise<Blob> {
  const address = URL.createObjectURL(file)
  try {
    const picture = new Image()
    picture.src = address
    await picture.decode()
    const canvas = document.createElement('canvas')
    canvas.width = picture.naturalWidth
    canvas.height = picture.naturalHeight
    canvas.getContext('2d')!.drawImage(picture, 0, 0)
    return await new Promise((resolve, reject) =>
      canvas.toBlob(png => (png ? resolve(png) : reject(new Error('The picture is too large'))), 'image/png'),
    )
  } finally {
    URL.revokeObjectURL(address)
  }
}

export async function chooseWholePicture() {
  const [file] = await chooseFiles('image/*')
  return file && toPng(file)
}
