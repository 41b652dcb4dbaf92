import type { App } from '@/core/app'
import { readJson } from '@/helpers/readJson'
import { writeRequest, type Frame } from './frames'
import { createInbox } from './inbox'
import { longerPause } from './longerPause'

const heartbeat = writeRequest(4, null)
const timeCount = 10_000
const backgroundLimit = 300_000
const shortestWait = 2000
const longestWait = 30_000
const longestAwaited = 5000

interface Listener {
  /** The server knows the user on a new socket: what waits can go out. */
  registered(): void
  received(frame: Frame): void
  dropped(): void
  /** The connection ended before the server knew the user: his session may be over. */
  refused(): void
  /** False: the connection can't be relied on any more. */
  beat(heartbeat: string): boolean
  /** Heartbeats that answers may be late because of what is being sent. */
  delay(): number
  /** Asks something that the server always answers. */
  probe(): void
  /** The user looks at a chat for which something has to go out or to come. */
  isAwaited(): boolean
}

/** The one socket to the chat server, kept alive while a user is signed in. */
export function createConnection(app: App, WebSocket: typeof globalThis.WebSocket, selfNo: string, listener: Listener) {
  const [link] = app.caches.webSocket
  let beat: ReturnType<typeof setInterval> | undefined
  let leaving: ReturnType<typeof setTimeout> | undefined
  let retry: ReturnType<typeof setTimeout> | undefined
  let pending = 0
  let wait = shortestWait
  let isRegistered = false
  let isRefused = false
  let hasHeard = true
  let silentBeats = 0
  let restsSince = Infinity

  const inbox = createInbox(receive)
  /** The app has been in the background for so long that nobody waits for messages. */
  const isAway = () => Date.now() - restsSince >= backgroundLimit

  function open() {
    clearTimeout(retry)
    retry = undefined
    if (link.webSocket || !selfNo || !app.me.isSignedIn || isAway()) return
    const socket = new WebSocket(app.settings.webSocketPort)
    link.webSocket = socket
    const ifCurrent = (react: () => void) => () => link.webSocket === socket && react()
    socket.onopen = ifCurrent(register)
    socket.onmessage = ({ data }) => inbox(data)
    socket.onclose = ifCurrent(drop)
    socket.onerror = ifCurrent(drop)
    dropUnlessAnswered(timeCount)
  }

  function register() {
    link.isOpen = true
    dropUnlessAnswered(3 * timeCount)
    link.webSocket!.send(writeRequest(1, { selfNo }))
  }

  function receive(text: string) {
    const frame = readJson<Frame>(text)
    if (typeof frame !== 'object') return
    hasHeard = true
    if (frame.action !== 1) return listener.received(frame)
    if (!link.isOpen) return
    startBeating()
    isRegistered = true
    isRefused = false
    listener.registered()
  }

  function startBeating() {
    stopBeating()
    silentBeats = 0
    // In the pocket, too, a phone connects anew when its network changes; there it goes on resting.
    if (app.isBackground) return
    beat = setInterval(() => {
      // The line holds; while a large picture is on its way the server may still hang up on that, each time anew.
      if (listener.delay() < 1) wait = shortestWait
      // A dead network doesn't close a socket by itself, and not every server answers heartbeats.
      silentBeats = hasHeard ? 0 : silentBeats + 1
      if (silentBeats > 1 + listener.delay()) return drop()
      if (silentBeats === 1) listener.probe()
      hasHeard = false
      if (!listener.beat(heartbeat)) drop()
    }, timeCount)
  }

  function dropUnlessAnswered(patience: number) {
    stopBeating()
    beat = setTimeout(drop, patience)
  }

  const stopBeating = () => clearInterval(beat)

  /** Gives the socket up; a late event of it no longer counts. */
  function leave() {
    stopBeating()
    isRegistered = false
    const socket = link.webSocket
    Object.assign(link, { webSocket: null, isOpen: false })
    socket?.close()
  }

  function leaveWithUser() {
    leave()
    listener.dropped()
  }

  function drop() {
    if (!link.webSocket) return
    const isNew = !isRefused && link.isOpen && !isRegistered
    isRefused ||= isNew
    leave()
    listener.dropped()
    if (app.isBackground) return
    if (isNew) listener.refused()
    reopen(listener.isAwaited() ? Math.min(wait, longestAwaited) : wait)
    wait = longerPause(wait, longestWait)
  }

  /** Connects after a pause, unless that happens sooner anyway. */
  function reopen(pause: number) {
    if (retry && pause >= pending) return
    clearTimeout(retry)
    pending = pause
    retry = setTimeout(open, pause)
  }

  /** False: frames have to wait for the next registration. */
  function isReady() {
    if (!link.webSocket) reopen(shortestWait)
    return isRegistered && link.webSocket?.readyState === WebSocket.OPEN
  }

  return {
    open,
    drop,
    isReady,
    send: (text: string) => link.webSocket!.send(text),
    close() {
      clearTimeout(retry)
      retry = undefined
      clearTimeout(leaving)
      leave()
    },
    rest() {
      stopBeating()
      clearTimeout(leaving)
      leaving = setTimeout(leaveWithUser, backgroundLimit)
      restsSince = Date.now()
    },
    wake() {
      clearTimeout(leaving)
      // Timers stand still while the phone sleeps.
      if (isAway()) leaveWithUser()
      restsSince = Infinity
      if (!link.webSocket) return open()
      if (!link.isOpen) return dropUnlessAnswered(timeCount)
      startBeating()
      // The phone may have let the connection die without a word.
      hasHeard = false
      silentBeats = 1
      listener.probe()
    },
  }
}
