import { expect, it } from 'vitest'
import { findCompany, findPerson } from '../../local-platform/records/account/accounts'
import { findChat, friendEntity } from '../../local-platform/records/messaging/chats'
import { connectPeer } from '../../tests/chatPeer'
import { expectError } from '../../tests/console'
import { openApp, stored, type OpenOptions } from '../../tests/openApp'
import { feedChoices, type FeedState } from './feeds'

/**
 * The caller's options come after the default identity and before the keys, so a test can change
 * who visits but not which account is opened.
 */
const visitPerson = (no: string, options: OpenOptions = {}) =>
  openApp('pFriendIndex', { as: 'buyer', ...options, keys: { pFriendIndexId: no } })
const visitCompany = (no: string, options: OpenOptions = {}) =>
  openApp('eFriendIndex', { as: 'company', ...options, keys: { eFriendIndexId: no } })
const visitSite = (options: OpenOptions = {}) =>
  openApp('eFriendIndexTwo', {
    as: 'company',
    ...options,
    keys: { eFriendIndexTwoId: '2002', eFriendIndexTwoModule: 'vazaduz1002' },
  })

// The state packs two switches: in 1 each sees the other, in 2 only my posts are seen, in 3 only
// theirs, in 0 neither. Each choice flips one switch and leaves the other, so from 3 hiding theirs
// gives 0 and allowing mine gives 1.
it.each<[FeedState, [string, FeedState][]]>([
  [
    1,
    [
      ['不看他/她的动态', 2],
      ['不允许看我的动态', 3],
    ],
  ],
  [
    2,
    [
      ['看他/她的动态', 1],
      ['不允许看我的动态', 0],
    ],
  ],
  [
    3,
    [
      ['不看他/她的动态', 0],
      ['允许看我的动态', 1],
    ],
  ],
  [
    0,
    [
      ['看他/她的动态', 3],
      ['允许看我的动态', 2],
    ],
  ],
])('offers to change what is seen in state %s', (state, choices) => {
  expect(feedChoices(state).map(({ text, next }) => [text, next])).toEqual(choices)
})

it('shows a goods whose price is missing as mall and shop do', async () => {
  const listData = [{ id: '1', goodsNo: 'SP1', goodsName: '试模样件', shopPrice: null }]
  const { text } = await visitPerson('1201', {
    seed: (_, { delays }) =>
      void delays.push({ path: '/yUsr1014/selectPromotionState', answer: { code: 1, listData } }),
  })
  // The blank after the zero matters: "￥0.00" or "￥0.5" would not match.
  expect(text()).toMatch(/￥0\s/)
})

it('shows a friend, whom one can rename, write to and lose', async () => {
  const { text, tap, phone, app, settle, platform, route, losing } = await visitPerson('1201')
  expect(text()).toContain('陈工')
  expect(text()).toContain('138****1201')
  // Opening the page is enough to record the visit, under the owner's number with the visitor's
  // beside it.
  expect(platform.db.visits[0]).toMatchObject({ owner: '1201', userId: '1001' })
  await tap('更多')
  phone.tap('把他/她推荐给好友')
  await settle()
  // The page shows the remark 陈工, but a recommendation carries the friend's own name, as a third
  // person would not know the remark.
  expect(stored('recommendMyfriendListFName')).toBe('陈志远')
  app.back()
  await settle()

  await tap('更多')
  phone.tap('备注')
  await settle()
  // Eleven characters, one more than allowed: the box has to stay open with a message.
  app.inputBox.text = '一二三四五六七八九十一'
  app.inputBox.confirm()
  await settle()
  expect([app.$toast.text.value, app.inputBox.isOpen]).toEqual(['备注过长,最多10字', true])
  // Refused once only. The typed remark must survive in the box, so that it can be confirmed
  // again.
  platform.delays.push({ path: '/adbFriends/update', answer: { code: 0 }, times: 1 })
  app.inputBox.text = '老陈'
  app.inputBox.confirm()
  await settle()
  expect([app.$toast.text.value, app.inputBox.text]).toEqual(['修改失败', '老陈'])
  // Now the answer is lost. An empty remark takes the old one away, so the page has to fall back
  // to the friend's own name.
  losing.push('/adbFriends/update')
  app.inputBox.text = ''
  app.inputBox.confirm()
  await settle()
  expect(text()).toContain('陈志远')

  await tap('更多')
  phone.tap('删除')
  await settle()
  app.alertBox.confirm()
  await settle()
  expect(text()).toContain('+ 好友')
  await tap('+ 好友')
  expect(text()).toContain('已申请')
  expect(route()).toBe('pFriendIndex')
})

// Vitest spreads each inner array into arguments, which is why even the lone null is wrapped.
it.each([[null], [{ articleScreenType: null, inMyList: 'F' }]])(
  'offers its menu also where the server has no word on whose posts are seen: %o',
  async data => {
    const { tap, phone } = await visitPerson('1201', {
      seed: (_, { delays }) => void delays.push({ path: '/usrBlackList/queryBlackList', answer: { code: 1, data } }),
    })
    await tap('更多')
    // These two feed entries are the ones offered in state 1, so a missing answer counts as both
    // sides seeing each other, and as not blocked.
    expect(phone.log.at(-1)).toMatch(/备注.*不看他.*不允许看我.*加入黑名单/)
  },
)

