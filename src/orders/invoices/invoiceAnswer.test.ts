/*
 * Plays a shop that answers its buyers' invoice requests, on the whole app against a local
 * platform. Most tests open a pending request, tap and type as a user would, and then compare
 * three things: the text on screen, the calls that were sent and the record in the platform's
 * database. Failures are staged by queueing a prepared answer, a delay or a lost reply for a path
 * just before the tap that meets it.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { buyerOf } from '../../../local-platform/records/orders/order'
import { openApp, stored, type OpenOptions } from '../../../tests/openApp'

const path = '/sysInvoice/updateState'
const open = (options: OpenOptions = {}) => openApp('shopPrintBillList', { as: 'company', ...options })
type Screen = Awaited<ReturnType<typeof open>>

// The file choice below is patched into a prototype that all inputs share, so it would leak into
// the next test.
afterEach(() => vi.restoreAllMocks())

const cards = () => [...document.querySelectorAll<HTMLElement>('.order-card')]
/**
 * Invoices don't name the shop themselves here; it is found through a line of their order. An
 * invoice without such a line would throw.
 */
const requestsOf = ({ platform: { db } }: Screen) =>
  db.invoices.filter(({ orderNo }) => db.orders.find(line => line.orderNo === orderNo)!.fromUserNo === '2001')

/** Opens a pending request of this kind and title. */
async function openRequest(kind: string, titleType: string, options?: OpenOptions) {
  const screen = await open(options)
  // This is the platform's own record, not a copy: tests change it to act as somebody else, and
  // read from it what the server has done.
  const request = requestsOf(screen).find(
    ({ state, invoiceType, invoiceTitleType }) => state === 0 && invoiceType === kind && invoiceTitleType === titleType,
  )!
  const keys = { Id: String(request.id), shopPrintBillDetailShopName: '精锐模具' }
  await screen.app.open(titleType === '1' ? 'shopPrintBillDetailOne' : 'shopPrintBillDetailTwo', keys)
  await screen.settle()
  return { ...screen, request }
}

/**
 * Stands in for the file dialog, so it has to be called before the tap that opens it. The mock is
 * a plain function because it needs the input as its this. The property can't be redefined on the
 * same element, so a second choice relies on a new input.
 */
function choose(name: string) {
  const file = new File(['%PDF-1.4'], name, { type: 'application/pdf' })
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    Object.defineProperty(this, 'files', { value: [file] })
    this.dispatchEvent(new Event('change'))
  })
}

it('lists requests by state and kind, and opens each by its title', async () => {
  const screen = await open()
  const asked = () => screen.sentTo('/sysInvoice/query').at(-1)
  expect(asked()).toEqual({ fromUserNo: '2001', invoiceType: '', state: '0', searchText: '', page: '1' })
  await screen.tap('待开票')
  // Still one query: tapping the state that is already shown doesn't ask again.
  expect(screen.sentTo('/sysInvoice/query')).toHaveLength(1)
  await screen.tap('发票类型')
  await screen.tap('增值税专用发票')
  expect(asked()).toMatchObject({ invoiceType: '3', state: '0' })
  expect(document.querySelector('.title-bar')!.textContent).toContain('增值税专用发票')
  await screen.tap('开票失败')
  // The kind chosen before survives the change of state; both filters go out together.
  expect(asked()).toMatchObject({ invoiceType: '3', state: '10' })
  cards()[0]!.querySelector('button')!.click()
  await screen.settle()
  expect(screen.route()).toBe('shopPrintBillDetailTwo')
  expect(stored('shopPrintBillDetailShopName')).toBe('精锐模具')
  expect(screen.text()).toContain('商家已拒绝了申请')
})

it('sends an invoice by post, and keeps what was typed until that is done', async () => {
  const screen = await openRequest('1', '1')
  await screen.tap('同意申请，填写物流信息')
  await screen.tap('确认')
  expect(screen.text()).toContain('请输入物流公司')
  await screen.fill('请输入物流公司(必填)', '顺丰速运')
  await screen.fill('请输入物流单号(必填)', 'SF-1')
  await screen.tap('确认')
  expect(screen.text()).toContain('快递单号只能是数字和字母')
  await screen.fill('请输入物流单号(必填)', 'SF1001')
  // Used up by one call, so the next try reaches the real handling again.
  screen.platform.delays.push({ path, answer: { code: 0 }, times: 1 })
  await screen.tap('确认')
  expect(screen.text()).toContain('操作失败')
  // No field is filled this time. That SF1001 arrives in the record below proves that the form
  // kept it.
  await screen.tap('同意申请，填写物流信息')
  // The server acts, but nobody hears of it.
  screen.losing.push(path)
  await screen.tap('确认')
  // Either text will do: the message of success, or the state shown for the request.
  expect(screen.text()).toMatch(/操作成功|商家已同意了申请/)
  expect(screen.text()).toContain('SF1001')
  expect(screen.request).toMatchObject({ state: 5, sellExpressName: '顺丰速运', sellExpressNumber: 'SF1001' })
  expect(screen.text()).not.toContain('拒绝申请')
})

