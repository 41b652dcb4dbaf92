/*
 * Drives the screens for finding, asking, accepting and refusing friends against a local platform
 * whose records the tests read and change directly. A link runs from userId, who applied, to
 * firendId, who was asked; status 0 is an open application and 1 a friendship. Most tests open a
 * screen as a named account, tap in somebody's row, wait until the screen has settled, and then
 * compare what is shown with the platform's records and the requests sent. The arrays `losing`,
 * `silent` and `delays` change how calls are answered, so they must be filled before the tap that
 * makes the call.
 */
import { expect, it } from 'vitest'
import { greeting } from '@/chat'
import { sessionOf } from '../../local-platform/account/session'
import { createPlatform } from '../../local-platform/createPlatform'
import { findLink } from '../../local-platform/records/messaging/friends'
import type { Db } from '../../local-platform/platform'
import { connectPeer } from '../../tests/chatPeer'
import { expectError } from '../../tests/console'
import { openApp, stored, type OpenOptions } from '../../tests/openApp'
import { readApplicants, refuseApplicant } from './people/applications'

const texts = (selector: string) => [...document.querySelectorAll(selector)].map(element => element.textContent.trim())
/**
 * Both matches are by substring and take the first hit, so "好友" would also find a button "+ 好友". A
 * name without a row throws here, whereas a text without a button gives undefined and fails at the
 * click.
 */
const buttonOf = (name: string, text: string) => {
  const row = [...document.querySelectorAll('.row')].find(element => element.textContent.includes(name))!
  return [...row.querySelectorAll('button')].find(button => button.textContent.includes(text))!
}

/** Taps a button in somebody's row. */
async function tapIn(screen: Awaited<ReturnType<typeof openApp>>, name: string, text: string) {
  // The row is looked up at each tap, so no element is held that a new rendering may have
  // replaced.
  buttonOf(name, text).click()
  await screen.settle()
}

it('applies to somebody found by name, who accepts and is greeted', async () => {
  const platform = createPlatform()
  // The peer connects before the application is made, or it would not hear the notice that is
  // expected below.
  const peer = connectPeer(platform, '1301')
  // 1301 has applied to the buyer in the seeded records. With that link in place the tap would
  // offer to answer it instead of applying.
  platform.db.friends = platform.db.friends.filter(({ userId }) => userId !== '1301')
  const screen = await openApp('relationshipsNet', { as: 'buyer', platform })
  await screen.fill('请输入要搜索的个人用户呢称', '曾凡平')
  document.querySelector('form')!.requestSubmit()
  await screen.settle()
  expect([screen.route(), stored('searchFriendText')]).toEqual(['searchFriend', '曾凡平'])

  await tapIn(screen, '曾凡平', '+ 好友')
  expect(screen.app.$toast.text.value).toBe('申请成功')
  expect(screen.text()).toContain('已申请')
  expect(peer.heard).toContainEqual(expect.objectContaining({ mType: 'adbFriends', sendUserName: '林工' }))
  // The link runs from the buyer to the person found, and stays at 0 until that person accepts.
  expect(findLink(platform.db, '1001', '1301')?.status).toBe(0)
})

it('applies once, though the answer is lost', async () => {
  const screen = await openApp('searchFriend', { as: 'fresh', keys: { searchFriendText: '陈敏' } })
  // Losing the answer must not look like a failure: the user is still told that the application
  // succeeded, and the row changes as usual.
  screen.losing.push('/adbFriends/addFriends')
  await tapIn(screen, '陈敏', '+ 好友')
  expect([screen.app.$toast.text.value, screen.text()]).toEqual(['申请成功', expect.stringContaining('已申请')])
})

it.each([
  ['searchFriend', { searchFriendText: '曾凡平' }, '/usrCraftsman/querySearch'],
  ['searchConnections', { searchConnectionsSearchText: '曾凡平' }, '/usrCraftsman/queryMsgForList'],
] as const)('shows people in %s as applied to once their home has asked them', async (route, keys, search) => {
  const screen = await openApp(route, {
    as: 'buyer',
    keys,
    // `void` drops the value of the assignment, as a seed returns nothing. The filter takes away
    // what 1301 applied for, so that the home offers "+ 好友".
    seed: db => void (db.friends = db.friends.filter(({ userId }) => userId !== '1301')),
  })
  // Counted before the home is opened. The same count after going back proves that the row changed
  // without a second search.
  const searches = screen.sentTo(search).length
  await screen.tap('曾凡平')
  await screen.tap('+ 好友')
  screen.app.backPage()
  await screen.settle()
  expect([screen.route(), screen.text()]).toEqual([route, expect.stringContaining('已申请')])
  expect(screen.sentTo(search)).toHaveLength(searches)
})

