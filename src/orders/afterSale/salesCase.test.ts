/*
 * Plays after-sale cases through the screens of the shop and of the buyer against the local
 * platform, and checks what either side reads afterwards. An app is first opened on an unrelated
 * screen just to get a seeded platform; the case screens then run on that same platform, so a step
 * taken by one side is there for the other. The case found in the platform's database is the live
 * record, so its state can be read after a step without asking again. Failures are staged through
 * two lists: one makes the platform answer differently a limited number of times, the other names
 * paths whose answers get lost.
 */
import { expect, it } from 'vitest'
import { sessionOf } from '../../../local-platform/account/session'
import { takeStep, type SalesCase } from '../../../local-platform/records/orders/cases'
import type { Db } from '../../../local-platform/platform'
import { expectError } from '../../../tests/console'
import { openApp, type OpenOptions } from '../../../tests/openApp'
import type { CaseKind } from './salesCase'

/**
 * The end of the route name by kind. The words don't follow the numbers: 40 is Four and 50 is
 * Three, so a shop opens an exchange on postSaleServiceThree.
 */
const places = { 5: 'One', 20: 'Two', 40: 'Four', 50: 'Three' } as const
type Side = 'shop' | 'buyer'

/** A case between the company's shop and its buyer 陈敏 that has come to a state. */
function findCase({ sales, orders }: Db, kind: CaseKind, state: number = kind) {
  // In a case orderState stays the kind, while finallyState moves with the steps. With the default
  // state both are equal, which finds a case that nobody has answered yet.
  return sales.find(
    ({ orderNo, orderState, finallyState }) =>
      orderState === kind &&
      finallyState === state &&
      orders.some(line => line.orderNo === orderNo && line.fromUserNo === '2001' && line.usrNo === '1002'),
  )!
}

/**
 * Opens a case as if it had been chosen from a list: the screen learns its case from stored keys.
 * The order's keys begin with the full route, the others with the side's prefix, so both are built
 * here.
 */
async function openCase(side: Side, sale: SalesCase, options: OpenOptions) {
  const place = places[sale.orderState as CaseKind]
  const route = side === 'shop' ? (`postSaleService${place}` as const) : (`postSaleOrderOut${place}` as const)
  const prefix = side === 'shop' ? 'postSaleService' : 'postSaleOrderOut'
  const screen = await openApp(route, {
    as: side === 'shop' ? 'company' : 'friend',
    keys: {
      [`${route}OrderNo`]: sale.orderNo,
      [`${route}OrderId`]: sale.orderId,
      [`${prefix}OrderSalesNo`]: sale.orderSalesNo,
      [`${prefix}ShopName`]: '精锐模具',
      postSaleOrderOutGoodsUser: '2001',
      postSaleOrderOutGoodsUserType: 1,
    },
    ...options,
  })
  return {
    ...screen,
    // Without white space a label and its value compare as one string, however the markup splits
    // them.
    shown: () => screen.text().replaceAll(/\s/g, ''),
    toast: () => screen.app.$toast.text.value,
    // Only the buttons in the dock count as steps; an empty list means that this side can do
    // nothing now.
    buttons: () => [...document.querySelectorAll('.dock button')].map(({ textContent }) => textContent.trim()),
    sentSteps: () => screen.sentTo('/sysOrderSales/insert'),
    async fillAll(texts: Record<string, string>) {
      for (const [label, text] of Object.entries(texts)) await screen.fill(label, text)
    },
  }
}

/**
 * The case must be known before its keys can be given, so the platform comes from a first app that
 * is left at once. The options go to that first app; the case screen gets nothing but its
 * platform.
 */
async function startCase(side: Side, kind: CaseKind, state?: number, options?: OpenOptions) {
  const { platform, leave } = await openApp('usrAddress', options)
  leave()
  const sale = findCase(platform.db, kind, state)
  return { ...(await openCase(side, sale, { platform })), sale }
}

