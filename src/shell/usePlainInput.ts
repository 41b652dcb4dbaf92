import { onBeforeUnmount, onMounted } from 'vue'

const numberField = 'input:is([inputmode=numeric], [inputmode=decimal], [inputmode=tel])'
const phoneField = '[inputmode=tel], [autocomplete=username], [autocomplete=tel-national]'
const textField = 'input:not([type=password], [type=file])'
/** Address books and documents put them around what is copied. Those within emojis count. */
const unseen = /(?![\u200D\u200C\u{E0020}-\u{E007F}])\p{Cf}/gu

/** As phones write it. Elsewhere than in a search or an account, it may be the size of a plate. */
const mobile = /^\s*(?:\+86[\s-]?)?(1[3-9]\d)[\s-]?(\d{4})[\s-]?(\d{4})\s*$/

function plainInput(input: HTMLInputElement) {
  if (!input.matches(numberField)) {
    const text = input.value.replace(unseen, '')
    return input.matches(`[type=search], ${phoneField}`) ? text.replace(mobile, '$1$2$3') : text
  }
  const text = input.value.normalize('NFKC').replace(/[\s\p{Cf}]/gu, '')
  // That of a bank account may look like a phone's.
  if (input.matches(phoneField)) return /^(?:\+?86)?(1\d{10})$/.exec(text.replaceAll('-', ''))?.[1] ?? text
  // Some regions have a comma for the point, also on the keys. "1,000" may be a thousand.
  return text.replace(/^(\d+),(\d\d?)$/, '$1.$2')
}

/**
 * A field for a number gets it as it is checked and sent, however a keyboard, an address book or autofill writes it. No
 * other of one line gets characters that nobody sees. The page listens for all of them: some grids have hundreds.
 */
export function usePlainInput() {
  const stop = new AbortController()

  function entered(event: Event) {
    const input = event.target
    if (event instanceof KeyboardEvent && event.key !== 'Enter') return
    if (!(input instanceof HTMLInputElement && input.matches(textField))) return
    const plain = plainInput(input)
    if (plain === input.value) return
    input.value = plain
    input.dispatchEvent(new Event('input', { bubbles: true }))
  }

  onMounted(() => {
    for (const type of ['change', 'keydown']) {
      window.addEventListener(type, entered, { capture: true, signal: stop.signal })
    }
  })
  onBeforeUnmount(() => stop.abort())
}
