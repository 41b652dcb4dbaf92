import { LostAnswer } from './request'

interface Doing<Result> {
  /** What speaks against it, asked before each try that sends something; it may reject, since nothing was sent yet. */
  check?(): Promise<Result | undefined>
  send(): Promise<Result>
  /** Looks for what the server has made of it since the first try; undefined when it has done nothing. */
  find(since: number): Promise<Result | undefined>
}

export interface Deed<Result> extends Doing<Result> {
  /** What is done; by this name a later try knows the earlier one. */
  name: string
}

export interface DeedServices {
  /**
   * For what the server may do only once: orders, payments, publications. A lost answer isn't "nothing happened": the
   * result is looked for before the same can be sent again. It rejects when nothing was done, or when nobody knows yet;
   * then the next call looks first.
   */
  doOnce<Result>(deed: Deed<Result>): Promise<Result>
  /** Whether nobody knows yet what has become of a deed of that name. */
  isInDoubt(name: string): boolean
}

declare module './app' {
  interface App extends DeedServices {}
}

export function createDeeds(): DeedServices {
  /** First tries without an answer, by the phone's clock. */
  const lost = new Map<string, number>()

  return {
    isInDoubt: name => lost.has(name),
    async doOnce({ name, check, send, find }) {
      const since = lost.get(name) ?? Date.now()
      const earlier = lost.has(name) ? await find(since) : undefined
      if (earlier !== undefined) {
        lost.delete(name)
        return earlier
      }
      const refusal = await check?.()
      if (refusal !== undefined) return refusal
      try {
        const result = await send()
        lost.delete(name)
        return result
      } catch (error) {
        if (!(error instanceof LostAnswer)) throw error
        lost.set(name, since)
        const result = await find(since)
        // A slow server may still do it: then the next call finds it.
        if (result === undefined) throw error
        lost.delete(name)
        return result
      }
    },
  }
}

/** The same for a screen that does one thing only. */
export function useDeed() {
  const { doOnce } = createDeeds()
  return <Result>(deed: Doing<Result>) => doOnce({ name: '', ...deed })
}

interface Identified {
  id: string | number
}

/**
 * For a new record in a list of its owner's: what has come to the list since the first try was made by it. `keep` brings
 * that up to date with what is sent now.
 */
export function useCreation<Row extends Identified>(list: () => Promise<readonly Row[] | null | undefined>) {
  const createOnce = useDeed()
  /** Unknown while the list can't be read; then nothing in it counts as new. */
  let known: Row['id'][] | undefined

  return async function create<Result>(send: () => Promise<Result>, keep: (made: Row) => Promise<Result>) {
    const result = await createOnce({
      async check() {
        known ??= (await list())?.map(({ id }) => id)
        return undefined
      },
      send,
      async find() {
        const made = known && (await list())?.find(({ id }) => !known!.includes(id))
        return made && keep(made)
      },
    })
    known = undefined
    return result
  }
}
