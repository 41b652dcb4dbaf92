/*
 * Checks the shift against a known point in Beijing, its way back, a point in Paris that must stay
 * put, and a distance.
 */
import { expect, it } from 'vitest'
import { distanceBetween, gcj_decrypt, gcj_encrypt } from './coordinates'

it('shifts points within the country and finds the way back', () => {
  const beijing = gcj_encrypt(39.90734, 116.39089)
  // Four digits allow 0.00005 degrees, some five metres; the eight on the way back allow about
  // half a millimetre.
  expect(beijing.lat).toBeCloseTo(39.90874, 4)
  expect(beijing.lon).toBeCloseTo(116.39713, 4)
  const back = gcj_decrypt(beijing.lat, beijing.lon)
  expect(back.lat).toBeCloseTo(39.90734, 8)
  expect(back.lon).toBeCloseTo(116.39089, 8)
})

it('leaves points abroad where they are', () => {
  expect(gcj_encrypt(48.8584, 2.2945)).toEqual({ lat: 48.8584, lon: 2.2945 })
})

it('measures the way between two points in metres', () => {
  const shenzhen = { lng: 114.0579, lat: 22.5431 }
  const guangzhou = { lng: 113.2644, lat: 23.1291 }
  // Zero digits allow half a kilometre either way.
  expect(distanceBetween(shenzhen, guangzhou) / 1000).toBeCloseTo(104.3, 0)
  expect(distanceBetween(shenzhen, shenzhen)).toBe(0)
})
