/*
 * Drives comments, replies, likes and follows through an app opened against a local platform,
 * whose records in `db` the tests seed, change and compare with what the screen shows. `delays`
 * gives prepared, late or failing answers for a path, and a path in `losing` is carried out by the
 * platform while its answer gets lost. `sentTo` lists what was requested, which tells a repeated
 * request from a repeated tap. Errors that a step will cause are announced by `expectError` before
 * it.
 */
import { expect, it, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { addComment, countComments } from '../../local-platform/records/comments/comments'
import type { Db } from '../../local-platform/platform'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'
import type { Topic } from './calls'
import { commentCount } from './count'
import { openThread } from './threads'

const save = '/yUsr1007/articleContentItemSave'

// The number sent is that of the article, 902, not that of the comment whose replies are on the
// screen.
it('shows one comment with all its replies, and adds to them under the same record', async () => {
  const screen = await openApp('chainNewsDetail', { as: 'buyer', keys: { chainNewsDetailId: 902 } })
  await screen.tap('查看余下2条评论')
  expect(screen.route()).toBe('oneReplyDetail')
  expect(screen.text()).toContain('最怕水垢')
  expect(screen.text()).toContain('铝件要小心')
  await screen.fill('评论内容', '多谢，记下了')
  await screen.tap('返回')
  expect(screen.text()).toContain('填写的内容尚未提交')
  await screen.tap('继续填写')
  // The platform stores the reply but its answer is lost, so the screen has to find out by itself
  // that it arrived.
  screen.losing.push(save)
  await screen.tap('评论')
  expect(screen.sentTo(save)).toMatchObject([{ entityName: 'portalNews', shareId: '902', fromName: '陈志远' }])
  // The new reply stands before the older one; the `s` flag lets the dot run across line breaks.
  expect(screen.text()).toMatch(/多谢，记下了.*弱酸浓度/s)
  screen.app.backPage()
  await screen.settle()
  expect(screen.text()).toContain('林工：多谢，记下了')
})

// The text belongs to the article: it is absent among the replies to a comment, is back on return,
// and goes once the user confirms that he leaves.
it('keeps a typed comment while another screen is opened over its record', async () => {
  const screen = await openApp('chainNewsDetail', { as: 'buyer', keys: { chainNewsDetailId: 902 } })
  const { tap, text, settle, app } = screen
  await tap('快来说出你此刻的想法吧...')
  await screen.fill('评论内容', '酸洗以后要中和')
  app.pressBackKey()
  await tap('查看余下2条评论')
  expect(text()).not.toContain('酸洗以后要中和')
  await tap('返回')
  expect(text()).toContain('酸洗以后要中和')
  await tap('返回')
  await tap('离开')
  await app.open('chainNewsDetail', { Id: '902' })
  await settle()
  expect(text()).not.toContain('酸洗以后要中和')
})

// Four replies leave 1 behind the button, as three stand beside the comment. A fifth makes it 2.
it('shows the reply that was written beside a comment among all its replies, too', async () => {
  const { app, platform, tap, fill, settle, text, sentTo } = await openApp('my', { as: 'buyer' })
  const { db } = platform
  const shareId = String(db.posts[0]!.id)
  db.comments.adbArticle = []
  const comment = { shareId, parentId: '-1', no: '2001', content: '欢迎来看样件', reDate: Date.now() }
  const parentId = addComment(db, 'adbArticle', comment)
  for (let at = 0; at < 4; at++) addComment(db, 'adbArticle', { ...comment, parentId })
  await app.open('dynamicDetail', { Id: shareId })
  await settle()
  for (let visit = 0; visit < 2; visit++) {
    await tap('查看余下1条评论')
    await tap('返回')
  }
  // Nothing was said between the two visits, so the second one does without a request. What was
  // kept then must not hide the reply written below.
  expect(sentTo('/yUsr1007/selectTxShareContentItem')).toHaveLength(1)
  await tap('写评论...')
  await fill('评论内容', '周五到')
  app.pressBackKey()
  // The typed text stays while this button turns it from the post to the comment. That is why
  // sending it later raises the remaining replies from 1 to 2.
  await tap('回复')
  app.pressBackKey()
  await tap('查看余下1条评论')
  await tap('返回')
  await tap('周五到')
  await tap('评论')
  await tap('查看余下2条评论')
  expect(text()).toContain('周五到')
})

// Just the beginning of the second button's words is given, because the number after it changes
// with the replies.
it.each(['全部评论', '查看余下'])('shows what others have said since it was open before: %s', async button => {
  const { platform, tap, text } = await openApp('chainNewsDetail', { as: 'buyer', keys: { chainNewsDetailId: 902 } })
  await tap(button)
  const news = { shareId: '902', no: '1002', content: '刚试过，管用', reDate: Date.now() }
  const { id } = platform.db.comments.portalNews!.find(({ content }) => content.includes('最怕水垢'))!
  // Goes straight into the records, unknown to the app: once on the article itself and once under
  // the comment, so that either button leads to something new.
  for (const parentId of ['-1', id]) addComment(platform.db, 'portalNews', { ...news, parentId })
  await tap('返回')
  await tap(button)
  expect(text()).toContain('刚试过，管用')
})

/** More comments on a post than a page of them holds. */
function seedTwelve(db: Db) {
  // Adds 12 first and 1 last, which puts 样件12 at the very end of the list, behind the first page.
  const shareId = String(db.posts[0]!.id)
  db.comments.adbArticle = []
  for (let at = 12; at > 0; at--) {
    addComment(db, 'adbArticle', { shareId, parentId: '-1', no: '2001', content: `样件${at}`, reDate: 0 })
  }
  return shareId
}

/**
 * Feigns a visible height of 900 before the event, so that the list takes itself for scrolled to
 * its end and loads the next page.
 */
function scrollDown() {
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(900)
  document.querySelector('.all-comments')!.dispatchEvent(new Event('scroll'))
}

it('lists all comments, also behind a page that lacks some', async () => {
  const { app, platform, settle, text } = await openApp('my', { as: 'buyer' })
  const shareId = seedTwelve(platform.db)
  const path = '/yUsr1007/queryConment'
  const { rows, ...answer } = await app.post(path, { entityName: 'adbArticle', shareId, page: 1 })
  // The first page arrives one row short, a single time. A list that took a short page for the
  // last one would stop here and miss 样件12.
  platform.delays.push({ path, answer: { ...answer, rows: rows!.slice(1) }, times: 1 })
  await app.open('replyList', { shareId })
  await settle()
  scrollDown()
  await settle()
  expect(text()).toContain('样件12')
})

it('takes a comment off all comments, however far down, that was deleted while it is answered', async () => {
  const { app, platform, settle, tap, fill, text } = await openApp('my', { as: 'buyer' })
  const shareId = seedTwelve(platform.db)
  await app.open('replyList', { shareId })
  await settle()
  scrollDown()
  await settle()
  // The last row is 样件12, which came with a later page; the answer is addressed to it before its
  // record is removed below.
  document.querySelector<HTMLElement>('.comment-row:last-of-type .who button')!.click()
  await settle()
  await fill('评论内容', '多久换一次水？')
  platform.db.comments.adbArticle = platform.db.comments.adbArticle!.filter(({ content }) => content !== '样件12')
  await tap('评论')
  expect(text()).not.toContain('样件12')
})

it('drops a reply for good that was left unsent in a list of comments', async () => {
  const { app, platform, tap, fill, settle, text, route } = await openApp('my', { as: 'buyer' })
  const shareId = String(platform.db.posts[0]!.id)
  const open = async () => {
    await app.open('replyList', { shareId })
    await settle()
  }
  await open()
  await tap('回复')
  await fill('评论内容', '酸洗以后')
  app.pressBackKey()
  await tap('返回')
  expect(text()).toContain('填写的内容尚未提交')
  await tap('离开')
  await open()
  // Going back without a question, straight to the first screen, proves that no unsent text was
  // left over from the visit before.
  await tap('返回')
  expect(route()).toBe('my')
})

it('knows a comment whose answer was lost on the next visit, too', async () => {
  const screen = await openApp('chainNewsDetail', { as: 'buyer', keys: { chainNewsDetailId: 909 } })
  const write = async () => {
    await screen.tap('快来说出你此刻的想法吧...')
    await screen.fill('评论内容', '哪条街？')
    await screen.tap('评论')
  }
  screen.losing.push(save)
  expectError('Failed to fetch')
  // The list of comments fails once as well, so right after the loss the app cannot tell whether
  // the comment arrived.
  screen.platform.delays.push({ path: '/yUsr1007/queryConment', status: 500, times: 1 })
  await write()
  expect(screen.text()).not.toContain('评论成功')
  screen.app.backPage()
  await screen.settle()
  await screen.app.open('chainNewsDetail', { Id: '909' })
  await screen.settle()
  await write()
  // The second attempt with the same text finds the stored comment and reports success without
  // sending it again.
  expect(screen.sentTo(save)).toHaveLength(1)
  expect(screen.text()).toContain('评论成功')
})

it('finds a lost comment also where the phone is behind the server by its clock', async () => {
  const screen = await openApp('chainNewsDetail', { as: 'buyer', keys: { chainNewsDetailId: 909 } })
  await screen.tap('快来说出你此刻的想法吧...')
  await screen.fill('评论内容', '哪条街？')
  screen.losing.push(save)
  expectError('Failed to fetch')
  // The server's time is 600,000 ms, ten minutes, ahead of the phone's. A search for the lost
  // comment by the phone's own clock could miss it.
  screen.platform.delays.push({ path: '/userOrder/queryCurrentTime', answer: Date.now() + 600_000 })
  await screen.tap('评论')
  expect(screen.text()).toContain('评论成功')
})

it('sends the first comment on a record again that has never arrived', async () => {
  const screen = await openApp('chainNewsDetail', { as: 'buyer', keys: { chainNewsDetailId: 909 } })
  await screen.tap('快来说出你此刻的想法吧...')
  await screen.fill('评论内容', '哪条街？')
  // The save fails before anything is stored. Code 0 with null rows has no words of refusal, so
  // `commentsIn` reads it as an empty list: the comment is known to be missing, and the second tap
  // may send it again.
  screen.platform.delays.push(
    { path: save, status: 500, times: 1 },
    { path: '/yUsr1007/queryConment', answer: { code: 0, rows: null }, times: 2 },
  )
  await screen.tap('评论')
  await screen.tap('评论')
  expect(screen.sentTo(save)).toHaveLength(2)
  expect(screen.text()).toContain('评论成功')
})

it('takes a comment off the page that was deleted while it is answered, and keeps the answer', async () => {
  const screen = await openApp('chainNewsDetail', { as: 'buyer', keys: { chainNewsDetailId: 902 } })
  const [row] = document.querySelectorAll('.comment-row')
  row!.querySelector<HTMLElement>('.who button')!.click()
  await screen.settle()
  await screen.fill('评论内容', '多久换一次水？')
  const { comments } = screen.platform.db
  // The row's text, rendered before, still contains the content of its record; this drops exactly
  // the comment being answered.
  comments.portalNews = comments.portalNews!.filter(({ content }) => !row!.textContent.includes(content))
  await screen.tap('评论')
  expect(screen.text()).toContain('评论失败')
  expect(screen.text()).not.toContain('最怕水垢')
  // The refused answer stays in the field, so the user need not type it again.
  expect(document.querySelector<HTMLInputElement>('[aria-label=评论内容]')!.value).toBe('多久换一次水？')
})

it('takes an answer without content for no list of comments, nor sends one twice for it', async () => {
  const screen = await openApp('chainNewsDetail', { as: 'buyer', keys: { chainNewsDetailId: 909 } })
  const { tap, text, losing, platform } = screen
  await tap('快来说出你此刻的想法吧...')
  await screen.fill('评论内容', '哪条街？')
  losing.push(save)
  expectError('Failed to fetch')
  expectError('The server refused')
  // An empty answer is no object, so `commentsIn` does not make an empty list of it. Taking it for
  // one would mean that the comment never arrived, and would send it twice.
  const silence = { path: '/yUsr1007/queryConment', answer: '' as never } as const
  platform.delays.push({ ...silence, times: 2 })
  await tap('评论')
  // From here on a save would get its answer. That there is still one request afterwards is
  // therefore the app's own restraint.
  losing.length = 0
  await tap('评论')
  expect(text()).toContain('暂时无法确认是否成功')
  expect(screen.sentTo(save)).toHaveLength(1)
  await tap('取消')

  platform.delays.push({ ...silence, times: 1 })
  await screen.app.open('chainNewsDetail', { Id: '902' })
  await screen.settle()
  // The same silence on opening a record must not pass for a record without comments; the user
  // gets a button to try again instead.
  expect(text()).not.toContain('没有数据记录')
  await tap('获取数据失败，点击重试')
  expect(text()).toContain('最怕水垢')
})

it('says where all replies to a comment stand that it was deleted meanwhile', async () => {
  const screen = await openApp('chainNewsDetail', { as: 'buyer', keys: { chainNewsDetailId: 902 } })
  const { tap, text, platform } = screen
  await tap('查看余下2条评论')
  await screen.fill('评论内容', '多久换一次水？')
  // Removes the comment together with its replies while the screen that lists them is open.
  platform.db.comments.portalNews = []
  expectError('评论不存在')
  await tap('评论')
  expect(text()).toContain('评论不存在')
})

it('asks for no text when an impatient tap follows a comment that was sent', async () => {
  const { tap, fill, text } = await openApp('chainNewsDetail', { as: 'buyer', keys: { chainNewsDetailId: 902 } })
  await tap('快来说出你此刻的想法吧...')
  await fill('评论内容', '酸洗以后要中和')
  await tap('评论')
  // The first tap has already sent the text and emptied the field. The second must not replace the
  // success message by a demand for text.
  await tap('评论')
  expect(text()).toContain('评论成功')
})

it('keeps what was corrected after a lost answer until the user sends it beside the former comment', async () => {
  const screen = await openApp('chainNewsDetail', { as: 'buyer', keys: { chainNewsDetailId: 909 } })
  const { tap, fill, text, losing, platform, sentTo } = screen
  await tap('快来说出你此刻的想法吧...')
  await fill('评论内容', '哪条街？')
  losing.push(save)
  expectError('Failed to fetch')
  // Without this failure the app would find the first comment at once, and there would be no doubt
  // left when the text is corrected.
  platform.delays.push({ path: '/yUsr1007/queryConment', status: 500, times: 1 })
  await tap('评论')
  losing.length = 0
  await fill('评论内容', '哪条街，几号？')
  await tap('评论')
  // This tap merely settles the fate of the former comment. The corrected text waits for another
  // tap, since sending it puts a second comment beside the first.
  expect(sentTo(save)).toHaveLength(1)
  expect(text()).toContain('上一条评论已发布成功')
  await tap('评论')
  expect(sentTo(save).map(({ content }) => content)).toEqual(['哪条街？', '哪条街，几号？'])
  expect(text()).toMatch(/哪条街，几号？.*哪条街？/s)
})

// The last column is the expected `typeId`. The comment's author is a company, `UType` 1, and the
// buyer who answers is a person, 0: two routes send the answerer's own kind, while
// `oneReplyDetail` sends that of the author.
test.each([
  ['chainProjectDetailReplyDetail', 'chainProjectDetail', 'userProject', '801', '0'],
  ['commentReplyDetail', 'commentReplyDetail', 'portalNews', '901', '0'],
  ['oneReplyDetail', 'one', 'adbCollege', '701', '1'],
] as const)('%s tells what its replies are about', async (route, prefix, entityName, shareId, typeId) => {
  const keys = {
    ShareId: shareId,
    RId: '90001',
    ReplyUId: '2001',
    ReplyUName: '恒立',
    UType: '1',
    EntityName: entityName,
  }
  // Each route reads its values under its own prefix: `one` and `ShareId` make `oneShareId`.
  const screen = await openApp(route, {
    as: 'buyer',
    keys: Object.fromEntries(Object.entries(keys).map(([key, value]) => [prefix + key, value])),
    // The record has the number that the handed `RId` names, and the seed puts it there before the
    // screen opens.
    seed: db =>
      (db.comments[entityName] = [
        { id: '90001', shareId, parentId: '-1', no: '2001', content: '欢迎来看样件', reDate: 0 },
      ]),
  })
  await screen.fill('评论内容', '周五方便吗')
  await screen.tap('评论')
  expect(screen.sentTo(save)).toMatchObject([{ entityName, shareId, parentId: '90001', fromUid: '2001', typeId }])
  expect(screen.text()).toMatch(/欢迎来看样件.*周五方便吗/s)
})

// The comment's author, 1002, is a person, so the expected '1' can come from nobody but the
// company that answers.
test('a company answers a comment on news as a company', async () => {
  const { app, platform, fill, tap, settle, sentTo } = await openApp('my', { as: 'company' })
  const shareId = platform.db.news[0]!.newsId
  const about = { shareId, parentId: '-1', no: '1002', content: '欢迎来看样件', reDate: 0 }
  const parentId = addComment(platform.db, 'portalNews', about)
  for (let at = 0; at < 4; at++) addComment(platform.db, 'portalNews', { ...about, parentId })
  await app.open('commentReplyList', { EntityName: 'portalNews', Id: shareId })
  await settle()
  // First answers from the list. That makes five replies, three of them shown, so the second way
  // leads through the button for the remaining 2 and answers there.
  for (const way of ['回复', '查看余下2条评论']) {
    await tap(way)
    await fill('评论内容', '多谢')
    await tap('评论')
  }
  expect(sentTo(save).map(({ typeId }) => typeId)).toEqual(['1', '1'])
})

// The number tells by how much a reply raises the record's count: 1 where replies are counted, 0
// where they are not.
test.each([
  ['portalNews', db => db.news[0]!.newsId, 1],
  ['adbArticle', db => db.posts[0]!.id, 1],
  ['zrClassCourse', db => db.lessons[0]!.courseId, 1],
  ['usrInnovate', db => db.innovations[0]!.innovateId, 1],
  ['adbCollege', db => db.articles[0]!.id, 0],
  ['userProject', db => db.projects[0]!.id, 0],
] as [Topic, (db: Db) => string | number, number][])('a reply on %s counts as the server has it', async (...row) => {
  const [topic, find, more] = row
  const { app, platform, fill, tap, settle } = await openApp('my', { as: 'buyer' })
  const shareId = String(find(platform.db))
  const about = { shareId, parentId: '-1', no: '2001', content: '欢迎来看样件', reDate: 0 }
  const id = addComment(platform.db, topic, about)
  const told = () => countComments(platform.db, topic, shareId)
  const shown = commentCount(app, topic, shareId)
  // Starts the app's count from the platform's, so that the two differences below can be compared.
  const before = (shown.value = told())
  const comment = { id, no: '2001', name: '恒立', picture: '', kind: 1, time: '' } as const
  await openThread(app, 'commentReplyDetail', { topic, shareId, comment })
  await settle()
  await fill('评论内容', '多谢')
  await tap('评论')
  expect([shown.value - before, told() - before]).toEqual([more, more])
})

test('a mark is the same wherever it is shown, and a lost answer never turns it back', async () => {
  const { app, platform, losing, sentTo } = await openApp('my', { as: 'buyer' })
  const like = app.markOf('like', 'portalNews', '901')
  like.know({ mark: null, count: 4 })
  losing.push('/usrThumbsRecord/thumbs')
  // Both calls get the same object. The first sets `wanted` before it waits, so the second finds a
  // tap on its way and sends nothing. After the loss the mark is read again, found as wanted, and
  // the count goes from 4 to 5.
  await Promise.all([like.toggle(), app.markOf('like', 'portalNews', '901').toggle()])
  expect(sentTo('/usrThumbsRecord/thumbs')).toHaveLength(1)
  expect([like.isOn, like.count, platform.db.likes.portalNews!.some(({ no }) => no === '1001')]).toEqual([
    true,
    5,
    true,
  ])
  await like.toggle()
  // The second tap of a double one.
  await like.tap(new MouseEvent('click', { detail: 2 }))
  expect([like.isOn, like.count]).toEqual([false, 4])
})

test('a refusal tells nothing of a mark, nor that it was taken back', async () => {
  const { app, platform } = await openApp('my', { as: 'buyer' })
  const [read, change] = ['/adbArticle/isThumbs', '/adbArticle/thumbs'] as const
  // Without `times` the refusal stands for the whole test: whenever `ask` is called, it gives
  // undefined.
  platform.delays.push({ path: read, answer: { code: 0, msg: '系统繁忙' } as never })
  const like = app.markOf('like', 'adbArticle', String(platform.db.posts[0]!.id))
  await like.read()
  expect(like.isOn).toBeUndefined()
  // With nothing known the button works as if there were no mark, so this toggle leaves one.
  await like.toggle()
  expect(like.isOn).toBe(true)
  expectError(`${change}: 500`)
  platform.delays.push({ path: change, status: 500, times: 1 })
  // Taking back fails and asking is refused, so nothing confirms the change and the mark's former
  // number stays. The next toggle asks in vain, falls back on that number and takes the mark back.
  await like.toggle()
  expect(like.isOn).toBe(true)
  await like.toggle()
  expect(like.isOn).toBe(false)
})

test('an answer from before a like takes nothing from what stands after it', async () => {
  const { app } = await openApp('my', { as: 'buyer' })
  const like = app.markOf('like', 'portalNews', '901')
  like.know({ mark: null, count: 4 })
  await like.toggle()
  // A list was asked for before the tap, and comes only now.
  like.know({ mark: null, count: 4 })
  expect([like.isOn, like.count]).toEqual([true, 5])
  like.know({ count: 7 })
  expect(like.count).toBe(7)
})

test('a post that was asked for before a comment takes nothing from the count after it', async () => {
  const { app, platform, tap, fill, settle, until, text } = await openApp('circlesCenter', { as: 'buyer' })
  const id = String(platform.db.posts[0]!.id)
  const path = '/adbfriends/searchFriendsArticlesDetails'
  // Fetches the post now and delivers this answer a second late, with the count from before the
  // comment.
  platform.delays.push({ path, ms: 1000, answer: await app.post(path, { id }), times: 1 })
  const count = commentCount(app, 'adbArticle', id)
  const before = count.value
  void app.open('dynamicDetail', { Id: id })
  await until(() => text().includes('写评论...'))
  void tap('写评论...')
  // Waits for a mere tick, as the post has to be still on its way while the comment is written and
  // sent.
  await nextTick()
  void fill('评论内容', '周五到')
  await nextTick()
  void tap('评论')
  await until(() => count.value > before)
  expect(document.querySelector('.post-card.whole')).toBeNull()
  await settle()
  expect(document.querySelector('.post-card.whole')).not.toBeNull()
  // `countOwnComment` has noted the old count as a former one, so the late post cannot set it
  // back.
  expect(count.value).toBe(before + 1)
})

test('an author whose account is gone has no name, and his picture leads to nobody', async () => {
  const { app, platform, settle, tap, route } = await openApp('my', { as: 'buyer' })
  // Neither a company nor a person comes with the record, as when the account is gone.
  const comment = { id: '1', content: '多谢', reDate: 0, usrCompany: null, usrCraftsman: null }
  const rows = [{ ...comment, txShareContentItemList: [{ ...comment, content: '不客气' }] }]
  platform.delays.push({ path: '/yUsr1007/queryConment', answer: { code: 1, rows } })
  await app.open('dynamicDetail', { Id: String(platform.db.posts[0]!.id) })
  await settle()
  document.querySelector<HTMLElement>('.comment-row > :first-child')!.click()
  await settle()
  expect(route()).toBe('dynamicDetail')
  // An exact match: a reply without an author's name has no name or colon in front.
  expect(document.querySelector('.replies')!.textContent.trim()).toBe('不客气')
  await tap('回复')
  expect(document.querySelector('input')!.placeholder).not.toContain('@')
})

test('a teacher is followed by his kind and number, nobody follows himself', async () => {
  const { app, platform } = await openApp('my', { as: 'buyer', seed: db => void (db.courseFans = []) })
  const followed = () => platform.db.courseFans.map(({ owner }) => owner).sort()
  await app.markOf('follow', 1, '2001').toggle()
  await app.markOf('follow', 0, '1002').toggle()
  // The buyer is 1001 himself, so this toggle must leave no entry.
  await app.markOf('follow', 0, '1001').toggle()
  expect(followed()).toEqual(['1002', '2001'])
  await app.markOf('follow', 1, '2001').toggle()
  expect(followed()).toEqual(['1002'])
})

test.each([
  ['userCoursesDetail', 'zrClassCourse', db => db.lessons.map(({ courseId }) => courseId)],
  ['replyList', 'adbArticle', db => db.posts.map(({ id }) => id)],
] as ['userCoursesDetail' | 'replyList', Topic, (db: Db) => (string | number)[]][])(
  '%s shows what was said where all replies stand',
  async (route, topic, find) => {
    const { app, platform, fill, tap, settle, text } = await openApp('my', { as: 'buyer' })
    const { db } = platform
    // The second list stands in the kept screen of the first one.
    for (const shareId of find(db).slice(0, 2).map(String)) {
      const comment = { shareId, parentId: '-1', no: '2001', content: '欢迎来看样件', reDate: Date.now() }
      const parentId = addComment(db, topic, comment)
      for (let at = 0; at < 4; at++) addComment(db, topic, { ...comment, parentId })
      if (route === 'replyList') await app.open(route, { shareId })
      else await app.open(route, { Id: shareId, UserId: '', UserType: 0 })
      await settle()
      // On a lesson's screen the comments stand behind this tab.
      if (route !== 'replyList') await tap('评价')
      await tap('查看余下1条评论')
      await fill('评论内容', '多谢')
      await tap('评论')
      await tap('返回')
      expect(text()).toContain('林工：多谢')
      // Four replies left 1 hidden; with the new one there are five, three shown and 2 hidden.
      expect(text()).toContain('查看余下2条评论')
      await tap('返回')
    }
  },
)
