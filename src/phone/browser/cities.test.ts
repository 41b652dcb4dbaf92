import { areaList } from '@vant/area-data'
import { expect, it } from 'vitest'
import { cities } from './cities'

it('knows a place for every city that the pickers offer', () => {
  const offered = Object.values(areaList.city_list).filter(name => !/直辖县|^县$/.test(name))
  const known = new Set(cities.map(({ name }) => name))
  expect(offered.filter(name => !known.has(name))).toEqual([])
})
