declare const gives: unique symbol
declare const sure: unique symbol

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

type Done<Gives extends object> = Reply<Gives> & Gives & { [sure]: true }

/** Codes come as numbers and as texts. */
export const isDone = <Gives extends object>(reply: Reply<Gives> | null | undefined): reply is Done<Gives> =>
  Number(reply?.code) === 1

/** For calls whose success has no certain form: only false and a code other than 1 refuse. */
export const isRefused = (answer: unknown) =>
  answer === false || (answer instanceof Object && 'code' in answer && Number(answer.code) !== 1)
