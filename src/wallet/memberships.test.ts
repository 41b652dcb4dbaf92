/*
 * Runs the membership screens and the points tab against a local platform: a user buys by tapping
 * labels, `payBy` carries the payment through, and the checks read the screen, the orders sent and
 * the balances. Entries pushed to `delays` shape how the platform answers a path. Prices come from
 * the platform's data, so the expected figures have to change along with it.
 */
import { expect, it } from 'vitest'
import { fmtDate } from '@/helpers/dates'
import { pointsOf } from '../../local-platform/records/points/entries'
import { balanceOf } from '../../local-platform/records/wallet/ledger'
import { payBy } from '../../tests/buying'
import { expectError } from '../../tests/console'
import { openApp, stored } from '../../tests/openApp'

const ways = ['支付宝', '微信', '余额'] as const
const day = 86_400_000

it.each(ways)('sells a membership of the malls by %s', async way => {
  const screen = await openApp('vipCenter', { as: 'friend' })
  const { tap, text, platform, sentTo } = screen
  expect(text()).toContain('VIP：会员已过期')
  await tap('续费298元')
  expect(text()).toContain('请先阅读并勾选会员服务协议')
  await tap('同意会员服务协议')
  await tap('续费298元')
  // One order for two taps: the tap before the agreement was ticked sent nothing.
  expect(sentTo('/userOrder/addUserOrder')).toEqual([
    {
      usrNo: '1002',
      sourceName: 'usrVipType',
      goodsName: 'VIP开通',
      txtQty: '1',
      price: '298',
      sourceNo: '21',
      fromUserNo: 'zarn',
    },
  ])
  await payBy(screen, way)
  expect(screen.route()).toBe('vipCenter')
  // The old membership had expired, so the year counts from now and not from the former end.
  expect(text()).toContain(`VIP：${fmtDate(platform.now() + 365 * day)}`)
})

it('says when an order gets no answer, and lets the user order again', async () => {
  const screen = await openApp('vipCenter', { as: 'buyer' })
  await screen.tap('同意会员服务协议')
  screen.platform.delays.push({ path: '/userOrder/addUserOrder', status: 500, times: 1 })
  await screen.tap('续费298元')
  expect(screen.text()).toContain('没有可用的网络服务，请检查网络配置')
  await screen.tap('续费298元')
  expect(screen.phone.log).toContain('sheet: 支付宝, 微信, 余额, 取消')
})

it('shows what a membership costs now once the old price was refused', async () => {
  const { tap, text, platform, phone } = await openApp('vipCenter', { as: 'buyer' })
  await tap('同意会员服务协议')
  // Changed after the screen has read its prices: the button still says 298, and the order carries
  // that until the refusal brings 268.
  for (const type of platform.db.vipTypes) if (type.price === 298) type.price = 268
  await tap('续费298元')
  expect(text()).toContain('价格已发生变化')
  await tap('续费268元')
  expect(phone.log).toContain('sheet: 支付宝, 微信, 余额, 取消')
})

// Neither answer has a code. A code other than 1 and 0 means that there never was a membership, so
// a missing one mustn't be taken for that: the screen would say 未开通 and mark the account for a
// first membership.
it.each(['', { msg: '系统繁忙' }])('takes %j for no word on a membership', async answer => {
  const { text } = await openApp('vipCenter', {
    as: 'buyer',
    seed: (_, { delays }) => void delays.push({ path: '/usrVip/queryUsrVipState', answer: answer as object }),
  })
  expectError('The server refused')
  expect(text()).toContain('298元')
  expect(text()).not.toContain('未开通')
  expect(stored('vipCenterGiftsCode')).not.toBe('1')
})

it('marks the first membership of an account', async () => {
  const screen = await openApp('vipCenter', { as: 'fresh' })
  expect(screen.text()).toContain('VIP：未开通')
  expect(stored('vipCenterGiftsCode')).toBe('1')
  await screen.tap('同意会员服务协议')
  await screen.tap('支付298元')
  await payBy(screen, '支付宝')
  expect(screen.text()).toContain('续费298元')
  expect([stored('vipCenterPass'), stored('vipCenterGiftsCode')]).toEqual(['0', '0'])
})

it.each(ways)('sells points by %s, on the tab that the points mall asks for', async way => {
  const screen = await openApp('vipCenter', { as: 'buyer', keys: { vipCenterType: 2 } })
  const { tap, text, platform } = screen
  const before = balanceOf(platform, '1001')
  const points = pointsOf(platform.db, '1001')
  await tap('充值')
  expect(text()).toContain('请先阅读并勾选积分充值协议')
  await tap('同意积分充值协议')
  await tap('充值')
  expect(text()).toContain('请选择充值项')
  await tap('确定')
  await tap('5000积分')
  await tap('充值')
  expect(screen.sentTo('/userOrder/addUserOrder')).toMatchObject([
    { sourceName: 'usrIntegral', txtQty: '5000', price: '50', payType: '2', isType: '2' },
  ])
  await payBy(screen, way)
  expect(text()).toContain(`我的积分：${points + 5000}`)
  // Balances count in thousandths: 50元 are 50_000. Paid by 支付宝 or 微信, the purchase leaves the
  // balance as it was.
  expect(before - balanceOf(platform, '1001')).toBe(way === '余额' ? 50_000 : 0)
  // Opened anew, it shows the memberships.
  expect(text()).toContain('会员权益')
})

