import type { RouteLocationNormalized, RouteParamsRawGeneric, Router } from 'vue-router'
import type { RouteName } from './routes'

export type MoveParams = Record<string, string | number>

export interface Navigation {
  /** A name that no route bears does nothing. */
  push(name: RouteName, params?: MoveParams): Promise<void>
  /** Replacing a route by itself builds its screen anew. */
  replace(name: RouteName, params?: MoveParams): Promise<void>
  /** Opens a path that the server names; one that leads nowhere does nothing. */
  openPath(path: string): void
  back(): void
  /** True from the wish for another screen until that one is shown, or has failed to load. */
  isLeaving(): boolean
}

declare module './app' {
  interface App extends Navigation {}
}

export function createNavigation(router: Router): Navigation {
  let extras: MoveParams = {}
  let target: RouteLocationNormalized | undefined

  // Parameters that the path doesn't declare stay with the current route only.
  router.beforeEach(to => {
    Object.assign(to.params, extras)
    extras = {}
    target = to
  })
  const arrive = (to: RouteLocationNormalized) => {
    if (target === to) target = undefined
  }
  router.afterEach(arrive)
  router.onError((_error, to) => arrive(to))

  async function move(name: RouteName, params: MoveParams, replace: boolean) {
    if (!router.hasRoute(name)) return
    const path = router.getRoutes().find(route => route.name === name)!.path
    const declared: RouteParamsRawGeneric = {}
    extras = {}
    for (const [key, value] of Object.entries(params)) {
      if (path.includes(`:${key}`)) declared[key] = String(value)
      else extras[key] = value
    }
    await router.push({ name, params: declared, replace, force: true })
  }

  return {
    push: (name, params = {}) => move(name, params, false),
    replace: (name, params = {}) => move(name, params, true),
    openPath(path) {
      const { name, params } = router.resolve(path.startsWith('/') ? path : `/${path}`)
      if (name) void move(name as RouteName, params as MoveParams, false)
    },
    back: () => router.back(),
    isLeaving: () => target !== undefined,
  }
}
