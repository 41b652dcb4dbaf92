import { areaList } from '@vant/area-data'

interface Region {
  value: string
  text: string
  son: Region[]
}

const regions = (names: Record<string, string>): Region[] =>
  Object.entries(names).map(([value, text]) => ({ value, text, son: [] }))

/** Hangs each region below the one whose code begins with the same digits. */
function hang(lower: Region[], upper: Region[], digits: number) {
  const parents = new Map(upper.map(region => [region.value.slice(0, digits), region]))
  for (const region of lower) parents.get(region.value.slice(0, digits))?.son.push(region)
}

/** Provinces, their cities and these' districts. */
export const chinaCityList = regions(areaList.province_list)
const cities = regions(areaList.city_list)
hang(cities, chinaCityList, 2)
hang(regions(areaList.county_list), cities, 4)
