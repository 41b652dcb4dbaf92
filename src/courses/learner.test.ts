/*
 * Drives the app as different users against a simulated platform, and checks what a learner or
 * teacher sees of lessons, plans, follows and applications. `openApp` opens a screen for a user;
 * the tests tap what is written there, then compare text, route, stored keys and the rows in
 * `platform.db`. Several leave a screen, change the database directly and come back, so a screen
 * that kept its old data would fail. `delays` and `losing` make answers late or lost, to put a tap
 * or a step back before them.
 */
import { expect, it } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp, stored } from '../../tests/openApp'

/**
 * Reads the page anew at each call, in document order. A result kept in a variable is a snapshot
 * to compare later lists with.
 */
const rows = () => [...document.querySelectorAll('.lesson-row h3, .lesson-row .cover')].map(row => row.textContent)

it.each([
  ['userCoursesCollectList', '镜面抛光 油石到钻石膏', '1204', '人购买'],
  ['userCoursesPurchaseList', '齿轮模怎么保证同心', '2001', '￥49'],
] as const)('opens a lesson of %s', async (route, name, teacher, text) => {
  const screen = await openApp(route, { as: 'buyer' })
  expect(screen.text()).toContain(text)
  expect(screen.text()).toContain('我是有底线的')
  await screen.tap(name)
  // The expected id is looked up by name; the teacher's number has to arrive as `UserId`.
  const { courseId } = screen.platform.db.lessons.find(({ courseName }) => courseName === name)!
  expect([screen.route(), stored('userCoursesDetailId'), stored('userCoursesDetailUserId')]).toEqual([
    'userCoursesDetail',
    courseId,
    teacher,
  ])
})

it('takes several lessons out of the plan, once the user has said so', async () => {
  const screen = await openApp('userLearnPlans', { as: 'buyer' })
  const { tap, text, platform } = screen
  const planned = rows()
  await tap('管理')
  // Nothing is chosen yet, so this asks for a choice instead of a confirmation.
  await tap('删除')
  expect(text()).toContain('请选择要删除的课程')
  await tap(planned[0]!)
  await tap(planned[2]!)
  await tap('删除')
  expect(text()).toContain('确认删除？')
  // Cancelling keeps the choice: the next deletion is confirmed without choosing again, and still
  // takes out rows 0 and 2.
  await tap('取消')
  await tap('删除')
  await tap('确定')
  expect(rows()).toEqual([planned[1], ...planned.slice(3)])
  expect(platform.db.learningPlans.filter(({ owner }) => owner === '1001')).toHaveLength(planned.length - 2)
  await tap('全选')
  await tap('删除')
  await tap('确定')
  expect(text()).toContain('暂无相关数据')
  // The list stays in its managing mode even when the last row is gone.
  expect(text()).toContain('完成')
})

it('plans a lesson anew with one tap that was taken out of the plan', async () => {
  const { app, settle, tap, text, losing } = await openApp('userLearnPlans', { as: 'buyer' })
  const name = rows()[0]!
  await tap(name)
  expect(text()).toContain('已加入学习')
  app.back()
  await settle()
  for (const label of ['管理', name, '删除', '确定']) await tap(label)
  // The lookup of the plan fails when the lesson is opened again, so the server can't tell its
  // state. A single tap must still add the lesson; if the app took it for planned, that tap would
  // try to remove it.
  losing.push('/zrClassCouseItem/selectZrClassCouseItem')
  expectError('Failed to fetch')
  // No id is handed over: the lesson is still the one stored when its row was tapped at the start.
  await app.push('userCoursesDetail')
  await settle()
  // The shorter label is part of the longer one, so only the longer one can show that the lesson
  // isn't planned.
  expect(text()).not.toContain('已加入学习')
  await tap('加入学习')
  expect(text()).toContain('已加入学习')
})

it('shows a lesson that was planned meanwhile', async () => {
  const { app, settle, platform } = await openApp('userLearnPlans', { as: 'friend' })
  const before = rows()
  await app.push('platformCourseMy')
  await settle()
  const { courseId } = platform.db.lessons.find(({ courseName }) => courseName === '行位与斜导柱')!
  // Goes straight into the database, so the app can learn of it only by asking again. It is the
  // newest entry and is expected on top.
  platform.db.learningPlans.unshift({ id: '9', owner: '1002', courseId, createDate: platform.now() })
  app.back()
  await settle()
  expect(rows()).toEqual(['行位与斜导柱', ...before])
})

