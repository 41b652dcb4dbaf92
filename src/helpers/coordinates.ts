/** Longitude and latitude in degrees. */
interface Point {
  lng: number
  lat: number
}

const axis = 6378245
const eccentricity = 0.006693421622965943
const { PI, sin, cos, sqrt, abs } = Math

const waves = (x: number) => (20 * sin(6 * x * PI) + 20 * sin(2 * x * PI)) * (2 / 3)

/**
 * Gives the shift to the north in metres; x and y are degrees east of 105 and north of 35, as
 * gcj_encrypt passes them.
 */
function shiftLat(x: number, y: number) {
  const base = -100 + 2 * x + 3 * y + 0.2 * y * y + 0.1 * x * y + 0.2 * sqrt(abs(x))
  const slow = 20 * sin(y * PI) + 40 * sin((y / 3) * PI) + 160 * sin((y / 12) * PI) + 320 * sin((y * PI) / 30)
  return base + waves(x) + slow * (2 / 3)
}

function shiftLng(x: number, y: number) {
  const base = 300 + x + 2 * y + 0.1 * x * x + 0.1 * x * y + 0.1 * sqrt(abs(x))
  const slow = 20 * sin(x * PI) + 40 * sin((x / 3) * PI) + 150 * sin((x / 12) * PI) + 300 * sin((x / 30) * PI)
  return base + waves(x) + slow * (2 / 3)
}

/**
 * A plain rectangle in degrees, whose edges still count as within; neighbouring places inside it
 * are shifted too.
 */
const isAbroad = (lat: number, lon: number) => lon < 72.004 || lon > 137.8347 || lat < 0.8293 || lat > 55.8271

/** From WGS-84 to GCJ-02. */
export function gcj_encrypt(lat: number, lon: number) {
  if (isAbroad(lat, lon)) return { lat, lon }
  const angle = (lat / 180) * PI
  const magic = 1 - eccentricity * sin(angle) ** 2
  // Metres become degrees by the ellipsoid's radius along the meridian at this latitude.
  const dLat = (shiftLat(lon - 105, lat - 35) * 180 * magic * sqrt(magic)) / (axis * (1 - eccentricity) * PI)
  // Circles of latitude shrink towards the poles, hence the cosine: the same metres make more
  // degrees further north.
  const dLon = (shiftLng(lon - 105, lat - 35) * 180 * sqrt(magic)) / (axis * cos(angle) * PI)
  return { lat: lat + dLat, lon: lon + dLon }
}

/** From GCJ-02 to WGS-84, exact to less than a millimetre. */
export function gcj_decrypt(lat: number, lon: number) {
  let found = { lat, lon }
  // The shift has no simple inverse, so each step moves the guess by what its own shift misses.
  // For 39.90874 the first guess lands near 39.91014, about 0.0014 too far, and goes back to about
  // 39.90734.
  for (let step = 0; step < 5; step++) {
    const there = gcj_encrypt(found.lat, found.lon)
    found = { lat: found.lat + lat - there.lat, lon: found.lon + lon - there.lon }
  }
  return found
}

const earthRadius = 6_371_000

/** Metres between two points. */
export function distanceBetween(a: Point, b: Point) {
  const [from, to] = [(a.lat * PI) / 180, (b.lat * PI) / 180]
  // The haversine formula, which stays exact for points close together; dividing by 360 turns the
  // difference into radians and halves it at once.
  const half = sin((to - from) / 2) ** 2 + cos(from) * cos(to) * sin(((b.lng - a.lng) * PI) / 360) ** 2
  return 2 * earthRadius * Math.asin(sqrt(half))
}
