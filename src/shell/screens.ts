import type { Component } from 'vue'
import { createRouter, loadRouteLocation, type RouterHistory } from 'vue-router'
import { routeAt, routeNames, routeRecord, type RouteName, type SharedScreens } from '@/core/routes'
import { failedAhead } from '@/helpers/ahead'

type Loader = () => Promise<{ default: Component }>

const screens = import.meta.glob<{ default: Component }>('../*/screens/*.vue')
const loaders = new Map<string, Loader>(
  Object.entries(screens).map(([file, load]) => [file.slice(file.lastIndexOf('/') + 1, -'.vue'.length), load]),
)
/** What the areas say of routes that share a screen's file. */
const shared: SharedScreens = Object.assign(
  {},
  ...Object.values(import.meta.glob(['../*/routes.ts', '!../core/**'], { eager: true, import: 'sharedScreens' })),
)
const unbuilt: Loader = () => import('./UnbuiltScreen.vue')

const fileOf = (name: RouteName) => shared[name] ?? ([name, {}] as const)
export const isBuilt = (name: RouteName) => loaders.has(fileOf(name)[0])

/** A router whose routes join when they are first asked for: all at once, they would hold up the start. */
export function createClientRouter(history: RouterHistory) {
  const router = createRouter({ history, routes: [] })

  function join(name?: RouteName) {
    if (!name || !routeNames.includes(name)) return undefined
    const [file, props] = fileOf(name)
    if (!router.hasRoute(name))
      router.addRoute({ ...routeRecord(name), component: loaders.get(file) ?? unbuilt, props })
    return router.getRoutes().find(route => route.name === name)
  }

  // Before the router itself looks where a step of the history leads.
  history.listen(path => void join(routeAt(path)))
  // The files of the shown screen come while the client is set up; the move itself tells of a failure.
  if (join(routeAt(history.location))) loadRouteLocation(router.resolve(history.location)).catch(failedAhead)
  return { router, join }
}
