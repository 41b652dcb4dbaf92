/*
 * Drives the screens for phone contacts, blocked people, visitors and sending a card to a friend,
 * each against a local platform that lives in the test. A test opens a screen with openApp, acts
 * on it by taps, input and form submits, and waits with until or settle before it reads titles,
 * toasts, the route or the calls that reached the platform. Delays, refusals and lost answers have
 * to be put in before the step that meets them, and an error that the app will log is announced
 * with expectError beforehand.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import type { PhoneContact } from '@/phone/phone'
import { createPlatform } from '../../local-platform/createPlatform'
import { watchFrames } from '../../tests/chatPeer'
import { expectError } from '../../tests/console'
import { goToMidMonth } from '../../tests/midMonth'
import { openApp, stored, type OpenOptions } from '../../tests/openApp'

/**
 * Reads the whole document anew at each call, in document order, so a comparison with toEqual
 * checks the order and number of entries as well as their text.
 */
const texts = (selector: string) => [...document.querySelectorAll(selector)].map(element => element.textContent.trim())
const lookUp = '/adbFriends/queryAddressBook'

/**
 * The start keeps two batches apart: strangers(4, 50) gives 客户50 to 客户53, the first with the
 * number 13900000050. Padding to eight digits after 139 makes each number eleven digits long.
 */
const strangers = (count: number, from = 0): PhoneContact[] =>
  Array.from({ length: count }, (_, index) => ({
    name: `客户${from + index}`,
    numbers: [`139${String(from + index).padStart(8, '0')}`],
  }))
/** Friends of 1001, whom the list doesn't show. */
const friends = (platform: ReturnType<typeof createPlatform>) =>
  platform.db.people
    .filter(({ craftsmanId }) => craftsmanId.startsWith('12'))
    .map(({ usrName, usrTel }) => ({ name: usrName, numbers: [usrTel] }))

it('goes through the whole address book, also past contacts that are friends', async () => {
  const platform = createPlatform()
  const contacts = [...strangers(3), ...friends(platform), ...strangers(4, 50)]
  const { sentTo, text, until } = await openApp('connectionsMyContacts', { as: 'buyer', platform, phone: { contacts } })
  // 客户53 is the very last contact and stands behind the friends, so its appearance shows that the
  // look-ups went on without any scrolling.
  await until(() => text().includes('客户53'))
  expect(texts('.title')).toEqual([...strangers(3), ...strangers(4, 50)].map(({ name }) => name))
  // Splitting at the semicolon and taking one off counts the semicolons: the address book went out
  // in two calls, with 10 and then 9 of them.
  expect(sentTo(lookUp).map(({ addressBook }) => String(addressBook).split(';').length - 1)).toEqual([10, 9])
  expect(text()).toContain('我是有底线的')
})

it('leaves no contact out when an answer is lost on the way to a full page', async () => {
  const platform = createPlatform()
  const { call } = platform
  let count = 0
  // The count rises only for look-ups, because the path is compared first. The second look-up is
  // rejected as a lost connection would be, and the third one, made by the retry, goes through
  // again.
  platform.call = (path, ...rest) =>
    path === lookUp && ++count === 2 ? Promise.reject(new TypeError('Failed to fetch')) : call(path, ...rest)
  expectError('Failed to fetch')
  // Nine strangers and one friend fill the first ten places, and the friend isn't shown. The four
  // strangers after them therefore depend on a later look-up, which is the one that gets lost.
  const contacts = [...strangers(9), friends(platform)[0]!, ...strangers(4, 50)]
  const { tap } = await openApp('connectionsMyContacts', { as: 'buyer', platform, phone: { contacts } })
  await tap('获取数据失败，点击重试')
  expect(texts('.title')).toEqual([...strangers(9), ...strangers(4, 50)].map(({ name }) => name))
})

it('leaves no contact out when a friendship is asked for while the next ones are on their way', async () => {
  const contacts = [{ name: '莫', numbers: ['13800001306'] }, ...strangers(24)]
  const { platform, tap, text, until } = await openApp('connectionsMyContacts', { as: 'buyer', phone: { contacts } })
  // With 莫 in front, 客户8 is the tenth contact.
  await until(() => text().includes('客户8'))
  // Holds back the next look-up for half a second, once, so that the tap on the friendship button
  // falls between its question and its answer.
  platform.delays.push({ path: lookUp, ms: 500, times: 1 })
  const height = vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(700)
  // The height is replaced on a prototype that all elements share, so it is restored even if an
  // expectation fails; later tests would otherwise measure 700 too.
  onTestFinished(() => height.mockRestore())
  document.querySelector('.scroll')!.dispatchEvent(new Event('scroll'))
  await tap('+ 好友')
  await until(() => text().includes('客户23'))
  // Compares the full list of 25 names, which would expose a contact that was skipped as well as
  // one that was listed twice.
  expect(texts('.title')).toEqual(contacts.map(({ name }) => name))
})

