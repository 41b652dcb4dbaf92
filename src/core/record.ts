import { useApp } from './app'
import { useReading } from './reading'
import { isDone, type Reply } from './reply'
import { dropRow } from './screen'
import { useUnread } from './unread'

/**
 * For a screen that was opened for one record: says that the server has none. ReadFailed then tells why instead of
 * asking again, and the list that led there lets go of its row.
 */
export function useGone(id: string) {
  const { gone } = useUnread()
  // A screen is built while the one before is still shown.
  const opener = useApp().screen.value
  return (answer?: Reply) => {
    gone.value = (!isDone(answer) && answer?.msg) || '该信息已被删除'
    dropRow(opener, id)
  }
}

/** `refused` takes what the server says in place of the record. */
export type ReadRecord<Value> = (refused: (answer: Reply) => void) => Promise<Value | '' | null | undefined | void>

/** Reads the record that a screen was opened for. */
export function useRecord<Value extends object>(id: string, read: ReadRecord<Value>) {
  const tellGone = useGone(id)
  return useReading(async () => {
    let refusal: Reply | undefined
    const found = await read(answer => void (refusal = answer))
    if (found) return found
    tellGone(refusal)
  })
}
