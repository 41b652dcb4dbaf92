/*
 * Holds one picture size, 1000 by 750, as width, minimum and maximum.
 */
import type { ImageFormat } from '@/ui/pickers/outputSize'

export const pictureFormat: ImageFormat = {
  aspectRatio: 1,
  width: 1000,
  height: 750,
  minWidth: 1000,
  minHeight: 750,
  maxWidth: 1000,
  maxHeight: 750,
}
