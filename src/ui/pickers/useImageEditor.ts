import { h, shallowRef } from 'vue'
import { useLayer } from '@/core/layers'
import { useTurns } from '@/core/presence'
import { chooseFiles } from '@/helpers/chooseFiles'
import ImageEditor from './ImageEditor.vue'
import { fitting, type ImageFormat } from './outputSize'
import { usePickerPage } from './usePickerPage'
import { useWidget } from './widgets'

const beforeChooser = 200
const usualFormat = fitting(888, 888)

/**
 * Lets the user choose a picture and cut it to a frame. The function answers a PNG, or nothing when it was left. With
 * false `accept` refuses the picture, and the editor stays open with it.
 */
export function useImageEditor() {
  const page = usePickerPage<Blob>('imageEditor')
  const task = shallowRef<{ file: File; format: ImageFormat }>()
  useLayer('imageEditor', page.isOpen)

  useWidget(() =>
    page.isOpen.value && task.value
      ? h(ImageEditor, { ...task.value, onClose: () => (page.isOpen.value = false), onConfirm: page.confirm })
      : undefined,
  )

  const begin = useTurns()

  return async function editImage(
    format: ImageFormat = usualFormat,
    accept?: (picture: Blob) => unknown,
  ): Promise<Blob | undefined> {
    const isAwaited = begin()
    await new Promise(resolve => setTimeout(resolve, beforeChooser))
    // A double tap asks once.
    if (!isAwaited()) return undefined
    const [file] = await chooseFiles('image/*')
    if (!file) return undefined
    task.value = { file, format }
    return page.open(accept)
  }
}