/**
 * The label of the address differs by kind: 退货地址 for a return, 换货地址 for an exchange.
 */
const address = (label: string) => ({ 收件人: '何仓管', 手机号: '13800003318', [label]: '长安镇工业一路8号,B栋' })
const parcel = { 物流公司: '顺丰速运', 物流单号: 'SF318' }
type Step = [side: Side, button: string, told: Record<string, string> | undefined, seen: string]

// Each row has the kind, the state at the end and the steps between. A return runs 20, 25, 30, 35
// and an exchange 50, 55, 60, 75, 80. The refund of a whole order ends at 15 although the shop
// sends 10, because an agreed refund is paid at once.
it.each<[CaseKind, number, Step[]]>([
  [5, 15, [['shop', '同意，直接退款', undefined, '商家已同意了申请']]],
  [40, 45, [['shop', '同意退款', undefined, '商家已同意了申请']]],
  [
    20,
    35,
    [
      [
        'shop',
        '同意，等待收货',
        address('退货地址'),
        '收件人：何仓管联系电话：13800003318退货地址：长安镇工业一路8号,B栋',
      ],
      ['buyer', '我已发货', parcel, '买家已退货物流公司：顺丰速运退货单号：SF318退货说明：无'],
      ['shop', '确认收货，同意退款', undefined, '商家已收到货，退款成功'],
    ],
  ],
  [
    50,
    80,
    [
      ['shop', '同意，等待收货', address('换货地址'), '换货地址：长安镇工业一路8号,B栋'],
      ['buyer', '我已发货', { ...parcel, 换货说明: '原包装寄回' }, '物流单号：SF318换货说明：原包装寄回'],
      [
        'shop',
        '确认收货，填写换货信息',
        { ...parcel, 物流单号: 'SF319' },
        '商家已收到货，并重新发货物流公司：顺丰速运物流单号：SF319',
      ],
      ['buyer', '确认收货', undefined, '买家已确认收货'],
    ],
  ],
])('takes a case of kind %i to its end, and each side sees the other one', async (kind, end, course) => {
  const { platform, leave } = await openApp('usrAddress')
  leave()
  const sale = findCase(platform.db, kind)
  const texts: string[] = []
  for (const [side, button, told, text] of course) {
    const screen = await openCase(side, sale, { platform })
    // Each turn opens a new screen, which has to show what both sides did in the turns before.
    for (const earlier of texts) expect(screen.shown()).toContain(earlier)
    await screen.tap(button)
    if (told) {
      await screen.fillAll(told)
      await screen.tap('确认')
    }
    // The count starts anew with each screen, so one is right in later turns too.
    expect(screen.sentSteps()).toHaveLength(1)
    texts.push(text)
    // Only the refund of a whole order stays.
    if (kind === 5) expect(screen.shown()).toContain(text)
    else expect([screen.toast(), screen.router.currentRoute.value.path]).toEqual(['操作成功', '/'])
    screen.leave()
  }
  expect(sale.finallyState).toBe(end)
  for (const side of ['shop', 'buyer'] as const) {
    const screen = await openCase(side, sale, { platform })
    for (const text of texts) expect(screen.shown()).toContain(text)
    if (course.length > 1) expect(screen.shown()).toContain('顾客：陈敏')
    // The end states 15, 35, 45 and 80 have no entry in nextSteps for either side.
    expect(screen.buttons()).toEqual([])
    screen.leave()
  }
})

