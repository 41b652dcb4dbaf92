import { onBeforeUnmount, onMounted } from 'vue'

const confirmedByKey = 'input, [enterkeyhint]'

/**
 * Knows for all fields how keyboards compose: Chinese ones their words, those of Android every word. A key that only ends
 * or gives up a word is the keyboard's own, and reaches nothing else. Whatever confirms a text meanwhile, the return key
 * or a tap, ends the word first: `v-model` waits for that, and the keyboard would write it once more into a field that
 * is emptied.
 */
export function useWholeWords() {
  const stop = new AbortController()
  let composed: HTMLElement | undefined

  function endWord() {
    const field = composed
    // Browsers don't tell of the end of a word whose field has left the page.
    if (!field || field !== document.activeElement) return
    field.blur()
    field.focus()
  }

  function begun({ target }: Event) {
    if (target instanceof HTMLElement && target.matches(confirmedByKey)) composed = target
  }

  function pressed(event: KeyboardEvent) {
    if (event.keyCode === 229) event.stopImmediatePropagation()
    else if (event.key === 'Enter') endWord()
  }

  onMounted(() => {
    const options = { capture: true, signal: stop.signal }
    window.addEventListener('compositionstart', begun, options)
    window.addEventListener('compositionend', () => (composed = undefined), options)
    window.addEventListener('keydown', pressed, options)
    window.addEventListener('click', ({ target }) => target !== composed && endWord(), options)
  })
  onBeforeUnmount(() => stop.abort())
}
