declare const gives: unique symbol
declare const done: unique symbol

/** The server's word on a call. What it gives beside the code is sure only once isDone() has said so. */
export type Reply<Gives extends object = Record<never, never>> = Partial<Gives> & {
  code?: number | string
  msg?: string
  [gives]?: Gives
}

/** What a reply gives; never for answers that are no replies. */
export type GivesOf<Answer> = typeof gives extends keyof Answer ? NonNullable<Answer[typeof gives]> : never

/** One page of a list. */
export type Page<Row, More extends object = Record<never, never>> = Reply<{ rows: Row[]; records?: number } & More>

type Text = string | null | undefined

/** A record with the company that it belongs to, else the person; an area adds what else it reads of them. */
export interface Owned<OfCompany = object, OfPerson = object> {
  usrCompany?: ({ companyId?: string; companyNameCn: string; companyLogo?: Text; cityName?: Text } & OfCompany) | null
  usrCraftsman?: ({ craftsmanId?: string; usrName: string; headImg?: Text; address?: Text } & OfPerson) | null
}

type Done<Gives extends object> = Reply<Gives> & Gives & { [done]: true }

const givesMore = (reply: object) =>
  Object.entries(reply).some(([name, value]) => name !== 'msg' && value != null && value !== '' && value !== false)

/** Codes come as numbers and as texts. Without one, only what was asked for tells success, or a bare true. */
export const isDone = <Gives extends object>(reply: Reply<Gives> | null | undefined): reply is Done<Gives> =>
  (reply as unknown) === true ||
  (reply instanceof Object && (reply.code == null ? givesMore(reply) : Number(reply.code) === 1))

/** For calls whose success has no certain form: only false and a code other than 1 refuse. */
export const isRefused = (answer: unknown) =>
  answer === false || Number((answer as Reply | null | undefined)?.code ?? 1) !== 1

/** The answer to such a call as isDone() reads it. */
export const asReply = (answer: Reply | null): Reply => (isRefused(answer) ? answer! : { code: 1 })

/** Stands in for a refusal that the user has been told already. */
export const told: Reply = { code: 0 }

/** The server gives nothing; it may say why. */
export class Refusal extends Error {
  constructor(readonly word = '') {
    super(`The server refused: ${word}`)
  }
}

/** What was refused as the answer that says so: `.catch(refusalIn)`. */
export function refusalIn(error: unknown): Reply {
  if (!(error instanceof Refusal)) throw error
  return { code: 0, msg: error.word }
}

/** For a reading that may as well find nothing: `.catch(ignoreRefusal)`. */
export function ignoreRefusal(error: unknown): undefined {
  if (!(error instanceof Refusal)) throw error
}

/** The answer, once isDone() is sure of what it gives; any other one is thrown as a refusal. */
export function sure<Answer extends object>(answer: Answer | null | undefined) {
  const reply: Reply | null | undefined = answer
  if (!isDone(reply)) throw new Refusal(reply?.msg)
  return answer as typeof gives extends keyof Answer ? Answer & GivesOf<Answer> : Answer
}

/** For calls that answer a bare record or list, or nothing. A refusal is thrown: nobody takes it for a record. */
export function unlessRefused<Answer>(answer: Answer) {
  if (isRefused(answer)) throw new Refusal((answer as Reply).msg)
  return answer
}

/** For calls that answer a bare yes or no. A refusal is thrown: it says neither. */
export function isYes(answer: boolean | Reply) {
  if (answer instanceof Object && !isDone(answer)) throw new Refusal(answer.msg)
  return Boolean(answer)
}

interface ListAnswer {
  msg?: string
  rows?: unknown
}

/**
 * The rows that were asked for, also where an answer has them under another name. Rows that are left out are none, but
 * a refusal is thrown, and so is an answer without any content: nobody takes them for an empty page.
 */
export function rowsIn<Answer extends ListAnswer>(answer: Answer): NonNullable<Answer['rows']>
export function rowsIn<Rows>(answer: ListAnswer, rows: Rows): NonNullable<Rows>
export function rowsIn(answer: ListAnswer, rows = answer.rows) {
  const { msg } = answer
  const isSure = answer instanceof Object && (msg ? isDone(answer) : !isRefused(answer))
  if (!rows && !isSure) throw new Refusal(msg)
  return rows ?? []
}
