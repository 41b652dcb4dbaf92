import type { App } from './app'
import type { AnswerOf, FormOf, Only, Path, PlainPath } from './calls'

export type FieldValue = string | number | boolean | Blob | null | undefined
/** A value that is missing is left out; a list is sent as one field for each entry. */
export type Fields = Record<string, FieldValue | FieldValue[]>

interface Rejection {
  type: 'no_Network_Service' | 'server_error'
  error?: unknown
  msg: string
}

interface Call {
  <P extends PlainPath>(path: P): Promise<AnswerOf<P>>
  <P extends Path, Form>(path: P, form: Only<FormOf<P>, Form>): Promise<AnswerOf<P>>
}

export interface RequestServices {
  /** Posts a multipart form; settles with the answer's body. */
  post: Call
  /** Reads with the parameters in the address. */
  get: Call
  /** Posts after a look at the network; a rejection says what the user is to read. */
  requestService: { request: Call }
}

declare module './app' {
  interface App extends RequestServices {}
}

export function toForm(fields: Fields): FormData {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) {
    for (const entry of Array.isArray(value) ? value : [value]) {
      if (entry == null) continue
      if (entry instanceof Blob) form.append(name, entry)
      else form.append(name, String(entry))
    }
  }
  return form
}

export function createRequests(app: App, fetch: typeof globalThis.fetch): RequestServices {
  async function send(method: string, path: string, body?: BodyInit): Promise<unknown> {
    const answer = await fetch(app.settings.serverIpAndPort + path, { method, body })
    if (!answer.ok) throw new Error(`${path}: ${answer.status}`)
    const text = await answer.text()
    try {
      return JSON.parse(text)
    } catch {
      // Some calls answer a plain word, or nothing.
      return text
    }
  }

  const post = (path: string, form: Fields = {}) => send('POST', path, toForm(form))

  return {
    post: post as Call,
    get: ((path: string, query: Fields = {}) => {
      const pairs = Object.entries(query).filter(([, value]) => value != null)
      const text = new URLSearchParams(pairs.map(([name, value]) => [name, String(value)])).toString()
      return send('GET', text ? `${path}?${text}` : path)
    }) as Call,
    requestService: {
      request: (async (path: string, form?: Fields) => {
        if (app.store.index.netWorkState === 0) {
          const msg = '没有可用的网络服务，请检查网络配置'
          app.$toast.show(msg)
          throw { type: 'no_Network_Service', msg } satisfies Rejection
        }
        try {
          return await post(path, form)
        } catch (error) {
          throw { type: 'server_error', error, msg: '请求数据异常' } satisfies Rejection
        }
      }) as Call,
    },
  }
}