it('shows a teacher the lessons and classes that he has added meanwhile', async () => {
  const { app, settle, tap, platform } = await openApp('userCoursesList', { as: 'buyer' })
  const { lessons, courseClasses } = platform.db
  const known = lessons.find(({ owner }) => owner === '1001')!
  // The name serves as the id too, which keeps the added lessons apart. All of them belong to
  // class 9001, which is added below.
  const add = (courseName: string) =>
    lessons.push({ ...known, courseId: courseName, courseName, classTypeId: '9001', publishDate: platform.now() })
  await app.push('userCoursesIndex')
  await settle()
  courseClasses.push({ typeId: '9001', classTypeName: '修模', parentMenuNo: '-1', owner: '1001', imgPath: '' })
  add('烧焊之前')
  app.back()
  await settle()
  expect(rows()).toContain('烧焊之前')

  await tap('分类查询')
  await tap('修模')
  expect(rows()).toEqual(['烧焊之前'])
  app.back()
  await settle()
  // The class has been opened once by now. Opening it again must fetch its lessons anew, not show
  // the single one from before.
  add('烧焊之后')
  await tap('修模')
  expect(rows()).toContain('烧焊之后')
})

it.each([
  [undefined, '名师入驻', 'userRegistrationCourses'],
  [5, '审核中', 'userCoursesIndex'],
  [0, '审核已拒绝', 'userRegistrationCourses'],
  [10, '课程后台', 'coursesMain'],
] as const)('leads somebody whose application is in state %s on from %s', async (state, entry, target) => {
  const { tap, text, route } = await openApp('userCoursesIndex', {
    as: 'friend',
    seed({ teachingApplications }) {
      const application = { id: '1', owner: '1002', causeOfFailure: '' }
      // Without a state there is no application at all, which differs from state 0, a refused one.
      if (state !== undefined) teachingApplications.push({ ...application, authenticationState: state })
    },
  })
  // Checked before the tap, which may leave the screen. Only state 10 lets a teacher add
  // something.
  expect(text().includes('添加')).toBe(state === 10)
  await tap(entry)
  expect(route()).toBe(target)
  if (state === 5) expect(text()).toContain('资料正在审核中，请耐心等待')
})

it('lets nobody apply again who comes back from applying on a slow line', async () => {
  const screen = await openApp('userCoursesIndex', { as: 'friend' })
  const { app, settle, platform, tap } = screen
  await app.push('platformCourseMy')
  await settle()
  platform.db.teachingApplications.push({ id: '1', owner: '1002', causeOfFailure: '', authenticationState: 5 })
  // Only the next check of the application is slow. The tap below comes while the old entry is
  // still shown, and has to go by the late answer, not by what was known before.
  platform.delays.push({ path: '/zrClassCertification/selectZrClassCertification', ms: 300, times: 1 })
  app.back()
  // Waits for the route alone, not for the answer that is held back.
  await screen.until(() => screen.route() === 'userCoursesIndex')
  await tap('名师入驻')
  expect(screen.route()).toBe('userCoursesIndex')
  expect(screen.text()).toContain('资料正在审核中，请耐心等待')
})

it('lets nobody apply before he is certified', async () => {
  const { tap, text, route } = await openApp('userCoursesIndex', { as: 'fresh' })
  await tap('名师入驻')
  expect([route(), text().includes('你尚未通过实名认证，无法进入入驻，请到"认证管理"进行实名认证')]).toEqual([
    'userCoursesIndex',
    true,
  ])
})

it.each([
  ['friend', '你尚未入驻，无法发布课程，请先入驻', 'userCoursesIndex'],
  ['companyTwo', '入驻资料审核中，请等待', 'platformCourseMy'],
  ['companyThree', '审核已拒绝，请重新认证', 'platformCourseMy'],
  ['buyer', '', 'coursesCreate'],
] as const)('tells %s what publishing needs', async (as, notice, target) => {
  // The stored 7 would open an existing lesson. Publishing has to replace it with 0, which stands
  // for a new one.
  const { tap, app, route } = await openApp('platformCourseMy', { as, keys: { coursesCreateId: 7 } })
  await tap('发布')
  expect([app.$toast.text.value, route()]).toEqual([notice, target])
  if (!notice) expect(stored('coursesCreateId')).toBe('0')
})

it('shows packages and cards with what is left of them', async () => {
  const { tap, text } = await openApp('userCoursesPrivilegeCenter', { as: 'friend' })
  expect(text()).toMatch(/季度套餐剩余次数：3有效期至\d{4}-\d\d-\d\d/)
  await tap('权益卡')
  expect(text()).toContain('林工课程体验卡永久有效')
  await tap('去使用')
  // The card leads to the courses of the teacher who gave it: number 1001, and 0 for a person.
  expect([stored('userCoursesShopIndexId'), stored('userCoursesShopIndexUserType')]).toEqual(['1001', '0'])
})

