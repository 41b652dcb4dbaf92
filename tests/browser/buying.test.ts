/*
 * Follows a purchase on the phone from the mall through the cart to the list of orders. Two goods
 * go into one cart, the checkout must show two subtotals, and a single payment has to cover their
 * sum.
 */
import { expect, it } from 'vitest'
import { reach, tap } from './phone.mjs'
import { useSignedIn } from './useSignedIn'

const phone = useSignedIn()
const { press } = phone

it('buys from two shops through the cart, with one payment', async () => {
  const { page } = phone
  await reach(page, 'mallCenterThreeMain', '.goods-card')

  const goods = { 'BT40-ER32': ['ER25'], 整体钨钢钻头: ['4mm', '无涂层'] }
  for (const [name, specs] of Object.entries(goods)) {
    await tap(page.getByRole('button', { name }))
    await page.waitForURL('**/#/mallThreeGoodsDetail')
    await press('加入购物车')
    for (const spec of specs) await press(spec)
    await press('确定')
    await page.getByText('加入购物车成功！').waitFor()
    // After the first goods, which has one spec, the mall is needed again for the second. After
    // that one the cart is opened from the detail.
    if (specs.length === 1) await page.goBack()
  }
  await press('购物车')
  await tap(page.getByRole('button', { name: '企业' }))
  await tap(page.getByRole('checkbox', { name: /全选/ }))
  await press('结算')

  await page.getByText('运费：￥12').waitFor()
  const amounts = (await page.locator('main').innerText()).match(/(?<=小计：￥)[\d.]+/g)!.map(Number)
  expect(amounts).toHaveLength(2)
  // Added in cents, since 0.1 + 0.2 isn't exactly 0.3, but (10 + 20) / 100 is.
  const total = `￥${(amounts[0]! * 100 + amounts[1]! * 100) / 100}`
  expect(await page.locator('footer').last().innerText()).toContain(total)
  await press('去支付')
  await tap(page.getByText('余额', { exact: true }))
  await page.getByText(total).last().waitFor()
  for (const digit of '246810') await press(digit)
  await page.waitForURL('**/#/myOrderList')
})
