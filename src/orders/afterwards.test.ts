/*
 * Tests what a buyer can do with an order once it is received: appraise its goods and ask for an
 * invoice. Most of them start at the order's detail through openFromOrder, tap as a buyer would,
 * and then compare the toast, the requests sent and the records of the local platform. Several
 * check that a repeated tap, a lost answer or a second visit doesn't send or grant the same thing
 * twice.
 */
import { expect, it, vi } from 'vitest'
import { linesOf } from '../../local-platform/records/orders/order'
import { fillInvoice } from '../../tests/buying'
import { openApp } from '../../tests/openApp'

const received = '638201070019'

/** The detail of a received order, on its way to what the button opens. */
async function openFromOrder(button: string, orderNo = received) {
  const screen = await openApp('myOrderDetailOne', { as: 'buyer', keys: { myOrderDetailOneOrderNo: orderNo } })
  await screen.tap(button)
  // The line is the platform's own record and not a copy: tests see in it what the server changed,
  // and change it themselves to act behind the app's back.
  return {
    ...screen,
    line: linesOf(screen.platform.db, orderNo)[0]!,
    // A function, because the text has to be read after each tap anew.
    toast: () => screen.app.$toast.text.value,
  }
}

it('appraises a received goods once, for everybody to read', async () => {
  const screen = await openFromOrder('评价')
  const write = (content: string) => screen.fill('添加文字评价,50字以内', content)
  await screen.tap('发布')
  expect(screen.toast()).toBe('请选择产品评价')
  await screen.tap('差评')
  await write('  ')
  await screen.tap('发布')
  expect(screen.toast()).toBe('请输入评价内容')
  // The next attempt ends in the same words. Closing the toast first makes sure that they come
  // from the new tap.
  screen.app.$toast.close()
  await write(' \n')
  await screen.tap('发布')
  expect(screen.toast()).toBe('请输入评价内容')
  // One character above the limit is refused, and exactly 50 are accepted further down.
  await write('好'.repeat(51))
  await screen.tap('发布')
  expect(screen.toast()).toContain('已超过50个字')
  await write('好'.repeat(50))

  const publish = [...document.querySelectorAll<HTMLElement>('button')].find(
    ({ textContent }) => textContent === '发布',
  )!
  // With backPage doing nothing the screen stays, so that later clicks still reach the button. Two
  // clicks come without a pause and a third after the answer, yet one request is expected.
  const leave = vi.spyOn(screen.app, 'backPage').mockReturnValue()
  publish.click()
  publish.click()
  await screen.settle()
  publish.click()
  await screen.settle()
  // The real way back is needed again to return to the order's detail.
  leave.mockRestore()
  screen.app.backPage()
  await screen.settle()
  const sent = screen.sentTo('/yUsr1007/articleContentItemSave')
  expect(sent).toEqual([
    {
      content: '好'.repeat(50),
      userNo: '1001',
      contentState: '0',
      shareId: String(screen.line.orderId),
      entityName: 'usrShopGoods',
    },
  ])
  expect(screen.toast()).toBe('评价成功')
  expect(screen.app.storage.is('updateIsMyOrderList')).toBe(true)
  expect(screen.line.commentState).toBe('T')
  expect(screen.route()).toBe('myOrderDetailOne')

  await screen.app.open('goodsAppraisals', { GoodsNo: screen.line.goodsNo })
  await screen.settle()
  // Name and rating open the review, and exactly the fifty characters that were sent close it.
  expect(document.querySelector('.review')!.textContent).toMatch(/^林工差评.*好{50}$/)
})

it('keeps a refused appraisal', async () => {
  const screen = await openFromOrder('评价')
  await screen.tap('好评')
  await screen.fill('添加文字评价,50字以内', '不错')
  // Marks the goods as appraised after the form was opened, so that the server refuses what the
  // form still offers.
  screen.line.commentState = 'T'
  await screen.tap('发布')
  expect(screen.toast()).toBe('评价失败')
  expect(document.querySelector('textarea')!.value).toBe('不错')
})

it('appraises and asks for an invoice once, also when the answer is lost', async () => {
  const screen = await openFromOrder('评价')
  // The answers to both requests get lost. Success can then be told only if the app finds out in
  // another way that they were carried out.
  screen.losing.push('/yUsr1007/articleContentItemSave', '/sysInvoice/insert')
  await screen.tap('好评')
  await screen.fill('添加文字评价,50字以内', '不错')
  await screen.tap('发布')
  expect(screen.toast()).toBe('评价成功')

  await screen.tap('申请开票')
  await fillInvoice(screen)
  await screen.tap('提交申请')
  expect(screen.toast()).toBe('申请成功')
  expect(screen.text()).toContain('查看结果')
})

it('opens the form for an invoice without a mask, and waits for the kinds only where one is chosen', async () => {
  const screen = await openApp('myOrderDetailOne', { as: 'buyer', keys: { myOrderDetailOneOrderNo: received } })
  const mask = vi.spyOn(screen.app, 'withMask')
  screen.platform.delays.push({ path: '/usrShop/queryInvoiceType', ms: 300 })
  // Not awaited yet, so that the checks below run while the answer about the kinds is still held
  // back for 300 ms.
  const opened = screen.tap('申请开票')
  await screen.until(() => screen.sentTo('/usrShop/queryInvoiceType').length)
  expect(mask).not.toHaveBeenCalled()
  // Here the kinds are needed, so this tap has to last until they have come.
  await screen.tap('发票类型')
  await opened
  expect(screen.text()).toContain('普通发票')
})

it('reads on about a goods page by page', async () => {
  // With a height of 800 for the list, it loads on without scrolling until all 23 reviews are
  // there, which takes three pages.
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(800)
  const screen = await openApp('goodsAppraisals', { keys: { goodsAppraisalsGoodsNo: 'SP301' } })
  vi.restoreAllMocks()
  expect(document.querySelectorAll('.review')).toHaveLength(23)
  expect(screen.sentTo('/yUsr1007/queryConment').map(({ page }) => page)).toEqual(['1', '2', '3'])
})

it('asks a shop for an invoice of a received order, once', async () => {
  const screen = await openFromOrder('申请开票')
  // Nothing is chosen yet, so this tap only brings up the complaint. The single request expected
  // below proves that it sent nothing.
  await screen.tap('提交申请')
  expect(screen.toast()).toBe('请选择发票类型')
  expect(screen.text()).toContain('￥48.5')
  await fillInvoice(screen)
  await screen.tap('提交申请')
  expect(screen.sentTo('/sysInvoice/insert')).toEqual([
    {
      userAddress: screen.line.address,
      orderNo: received,
      invoiceType: '1',
      invoiceTitle: '林工',
      invoiceTitleType: '1',
      usrNo: '1001',
    },
  ])
  expect(screen.toast()).toBe('申请成功')
  expect(screen.text()).toContain('查看结果')

  // Opens the form once more past the detail, which by now offers only the result.
  await screen.app.push('printBill')
  await screen.settle()
  await screen.tap('提交申请')
  expect(screen.toast()).toBe('该商品已经开过票了，无法重复开票')
})
