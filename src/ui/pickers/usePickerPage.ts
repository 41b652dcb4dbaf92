import { computed, shallowRef, watch, type WritableComputedRef } from 'vue'
import { useApp } from '@/core/app'
import { usePresence } from '@/core/presence'

const updates = {
  dataPicker: 'updateDataPickerPage',
  datePicker: 'updateDatePickerPage',
  imageEditor: 'updateImageEditorPage',
} as const
type PickerName = keyof typeof updates
const names = Object.keys(updates) as PickerName[]

interface PickerPage<Answer> {
  /** Open exactly while the picker's flag in the store is up. */
  isOpen: WritableComputedRef<boolean>
  /** What was loaded to choose from has come too late: its screen was left, or another picker is open by now. */
  isLate(): boolean
  /** `accept` gets the answer first; with false the picker stays open. */
  open(accept?: (answer: Answer) => unknown): Promise<Answer | undefined>
  /** Closes with an answer; every other way of closing is a cancel and answers nothing. */
  confirm(answer: Answer): Promise<void>
}

export function usePickerPage<Answer>(name: PickerName): PickerPage<Answer> {
  const { caches, layers } = useApp()
  const { index } = caches
  const isHere = usePresence()
  const settle = shallowRef<(answer?: Answer) => void>()
  let accept: ((answer: Answer) => unknown) | undefined
  /** The back key, too, waits for the word on an answer. */
  let isWaiting = false

  const isOpen = computed({
    get: () => !!settle.value && index[`${name}Page`],
    set: type => isWaiting || index[updates[name]]({ type }),
  })

  function finish(answer?: Answer) {
    const answered = settle.value
    settle.value = undefined
    answered?.(answer)
  }

  watch(isOpen, open => open || finish())

  const isLate = () => !isHere() || names.some(layers.isOpen)

  return {
    isOpen,
    isLate,
    open(asked) {
      if (isLate()) return Promise.resolve(undefined)
      accept = asked
      return new Promise(resolve => {
        settle.value = resolve
        isOpen.value = true
      })
    },
    async confirm(answer) {
      if (isWaiting) return
      isWaiting = true
      try {
        if ((await accept?.(answer)) === false) return
      } finally {
        isWaiting = false
      }
      isOpen.value = false
      finish(answer)
    },
  }
}
