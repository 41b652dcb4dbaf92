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

interface Move {
  params?: MoveParams
  replace?: boolean
  /** What the screen is opened for: it stands with its step in the history. */
  left?: Record<string, string>
}

export interface Navigation {
  /** A name that no route bears does nothing. */
  push(name: RouteName, params?: MoveParams): Promise<void>
  /** Replacing a route by itself builds its screen anew. */
  replace(name: RouteName, params?: MoveParams): Promise<void>
  move(name: RouteName, how: Move): Promise<void>
  /** Opens a path that the server names; one that leads nowhere does nothing. */
  openPath(path: string): void
  /** Fetches the files of a screen that will be opened soon. */
  preload(name: RouteName): void
  back(): void
  /** Goes back to a screen that lies beneath, or opens it in place of the one shown. */
  returnTo(name: RouteName): void
  /** Runs the way back: what it opens comes from where the screen lies beneath, also in place of the one shown. */
  turnBack(move: () => void): void
  /** Asks before each way back that the app hasn't begun itself, such as a browser's own; true keeps the screen. */
  guardBack(holds: () => boolean): void
  /** How the next screen comes in; empty: at once. */
  motion: Ref<'opening' | 'closing' | ''>
  /** The steps of the history up to the one shown, each with a number of its own for as long as it lies there. */
  visits: Ref<number[]>
  /** Whether a screen is the one shown, or can be come back to. */
  leadsBackTo(name: RouteName): boolean
  /** True from the wish for another screen until that one is shown, or has failed to load. */
  isLeaving(): boolean
  /** Resolves once no move is under way. */
  arrival(): Promise<void>
}

declare module './app' {
  interface App extends Navigation {}
}

const movesAreWanted = () => !matchMedia('(prefers-reduced-motion: reduce)').matches
/** What the app opens by itself while it starts has no screen to come in over. */
const isTouched = () => performance.eventCounts?.get('pointerdown') !== 0

/** `join` makes a route ready to be shown; it finds none for a name that no route bears. */
export function createNavigation(router: Router, join: (name?: RouteName) => RouteRecord | undefined): Navigation {
  /** Parameters that the path doesn't declare: they stay with the current route only. */
  let extras: MoveParams = {}
  /** Where the move under way leads. */
  let target: RouteLocationNormalized | undefined
  let arrived = () => {}
  let arrival = Promise.resolve()

  const motion = ref<'opening' | 'closing' | ''>('')
  /** The next move comes in as a way back. */
  let isBack = false
  /** turnBack() runs. */
  let isTurning = false
  const visits = shallowRef<number[]>([])
  const shownOn = new Map<number, RouteName>()
  let lastVisit = 0
  /** Gives the visits as they are once the move has arrived. */
  let follow = replaced
  const opened = () => [...visits.value, ++lastVisit]
  function replaced() {
    return [...visits.value.slice(0, -1), ++lastVisit]
  }
  /** The app itself has begun a step back that the browser hasn't followed yet. */
  let isStepping = false
  /** A step back that something else has begun: guardBack() may hold it. */
  let isStray = false
  let isHeld = () => false
  // The phone's own way back, too, is a move in the history.
  const { history } = router.options
  history.listen((to, _from, { delta }) => {
    // An address that was typed or linked adds a step to the history, which the router doesn't count.
    if (!delta) {
      history.state.position = Number(history.state.position) + 1
      history.replace(to)
    }
    isBack = delta < 0
    isStray = isBack && !isStepping
    isStepping = false
    follow = isBack && visits.value.length > -delta ? () => visits.value.slice(0, delta) : opened
  })
  function back() {
    // A browser steps back a moment later: a second press meanwhile would lead past the screen before, or out of the app.
    if (isStepping) return
    isStepping = true
    router.back()
  }

  router.beforeEach((to, from) => {
    // An address that no screen has leaves the shown one where it is.
    const leadsNowhere = !isBack && from.name !== undefined && to.name === undefined
    const stays = leadsNowhere || (isStray && isHeld())
    isStray = false
    if (stays) isBack = false
    return !stays
  })
  router.beforeEach((to, from) => {
    const isStill = !from.name || (to.meta.navButtom && from.meta.navButtom) || !movesAreWanted() || !isTouched()
    const way = isBack ? 'closing' : 'opening'
    motion.value = isStill ? '' : way
    isBack = false
    Object.assign(to.params, extras)
    extras = {}
    if (!target) arrival = new Promise(resolve => (arrived = resolve))
    target = to
  })
  const arrive = (to: RouteLocationNormalized) => {
    if (target !== to) return
    target = undefined
    arrived()
  }
  router.afterEach((to, _from, failure) => {
    // Without a screen before, there was no step.
    isStepping = false
    if (!failure) {
      const steps = follow()
      shownOn.set(steps.at(-1)!, to.name as RouteName)
      visits.value = steps
    }
    arrive(to)
  })
  router.onError((_error, to) => arrive(to))

  async function move(name: RouteName, { params = {}, replace = false, left }: Move) {
    const route = join(name)
    if (!route) return
    const declared: RouteParamsRawGeneric = {}
    extras = {}
    for (const [key, value] of Object.entries(params)) {
      if (route.path.includes(`:${key}`)) declared[key] = String(value)
      else extras[key] = value
    }
    follow = replace ? replaced : opened
    isBack = isTurning
    // A new screen in the same step must not inherit what the old one was opened for; a screen rebuilt there may.
    const isItself = replace && !left && name === router.currentRoute.value.name
    const state = isItself ? {} : { leftFor: left ? name : null, left: left ?? null }
    await router.push({ name, params: declared, replace, force: true, state })
  }

  return {
    push: (name, params) => move(name, { params }),
    replace: (name, params) => move(name, { params, replace: true }),
    move,
    openPath(path) {
      const whole = path.startsWith('/') ? path : `/${path}`
      join(routeAt(whole))
      const { name, params } = router.resolve(whole)
      if (name) void move(name as RouteName, { params: params as MoveParams })
    },
    preload(name) {
      const route = join(name)
      // The move itself tells of a failure.
      if (route) loadRouteLocation(router.resolve(route.path)).catch(failedAhead)
    },
    back,
    guardBack: holds => void (isHeld = holds),
    returnTo(name) {
      if (router.options.history.state.back === join(name)?.path) back()
      else void move(name, { replace: true })
    },
    turnBack(move) {
      isTurning = true
      move()
      isTurning = false
    },
    visits,
    leadsBackTo: name => visits.value.some(visit => shownOn.get(visit) === name),
    motion,
    isLeaving: () => target !== undefined,
    async arrival() {
      // The first move begins after the start; one that fails is over, too.
      await router.isReady().catch(() => {})
      await arrival
    },
  }
}
