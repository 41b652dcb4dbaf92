import { LostAnswer } from './request'

interface Deed<Result> {
  send(): Promise<Result>
  /** Looks for what the server has made of it; undefined when it has done nothing. */
  find(): Promise<Result | undefined>
}

/**
 * For what the server may do only once: orders, payments, publications. A lost answer isn't "nothing happened": the
 * result is looked for before the same can be sent again. It rejects when nothing was done, or when nobody knows yet;
 * then the next call looks first.
 */
export function useDeed() {
  let isUnknown = false

  return async function doOnce<Result>({ send, find }: Deed<Result>): Promise<Result> {
    const found = isUnknown ? await find() : undefined
    // Only an answer gets here.
    isUnknown = false
    if (found !== undefined) return found
    try {
      return await send()
    } catch (error) {
      if (!(error instanceof LostAnswer)) throw error
      isUnknown = true
      const result = await find()
      isUnknown = false
      if (result === undefined) throw error
      return result
    }
  }
}
