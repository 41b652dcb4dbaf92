/*
 * Follows orders on the phone through the cart, the payment by balance or gateway, the delivery,
 * the appraisal and the after-sale cases. The tests share one signed-in page, so each starts from
 * where the one before has left it. Steps that need somebody else, such as shipping, are asked of
 * the local server.
 */
import { expect, it } from 'vitest'
import { askApp } from './askApp'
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
    // Only the first goods has a single spec, so the loop ends on the detail of the second, where
    // the cart can be opened.
    if (specs.length === 1) await page.goBack()
  }
  await press('购物车')
  await tap(page.getByRole('button', { name: '企业' }))
  await tap(page.getByRole('checkbox', { name: /全选/ }))
  await press('结算')

  await page.getByText('运费：￥12').waitFor()
  const amounts = (await page.locator('main').innerText()).match(/(?<=小计：￥)[\d.]+/g)!.map(Number)
  expect(amounts).toHaveLength(2)
  // Counting in cents keeps fractions such as 0.30000000000000004 out of the text that is
  // compared.
  const total = `￥${(amounts[0]! * 100 + amounts[1]! * 100) / 100}`
  expect(await page.locator('footer').last().innerText()).toContain(total)
  await press('去支付')
  await tap(page.getByText('余额', { exact: true }))
  await page.getByText(total).last().waitFor()
  for (const digit of '246810') await press(digit)
  await page.waitForURL('**/#/myOrderList')
})

/** Asks for a payment and pays where the gateway lets the user. */
async function pay(way: string) {
  const { page } = phone
  // The function is sent to the page as text, so it can't use way or anything else from outside;
  // all it needs stands within it.
  await askApp(page, async app => {
    await app.replace('confirmOrderMessageOne')
    const order = { usrNo: '1001', txtQty: 1, price: 1038.92, sourceName: 'usrShopDeposit', isShop: 5 }
    const { msg: orderNo } = await app.post('/userOrder/addUserOrder', order)
    app.storage.set('fromUrl', 'goodsOrderDetail')
    // Not waited for, because the payment needs the tap that follows only after askApp has
    // returned.
    void app.paymentModel({ payOrderNo: orderNo!, orderNo, price: 1038.92 })
  })
  // Listened for before the tap, or a quick cashier could be missed. The event gives the frame,
  // whether that is the page itself or one within it.
  const opened = page.waitForEvent('framenavigated', frame => frame.url().includes('/local/cashier'))
  await tap(page.getByText(way, { exact: true }))
  const cashier = await opened
  await cashier.waitForLoadState()
  expect(await cashier.getByText('￥').innerText()).toBe('￥1038.92')
  await tap(cashier.getByText('支付', { exact: true }))
}

it('says that a payment is under way until the page of its gateway comes', async () => {
  const page = await phone.context.newPage()
  // An answer of 204 leaves the browser on the page it shows, so the notice can still be read
  // after the form was sent.
  await page.route('**/gateway*', route => route.fulfill({ status: 204 }))
  // Runs before the page's own scripts, which find the form already stored.
  await page.addInitScript(() => localStorage.setItem('payDivHtml', '<form action="/gateway"></form>'))
  const asked = page.waitForResponse('**/gateway*')
  await page.goto('/static/pay/aliPay.html', { waitUntil: 'commit' })
  await asked
  await page.getByText('正在进行支付').waitFor()
  await page.close()
})

it('pays through the gateway pages, and leaves no step of theirs behind', async () => {
  const { page } = phone
  // Compared at the end: the same length after two payments shows that no page of a gateway is
  // left to go back to.
  const steps = await page.evaluate(() => history.length)
  await pay('支付宝')
  await page.waitForURL('**/#/myOrderDetailThree')
  await pay('微信')
  // Here the user has to confirm the payment, while the way before returns by itself.
  await tap(page.getByText('已完成支付', { exact: true }))
  await page.waitForURL('**/#/myOrderDetailThree')
  expect(await page.evaluate(() => history.length)).toBe(steps)
})

it('follows an order from its payment to its appraisal', async () => {
  const { page } = phone
  await reach(page, 'myOrderList', '.order-card')
  await press('待付款')
  const card = page.locator('.order-card').filter({ hasText: '此订单将在' }).first()
  // The first element is the whole match and is skipped: "实付款:￥88.5" gives "88.5". This total
  // identifies the order in the later lists.
  const [, total] = /实付款:￥([\d.]+)/.exec(await card.innerText())!
  await tap(card.getByRole('button', { name: '付款' }))
  await tap(page.getByText('余额', { exact: true }))
  for (const digit of '246810') await press(digit)
  await page.waitForURL('**/#/myOrderDetailThree')
  await page.getByText(`付款:￥${total}`).waitFor()

  const orderNo = await page.evaluate(() => localStorage.getItem('myOrderDetailThreeOrderNo')!)
  // Ships the order in the seller's place; without it the order wouldn't be among those to
  // receive.
  await page.request.post('/local/ship', { multipart: { orderNo } })
  await page.evaluate(`location.hash = '#/myOrderList'`)
  await press('待收货')
  // A locator searches anew at each use, so the same one finds the order again under the next tab.
  const parcel = page
    .locator('.order-card')
    .filter({ hasText: `￥${total}` })
    .first()
  await tap(parcel.getByRole('button', { name: '确认收货' }))
  await press('确定')
  await page.getByText('确认成功').waitFor()

  await press('待评价')
  await tap(parcel.getByRole('button', { name: '待评价' }))
  await page.waitForURL('**/#/myOrderDetailOne')
  await press('评价')
  await tap(page.getByRole('radio', { name: '好评' }))
  // The text has 10 characters, line break included, and 40 more fill it up to exactly the limit
  // of 50.
  await page.getByPlaceholder('添加文字评价,50字以内').fill('刃口锋利，\n发货快。'.padEnd(50, '好'))
  // The chooser is awaited together with the press, since it may open before a later wait begins.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press('添加图片')])
  await chooser.setFiles({ name: 'part.png', mimeType: 'image/png', buffer: await page.screenshot() })
  await press('确定')
  await page.getByRole('button', { name: '删除图片1' }).waitFor()
  await press('发布')
  await page.getByText('评价成功').waitFor()
  await page.getByRole('button', { name: '申请售后' }).first().waitFor()
  // Exact, so that a button which merely contains the word isn't counted.
  expect(await page.getByRole('button', { name: '评价', exact: true }).count()).toBe(0)
})

it.each(['.order-goods', '.sum'])('opens an after-sale case wherever its card is touched: %s', async part => {
  const { page } = phone
  // The second round starts on the case that the first has opened, and so returns to the list.
  await page.evaluate(`location.hash = '#/mallCenterOnePostSaleServiceList'`)
  // Forced, so that the tap goes to this spot even if another element lies over the part.
  await tap(page.locator('.order-card').filter({ hasText: '待处理' }).first().locator(part), { force: true })
  await page.waitForURL('**/#/postSaleOrderOutOne')
})
