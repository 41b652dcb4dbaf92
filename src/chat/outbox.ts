import { shallowRef } from 'vue'
import { LostAnswer } from '@/core/request'
import type { AppStorage } from '@/core/storage'
import type { Action, ChatReply } from './frames'
import { longerPause } from './longerPause'

/** An answer, with the messages of this phone that hadn't arrived when it was given. */
export type Answered<A extends Action = Action> = ChatReply<A> & { missing: readonly string[] }

/** What this phone remembers of a message on its way. */
export interface SentMessage {
  msgId: string
  sendTime: number
  /** Of one that goes without its id: the time of the last message before it, or `notYet`. */
  after?: number
  /** Data URL of a picture that has to be uploaded first. */
  picture?: string
}

export interface Outgoing {
  /** None in the flat frames of recruitment. */
  action?: number
  text: string
  message?: SentMessage
  /** A message without an id on the wire: taken twice, it would stand there twice. */
  isNameless?: boolean
  /** It went out, and the connection died before anything showed that it had arrived; or that couldn't be told later. */
  isDoubtful?: boolean
  answered?(reply: Answered): void
  /** No answer has come, however often it was asked for. */
  lost?(error: LostAnswer): void
  /** Heartbeats since it was asked for. */
  age?: number
}

interface Line {
  /** False: frames have to wait for the next registration. */
  isReady(): boolean
  send(text: string): void
  /** Gives what goes out for a frame that can't go as it is; nothing when the server has it already. */
  prepare(frame: Outgoing): Promise<string | undefined>
  /** All messages have arrived, some of them perhaps behind what has come meanwhile. */
  caughtUp(): void
}

const heartbeat = 4
const isHeartbeat = ({ action }: Outgoing) => action === heartbeat
/** These only ask: they are worthless after a reload, and asked again when no answer came. */
const isRequest = ({ action }: Outgoing) => action !== undefined && [5, 6, 8, 9].includes(action)

/** Heartbeats after which an answer won't come, and after which it isn't asked for any more. */
const overdue = 3
const hopeless = 9
/** Between two tries to upload a picture. */
const shortestPause = 5000
const longestPause = 320_000
/** Characters that a slow line takes between two heartbeats. */
const slowBeat = 200_000

/** Characters kept in local storage; pictures beyond that stay in memory. */
const room = 1_000_000
const sizeOf = ({ text, message }: Outgoing) => text.length + (message?.picture?.length ?? 0)

/**
 * Every frame on its way, in order. It leaves once a later answer shows that it has arrived; what a dying connection
 * may have swallowed goes again.
 */
