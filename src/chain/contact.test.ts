/*
 * Drives the detail screen of a purchase demand against a local platform and checks when the
 * publisher's contact may appear. The tests tap by visible label, pay through the phone's sheets,
 * and then compare the screen's text with the platform's records and with the calls that were
 * sent. They cover a single purchase, a package and its use, a payment that was finished
 * elsewhere, the publisher's own view, a price of 0 and a guest. The last test calls the platform
 * directly, to check what it accepts without the screen.
 */
import { expect, test } from 'vitest'
import { sessionOf } from '../../local-platform/account/session'
import { addUnlock, runningPackages } from '../../local-platform/records/chain/contacts'
import { payFromBalance } from '../../tests/buying'
import { openApp, reloadApp, stored, type OpenOptions } from '../../tests/openApp'

const demandId = 501
const keys = {
  chainPurchasOrderDetailPurchasId: demandId,
  chainPurchasOrderDetailUserType: 1,
  chainPurchasOrderDetailPurchasSource: 1,
}
/**
 * The options are spread last, so a test can replace the user or add a seed. An explicit `as:
 * undefined` also overrides 'buyer', which is how the guest test signs nobody in.
 */
const openDemand = (options: OpenOptions = {}) => openApp('chainPurchasOrderDetail', { as: 'buyer', keys, ...options })
type Screen = Awaited<ReturnType<typeof openDemand>>

const isShown = (screen: Screen) =>
  screen.text().includes(screen.platform.db.demands.find(({ id }) => id === demandId)!.contactNumber)
const orders = ({ sentTo }: Screen) => sentTo('/userOrder/addUserOrder')

test('a contact that was paid for stands open after the payment, and at the first tap of each later visit', async () => {
  const screen = await openDemand()
  expect(isShown(screen)).toBe(false)
  await screen.tap('查看更多信息')
  await screen.tap('单次购买 ¥9.90')
  await payFromBalance(screen)
  expect(isShown(screen)).toBe(true)
  // Both marks of the payment are cleared once the contact is open, so the reload below starts
  // with the contact closed.
  expect([stored('chainPurchasOrderDetailBack'), stored('chainPurchasOrderDetailPayPId')]).toEqual(['0', ''])

  const later = await reloadApp(screen)
  expect(isShown(later)).toBe(false)
  await later.tap('查看更多信息')
  expect(isShown(later)).toBe(true)
  expect(orders(later)).toHaveLength(0)
})

test('a package shows no contact by itself, also after a single purchase that was given up; a use of it does', async () => {
  const screen = await openDemand()
  await screen.tap('查看更多信息')
  await screen.tap('单次购买 ¥9.90')
  // The order is placed before the payment sheet is answered. Giving up the payment therefore
  // leaves an order with goodsNo 6, which the list further down expects.
  screen.phone.tap('取消')
  await screen.settle()

  await screen.tap('查看更多信息')
  await screen.tap('购买优惠套餐')
  await screen.tap('￥18/日')
  await payFromBalance(screen)
  expect(isShown(screen)).toBe(false)
  expect(screen.text()).not.toContain('企业信息')

  await screen.tap('查看更多信息')
  expect(screen.text()).toContain('将消耗1次套餐内的余量')
  await screen.tap('确定')
  expect(isShown(screen)).toBe(true)
  // Matching an array also compares its length: one order for the abandoned purchase, one for the
  // package, and none for the use of it.
  expect(orders(screen)).toMatchObject([
    { goodsNo: '6', sourceNo: '501' },
    { goodsNo: '5', price: '18' },
  ])

  const later = await reloadApp(screen)
  await later.tap('查看更多信息')
  expect(isShown(later)).toBe(true)
  // The later visit opens the contact by the record that the first use left, and adds no second
  // one.
  expect(later.platform.db.unlocks.filter(unlock => unlock.demandId === demandId)).toHaveLength(1)
})

