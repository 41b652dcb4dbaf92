/*
 * Covers the merchant's deposit on a simulated platform: paying it from the console, a price that
 * changes meanwhile, the amount held, and the way from the balance to the cash-out. Payment runs
 * through the phone's own sheet, so those steps go to `phone` and not to the page.
 */
import { expect, it } from 'vitest'
import { payFromBalance } from '../../tests/buying'
import { openApp } from '../../tests/openApp'

it('pays the deposit once, and shows what is held', async () => {
  const screen = await openApp('consoleMain', { as: 'buyer' })
  await screen.tap('你尚未缴纳保证金，点击此处进行操作')
  expect(screen.text()).toContain('保证金用于保障买家权益')
  await screen.tap('缴纳保证金￥1000')
  // Giving up the payment must leave the page open, so that the deposit can be tried again.
  screen.phone.tap('取消')
  await screen.settle()
  expect(screen.route()).toBe('submitShopDeposit')
  await screen.tap('缴纳保证金￥1000')
  // Takes the latest request, as the attempt given up before may have sent one too.
  expect(screen.sentTo('/userOrder/addUserOrder').at(-1)).toMatchObject({
    usrNo: '1001',
    sourceName: 'usrCraftsmanMoney',
    fromUserNo: 'zarn',
    txtQty: '1',
    price: '1000',
  })
  await payFromBalance(screen)
  expect(screen.route()).toBe('consoleMain')
  expect(screen.text()).not.toContain('你尚未缴纳保证金')
  // Counted before the page is opened again: a deposit already paid must lead back without another
  // order.
  const orders = screen.sentTo('/userOrder/addUserOrder').length
  await screen.app.push('submitShopDeposit')
  await screen.settle()
  await screen.tap('缴纳保证金￥1000')
  expect(screen.route()).toBe('consoleMain')
  expect(screen.sentTo('/userOrder/addUserOrder')).toHaveLength(orders)
  await screen.app.push('shopPromisesCapital')
  await screen.settle()
  expect(screen.text()).toMatch(/门店保证金.*1000\.00/s)
})

it('shows what the deposit costs now once the old price was refused', async () => {
  const { tap, text, platform, phone } = await openApp('consoleMain', { as: 'buyer' })
  await tap('你尚未缴纳保证金，点击此处进行操作')
  // Changes the price after the page has read it, so the order for 1000 is refused and the button
  // must then offer 800.
  for (const agreement of platform.db.agreements) if (agreement.price === 1000) agreement.price = 800
  await tap('缴纳保证金￥1000')
  expect(text()).toContain('价格已发生变化')
  await tap('缴纳保证金￥800')
  expect(phone.log).toContain('sheet: 支付宝, 微信, 余额, 取消')
})

it.each([
  ['company', '店铺保证金', '1000.00'],
  ['companyTwo', '店铺保证金', '0.00'],
] as const)('shows the deposit of %s', async (as, title, amount) => {
  const { text } = await openApp('shopPromisesCapital', { as })
  // The dot is escaped to match only itself, and the flag lets the gap span lines.
  expect(text()).toMatch(new RegExp(`${title}.*￥${amount.replace('.', '\\.')}`, 's'))
})

it('leads from the balance to the cash-out', async () => {
  const { tap, route } = await openApp('promisesCapital', { as: 'buyer' })
  await tap('提现')
  expect(route()).toBe('cashOutAliPayOne')
})
