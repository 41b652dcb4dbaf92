/** The server's answer; each call fills the fields it needs. */
export interface Reply<Data = unknown, Row = Data> {
  code?: number | string
  msg?: string
  data?: Data
  rows?: Row[]
  listData?: Row[]
  resList?: unknown[]
  map?: Record<string, unknown>
  mainPageList?: { records: Row[] }
  records?: number
  count?: number
  size?: number
}

/** Codes come as numbers and as texts. */
export const isDone = (reply: { code?: number | string } | null | undefined): boolean => Number(reply?.code) === 1
