import { hasInjectionContext, inject, onScopeDispose, ref, shallowReactive, type InjectionKey } from 'vue'
import { LostAnswer } from './request'

type Read = () => unknown

/** Stands where a part of the page couldn't be read. */
interface Offer {
  place: Node
  retry: Read | undefined
}

/** What a screen has read in vain: one tap on any offer to read again reads all of it. */
export const createUnread = () => ({
  /** Since answers got lost. */
  reads: shallowReactive(new Set<Read>()),
  offers: shallowReactive(new Set<Offer>()),
  /** How often the screen was shown or asked for anew: pictures that got lost are, too. */
  looks: ref(0),
  /** Why the server doesn't have the record that the screen was opened for. */
  gone: ref(''),
})

export const unreadKey: InjectionKey<ReturnType<typeof createUnread>> = Symbol('unread')

export function useUnread() {
  // Parts that belong to no screen have one of their own.
  const { reads, offers, looks, gone } = hasInjectionContext() ? inject(unreadKey, createUnread, true) : createUnread()
  const own = new Set<Read>()
  let isOver = false
  onScopeDispose(() => {
    isOver = true
    own.forEach(read => reads.delete(read))
  }, true)

  /** Keeps in mind that a read has failed, or that it begins anew. */
  function note(read: Read, error?: unknown) {
    if (!(error instanceof LostAnswer)) return void reads.delete(read)
    if (isOver) return
    own.add(read)
    reads.add(read)
  }

  /** Reads what the page can stand without. A later try by the same function takes the offer of the former one away. */
  async function tryRead(read: Read) {
    note(read)
    try {
      await read()
    } catch (error) {
      console.error(error)
      note(read, error)
    }
  }

  function readAgain() {
    looks.value++
    const retries = new Set([...offers].map(({ retry }) => retry))
    for (const retry of retries) void retry?.()
    // The retries above have taken their own reads off this list.
    for (const read of [...reads]) void tryRead(read)
  }

  return { reads, offers, looks, gone, note, tryRead, readAgain }
}
