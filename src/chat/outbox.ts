import { shallowRef } from 'vue'
import type { AppStorage } from '@/core/storage'

/** The chat server's answer to a request. */
export interface ChatReply {
  action: number
  // eslint-disable-next-line @typescript-eslint/no-explicit-any
  data?: any
  id?: string | number
}

export interface Outgoing {
  /** None in the flat frames of recruitment. */
  action?: number
  text: string
  /** Of a message. */
  msgId?: string
  /** Replies don't say what they answer: they belong to the oldest request that accepts them. */
  accepts?(reply: ChatReply): boolean
  answered?(reply: ChatReply): void
}

const message = 2
const heartbeat = 4
/** These only ask: they are worthless after a reload, and asked again when no answer came. */
const isRequest = ({ action }: Outgoing) => action !== undefined && [5, 6, 8, 9].includes(action)

/** Characters kept in local storage; pictures beyond that stay in memory. */
const room = 1_000_000

/**
 * Every frame on its way, in order. Those that wait for a connection go out with the next registration. What a dying
 * connection may have swallowed goes again: the server and the phones know a message by its id.
 */
export function createOutbox(storage: AppStorage, key: `chatOutbox${string}`, send: (text: string) => boolean) {
  let waiting: Outgoing[] = []
  let sent: Outgoing[] = []
  const unsent = shallowRef<readonly string[]>([])
  let keptTexts = storage.get(key)
  if (keptTexts) {
    waiting = (JSON.parse(keptTexts) as string[]).map(text => {
      const { action, chatMsg } = JSON.parse(text)
      return { action, text, msgId: chatMsg?.msgId }
    })
  }

  function keep() {
    const ids = waiting.flatMap(({ msgId }) => msgId ?? [])
    if (ids.length || unsent.value.length) unsent.value = ids
    const texts: string[] = []
    let left = room
    for (const frame of [...sent, ...waiting]) {
      if (isRequest(frame) || frame.action === heartbeat || frame.text.length > left) continue
      texts.push(frame.text)
      left -= frame.text.length
    }
    const news = texts.length ? JSON.stringify(texts) : ''
    if (news === keptTexts) return
    keptTexts = news
    try {
      if (news) storage.set(key, news)
      else storage.remove(key)
    } catch {
      storage.remove(key)
    }
  }

  function flush() {
    while (waiting[0] && send(waiting[0].text)) {
      const frame = waiting.shift()!
      if (isRequest(frame) || frame.action === message) sent.push(frame)
    }
    keep()
  }

  return {
    flush,
    /** Reactive: the message has found no connection yet. */
    isWaiting: (msgId: string) => unsent.value.includes(msgId),
    post(frame: Outgoing) {
      waiting.push(frame)
      flush()
    },
    /** A heartbeat never waits. */
    beat(text: string) {
      sent = sent.filter(({ action }) => action !== heartbeat)
      if (send(text)) sent.push({ action: heartbeat, text })
    },
    answer(reply: ChatReply) {
      const asked = sent.find(frame => frame.action === reply.action && (frame.accepts?.(reply) ?? true))
      if (!asked) return
      const index = sent.indexOf(asked)
      // Messages sent before it have arrived as well.
      sent = sent.filter((frame, at) => at > index || (at < index && isRequest(frame)))
      keep()
      asked.answered?.(reply)
    },
    /** Whatever has no reply yet waits again. */
    dropped() {
      waiting = [...sent.filter(({ action }) => action !== heartbeat), ...waiting]
      sent = []
      keep()
    },
    empty() {
      waiting = []
      sent = []
      keptTexts = ''
      storage.remove(key)
    },
  }
}
