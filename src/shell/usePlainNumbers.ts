import { onBeforeUnmount, onMounted } from 'vue'

function plainNumber(input: HTMLInputElement) {
  const [keyboard, fills] = ['inputmode', 'autocomplete'].map(name => input.getAttribute(name))
  // Address books put characters around a number that nobody sees.
  const text = input.value.normalize('NFKC').replace(/[\s\p{Cf}]/gu, '')
  // Some regions have a comma for the point, also on the keys. "1,000" may be a thousand.
  if (keyboard === 'decimal') return text.replace(/^(\d+),(\d\d?)$/, '$1.$2')
  const mobile = /^(?:\+?86)?(1\d{10})$/.exec(text.replaceAll('-', ''))?.[1]
  return ((keyboard === 'tel' || fills === 'username' || fills === 'tel-national') && mobile) || text
}

/** A field for a number gets it as it is checked and sent, however a keyboard, an address book or autofill writes it. */
export function usePlainNumbers() {
  const stop = new AbortController()

  function entered(event: Event) {
    const input = event.target
    if (event instanceof KeyboardEvent && event.key !== 'Enter') return
    if (!(input instanceof HTMLInputElement && /numeric|decimal|tel/.test(input.getAttribute('inputmode') ?? '')))
      return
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
