/*
 * Drives the feed as a user would: each test opens a route of the app on a simulated platform,
 * taps through the page, then checks the cards and texts shown, the requests sent or the rows in
 * `platform.db`. Posts are found by a piece of their seeded text. Troubles are queued in `delays`
 * and `losing` before the tap that is to meet them, and an error that this brings to the console
 * is announced with `expectError`. The buyer is account 1001; the other author used here is 1205.
 */
import { expect, it, test, vi } from 'vitest'
import type { Db } from '../../local-platform/platform'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'
import type { FeedState } from '../homepages/feeds'

const isListed = (text: string) =>
  [...document.querySelectorAll('.post-card')].some(card => card.textContent.includes(text))
const cardOf = (text: string) =>
  [...document.querySelectorAll<HTMLElement>('.post-card')].find(card => card.textContent.includes(text))!

/**
 * A label must equal the `aria-label` or be part of the button's text. In spite of the `!` the
 * result is undefined when nothing matches, which the test of a guest's rights relies on.
 */
const controlIn = (area: ParentNode, label: string) =>
  [...area.querySelectorAll('button')].find(
    each => each.getAttribute('aria-label') === label || each.textContent.includes(label),
  )!

/** Taps a control of one post. */
async function tapIn(screen: Awaited<ReturnType<typeof openApp>>, text: string, label: string) {
  controlIn(cardOf(text), label).click()
  await screen.settle()
}

it('shows a like, a comment and a deletion wherever the post is shown', async () => {
  const screen = await openApp('circlesCenter', { as: 'buyer' })
  const [mine] = screen.platform.db.posts.filter(({ no }) => no === '1001')
  const text = '齿轮模今天交样'
  await tapIn(screen, text, '点赞')
  expect(cardOf(text).textContent).toContain('34')

  await screen.app.open('dynamicDetail', { Id: mine!.id })
  await screen.settle()
  // The like was given on the card in the list, so a pressed button here proves that the state
  // follows the post and not the page.
  expect(controlIn(document, '点赞').getAttribute('aria-pressed')).toBe('true')
  await screen.tap('写评论...')
  await screen.fill('评论内容', '第二套什么时候开？')
  await screen.tap('评论')
  const author = document.querySelector<HTMLElement>('.comment-row [aria-label="刘志强"]')!
  expect(author).toBeTruthy()
  // The first press closes the field.
  screen.app.backPage()
  screen.app.backPage()
  await screen.settle()
  expect(controlIn(cardOf(text), '评论').textContent).toContain('4')

  await screen.app.open('dynamicDetail', { Id: mine!.id })
  await screen.settle()
  expectError('500')
  const detail = '/adbfriends/searchFriendsArticlesDetails'
  // The first try fails twice over: the deletion answers with 500, and the read that could tell
  // whether the post is still there is refused. With nothing known, no success may be told.
  // `times: 1` uses up both, so that they don't disturb the second try.
  screen.platform.delays.push(
    { path: '/adbArticle/delete', status: 500, times: 1 },
    { path: detail, answer: { code: 0, msg: '系统繁忙' }, times: 1 },
  )
  await screen.tap('删除')
  await screen.tap('是')
  expect(screen.text()).not.toContain('已删除')
  // This time the server deletes the post but its answer is lost. The post can no longer be read,
  // and that has to count as a deletion.
  screen.losing.push('/adbArticle/delete')
  await screen.tap('删除')
  await screen.tap('是')
  expect(screen.route()).toBe('circlesCenter')
  expect(screen.text()).toContain('已删除')
  expect(isListed(text)).toBe(false)
})

it('shows the picture that its user has now beside the way to a new post', async () => {
  const { app, tap, settle } = await openApp('circlesCenter', { as: 'buyer' })
  await tap('动态')
  await app.push('helpCenter')
  // The picture changes while another page lies over the feed, so the bar must take the new one on
  // return instead of keeping what it drew first.
  app.storage.set('headImg', 'new.svg')
  app.back()
  await settle()
  expect(document.querySelector<HTMLImageElement>('.create-bar img')!.src).toContain('new.svg')
})

it('lets no guest delete the post of an account that is gone', async () => {
  const screen = await openApp('circlesCenter')
  const { id } = screen.platform.db.posts[0]!
  const path = '/adbfriends/searchFriendsArticlesDetails'
  const post = await screen.app.post(path, { id })
  // A copy of the true answer with both accounts taken out. A guest has no account either, and a
  // check that merely compared two absent values would take the guest for the author.
  screen.platform.delays.push({ path, answer: { ...Object(post), usrCompany: null, usrCraftsman: null } })
  await screen.app.open('dynamicDetail', { Id: id })
  await screen.settle()
  // Proves that the post is drawn at all; without it, a missing button would also fit an empty
  // page.
  expect(document.querySelector('.post-card.whole')).not.toBeNull()
  expect(controlIn(document, '删除')).toBeUndefined()
})

it('shows a post that is written anew after its deletion', async () => {
  const screen = await openApp('circlesCenter', { as: 'buyer' })
  async function publish(text: string) {
    await screen.app.push('createDynamicContent')
    await screen.settle()
    await screen.fill('动态内容', text)
    await screen.tap('发布')
  }
  await publish('今天式模')
  // The newest post stands first in the table, so index 0 is the one just published.
  await screen.app.open('dynamicDetail', { Id: screen.platform.db.posts[0]!.id })
  await screen.settle()
  await screen.tap('删除')
  await screen.tap('是')
  await publish('今天试模')
  // The texts differ in one character, 式 and 试. The mark of a deletion belongs to the id of the
  // first post and must not hide the second.
  expect([isListed('今天式模'), isListed('今天试模')]).toEqual([false, true])
})

