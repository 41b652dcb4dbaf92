import { onScopeDispose } from 'vue'
import type { ImageFormat } from '@/ui/pickers/outputSize'
import { useImageEditor } from '@/ui/pickers/useImageEditor'

/** Lets the user choose and cut a picture, and gives it an address for as long as the screen stands. */
export function usePictureChooser() {
  const editImage = useImageEditor()
  const addresses: string[] = []
  onScopeDispose(() => addresses.forEach(address => URL.revokeObjectURL(address)))

  return async function choosePicture(format: ImageFormat) {
    const file = await editImage(format)
    if (!file) return undefined
    const src = URL.createObjectURL(file)
    addresses.push(src)
    return { src, file }
  }
}
