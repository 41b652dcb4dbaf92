import { useRouter, type HistoryState } from 'vue-router'

/**
 * Keeps what a screen was opened for with its step in the history. On the way back, and after a reload, it is found
 * there, whatever others have left for the same screen meanwhile.
 */
export function useOpened<Value extends object>(read: () => Value): Value {
  const { history } = useRouter().options
  const known = history.state.opened
  if (known) return known as Value
  const opened = read() as HistoryState
  history.replace(history.location, { ...history.state, opened })
  return opened as Value
}
