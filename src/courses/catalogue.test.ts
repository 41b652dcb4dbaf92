/*
 * Tests first the form that a list of lessons sends, by calling queryOf directly, and then the
 * course home, search, channels and teachers in an opened app. An app test seeds the local
 * platform, taps what is labelled on the screen, and compares the text, the route, the sent forms
 * or the platform's records. Answers prepared in a seed meet the first requests of the page; those
 * pushed later meet what follows, so their place among the taps matters. User "buyer" is 1001 in
 * the records, "fresh" is 1003.
 */
import { expect, it } from 'vitest'
import { nextTick } from 'vue'
import { expectError } from '../../tests/console'
import { openApp, reloadApp } from '../../tests/openApp'
import { queryOf, type Selection } from './catalogue'

// Traced for theme 3 in order 2: its columns are date, price, sales, favourites; the first goes to
// sidxFirst, and index 2 gives sales for sidxTwo. Theme 5 in order 1 takes index 1, the date, and
// adds isPrice.
it.each([
  [{ lowerId: '7' }, 1, { adLowerTypeId: '7' }],
  [{ lowerId: '7' }, 2, { adLowerTypeId: '7', sidx: 'a.publish_date', sord: 'desc' }],
  [{ word: '斜顶' }, 3, { searchText: '斜顶', sidx: 'a.buy_qty', sord: 'desc' }],
  [{ theme: 3 }, 2, { sidxTwo: 'a.buy_qty', sidxFirst: 'a.publish_date' }],
  [{ theme: 5, classId: '9' }, 1, { sidxTwo: 'a.publish_date', adClassTypeId: '9', isPrice: 'T' }],
] as const)('asks for %j in order %i', (what, sorting, fields) => {
  // Rows without a theme get false here, which spreads to nothing. The row's own fields are spread
  // last, so theme 3 replaces this sidxFirst by the date while theme 5 keeps it.
  const theme = 'theme' in what && { sord: 'desc,', sordFirst: 'desc', sidxFirst: 'a.buy_qty' }
  const common = { state: 'T', isChain: 'T', auditState: 1, platformAuditState: 1, userType: 0 }
  // toEqual also fails on a field too many, so an isPrice or a class that slips into another
  // selection is noticed.
  expect(queryOf({ title: '', userType: 0, ...what } as Selection, sorting)).toEqual({
    ...common,
    ...theme,
    ...fields,
  })
})

// Both lists reach the column of sales by different ways: the search by sidx, page type 1 by the
// last entry of its theme, sent as sidxTwo.
it.each([
  ['platformSearchCourseList', { platformSearchCourseListSearchText: 'CNC' }],
  ['platformOtherCourseList', { platformOtherCourseListPageType: 1 }],
] as const)('begins %s with the most played lessons when they are asked for', async (name, keys) => {
  const { tap, text } = await openApp(name, { keys })
  await tap('播放最多')
  // Large numbers are shown in units of ten thousand: "1.2万人看过" counts as 12000, "860人看过" as 860.
  const views = [...text().matchAll(/([\d.]+)(万?)人看过/g)].map(
    ([, count, unit]) => Number(count) * (unit ? 10_000 : 1),
  )
  // An empty list would equal its sorted copy, so the next check needs some rows to mean anything.
  expect(views.length).toBeGreaterThan(5)
  // toSorted leaves views as it is; sort would reorder it in place and the comparison would hold
  // for whatever was shown.
  expect(views).toEqual(views.toSorted((one, other) => other - one))
})

it('leads from a word to its lessons, and keeps the words that were typed', async () => {
  const { tap, text, fill, app, route, settle } = await openApp('platformCourseMain')
  expect(text()).toContain('学习头条')
  await tap('搜索')
  await fill('搜索', '斜顶断裂')
  // requestSubmit fires the submit event that the page listens to, which form.submit() would skip.
  // Unlike a tap it waits for nothing, hence the settle after it.
  document.querySelector<HTMLFormElement>('.sub-page form')!.requestSubmit()
  await settle()
  expect(route()).toBe('platformSearchCourseList')
  expect(text()).toContain('斜顶断裂 先查这三处')
  // A lesson that lacks the word must be absent, or an unfiltered list would pass too.
  expect(text()).not.toContain('看懂模流分析报告')
  app.backPage()
  await settle()
  await tap('搜索')
  // The order matters: the typed word has to stand below the heading of the history, not among the
  // popular words. The s flag lets the dots run across line breaks.
  expect(text()).toMatch(/热门搜索.*缩水.*搜索历史.*斜顶断裂/s)
  app.backPage()
  await settle()
  // The word is no city.
  await tap('北京')
  expect(text()).toContain('热门城市')
  await tap('深圳')
  expect(text()).not.toContain('选择城市')
})