it('follows a fan back, and gives that up again', async () => {
  const { text, tap, platform, sentTo, settle } = await openApp('userCoursesFansList', { as: 'buyer' })
  const follows = () => platform.db.courseFans.filter(({ fansNo }) => fansNo === '1001').length
  const before = follows()
  expect(text()).toContain('关注')
  await tap('关注')
  expect(follows()).toBe(before + 1)
  const row = document.querySelector<HTMLElement>('.btn.plain')!
  row.click()
  await settle()
  // Either path may end the follow, but the two together must have been called exactly once.
  expect([
    follows(),
    sentTo('/zrClassFans/deleteFansApp').length + sentTo('/zrClassFans/deleteZrClassFansApp').length,
  ]).toEqual([before, 1])
})

it.each([
  ['userCoursesCollectList', '/usrCollection/deleteCollection', 'favourite'],
  ['userLearnPlans', '/zrClassCouseItem/deleteZrClassCouseItemApp', 'plan'],
] as const)('shows no longer in %s what was given up a moment ago', async (route, path, kind) => {
  const { app, tap, settle, platform } = await openApp(route, { as: 'buyer' })
  const [first, ...others] = rows()
  await tap(first!)
  platform.delays.push({ path, ms: 100 })
  // Not awaited, and the deletion takes 100 ms: the user goes back before the server has confirmed
  // it. The list must leave the lesson out all the same.
  void app.markOf(kind, 'zrClassCourse', stored('userCoursesDetailId')).toggle()
  app.backPage()
  await settle()
  expect(rows()).toEqual(others)
})

it('lets a lesson be planned again at once whose plan was deleted', async () => {
  const { tap, app, until, text, settle, platform } = await openApp('userLearnPlans', { as: 'buyer' })
  const [name] = rows()
  // This visit lets the app learn that the lesson is planned. Deleting it from the list afterwards
  // has to undo that knowledge.
  await tap(name!)
  app.backPage()
  await settle()
  await tap('管理')
  await tap(name!)
  await tap('删除')
  await tap('确定')
  const { courseId, owner } = platform.db.lessons.find(({ courseName }) => courseName === name)!
  // Holds back the server's word on the plan, so the tap has to work with what the app knows
  // itself.
  platform.delays.push({ path: '/zrClassCouseItem/selectZrClassCouseItem', ms: 300 })
  void app.open('userCoursesDetail', { Id: courseId, UserId: owner, UserType: 0 })
  await until(() => text().includes('课程详情') && text().includes('加入学习'))
  await tap('加入学习')
  expect(text()).toContain('已加入学习')
  // Proves that the tap has added the plan on the server, and not just changed the label.
  expect(platform.db.learningPlans.some(plan => plan.owner === '1001' && plan.courseId === courseId)).toBe(true)
})

it('takes a lesson out of the plan by the second tap when another phone has done so', async () => {
  const { tap, text, platform } = await openApp('userLearnPlans', { as: 'buyer' })
  await tap(rows()[0]!)
  // The plan is gone on the server while the screen still shows it. The first tap fails and leaves
  // the label; the second one clears it.
  platform.db.learningPlans = []
  await tap('已加入学习')
  expect(text()).toContain('取消失败')
  await tap('已加入学习')
  expect(text()).not.toContain('已加入学习')
})

it('shows nobody among the followed ones whose account is gone', async () => {
  const { text } = await openApp('userCoursesAttentionList', {
    as: 'friend',
    // Follows an account number that no user has, and stands first in the list.
    seed: ({ courseFans }) => void courseFans.unshift({ id: '9001', owner: '9999', fansNo: '1002' }),
  })
  const names = [...document.querySelectorAll('.account')].map(row => row.textContent)
  // The closing line shows that the list has loaded to its end; without it, a missing row would
  // prove nothing.
  expect(text()).toContain('我是有底线的')
  // Compares whole rows: one that consists of the button's label alone would be an account without
  // a name.
  expect(names).not.toContain('已关注')
})

it.each(['platformCourseMy', 'userCoursesIndex'] as const)('greets a user in %s by his new name', async route => {
  const { app, settle, text } = await openApp(route, { as: 'friend' })
  await app.push('platformCourseMain')
  await settle()
  // Changed while another screen is on top, so the greeting must be read again on the way back.
  app.storage.set('usrName', '陈敏敏')
  app.back()
  await settle()
  expect(text()).toContain('陈敏敏')
})
