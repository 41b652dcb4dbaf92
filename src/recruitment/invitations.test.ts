/*
 * Drives deliveries of resumes and interview invitations through the app's screens, against a
 * local platform whose database the tests read and change directly. A typical test opens a screen
 * as some user, alters the stored delivery behind that screen, taps on, and then checks the
 * visible text, the stored row or the requests sent. Steps within a test build on each other, so
 * their order matters. Where replies are delayed, refused or lost, the test pins down what the app
 * may conclude about what the server has really done.
 */
import { expect, it } from 'vitest'
import { rowsIn } from '@/core/reply'
import type { Db } from '../../local-platform/platform'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'

/**
 * Returns the stored row itself, so assigning to the result changes what the server holds. With
 * several rows for a pair the first one counts, and a pair without a row fails only when a
 * property is used.
 */
const deliveryOf = (db: Db, craftsmanId: string, companyId: string) =>
  db.cvDeliveries.find(each => each.craftsmanId === craftsmanId && each.companyId === companyId)!
/** 2001 has invited 1002, who hasn't answered. */
const invited = {
  recruitInterviewInviteDetailRecruitResumesId: 9004,
  jobhuntInterviewInviteDetailRecruitResumesId: 9004,
}

// The count starts at 2 though four marks are shown, so the expected 1 means that one was taken
// off, not that the three remaining marks were counted.
it.each(['recruitCenterList', 'recruitResumesList'] as const)('counts a new resume as read in %s', async list => {
  const screen = await openApp(list, { as: 'company' })
  const { app, tap, text, platform } = screen
  app.setCount('num11', 2)
  expect(text().match(/未读/g)).toHaveLength(4)
  await tap('尹佳')
  expect(screen.route()).toBe('recruitResumesDetail')
  expect(app.caches.mNum.num11[0].num).toBe(1)
  expect(deliveryOf(platform.db, '1310', '2001').state).toBe(1)
  app.backPage()
  await screen.settle()
  expect(text().match(/未读/g)).toHaveLength(3)
})

it('counts a resume as read once, also before the server knows', async () => {
  const screen = await openApp('recruitCenterList', { as: 'company' })
  const { app, tap, text, platform } = screen
  app.setCount('num11', 4)
  platform.delays.push({ path: '/usrCvDelivery/updateState', status: 500 })
  // The first visit takes the count from 4 to 3 although updateState fails. The second must leave
  // it there; a count lowered on each visit would end at 2.
  for (let visit = 0; visit < 2; visit++) {
    await tap('尹佳')
    app.backPage()
    await screen.settle()
  }
  expect([text().match(/未读/g)!.length, app.caches.mNum.num11[0].num]).toEqual([3, 3])
})

it('counts no resume any more that another phone has opened', async () => {
  const { app, platform, settle } = await openApp('helpCenter', { as: 'company' })
  app.setCount('num11', 4)
  // Changed before the list is opened for the first time. Of the four unread resumes three are
  // left, and reading the list has to bring the count of 4 down to that without a tap.
  deliveryOf(platform.db, '1310', '2001').state = 1
  await app.push('recruitCenterList')
  await settle()
  expect(app.caches.mNum.num11[0].num).toBe(3)
})

it('counts also the new resumes that stand behind the first page', async () => {
  const { app, tap, settle } = await openApp('recruitCenterList', {
    as: 'company',
    seed(db) {
      const delivery = deliveryOf(db, '1310', '2001')
      // The copies keep the unread state and get ids and dates of their own. They go to the end of
      // the array, so deliveryOf still finds the original. One visit must then take 12 to 11,
      // however few of them the first page holds.
      for (let id = 1; id <= 12; id++) db.cvDeliveries.push({ ...delivery, id, deliveryDate: Date.now() + id })
    },
  })
  app.setCount('num11', 12)
  await tap('尹佳')
  app.backPage()
  await settle()
  expect(app.caches.mNum.num11[0].num).toBe(11)
})

it('leaves the list of resumes where it stood when one of them is gone', async () => {
  const { app, platform, tap, text, settle, sentTo } = await openApp('recruitCenterList', { as: 'company' })
  const { resumeId } = deliveryOf(platform.db, '1310', '2001')
  // Only the resume goes; the delivery stays and now refers to a resume that can't be found, so
  // the list still offers it for tapping.
  platform.db.resumes = platform.db.resumes.filter(({ id }) => id !== resumeId)
  await tap('尹佳')
  expect(text()).toContain('简历不存在')
  // Taken after the failed visit and before going back, so that only the requests caused by the
  // return are counted.
  const asked = sentTo('/usrCvDelivery/query').length
  app.backPage()
  await settle()
  // A list that begins anew asks twice.
  expect(sentTo('/usrCvDelivery/query')).toHaveLength(asked + 1)
})