// Each refusal leads to state 70, but the text depends on how far the case was. Refused at 20, the
// history is 20, 70 and the general text shows; refused at 30, it is 20, 25, 30, 70, so the
// refusal has index 3 and the text tells that the goods came back. Those later refusals lower no
// counter.
it.each<[CaseKind, number, string, string, counter: string | undefined]>([
  [5, 5, '拒绝退款', '商家已拒绝了申请', 'num14'],
  [20, 20, '不同意', '商家已拒绝了申请', 'num15'],
  [20, 30, '拒绝退款', '商家已收到货，但拒绝了退款', undefined],
  [40, 40, '拒绝退款', '商家已拒绝了申请', 'num15'],
  [50, 50, '不同意', '商家已拒绝了申请', 'num16'],
  [50, 60, '拒绝换货', '商家已收到货，但拒绝了换货', undefined],
])(
  'refuses a case of kind %i in state %i, keeping the reason until it is taken',
  async (kind, state, button, text, counter) => {
    const screen = await startCase('shop', kind, state)
    const counters = ['num14', 'num15', 'num16'] as const
    // Equal numbers to start with, so that the one lowered counter stands out as 2 among 3s.
    counters.forEach(name => screen.app.setCount(name, 3))
    screen.platform.delays.push({ path: '/sysOrderSales/insert', answer: { code: 0 }, times: 1 })
    await screen.tap(button)
    await screen.tap('确定')
    expect(screen.toast()).toBe('请输入内容')
    await screen.fill(kind === 5 ? '请输入不退款原因' : '请输入拒绝原因', '有使用痕迹')
    await screen.tap('确定')
    expect(screen.toast()).toBe('操作失败')
    // The reason isn't typed again: that the second try passes shows that the failed one kept it.
    await screen.tap(button)
    await screen.tap('确定')
    expect(screen.sale.finallyState).toBe(70)
    // The failed try and the one that was taken; the try without a reason sent nothing.
    expect(screen.sentSteps()).toHaveLength(2)
    for (const name of counters) expect(screen.app.caches.mNum[name][0].num).toBe(name === counter ? 2 : 3)
    screen.leave()
    const buyer = await openCase('buyer', screen.sale, { platform: screen.platform })
    expect(buyer.shown()).toContain(`${text}原因：有使用痕迹`)
  },
)

it('checks an address, and keeps it after a refusal but not after "取消"', async () => {
  const screen = await startCase('shop', 20)
  await screen.tap('同意，等待收货')
  // The rows follow the order of the fields, because the first fault is the one told: the name is
  // complained of while the phone number is still empty. Six characters are too many for a name
  // and five are accepted. After the last row the form is valid.
  for (const [label, wrong, fault, right] of [
    ['收件人', '', '请输入收货人', ''],
    ['收件人', '一二三四五六', '收货人在5个字以内', '一二三四五'],
    ['手机号', '12800003318', '您输入手机号格式有误', '13800003318'],
    ['退货地址', '', '请输入退货地址', '长安镇'],
  ] as const) {
    await screen.fill(label, wrong)
    await screen.tap('确认')
    expect(screen.toast()).toBe(fault)
    await screen.fill(label, right)
  }
  screen.platform.delays.push({ path: '/sysOrderSales/insert', answer: { code: 0 }, times: 1 })
  await screen.tap('确认')
  expect(screen.toast()).toBe('操作失败')
  const typed = () => document.querySelector<HTMLInputElement>('[aria-label=退货地址]')!.value
  await screen.tap('同意，等待收货')
  expect(typed()).toBe('长安镇')
  // Leaving by the phone's back button counts as cancelling, so the form opens empty next time.
  screen.phone.pressBack()
  await screen.settle()
  await screen.tap('同意，等待收货')
  expect(typed()).toBe('')
})

it('tells a shop what its other phone has answered meanwhile', async () => {
  const screen = await startCase('shop', 40)
  const { orderNo, orderSalesNo } = screen.sale
  const step = { orderNo, orderSalesNo, orderState: '45' }
  const otherPhone = { session: sessionOf(screen.platform.db, '1001') }
  await screen.platform.call('/sysOrderSales/insert', Object.entries(step), otherPhone)
  // Read after the other phone's step, so the drop by one below comes from this screen finding the
  // new state, not from that step itself.
  const waiting = screen.app.caches.mNum.num15[0].num
  await screen.tap('同意退款')
  expect(screen.toast()).toBe('操作失败，售后状态已更新')
  expect(screen.shown()).toContain('商家已同意了申请')
  expect(screen.buttons()).toEqual([])
  expect(screen.app.caches.mNum.num15[0].num).toBe(waiting - 1)
})