it('opens the chat with a friend under the name that the page shows, or gives him there', async () => {
  const { app, tap, route, text, until } = await visitPerson('1201')
  await tap('发送信息')
  expect([route(), stored('messageChatUserId'), stored('messageChatUserName')]).toEqual(['messageChat', '1201', '陈工'])
  await tap('主页')
  // The rename has to wait until the friends' conversations are loaded; the chat underneath must
  // then show the new name on return.
  await until(() => app.chat.conversations('friends').length)
  app.upDataChatName('1201', '老陈')
  app.back()
  await until(() => route() === 'messageChat' && text().includes('老陈'))
})

it('blocks a friend and keeps the friendship', async () => {
  const { tap, phone, app, settle, text, platform, until } = await visitPerson('1201')
  const { chatNo } = platform.db.chats.find(each => each.createNo === '1001' && each.objectNo === '1201')!
  // A function, not a value, because the list changes during the test and `until` has to ask
  // again.
  const isListed = () => app.chat.conversations('friends').some(row => row.chatNo === chatNo)
  await until(isListed)
  await tap('更多')
  phone.tap('加入黑名单')
  await settle()
  app.alertBox.confirm()
  await settle()
  expect([app.$toast.text.value, stored('myBlackListUpdate')]).toEqual(['操作成功', '1'])
  expect(text()).toContain('发送信息')
  // Taken before the blocked friend writes, so that the comparison below shows his message adding
  // nothing to the unread number.
  const unread = app.caches.mNum.num1[0].num
  connectPeer(platform, '1201').say(chatNo, '1001', '在吗？', { entity: 'usrChatObjectItem' })
  app.chat.load('friends')
  await settle()
  expect([isListed(), app.caches.mNum.num1[0].num]).toEqual([false, unread])

  await tap('更多')
  phone.tap('移出黑名单')
  await settle()
  expect(app.$toast.text.value).toBe('操作成功')
  await until(isListed)
  // Lifting the block brings the conversation back, but what was said meanwhile does not become
  // its latest line.
  expect(app.chat.conversations('friends').map(({ content }) => content)).not.toContain('在吗？')
})

it('deletes no friend whose conversation the server refuses to name', async () => {
  expectError('The server refused')
  const { tap, phone, app, platform, settle, sentTo } = await visitPerson('1201')
  platform.delays.push({ path: '/usrChatObject/searchChatNo', answer: { code: 0, msg: '系统繁忙' } })
  await tap('更多')
  phone.tap('删除')
  await settle()
  await tap('确定')
  // The conversation's number is asked for before the friend is deleted. When that is refused, the
  // deletion must not be sent at all, and the server's own words are shown.
  expect([sentTo('/adbFriends/deleteFriend'), app.$toast.text.value]).toEqual([[], '系统繁忙'])
})

it('deletes the conversation of an ended friendship for whoever ends it, not for the other one', async () => {
  const { tap, phone, settle, platform } = await visitPerson('1201')
  const { chatNo } = findChat(platform.db, friendEntity, '1001', '1201')!
  // Asks the chat server for the first page of the conversation as either side. The reply is read
  // right after sending, which relies on the platform answering synchronously.
  const findsAny = (selfNo: string) => {
    const { heard, send } = connectPeer(platform, selfNo)
    send({ action: 9, chatMsg: { selfNo, chatNo, page: 1 }, extand: null })
    return (heard.at(-1) as { data: { listData: unknown[] } }).data.listData.length > 0
  }
  await tap('更多')
  phone.tap('删除')
  await settle()
  await tap('确定')
  expect([findsAny('1001'), findsAny('1201')]).toEqual([false, true])
})

it('says what became of a friend also when the answers are lost', async () => {
  const { tap, phone, app, settle, text, losing } = await visitPerson('1201')
  losing.push('/usrBlackList/insert', '/usrBlackList/update', '/adbFriends/deleteFriend')
  // The order counts: seeing his posts is offered only in states 0 and 2, so it is chosen while
  // the block holds, and deletion comes last because it ends the friendship.
  for (const [choice, said] of [
    ['加入黑名单', '操作成功'],
    ['看他/她的动态', '操作成功'],
    ['移出黑名单', '操作成功'],
    ['删除', '删除成功！'],
  ] as const) {
    // Clears the previous toast; three steps expect the same words, and a leftover would let a
    // silent one pass.
    app.$toast.show('')
    await tap('更多')
    phone.tap(choice)
    await settle()
    if (app.alertBox.isOpen) app.alertBox.confirm()
    await settle()
    // The choice is compared along with the toast only so that a failure names its step.
    expect([choice, app.$toast.text.value]).toEqual([choice, said])
  }
  expect(text()).toContain('+ 好友')
})

