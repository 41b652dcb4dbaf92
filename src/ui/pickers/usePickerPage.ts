import { computed, shallowRef, watch, type WritableComputedRef } from 'vue'
import { useApp } from '@/core/app'

type PickerName = 'dataPicker' | 'datePicker' | 'imageEditor'

const updates = {
  dataPicker: 'updateDataPickerPage',
  datePicker: 'updateDatePickerPage',
  imageEditor: 'updateImageEditorPage',
} as const

interface PickerPage<Answer> {
  /** Open exactly while the picker's flag in the store is up. */
  isOpen: WritableComputedRef<boolean>
  open(): Promise<Answer | undefined>
  /** Closes with an answer; every other way of closing is a cancel and answers nothing. */
  confirm(answer: Answer): void
}

export function usePickerPage<Answer>(name: PickerName): PickerPage<Answer> {
  const { index } = useApp().store
  const settle = shallowRef<(answer?: Answer) => void>()

  const isOpen = computed({
    get: () => !!settle.value && index[`${name}Page`],
    set: type => index[updates[name]]({ type }),
  })

  function finish(answer?: Answer) {
    const answered = settle.value
    settle.value = undefined
    answered?.(answer)
  }

  watch(isOpen, open => open || finish())

  return {
    isOpen,
    open() {
      finish()
      return new Promise(resolve => {
        settle.value = resolve
        isOpen.value = true
      })
    },
    confirm(answer) {
      isOpen.value = false
      finish(answer)
    },
  }
}