it.each([
  ['refused', '+ 好友'],
  ['accepted', '好友'],
])('shows in the search, too, that an application was %s, once the home has told', async (answer, shown) => {
  // The account "fresh" is 1003 and 陈敏 is 1002, hence the link from 1003 to 1002 looked up below.
  const screen = await openApp('searchFriend', { as: 'fresh', keys: { searchFriendText: '陈敏' } })
  await tapIn(screen, '陈敏', '+ 好友')
  const { db } = screen.platform
  const application = findLink(db, '1003', '1002')!
  // The answer is written straight into the records, so the app gets no notice of it. It can learn
  // of it when the home is opened, and the search must then take it over from there.
  if (answer === 'accepted') application.status = 1
  else db.friends = db.friends.filter(each => each !== application)
  await screen.tap('陈敏')
  screen.app.backPage()
  await screen.settle()
  // The selector takes a button as well as a grey label. Spreading the texts into the array also
  // demands that there is exactly one of them.
  expect([screen.route(), ...texts('.row :is(.btn, .grey)')]).toEqual(['searchFriend', shown])
})

it('asks again for the industries that the server has refused to name', async () => {
  expectError('The server refused')
  const { app, platform, tap, text, until } = await openApp('myFriendList', {
    as: 'buyer',
    // The seed gets the platform as well, so the refusal is in place before the screen can ask for
    // anything.
    seed: (_, { delays }) =>
      void delays.push({ path: '/industryTypeFive/queryChainTypeApp', answer: { code: 0, msg: '系统繁忙' } }),
  })
  await tap('行业')
  expect(app.$toast.text.value).toBe('系统繁忙')
  // Lifts the refusal. The second tap succeeds only if the refused answer was not kept as the list
  // of industries.
  platform.delays = []
  await tap('行业')
  await until(() => text().includes('模具生产'))
})

it.each(['extendConnections', 'searchConnections'] as const)(
  'finds no strangers of any trade on %s while the server refuses to name the own one',
  async route => {
    expectError('The server refused')
    const { text, sent } = await openApp(route, {
      as: 'buyer',
      seed: (_, { delays }) => void delays.push({ path: '/y1001Usr/queryEnterpriseContact', answer: { code: 0 } }),
    })
    expect(text()).toContain('获取数据失败，点击重试')
    const searches = ['/sysContacts/querySysContacts', '/usrCraftsman/queryMsgForList']
    // Without the own trade there is nothing to exclude or prefer by, so neither search may be
    // sent at all, not merely shown empty.
    expect(sent.filter(({ path }) => searches.includes(path))).toEqual([])
  },
)

it('counts no application that nobody can answer, as its account is gone', async () => {
  // An application to the buyer from account 0, which does not exist. It has no row to accept or
  // refuse, so counting it would leave a number that the user can't clear.
  const gone = { userId: '0', firendId: '1001', friendTypeId: 0, status: 0, nickname: '' } as const
  const { app, tap } = await openApp('relationshipsNet', { as: 'buyer', seed: db => void db.friends.push(gone) })
  const [applications] = app.caches.mNum.num2
  await app.getOffLineNum()
  // Copies the number now, since opening the list may set the same counter object again. The
  // counters' own answer and the list must both agree with the rows shown.
  const { num } = applications
  await tap('待处理请求')
  expect([num, applications.num]).toEqual(Array(2).fill(texts('.row').length))
})

it('accepts an application and puts the greeting into the new conversation', async () => {
  const screen = await openApp('friendRequest', { as: 'buyer' })
  const { app, platform, settle, text, until } = screen
  const count = texts('.row').length
  expect(app.caches.mNum.num2[0].num).toBe(count)
  await tapIn(screen, '曾凡平', '接受')
  await settle()
  expect(text()).not.toContain('曾凡平')
  expect(app.caches.mNum.num2[0].num).toBe(count - 1)
  // Accepting turns the application into a friendship and adds the link in the other direction, so
  // either side finds the other.
  expect([findLink(platform.db, '1001', '1301')?.status, findLink(platform.db, '1301', '1001')?.status]).toEqual([1, 1])

  await tapIn(screen, '新用户', '接受')
  const greeted = () => app.chat.conversations('friends').filter(({ content }) => content.startsWith('很高兴认识你'))
  await until(() => greeted().length === 2)
  // The latest conversation comes first: 曾凡平 was accepted before 新用户 and is therefore listed
  // after.
  expect(greeted().map(({ uName }) => uName)).toEqual(['新用户', '曾凡平'])
})

