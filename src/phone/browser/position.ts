import { gcj_encrypt } from '@/helpers/coordinates'
import { PositionError, type GeoPoint, type Positioning } from '../phone'
import type { StandIn } from './standIn'

const reasons = { 1: 'refused', 2: 'weak', 3: 'weak' } as const

function takeFromBrowser(): Promise<GeoPoint> {
  return new Promise((resolve, reject) => {
    if (!navigator.geolocation) return reject(new PositionError('off'))
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => {
        // Browsers answer in WGS-84, whereas a GeoPoint is in GCJ-02.
        const { lat, lon } = gcj_encrypt(coords.latitude, coords.longitude)
        resolve({ lat, lng: lon })
      },
      ({ code }) => reject(new PositionError(reasons[code as 1 | 2 | 3] ?? 'unknown')),
      { enableHighAccuracy: true, timeout: 10_000 },
    )
  })
}

export const createBrowserPosition = (standIn: StandIn): Positioning => ({
  async state() {
    return standIn.position === 'off' ? 'off' : 'on'
  },
  async take() {
    const { position, home } = standIn
    if (typeof position === 'object') return position
    // Never settles, so callers can be tried against a phone that stays without an answer.
    if (position === 'silent') return new Promise(() => {})
    if (position) throw new PositionError(position)
    try {
      return await takeFromBrowser()
    } catch (error) {
      if (home) return home
      throw error
    }
  },
})
