import { expect, it } from 'vitest'
import { reach, tap } from './phone.mjs'
import { useSignedIn } from './useSignedIn'

const phone = useSignedIn()
const { press } = phone

it('follows an order from its payment to its appraisal', async () => {
  const { page } = phone
  await reach(page, 'myOrderList', '.order-card')
  await press('待付款')
  const card = page.locator('.order-card').filter({ hasText: '此订单将在' }).first()
  const [, total] = /实付款:￥([\d.]+)/.exec(await card.innerText())!
  await tap(card.getByRole('button', { name: '付款' }))
  await tap(page.getByText('余额', { exact: true }))
  for (const digit of '246810') await press(digit)
  await page.waitForURL('**/#/myOrderDetailThree')
  await page.getByText(`付款:￥${total}`).waitFor()

  const orderNo = await page.evaluate(() => localStorage.getItem('myOrderDetailThreeOrderNo')!)
  await page.request.post('/local/ship', { multipart: { orderNo } })
  await page.evaluate(`location.hash = '#/myOrderList'`)
  await press('待收货')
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
  await page.getByPlaceholder('添加文字评价,50字以内').fill('刃口锋利，\n发货快。'.padEnd(50, '好'))
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press('添加图片')])
  await chooser.setFiles({ name: 'part.png', mimeType: 'image/png', buffer: await page.screenshot() })
  await press('确定')
  await page.getByRole('button', { name: '删除图片1' }).waitFor()
  await press('发布')
  await page.getByText('评价成功').waitFor()
  await page.getByRole('button', { name: '申请售后' }).first().waitFor()
  expect(await page.getByRole('button', { name: '评价', exact: true }).count()).toBe(0)
})

it.each(['.order-goods', '.sum'])('opens an after-sale case wherever its card is touched: %s', async part => {
  const { page } = phone
  await page.evaluate(`location.hash = '#/mallCenterOnePostSaleServiceList'`)
  await tap(page.locator('.order-card').filter({ hasText: '待处理' }).first().locator(part), { force: true })
  await page.waitForURL('**/#/postSaleOrderOutOne')
})
