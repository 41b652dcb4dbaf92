import { hasInjectionContext, inject, onScopeDispose, watch, type InjectionKey, type Ref } from 'vue'
import type { Typed, TypedBefore } from './restart'
import type { RouteName } from './routes'

/**
 * What the root component starts by itself on the screen shown: back key, payments' return, maps, rights. Each service
 * adds its own, as properties, since only so are their arguments checked.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface ScreenCallbacks {}

/** Adds to a list of a screen for as long as the part that does is there: a kept screen outlasts its parts. */
export function join<Entry>(entries: Entry[], entry: Entry) {
  entries.push(entry)
  onScopeDispose(() => entries.splice(entries.indexOf(entry), 1), true)
}

interface Unsent {
  isEntered(): boolean
  typed: Typed
}

/** A routed screen as the root component sees it. */
export interface Screen {
  name: RouteName
  callbacks: Partial<ScreenCallbacks>
  /** Whether the user has entered something that would be lost with the screen. */
  unsent: Unsent[]
  /** What its fields take up again, once each. */
  typedBefore: TypedBefore
  /** See useDrop(). */
  drops: ((id: string) => void)[]
  /** Run once a kept screen can't be come back to any more. */
  leftForGood: (() => void)[]
  /** Forgets where its parts were scrolled to: it loads anew. */
  startOver(): void
}

export const screenKey: InjectionKey<Screen> = Symbol('screen')

/** Declares what the root component may call while this screen is the one shown; each name once. */
export function useScreen(callbacks: Partial<ScreenCallbacks>) {
  const screen = inject(screenKey)!
  const taken = Object.keys(callbacks).find(name => name in screen.callbacks)
  if (taken) throw new Error(`${screen.name} declares ${taken} twice`)
  Object.assign(screen.callbacks, callbacks)
}

/**
 * The user is asked before he leaves by himself while `isEntered` says that something would be lost. What he has `typed`
 * is there again when the phone has ended the page meanwhile, in place of what a record says that is read while `isHeld`.
 */
export function useUnsent(isEntered: () => boolean, typed: Typed = {}, isHeld?: Readonly<Ref<boolean>>) {
  const screen = inject(screenKey, undefined)
  if (!screen) return
  const { unsent, typedBefore } = screen
  join(unsent, { isEntered, typed })
  for (const [name, field] of Object.entries(typed).filter(([name]) => name in typedBefore)) {
    const text = typedBefore[name]
    delete typedBefore[name]
    const putBack = () => void (field.value = text)
    if (isHeld?.value) watch(isHeld, putBack, { once: true, flush: 'sync' })
    else putBack()
  }
}

/** What lists records lets go of one that the server no longer has. */
export function useDrop(drop: (id: string) => void) {
  const screen = hasInjectionContext() && inject(screenKey, undefined)
  if (screen) join(screen.drops, drop)
}

/** Takes the row of such a record out of the lists of the screen that led to it. */
export const dropRow = (screen: Screen | undefined, id: string) => screen?.drops.forEach(drop => drop(id))

export const useOwnScreen = () => inject(screenKey)!
/** The route that the screen was opened on. */
export const useRouteName = () => useOwnScreen().name