it('sends an invitation once, though the answer is lost, and takes it back', async () => {
  const screen = await openApp('recruitInterviewInviteDetail', {
    as: 'company',
    keys: { recruitInterviewInviteDetailRecruitResumesId: 9006 },
  })
  const { tap, fill, text, platform } = screen
  // Looks the row up at each call, so every assertion sees what is stored at that moment.
  const delivery = () => platform.db.cvDeliveries.find(({ id }) => id === 9006)!
  expect(text()).toContain('振安路88号模具城A区')
  await tap('发送')
  expect(text()).toContain('时间不能为空')
  // Three days ahead, so that 9:30 on that day is still to come at whatever hour the test runs.
  const soon = new Date(Date.now() + 3 * 86_400_000)
  await tap('选择面试时间')
  const parts = [soon.getFullYear(), soon.getMonth() + 1, soon.getDate(), 9, 30]
  // The picker's labels have two digits, so 9 is tapped as '09', while the year is long enough to
  // stay as it is. The order is year, month, day, hour, minute.
  for (const part of parts) await tap(String(part).padStart(2, '0'))
  await tap('确定')
  await tap('联系人')
  await fill('联系人信息', '陈小姐')
  await tap('确定')
  await tap('返回')
  expect(text()).toContain('填写的内容尚未提交')
  // Declines to leave, so the time and the contact entered so far are kept for the steps below.
  await tap('取消')
  await tap('电话')
  await fill('联系方式', '123')
  await tap('确定')
  expect(text()).toContain('联系电话格式不对')
  // The refused number leaves the editor open, which is why the field is filled again without
  // tapping 电话 first.
  await fill('联系方式', '13800002001')
  await tap('确定')
  await tap('发送')
  expect(text()).toContain('备注不能为空')
  await tap('备注')
  await fill('备注信息', '带作品')
  await tap('确定')
  // The server carries out the request but its reply gets lost. The app has to report success all
  // the same, and without a second sendJob.
  screen.losing.push('/usrCvDelivery/sendJob')
  await tap('发送')
  expect(text()).toContain('发送成功')
  expect(delivery()).toMatchObject({ state: 2, selfState: 1, person: '陈小姐', interviewDetails: '带作品' })
  expect(screen.sentTo('/usrCvDelivery/sendJob')).toHaveLength(1)

  screen.losing.length = 0
  await tap('取消面试')
  expect([delivery().state, text().includes('取消面试')]).toEqual([3, false])
  await tap('发送')
  expect(delivery()).toMatchObject({ state: 2, selfState: 1 })

  // The person accepts while the page still shows an open invitation. Neither button may then
  // change the stored state, which the last line checks.
  delivery().selfState = 3
  for (const [word, button] of [
    ['取消', '取消面试'],
    ['发送', '发送'],
  ] as const) {
    await tap(button)
    expect(text()).toContain(`对方已接受邀请，无法${word}`)
  }
  expect(delivery().state).toBe(2)
})

it('does not send an invitation again to a time that has passed', async () => {
  const screen = await openApp('recruitInterviewInviteDetail', {
    as: 'company',
    keys: invited,
    // One minute ago. The refusal has to come before any request, hence the empty list of sendJob
    // calls below. The void drops the value of the assignment, so seed returns nothing.
    seed: db => void (db.cvDeliveries.find(({ id }) => id === 9004)!.interviewDate = Date.now() - 60_000),
  })
  await screen.tap('发送')
  expect(screen.text()).toContain('你选择的时间要大于当前时间')
  expect(screen.sentTo('/usrCvDelivery/sendJob')).toEqual([])
})

it('shows the company that its invitation was declined, before it looks for another time', async () => {
  const { platform, tap, text, app } = await openApp('recruitInterviewInviteDetail', {
    as: 'company',
    keys: invited,
    seed: db => void (deliveryOf(db, '1002', '2001').interviewDate = Date.now() - 60_000),
  })
  expect(text()).toContain('待接受')
  // The time has passed as well, so two refusals are possible. The exact toast proves that the
  // answer is looked at before the time; otherwise the company would pick a new time for somebody
  // who has declined.
  deliveryOf(platform.db, '1002', '2001').selfState = 4
  await tap('发送')
  expect(app.$toast.text.value).toBe('对方已拒绝邀请，无法发送')
  expect(text()).toContain('已拒绝')
})

