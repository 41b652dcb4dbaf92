import { ref, type Ref } from 'vue'
import type { Phone } from '@/phone/phone'

interface ToastServices {
  $toast: {
    /** "system" shows the phone's own toast. A refusal may come without words: then it says that something failed. */
    show(text: string | undefined, type?: 'div' | 'system'): void
    close(): void
    text: Ref<string>
  }
}

declare module './app' {
  interface App extends ToastServices {}
}

export const wordless = '操作失败'

/** Long texts stand longer. */
const durationOf = (text: string) => Math.max(2000, Math.min(6000, text.length * 120))

export function createToast(phone: Phone): ToastServices {
  const text = ref('')
  let timer: ReturnType<typeof setTimeout> | undefined

  function close() {
    clearTimeout(timer)
    text.value = ''
  }

  return {
    $toast: {
      text,
      close,
      show(words, type = 'div') {
        const message = words || wordless
        if (type === 'system') return phone.toast(message)
        close()
        text.value = message
        timer = setTimeout(close, durationOf(message))
      },
    },
  }
}
