/*
 * Checks how a red envelope's total is split, and then follows the money through a whole round on
 * a fresh platform. In that round one account posts, attaches an envelope and pays for it, a
 * second account takes a share, and the post is deleted. The steps build on each other, so their
 * order can't be changed.
 */
import { expect, it, test } from 'vitest'
import { sessionOf } from '../account/session'
import { createPlatform } from '../createPlatform'
import { balanceOf } from '../records/wallet/ledger'
import { drawShares } from './envelopes'

// Covers both ends of the chance, a total that leaves exactly one cent each, and a single share
// that must take everything.
test.each([
  [100, 7, 0],
  [100, 7, 0.999],
  [3, 3, 0.5],
  [2000, 1, 0.5],
])('%d cents are split among %d to the last one', (total, qty, chance) => {
  const shares = drawShares(total, qty, () => chance)
  expect(shares).toHaveLength(qty)
  expect(shares.reduce((sum, share) => sum + share, 0)).toBe(total)
  expect(Math.min(...shares)).toBeGreaterThanOrEqual(1)
})

it('gives each account one share, and back what is left when the post goes, or paid only then', async () => {
  const platform = createPlatform()
  const { db } = platform
  const as = (person: string) => async (path: string, form: Record<string, string | number>) => {
    // Forms carry text, so numbers are converted first.
    const entries = Object.entries(form).map(([name, value]): [string, string] => [name, String(value)])
    return (await platform.call(path, entries, { session: sessionOf(db, person) })).body as Record<string, unknown>
  }
  const [lin, chen] = [as('1001'), as('1002')]
  const { data } = await lin('/yUsr1003/publishInsert', { userNo: 1001, divContent: 'T0' })
  const entityId = (data as { id: string }).id
  const envelope = { entityId, entity: 'adbArticleRedpackage', envelopeType: 1, userNo: 1001, qty: 3 }
  // Never paid, so the next insert replaces it. From then on 3 × 0.5 = 1.5 is the amount due, and
  // an order over 15 fails.
  await lin('/usrRedEnvelope/insert', { ...envelope, price: 5 })
  expect(await lin('/usrRedEnvelope/insert', { ...envelope, price: 0.5 })).toMatchObject({ data: { amt: 1.5 } })

  const order = {
    sourceName: 'usrRedEnvelope',
    sourceNo: entityId,
    usrNo: 1001,
    fromUserNo: 'zarn',
    txtQty: 1,
    price: 0,
  }
  expect(Number((await lin('/userOrder/addUserOrder', { ...order, amt: 15 })).code)).toBe(0)
  const { msg: orderNo } = await lin('/userOrder/addUserOrder', { ...order, amt: 1.5 })
  // Ordered while the post still exists but paid after it has gone.
  const { msg: lateOrderNo } = await lin('/userOrder/addUserOrder', { ...order, amt: 1.5 })
  const pay = (payOrderNo: unknown) =>
    lin('/zarnpay/balancePay', { payOrderNo: String(payOrderNo), entityName: 'userOrder', usrNo: 1001, usrAmt: 1.5 })
  const before = [balanceOf(platform, '1001'), balanceOf(platform, '1002')]
  await pay(orderNo)
  const id = `E${entityId}`
  expect(await chen('/usrRedEnvelope/receiveRedPackage', { id, userNo: 1002 })).toMatchObject({ amountReceived: 0.5 })
  // Asking again reports the first share and pays nothing more.
  expect(await chen('/usrRedEnvelope/receiveRedPackage', { id, userNo: 1002 })).toMatchObject({
    msg: '你已领取过该红包，获得0.50元',
  })
  await lin('/adbArticle/delete', { id: entityId })
  expect(Number((await pay(lateOrderNo)).code)).toBe(1)
  // The first payment of 1.5 returns 1.0 on deletion, and the late one comes back in full. That
  // leaves 0.5 moved from one account to the other, which the balances count as 500.
  expect([balanceOf(platform, '1001') - before[0]!, balanceOf(platform, '1002') - before[1]!]).toEqual([-500, 500])
})
