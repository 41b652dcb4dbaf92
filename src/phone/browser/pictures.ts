import { chooseFiles } from '@/helpers/chooseFiles'
import { redraw } from '@/helpers/pictures'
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

export const compressPicture = (picture: Blob, quality: number) => redraw(picture, mostPixels, 'image/jpeg', quality)
