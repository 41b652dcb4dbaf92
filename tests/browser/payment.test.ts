/*
 * Pays for an order in two ways through the local cashier and checks that the browser history is
 * as long afterwards as before. The helper creates the order inside the app, starts the payment,
 * then follows the cashier as it opens in a frame, checks the amount there and confirms it.
 */
import { expect, it } from 'vitest'
import { askApp } from './askApp'
import { tap } from './phone.mjs'
import { useSignedIn } from './useSignedIn'

const phone = useSignedIn()

/** Asks for a payment and pays where the gateway lets the user. */
async function pay(way: string) {
  const { page } = phone
  await askApp(page, async app => {
    await app.replace('confirmOrderMessageOne')
    const order = { usrNo: '1001', txtQty: 1, price: 1038.92, sourceName: 'usrShopDeposit', isShop: 5 }
    const { msg: orderNo } = await app.post('/userOrder/addUserOrder', order)
    app.storage.set('fromUrl', 'goodsOrderDetail')
    void app.paymentModel({ payOrderNo: orderNo!, orderNo, price: 1038.92 })
  })
  // The wait starts before the tap, so a cashier that opens at once isn't missed. Navigations of
  // other frames don't match the address.
  const opened = page.waitForEvent('framenavigated', frame => frame.url().includes('/local/cashier'))
  await tap(page.getByText(way, { exact: true }))
  const cashier = await opened
  await cashier.waitForLoadState()
  expect(await cashier.getByText('￥').innerText()).toBe('￥1038.92')
  await tap(cashier.getByText('支付', { exact: true }))
}

it('pays through the gateway pages, and leaves no step of theirs behind', async () => {
  const { page } = phone
  const steps = await page.evaluate(() => history.length)
  await pay('支付宝')
  await page.waitForURL('**/#/myOrderDetailThree')
  await pay('微信')
  await tap(page.getByText('已完成支付', { exact: true }))
  await page.waitForURL('**/#/myOrderDetailThree')
  // Two payments lie between the two counts, so a single entry left by either one would make them
  // differ.
  expect(await page.evaluate(() => history.length)).toBe(steps)
})
