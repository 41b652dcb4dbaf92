/*
 * Checks that nobody acts for, or reads the private side of, an account that isn't his own. The
 * tests send calls to a fresh platform with the session of a chosen number: 1001 also acts for
 * company 2001, 1002 owns neither, and an empty number stands for a visitor. In the answers, code
 * 1 means granted and 0 refused, while status 401 asks for a new sign-in. The chat test goes
 * through a connection instead, where a refusal shows only in what isn't stored or heard.
 */
import { expect, it } from 'vitest'
import type { Path } from '@/core/calls'
import { createPlatform } from '../createPlatform'
import type { CartLine } from '../orders/carts'
import { sessionOf } from './session'

// Some rows name the account in the form, others only a record of it: `/sysFeedback/delete` sends
// nothing but id 1, so the owner has to be found from the record.
it.each<[Path, Record<string, string>]>([
  ['/adbFriends/queryFriends', { userId: '1001', friendTypeId: '0', status: '1' }],
  ['/adbFriends/refuseApply', { id: '1301-1001' }],
  ['/usrBlackList/insert', { craftsmanId: '1101', userId: '1001', blacklist: 'T' }],
  ['/sysAutoResponse/queryList', { companyNo: '2001' }],
  ['/sysAutoResponse/queryOneDetails', { id: '1' }],
  ['/usrCraftsman/resetPaymentPassword', { craftsmanId: '1001', paymentPassword: '135790' }],
  ['/y1012/editUsrCompany', { companyId: '2001', linker: '林工' }],
  ['/userSupplyOrder/updateState', { id: '301', state: '0' }],
  ['/compStation/updateState', { id: '33', state: '0' }],
  ['/usrMainPic/updateState', { id: '4', state: '0' }],
  ['/userPurchaseOrders/queryUserPurchaseOrdersById', { id: '501', craftsmanId: '1001' }],
  ['/sysFeedback/delete', { id: '1' }],
  ['/usrCase/delete', { id: '1' }],
  ['/sysInvoice/query', { fromUserNo: '2001', state: '0' }],
  ['/usrCraftsman/queryAuditState', { craftsmanId: '1001' }],
  ['/zrClassCouseItem/queryMsgForPageApp', { craftsmanId: '1001' }],
  ['/usrShop/updateAutoResponseState', { shopId: '2001', autoResponseState: 'F' }],
])('answers %s only to whom the account belongs', async (path, form) => {
  const platform = createPlatform()
  const answerTo = async (no: string) => {
    const { body } = await platform.call(path, Object.entries(form), { session: sessionOf(platform.db, no) })
    return Number((body as { code: string }).code)
  }
  // The calls run one after another on the same platform. The owner comes last because some rows
  // change or delete the record, and a refusal after that might only mean that it is gone.
  expect([await answerTo('1002'), await answerTo(''), await answerTo('1001')]).toEqual([0, 0, 1])
})

it.each<[Path, Record<string, string>, string]>([
  ['/usrCraftsman/queryCraftsmanById', { craftsmanId: '1001' }, 'useAmt'],
  ['/usrCompany/searchOneNew', { companyId: '2001' }, 'companyAmt'],
])('%s tells only the owner of money', async (path, form, field) => {
  const platform = createPlatform()
  const answerTo = async (no: string) =>
    (await platform.call(path, Object.entries(form), { session: sessionOf(platform.db, no) })).body
  // Both answers are needed: the first proves that the field exists under this name, without which
  // its absence for 1002 would say nothing.
  expect(await answerTo('1001')).toHaveProperty(field)
  expect(await answerTo('1002')).not.toHaveProperty(field)
  // An answer without the sum would say that there is none.
  const device = { session: sessionOf(platform.db, '1001') }
  await platform.call('/local/signOut', [], device)
  // Both paths are open to visitors in actors.ts, yet a session that has ended gets 401 rather
  // than the visitor's view.
  expect(await platform.call(path, Object.entries(form), device)).toMatchObject({ status: 401 })
})

it.each<[Path, Record<string, string>]>([
  ['/usrCvDelivery/queryDetailsById', { id: '9001' }],
  ['/usrCvDelivery/updateState', { id: '9001' }],
  ['/adbFriends/refuseApply', { id: '1301-1001' }],
  ['/userOrder/addShopOrder', { orderNo: '1' }],
  ['/yUsr1010/UpdateUsrShoppingcar', { orderNo: '1' }],
])('has whoever is no longer signed in sign in again for %s', async (path, form) => {
  // The cart line gives order 1 an owner, 1001. The last two rows send only that order number, so
  // their forms hold no account to check.
  const platform = createPlatform()
  platform.db.cart.push({ userNo: '1001', state: 0, payOrderNo: '1' } as CartLine)
  expect(await platform.call(path, Object.entries(form), { session: '' })).toMatchObject({ status: 401 })
})

