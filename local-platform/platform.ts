import type { Frame } from '@/chat/frames'
import type { AnswerOf, FormOf, KeysOf, Path } from '@/core/calls'
import type { GivesOf } from '@/core/reply'
import type { Files } from './files'

/** What the platform leaves with a client: in a browser, its cookie. */
export interface Device {
  session: string
  /** The platform's own, for a page of another origin. */
  host?: string
}

/** The tables; each area adds its own. */
export interface Db {
  lastNumber: number
}

/** A number that no record has had yet, also none that was deleted: what others left on that one isn't the new one's. */
export const newNumber = (db: Db) => ++db.lastNumber

type Text<Value> = NonNullable<Value> extends infer Sent extends string | number ? `${Sent}` | '' : string
type ValueOf<Form, Field> = Form extends unknown ? (Field extends keyof Form ? Form[Field] : never) : never
/** A form as the server reads it, of whatever kind it is. */
export type FieldsOf<Form> = { [Field in KeysOf<Form>]: Text<ValueOf<Form, Field>> }

/** Who is signed in on the client that calls. */
export interface Caller {
  /** The person's number; empty while nobody is signed in. */
  readonly craftsmanId: string
  /** Numbers of the companies that he owns. */
  readonly companies: string[]
  /** Whether an account is his: his own, or that of one of his companies. */
  owns(no: string): boolean
  signIn(craftsmanId: string): void
  /** The platform forgets him, but his device still takes him for signed in. */
  endSession(): void
}

export interface Call<Form = Record<string, string>> {
  path: string
  /** The platform's own, for a page of another origin; empty for all others. */
  host: string
  caller: Caller
  /** A text for each field; a missing one is empty. */
  form: Form
  uploads(field: string): File[]
  db: Db
  platform: Platform
}

declare const refused: unique symbol
/** What refuse() gives: an answer without anything that the call promises. */
interface Refusal {
  code: number | string
  msg: string
  [refused]: true
}

type NumberOfRecord = 'id' | 'no' | `${string}${'Id' | 'ID' | 'No'}`
/** What the client reads as a text, servers may write as a number; a call that declares a number can't be answered. */
type WrittenNumber<Read> = [Extract<Read, number>] extends [never] ? Read | number : never
/** An answer, or a record of one, as a server writes it. */
export type Written<Read> = {
  [Field in keyof Read]: Field extends NumberOfRecord ? WrittenNumber<Read[Field]> : Written<Read[Field]>
}

/** An answer of code 1 has all that the call declares. */
type Full<Answer> = Answer extends unknown
  ? [GivesOf<Answer>] extends [never]
    ? Answer
    : (GivesOf<Answer> & { code: number | string; msg?: unknown }) | Refusal
  : never

type Handler<P extends Path> = (
  call: Call<FieldsOf<FormOf<P>>>,
) => Written<Full<AnswerOf<P>>> | Promise<Written<Full<AnswerOf<P>>>>
type Handlers = { [P in Path]?: Handler<P> }

/** Answers to calls that the client declares. */
export const answering = <Given extends Handlers>(handlers: Given & Record<Exclude<keyof Given, Path>, never>) =>
  handlers

/** Records that the platform starts with. */
export interface Seed {
  /** Seeds that must run before this one: it reads their records, or they must not come across its own. */
  needs?: Seed[]
  seed(db: Db, clock: Clock): void
}

export interface Area<Paths extends object = object> {
  calls?: Paths
  /** Runs before each call: what has come about by itself since the last one. */
  catchUp?(platform: Platform): void
  /** Calls that the client opens as addresses, or that steer the platform. */
  pages?: Record<string, (call: Call) => unknown>
  /** Frames of the chat socket, by action. */
  socket?: (frame: Record<string, unknown>, connection: Connection, platform: Platform) => void
}

export interface Connection {
  /** The account number that registered. */
  no: string
  /** Whether an account is one of whom the connection comes from. */
  mayBe(no: string): boolean
  send(frame: Frame): void
  hangUp(): void
}

/** Answers of a path that come late or refuse, for tests and demonstrations. */
export interface Delay {
  path: Path
  ms?: number
  status?: number
  answer?: unknown
  times?: number
}

export type Entry = [name: string, value: string | File]

export interface Platform {
  db: Db
  files: Files
  connections: Set<Connection>
  delays: Delay[]
  /** Lasts as long as a late answer takes. */
  wait(ms: number): Promise<void>
  now(): number
  /** Tells whoever runs the platform; silent in tests. */
  print(text: string): void
  owns(method: string, path: string): boolean
  /** Answers a call; the entries are its form and its query in the order sent. Signing in leaves a session on the device. */
  call(path: string, entries: Iterable<Entry>, device?: Device): Promise<{ status: number; body: unknown }>
  /** Without a device, a connection may be anybody's. */
  connect(
    send: (text: string) => void,
    hangUp: () => void,
    device?: Device,
  ): { receive(text: string): void; close(): void }
  /** Cuts all chat connections and takes no new one for a while. */
  cut(ms: number): void
  /** Pushes a frame to every connection of an account. */
  notify(no: string, frame: Frame): void
  reset(): void
}

export type Clock = Pick<Platform, 'now'>
/** What it takes to book something: the tables and the time. */
export type World = Pick<Platform, 'db' | 'now'>

export function done(): { code: number; msg: string }
export function done<Gives extends object>(gives: Gives): { code: number; msg: string } & Gives
export function done(gives?: object) {
  return { code: 1, msg: '操作成功', ...gives }
}
export const refuse = (msg: string, code: number | string = 0) => ({ code, msg }) as Refusal

export const accountFields = ['companyNo', 'craftsmanId', 'craftsmanNo', 'userNo', 'usrNo'] as const
/** The account that a form or a record names: one field is for companies, one for persons, and some write 0 for nobody. */
export const accountNo = (named: Partial<Record<(typeof accountFields)[number], string>>) =>
  accountFields.map(field => named[field]).find(no => no && no !== '0') ?? ''

/** The same when it is the caller's own. */
export function ownerIn({ form, caller }: Pick<Call, 'form' | 'caller'>) {
  const owner = accountNo(form)
  return caller.owns(owner) ? owner : ''
}

export const pageSize = 10
/** One page of a list, as every paged call answers it. */
export function page<Row>(rows: Row[], form: { page?: string | number }) {
  const start = (Math.max(1, Number(form.page) || 1) - 1) * pageSize
  return done({ rows: rows.slice(start, start + pageSize), records: rows.length })
}