// In both cases the first attempt is cancelled and its order is then reported as paid. The cases
// differ in whether this phone remembers a payment in doubt.
test.each(['on another phone', 'at a gateway that reported late'])('finds a contact that was paid %s', async how => {
  const screen = await openDemand()
  const { platform, tap } = screen
  const buy = async () => {
    await tap('查看更多信息')
    await tap('单次购买 ¥9.90')
  }
  await buy()
  screen.phone.tap('取消')
  await screen.settle()

  const { payOrderNo } = platform.db.orders.at(-1)!
  const payment = { orderNo: payOrderNo, payOrderNo, price: 9.9, entityName: 'userOrder' }
  // The key ends with the buyer's number, 1001.
  if (how !== 'on another phone') localStorage.paymentsInDoubt1001 = JSON.stringify([payment])
  await platform.call('/zarnpay/returnurl', Object.entries({ out_trade_no: payOrderNo, trade_status: 'TRADE_SUCCESS' }))
  await buy()
  expect(isShown(screen)).toBe(true)
  // The one sheet belongs to the first attempt. The second must find the payment before it opens
  // another, or the buyer would pay twice.
  expect(screen.phone.log.filter(text => text.startsWith('sheet'))).toHaveLength(1)
})

// No package leads to the offers, a package with uses left leads to the question, and a size of
// '1', sent as text, opens the contact at once.
test.each([
  [{ data: null, size: 0 }, '支付成功后你可以查看如下信息'],
  [{ data: { id: '7', frequency: 2 }, size: 0 }, '将消耗1次套餐内的余量'],
  [{ data: { id: '7', frequency: 2 }, size: '1' }, '企业信息'],
])('a package counts by what %j gives, whatever the code', async (given, text) => {
  const path = '/sysVipPackageItem/selectSetMealSituation'
  const screen = await openDemand({
    seed(db, { delays, now }) {
      // The code is 0 in each case, so the screen can tell them apart by `data` and `size` alone.
      delays.push({ path, answer: { code: 0, ...given } })
      if (given.size) addUnlock(db, { no: '1001', demandId, holdingId: '7', time: now() })
    },
  })
  await screen.tap('查看更多信息')
  expect(screen.text()).toContain(text)
})

test('costs nothing for the publisher, nor for anybody while the price is 0', async () => {
  const own = await openApp('chainPurchasOrderDetail', {
    as: 'company',
    keys: { ...keys, chainPurchasOrderDetailPurchasId: 508 },
  })
  await own.tap('查看更多信息')
  expect(own.text()).toContain('东莞精锐模具有限公司')
  expect(own.sentTo('/sysVipPackageItem/selectSetMealSituation')).toHaveLength(0)
  own.leave()

  const free = await openDemand({ seed: db => void (db.contactPackages.at(-1)!.price = 0) })
  await free.tap('查看更多信息')
  expect(isShown(free)).toBe(true)
})

test('a guest sees the demand, and is asked to sign in for its contact', async () => {
  const screen = await openDemand({ as: undefined })
  expect(screen.text()).toContain('阻燃V0')
  await screen.tap('查看更多信息')
  expect(screen.text()).toContain('你尚未登录')
})

test('the server takes no other price, and a use only from its holder', async () => {
  const { platform } = await openDemand()
  const form = { usrNo: '1001', sourceName: 'userPurchaseOrders', sourceNo: '501', goodsNo: '6', txtQty: '1' }
  const answer = await platform.call('/userOrder/addUserOrder', Object.entries({ ...form, price: '0.01' }))
  expect(Number((answer.body as { code: string }).code)).toBe(0)
  const [held] = runningPackages(platform, '2001')
  const use = Object.entries({ id: held!.id, entityId: '501' })
  await platform.call('/sysVipPackageItem/insertUserPurchaseOrders', use, { session: sessionOf(platform.db, '1002') })
  // The package of 2001 must be unchanged after 1002 tried to use it.
  expect(runningPackages(platform, '2001')[0]).toEqual(held)
})