it.each([
  ['操作失败，售后状态已更新', undefined],
  ['没有可用的网络服务，请检查网络配置', 502],
])('refuses no goods that were sent back since the request was read: %s', async (told, status) => {
  const screen = await startCase('shop', 20)
  const to = { buyAddressee: '何仓管', buyTelephone: '13800003318', buyAddr: '长安镇' }
  const parcel = { ...to, buyExpressName: '顺丰速运', buyExpressNumber: 'SF318' }
  // Both steps go straight into the database, so the screen still shows the case at 20 while it
  // stands at 30.
  for (const orderState of [25, 30]) takeStep(screen.platform.db, screen.sale, { ...parcel, orderState }, Date.now())
  screen.platform.delays.push({ path: '/userOrder/queryOrderRefund', status, times: 1 })
  await screen.tap('不同意')
  await screen.fill('请输入拒绝原因', '有使用痕迹')
  await screen.tap('确定')
  expect(screen.toast()).toBe(told)
  // Still 30 and not 70: the refusal took no effect, whether the new state could be read or the
  // reading failed with 502.
  expect(screen.sale.finallyState).toBe(30)
})

it('refunds once on a double tap whose answer is lost', async () => {
  expectError('Failed to fetch')
  const screen = await startCase('shop', 5)
  screen.losing.push('/sysOrderSales/insert')
  const agree = document.querySelector<HTMLElement>('.dock .main')!
  // Clicked directly and not awaited, so that the second click falls before the first has its
  // answer.
  agree.click()
  agree.click()
  await screen.settle()
  expect(screen.sentSteps()).toHaveLength(1)
  // The answer was lost, but the step is found in the history, where takeSalesStep accepts 10 or
  // 15 for an agreed refund.
  expect(screen.shown()).toContain('商家已同意了申请')
})

it('shows a case although its goods could not be read, and asks for them again', async () => {
  const { platform, leave } = await openApp('usrAddress')
  leave()
  // Fails a single time, so the tap on the retry text gets the goods.
  platform.delays.push({ path: '/userOrder/queryDetails', status: 500, times: 1 })
  const sale = findCase(platform.db, 5, 70)
  const screen = await openCase('buyer', sale, { platform })
  expect(screen.shown()).toContain(`退款原因：${sale.cause}`)
  await screen.tap('获取数据失败，点击重试')
  expect(screen.shown()).toMatch(/订单状态：待收货退款金额：￥\d.*快递名称：顺丰速运/)
  await screen.tap('联系商家')
  expect(screen.sentTo('/usrChatObject/insertShopChat')).toEqual([
    { createNo: '1002', createType: '0', objectNo: '2001', objectType: '1' },
  ])
  expect(screen.route()).toBe('shopChatToS')
})

it('shows the reason that stands when it is corrected after a lost answer', async () => {
  const screen = await startCase('shop', 5)
  const refuse = async (cause: string) => {
    await screen.tap('拒绝退款')
    await screen.fill('请输入不退款原因', cause)
    await screen.tap('确定')
  }
  expectError('Failed to fetch')
  // With both answers lost the platform has taken the first reason while the screen can't know it,
  // so the shop may enter another one.
  screen.losing.push('/sysOrderSales/insert', '/userOrder/queryCurrentTime')
  await refuse('已发货')
  screen.losing.length = 0
  await refuse('有使用痕迹')
  expect(screen.text()).toContain('之后的修改未生效')
  await screen.tap('确定')
  // The first reason stands, since the step had already been taken with it.
  expect(screen.shown()).toContain('原因：已发货')
})
