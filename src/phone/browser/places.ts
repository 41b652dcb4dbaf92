/*
 * Answers place searches and address lookups from a built-in list of cities. Each city gets the
 * same sights, laid around its centre by fixed offsets in degrees. A search picks cities first and
 * matches the text afterwards, while a point is traced back through its nearest city to that
 * city's nearest sight.
 */
import { distanceBetween } from '@/helpers/coordinates'
import type { GeoPoint, Maps, Place } from '../phone'
import { cities, type City } from './cities'

/** What each city has, with the way from its centre in degrees. */
const sights: [kind: string, east: number, north: number][] = [
  ['市民中心', 0, 0],
  ['火车站', 0.018, 0.009],
  ['汽车客运站', -0.014, 0.012],
  ['人民医院', 0.006, -0.011],
  ['模具城', -0.02, -0.008],
  ['五金机电市场', 0.013, -0.019],
  ['工业园', -0.031, 0.022],
  ['科技园', 0.029, 0.024],
  ['物流中心', 0.034, -0.013],
  ['会展中心', -0.007, 0.027],
]

const stem = (name: string) => name.replace(/市$/, '')

/**
 * Where province and city share a name, it is written once: 北京市 gives 北京市火车站 as the address and
 * 北京火车站 as the name.
 */
export const placesOf = ({ province, name, lng, lat }: City): Place[] =>
  sights.map(([kind, east, north]) => ({
    name: stem(name) + kind,
    address: `${province === name ? '' : province}${name}${kind}`,
    city: name,
    lng: lng + east,
    lat: lat + north,
  }))

/**
 * Needs at least one spot; on a tie the earlier one wins.
 */
function nearest<Spot extends GeoPoint>(spots: Spot[], point: GeoPoint): Spot {
  const distances = spots.map(spot => distanceBetween(spot, point))
  return spots[distances.indexOf(Math.min(...distances))]!
}

/** Stands in for the map service, which can't be reached without an account. */
export const localPlaces: Omit<Maps, 'open'> = {
  async search(text, where) {
    const isNear = (spot: GeoPoint) => 'near' in where && distanceBetween(spot, where.near) <= where.within
    return cities
      .filter(city => ('city' in where ? city.name.startsWith(stem(where.city)) : isNear(city)))
      .flatMap(placesOf)
      .filter(({ name, address }) => name.includes(text) || address.includes(text))
  },
  async geocode(address) {
    // The first city in list order whose stem occurs in the address wins, and its centre is the
    // answer.
    const city = cities.find(({ name }) => address.includes(stem(name)))
    if (!city) throw new Error(`No such place: ${address}`)
    return { lng: city.lng, lat: city.lat }
  },
  async reverseGeocode(point) {
    return `${nearest(placesOf(nearest(cities, point)), point).address}附近`
  },
}
