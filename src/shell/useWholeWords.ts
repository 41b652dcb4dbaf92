import { onBeforeUnmount, onMounted } from 'vue'
import { endsWord } from '@/helpers/endsWord'

/** `v-model` waits for the end of a word that is composed: where the return key comes before that, it ends the word first. */
export function useWholeWords() {
  const stop = new AbortController()

  function confirmed(event: KeyboardEvent) {
    const input = event.target
    if (event.key !== 'Enter' || !event.isComposing || endsWord(event) || !(input instanceof HTMLInputElement)) return
    input.blur()
    input.focus()
  }

  onMounted(() => window.addEventListener('keydown', confirmed, { capture: true, signal: stop.signal }))
  onBeforeUnmount(() => stop.abort())
}
