import type { Router } from 'vue-router'
import type { App } from './app'
import type { Only } from './calls'
import type { MoveParams } from './navigation'
import type { RouteName } from './routes'
import { readText, writeText, type Area, type Unset } from './storage'

/**
 * What an opener leaves for a screen, by route. A field in capitals follows the route's name in storage
 * (`OrderNo` of `printBill` is "printBillOrderNo"), any other is a whole key.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface Handovers {}

type HandoverRoute = keyof Handovers & RouteName
type Texts<Values> = {
  readonly [Field in keyof Values]-?: NonNullable<Values[Field]> extends infer Value extends string | number
    ? `${Value}` | ''
    : string
}
type Written<Values> = { [Field in keyof Values]: Unset<Values[Field]> }

interface HandoverServices {
  /** Leaves a screen its values and opens it. */
  open<Route extends HandoverRoute, Given>(
    route: Route,
    values: Only<Written<Handovers[Route]>, Given>,
    how?: { replace?: boolean; params?: MoveParams },
  ): Promise<void>
  /** Leaves values without a move: for the screen shown, or for the next time that the screen is shown. */
  handOver<Route extends HandoverRoute, Given>(
    route: Route,
    values: Only<Partial<Written<Handovers[Route]>>, Given>,
  ): void
  /**
   * What was left for a screen, read when it is asked for. It stands with the screen's step in the history: on the way
   * back it is found there, whatever others have left for the same screen meanwhile.
   */
  handed<Route extends HandoverRoute>(route: Route): Texts<Handovers[Route]>
}

declare module './app' {
  interface App extends HandoverServices {}
}

const keyOf = (route: string, field: string) => (/^[A-Z]/.test(field) ? route + field : field)

type Left = Record<string, string>

export function createHandover(app: App, router: Router, area: Area): HandoverServices {
  const { history } = router.options
  /** Left for screens that aren't shown yet. */
  const waiting = new Map<RouteName, Left>()
  /** Read from storage just now. */
  let found: Left | undefined

  const isShown = (route: RouteName) => router.currentRoute.value.name === route
  const signature = () => ({ leftBy: app.me.ownNo })
  const leftFor = (route: RouteName) => (history.state.leftFor === route ? (history.state.left as Left) : undefined)

  function keep(route: RouteName, left: Left) {
    history.replace(history.location, { ...history.state, leftFor: route, left: { ...leftFor(route), ...left } })
  }

  /** A screen that was opened without values finds the same again later. Each write is a call to the browser. */
  function keepFound(route: RouteName, key: string, text: string) {
    if (!found) {
      const own: Left = (found = signature())
      queueMicrotask(() => {
        found = undefined
        if (isShown(route)) keep(route, { ...own, ...leftFor(route) })
      })
    }
    found[key] = text
  }

  // A step outlasts a change of account, but what one has opened is none of the next one's business.
  router.beforeEach(to => {
    const { leftBy } = (history.state.left ?? {}) as Left
    const isLeft = history.location === to.fullPath && to.name !== 'my'
    if (!isLeft || !leftBy || leftBy === app.me.ownNo) return undefined
    app.preload('my')
    return { name: 'my', replace: true, state: { leftFor: null, left: null } }
  })

  router.afterEach((to, _from, failure) => {
    const name = to.name as RouteName
    const left = waiting.get(name)
    if (failure || !left) return
    waiting.delete(name)
    keep(name, left)
  })

  function write(route: RouteName, values: object) {
    const left: Left = signature()
    for (const [field, value] of Object.entries(values)) {
      const key = keyOf(route, field)
      writeText(area, key, value)
      left[key] = readText(area, key)
    }
    return left
  }

  return {
    handOver(route, values) {
      const left = write(route, values)
      if (isShown(route)) keep(route, left)
      else waiting.set(route, { ...waiting.get(route), ...left })
    },
    open(route, values, { replace = false, params } = {}) {
      const left = { ...waiting.get(route), ...write(route, values) }
      waiting.delete(route)
      return app.move(route, { params, replace, handed: left })
    },
    handed: route =>
      new Proxy({} as never, {
        get(_target, field) {
          if (typeof field !== 'string') return undefined
          const key = keyOf(route, field)
          const left = leftFor(route)
          if (left && key in left) return left[key]
          const text = readText(area, key)
          if (isShown(route)) keepFound(route, key, text)
          return text
        },
      }),
  }
}
