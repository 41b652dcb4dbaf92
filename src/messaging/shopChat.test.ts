/*
 * Runs the shop chat against a local platform whose database each test seeds or reads. The first
 * tests open it as a buyer and follow the goods offer and the automatic reply, which depend on
 * whether the conversation holds messages. The others cover where a goods card leads and which
 * logo a shop sees beside its own messages. Assertions look at the screen, the requests sent,
 * stored values and the chat frames.
 */
import { expect, it } from 'vitest'
import type { GoodsCard } from '@/services/sharing'
import { createPlatform } from '../../local-platform/createPlatform'
import type { Db } from '../../local-platform/platform'
import { watchFrames } from '../../tests/chatPeer'
import { openApp, stored } from '../../tests/openApp'
import { openCustomerChat, openShopChat } from './open'
import { openGoodsLink } from './openGoodsLink'

const owner = { userId: '2101', userType: '1', uName: '恒立标准件', userImg: '' }
const goods = {
  goodsId: '7',
  goodsNo: 'G7',
  goodsName: '导柱',
  goodsPrice: '12.5',
  shopType: 5,
  mallType: 1,
} as GoodsCard
const reply = '/sysAutoResponse/queryAutoResPonse'

/** The talk of 1001 with the shop, with so many messages that the shop has written last. */
const unread = (count: number) => (db: Db) => {
  const { chatNo } = db.chats.find(({ createNo, objectNo }) => createNo === '1001' && objectNo === '2101')!
  // This replaces the messages of all conversations, so a count of 0 leaves none anywhere. With 3,
  // the texts run from 第1条 to 第3条 at times 0, 1000 and 2000, which makes the highest number the
  // latest.
  db.messages = Array.from({ length: count }, (_, index) => ({
    id: `U${index}`,
    chatNo,
    sendUserNo: '2101',
    msgType: 0,
    content: JSON.stringify({ content: `第${index + 1}条` }),
    sendTime: 1000 * index,
    isRead: false,
  }))
}

async function open(seed: (db: Db) => void) {
  const platform = createPlatform(seed)
  const frames = watchFrames(platform)
  const screen = await openApp('mallTwoGoodsDetail', { as: 'buyer', platform })
  // Opening isn't awaited; the button on the offer shows that the chat is ready for the test.
  void openShopChat(screen.app, { owner, goods })
  await screen.until(() => screen.text().includes('发给客服'))
  return { ...screen, frames }
}

it.each([3, 12])('offers the goods last, also after %i unread messages, without an automatic reply', async count => {
  const { text, sentTo, tap, frames } = await open(unread(count))
  // Only white space may stand between the last message and the goods name, so the offer must
  // directly follow the newest message.
  expect(text()).toMatch(new RegExp(`第${count}条\\s*导柱`))
  expect(sentTo(reply)).toEqual([])

  await tap('发给客服')
  expect(text()).not.toContain('发给客服')
  // Earlier frames may have the same action, hence the search from the end for the one that the
  // tap caused.
  expect(frames.findLast(({ action }) => action === 2)!.chatMsg).toMatchObject({
    msgType: 18,
    entity: 'usrShopGoods',
    friendNo: '2101',
    content: { goodsNo: 'G7', goodsPrice: '12.5', userId: '2101', role: 'buyer' },
  })
})

it('gets an automatic reply in an empty conversation only', async () => {
  const { text, sentTo, until } = await open(unread(0))
  await until(() => text().includes('您好，这里是恒立标准件'))
  // The owner's userType '1' becomes isType 1, which is recorded as text. The single entry also
  // proves that the chat asked once.
  expect(sentTo(reply)).toMatchObject([{ craftsmanId: '1001', fromUserId: '2101', isType: '1' }])
  expect(text()).toContain('发给客服')
})

it('gets another automatic reply once the first one was deleted', async () => {
  const { app, text, until, settle } = await open(unread(0))
  const says = () => text().includes('您好，这里是恒立标准件')
  await until(says)
  // The chat number is read from storage, where opening the chat has left it.
  const partner = { chatNo: stored('shopChatToSChatNo'), userId: owner.userId }
  app.chat.deleteMessage(partner, app.chat.messages(partner.chatNo).rows[0]!.msgId)
  // The deletion must show before the chat is left, or the last wait could be met by the old
  // reply.
  await until(() => !says())
  app.back()
  await settle()
  // Whether a reply was asked for is remembered per opened chat, so the empty conversation must be
  // opened anew to get another.
  void openShopChat(app, { owner })
  await until(says)
})

it.each([
  [{ shopType: 0, mallType: 100, userType: 0 }, 'operationCenterGoodsDetail', 'shop'],
  [{ shopType: 5, mallType: 100, userType: 0 }, 'operationCenterGoodsDetail', 'mall'],
  [{ shopType: 0, mallType: 1, userType: 1 }, 'eShopGoodsDetail', ''],
  [{ shopType: 5, mallType: 8, userType: 0 }, 'mallOneGoodsDetail', ''],
  [{ shopType: 5, mallType: 77, userType: 0 }, 'my', ''],
] as const)('opens the goods of a card %o in %s', async (card, target, form) => {
  const { app, platform, settle, route, text } = await openApp('my', { as: 'buyer' })
  const { id, goodsNo } = platform.db.goods.find(({ state, shopState }) => state === 5 && shopState === 5)!
  openGoodsLink(app, { ...card, goodsId: id, goodsNo })
  await settle()
  // With mallType 100 the shopType picks the stored form: 0 gives 'shop', 5 gives 'mall'. The
  // unknown mallType 77 leaves the user on 'my' with a notice that the link is no longer valid.
  expect([route(), stored('operationCenterGoodsDetailForm')]).toEqual([target, form])
  expect(text().includes('该链接已失效')).toBe(target === 'my')
})

it('shows the shop its own logo, wherever it came from', async () => {
  const { app, until, sentTo } = await openApp('my', { as: 'company' })
  void openCustomerChat(app, { userId: '1002', userType: '0', uName: '陈敏', userImg: '' })
  const own = () => document.querySelector<HTMLImageElement>('.right > .picture')
  await until(() => own()?.src.endsWith('usrShop/image/mark-0.svg'))
  // One query for the shop's own id is expected, and none for the customer's.
  expect(sentTo('/usrShop/queryMyShop')).toEqual([{ shopId: '2001' }])
})
