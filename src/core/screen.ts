import { inject, onActivated, onDeactivated, onScopeDispose, watch, type InjectionKey, type Ref } from 'vue'
import { useApp } from './app'
import type { LayerFlag } from './layers'
import type { RouteName } from './routes'

/**
 * What the root component starts by itself on the screen shown: back key, payments' return, maps, rights. Each service
 * adds its own, as properties, since only so are their arguments checked.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface ScreenCallbacks {}

/** A routed screen as the root component sees it. */
export interface Screen {
  name: RouteName
  callbacks: Partial<ScreenCallbacks>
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

export const useOwnScreen = () => inject(screenKey)!
/** The route that the screen was opened on. */
export const useRouteName = () => useOwnScreen().name

/** A layer that the back key closes before it leaves the screen; it closes with its screen. */
export function useLayer(flag: LayerFlag, open: Ref<boolean>, close: () => void = () => (open.value = false)) {
  const { layers } = useApp()
  let lower: (() => void) | undefined

  function follow(isOpen: boolean) {
    lower?.()
    lower = isOpen ? layers.raise(flag, close) : undefined
  }

  watch(open, follow, { immediate: true, flush: 'sync' })
  onDeactivated(() => {
    if (open.value) close()
    follow(false)
  })
  onActivated(() => follow(open.value))
  onScopeDispose(() => follow(false))
}

/** Runs whenever a screen that was kept is shown again, not the first time. */
export function onReturn(react: () => unknown) {
  let wasShown = false
  onActivated(() => {
    if (wasShown) void react()
    wasShown = true
  })
}

/** Tells whether the user is still on this screen: an answer that comes later has nothing to say. */
export function usePresence() {
  let isHere = true
  onActivated(() => (isHere = true))
  onDeactivated(() => (isHere = false))
  onScopeDispose(() => (isHere = false))
  return () => isHere
}

/** Runs work after a while, unless the screen was left before. */
export function useLater() {
  let timer: ReturnType<typeof setTimeout> | undefined
  const cancel = () => clearTimeout(timer)
  onDeactivated(cancel)
  onScopeDispose(cancel)
  return (delay: number, work: () => void) => {
    cancel()
    timer = setTimeout(work, delay)
  }
}