it('asks for the right to phone before it spends one of the calls', async () => {
  const refused = await visitPerson('1201', { phone: { refusals: { CALL_PHONE: 'refused' } } })
  await refused.tap('极速联系')
  expect(refused.sentTo('/usrVipAccredit/useUsrVipAccredit')).toEqual([])
  const { tap, phone, platform, route, sentTo } = await visitPerson('1201')
  await tap('极速联系')
  expect(sentTo('/usrVipAccredit/useUsrVipAccredit')).toHaveLength(1)
  expect(phone.log).toContainEqual(expect.stringContaining('13800001201'))
  // Once the server declines to spend a call, the visitor is led to the page of rights instead.
  platform.delays.push({ path: '/usrVipAccredit/useUsrVipAccredit', answer: { code: 0 } })
  await tap('极速联系')
  expect(route()).toBe('myRightsAndInterests')
})

it('shows a company to companies, persons and guests, each with what they may do', async () => {
  const company = await visitCompany('2101')
  expect(company.text()).toContain('发送信息')
  const person = await visitCompany('2001', { as: 'friend' })
  for (const part of ['企业认证', '076****330001', '企业环境', '极速联系']) expect(person.text()).toContain(part)
  expect(person.text()).not.toContain('+ 企友')
  await person.tap('查看更多')
  expect([person.route(), stored('userCoursesShopIndexId'), stored('userCoursesShopIndexUserType')]).toEqual([
    'userCoursesShopIndex',
    '2001',
    '1',
  ])
  // An explicit undefined still overrides the helper's default identity, which makes this visitor
  // a guest.
  const guest = await visitCompany('2001', { as: undefined })
  await guest.tap('极速联系')
  expect(guest.text()).toContain('你尚未登录')
})

it.each([
  ['该用户不存在', visitPerson],
  ['该企业不存在', visitCompany],
])('says of an account that there is none, and offers no way to reach it (%s)', async (word, visit) => {
  const { text } = await visit('9999')
  expect(text()).toContain(word)
  // A missing account is a final answer, not a failed request, so not even a retry is offered. The
  // character class covers both the person's and the company's add button.
  expect(text()).not.toMatch(/重试|[好企]友|极速联系/)
})

it("shows a company's site without its phone number, from where visitors come back", async () => {
  const { text, tap, app, phone, settle } = await visitSite()
  expect(text()).toContain('选择我们的4个理由')
  expect(text()).not.toContain('0755-23306812')
  await tap('分享')
  // The link names the visited company, 2002, as its source, but the sharing visitor, 2001, as the
  // one who invites.
  expect(app.shareSheet.request!.content.link).toContain('sourceId=2002&userType=1&invitationCode=2001&')
  app.shareSheet.close()
  await tap('+ 企友')
  expect(text()).toContain('已申请')
  phone.pressBack()
  await settle()

  // The way back must work even when the company could not be read.
  const broken = await visitSite({
    seed: (_, { delays }) => delays.push({ path: '/usrCompany/searchOneNew', status: 500 }),
  })
  await broken.tap('返回')
  expect(broken.route()).not.toBe('eFriendIndexTwo')

  // Opened without keys there is no company to ask about, so neither request may go out.
  const nobodys = await openApp('eFriendIndexTwo', { as: 'company' })
  expect([nobodys.sentTo('/usrCompany/searchOneNew'), nobodys.sentTo('/adbFriends/isMyFriend')]).toEqual([[], []])
})

it('lets the owner forbid sharing, and says when that was not stored', async () => {
  const { tap, app, platform, losing } = await openApp('userConfig', {
    as: 'company',
    seed: db => void (findCompany(db, '2001')!.shareState = 5),
  })
  // Looks the switch up anew on every call, so it also serves the second app opened below.
  const isOn = () => document.querySelector('[role=switch]')!.getAttribute('aria-checked')
  expect(isOn()).toBe('true')
  // Fails once: the switch must return to the stored value, 5, which stands for on. The next tap
  // succeeds and stores 0.
  platform.delays.push({ path: '/y1012/editUsrCompany', status: 500, times: 1 })
  await tap('允许别人分享自己主页')
  expect([isOn(), app.$toast.text.value]).toEqual(['true', '更新失败！'])
  await tap('允许别人分享自己主页')
  expect([isOn(), findCompany(platform.db, '2001')!.shareState]).toEqual(['false', 0])
  // Here the change is stored and only its answer is lost, so the switch has to follow the record
  // back to 5.
  losing.push('/y1012/editUsrCompany')
  await tap('允许别人分享自己主页')
  expect([isOn(), findCompany(platform.db, '2001')!.shareState]).toEqual(['true', 5])

  const unread = await openApp('userConfig', {
    as: 'buyer',
    seed(db, { delays }) {
      findPerson(db, '1001')!.shareState = 5
      delays.push({ path: '/usrCraftsman/queryCraftsmanById', status: 500, times: 1 })
    },
  })
  // While the setting is unknown no switch is drawn, since either position could be false. The
  // read fails once, so the retry finds 5.
  expect(document.querySelector('[role=switch]')).toBeNull()
  await unread.tap('获取数据失败，点击重试')
  expect(isOn()).toBe('true')
})