it.each([{ craftsmanId: '1001' }, { craftsmanId: '1001', usrNo: '1002' }])(
  'pays nothing from the balance of somebody else for whoever sends %j',
  async named => {
    // The caller is 1002, and craftsmanId names the account of 1001. The second row adds the
    // caller's own number as usrNo: one number that fits mustn't cover for another that doesn't.
    const platform = createPlatform()
    const device = { session: sessionOf(platform.db, '1002') }
    const call = async (path: Path, form: object) =>
      (await platform.call(path, Object.entries(form), device)).body as { msg: string }
    // The answer's msg is handed on as payOrderNo, and price and usrAmt are both 500, so the sum
    // gives no reason to refuse.
    const order = { usrNo: '1001', fromUserNo: '1002', sourceName: 'usrTransfer', sourceNo: '1002' }
    const { msg: payOrderNo } = await call('/userOrder/addUserOrder', { ...order, txtQty: '1', price: '500' })
    const payment = { ...named, payOrderNo, usrAmt: '500', entityName: 'userOrder' }
    expect(await call('/zarnpay/balancePay', payment)).toMatchObject({ code: 0, msg: '没有权限' })
  },
)

it('lets nobody order for others, or say by himself that he has paid', async () => {
  const platform = createPlatform()
  const call = async (path: Path, form: object) =>
    (await platform.call(path, Object.entries(form), { session: sessionOf(platform.db, '1002') })).body
  const contact = { sourceName: 'userProject', sourceNo: String(platform.db.projects[0]!.id) }
  // payDate is the claim to have paid, sent along by the client itself.
  const order = { ...contact, fromUserNo: 'zarn', price: '0.1', txtQty: '1', payDate: '1' }
  expect(await call('/userOrder/addUserOrder', { ...order, usrNo: '1003' })).toMatchObject({ msg: '请先登录' })
  // The same order passes once usrNo is the caller's own, so the refusal before it was about the
  // account and not the form. The digits in msg are the order's number.
  expect(await call('/userOrder/addUserOrder', { ...order, usrNo: '1002' })).toMatchObject({
    msg: expect.stringMatching(/^\d+$/),
  })
  // Had payDate been believed, this would find a paid order for the contact; null shows that it
  // wasn't.
  expect(await call('/userOrder/queryToPay', { ...contact, userNo: '1002' })).toMatchObject({ data: null })
})

it('lets nobody talk for others', () => {
  const platform = createPlatform()
  // The chat is one in which 1002 really takes part, so only the sender's number can be the reason
  // for a refusal.
  const { chatNo } = platform.db.chats.find(({ createNo, objectNo }) => createNo === '1001' && objectNo === '1002')!
  const heard: string[] = []
  const device = { session: sessionOf(platform.db, '1002') }
  const { receive } = platform.connect(
    text => heard.push(text),
    () => {},
    device,
  )
  // Action 1 announces who is on the line, action 2 sends a message.
  const send = (action: number, chatMsg: object) => receive(JSON.stringify({ action, chatMsg }))
  const count = platform.db.messages.length
  const say = (selfNo: string, friendNo: string) =>
    send(2, { selfNo, friendNo, chatNo, msgId: selfNo, msgType: 0, content: { content: '你好' } })

  // The session belongs to 1002, so announcing 1001 must have no effect: nothing is heard, and the
  // message isn't stored.
  send(1, { selfNo: '1001' })
  say('1001', '1002')
  expect([heard, platform.db.messages.length]).toEqual([[], count])
  // Even after a proper announcement, each message's selfNo has to be the caller's.
  send(1, { selfNo: '1002' })
  say('1001', '1002')
  expect(platform.db.messages).toHaveLength(count)
  // The same kind of message under the caller's own number is stored, which shows that the earlier
  // ones didn't fail for their form.
  say('1002', '1001')
  expect(platform.db.messages).toHaveLength(count + 1)
})

it('gives nobody who collects an ad for work the number that is sold with it', async () => {
  const platform = createPlatform()
  const favourite = { collectionType: 'usrJobWanted', msgId: String(platform.db.jobAds[0]!.id), usrNo: '1002' }
  const call = (path: Path) =>
    platform.call(path, Object.entries(favourite), { session: sessionOf(platform.db, '1002') })
  // The list is read back only after the ad is collected, as its first row is expected to be this
  // ad.
  await call('/usrCollection/insert')
  const { rows } = (await call('/usrCollection/queryCollectionPage')).body as { rows: { usrJobWanted: object }[] }
  // The title proves that the ad itself came along, so the missing telephone isn't just an empty
  // record.
  expect(rows[0]!.usrJobWanted).toHaveProperty('jobWantedTitle')
  expect(rows[0]!.usrJobWanted).not.toHaveProperty('telephone')
})
