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

  const reactions: { [Type in keyof HTMLElementEventMap]?: (event: HTMLElementEventMap[Type]) => void } = {
    compositionstart({ target }) {
      if (target instanceof HTMLElement && target.matches(confirmedByKey)) composed = target
    },
    compositionend: () => (composed = undefined),
    keydown(event) {
      if (event.keyCode === 229) event.stopImmediatePropagation()
      else if (event.key === 'Enter') endWord()
    },
    click: ({ target }) => target !== composed && endWord(),
  }

  onMounted(() => {
    for (const [type, react] of Object.entries(reactions)) {
      window.addEventListener(type, react as EventListener, { capture: true, signal: stop.signal })
    }
  })
  onBeforeUnmount(() => stop.abort())
}
