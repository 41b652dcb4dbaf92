import type { AppStorage } from '../storage'

export interface Reply {
  action: number
  // eslint-disable-next-line @typescript-eslint/no-explicit-any
  data?: any
  id?: string | number
}

export interface Outgoing {
  /** None in the flat frames of recruitment. */
  action?: number
  text: string
  /** Replies don't say what they answer: they belong to the oldest request that accepts them. */
  accepts?(reply: Reply): boolean
  answered?(reply: Reply): void
}

const message = 2
/** These only ask: they are worthless after a reload, and asked again when no answer came. */
const isRequest = ({ action }: Outgoing) => action !== undefined && [5, 6, 8, 9].includes(action)

/** Characters kept in local storage; pictures beyond that stay in memory. */
const room = 1_000_000
/** Messages remembered as unconfirmed while it isn't known whether the server confirms any. */
const unsureCount = 20

/** Every frame on its way, in order, until it was sent and, if it wants one, has its reply. */
export function createOutbox(storage: AppStorage, key: string, send: (text: string) => boolean) {
  let waiting: Outgoing[] = []
  let sent: Outgoing[] = []
  let confirmsMessages = false
  const kept = storage.get(key)
  if (kept) waiting = (JSON.parse(kept) as string[]).map(text => ({ action: JSON.parse(text).action, text }))

  function keep() {
    const texts: string[] = []
    let left = room
    for (const frame of waiting) {
      if (isRequest(frame) || frame.text.length > left) continue
      texts.push(frame.text)
      left -= frame.text.length
    }
    if (!texts.length) return storage.remove(key)
    try {
      storage.set(key, JSON.stringify(texts))
    } catch {
      storage.remove(key)
    }
  }

  function flush() {
    const count = waiting.length
    while (waiting.length && send(waiting[0].text)) {
      const frame = waiting.shift()!
      if (isRequest(frame) || frame.action === message) sent.push(frame)
    }
    if (!confirmsMessages) sent = sent.filter((frame, index) => isRequest(frame) || index >= sent.length - unsureCount)
    if (waiting.length < count) keep()
  }

  return {
    flush,
    post(frame: Outgoing) {
      waiting.push(frame)
      flush()
      if (waiting.length) keep()
    },
    answer(reply: Reply) {
      if (reply.action === message) confirmsMessages = true
      const index = sent.findIndex(frame => frame.action === reply.action && (frame.accepts?.(reply) ?? true))
      const [frame] = index < 0 ? [] : sent.splice(index, 1)
      frame?.answered?.(reply)
      return frame
    },
    /** Whatever has no reply yet waits again. */
    dropped() {
      waiting = [...sent.filter(frame => isRequest(frame) || confirmsMessages), ...waiting]
      sent = []
      keep()
    },
    empty() {
      waiting = []
      sent = []
      storage.remove(key)
    },
  }
}