it('asks members for their friendship and invites others by SMS', async () => {
  const contacts = [
    { name: '莫', numbers: ['13800001306'] },
    { name: '客户(老)', numbers: ['13900000001'] },
  ]
  const { tap, text, app, phone, until, fill, settle } = await openApp('connectionsMyContacts', {
    as: 'buyer',
    phone: { contacts },
  })
  await until(() => text().includes('客户'))
  await tap('+ 好友')
  expect(app.$toast.text.value).toBe('申请加好友成功！')
  expect(text()).toContain('已申请')
  await tap('邀 请')
  // The log is joined into one text, so the m flag is needed for the pattern to match at the start
  // of a line that isn't the first.
  expect(phone.log.join('\n')).toMatch(/^SMS to 13900000001: 您的好友林工邀请你加入【Talvique】/m)

  // An open bracket alone would be an invalid regular expression, and the blank after it isn't in
  // the name. Finding 客户(老) shows that the input is trimmed and matched as plain text.
  await fill('请输入要搜索的联系人名称', '( ')
  document.querySelector('form')!.requestSubmit()
  await settle()
  expect(texts('.title')).toEqual(['客户(老)'])
  await fill('请输入要搜索的联系人名称', '没有')
  document.querySelector('form')!.requestSubmit()
  await settle()
  // The s flag lets the dot run over line breaks that may stand between the two notices.
  expect(text()).toMatch(/暂无相关数据.*没有查到更多结果/s)
})

it('says why an application was refused, instead of that it was sent', async () => {
  expectError('The server refused')
  const phone = { contacts: [{ name: '莫', numbers: ['13800001306'] }] }
  const { app, platform, tap, text, until } = await openApp('connectionsMyContacts', { as: 'buyer', phone })
  await until(() => text().includes('+ 好友'))
  // Queued after the list has loaded and before the tap, so that the refusal meets the application
  // itself.
  platform.delays.push({ path: '/adbFriends/addAddressBookFriends', answer: { code: 0, msg: '系统繁忙' } })
  await tap('+ 好友')
  expect([app.$toast.text.value, text()]).toEqual(['系统繁忙', expect.not.stringContaining('已申请')])
})

// The second case has a contact, but with a landline number only, and still counts as an empty
// address book.
it.each([
  ['unreadable' as const, '获取通讯录失败！'],
  [[{ name: '座机', numbers: ['0769-85330001'] }], '手机通讯录为空！'],
])('says so when the phone has no contacts to show', async (contacts, notice) => {
  if (contacts === 'unreadable') expectError('No address book')
  const { app, text, until } = await openApp('connectionsMyContacts', { as: 'buyer', phone: { contacts } })
  // The notice may stand on the page or in a toast, so both texts are joined before the search.
  await until(() => (text() + app.$toast.text.value).includes(notice))
})

it('files blocked people under their letters and finds them by a plain part of their names', async () => {
  const { fill, settle, text, tap, route, app, sentTo } = await openApp('myBlackList', { as: 'buyer' })
  // The sign # comes before the letters; 3D打印小黄, whose name begins with a digit, is among the
  // blocked people.
  expect(texts('h2').slice(0, 3)).toEqual(['#', 'A', 'C'])
  async function search(name: string) {
    await fill('搜索', name)
    document.querySelector('form')!.requestSubmit()
    await settle()
  }
  // Each search tests one rule: capitals don't matter, a blank at the end is dropped, and a
  // bracket is an ordinary character. The last one finds nobody, which brings a toast and leaves
  // people listed instead of an empty page.
  await search('andy')
  expect(texts('.title')).toEqual(['Andy 陈 模具出口'])
  await search('cnc ')
  expect(texts('.title')).toEqual(['阿强 CNC编程'])
  await search('(')
  expect(app.$toast.text.value).toBe('没有查到记录')
  expect(text()).toContain('3D打印小黄')

  await tap('3D打印小黄')
  expect([route(), stored('pFriendIndexId')]).toEqual(['pFriendIndex', '1313'])
  // Stands in for a change made on the friend's page. On the way back the list sees the mark, asks
  // the platform a second time and sets the mark to 0, so that one change causes one reload.
  app.storage.set('myBlackListUpdate', 1)
  app.back()
  await settle()
  expect([sentTo('/usrBlackList/query').length, stored('myBlackListUpdate')]).toEqual([2, '0'])
})

it('lists blocked people, though one has no name', async () => {
  // The first row has no name at all. It must be filed under #, and the search for 强 must pass
  // over it without failing.
  const rows = [{ craftsmanId: '1' }, { craftsmanId: '2', usrName: '阿强' }]
  const { fill, settle } = await openApp('myBlackList', {
    as: 'buyer',
    seed: (_, { delays }) => void delays.push({ path: '/usrBlackList/query', answer: { code: 1, rows } }),
  })
  expect(texts('h2')).toEqual(['#', 'A'])
  await fill('搜索', '强')
  document.querySelector('form')!.requestSubmit()
  await settle()
  expect(texts('.title')).toEqual(['阿强'])
})

