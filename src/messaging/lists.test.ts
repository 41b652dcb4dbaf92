/*
 * Checks the lists of friends and conversations as the user sees them: searching, opening,
 * deleting, counters, and what is shown when nothing is left. Each test opens one list as a buyer
 * or a company and compares the rows with the platform's records or the requests sent. Answers
 * arrive asynchronously, so the tests wait for a text or a row count before they go on.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp, stored } from '../../tests/openApp'

it('finds a friend by name and opens the conversation that there is', async () => {
  const { app, fill, settle, tap, text, until, sentTo, route } = await openApp('messageList', { as: 'buyer' })
  async function search(name: string) {
    await fill('请输入要搜索的好友名称', name)
    document.querySelector('form')!.requestSubmit()
    await settle()
  }
  await until(() => text().includes('周师傅'))
  const { drops, leftForGood } = app.screen.value!
  // Keeps the lengths, as both arrays go on changing. Searching and going back must leave nothing
  // registered on the screen, or each search would add to it.
  const before = [drops.length, leftForGood.length]
  await search('小满')
  // The type is sent as the text "0" because forms carry text. Comparing with an array of one also
  // proves that a single request was made.
  expect(sentTo('/adbFriends/queryFriends')).toMatchObject([{ userId: '1001', friendTypeId: '0', searchText: '小满' }])
  expect(text()).toContain('我是有底线的')
  app.backPage()
  await until(() => !text().includes('我是有底线的'))
  expect(route()).toBe('messageList')
  // The screen is kept, its list of friends isn't.
  expect([drops.length, leftForGood.length]).toEqual(before)

  await search('小满')
  await tap('林小满')
  await until(() => text().includes('展会资料放您桌上了') && route() === 'messageChat')
  expect(stored('messageListBackPage')).toBe('0')
  // The conversation is already in the loaded list, so its number is taken from there and not
  // asked for.
  expect(sentTo('/usrChatObject/searchChatNo')).toEqual([])
})

it('lists all friends, though the account of one is gone', async () => {
  const gone = { userId: '1001', firendId: '0', friendTypeId: 0, status: 1, nickname: '' } as const
  const height = vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(700)
  // The height is faked on the prototype that elements share, so it would reach later tests if it
  // weren't restored.
  onTestFinished(() => height.mockRestore())
  const { platform, until, text } = await openApp('myFriendList', {
    as: 'buyer',
    // The friend without an account comes first, so a list that stopped or failed at it would show
    // nobody.
    seed: db => void db.friends.unshift(gone),
  })
  await until(() => text().includes('我是有底线的'))
  const friends = platform.db.friends.filter(({ userId, status }) => userId === '1001' && status === 1)
  expect(friends.length).toBeGreaterThan(11)
  // The link of the account that is gone is among those counted, hence one row less than links.
  expect(document.querySelectorAll('.account')).toHaveLength(friends.length - 1)
})

it.each([
  ['buyer', ['门店咨询消息', '咨询门店消息', '个人求职消息', '面试邀请消息', '供应下单消息', '研发投递消息']],
  ['company', ['店铺咨询消息', '咨询店铺消息', '企业招聘消息', '供应下单消息', '研发投递消息']],
] as const)('lists the kinds of messages for the %s', async (as, entries) => {
  await openApp('allMessagesList', { as })
  expect([...document.querySelectorAll('.row .title')].map(title => title.textContent)).toEqual(entries)
})

it('asks for new invitations only when there are any', async () => {
  const { app, tap, text, until } = await openApp('allMessagesList', { as: 'buyer' })
  const flag = 'updateJobhuntInterviewInviteList'
  // With a count of 0 the flag stays empty. With 3 it becomes "1" and the counter falls to 0, as
  // opening the list takes note of the invitations.
  app.setCount('num7', 0)
  await tap('面试邀请消息')
  expect(stored(flag)).toBe('')
  app.back()
  await until(() => text().includes('消息中心') && !text().includes('该页面正在建设中'))
  app.setCount('num7', 3)
  await tap('面试邀请消息')
  expect([stored(flag), app.caches.mNum.num7[0].num]).toEqual(['1', 0])
  expect(text()).toContain('面试记录')
})

it('lets a conversation go whose deletion was not answered', async () => {
  expectError('/adbMessages/deleteChat')
  const { losing, tap, text, until } = await openApp('shopToSList', { as: 'company' })
  await until(() => text().includes('赵雪梅'))
  // The deletion is sent but its answer is lost. The row goes all the same, unlike after a
  // refusal, which keeps it.
  losing.push('/adbMessages/deleteChat')
  const count = document.querySelectorAll('.conversation').length
  await tap('删除')
  await until(() => document.querySelectorAll('.conversation').length === count - 1)
})

it('says so when no conversation is left', async () => {
  const { app, platform, text, until } = await openApp('shopToSList', { as: 'company' })
  await until(() => text().includes('赵雪梅'))
  expect(text()).toContain('店铺咨询列表')
  platform.db.chats = []
  // The records were changed directly, so the app has to load the seller's conversations again to
  // notice.
  app.chat.load('seller')
  await until(() => text().includes('没有新消息'))
})
