import { h, ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { useLayer, type LayerFlag } from '@/core/layers'
import { createLeftText } from '@/core/leftText'
import { useWidget } from '../pickers/widgets'
import { firstFault, type Check } from './checks'
import InputPanel from './InputPanel.vue'
import type { Keyboard } from './rows'

interface TextQuestion {
  title: string
  value?: string
  /** "请输入" and the title, when it isn't given. */
  placeholder?: string
  /** Several lines. */
  lines?: boolean
  keyboard?: Keyboard
  /** What an empty text is answered with; false accepts it. */
  missing?: string | false
  checks?: readonly Check[]
  /** Has the text stored while the panel waits. When it fails or answers false, the panel stays open with the text. */
  store?: (text: string) => Promise<unknown>
}

/** Asks for a text in a panel that the back key closes; the function answers nothing when it was left. */
export function useInputPanel(flag: LayerFlag = 'popoverAll') {
  const app = useApp()
  const question = shallowRef<TextQuestion>({ title: '' })
  const text = ref('')
  const show = ref(false)
  const left = createLeftText()
  let settle: ((text?: string) => void) | undefined

  function close(answer?: string) {
    show.value = false
    settle?.(answer)
    settle = undefined
  }

  async function isStored(typed: string) {
    const { store } = question.value
    if (!store) return true
    const answer = await app
      .withMask('', () => store(typed))
      .catch(error => {
        app.sayLost(error)
        return false
      })
    return answer !== false
  }

  async function confirm() {
    const { missing = '请输入内容', checks } = question.value
    const typed = text.value.trim() && text.value
    const fault = typed ? firstFault(checks, typed) : missing
    if (fault) app.$toast.show(fault)
    if (fault || !(await isStored(typed))) return false
    close(typed)
    return true
  }

  useLayer(flag, show, () => {
    left.keep(question.value, text.value)
    close()
  })
  useWidget(() =>
    h(InputPanel, {
      title: question.value.title,
      placeholder: question.value.placeholder ?? `请输入${question.value.title}`,
      lines: question.value.lines,
      keyboard: question.value.keyboard,
      confirm,
      show: show.value,
      'onUpdate:show': open => open || close(),
      text: text.value,
      'onUpdate:text': typed => (text.value = typed),
    }),
  )

  return function askText(asked: TextQuestion): Promise<string | undefined> {
    close()
    app.$toast.close()
    question.value = asked
    text.value = left.take(asked)
    show.value = true
    return new Promise(resolve => (settle = resolve))
  }
}