it('shows a moved interview before it can be accepted', async () => {
  const screen = await openApp('jobhuntInterviewInviteDetail', { as: 'friend', keys: invited })
  const { tap, text, platform } = screen
  const delivery = platform.db.cvDeliveries.find(({ id }) => id === 9004)!
  // A date and time without a zone is read as local time, so the page shows 15:00 wherever the
  // test runs.
  delivery.interviewDate = new Date('2030-05-06T15:00').getTime()
  await tap('接受')
  expect(text()).toContain('面试信息已发生变化，请确认后再操作')
  expect(text()).toContain('2030-05-06 15:00')
  // Now the place alone differs from what the page has shown. This tap is refused too, and
  // selfState stays 1 until the person has seen the new address.
  delivery.interviewAddress = '南城办事处'
  await tap('接受')
  expect([delivery.selfState, text().includes('南城办事处')]).toEqual([1, true])

  // With nothing changed since the last look, the third tap goes through, and the page must show
  // the acceptance even though its reply is lost.
  screen.losing.push('/usrCvDelivery/updateSelfState')
  await tap('接受')
  expect(text()).toContain('已接受')
  expect(delivery.selfState).toBe(3)
})

it('tells of an invitation that was cancelled meanwhile', async () => {
  const screen = await openApp('jobhuntInterviewInviteDetail', { as: 'friend', keys: invited })
  // Cancelled after the page was read. The tap has to notice this before it answers, so no
  // updateSelfState is sent.
  screen.platform.db.cvDeliveries.find(({ id }) => id === 9004)!.state = 3
  await screen.tap('接受')
  expect(screen.text()).toContain('对方已取消面试邀请，无法操作')
  expect(screen.text()).toContain('已失效')
  expect(screen.sentTo('/usrCvDelivery/updateSelfState')).toEqual([])
})

it.each([
  ['jobhuntInterviewInviteDetail', '接受', { state: 3 }, '对方已取消面试邀请，无法操作'],
  ['recruitInterviewInviteDetail', '取消面试', { selfState: 3 }, '对方已接受邀请，无法取消'],
  ['recruitInterviewInviteDetail', '发送', { selfState: 4 }, '对方已拒绝邀请，无法发送'],
] as const)('says on %s why it is too late to tap %s', async (route, button, change, says) => {
  const screen = await openApp(route, { as: route.startsWith('job') ? 'friend' : 'company', keys: invited })
  const { platform, tap, text } = screen
  const { call } = platform
  // Makes the change at the moment the request arrives, after the page's own check has passed, so
  // the reason has to be found out from the refusal. The original call is taken out beforehand;
  // calling platform.call in here would never end.
  platform.call = (path, ...rest) => {
    if (/updateSelfState|sendJob/.test(path)) Object.assign(deliveryOf(platform.db, '1002', '2001'), change)
    return call(path, ...rest)
  }
  await tap(button)
  expect(text()).toContain(says)
})

it('says why an invitation is refused that a colleague has sent meanwhile', async () => {
  const delivery = (db: Db) => deliveryOf(db, '1002', '2001')
  const { platform, tap, text } = await openApp('recruitInterviewInviteDetail', {
    as: 'company',
    keys: invited,
    seed: db => void (delivery(db).state = 3),
  })
  // The page still knows the invitation as cancelled and so offers to send it. The first tap just
  // fails; by the second the page knows of the acceptance and can name it.
  Object.assign(delivery(platform.db), { state: 2, selfState: 3 })
  await tap('发送')
  expect(text()).toContain('发送失败')
  await tap('发送')
  expect(text()).toContain('对方已接受邀请，无法发送')
})

it('brings new invitations and answers to the lists when they are shown again', async () => {
  const screen = await openApp('jobhuntInterviewInviteList', { as: 'buyer' })
  const { app, tap, text } = screen
  // Collects the marks that are missing, so a failure names them. All four must be there at first,
  // or the later absence of 待接受 would prove nothing.
  expect(['待接受', '已接受', '已拒绝', '已取消'].filter(mark => !text().includes(mark))).toEqual([])
  await tap('东莞晟阔模具')
  expect(text()).toContain('邀请信息已取消，无法查看')
  await tap('广州保险杠')
  await tap('接受')
  // Set after accepting and just before going back, so the drop to 0 comes from the return to the
  // list.
  app.setCount('num7', 1)
  app.backPage()
  await screen.settle()
  expect(text()).not.toContain('待接受')
  expect(app.caches.mNum.num7[0].num).toBe(0)
})

