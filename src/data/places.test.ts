/*
 * Checks two sets of places against the national area data: the flat list of cities and the tree
 * of provinces, cities and districts.
 */
import { areaList } from '@vant/area-data'
import { expect, it } from 'vitest'
import { loadChinaCity, loadRegions } from './load'
import { findPath, pathText } from './tree'

it('lists the cities of each province by their codes', async () => {
  const cities = await loadChinaCity()
  const codes = cities.map(city => city.cId)
  const counts: Record<string, number> = {}
  // The first two digits of a code name its province.
  for (const code of codes) counts[code.slice(0, 2)] = (counts[code.slice(0, 2)] ?? 0) + 1

  // Comparing with the sorted set proves order and uniqueness at once.
  expect(codes).toEqual([...new Set(codes)].sort())
  expect(codes.filter(code => !/^\d{4}00$/.test(code))).toEqual([])
  expect(counts).toEqual({
    11: 1,
    12: 1,
    13: 11,
    14: 11,
    15: 12,
    21: 15,
    22: 9,
    23: 13,
    31: 1,
    32: 13,
    33: 12,
    34: 16,
    35: 9,
    36: 11,
    37: 17,
    41: 18,
    42: 14,
    43: 14,
    44: 21,
    45: 14,
    46: 4,
    50: 2,
    51: 21,
    52: 9,
    53: 16,
    54: 7,
    61: 11,
    62: 14,
    63: 8,
    64: 5,
    65: 15,
    71: 22,
    81: 3,
    82: 3,
  })
})

it('names the cities as the national codes do, apart from its own areas', async () => {
  const official = areaList.city_list
  // The city's suffix 市 is cut from the official name before comparing; a code that the official
  // list lacks counts as different too.
  const own = (await loadChinaCity()).filter(({ cId, value }) => official[cId]?.replace(/市$/, '') !== value)

  // Codes that begin with 7 or 8 are left out of this comparison.
  expect(own.filter(({ cId }) => !/^[78]/.test(cId)).map(({ cId, value }) => cId + value)).toEqual([
    '211500金普新区',
    '331200舟山群岛新区',
    '371200莱芜',
    '419000直辖县级',
    '429000直辖县级',
    '469000直辖县级',
    '500300两江新区',
    '611100西咸新区',
    '659000直辖县级',
  ])
})

// A province is found at the top level, and an unknown code gives an empty path.
it.each([
  ['440305', '广东省 深圳市 南山区'],
  ['110101', '北京市 北京市 东城区'],
  ['659001', '新疆维吾尔自治区 自治区直辖县级行政区划 石河子市'],
  ['810000', '香港特别行政区'],
  ['999999', ''],
])('finds region %s', async (code, path) => expect(pathText(findPath(await loadRegions(), code))).toBe(path))

it('places every district', async () => {
  const provinces = await loadRegions()
  const cities = provinces.flatMap(province => province.son)
  expect(provinces).toHaveLength(34)
  // Building the tree silently skips a district whose city is missing, so the count must match the
  // source.
  expect(cities.flatMap(city => city.son)).toHaveLength(Object.keys(areaList.county_list).length)
  expect(cities.filter(city => !city.son.length)).toEqual([])
})
