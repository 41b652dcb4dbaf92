import { onBeforeUnmount, onMounted } from 'vue'

const numberField = 'input:is([inputmode=numeric], [inputmode=decimal], [inputmode=tel])'
const phoneField = '[inputmode=tel], [autocomplete=username], [autocomplete=tel-national]'

function plainNumber(input: HTMLInputElement) {
  // Address books put characters around a number that nobody sees.
  const text = input.value.normalize('NFKC').replace(/[\s\p{Cf}]/gu, '')
  // That of a bank account may look like a phone's.
  if (input.matches(phoneField)) return /^(?:\+?86)?(1\d{10})$/.exec(text.replaceAll('-', ''))?.[1] ?? text
  // Some regions have a comma for the point, also on the keys. "1,000" may be a thousand.
  return text.replace(/^(\d+),(\d\d?)$/, '$1.$2')
}

/**
 * A field for a number gets it as it is checked and sent, however a keyboard, an address book or autofill writes it. The
 * page listens for all of them: some grids have hundreds.
 */
export function usePlainNumbers() {
  const stop = new AbortController()

  function entered(event: Event) {
    const input = event.target
    if (event instanceof KeyboardEvent && event.key !== 'Enter') return
    if (!(input instanceof HTMLInputElement && input.matches(numberField))) return
    const plain = plainNumber(input)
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
