import { afterAll, beforeAll, expect, inject, it } from 'vitest'
import { openSignedIn } from './phone.mjs'

let phone: Awaited<ReturnType<typeof openSignedIn>>
beforeAll(async () => {
  phone = await openSignedIn(inject('address'), 'buyer')
})
afterAll(() => phone?.browser.close())

it('buys from two shops through the cart, with one payment', async () => {
  const { page } = phone
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).last().tap()
  const reachMall = `location.hash = '#/mallCenterThreeMain', document.querySelector('.goods-card')`
  await page.waitForFunction(reachMall, null, { polling: 300 })

  const goods = { 'BT40-ER32': ['ER25'], 铝用三刃铣刀: ['8mm', '75mm'] }
  for (const [name, specs] of Object.entries(goods)) {
    await page.getByRole('button', { name }).tap()
    await page.waitForURL('**/#/mallThreeGoodsDetail')
    await tap('加入购物车')
    for (const spec of specs) await tap(spec)
    await tap('确定')
    await page.getByText('加入购物车成功！').waitFor()
    if (specs.length === 1) await page.goBack()
  }
  await tap('购物车')
  await page.getByRole('button', { name: '企业' }).tap()
  await page.getByRole('checkbox', { name: /全选/ }).tap()
  await tap('结算')

  await page.getByText('运费：￥12').waitFor()
  const amounts = (await page.locator('main').innerText()).match(/(?<=小计：￥)[\d.]+/g)!.map(Number)
  expect(amounts).toHaveLength(2)
  const total = `￥${(amounts[0]! * 100 + amounts[1]! * 100) / 100}`
  expect(await page.locator('footer').last().innerText()).toContain(total)
  await tap('去支付')
  await page.getByText('余额', { exact: true }).tap()
  await page.getByText(total).last().waitFor()
  for (const digit of '246810') await tap(digit)
  await page.waitForURL('**/#/myOrderList')
})