it('likes a post once, however often it is tapped meanwhile', async () => {
  const screen = await openApp('myActionOne', { as: 'buyer' })
  const like = controlIn(cardOf('齿轮模今天交样'), '点赞')
  // Both clicks come before anything settles, so the second meets the first request still under
  // way. `tapIn` would wait in between and miss the case.
  like.click()
  like.click()
  await screen.settle()
  expect(screen.text()).toContain('你点的太快了')
  expect(screen.sentTo('/adbArticle/thumbs')).toHaveLength(1)
})

it('shows nothing of somebody who has blocked the reader', async () => {
  const seed = (db: Db) => void db.blocked.push({ userId: '1205', craftsmanId: '1001' })
  await openApp('circlesCenter', { as: 'buyer', seed })
  // The second value guards the first: in a feed that failed to load, the blocked author's post
  // would be missing as well.
  expect([isListed('遥控器外壳模'), document.querySelector('.post-card') !== null]).toEqual([false, true])
})

it('keeps a post that the server refuses to delete', async () => {
  const screen = await openApp('myActionOne', { as: 'buyer' })
  // Code 0 is a refusal, and its message is empty, so the words looked for below are the ones
  // `deletePost` shows itself.
  screen.platform.delays.push({ path: '/adbArticle/delete', answer: { code: 0, msg: '' } })
  await tapIn(screen, '齿轮模今天交样', '删除')
  await screen.tap('是')
  expect(screen.text()).toContain('删除失败')
  expect(isListed('齿轮模今天交样')).toBe(true)
})

test.each<[FeedState, FeedState]>([
  [0, 0],
  [1, 2],
  [2, 2],
  [3, 0],
])('hiding an author turns the state %d into %d', async (before, after) => {
  const screen = await openApp('circlesCenter', {
    as: 'buyer',
    // The feed was read before the author chose.
    seed: db => void (db.feedStates['1001-1205'] = 1),
  })
  // The state changes on the server after the feed was read with 1. Worked out from that old 1,
  // the new state would be 2 in each row; the rows that end in 0 catch this.
  screen.platform.db.feedStates['1001-1205'] = before
  cardOf('遥控器外壳模').querySelector<HTMLElement>('[aria-label=更多]')!.click()
  screen.phone.tap('不看他/她的动态')
  await screen.settle()
  await screen.tap('确定')
  expect(screen.platform.db.feedStates['1001-1205']).toBe(after)
  expect(isListed('遥控器外壳模')).toBe(false)
})

it('shows guests what is on, and asks them to sign in for all else', async () => {
  const screen = await openApp('circlesCenter')
  // A guest goes out as the text 'null' with an empty company number. Matching against an array of
  // one also demands that the feed was asked for just once.
  expect(screen.sentTo('/adbexplore/searchExploreArticles')).toMatchObject([{ craftsmanId: 'null', companyNo: '' }])
  // `takePost` reads the user's own like only when somebody is signed in.
  expect(screen.sentTo('/adbArticle/isThumbs')).toEqual([])
  for (const label of ['动态', '点赞']) {
    await screen.tap(label)
    // The question is cancelled in each round, or it would still be open when the next label is
    // tapped.
    expect(screen.text()).toContain('你尚未登录')
    await screen.tap('取消')
  }
})

it('opens a red envelope after ten seconds, once', async () => {
  const screen = await openApp('circlesCenter', { as: 'buyer' })
  await tapIn(screen, '遥控器外壳模', '红包')
  await screen.tap('10s倒计时')
  expect(screen.text()).toContain('还需等待10秒打开')

  const start = Date.now()
  // Moves the clock ten seconds ahead at once instead of waiting them out; `until` then gives the
  // countdown time to notice. The true clock returns before the envelope is opened.
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => start + 10_000)
  await screen.until(() => screen.text().includes('立即打开'))
  clock.mockRestore()
  // The server hands out the money but the answer is lost. After `pop` the second tap gets through
  // and is told that the envelope was taken already, and the table holds 1001 once, not twice.
  screen.losing.push('/usrRedEnvelope/receiveRedPackage')
  expectError('Failed to fetch')
  await screen.tap('立即打开')
  screen.losing.pop()
  await screen.tap('立即打开')
  const { taken } = screen.platform.db.envelopes.find(({ owner }) => owner === '1205')!
  expect(taken.map(({ no }) => no)).toEqual(['1001'])
  expect(screen.text()).toContain('你已领取过该红包')
})

it('tells of the points for a sign-in once', async () => {
  const screen = await openApp('circlesCenter', { as: 'buyer', keys: { appIsLogin: 'F', appGiveAwayIntegral: 5 } })
  expect(screen.text()).toContain('恭喜你本次登录获得5积分')
  // The stored flag has gone from 'F' to '0', so the next start doesn't find the 'F' that brought
  // the message.
  expect(localStorage.getItem('appIsLogin')).toBe('0')
})

it('shows a post that the server has refused to show at first', async () => {
  const screen = await openApp('circlesCenter', { as: 'buyer' })
  const answer = { code: 0, msg: '系统繁忙' }
  screen.platform.delays.push({ path: '/adbfriends/searchFriendsArticlesDetails', answer, times: 1 })
  expectError('系统繁忙')
  await tapIn(screen, '遥控器外壳模', '评论')
  // A refused read is no proof of a deletion: the page has to offer another try, which succeeds
  // because the refusal holds once.
  expect(screen.text()).not.toContain('该信息已被删除')
  await screen.tap('获取数据失败，点击重试')
  expect(document.querySelector('.post-card.whole')!.textContent).toContain('遥控器外壳模')
  screen.phone.pressBack()
  await screen.settle()
  // The failed read must not have marked the post as gone, which would drop it from the list.
  expect(isListed('遥控器外壳模')).toBe(true)
})
