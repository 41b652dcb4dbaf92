import { expect, it } from 'vitest'
import { routeNames, routeRecord } from './routes'

it('gives each of the 381 screens a route of its own', () => {
  const table = routeNames.map(routeRecord)
  expect(new Set(table.map(route => route.name)).size).toBe(381)
  expect(new Set(table.map(route => route.path)).size).toBe(381)
  expect(table.filter(route => route.meta.keepAlive)).toHaveLength(140)
  expect(table.filter(route => !route.path.startsWith(`/${route.name}`))).toEqual([])
})
