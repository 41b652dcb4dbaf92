/*
 * Checks how chats are opened and deleted from anywhere in the app. Opening asks for a
 * conversation, over HTTP or the socket, and then hands the partner to the chat screen through
 * localStorage, under keys made of the screen's name and the field's. The tests follow that path
 * to the route, the stored keys and the SMS request, and also the cases where it has to stop: a
 * lost answer, a refusal, a guest, oneself, or a user who has moved on.
 */
import { expect, it, vi } from 'vitest'
import type { GoodsCard } from '@/services/sharing'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'
import { deleteConversation } from './deleteConversation'
import { openCustomerChat, openFriendChat, openRecruitChat, openShopChat } from './open'

const owner = { userId: '2101', userType: '1', uName: '恒立标准件', userImg: '/file/mark-3.svg' }
/**
 * The cast allows a card with just the fields that are handed over. Its `salesQty` of 37 turns up
 * below as the text "37" in `shopChatToSGoodsCount`.
 */
const goods = {
  goodsNo: 'G1',
  goodsName: '导柱',
  goodsPrice: '12.5',
  salesQty: 37,
  shopType: 5,
  mallType: 1,
} as GoodsCard

it.each([false, true])('opens a shop chat with the goods on offer (over the socket: %s)', async viaSocket => {
  const { app, until, route, sentTo, text } = await openApp('mallTwoGoodsDetail', { as: 'buyer' })
  // Watched before the chat is opened, as the SMS is asked for only once the conversation is open.
  const getPhone = vi.spyOn(app, 'getPhone')
  void openShopChat(app, { owner, goods, viaSocket })
  await until(() => route() === 'shopChatToS')
  expect(getPhone).toHaveBeenCalledExactlyOnceWith({ type: 9, userType: 1, userNo: '2101' })
  // Over the socket the conversation comes from the chat server, so this request must not appear.
  // Otherwise the customer is the creating side and the shop the object.
  expect(sentTo('/usrChatObject/insertShopChat')).toEqual(
    viaSocket ? [] : [{ createNo: '1001', createType: '0', objectNo: '2101', objectType: '1' }],
  )
  expect(app.caches.shopToCChat[0].name).toBe('2101')
  expect(localStorage).toMatchObject({
    shopChatToSGoodsUserId: '2101',
    shopChatToSGoodsUserType: '1',
    shopChatToSGoodsUserName: '恒立标准件',
    shopChatToSGoodsName: '导柱',
    shopChatToSGoodsCount: '37',
  })
  await until(() => app.chat.messages(localStorage.shopChatToSChatNo).rows.length === 2)
  await until(() => text().includes('发给客服'))
})

it('says that a shop could not be reached', async () => {
  const { app, losing, route } = await openApp('usrAddress', { as: 'buyer' })
  // The lost answer ends in the toast. No conversation is found, so the route stays as it was.
  losing.push('/usrChatObject/insertShopChat')
  expectError('Failed to fetch')
  await openShopChat(app, { owner })
  expect(app.$toast.text.value).toBe('没有可用的网络服务，请检查网络配置')
  expect(route()).toBe('usrAddress')
})

it.each([false, true])('says why a shop takes no messages (over the socket: %s)', async viaSocket => {
  expectError('The server refused')
  const { app, route } = await openApp('usrAddress', { as: 'buyer' })
  // Its account is gone.
  await openShopChat(app, { owner: { ...owner, userId: '9' }, viaSocket })
  expect([app.$toast.text.value, route()]).toEqual(['操作失败', 'usrAddress'])
})

it('says why a friend takes no messages', async () => {
  expectError('The server refused')
  const { app, platform } = await openApp('usrAddress', { as: 'buyer' })
  platform.delays.push({ path: '/usrChatObject/searchChatNo', answer: { code: 0, msg: '系统繁忙' } })
  // User 9 has no row in the loaded conversations, so the server is asked for one and its refusal
  // is shown in its own words.
  await openFriendChat(app, { userId: '9', uName: '恒立', userImg: '' })
  expect(app.$toast.text.value).toBe('系统繁忙')
})

