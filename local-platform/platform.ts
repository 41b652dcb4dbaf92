import { createFiles, type Files } from './files'
import { areas } from './areas'

/** The tables; each area adds its own. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface Db {}

export interface Call {
  path: string
  /** A text for each field; a missing one is empty. */
  form: Record<string, string>
  uploads(field: string): File[]
  db: Db
  platform: Platform
}

export interface Answer {
  code?: number | string
  msg?: unknown
  data?: unknown
  rows?: unknown[]
  listData?: unknown[]
  [field: string]: unknown
}

export type Handler = (call: Call) => unknown

export interface Area {
  seed?(db: Db, platform: Platform): void
  calls?: Record<string, Handler>
  /** Frames of the chat socket, by action. */
  socket?: (frame: Record<string, unknown>, connection: Connection, platform: Platform) => void
}

export interface Connection {
  /** The account number that registered. */
  no: string
  send(frame: unknown): void
  hangUp(): void
}

/** Answers of a path that come late or refuse, for tests and demonstrations. */
export interface Delay {
  path: string
  ms?: number
  status?: number
  answer?: unknown
  times?: number
}

export interface Platform {
  db: Db
  files: Files
  connections: Set<Connection>
  delays: Delay[]
  now(): number
  /** Tells whoever runs the platform; silent in tests. */
  print(text: string): void
  owns(method: string, path: string): boolean
  /** Answers a call; the entries are its form and its query in the order sent. */
  call(path: string, entries: Iterable<Entry>): Promise<{ status: number; body: unknown }>
  connect(send: (text: string) => void, hangUp: () => void): { receive(text: string): void; close(): void }
  /** Cuts all chat connections and takes no new one for a while. */
  cut(ms: number): void
  /** Pushes a frame to every connection of an account. */
  notify(no: string, frame: unknown): void
  reset(): void
}

export const done = (answer: Answer = {}): Answer => ({ code: 1, msg: '操作成功', ...answer })
export const refuse = (msg: string, code: number | string = 0): Answer => ({ code, msg })

export const pageSize = 10
/** One page of a list, as every paged call answers it. */
export function page<Row>(rows: Row[], form: Record<string, string>): Answer {
  const start = (Math.max(1, Number(form.page) || 1) - 1) * pageSize
  return done({ rows: rows.slice(start, start + pageSize), records: rows.length })
}

const withGaps = (fields: Record<string, string>) =>
  new Proxy(fields, { get: (target, name) => (typeof name === 'string' ? (target[name] ?? '') : undefined) })

export type Entry = [name: string, value: string | File]

function readEntries(entries: Iterable<Entry>) {
  const fields: Record<string, string> = {}
  const uploads: Record<string, File[]> = {}
  for (const [name, value] of entries) {
    if (typeof value === 'string') fields[name] = value
    else (uploads[name] ??= []).push(value)
  }
  return { form: withGaps(fields), uploads: (field: string) => uploads[field] ?? [] }
}

/** The application, file and chat servers' stand-in, without a port of its own. */
export function createPlatform(seed?: (db: Db, platform: Platform) => void): Platform {
  const calls: Record<string, Handler> = Object.assign({}, ...areas.map(area => area.calls))

  let cutUntil = 0

  const platform: Platform = {
    db: {} as Db,
    files: createFiles(),
    connections: new Set(),
    delays: [],
    now: () => Date.now(),
    print() {},
    owns: (method, path) => method === 'POST' || path in calls,

    async call(path, entries) {
      const delay = platform.delays.find(entry => entry.path === path)
      if (delay) {
        if (delay.times && --delay.times === 0) platform.delays.splice(platform.delays.indexOf(delay), 1)
        await new Promise(resolve => setTimeout(resolve, delay.ms ?? 0))
        if (delay.status || delay.answer !== undefined) return { status: delay.status ?? 200, body: delay.answer }
      }

      const handler = calls[path]
      if (!handler) {
        console.warn(`${path} isn't built yet`)
        return { status: 404, body: refuse(`${path} isn't built yet`) }
      }
      const answer = await handler({ path, ...readEntries(entries), db: platform.db, platform })
      return { status: 200, body: likeServer(path, answer) }
    },

    connect(send, hangUp) {
      const connection: Connection = { no: '', send: frame => send(JSON.stringify(frame)), hangUp }
      platform.connections.add(connection)
      if (platform.now() < cutUntil) queueMicrotask(hangUp)
      return {
        receive(text) {
          const frame = JSON.parse(text)
          for (const area of areas) area.socket?.(frame, connection, platform)
        },
        close: () => platform.connections.delete(connection),
      }
    },

    cut(ms) {
      cutUntil = platform.now() + ms
      for (const connection of platform.connections) connection.hangUp()
    },

    notify(no, frame) {
      for (const connection of platform.connections) if (connection.no === String(no)) connection.send(frame)
    },

    reset() {
      platform.db = {} as Db
      platform.delays = []
      for (const area of areas) area.seed?.(platform.db, platform)
      seed?.(platform.db, platform)
    },
  }
  platform.reset()
  return platform
}

/** The server sends some codes as numbers and some as texts. */
function likeServer(path: string, answer: unknown) {
  if (typeof answer !== 'object' || answer === null || !('code' in answer)) return answer
  return { ...answer, code: path.length % 2 ? Number(answer.code) : String(answer.code) }
}
