import { useApp } from './app'
import { useReading } from './reading'
import { isDone, Refusal, type Reply } from './reply'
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

/** The answer gives no record. */
class NoRecord extends Refusal {
  constructor(readonly answer: Reply) {
    super(answer.msg)
  }
}

/** The record that an answer gives. Where there is none, useRecord() tells the server's word on that. */
export function recordIn<Answer extends Reply & { data?: unknown }>(answer: Answer): NonNullable<Answer['data']> {
  if (!answer.data) throw new NoRecord(answer)
  return answer.data
}

export type ReadRecord<Value> = () => Promise<Value | '' | null | undefined>

/** Reads the record that a screen was opened for. Where the server has none, useGone() tells. */
export function useRecord<Value extends object>(id: string, read: ReadRecord<Value>) {
  const tellGone = useGone(id)
  return useReading(async () => {
    try {
      const found = await read()
      if (found) return found
      tellGone()
    } catch (error) {
      if (!(error instanceof NoRecord)) throw error
      tellGone(error.answer)
    }
  })
}
