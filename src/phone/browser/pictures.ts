import { chooseFiles } from '@/helpers/chooseFiles'
import type { Camera, Gallery } from '../phone'

export const browserGallery: Gallery = {
  async choose(most, tooMany) {
    const files = await chooseFiles('image/*', true)
    if (files.length > most) tooMany()
    return files.slice(0, most)
  },
}

export const browserCamera: Camera = {
  async take() {
    const [photo] = await chooseFiles('image/jpeg', false, 'environment')
    return photo
  },
}

/** The most that a canvas holds on iOS; larger photos would keep a chat's line busy for minutes, too. */
const mostPixels = 4096 ** 2

export async function compressPicture(picture: Blob, quality: number): Promise<Blob> {
  const bitmap = await createImageBitmap(picture)
  const { width, height } = bitmap
  const scale = Math.min(1, Math.sqrt(mostPixels / (width * height)))
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width: Math.floor(width * scale), height: Math.floor(height * scale) })
  canvas.getContext('2d')!.drawImage(bitmap, 0, 0, canvas.width, canvas.height)
  bitmap.close()
  const copy = await new Promise<Blob | null>(done => canvas.toBlob(done, 'image/jpeg', quality))
  if (!copy) throw new Error('The picture is too large for a canvas')
  return copy
}
