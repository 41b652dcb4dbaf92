/*
 * Plays the points mall from its tiles to the placed order, with goods, memberships and gifts, and
 * compares the screen with the platform's points and orders. `open` signs in as 'buyer' and adds
 * readers that look afresh on each call, so a value taken before a step can be set against one
 * after it. Refused, late and lost answers are staged just before the step that should meet them,
 * and the balance shows whether something was booked twice.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { getnowtime } from '@/helpers/dates'
import { handOverDraft } from '@/mall/draft'
import { pointsOf } from '../../local-platform/records/points/entries'
import { payFromBalance } from '../../tests/buying'
import { expectError } from '../../tests/console'
import { openApp, type OpenOptions } from '../../tests/openApp'

const agreement = '我已阅读并同意积分商城兑换规则及流程'

async function open(route: Parameters<typeof openApp>[0], options: OpenOptions = {}) {
  const screen = await openApp(route, { as: 'buyer', ...options })
  const { db } = screen.platform
  return {
    ...screen,
    points: () => pointsOf(db, '1001'),
    // Gives the platform's own records, not copies, so an order kept by a test shows later changes
    // of its state.
    orders: () => db.orders.filter(({ shopType }) => ['11', '13'].includes(shopType)),
    names: () => [...document.querySelectorAll('.goods-card button')].map(name => name.textContent),
  }
}

it('offers memberships ahead of the goods, and goods alone by class or without them', async () => {
  const screen = await open('integralMallMain')
  expect(screen.names().slice(0, 3)).toEqual(['年度会员', '季度会员', '月度会员'])
  await screen.tap('劳保')
  expect(screen.names()[0]).toContain('安全帽')
  await screen.tap('推荐')
  expect(screen.names()[0]).toBe('年度会员')

  const seed: OpenOptions['seed'] = (_db, platform) =>
    void platform.delays.push({ path: '/usrVipType/selectVipTypeList', answer: { code: 0 } })
  const without = await open('integralMallMain', { seed })
  expect(without.names()[0]).toContain('数显卡尺')
})

it('puts memberships that come late ahead of the goods', async () => {
  const screen = await open('my')
  expectError('No answer within')
  // The answer takes 4000 ms: after 3500 the goods must stand there alone, after 4500 the
  // memberships have moved ahead of them.
  screen.platform.delays.push({ path: '/usrVipType/selectVipTypeList', ms: 4000 })
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  // Not awaited, because the timers it may wait for only move with the next line.
  void screen.app.push('integralMallMain')
  await vi.advanceTimersByTimeAsync(3500)
  expect(screen.names()[0]).toContain('数显卡尺')
  await vi.advanceTimersByTimeAsync(1000)
  expect(screen.names()[0]).toBe('年度会员')
})

it('gives goods for points once, also after a lost answer', async () => {
  const screen = await open('integralMallMain')
  const before = [screen.points(), screen.orders().length] as const
  await screen.tap('塞尺 0.02-1.00mm 十七片 锰钢可弯折')
  await screen.tap('立即兑换')
  await screen.tap('确认兑换')
  expect(screen.text()).toContain('请阅读并同意积分商城兑换规则及流程')
  await screen.tap(agreement)
  // The first order is refused outright and must cost nothing. The next one is placed but its
  // answer gets lost; together they may take 600 points and add one order.
  screen.platform.delays.push({ path: '/userOrder/addUserOrder', answer: { code: 0 }, times: 1 })
  await screen.tap('确认兑换')
  expect(screen.text()).toContain('操作失败')
  screen.losing.push('/userOrder/addUserOrder')
  await screen.tap('确认兑换')
  expect(screen.text()).toContain('兑换成功')
  expect(screen.route()).toBe('integralGoodsDetail')
  expect([screen.points(), screen.orders().length]).toEqual([before[0] - 600, before[1] + 1])
})

// The three forms of zero need the same treatment, though '0' and '0.00' are truthy strings.
it.each([0, '0', '0.00'])('names points alone before a goods is ordered whose cash part is %j', async price => {
  const name = '塞尺 0.02-1.00mm 十七片 锰钢可弯折'
  const free = { price }
  const screen = await open('integralMallMain', {
    seed: db =>
      Object.assign(
        db.goods.find(({ goodsName }) => goodsName === name)!,
        free,
      ),
  })
  const seen: string[] = []
  // Keeps the text of the first matching element that names the goods; without one the test fails
  // here.
  const see = (place: string) =>
    seen.push([...document.querySelectorAll(place)].find(part => part.textContent.includes('塞尺'))!.textContent)
  see('.goods-card')
  await screen.tap(name)
  see('.screen')
  await screen.tap('收藏')
  await screen.tap('立即兑换')
  expect(screen.text()).toMatch(/运费:￥0\s*付款:￥0\s/)
  void screen.app.push('myCollection')
  await screen.settle()
  await screen.tap('商品')
  see('.managed-row')
  // Forbids the currency sign, a number right before 元 and a bare "+元"; "600积分" passes.
  expect(seen.join()).not.toMatch(/￥|[+\d]0*元/)
})

it('orders a goods at what it costs by now, not when it was opened', async () => {
  const name = '数显卡尺 0-150mm 不锈钢 带米英制转换'
  const screen = await open('integralMallMain')
  await screen.tap(name)
  // Changed after the goods was opened, so the order must read it again: 33 in cash and 12 of
  // freight make 45元.
  Object.assign(
    screen.platform.db.goods.find(({ goodsName }) => goodsName === name)!,
    {
      integralQty: 5100,
      price: '33',
    },
  )
  await screen.tap('立即兑换')
  expect(screen.text()).toContain('合计：5100积分+45元')
})

it('tells of an exchange whose answer was lost, in place of another one', async () => {
  const screen = await open('integralMallMain')
  const before = screen.orders().length
  await screen.tap('塞尺 0.02-1.00mm 十七片 锰钢可弯折')
  await screen.tap('立即兑换')
  await screen.tap(agreement)
  // The list of orders is lost as well, so the app cannot tell at first whether the exchange was
  // placed.
  screen.losing.push('/userOrder/addUserOrder', '/userOrder/queryPurchaserOrderList')
  expectError('Failed to fetch')
  await screen.tap('确认兑换')
  // From here answers arrive again, and the next tap can find the earlier order instead of placing
  // a second one.
  screen.losing.length = 0
  await screen.tap('确认兑换')
  expect(screen.text()).toContain('上一次的兑换已下单成功，请到“购物订单”查看')
  expect(screen.route()).toBe('integralGoodsDetail')
  await screen.tap('立即兑换')
  await screen.tap(agreement)
  await screen.tap('确认兑换')
  expect(screen.text()).toContain('兑换成功')
  // One order from the lost answer, and one from the exchange that was deliberately started
  // afterwards.
  expect(screen.orders()).toHaveLength(before + 2)
})

it('pays the cash part with its freight, and gives points back for what nobody pays', async () => {
  const screen = await open('integralMallMain')
  const before = screen.points()
  await screen.tap('数显卡尺 0-150mm 不锈钢 带米英制转换')
  await screen.tap('立即兑换')
  await screen.tap(agreement)
  await screen.tap('确认兑换')
  const order = screen.orders().at(-1)!
  expect(screen.text()).toContain(`积分+${12.5 + order.postage}元`)
  // Points are taken when the order is placed, before the cash part is paid.
  expect(screen.points()).toBe(before - 4600)
  await payFromBalance(screen)
  expect(screen.route()).toBe('integralMallMain')
  expect(order.state).toBe(5)

  await screen.app.open('myOrderDetailThree', { OrderNo: order.orderNo })
  await screen.settle()
  await screen.tap('数显卡尺 0-150mm 不锈钢 带米英制转换')
  expect(screen.route()).toBe('integralGoodsDetail')

  const unpaid = screen.platform.db.orders.find(({ orderNo }) => orderNo === order.orderNo)!
  // Puts the paid order back to unpaid by hand, since the points are to return for an order nobody
  // paid: 4600 go back and the balance equals `before`.
  unpaid.state = 0
  const delivered = await screen.app.post('/userOrder/delete', { orderNo: order.orderNo, state: 35 })
  expect([Number(delivered.code), screen.points()]).toEqual([1, before])
})

it.each([
  ['取消', ''],
  ['微信', '微信支付维护中'],
])('says where an exchange waits whose cash part was not paid, and why: %s%s', async (way, reason) => {
  const screen = await open('integralMallMain')
  // Only the row that pays by 微信 meets this answer; the other one cancels before any payment is
  // asked for.
  screen.platform.delays.push({ path: '/zarnpay/wxPay', answer: { code: 0, msg: reason } })
  await screen.tap('数显卡尺 0-150mm 不锈钢 带米英制转换')
  await screen.tap('立即兑换')
  await screen.tap(agreement)
  await screen.tap('确认兑换')
  screen.phone.tap(way)
  await screen.settle()
  expect(screen.route()).toBe('integralMallMain')
  // The reason must open the message. When it is empty, the pattern asks for the place of the
  // order alone.
  expect(screen.app.$toast.text.value).toMatch(new RegExp(`^${reason}.*购物订单`))

  await screen.app.push('myOrderList')
  await screen.settle()
  expect(screen.text()).toMatch(/请尽快支付\s*数显卡尺/)
})

it('names no sum before the freight is known', async () => {
  expectError('The server refused')
  // Refused once: the sum shows "--" on opening, and confirming reads the freight again before it
  // orders.
  const busy = {
    path: '/usrFareTemplate/orderUsrFareTemplateOne',
    answer: { code: 0, msg: '系统繁忙' },
    times: 1,
  } as const
  const screen = await open('integralMallMain')
  screen.platform.delays.push(busy)
  await screen.tap('数显卡尺 0-150mm 不锈钢 带米英制转换')
  await screen.tap('立即兑换')
  expect(screen.text()).toContain('合计：4600积分+--元')
  await screen.tap(agreement)
  await screen.tap('确认兑换')
  expect(screen.text()).toContain(`合计：4600积分+${12.5 + screen.orders().at(-1)!.postage}元`)
})

it('orders nothing for a place that is not delivered to', async () => {
  const path = '/usrFareTemplate/orderUsrFareTemplateOne'
  const screen = await open('integralMallMain', {
    // Code 2 for the freight means that the place is not served, and no order may be sent then.
    seed: (_db, { delays }) => void delays.push({ path, answer: { code: 2 } }),
  })
  await screen.tap('数显卡尺 0-150mm 不锈钢 带米英制转换')
  await screen.tap('立即兑换')
  await screen.tap(agreement)
  await screen.tap('确认兑换')
  expect(screen.text()).toContain('商家暂时不支持配送当前所选地址')
  expect(screen.sentTo('/userOrder/addUserOrder')).toEqual([])
})

it('sells a membership for points, whose gift can be claimed once', async () => {
  const screen = await open('integralMallMain')
  await screen.tap('月度会员')
  expect(screen.text()).not.toContain('收货地址')
  await screen.tap(agreement)
  await screen.tap('确认兑换')
  // A membership needs no delivery, so its address goes out empty.
  expect(screen.sentTo('/userOrder/addUserOrder')).toMatchObject([{ sourceNo: '23', address: '', isType: '0' }])
  expect(screen.platform.db.vipGifts['1001']).toEqual({ vipTypeId: 23, due: 1 })

  await screen.app.push('giftsMallMain')
  await screen.settle()
  const before = screen.orders().length
  await screen.tap('安全帽 印公司标志')
  await screen.tap('立即兑换')
  await screen.tap('确定')
  expect(screen.text()).toContain('请选择商品规格')
  await screen.tap('蓝色')
  // Puts the choice of specification away; the colour must still be chosen when it is opened
  // again.
  screen.phone.pressBack()
  await screen.tap('立即兑换')
  await screen.tap('确定')
  // Even with its answer lost, the gift must count as one order.
  screen.losing.push('/userOrder/addUserOrder')
  await screen.tap('确认')
  expect(screen.text()).toContain('兑换成功')
  expect(screen.orders()).toHaveLength(before + 1)
  await screen.tap('立即兑换')
  // The claim has changed the membership's `giveawayState`, so `claimableMembership` turns the
  // second attempt away.
  expect(screen.text()).toContain('你已领取过，无法再次领取')
})

it('asks a guest to sign in before anything is ordered', async () => {
  // The explicit `undefined` overrides 'buyer', because `options` is spread after it.
  const screen = await open('integralMallMain', { as: undefined })
  await screen.tap('年度会员')
  await screen.tap('确认兑换')
  expect(screen.text()).toContain('你尚未登录')
  expect(screen.sentTo('/userOrder/addUserOrder')).toEqual([])
})

it('refuses what costs more points than there are', async () => {
  const screen = await open('usrAddress')
  // Goes straight to the order with a draft that names 1 point, so its own sum gives no ground for
  // the refusal.
  void handOverDraft(
    screen.app,
    {
      shopName: '积分商城',
      saleType: 1,
      isShop: 5,
      isType: 0,
      goodsUser: '0',
      shopType: '11',
      goodsNo: '21',
      gType: 'vip',
      goods: [{ gImg: '', gName: '年度会员', gSpec: '标准规格', gCount: 1, gPrice: 0, integral: 1 }],
    },
    'integralMallconfirmOrder',
  )
  await screen.settle()
  await screen.tap(agreement)
  await screen.tap('确认兑换')
  expect(screen.text()).toContain('积分不足')
})

it('lists the points of a single day when only the last one is chosen', async () => {
  const screen = await open('integralEntryList')
  // Only the end is chosen, the first of the current month; the query must then use that day as
  // its start too.
  for (const label of ['选择时间', '结束时间', '01', '确定', '确认']) await screen.tap(label)
  const day = `${getnowtime('YYYY-MM')}-01`
  expect(screen.sentTo('/usrCraftsmanIntegral/query').at(-1)).toMatchObject({ startDate: day, endDate: day })
})