it("begins with the usual city's teachers, whichever city was chosen last", async () => {
  const screen = await openApp('platformCourseMain')
  // Reads the storage anew at each call, so that the lists before and after the change of city can
  // be compared.
  const known = () => JSON.parse(localStorage.getItem('courseSections')!).teachers
  const usual = known()
  await screen.tap('北京')
  await screen.tap('深圳')
  // Proves that the other city was really asked for; otherwise an unchanged store would say
  // nothing.
  expect(screen.sentTo('/zrClassFans/queryMsgForPageTeacher').at(-1)).toMatchObject({ cityName: '深圳' })
  // Two empty lists would be equal as well.
  expect(usual).not.toHaveLength(0)
  expect(known()).toEqual(usual)
})

it('recommends the other teachers when one of them teaches no more', async () => {
  // The row without a certificate stands first, so stumbling over it would also cost the teacher
  // behind it.
  const rows = [
    { zrClassCertification: null },
    {
      zrClassCertification: {
        craftsmanId: '1001',
        courseNum: 8,
        usrCraftsman: { craftsmanId: '1001', usrName: '林工' },
      },
    },
  ]
  const { text } = await openApp('platformCourseMain', {
    seed: (_db, { delays }) =>
      void delays.push({ path: '/zrClassFans/queryMsgForPageTeacher', answer: { code: 1, rows } }),
  })
  expect(text()).toMatch(/名师推荐.*林工/s)
})

it('keeps the pictures of the last visit when the server refuses new ones', async () => {
  expectError('The server refused')
  const first = await openApp('platformCourseMain')
  // Pushed after the first visit, which could still fetch its pictures; the reload meets the
  // refusal, so a carousel can come from nothing but what was kept.
  first.platform.delays.push({ path: '/durazadCommon/queryPicList', answer: { code: 0 } })
  await reloadApp(first)
  expect(document.querySelector('.carousel')).toBeTruthy()
})

it('puts a channel back when its change has failed', async () => {
  const { tap, text, platform, losing } = await openApp('platformCourseMain', {
    as: 'buyer',
    seed: db => {
      // Classes with the parent "-1" are the top ones, and those are what a channel can be. The
      // user begins with the first two.
      const ids = db.courseClasses.filter(({ parentMenuNo }) => parentMenuNo === '-1').map(({ typeId }) => typeId)
      db.courseChannels['1001'] = ids.slice(0, 2)
    },
  })
  expect(text()).not.toContain('电火花')
  await tap('更多')
  await tap('管理')
  await tap('移除塑胶模')
  expect(platform.db.courseChannels['1001']).toHaveLength(1)
  await tap('移除五金模')
  // With one channel left the removal is refused, so the list can't become empty.
  expect(text()).toContain('最少保留1个')
  // Without times this refusal stays in force until the list of delays is emptied below.
  platform.delays.push({ path: '/zrClassChannel/insertZrClassChannel', answer: { code: 0 } })
  await tap('添加电火花')
  expect(text()).toContain('操作失败')
  // The class stands behind the second heading again: it was moved back to the recommended ones.
  expect(text()).toMatch(/我的频道.*五金模.*推荐频道.*电火花/s)
  platform.delays.length = 0
  // What was done stays, though its answer is lost.
  expectError('LostAnswer')
  // The server carries out this request and merely its answer is lost, so the page must not undo
  // the change as it does after a refusal.
  losing.push('/zrClassChannel/insertZrClassChannel')
  await tap('添加电火花')
  expect(text()).toMatch(/我的频道.*电火花.*推荐频道/s)
})

it('keeps a channel that is added while the server still tells of the others', async () => {
  const first = await openApp('platformCourseMain', {
    as: 'buyer',
    seed: ({ courseClasses, courseChannels }) =>
      void (courseChannels['1001'] = [courseClasses.find(({ classTypeName }) => classTypeName === '塑胶模')!.typeId]),
  })
  const path = '/zrClassType/queryZrClassType'
  // Takes the server's answer while there is one channel, to be replayed later as an outdated one.
  const answer = await first.app.post(path, { craftsmanId: '1001', isType: 0 })
  // The reload then begins on another page, which leaves time to prepare the late answer before
  // the home asks.
  await first.app.push('platformCourseMy')
  await first.settle()

  const { app, tap, text, until, settle, platform } = await reloadApp(first)
  // The old answer comes 500 ms late and knows nothing of the channel added meanwhile. It is used
  // once; later requests get the true state.
  platform.delays.push({ path, ms: 500, answer, times: 1 })
  void app.push('platformCourseMain')
  await until(() => !text().includes('已购套餐'))
  // Awaiting the taps could let the late answer in first. nextTick gives Vue just the time to draw
  // the next button.
  for (const label of ['更多', '管理', '添加电火花']) {
    void tap(label)
    await nextTick()
  }
  await settle()
  // Checked after the late answer has come: it must not wipe out the added channel.
  expect(text()).toContain('塑胶模电火花更多')
})

