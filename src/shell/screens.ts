import type { Component } from 'vue'
import { createRouter, type Router, type RouterHistory } from 'vue-router'
import { routeTable, type RouteName, type SharedScreens } from '@/core/routes'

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

export function createClientRouter(history: RouterHistory): Router {
  const router = createRouter({
    history,
    routes: routeTable().map(record => {
      const [file, props] = fileOf(record.name)
      return { ...record, component: loaders.get(file) ?? unbuilt, props }
    }),
  })
  // The files of the shown screen come while the client is set up; the move itself tells of a failure.
  const { name } = router.resolve(history.location)
  if (name)
    loaders
      .get(fileOf(name as RouteName)[0])?.()
      .catch(() => {})
  return router
}
