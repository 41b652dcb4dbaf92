/*
 * Runs the application's server inside the process. The handlers of the areas are merged into one
 * table by path; a call looks its path up there, lets the areas catch up, reads the form, works
 * out the caller and then runs the handler. Connections pass JSON frames to the same areas through
 * their socket hooks. Calls and connections share the platform object, whose db and delays are
 * replaced by a reset, so code must read them from the platform at each use and not hold on to
 * them.
 */
import { actsFor, isForOthers } from './account/actors'
import { callerOn, NotSignedIn, wasSignedIn } from './account/session'
import { areas } from './areas'
import { createFiles } from './files'
import { refuse, type Area, type Call, type Connection, type Db, type Entry, type Platform } from './platform'
import { newWorld } from './world'

/**
 * Fields that weren't sent read as '', so handlers can use string methods without checking first.
 */
const withGaps = (fields: Record<string, string>) =>
  new Proxy(fields, { get: (target, name) => (typeof name === 'string' ? (target[name] ?? '') : undefined) })

function readEntries(entries: Iterable<Entry>) {
  const fields: Record<string, string> = {}
  const uploads: Record<string, File[]> = {}
  for (const [name, value] of entries) {
    // A text field that is sent twice keeps its last value, while files under one name gather in
    // the order they came.
    if (typeof value === 'string') fields[name] = value
    else (uploads[name] ??= []).push(value)
  }
  return { form: withGaps(fields), uploads: (field: string) => uploads[field] ?? [] }
}

type AnyHandler = (call: Call) => unknown

export function collectCalls(areas: readonly Area[]) {
  const calls: Record<string, AnyHandler> = {}
  for (const area of areas) {
    for (const [path, handler] of Object.entries({ ...area.calls, ...area.pages })) {
      // A path that two areas claim stops the start at once; otherwise the later area would
      // silently win.
      if (path in calls) throw new Error(`${path} is answered twice`)
      calls[path] = handler
    }
  }
  return calls
}

/** The application, file and chat servers' stand-in, without a port of its own. */
export function createPlatform(seed?: (db: Db, platform: Platform) => void): Platform {
  const calls = collectCalls(areas)
  let cutUntil = 0

  const platform: Platform = {
    db: {} as Db,
    files: createFiles(),
    connections: new Set(),
    delays: [],
    wait: ms => new Promise(resolve => setTimeout(resolve, ms)),
    now: () => Date.now(),
    print() {},
    owns: (method, path) => method === 'POST' || path in calls,

    async call(path, entries, device = { session: '' }) {
      const delay = platform.delays.find(entry => entry.path === path)
      if (delay) {
        // With times 2 a delay serves two calls and is removed during the second, before the wait,
        // so a call made meanwhile doesn't meet it. Without times it stays until a reset.
        if (delay.times && --delay.times === 0) platform.delays.splice(platform.delays.indexOf(delay), 1)
        await platform.wait(delay.ms ?? 0)
        // A delay with neither a status nor an answer only slows the call, which then goes on to
        // its handler.
        if (delay.status || delay.answer !== undefined) return { status: delay.status ?? 200, body: delay.answer }
      }

      const handler = calls[path]
      if (!handler) {
        console.warn(`${path} isn't built yet`)
        return { status: 404, body: refuse(`${path} isn't built yet`) }
      }
      // Read after the wait, so that a reset during a delay is seen.
      const { db } = platform
      for (const area of areas as readonly Area[]) area.catchUp?.(platform)
      const { form, uploads } = readEntries(entries)
      const caller = callerOn(device, db, no => wasSignedIn(device, db, no) || actsFor(path, form, no))
      try {
        const answer = isForOthers(caller, path, form)
          ? refuse('没有权限')
          : await handler({ path, host: device.host ?? '', caller, form, uploads, db, platform })
        return { status: 200, body: likeServer(path, answer) }
      } catch (error) {
        // Only a missing sign-in becomes a 401; other errors reach whoever made the call.
        if (!(error instanceof NotSignedIn)) throw error
        return { status: 401, body: likeServer(path, refuse('请先登录')) }
      }
    },

    connect(send, hangUp, device) {
      const connection: Connection = {
        no: '',
        // Worked out anew each time it is asked, so a sign-in after connecting counts. Without a
        // device, every number is accepted.
        mayBe: no => !device || callerOn(device, platform.db).owns(no),
        send: frame => send(JSON.stringify(frame)),
        hangUp,
      }
      platform.connections.add(connection)
      const isCut = platform.now() < cutUntil
      // Hanging up waits for a microtask, so the other side has its handle before it hears of the
      // end.
      if (isCut) queueMicrotask(hangUp)
      return {
        receive(text) {
          // isCut is settled on connecting: a connection opened during a cut stays deaf even after
          // the cut is over.
          if (isCut) return
          const frame = JSON.parse(text)
          for (const area of areas as readonly Area[]) area.socket?.(frame, connection, platform)
        },
        close: () => platform.connections.delete(connection),
      }
    },

    cut(ms) {
      // A cut of 500 ms at time 1000 lasts while the clock is below 1500; a connection at 1500 is
      // accepted.
      cutUntil = platform.now() + ms
      for (const connection of platform.connections) connection.hangUp()
    },

    notify(no, frame) {
      for (const connection of platform.connections) if (connection.no === String(no)) connection.send(frame)
    },

    reset() {
      // The new world must stand before the seed runs, as the seed writes into it. Files and open
      // connections outlast a reset.
      platform.db = newWorld(platform)
      platform.delays = []
      cutUntil = 0
      seed?.(platform.db, platform)
    },
  }
  platform.reset()
  return platform
}

/** The server sends some codes as numbers and some as texts. */
function likeServer(path: string, answer: unknown) {
  // The length of the path decides, so one path always answers alike: '/y1022/queryMainPic' has 19
  // characters and sends a number, '/y1022/deleteMainPic' has 20 and sends a text.
  if (typeof answer !== 'object' || answer === null || !('code' in answer)) return answer
  return { ...answer, code: path.length % 2 ? Number(answer.code) : String(answer.code) }
}