it('finds an invitation that was sent anew after it was cancelled', async () => {
  const { platform, tap, route } = await openApp('jobhuntInterviewInviteList', {
    as: 'friend',
    seed: db => void (deliveryOf(db, '1002', '2001').state = 3),
  })
  deliveryOf(platform.db, '1002', '2001').state = 2
  // The list was read while the invitation was cancelled, so the first tap may still meet the old
  // state. What counts is that the second ends on the invitation.
  for (let taps = 0; taps < 2; taps++) await tap('东莞精锐')
  expect(route()).toBe('jobhuntInterviewInviteDetail')
})

it('asks nobody for a resume who has gone back while his deliveries were read', async () => {
  const { app, phone, platform, tap, text, route, until } = await openApp('helpCenter', { as: 'fresh' })
  platform.delays.push({ path: '/usrCvDelivery/isCV', ms: 300, times: 1 })
  void app.open('recruitDetail', { Id: '7001' })
  await until(() => text().includes('投递简历'))
  // Not awaited yet, so that back is pressed while the reply of isCV is still held up for 300 ms.
  const tapped = tap('投递简历')
  phone.pressBack()
  await tapped
  expect(text()).toContain('你还没有创建简历')
  expect(route()).toBe('recruitDetail')
})

it('takes no refusal for the delivery of a resume that has never arrived', async () => {
  const { tap, text, platform } = await openApp('recruitDetail', { as: 'friend', keys: { recruitDetailId: 7001 } })
  // Sending fails, and the check that follows is answered with a refusal. That refusal says
  // nothing about the resume, so the page may claim no success and must go on offering the button.
  platform.delays.push(
    { path: '/usrCvDelivery/sendCV', status: 500, times: 1 },
    { path: '/usrCvDelivery/isCV', answer: { code: 0, msg: '系统繁忙' }, times: 1 },
  )
  await tap('投递简历')
  await tap(platform.db.resumes.find(({ craftsmanId }) => craftsmanId === '1002')!.resumeName)
  expect(text()).not.toContain('投递成功')
  expect(text()).toContain('投递简历')
})

// A post ends by its state or by its last day: setHours gives today's midnight, and 24 hours less
// makes toDate yesterday.
it.each([
  ['closed', { state: 0 }],
  ['over', { toDate: new Date().setHours(0, 0, 0, 0) - 24 * 3600_000 }],
])('shows a post that is %s to those who have applied, and takes nobody else', async (_, change) => {
  const { tap, text, platform, app, settle } = await openApp('recruitDetail', {
    as: 'friend',
    keys: { recruitDetailId: 7001 },
  })
  const { db } = platform
  const post = db.jobPosts.find(({ id }) => id === 7001)!
  const all = {
    address: '',
    industryTypeName: '',
    intention: '',
    fullPartTime: '',
    page: 1,
    state: 1,
    isChain: 1,
  } as const
  const isListed = async () => rowsIn(await app.post('/compRecruit/querySearch', all)).some(({ id }) => id === '7001')
  expect(await isListed()).toBe(true)
  // The page was opened before this, so it still offers to apply, and the refusal comes only once
  // a resume is chosen.
  Object.assign(post, change)
  expect(await isListed()).toBe(false)
  await tap('投递简历')
  await tap(db.resumes.find(({ craftsmanId }) => craftsmanId === '1002')!.resumeName)
  expect(text()).toContain('该职位已停止招聘')
  expect(text()).not.toContain(post.posiName)

  // He has deleted the resume since.
  db.cvDeliveries.push({ ...db.cvDeliveries[0]!, id: 1, craftsmanId: '1002', recruitId: 7001, resumeId: 0 })
  // The same post that was closed to a new applicant must open from the list of somebody who has a
  // delivery for it.
  await app.push('myDeliveryList')
  await settle()
  await tap(post.posiName)
  expect(text()).toContain('已投递')
})

it('says that another phone has sent a resume meanwhile', async () => {
  const { tap, text, platform } = await openApp('recruitDetail', { as: 'friend', keys: { recruitDetailId: 7001 } })
  const { db } = platform
  // Added after the page was read, so the button is still there; the earlier delivery shows only
  // after a resume has been picked.
  db.cvDeliveries.push({ ...db.cvDeliveries[0]!, id: 1, craftsmanId: '1002', recruitId: 7001 })
  await tap('投递简历')
  await tap(db.resumes.find(({ craftsmanId }) => craftsmanId === '1002')!.resumeName)
  expect(text()).toContain('已投递')
})