it('lists visitors by kind, and lets those of the own kind be answered', async () => {
  // Has to come before the app opens, since the date in the first query is compared with
  // 2026-05-15.
  goToMidMonth()
  const { sentTo, tap, text, route, app, settle } = await openApp('browseDetails', {
    as: 'buyer',
    keys: { browseDetailsType: 1 },
  })
  expect(sentTo('/usrCraftsmanBrowse/query')).toEqual([
    { craftsmanId: '1001', browseDate: '2026-05-15', viewType: '1', page: '1' },
  ])
  expect(text()).toContain('点击对话')
  await tap('企业')
  expect(text()).not.toContain('点击对话')
  await tap('个人')
  const visitors = texts('.title')
  const isFriend = (name: string) => app.chat.conversations('friends').some(({ uName }) => uName === name)
  // The same name may occur more than once, so the search also demands that no conversation with a
  // friend bears it. The index found among the titles is then used for the reply buttons, which
  // relies on one button per title in the same order.
  const stranger = visitors.findIndex(name => name === '傅明远' && !isFriend(name))
  document.querySelectorAll<HTMLElement>('.reply')[stranger]!.click()
  await settle()
  expect(text()).toContain('你还不是对方的好友，是否重新发送好友请求？')
  await tap('是')
  expect(app.$toast.text.value).toBe('申请成功')
  expect(sentTo('/durazadCommon/messageService')).toMatchObject([{ menuNo: 'app039', craftsmanNo: '1306' }])
  expect(route()).toBe('browseDetails')
})

it('lists no visitor whose account is gone', async () => {
  // This row has a visitor's number but no usrCraftsman record, which is how an account that is
  // gone shows up. The second row has the record and is the one that must remain.
  const gone = { id: '1', userId: '9', browseDate: 1_700_000_000_000 }
  const usrCraftsman = { craftsmanId: '1002', usrName: '陈敏' }
  const answer = { code: 1, rows: [gone, { ...gone, id: '2', userId: '1002', userName: '陈敏', usrCraftsman }] }
  await openApp('browseDetails', {
    as: 'buyer',
    seed: (_, { delays }) => void delays.push({ path: '/usrCraftsmanBrowse/query', answer }),
  })
  expect(texts('.title')).toEqual(['陈敏'])
})

const card = { recommendType: 1, recommendMyfriendListFType: 1, recommendMyfriendListFId: '2101' }
/**
 * Opens the friend list first and pushes the card screen on top of it, so that there is a screen
 * to return to after sending. The frames are watched from before the start, and sent filters them
 * when it is called, so it sees what has gone out up to that moment.
 */
async function openCards(keys: OpenOptions['keys']) {
  const platform = createPlatform()
  const frames = watchFrames(platform)
  const screen = await openApp('myFriendList', { as: 'buyer', platform, keys })
  await screen.app.push('recommendMyfriendList')
  await screen.until(() => screen.text().includes('周师傅'))
  return { ...screen, sent: () => frames.filter(({ action }) => action === 2).map(({ chatMsg }) => chatMsg) }
}

it('finds the friends of a name to send a card to', async () => {
  const { fill, settle } = await openCards(card)
  await fill('请输入要搜索的好友名称', '周')
  document.querySelector('form')!.requestSubmit()
  await settle()
  expect(texts('.title')).toEqual(['周师傅', '周婷'])
})

it('sends a card to a friend, in the chat that they have', async () => {
  const keys = { ...card, recommendMyfriendListFName: '恒立', recommendMyfriendListFImg: 'mark-3.svg' }
  const { tap, sent, app, route, settle } = await openCards(keys)
  await tap('周师傅')
  await tap('确定')
  await settle()
  expect(route()).toBe('myFriendList')
  expect(app.$toast.text.value).toBe('发送成功')
  const { img_url_126 } = app._const
  expect(sent()).toMatchObject([
    {
      friendNo: '1101',
      msgType: 11,
      content: { usrNo: '2101', usrName: '恒立', usrType: '1', note: '企业名片', usrImg: `${img_url_126}mark-3.svg` },
    },
  ])
  expect(app.chat.conversations('friends')[0]).toMatchObject({ uName: '周师傅', content: '[名片]' })
})

/**
 * Taken from a platform of its own while the module loads, because the cases below need the number
 * before any test runs. It fits the platform of the test as long as new platforms are filled with
 * the same numbers.
 */
const takenCard = createPlatform().db.holdings.find(({ owner, vipType }) => owner === '1101' && vipType === 2)!.vipId
it.each([
  [{ recommendType: 3, recommendMyfriendListContent: '{"usrNo":"1001"}' }, '该好友已经业务员或团员，无法进行邀请'],
  [{ recommendType: 4, recommendMyfriendListContent: `{"vipId":"${takenCard}"}` }, '该好友已领取过该卡，无法重复领取'],
  [{ recommendType: -1, recommendMyfriendListContent: '' }, ''],
])('sends nothing that the friend has or that is nothing', async (keys, notice) => {
  const { tap, sent, app, route } = await openCards(keys)
  await tap('周师傅')
  await tap('确定')
  expect(app.$toast.text.value).toBe(notice)
  // The frames must be empty and the screen unchanged, so a refused card neither reaches the
  // friend nor closes the choice.
  expect([sent(), route()]).toEqual([[], 'recommendMyfriendList'])
})