it('greets an applicant whose acceptance was answered too late, and refuses one only once', async () => {
  const screen = await openApp('friendRequest', { as: 'buyer' })
  const { app, losing, sentTo, until, text } = screen
  // Both answers get lost. The acceptance must still lead to the greeting without being sent
  // twice, and the refusal must still remove the row without a notice.
  losing.push('/adbFriends/accessApply', '/adbFriends/refuseApply')
  await tapIn(screen, '曾凡平', '接受')
  await until(() => app.chat.conversations('friends').some(({ content }) => content.startsWith('很高兴认识你')))
  expect(text()).not.toContain('曾凡平')
  expect(sentTo('/adbFriends/accessApply')).toHaveLength(1)

  await tapIn(screen, '新用户', '拒绝')
  expect([app.$toast.text.value, text()]).toEqual(['', expect.not.stringContaining('新用户')])
})

it('greets nobody when an application is refused to be accepted', async () => {
  const screen = await openApp('friendRequest', { as: 'buyer' })
  const messages = screen.platform.db.messages.length
  // Withdraws the application behind the screen's back. The row is still shown, but the platform
  // now refuses the acceptance, so no greeting may be written and the row has to go.
  screen.platform.db.friends = screen.platform.db.friends.filter(({ userId }) => userId !== '1301')
  await tapIn(screen, '曾凡平', '接受')
  expect(screen.app.$toast.text.value).toBe('该申请已失效')
  expect(screen.platform.db.messages).toHaveLength(messages)
  expect(screen.text()).not.toContain('曾凡平')

  // Clears the notice about the first applicant, or the empty text expected at the end would say
  // nothing about the refusal.
  screen.app.$toast.close()
  screen.silent.push('/adbFriends/refuseApply')
  await tapIn(screen, '新用户', '拒绝')
  expect(findLink(screen.platform.db, '1003', '1001')).toBeUndefined()
  expect([screen.text(), screen.app.$toast.text.value]).toEqual([expect.not.stringContaining('新用户'), ''])
})

it('offers the answer to somebody who has applied already', async () => {
  const screen = await openApp('searchFriend', { as: 'buyer', keys: { searchFriendText: '曾凡平' } })
  await tapIn(screen, '曾凡平', '+ 好友')
  expect(screen.text()).toContain('对方已申请，是否跳转到处理页面？')
  await screen.tap('是')
  expect(screen.route()).toBe('friendRequest')
  // The application of the other side is to be answered, so none is sent in return.
  expect(screen.sentTo('/adbFriends/addFriends')).toEqual([])
})

/**
 * The options are spread last and replace `keys` as a whole; they aren't merged with the default
 * search for "全部".
 */
const search = (options: OpenOptions = {}) =>
  openApp('searchConnections', { as: 'buyer', keys: { searchConnectionsSearchText: '全部' }, ...options })
const quota = '/usrVipAccredit/useUsrVipAccredit'

it('takes a search back once its field is emptied, whatever the keyboard calls that key', async () => {
  const screen = await search({ keys: { searchConnectionsSearchText: '陈敏' } })
  // The form isn't submitted here: emptying the field must start the search by itself. The two
  // texts expected are the search on opening and the one for everybody.
  await screen.fill('请输入你要搜索的内容', '')
  const texts = screen.sentTo('/usrCraftsman/queryMsgForList').map(({ searchText }) => searchText)
  expect(texts).toEqual(['陈敏', ''])
})

it('takes no use of a member for somebody who is a friend or has applied', async () => {
  const screen = await search({ keys: { searchConnectionsSearchText: '陈敏' } })
  await tapIn(screen, '陈敏', '+ 好友')
  expect(screen.app.$toast.text.value).toBe('对方是你的好友')
  await screen.fill('请输入你要搜索的内容', '曾凡平')
  document.querySelector('form')!.requestSubmit()
  await screen.settle()
  await tapIn(screen, '曾凡平', '+ 好友')
  expect(screen.text()).toContain('对方已申请')
  await screen.tap('否')
  await screen.fill('请输入你要搜索的内容', '欧阳晓岚')
  document.querySelector('form')!.requestSubmit()
  await screen.settle()
  const { db } = screen.platform
  const firendId = db.people.find(({ usrName }) => usrName === '欧阳晓岚')!.craftsmanId
  // Added after the search was answered, so the row still offers "+ 好友" and the open application
  // comes to light only after the tap. Even then no use may be taken.
  db.friends.push({ userId: '1001', firendId, friendTypeId: 0, status: 0, nickname: '' })
  await tapIn(screen, '欧阳晓岚', '+ 好友')
  await screen.tap('确定')
  expect(screen.text()).toContain('已申请')
  expect(screen.sentTo(quota)).toEqual([])
})

