/*
 * Tests sign-in sessions end to end against a platform built in memory: who counts as signed in on
 * a device, what a password change does to other devices and open connections, and when points are
 * given. A device is a plain object whose session the platform writes. The first two tests read
 * the session's state through orderRows, where undefined rows mean that nobody is signed in.
 */
import { expect, it, vi } from 'vitest'
import { md5 } from '@/helpers/md5'
import { createPlatform } from '../createPlatform'
import { demoPassword } from '../demo'
import type { Device, Platform } from '../platform'
import { pointsOf } from '../records/points/entries'

/**
 * Both values go out as digests, because doLogin compares them with the digest of the phone number
 * and with the stored password digest.
 */
const signIn = { username: md5('13800001001'), password: md5(demoPassword) }
async function orderRows(platform: Platform, device: Device) {
  const { body } = await platform.call('/userPurchaseOrderItem/query', [['purchaseId', '301']], device)
  return (body as { rows?: { craftsmanId: string }[] }).rows?.map(({ craftsmanId }) => craftsmanId)
}

it('knows who is signed in on each device, also after a restart', async () => {
  const platform = createPlatform()
  // The visitor's session names a real number but carries an invented proof, so the number alone
  // must not be enough.
  const [publisher, customer, visitor] = [{ session: '' }, { session: '' }, { session: '1001.madeUp' }]
  await platform.call('/durazadCommon/doLogin', Object.entries(signIn), publisher)
  await platform.call('/local/identity', [['role', 'friend']], customer)
  // The second platform stands for the restart. It has never seen these devices, yet their
  // sessions hold because they are derived from the password, which both platforms start with.
  for (const running of [platform, createPlatform()]) {
    // Changes one row's owner, so that the two devices are expected to see different lists: three
    // rows for one, the '1002' row for the other.
    running.db.supplyOrders[0]!.craftsmanId = '1002'
    expect(await orderRows(running, publisher)).toEqual(['1002', '1201', '1209'])
    expect(await orderRows(running, customer)).toEqual(['1002'])
    expect(await orderRows(running, visitor)).toBeUndefined()
  }
})

it('keeps who changes his password signed in, and nobody else', async () => {
  const platform = createPlatform()
  const [here, elsewhere] = [{ session: '' }, { session: '' }]
  for (const device of [here, elsewhere]) await platform.call('/durazadCommon/doLogin', Object.entries(signIn), device)
  const change = { craftsmanId: '1001', oldPassWord: signIn.password, password: md5('other2026') }
  // Here the session is renewed along with the password; the other device still holds one derived
  // from the old password, which no longer matches.
  await platform.call('/usrCraftsman/updatePassword', Object.entries(change), here)
  expect(await orderRows(platform, here)).toHaveLength(3)
  expect(await orderRows(platform, elsewhere)).toBeUndefined()
})

it('takes no more messages from a phone once the password was changed on another one', async () => {
  const platform = createPlatform()
  const device = { session: '' }
  await platform.call('/durazadCommon/doLogin', Object.entries(signIn), device)
  const hangUp = vi.fn()
  const { receive } = platform.connect(() => {}, hangUp, device)
  receive(JSON.stringify({ action: 1, chatMsg: { selfNo: '1001' } }))
  // The text doubles as the message id, by which the stored message is found. Each call needs its
  // own text, or it would find an earlier message.
  function say(text: string) {
    const message = { selfNo: '1001', friendNo: '1002', chatNo: 'C1000', msgId: text, content: { content: text } }
    receive(JSON.stringify({ action: 2, chatMsg: { ...message, msgType: 0 } }))
    return platform.db.messages.some(({ id }) => id === text)
  }
  // The array is filled from left to right, so the hang-ups are counted after the message was
  // handled.
  expect([say('before'), hangUp.mock.calls.length]).toEqual([true, 0])
  // Written straight into the table, so no device gets a renewed session, just as if the change
  // came from another phone.
  platform.db.passwords['1001'] = md5('other2026')
  expect([say('after'), hangUp.mock.calls.length]).toEqual([false, 1])
})

it("gives the points that the day's first sign-in tells of", async () => {
  const platform = createPlatform()
  // Measured as a difference, so points that the account starts with don't matter.
  const before = pointsOf(platform.db, '1001')
  const told = async () => {
    const { body } = await platform.call('/durazadCommon/doLogin', Object.entries(signIn))
    return (body as { data: { giveAwayIntegral: number } }).data.giveAwayIntegral
  }
  expect(await told()).toBe(5)
  expect(await told()).toBe(0)
  expect(pointsOf(platform.db, '1001') - before).toBe(5)
})
