/*
 * Sends the app's calls to the server. All of them pass through send, which puts the server's
 * address in front, throws on a failing status and parses the answer. Errors of post and get reach
 * the caller as they are, while requestService checks address and network first and rejects with a
 * Rejection.
 */
import type { App } from './app'

export type FieldValue = string | number | boolean | Blob | null | undefined
/** A value that is missing is left out; a list is sent as one field for each entry. */
export type Fields = Record<string, FieldValue | FieldValue[]>

interface RequestOptions {
  type?: string
  url?: string
  data?: BodyInit
}

interface Rejection {
  type: 'no_Url' | 'no_Network_Service' | 'server_error'
  error?: unknown
  msg: string
}

export interface RequestServices {
  /** Posts a multipart form; settles with the answer's body. */
  post<Answer>(path: string, fields?: Fields): Promise<Answer>
  /** Reads with the parameters in the address. */
  get<Answer>(path: string, query?: Fields): Promise<Answer>
  /** Checks the network first. */
  requestService: { request<Answer>(options: RequestOptions): Promise<Answer> }
}

/**
 * For example, { id: 0, tag: ['a', 'b'], note: null } becomes id=0, tag=a and tag=b.
 */
export function toForm(fields: Fields): FormData {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) {
    for (const entry of Array.isArray(value) ? value : [value]) {
      if (entry == null) continue
      // A file has to go in as it is; String would turn it into "[object Blob]".
      if (entry instanceof Blob) form.append(name, entry)
      else form.append(name, String(entry))
    }
  }
  return form
}

export function createRequests(app: App, fetch: typeof globalThis.fetch): RequestServices {
  async function send<Answer>(method: string, path: string, body?: BodyInit): Promise<Answer> {
    const answer = await fetch(app.settings.serverIpAndPort + path, { method, body })
    // fetch resolves for a 404 or a 500, too, so the status must be checked by hand.
    if (!answer.ok) throw new Error(`${path}: ${answer.status}`)
    const text = await answer.text()
    try {
      // A plain number parses as JSON as well: the text 12 arrives as the number 12.
      return JSON.parse(text)
    } catch {
      // Some calls answer a plain word, or nothing.
      return text as Answer
    }
  }

  function refuse(type: Rejection['type'], msg: string): Rejection {
    app.$toast.show(msg)
    return { type, msg }
  }

  return {
    post: (path, fields = {}) => send('POST', path, toForm(fields)),
    get(path, query = {}) {
      const pairs = Object.entries(query).filter(([, value]) => value != null)
      const text = new URLSearchParams(pairs.map(([name, value]) => [name, String(value)])).toString()
      return send('GET', text ? `${path}?${text}` : path)
    },
    requestService: {
      async request({ type = 'post', url = '', data }) {
        if (!url) throw refuse('no_Url', '请配置请求URL')
        // Only 0 counts as offline; any other state lets the call through.
        if (app.store.index.netWorkState === 0) {
          throw refuse('no_Network_Service', '没有可用的网络服务，请检查网络配置')
        }
        try {
          return await send(type.toUpperCase(), url, data)
        } catch (error) {
          // Unlike refuse, this shows no toast: telling the user is left to the caller, who finds
          // the cause in error.
          throw { type: 'server_error', error, msg: '请求数据异常' } satisfies Rejection
        }
      },
    },
  }
}
