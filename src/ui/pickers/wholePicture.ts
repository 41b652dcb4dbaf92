import { redraw } from '@/helpers/pictures'

/** A photo of more would take minutes on a phone's line. By its sides, a long screenshot couldn't be read any more. */
const mostPixels = 2000 * 1500

export const toPng = (file: File) => redraw(file, mostPixels, 'image/png')

/** A photo for a page that anybody may open: the phone's own file is many times larger, and tells where it was taken. */
export const toPublicPhoto = async (file: File) =>
  new File([await redraw(file, mostPixels, 'image/jpeg')], file.name, { type: 'image/jpeg' })