// Each row holds the quota's code, the reason shown for it, and whether confirming leads to the
// screen for membership. Codes 0 and 3 lead there; 2 and 9 leave the user where he is.
it.each([
  [0, '你尚未开通会员,无法进行操作,是否立即开通', true],
  [2, '本月次数已用完,无法进行操作', false],
  [3, '你开通的会员已过期,无法进行操作,是否立即续费', true],
  [9, '获取信息失败', false],
])('asks for no friendship when the quota says %i', async (code, reason, leadsOn) => {
  const screen = await search()
  screen.platform.delays.push({ path: quota, answer: { code } })
  await tapIn(screen, '欧阳晓岚', '+ 好友')
  // The reason may stand in a dialog on the screen or in the toast, so the two texts are searched
  // as one.
  expect(screen.text() + screen.app.$toast.text.value).toContain(reason)
  expect(screen.sentTo('/adbFriends/addFriends')).toEqual([])
  if (leadsOn) await screen.tap('确定')
  expect(screen.route()).toBe(leadsOn ? 'myRightsAndInterests' : 'searchConnections')
})

it('shows no frozen account, and after the last batch the first again', async () => {
  const seed = (db: Db) => {
    db.frozen = db.people.slice(10, 20).map(({ craftsmanId }) => craftsmanId)
  }
  const screen = await search({ seed })
  const names = () => texts('.card:first-child .title')
  // Takes the same slice as the seed, indexes 10 to 19, and turns it into names, since cards show
  // names and `frozen` holds numbers.
  const frozen = screen.platform.db.people.slice(10, 20).map(({ usrName }) => usrName)
  const first = names()
  const batches = [first]
  // Six turns give seven batches with the first. None may be empty, and the first has to come
  // round again among the later six.
  for (let turn = 0; turn < 6; turn++) {
    document.querySelector<HTMLElement>('.next')!.click()
    await screen.settle()
    batches.push(names())
  }
  expect(batches.every(batch => batch.length > 0)).toBe(true)
  expect(batches.slice(1)).toContainEqual(first)
  expect(batches.flat().filter(name => frozen.includes(name))).toEqual([])
})

it('shows a new friend to the one who had applied', async () => {
  const { app, platform, text, until, settle } = await openApp('messageList', { as: 'buyer' })
  await until(() => text().includes('周师傅'))
  await app.push('relationshipsNet')
  await settle()
  // The buyer is the applicant and 1305 the one asked. The call below is therefore made in the
  // session of 1305, past the buyer's app, which has to learn of it by itself.
  const sides = { userId: '1001', firendId: '1305' }
  const fields = { ...sides, id: '1001-1305', friendTypeId: '0', entity: 'usrChatObjectItem' }
  platform.db.passwords['1305'] = 'set'
  const session = sessionOf(platform.db, '1305')
  await platform.call('/adbFriends/accessApply', Object.entries(fields), { session })
  // The acceptance has appended the conversation, so it is the last one. Its number is needed to
  // send the greeting into it.
  const [chat] = platform.db.chats.slice(-1)
  connectPeer(platform, '1305').send({
    action: 2,
    chatMsg: {
      selfNo: '1001',
      friendNo: '1305',
      msgId: '',
      chatNo: chat!.chatNo,
      content: { content: greeting },
      msgType: 0,
    },
  })
  app.back()
  await until(() => text().includes('莫师傅'))
})

it('finds others on a later tap when the answer about the own industry was lost', async () => {
  expectError('Failed to fetch')
  const { app, losing, settle, tap, text } = await openApp('userHelp', { as: 'buyer' })
  // The app starts on another screen so that this is set before the search screen asks for the
  // industry.
  losing.push('/y1001Usr/queryEnterpriseContact')
  await app.open('searchConnections', { SearchText: '陈敏' })
  await settle()
  expect(text()).not.toContain('为你推荐')
  // Emptied in place, because the test harness reads this very array.
  losing.length = 0
  await tap('获取数据失败，点击重试')
  expect(text()).toContain('为你推荐')
})

it('counts no applicant who was answered while the counters were on their way', async () => {
  const { app, platform } = await openApp('my', { as: 'friend' })
  const [applications] = app.caches.mNum.num2
  const { call } = platform
  // Holds back one answer to force the order: the counters are worked out while the applicant is
  // still there, he is then refused, and the outdated number arrives last. It must not overwrite
  // the newer count of 0.
  platform.call = async (...asked) => {
    const late = await call(...asked)
    // Put back before the calls below, which would otherwise come through this function again and
    // never end.
    platform.call = call
    const [applicant] = (await readApplicants(app))!
    await refuseApplicant(app, applicant!)
    await readApplicants(app)
    return late
  }
  await app.getOffLineNum()
  expect(applications.num).toBe(0)
})
