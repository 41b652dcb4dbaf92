import { ref, shallowRef, type Ref } from 'vue'
import {
  loadRouteLocation,
  type RouteLocationNormalized,
  type RouteParamsRawGeneric,
  type RouteRecord,
  type Router,
} from 'vue-router'
import { failedAhead } from '@/helpers/ahead'
import { routeAt, type RouteName } from './routes'

export type MoveParams = Record<string, string | number>

interface MoveOptions {
  params?: MoveParams
  replace?: boolean
  /** What the screen is opened for, see `handed()`: it stands with its step in the history. */
  handed?: Record<string, string>
}

/** A move that the router doesn't follow yet. A browser's own keys begin one, too, as does an address that is typed. */
interface Wish {
  by: 'app' | 'browser'
  isBack: boolean
  /** The steps of the history once it has arrived. */
  visits: number[]
  /** Parameters that the path doesn't declare: they stay with the current route only. */
  extras?: MoveParams
}

/** Lasts until the screen is shown, or has failed to load; a newer one takes its place. */
interface Move extends Wish {
  to: RouteLocationNormalized
}

export interface Navigation {
  /** A name that no route bears does nothing. */
  push(name: RouteName, params?: MoveParams): Promise<void>
  /** Replacing a route by itself builds its screen anew. */
  replace(name: RouteName, params?: MoveParams): Promise<void>
  move(name: RouteName, options: MoveOptions): Promise<void>
  /** Opens a path that the server names; one that leads nowhere does nothing. */
  openPath(path: string): void
  /** Fetches the files of a screen that will be opened soon. */
  preload(name: RouteName): void
  back(): void
  /** Goes back to a screen that lies right beneath, or opens it in place of the one shown. */
  returnTo(name: RouteName): void
  /** Runs the way back: the screen that it opens before its first await comes in as one beneath, also by replace(). */
  turnBack(begin: () => void): void
  /**
   * Asks before each way back that the app hasn't begun itself, such as a browser's own. True keeps the screen, and
   * presses the back key instead.
   */
  guardBack(holds: () => boolean, press: () => void): void
  /** How the next screen comes in; empty: at once. */
  motion: Ref<'opening' | 'closing' | ''>
  /** The steps of the history up to the one shown, each with a number of its own for as long as it lies there. */
  visits: Ref<number[]>
  /** Whether a screen is the one shown, or can be come back to. */
  leadsBackTo(name: RouteName): boolean
  /** Another screen is on its way, until it is shown or has failed to load. */
  isLeaving(): boolean
  /** Resolves once no move is under way, nor asked for. */
  arrival(): Promise<void>
}

declare module './app' {
  interface App extends Navigation {}
}

/** Browsers forget older ones: no way back leads there. */
const mostSteps = 50
/** A browser takes a step back a moment after it was asked, or never. */
const stepPatience = 500

const movesAreWanted = () => !matchMedia('(prefers-reduced-motion: reduce)').matches
/** What the app opens by itself while it starts has no screen to come in over. */
const isTouched = () => performance.eventCounts?.get('pointerdown') !== 0

