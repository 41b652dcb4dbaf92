import type { App } from './app'
import type { Only } from './calls'
import type { MoveParams } from './navigation'
import type { RouteName } from './routes'
import { readText, writeText, type Unset } from './storage'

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

export interface HandoverServices {
  /** Leaves a screen its values and opens it. */
  open<Route extends HandoverRoute, Given>(
    route: Route,
    values: Only<Written<Handovers[Route]>, Given>,
    how?: { replace?: boolean; params?: MoveParams },
  ): Promise<void>
  /** Leaves values without a move, for the next time that the screen is shown. */
  handOver<Route extends HandoverRoute, Given>(
    route: Route,
    values: Only<Partial<Written<Handovers[Route]>>, Given>,
  ): void
  /** What was left for a screen, read when it is asked for. */
  handed<Route extends HandoverRoute>(route: Route): Texts<Handovers[Route]>
}

declare module './app' {
  interface App extends HandoverServices {}
}

const keyOf = (route: string, field: string) => (/^[A-Z]/.test(field) ? route + field : field)

export function createHandover(app: App, area: Storage): HandoverServices {
  function handOver(route: RouteName, values: object) {
    for (const [field, value] of Object.entries(values)) writeText(area, keyOf(route, field), value)
  }

  return {
    handOver,
    open(route, values, { replace = false, params } = {}) {
      handOver(route, values)
      return replace ? app.replace(route, params) : app.push(route, params)
    },
    handed: route =>
      new Proxy({} as never, {
        get: (_target, field) => (typeof field === 'string' ? readText(area, keyOf(route, field)) : undefined),
      }),
  }
}