it('takes nine channels', async () => {
  const { tap, app, platform } = await openApp('platformCourseMain', {
    as: 'buyer',
    seed: db => {
      const ids = db.courseClasses.filter(({ parentMenuNo }) => parentMenuNo === '-1').map(({ typeId }) => typeId)
      db.courseChannels['1001'] = ids.slice(0, 9)
    },
  })
  await tap('更多')
  await tap('管理')
  // Which class is still free depends on the order of the seeded classes, so the label is read
  // from the page.
  await tap(document.querySelector('[aria-label^="添加"]')!.getAttribute('aria-label')!)
  // Compares the message and the stored number together: the tenth channel is refused and nothing
  // was written.
  expect([app.$toast.text.value, platform.db.courseChannels['1001']!.length]).toEqual(['最多可添加9个', 9])
})

it('shows the other channels when the platform has dropped the class of one', async () => {
  const { text } = await openApp('platformCourseMain', {
    as: 'buyer',
    seed({ courseClasses, courseChannels }) {
      const { typeId } = courseClasses.find(({ classTypeName }) => classTypeName === '塑胶模')!
      // The id without a class comes first, so that failing on it would also hide the valid
      // channel.
      courseChannels['1001'] = ['99999', typeId]
    },
  })
  // The two labels must touch: the dropped class leaves no blank entry between them.
  expect(text()).toContain('塑胶模更多')
})

it('leads a user without channels to his first one', async () => {
  const { tap, text, platform } = await openApp('platformCourseMain', { as: 'fresh' })
  await tap('更多')
  await tap('添加频道')
  await tap('添加电火花')
  expect(text()).toMatch(/我的频道.*电火花.*推荐频道/s)
  // The record is checked too, since the page alone could show a channel that was not stored.
  expect(platform.db.courseChannels['1003']).toHaveLength(1)
})

it('leads from a class to the lessons below it', async () => {
  const { tap, text, route } = await openApp('platformCourseMain')
  await tap('塑胶模')
  expect(text()).toMatch(/最新上架.*精选课程.*付费课程/s)
  // A class below the opened one leads to a list that is asked for by adLowerTypeId.
  await tap('斜顶')
  expect(route()).toBe('platformClassCourseList')
  expect(text()).toContain('斜顶角度与行程')
})

it('leads from a teacher to the lessons in his classes', async () => {
  const { tap, text, route, app, settle } = await openApp('platformTeacherList', { as: 'friend' })
  await tap('林工')
  expect(text()).toMatch(/林工.*关注.*粉丝.*全部课程.*热流道选型/s)
  await tap('分类查询')
  await tap('结构入门')
  expect(route()).toBe('userClassCoursesList')
  expect(text()).toContain('模具结构入门')
  // After a visit to somebody else's lessons the same user opens his own list, which must not go
  // on showing the teacher's.
  void app.push('userCoursesList')
  await settle()
  expect(text()).toContain('我的课程')
})

it('shows one teacher after another', async () => {
  const { tap, text, app, settle } = await openApp('platformTeacherList')
  await tap('林工')
  app.backPage()
  await settle()
  // The first teacher was left by going back, so this page must show the second one and not what
  // was read before.
  await tap('倪一凡')
  expect(text()).toMatch(/进入课程\s*倪一凡/)
  expect(text()).toContain('刀粒崩刃的五个原因')
})

it("keeps a teacher's fans apart from those of the one who was opened before", async () => {
  const { text, app, platform, until, tap } = await openApp('platformTeacherList')
  // Holds back the numbers of the first teacher alone; those of the second come at once.
  platform.delays.push({ path: '/usrCraftsman/selectClassApp', ms: 500, times: 1 })
  // Kept as a promise, for awaiting it here would let the delayed answer arrive before the page is
  // left.
  const opened = tap('林工')
  await until(() => text().includes('粉丝'))
  app.backPage()
  await until(() => !text().includes('粉丝'))
  // Waits for both, so the late answer has had its chance to overwrite the second teacher's
  // number.
  await Promise.all([opened, tap('倪一凡')])
  const { craftsmanId } = platform.db.people.find(({ usrName }) => usrName === '倪一凡')!
  expect(text()).toContain(`${platform.db.courseFans.filter(({ owner }) => owner === craftsmanId).length}粉丝`)
})