it('stays where the user went while the answer was on its way', async () => {
  const { app, platform, settle, route } = await openApp('mallTwoGoodsDetail', { as: 'buyer' })
  platform.delays.push({ path: '/usrChatObject/insertShopChat', ms: 50 })
  // Not awaited yet: the call notes the current screen before it first waits. The replacement in
  // the next line thus comes after that but well before the answer, which is held for 50 ms.
  const chat = openShopChat(app, { owner })
  void app.replace('my')
  await chat
  await settle()
  expect(route()).toBe('my')
  // Nothing may be handed over either, or the next shop chat could start with this partner.
  expect(localStorage.shopChatToSChatNo).toBeUndefined()
})

it('writes to neither oneself nor, as a guest, to anybody', async () => {
  const guest = await openApp('mallTwoGoodsDetail')
  const linkLogin = vi.spyOn(guest.app, 'linkLogin')
  // A guest is sent to sign in before anything is awaited, so the spy can be checked at once.
  void openShopChat(guest.app, { owner })
  expect(linkLogin).toHaveBeenCalledOnce()

  const { app, text, settle } = await openApp('mallTwoGoodsDetail', { as: 'buyer' })
  void openShopChat(app, { owner: { ...owner, userId: '1001' } })
  await settle()
  expect(text()).toContain('自己不能和自己发信息')
})

it('opens the other chats', async () => {
  const { app, until, route, sentTo } = await openApp('my', { as: 'company' })
  void openCustomerChat(app, { userId: '1002', userType: '0', uName: '陈敏', userImg: '' })
  await until(() => route() === 'shopChatToC')
  // The company opens the chat, yet the customer stands as its creator, just as if he had asked
  // the shop himself. Both directions thus name the two sides alike.
  expect(sentTo('/usrChatObject/insertShopChat')).toEqual([
    { createNo: '1002', createType: '0', objectNo: '2001', objectType: '1' },
  ])
  expect(localStorage.shopChatToCGoodsUserId).toBe('1002')

  void openFriendChat(app, { userId: '2101', uName: '恒立', userImg: '' })
  await until(() => route() === 'messageChat')
  // A friend is of the user's own type, so the company's friend is stored with type "1" though the
  // caller passed none.
  expect(localStorage).toMatchObject({
    messageChatUserId: '2101',
    messageChatUserType: '1',
    messageChatUserName: '恒立',
  })

  const getPhone = vi.spyOn(app, 'getPhone')
  // The partner's type "0" makes the company the recruiter, which adds its `companyNo`. `wantedId`
  // comes from the extra fields.
  void openRecruitChat(app, { userId: '1002', userType: '0' }, { wantedId: '7' })
  await until(() => route() === 'rAndJChat')
  expect(sentTo('/usrChatObject/insertChat')).toEqual([
    { createNo: '2001', objectNo: '1002', createType: '1', objectType: '0', companyNo: '2001', wantedId: '7' },
  ])
  expect(getPhone).toHaveBeenCalledWith({ type: 4, userType: 0, userNo: '1002' })
  // The name has a prefix here, whereas the shop chat's cache uses the bare number.
  expect(app.caches.recruitChat[0].name).toBe('recruit1002')
  expect(localStorage.rAndJChatUserType).toBe('0')
})

// A bare `false` brings no message, so the app's own notice is expected; an answer with a `msg` is
// shown in its words.
it.each([
  [false, '删除失败！'],
  [{ code: 0, msg: '系统繁忙' }, '系统繁忙'],
])('deletes a conversation once the server has, and not when that says %j', async (refusal, notice) => {
  expectError('The server refused')
  const { app, until, settle, text, platform } = await openApp('messageList', { as: 'buyer' })
  app.loadConversations()
  await until(() => app.chat.isLoaded('friends'))
  const [row, ...others] = app.chat.conversations('friends')
  // Applies to one call, so the second deletion of the same row gets through.
  platform.delays.push({ path: '/usrChatObject/deleteChat', answer: refusal, times: 1 })
  await deleteConversation(app, 'friends', row!)
  await settle()
  expect(text()).toContain(notice)
  expect(app.chat.conversations('friends').map(({ chatNo }) => chatNo)).toContain(row!.chatNo)

  await deleteConversation(app, 'friends', row!)
  // Loads the list anew, which shows that the conversation is gone from the server and not just
  // from the screen.
  app.chat.load('friends')
  await settle()
  expect(app.chat.conversations('friends').map(({ chatNo }) => chatNo)).not.toContain(row!.chatNo)
  // The unread messages of the deleted row leave the total, which is now the sum over the others.
  expect(app.caches.mNum.num1[0].num).toBe(others.reduce((sum, { num }) => sum + num, 0))
})