it('lets somebody who has deleted the resume that he sent send another one in its place', async () => {
  const { tap, text, platform, app, settle } = await openApp('resumesList', { as: 'friend' })
  const { db } = platform
  const { recruitId, posiName } = deliveryOf(db, '1002', '2001')
  const [resume] = db.resumes.filter(({ craftsmanId }) => craftsmanId === '1002')
  db.resumes.push({ ...resume!, id: 1, resumeName: '重新写的' })
  // Deleted by request, not by editing the database, so that the server also does to the delivery
  // whatever belongs to a deletion.
  await app.post('/usrResume/delete', { id: String(resume!.id) })
  void app.open('recruitDetail', { Id: String(recruitId) })
  await settle()
  await tap('投递简历')
  await tap('重新写的')
  expect(text()).toContain('已投递')
  // The invitation that had come stands.
  const sent = db.cvDeliveries.filter(each => each.craftsmanId === '1002' && each.posiName === posiName)
  // Arrays must match in length here, so a second delivery beside the old one would fail. Only the
  // resume is exchanged.
  expect(sent).toMatchObject([{ resumeId: 1, state: 2, selfState: 1, interviewDate: expect.any(Number) }])
})

it.each([
  ['cancelled', { state: 3, selfState: 1 }],
  ['declined', { state: 2, selfState: 4 }],
])('takes another resume after an invitation that was %s for a new one', async (_, over) => {
  const { platform, app } = await openApp('resumesList', { as: 'friend' })
  const { db } = platform
  const { id } = db.resumes.find(({ craftsmanId }) => craftsmanId === '1002')!
  // Object.assign returns the stored row, so this line changes the delivery and reads its fields
  // at once. Unlike an open invitation, one that has ended doesn't stand: the new resume sets both
  // states back to 0.
  const { recruitId, companyId, posiName } = Object.assign(deliveryOf(db, '1002', '2001'), over, { resumeId: 0 })
  const sent = { craftsmanId: '1002', companyId, posiName, recruitId: String(recruitId), resumeId: String(id) }
  expect(await app.post('/usrCvDelivery/sendCV', { ...sent, state: 0, selfState: 0 })).toBe(true)
  expect(deliveryOf(db, '1002', '2001')).toMatchObject({ state: 0, selfState: 0 })
})

it('calls no post answered because the server refuses to say', async () => {
  expectError('The server refused')
  const { tap, text, app } = await openApp('recruitDetail', {
    as: 'friend',
    keys: { recruitDetailId: 7001 },
    seed: (_, { delays }) => void delays.push({ path: '/usrCvDelivery/isCV', answer: { code: 0, msg: '系统繁忙' } }),
  })
  // A refused check leaves the question open, so the page must not take it for a delivery. The tap
  // asks again and passes on the server's own words.
  expect(text()).not.toContain('已投递')
  await tap('投递简历')
  expect(app.$toast.text.value).toBe('系统繁忙')
})

it('delivers a resume once, and asks again after a check that failed', async () => {
  expectError('/usrCvDelivery/isCV: 500')
  const screen = await openApp('recruitDetail', {
    as: 'friend',
    keys: { recruitDetailId: 7001 },
    // Fails once, while the page opens. The tap on 投递简历 has to repeat the check instead of relying
    // on the failed one.
    seed: (_db, platform) => platform.delays.push({ path: '/usrCvDelivery/isCV', status: 500, times: 1 }),
  })
  const { tap, text, platform } = screen
  const sent = () => platform.db.cvDeliveries.filter(each => each.recruitId === 7001 && each.craftsmanId === '1002')
  await tap('投递简历')
  const [resume] = platform.db.resumes.filter(({ craftsmanId }) => craftsmanId === '1002')
  // The resume arrives but the reply doesn't, so sending again would risk a second row; exactly
  // one is expected.
  screen.losing.push('/usrCvDelivery/sendCV')
  await tap(resume!.resumeName)
  expect(text()).toContain('投递成功')
  expect(text()).toContain('已投递')
  expect(sent()).toHaveLength(1)
  await tap('立即沟通')
  expect(screen.sentTo('/usrChatObject/insertChat')).toMatchObject([{ recruitId: '7001', objectNo: '3001' }])
})
