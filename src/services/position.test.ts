/*
 * Asks for the phone's position through the app and checks what reaches the asking screen, the
 * user and the cache. The helper takes a position once on opening; its take repeats the request on
 * the same screen, and fixes counts how often the phone really determined one.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import type { GeoPoint } from '@/phone/phone'
import type { FakePhoneOptions } from '../../tests/fakePhone'
import { openApp } from '../../tests/openApp'
import { holdTime } from '../../tests/timers'

const here = { lng: 113.79, lat: 22.81 }

async function locate(phone: FakePhoneOptions) {
  const screen = await openApp('my', { phone })
  const found: GeoPoint[] = []
  const take = async () => {
    void screen.app.takePosition({ asksPermission: true, found: point => found.push(point) })
    await screen.settle()
  }
  await take()
  return { ...screen, found, take, fixes: () => screen.phone.log.filter(line => line === 'position taken').length }
}

it('uses a position of the last minute again', async () => {
  const { found, take, fixes } = await locate({ position: here })
  await take()
  expect(found).toEqual([here, here])
  expect(fixes()).toBe(1)

  // Moves the clock a full minute past the stored fix, so that it is too old to be used again.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000)
  onTestFinished(() => clock.mockRestore())
  await take()
  expect(fixes()).toBe(2)
})

it.each([
  [{ positionState: 'off' }, '当前定位服务已关闭，请在设置界面打开"位置服务"'],
  [{ positionState: 'restricted', os: 'iOS' }, '定位权限被拒绝'],
  [{ refusals: { ACCESS_FINE_LOCATION: 'refused' } }, '定位权限被拒绝'],
  [{ position: 'off' }, '当前定位服务已关闭'],
  [{ position: 'refused' }, '请在"设置"-"应用"-"权限管理"允许'],
  [{ position: 'refused', os: 'iOS' }, '请在"设置"-"隐私"-"定位服务"允许'],
  [{ position: 'weak' }, '由于设备当前 GPS 状态差'],
  [{ position: 'unknown' }, '获取位置信息失败'],
] as [FakePhoneOptions, string][])('with %o tells the user: %s', async (phone, message) => {
  const { found, text, app } = await locate(phone)
  expect(text()).toContain(message)
  expect(found).toEqual([])
  // The mask must not outlive a failure, or the page would stay blocked.
  expect(app.layers.isOpen('mask')).toBe(false)
})

it('lets the system ask where it has never asked', async () => {
  // This state is no hindrance, and on iOS no permission is requested beforehand, so the phone is
  // asked directly.
  const { found } = await locate({ position: here, positionState: 'notAsked', os: 'iOS' })
  expect(found).toEqual([here])
})

it('opens the settings of the position service from its alert', async () => {
  const { phone, tap } = await locate({ positionState: 'off' })
  await tap('确定')
  expect(phone.log).toContain('settings: position')
})

it.each([true, false])(
  'stops waiting after 15 seconds; a later position counts while the screen is shown: %s',
  async isShown => {
    // Must come before the request, so that its timeout runs on the held clock.
    holdTime()
    const { app, found, phone, settle, text } = await locate({ position: 'silent' })
    expect(app.layers.isOpen('mask')).toBe(true)
    vi.advanceTimersByTime(15_000)
    await settle()
    expect(app.layers.isOpen('mask')).toBe(false)
    expect(text()).toContain('获取位置信息失败')

    // Leaving the page stops the answer from reaching found, but the late position is still
    // cached.
    if (!isShown) await app.replace('helpCenter')
    // The timeout ends only the waiting; the request to the phone stays open and can still
    // deliver.
    phone.fix(here)
    await settle()
    expect(found).toEqual(isShown ? [here] : [])
    expect(app.caches.userPosition).toMatchObject(here)
  },
)
