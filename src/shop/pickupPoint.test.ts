/*
 * Works through the parcels of pick-up point 702 as its keeper does: storing, handing out,
 * searching by phone, and reading the month's fees. Cards are read from the page anew at each
 * look, while states are checked in the platform's db, so that a change must show in both. A
 * parcel goes from 10 to 90 to 20 and leaves the tab it was on.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { getnowtime, monthText } from '@/helpers/dates'
import { linesOf } from '../../local-platform/records/orders/order'
import { openApp, type OpenOptions } from '../../tests/openApp'

const keys = { depositPointShopPointNo: 702 }
const open = (options: OpenOptions = {}) => openApp('depositPoint', { as: 'buyer', keys, ...options })
type Screen = Awaited<ReturnType<typeof open>>

// The layout test replaces getters on HTMLElement.prototype, which would otherwise stay in force
// for the tests after it.
afterEach(() => vi.restoreAllMocks())

const parcels = () => [...document.querySelectorAll<HTMLElement>('.card')]
/**
 * Order numbers have 12 digits, so a phone number of 11 can't match.
 */
const orderNoOf = (parcel: HTMLElement) => /\d{12}/.exec(parcel.textContent)![0]
const stateOf = ({ platform }: Screen, no: string) => platform.db.orders.find(({ orderNo }) => orderNo === no)!.state

async function press(screen: Screen, at: number) {
  parcels()[at]!.querySelector('button')!.click()
  await screen.settle()
}

it('leads from the console to the parcels, which are stored and handed out', async () => {
  const screen = await openApp('consoleMain', { as: 'buyer' })
  await screen.tap('自提点')
  expect(screen.sentTo('/userOrder/queryPurchaserOrderList')[0]).toEqual({
    postMode: '3',
    state: '10',
    shopPointNo: '702',
    searchText: '',
    page: '1',
    shopType: '8',
  })
  const no = orderNoOf(parcels()[0]!)
  await press(screen, 0)
  expect(screen.text()).toContain('入库成功')
  expect(stateOf(screen, no)).toBe(90)
  await screen.tap('已入库')
  expect(orderNoOf(parcels()[0]!)).toBe(no)
  await press(screen, 0)
  expect(stateOf(screen, no)).toBe(20)
  await screen.tap('已取件')
  expect(orderNoOf(parcels()[0]!)).toBe(no)
  // The last stage has no next state, hence no button.
  expect(parcels()[0]!.querySelector('button')).toBeNull()
})

it('shows the last two of twelve parcels once ten are stored', async () => {
  const screen = await open()
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(700)
  // Made-up heights: 700 for the view and 140 a card, so five cards fill it and the content
  // shrinks as parcels are stored.
  vi.spyOn(HTMLElement.prototype, 'scrollHeight', 'get').mockImplementation(() => parcels().length * 140)
  const waiting = screen.platform.db.orders.filter(line => line.shopPointNo === '702' && line.state === 10)
  expect(waiting).toHaveLength(12)
  // Index 0 each time, since a stored parcel leaves the list and the next one moves up.
  for (let stored = 0; stored < 10; stored++) await press(screen, 0)
  expect(parcels().map(orderNoOf)).toEqual(waiting.slice(-2).map(({ orderNo }) => orderNo))
})

it('counts a lost answer as done only when it was, and keeps a parcel that was refused', async () => {
  const screen = await open()
  const [first, second] = parcels().map(orderNoOf)
  screen.losing.push('/userOrder/updateState')
  await press(screen, 0)
  expect(screen.text()).toContain('入库成功')
  expect(stateOf(screen, first!)).toBe(90)
  screen.losing.pop()
  // With the answer no longer lost, a refusal with code 0 must leave the second parcel at the top.
  screen.platform.delays.push({ path: '/userOrder/updateState', answer: { code: 0 }, times: 1 })
  await press(screen, 0)
  expect(screen.text()).toContain('入库失败')
  expect(orderNoOf(parcels()[0]!)).toBe(second)
  // Another phone has stored it since.
  for (const line of linesOf(screen.platform.db, second!)) line.state = 90
  await press(screen, 0)
  expect(orderNoOf(parcels()[0]!)).not.toBe(second)
})

it('finds parcels by the phone of their buyer, also as phones write it', async () => {
  const screen = await open()
  const phone = /1380000\d{4}/.exec(parcels()[3]!.textContent)![0]
  // Turns 13800001001 into +86 138 0000 1001: seven digits are regrouped and the last four stay as
  // they are.
  await screen.fill('输入联系电话', phone.replace(/(...)(....)/, '+86 $1 $2 '))
  document.querySelector('form')!.requestSubmit()
  await screen.settle()
  // Without this an empty result would pass the loop below.
  expect(parcels().length).toBeGreaterThan(0)
  for (const parcel of parcels()) expect(parcel.textContent).toContain(phone)
})

it('shows the fees of a month under their sum', async () => {
  const screen = await open()
  await screen.tap('明细')
  const month = getnowtime('YYYY-MM')
  const asked = { shopPointNo: '702', orderDate: `${month}-01` }
  // The sum is asked for without a page, the rows with one.
  expect(screen.sentTo('/userOrder/queryOffPricle')).toEqual([asked, { ...asked, page: '1' }])
  const title = () => document.querySelector('h1')!.textContent
  expect(title()).toMatch(new RegExp(`^${monthText(month)}\\(收入¥\\d+\\.\\d\\d\\)$`))

  // Refused once: the sum, which is asked for first, becomes -- rather than 0.00.
  screen.platform.delays.push({ path: '/userOrder/queryOffPricle', answer: { code: 0, msg: '系统繁忙' }, times: 1 })
  await screen.tap('选择月份')
  await screen.tap(`${new Date().getFullYear()}年`)
  await screen.tap(String(new Date().getFullYear() - 2))
  await screen.tap('01')
  await screen.tap('确定')
  expect(title()).toBe(`${new Date().getFullYear() - 2}年1月(收入¥--)`)
  expect(screen.text()).toContain('没有数据记录')
})

// A number in msg counts even with code 0, null counts as nothing, and two decimals are filled up.
it.each([
  [{ msg: '120' }, '120.00'],
  [{ code: 0, msg: 0.5 }, '0.50'],
  [{ code: 1, msg: null }, '0.00'],
])('takes the sum of a month as it comes: %j', async (answer, sum) => {
  await openApp('depositPointBill', {
    as: 'buyer',
    keys: { depositPointBillShopPointNo: 702 },
    seed: (_, { delays }) => delays.push({ path: '/userOrder/queryOffPricle', answer, times: 1 }),
  })
  expect(document.querySelector('h1')!.textContent).toContain(`(收入¥${sum})`)
})
