import { createPatience } from '@/helpers/within'
import type { App } from './app'
import type { AnswerOf, FormOf, Only, Path, PlainPath } from './calls'
import { isRefused, Refusal } from './reply'

export type FieldValue = string | number | boolean | Blob | null | undefined
/** A value that is missing is left out; a list is sent as one field for each entry. */
export type Fields = Record<string, FieldValue | FieldValue[]>

/** No answer came. Whether the server has acted is unknown: see doOnce(). */
export class LostAnswer extends Error {}

/** The server doesn't know who is signed in, or no longer does: nothing was done. */
export class SignedOut extends Error {}

interface Call {
  <P extends PlainPath>(path: P): Promise<AnswerOf<P>>
  <P extends Path, Form>(path: P, form: Only<FormOf<P>, Form>): Promise<AnswerOf<P>>
}

interface RequestServices {
  /** Posts a multipart form, or nothing; settles with the answer's body. */
  post: Call
  /** Reads with the parameters in the address. */
  get: Call
  /** Says that a tap got no answer, or a refusal, once for all that it has asked. Other errors are only logged. */
  sayLost(error: unknown): void
}

declare module './app' {
  interface App extends RequestServices {}
}

function toForm(fields: Fields): FormData {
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

/** The number of a record as it goes back inside JSON text: there a number isn't a text. */
export const plainNumber = <Id>(id: Id) =>
  Number.isSafeInteger(Number(id)) && String(Number(id)) === id ? Number(id) : id

const isNumberOfRecord = /^(id|no)$|(Id|ID|No)$/
const isList = /^(rows|list|listData)$|List$/

/**
 * Servers write the number of a record as a number or as a text, and nothing as null or not at all. For the client the
 * one is always a text, the other always absent, but for lists, which are empty.
 */
function readField(this: unknown, name: string, value: unknown) {
  if (typeof value === 'number') return isNumberOfRecord.test(name) ? String(value) : value
  if (value !== null || !name || Array.isArray(this)) return value
  // A refusal gives no list: an empty one would say that there is nothing.
  return isList.test(name) && !isRefused(this) ? [] : undefined
}

const noNetwork = '没有可用的网络服务，请检查网络配置'
const patience = 30_000
/** Files may take as long as they need, as long as something moves. */
const patienceWithFiles = 60_000
/** Of smaller ones nobody needs to know how far they are. */
const large = 2_000_000

/** Posts as fetch() does; `moved` is told how much has been sent. */
export type Send = (
  address: string,
  request: RequestInit & { moved?: (sent: number, total: number) => void },
) => Promise<Pick<Response, 'ok' | 'status' | 'text'>>

const holdsFile = (body?: BodyInit): body is FormData =>
  body instanceof FormData && [...body.values()].some(value => value instanceof Blob)

/** Of a file that was changed or deleted since it was chosen, browsers only say that the network is lost. */
async function mustBeReadable(body: FormData) {
  for (const value of body.values()) {
    if (!(value instanceof Blob)) continue
    await value
      .slice(0, 1)
      .arrayBuffer()
      .catch(() => {
        throw new Refusal('文件已被修改或删除，请重新选择')
      })
  }
}

const isSignedOut = ({ status }: Pick<Response, 'status'>) => status === 401

/** A server in between takes no files of this size: nothing was done, and the next try would end the same way. */
const isTooLarge = ({ status }: Pick<Response, 'status'>) => status === 413

/**
 * A page of a proxy or of the network's sign-in, an answer that was cut off, or an error report of the server's
 * framework: none answers the call.
 */
const isBreakdown = (answer: unknown) =>
  typeof answer === 'string'
    ? /^\s*[<{[]/.test(answer)
    : answer instanceof Object && 'error' in answer && 'status' in answer && !('code' in answer)

/** An answer that gives what was asked for may leave an empty list out. */
const withLists = (answer: unknown) =>
  answer instanceof Object && 'code' in answer && Number(answer.code) === 1
    ? { rows: [], listData: [], ...answer }
    : answer

export function createRequests(app: App, send: Send): RequestServices {
  /** Every request ends: after a while without an answer it counts as lost. */
  async function ask(method: string, path: string, body?: BodyInit) {
    const sentAt = performance.now()
    const request = new AbortController()
    const hasFile = holdsFile(body)
    const waiting = createPatience(hasFile ? patienceWithFiles : patience)
    function moved(sent: number, total: number) {
      waiting.renew()
      if (total > large) app.maskProgress(sent / total)
    }
    async function read() {
      const address = app.settings.serverIpAndPort + path
      const answer = await send(address, { method, body, signal: request.signal, ...(hasFile && { moved }) })
      if (isSignedOut(answer)) throw new SignedOut(path)
      if (isTooLarge(answer)) throw new Refusal('文件过大，无法上传')
      if (!answer.ok) throw new Error(String(answer.status))
      return answer.text()
    }
    try {
      return await Promise.race([read(), waiting.end])
    } catch (cause) {
      request.abort()
      if (cause instanceof SignedOut) {
        app.signInAgain(sentAt)
        throw cause
      }
      if (cause instanceof Refusal) throw cause
      throw new LostAnswer(`${path}: ${(cause as Error).message}`, { cause })
    } finally {
      waiting.stop()
    }
  }

  async function exchange(method: string, path: string, body?: BodyInit): Promise<unknown> {
    const text = await ask(method, path, body)
    let answer: unknown
    try {
      answer = withLists(JSON.parse(text, readField))
    } catch {
      // Some calls answer a plain word, or nothing.
      answer = text
    }
    if (isBreakdown(answer)) throw new LostAnswer(`${path}: ${text.slice(0, 200)}`)
    return answer
  }

  async function post(path: string, form?: Fields) {
    const body = form && toForm(form)
    if (holdsFile(body)) await mustBeReadable(body)
    return exchange('POST', path, body)
  }

  return {
    post: post as Call,
    get: ((path: string, query: Fields = {}) => {
      const pairs = Object.entries(query).filter(([, value]) => value != null)
      const text = new URLSearchParams(pairs.map(([name, value]) => [name, String(value)])).toString()
      return exchange('GET', text ? `${path}?${text}` : path)
    }) as Call,
    sayLost(error) {
      console.error(error)
      const text = error instanceof Refusal ? error.word || '获取数据失败' : error instanceof LostAnswer && noNetwork
      if (text && app.$toast.text.value !== text) app.$toast.show(text)
    },
  }
}
