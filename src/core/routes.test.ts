/*
 * Holds the route table to its rules: paths are unique and begin with the route's name, and
 * routeAt() accepts an address only with as many parts as the path has.
 */
import { expect, it } from 'vitest'
import { routeAt, routeNames, routeRecord } from './routes'

it('gives each screen a route of its own', () => {
  const table = routeNames.map(routeRecord)
  expect(new Set(table.map(route => route.path)).size).toBe(routeNames.length)
  expect(table.filter(route => !route.path.startsWith(`/${route.name}`))).toEqual([])
})

it.each([
  ['/helpCenter?from=1', 'helpCenter'],
  ['/createCollege/0', 'createCollege'],
  ['/eImgList/1/', 'eImgList'],
  ['/createCollege', undefined],
  ['/helpCenter/1', undefined],
  ['/nowhere', undefined],
  ['/', undefined],
])('finds at %s the route %s', (address, route) => expect(routeAt(address)).toBe(route))