it('asks again for memberships that could not be read, and offers nothing that is free', async () => {
  const screen = await openApp('vipCenter', {
    as: 'buyer',
    seed: (db, { delays }) => {
      delays.push({ path: '/usrVipType/queryUsrVipType', status: 500, times: 1 })
      // Drops the memberships that cost something unless their kind is 1; the screen is then left
      // with one picture and no button to renew.
      db.vipTypes = db.vipTypes.filter(({ kind, price }) => kind === '1' || price === 0)
    },
  })
  await screen.tap('获取数据失败，点击重试')
  expect(document.querySelectorAll('.soul-image img')).toHaveLength(1)
  expect(screen.text()).not.toContain('续费')
})

it.each(ways)('sells a package of the platform by %s, and pays who sells it', async way => {
  const screen = await openApp('myRightsAndInterests', { as: 'friend' })
  const { tap, text, platform } = screen
  expect(text()).toContain('普通用户')
  expect(text()).toContain('尊享价：38元/月')
  await tap('立即开通')
  expect(text()).toContain('请先阅读并勾选会员服务协议')
  await tap('同意会员服务协议')
  await tap('立即开通')
  expect(text()).toContain('请选择开通的会员类型')
  await tap('2年')
  await tap('立即开通')
  const [order] = screen.sentTo('/userOrder/addUserOrder')
  expect(order).toMatchObject({ sourceNo: '12', goodsNo: '121', fromUserNo: '1105', price: '680' })
  const before = balanceOf(platform, '1105')
  await payBy(screen, way)
  expect(screen.route()).toBe('myRightsAndInterests')
  // Two years are 730 days from now. The cut at 15 keeps the five characters of 会员用户： and the ten
  // that follow.
  expect(text()).toContain(`会员用户：${fmtDate(platform.now() + 730 * day)}续费`.slice(0, 15))
  expect(balanceOf(platform, '1105') - before).toBe(680_000)
})

it('keeps the chosen package while the agreement is read', async () => {
  const { app, phone, settle, tap } = await openApp('myRightsAndInterests', { as: 'buyer' })
  await tap('2年')
  await tap('同意会员服务协议')
  await tap('《会员服务协议》')
  app.back()
  await settle()
  // The payment sheet opens at once only if both the package and the ticked agreement outlived the
  // trip to the agreement's text; a lost one would bring a message instead.
  await tap('续费')
  expect(phone.log).toContain('sheet: 支付宝, 微信, 余额, 取消')
})

it('offers no first membership again when an answer from before its payment comes late', async () => {
  const { app, platform, until, text, settle, sentTo } = await openApp('my', { as: 'buyer' })
  const path = '/usrVip/queryUsrVipState'
  // Code 2 says that there never was a membership. It is held back for 500 ms, so it comes after
  // the answer to the second request and must not replace it.
  platform.delays.push({ path, ms: 500, answer: { code: 2 }, times: 1 })
  void app.push('myRightsAndInterests')
  // The payment result has to arrive while the first answer is still held back, so this waits for
  // the request to leave and not for the screen to finish.
  await until(() => sentTo(path).length)
  app.callScreen('payResult')
  await settle()
  expect(sentTo(path)).toHaveLength(2)
  expect(text()).toContain('会员用户')
  expect(text()).toContain('续费')
})

// The orders contradict the price list: 1元 for a membership of 298元, package 121 under type 11
// though it is sold under 12, and 10000 points for 10元 where 5000 cost 50元.
it.each([
  [{ sourceName: 'usrVipType', sourceNo: 21, price: 1 }],
  [{ sourceName: 'usrVipTypePlatform', sourceNo: 11, goodsNo: 121, price: 680 }],
  [{ sourceName: 'usrIntegral', price: 10, txtQty: 10000 }],
])('refuses the order %j', async fields => {
  const { platform } = await openApp('my', { as: 'buyer' })
  const form = { usrNo: '1001', txtQty: 1, fromUserNo: 'zarn', ...fields }
  const { body } = await platform.call(
    '/userOrder/addUserOrder',
    Object.entries(form).map(([name, value]) => [name, String(value)]),
  )
  expect(Number((body as { code: unknown }).code)).toBe(0)
})
