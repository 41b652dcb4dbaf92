import { hasInjectionContext, inject, onScopeDispose, ref, shallowReactive, type InjectionKey } from 'vue'
import { LostAnswer } from './request'

type Read = () => unknown

/** What a screen has read in vain, since answers got lost: one tap on any offer to read again reads all of it. */
export const createUnread = () => ({
  reads: shallowReactive(new Set<Read>()),
  /** How many parts of the page make that offer. */
  offers: ref(0),
  /** Why the server doesn't have the record that the screen was opened for. */
  gone: ref(''),
})

export const unreadKey: InjectionKey<ReturnType<typeof createUnread>> = Symbol('unread')

export function useUnread() {
  // Parts that belong to no screen have one of their own.
  const { reads, offers, gone } = hasInjectionContext() ? inject(unreadKey, createUnread, true) : createUnread()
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

  /** Reads what the page can stand without. */
  async function tryRead(read: Read) {
    note(read)
    try {
      await read()
    } catch (error) {
      console.error(error)
      note(read, error)
    }
  }

  return { reads, offers, gone, note, tryRead, readAgain: () => [...reads].forEach(read => void tryRead(read)) }
}