it.each(['订单已退款', null])('shows what another phone of the shop has answered meanwhile: %j', async cause => {
  const screen = await openRequest('1', '1')
  // Changed behind the back of the open screen, which still offers the buttons of a pending
  // request.
  Object.assign(screen.request, { state: 10, cause })
  await screen.tap('拒绝申请')
  await screen.fill('请输入拒绝原因', '抬头有误')
  await screen.tap('确定')
  expect(screen.text()).toContain('操作失败')
  // Spaces are stripped because the layout may put some between state and reason. With null the
  // lookahead demands that no label for a reason follows.
  expect(screen.text().replaceAll(/\s/g, '')).toMatch(
    cause ? `商家已拒绝了申请原因：${cause}` : /商家已拒绝了申请(?!原因)/,
  )
  expect(screen.text()).not.toContain('拒绝申请')
})

it('refuses once, and offers the last reason again when that failed', async () => {
  const screen = await openRequest('3', '2')
  await screen.tap('拒绝申请')
  await screen.fill('请输入拒绝原因', '抬头有误')
  screen.platform.delays.push({ path, answer: { code: 0 }, times: 1 })
  await screen.tap('确定')
  // The reason isn't typed again, so the record can only get it from what the panel offers.
  await screen.tap('拒绝申请')
  screen.platform.delays.push({ path, ms: 30, times: 1 })
  // Not awaited at once: the mask has to be seen while the delayed answer is still under way.
  const again = screen.tap('确定')
  await screen.until(() => screen.app.layers.top() === 'mask')
  await again
  // The failed call and its repeat, and no third one.
  expect(screen.sentTo(path)).toHaveLength(2)
  expect(screen.request).toMatchObject({ state: 10, cause: '抬头有误' })
  expect(screen.text()).toMatch(/商家已拒绝了申请.*抬头有误/s)
})

it('answers an electronic request with a PDF', async () => {
  const screen = await openRequest('2', '1')
  expect(document.querySelector('.address')).toBeNull()
  // The name contains .pdf but ends in .exe, so only the ending may count; the next choice shows
  // that capitals are accepted.
  choose('发票.pdf.exe')
  await screen.tap('同意申请，上传PDF电子发票')
  expect(screen.text()).toContain('你选择的文件不支持，支持.pdf文件')
  choose('发票.PDF')
  await screen.tap('同意申请，上传PDF电子发票')
  expect(screen.request).toMatchObject({ state: 5, updatePdf: expect.stringMatching(/\.PDF$/) })
  expect(screen.text()).not.toContain('物流公司')
})

it('finds the address of a request that was made with its order', async () => {
  // Neither the request nor its order line carries an address, which leaves the query of the order
  // as the source. Of the four parts in that answer the first two are dropped, and the last two
  // are shown.
  const stripped = { userAddress: '', userOrderList: [{ orderId: '1', goodsName: '导柱', address: null }] }
  const answer = { code: 1, data: { id: 1, invoiceType: 1, invoiceTitleType: 1, state: 0, amt: 8, ...stripped } }
  const screen = await openRequest('1', '1', {
    seed: (_, { delays }) =>
      delays.push(
        { path: '/sysInvoice/selectSysInvoiceDetails', answer },
        { path: '/userOrder/queryDetails', answer: { code: 1, listData: [{ address: '林工,138,长安镇,振安路8号' }] } },
      ),
  })
  expect(document.querySelector('.where')!.textContent).toBe('长安镇,振安路8号')
  expect(screen.text()).toContain('拒绝申请')
})

it('shows long numbers in fours, and no row without a value', async () => {
  const screen = await openRequest('3', '2', {
    // Seeded before the screen opens. The 18 characters split into four groups of four and a rest
    // of two, with no space at the end; the empty bank name must not leave a bare label.
    seed: db => db.invoices.forEach(invoice => Object.assign(invoice, { taxId: '91441900MA4UXXXX2B', bankName: '' })),
  })
  expect(screen.text()).toContain('9144 1900 MA4U XXXX 2B')
  expect(screen.text()).not.toContain('开户银行')
  expect(screen.text()).not.toContain('联系买家')
})

it('opens the chat with the buyer', async () => {
  const screen = await openRequest('1', '1')
  // The expected buyer is worked out from the order line, so the test doesn't depend on which
  // request was picked.
  const line = screen.platform.db.orders.find(({ orderNo }) => orderNo === screen.request.orderNo)!
  await screen.tap('联系买家')
  expect(screen.sentTo('/usrChatObject/insertShopChat')[0]).toMatchObject({ createNo: buyerOf(line), objectNo: '2001' })
  expect(screen.route()).toBe('shopChatToC')
})