/** `join` makes a route ready to be shown; it finds none for a name that no route bears. */
export function createNavigation(router: Router, join: (name?: RouteName) => RouteRecord | undefined): Navigation {
  const { history } = router.options
  const motion = ref<'opening' | 'closing' | ''>('')
  const visits = shallowRef<number[]>([])
  const shownOn = new Map<number, RouteName>()
  let lastVisit = 0
  const upon = (beneath: number[], steps = 1) =>
    [...beneath, ...Array.from({ length: steps }, () => ++lastVisit)].slice(-mostSteps)

  let wish: Wish | undefined
  let move: Move | undefined
  const arrivals: (() => void)[] = []
  let guard = { holds: () => false, press() {} }
  /** Runs while the browser has yet to take a step that back() has asked for. */
  let stepping: ReturnType<typeof setTimeout> | undefined
  function endStep() {
    clearTimeout(stepping)
    stepping = undefined
  }

  // The phone's own way back, too, is a move in the history.
  history.listen((to, from, { delta }) => {
    if (!router.listening) return
    // An address that was typed or linked adds a step to the history, which the router takes for the one beneath it.
    if (!delta) {
      history.state.position = Number(history.state.position) + 1
      history.replace(to, { back: from })
    }
    // Until the first screen is there, the router follows no step.
    if (!router.currentRoute.value.name) return
    const isBack = delta < 0
    const steps = isBack ? visits.value.slice(0, delta) : upon(visits.value, delta || 1)
    // Of those from before a reload nothing is known.
    wish = { by: isBack && stepping ? 'app' : 'browser', isBack, visits: steps.length ? steps : upon([]) }
    endStep()
  })

  /** Where the shown screen stands in the history. */
  let place = 0

  /** A browser asks once it has gone back; until it has come forward again nothing may lead elsewhere. */
  let comingForward: Promise<void> | undefined
  async function pressInstead() {
    const arrived = new AbortController()
    comingForward = new Promise(goOn => {
      function look() {
        const steps = place - Number(history.state.position)
        if (steps) history.go(steps)
        else goOn()
      }
      addEventListener('popstate', look, { signal: arrived.signal })
      // It may have lost that step.
      setTimeout(goOn, 1000)
    })
    // A busy page hears of several presses at once: they count as one.
    router.listening = false
    await comingForward
    router.listening = true
    arrived.abort()
    comingForward = undefined
    // What the press was for may have gone meanwhile.
    if (guard.holds()) guard.press()
  }

  router.beforeEach((to, from) => {
    // Without a wish, a guard has redirected the move under way, or the app's first screen comes.
    const begun = wish ?? move ?? { by: 'app', isBack: false, visits: upon(visits.value) }
    wish = undefined
    // An address that no screen has leaves the shown one where it is.
    if (!begun.isBack && from.name && !to.name) return false
    if (begun.isBack && begun.by === 'browser' && guard.holds()) {
      void pressInstead()
      return false
    }
    move = { ...begun, to }
    Object.assign(to.params, begun.extras)
    const isStill = !from.name || (to.meta.navButtom && from.meta.navButtom) || !movesAreWanted() || !isTouched()
    const way = begun.isBack ? 'closing' : 'opening'
    motion.value = isStill ? '' : way
    return true
  })

  function end(to?: RouteLocationNormalized) {
    if (move?.to === to) move = undefined
    if (!move) arrivals.splice(0).forEach(goOn => goOn())
  }
  router.onError((_error, to) => end(to))
  router.afterEach((to, _from, failure) => {
    endStep()
    if (!failure) {
      place = Number(history.state.position)
      visits.value = move!.visits
      shownOn.set(visits.value.at(-1)!, to.name as RouteName)
    }
    end(to)
  })

  async function go(name: RouteName, { params = {}, replace = false, handed }: MoveOptions) {
    const route = join(name)
    if (!route) return
    if (comingForward) await comingForward
    const declared: RouteParamsRawGeneric = {}
    const extras: MoveParams = {}
    for (const [key, value] of Object.entries(params)) {
      if (route.path.includes(`:${key}`)) declared[key] = String(value)
      else extras[key] = value
    }
    const beneath = replace ? visits.value.slice(0, -1) : visits.value
    // A new screen in the same step must not inherit what the old one was opened for; a screen rebuilt there may.
    const isItself = replace && !handed && name === router.currentRoute.value.name
    const state = isItself ? {} : { leftFor: handed ? name : null, left: handed ?? null }
    // It throws at once where a part of the path is missing.
    const moved = router.push({ name, params: declared, replace, force: true, state })
    wish = { by: 'app', isBack: false, visits: upon(beneath), extras }
    await moved
  }

  function back() {
    if (comingForward) return void comingForward.then(back)
    // Until the screen before is there, another press would lead past it, or out of the app.
    const isComing = stepping || move?.isBack
    const isStarting = !router.currentRoute.value.name
    if (!isComing && !isStarting) step()
  }

  function step(tries = 1) {
    stepping = setTimeout(() => {
      if (history.state.back && tries < 10) return step(tries + 1)
      endStep()
      end()
    }, stepPatience)
    // Pages of others leave steps of their own in the history, which lead nowhere. Newer browsers pass them by: asked
    // again while the phone is busy, they would lead too far.
    if (!globalThis.navigation?.canGoBack) router.back()
    else if (tries === 1) navigation.back()
  }

  return {
    push: (name, params) => go(name, { params }),
    replace: (name, params) => go(name, { params, replace: true }),
    move: go,
    openPath(path) {
      const whole = path.startsWith('/') ? path : `/${path}`
      join(routeAt(whole))
      const { name, params } = router.resolve(whole)
      if (name) void go(name as RouteName, { params: params as MoveParams })
    },
    preload(name) {
      const route = join(name)
      // The move itself tells of a failure.
      if (route) loadRouteLocation(router.resolve(route.path)).catch(failedAhead)
    },
    back,
    guardBack: (holds, press) => void (guard = { holds, press }),
    returnTo(name) {
      if (history.state.back === join(name)?.path) back()
      else void go(name, { replace: true })
    },
    turnBack(begin) {
      begin()
      if (wish) wish.isBack = true
    },
    visits,
    leadsBackTo: name => visits.value.some(visit => shownOn.get(visit) === name),
    motion,
    isLeaving: () => move !== undefined,
    async arrival() {
      // The first move begins after the start; one that fails is over, too.
      await router.isReady().catch(() => {})
      if (stepping || wish || move) await new Promise<void>(goOn => arrivals.push(goOn))
    },
  }
}