export function createOutbox(storage: AppStorage, key: `chatOutbox${string}`, line: Line) {
  let waiting = storage.recall<Outgoing[]>(key) ?? []
  let keptText = storage.get(key)
  let sent: Outgoing[] = []
  const unsent = shallowRef<readonly string[]>([])
  const inPreparation = new Set<Outgoing>()
  /** Pictures that couldn't be uploaded, and until when. */
  const resting = new Map<Outgoing, { pause: number; end: number }>()
  let isLate = false
  let isOverfull = false
  const underway = () => [...waiting, ...sent].flatMap(({ message }) => message?.msgId ?? [])
  const doubt = (frame: Outgoing): Outgoing => ({ ...frame, isDoubtful: true })

  function keep() {
    const ids = waiting.flatMap(({ message }) => message?.msgId ?? [])
    if (ids.length || unsent.value.length) unsent.value = ids
    isLate ||= ids.length > 0
    let left = room
    const lasting = [...sent.map(doubt), ...waiting].filter(frame => !isRequest(frame) && !isHeartbeat(frame))
    const kept = lasting.filter(frame => {
      if (sizeOf(frame) > left) return false
      left -= sizeOf(frame)
      return true
    })
    isOverfull = kept.length < lasting.length
    const text = kept.length ? JSON.stringify(kept) : ''
    if (text === keptText) return
    keptText = text
    try {
      if (text) storage.set(key, text)
      else storage.remove(key)
    } catch {
      storage.remove(key)
    }
  }

  function flush() {
    let isHeld = false
    for (const frame of [...waiting]) {
      if (!line.isReady()) break
      if (frame.message?.picture || (frame.isNameless && frame.isDoubtful)) {
        void prepare(frame)
        isHeld ||= !frame.message?.picture
        continue
      }
      // These stay in order among themselves.
      if (frame.isNameless && isHeld) continue
      // Replies don't say what they answer.
      if (isRequest(frame) && sent.some(({ action }) => action === frame.action)) continue
      line.send(frame.text)
      waiting.splice(waiting.indexOf(frame), 1)
      sent.push(frame)
    }
    keep()
  }

  /** For how many heartbeats a picture on a slow line keeps all answers waiting. */
  const delay = () => Math.max(0, ...sent.map(({ text }) => text.length)) / slowBeat

  /** What fails is tried again with the next heartbeat; pictures less and less often. */
  async function prepare(frame: Outgoing) {
    const { pause = shortestPause, end = 0 } = resting.get(frame) ?? {}
    if (inPreparation.has(frame) || Date.now() < end) return
    inPreparation.add(frame)
    try {
      const text = await line.prepare(frame)
      if (text === undefined) waiting = waiting.filter(each => each !== frame)
      else {
        Object.assign(frame, { text, isDoubtful: false })
        delete frame.message?.picture
      }
      flush()
    } catch (error) {
      console.error('A message has to wait:', error)
      if (frame.message?.picture) {
        resting.set(frame, { pause: longerPause(pause, longestPause), end: Date.now() + pause })
      }
    }
    inPreparation.delete(frame)
  }

  keep()

  return {
    flush,
    /** Reactive: the message hasn't gone out yet. */
    isWaiting: (msgId: string) => unsent.value.includes(msgId),
    waiting: (): readonly Outgoing[] => waiting,
    /** Messages that the server may not have yet. */
    underway,
    /** Some of them would be lost with the page. */
    isOverfull: () => isOverfull,
    post(frame: Outgoing) {
      waiting.push(frame)
      flush()
    },
    /** Takes a message back. False: it may have gone out. */
    withdraw(msgId: string) {
      const isIt = ({ message }: Outgoing) => message?.msgId === msgId
      const hasWaited = waiting.some(frame => isIt(frame) && !frame.isDoubtful)
      waiting = waiting.filter(frame => !isIt(frame))
      sent = sent.filter(frame => !isIt(frame))
      keep()
      return hasWaited
    },
    /** A heartbeat never waits. False: an answer is missing, and the next one would be taken for it. */
    beat(text: string) {
      flush()
      if (!line.isReady()) return true
      line.send(text)
      sent.push({ action: heartbeat, text })
      if (delay() >= 1) return true
      const requests = sent.filter(isRequest)
      for (const frame of requests) frame.age = (frame.age ?? 0) + 1
      return requests.every(({ age }) => age! % overdue)
    },
    delay,
    /** A message has come: which of those on their way the server took before it, only the server knows. */
    crossed: () => void (isLate ||= underway().length > 0),
    answer(reply: ChatReply) {
      const asked = sent.find(({ action }) => action === reply.action)
      if (!asked) return
      const index = sent.indexOf(asked)
      // Whatever was sent before it has arrived as well.
      sent = sent.filter((frame, at) => at > index || (at < index && isRequest(frame)))
      const missing = underway()
      flush()
      if (isLate && !underway().length) {
        isLate = false
        line.caughtUp()
      }
      asked.answered?.({ ...reply, missing })
    },
    /** Whatever has no reply yet waits again. */
    dropped() {
      const isHopeless = ({ age = 0 }: Outgoing) => age >= hopeless
      const unanswered = sent.filter(frame => !isHeartbeat(frame))
      waiting = [...unanswered.filter(frame => !isHopeless(frame)).map(doubt), ...waiting]
      sent = []
      resting.clear()
      keep()
      for (const { action, lost } of unanswered.filter(isHopeless)) lost?.(new LostAnswer(`Chat request ${action}`))
    },
  }
}

export type Outbox = ReturnType<typeof createOutbox>
