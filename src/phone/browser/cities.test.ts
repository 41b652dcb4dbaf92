/*
 * Checks by name that each town which the region pickers can yield has its place among the cities.
 */
import { expect, it } from 'vitest'
import { loadRegions } from '@/data/load'
import { townOf } from '@/data/regions'
import { pathText } from '@/data/tree'
import { cities } from './cities'

it('knows a place for every town that the pickers offer', async () => {
  const offered = (await loadRegions()).flatMap(province =>
    province.son.flatMap(city => city.son.map(district => townOf(pathText([province, city, district])))),
  )
  const known = new Set(cities.map(({ name }) => name))
  // Comparing lists rather than a count makes a failure name the missing towns.
  expect([...new Set(offered)].filter(name => !known.has(name))).toEqual([])
})
