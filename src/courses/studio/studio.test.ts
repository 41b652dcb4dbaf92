/*
 * Tests how a teacher manages and edits lessons: first the table of buttons on its own, then the
 * shelves and the form through the screens. The form tests compare the files in each request with
 * the lesson stored on the test platform, as an upload must neither be lost nor sent twice. To get
 * there they lose answers on purpose, clear losing again and publish once more. What was found in
 * the database before a step is held against it afterwards.
 */
import { expect, it, vi } from 'vitest'
import { chooseFile } from '../../../tests/chooseFile'
import { expectError } from '../../../tests/console'
import { openApp } from '../../../tests/openApp'
import { givePicture } from '../../../tests/pictures'
import { tapRow } from '../../../tests/slidRows'
import { buttonsOf } from './shelf'

// Each row gives shelf, review, state and the texts expected in their order. A lesson in review
// (0) offers nothing, and one without a state can be neither shown nor hidden.
it.each([
  ['own', 1, 'T', '发布平台 下架 编辑'],
  ['own', 1, 'F', '发布平台 上架 编辑'],
  ['own', 1, undefined, '发布平台 编辑'],
  ['own', 0, 'T', ''],
  ['own', 2, 'T', '编辑'],
  ['platform', 1, 'T', '下架 编辑 删除'],
  ['platform', 1, 'F', '上架 编辑 删除'],
  ['platform', 0, 'F', ''],
  ['platform', 2, 'T', '编辑 删除'],
] as const)('offers on the %s shelf, in review %s and state %s: %s', (shelf, review, state, texts) => {
  // buttonsOf returns all five buttons each time and marks them with isShow, so the hidden ones
  // are dropped before the texts are joined.
  const buttons = buttonsOf(shelf, review, state).filter(({ isShow }) => isShow)
  expect(buttons.map(({ text }) => text).join(' ')).toBe(texts)
})

it('shows what was sold today, and leads to the lessons', async () => {
  const screen = await openApp('coursesMain', { as: 'buyer' })
  expect(screen.sentTo('/usrCollegeOrder/classTodayNum')[0]).toMatchObject({ fromUsrNo: '1001', state: '5' })
  await screen.tap('课程管理')
  expect(screen.route()).toBe('coursesManagementList')
  await screen.tap('电极设计')
  expect(screen.text()).toContain('￥99.5')
})

it('takes a lesson off its shelf, offers another to the platform, and takes it back', async () => {
  const screen = await openApp('coursesManagementList', { as: 'buyer' })
  const lesson = screen.platform.db.lessons.find(({ courseName }) => courseName === '电极设计')!
  const isOff = () => screen.platform.db.lessons.filter(each => each.owner === '1001' && each.isChain === 'F').length
  const before = isOff()
  await screen.tap('下架')
  expect(screen.text()).toContain('已下架')
  await screen.tap('平台书架')
  expect(screen.text()).toContain('电极设计')
  await screen.tap('删除')
  await screen.tap('确定')
  // Only the lesson taken off at the start counts here; the deletion on the platform's shelf adds
  // none and leaves the owner of 电极设计 as it was.
  expect(isOff()).toBe(before + 1)
  expect(lesson.owner).toBe('1001')
})

it('leaves a long list of lessons where it stands when a later one is taken off the shelf', async () => {
  // Elements report a height of 800 until the later row has loaded, and their real one again
  // before the tap.
  const height = vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(800)
  const screen = await openApp('coursesManagementList', {
    as: 'buyer',
    seed({ lessons }) {
      const own = lessons.find(({ courseName }) => courseName === '电极设计')!
      // Four copies lengthen the list. The suffixes 01 to 04 keep the ids apart, so an action on
      // one copy can't hit another.
      for (let at = 1; at < 5; at++) lessons.push({ ...own, courseId: `${own.courseId}0${at}`, publishDate: at })
    },
  })
  // Index 12 is the thirteenth row. Until it is loaded this gives undefined, which lets the test
  // wait for it.
  const last = () => document.querySelectorAll('.sliding-rows li')[12]?.textContent
  await screen.until(last)
  height.mockRestore()
  await tapRow(screen, 12, '下架')
  expect(last()).toContain('已下架')
})

it('opens the sheet for the platform as often as it is asked for, and with the class that a lesson has', async () => {
  const screen = await openApp('coursesManagementList', { as: 'buyer' })
  for (let time = 0; time < 2; time++) {
    await screen.tap('发布平台')
    expect(screen.text()).toContain('课程分类')
    screen.app.backPage()
    // The sheet may take a moment to go; the second round must not find the text of the first one.
    await vi.waitFor(() => expect(screen.text()).not.toContain('课程分类'))
  }
  await screen.tap('平台书架')
  await screen.tap('编辑')
  expect(screen.text()).toMatch(/课程分类\s*\S+ \S+/)
})

it('changes a lesson without losing or sending a file', async () => {
  // Reads id when called, so it may be used only after the seed has filled it.
  const lessonOf = (screen: Awaited<ReturnType<typeof openApp>>) =>
    screen.platform.db.lessons.find(({ courseId }) => courseId === id)!
  let id = ''
  const screen = await openApp('coursesManagementList', {
    as: 'buyer',
    // The seed keeps the id for later; && undefined makes it return nothing in place of that id.
    seed: db => (id = db.lessons.find(({ courseName }) => courseName === '电极设计')!.courseId) && undefined,
  })
  // A copy, since a stored lesson changed in place would also change what it is compared with.
  const before = { ...lessonOf(screen) }
  await screen.app.open('coursesCreate', { Id: id })
  await screen.settle()
  await chooseFile(screen, '试看课程', new File(['…'], 'film.mov'))
  expect(screen.text()).toContain('请上传mp4格式的文件')
  await screen.tap('课程标题')
  // 51 characters are one more than allowed, hence the 1 in the message.
  await screen.fill('请输入课程标题', '电'.repeat(51))
  await screen.tap('确定')
  expect(screen.text()).toContain('课程标题过长,超出1字')
  await screen.fill('请输入课程标题', '电极设计与拆分')
  await screen.tap('确定')
  await screen.tap('发布')
  expect(screen.route()).toBe('coursesManagementList')
  const [sent] = screen.sentTo('/zrClassCourse/insertZrClassCourseApp')
  // An empty file means that the film stays as it is. The refused mov file leaves no trace in the
  // request.
  expect((sent!.videos_file as File).size).toBe(0)
  expect(sent).not.toHaveProperty('previewVideosFile')
  const { videosFile, previewVideosFile, focusFile, tollWork, imagesFile } = before
  // Files and paid homework are unchanged, while the edited lesson goes back into review.
  expect(lessonOf(screen)).toMatchObject({
    videosFile,
    previewVideosFile,
    focusFile,
    tollWork,
    imagesFile,
    courseName: '电极设计与拆分',
    auditState: 0,
  })
})

it('keeps homework from learners that its teacher no longer sells', async () => {
  const screen = await openApp('coursesManagementList', { as: 'buyer' })
  const lesson = screen.platform.db.lessons.find(({ owner, isToll }) => owner === '1001' && isToll === 'T')!
  // Without free homework the paid one is all that could show on the lesson's page, and the lesson
  // counts as passed.
  Object.assign(lesson, { freeWork: '', auditState: 1 })
  await screen.app.open('coursesCreate', { Id: lesson.courseId })
  await screen.settle()
  await screen.tap('上传作业')
  await screen.tap('收费作业')
  await screen.tap('保存')
  await screen.tap('发布')
  expect(screen.route()).toBe('coursesManagementList')
  await screen.app.open('userCoursesDetail', { Id: lesson.courseId, UserId: '1001', UserType: 0 })
  await screen.settle()
  // Proves that the page has loaded; otherwise the missing homework below would say nothing.
  expect(screen.text()).toContain(lesson.courseName)
  expect(screen.text()).not.toContain('作业')
})

it('sends the new film of a lesson once, also when the answer is lost and the title changes after it', async () => {
  let id = ''
  const screen = await openApp('coursesManagementList', {
    as: 'buyer',
    seed: db => (id = db.lessons.find(({ courseName }) => courseName === '电极设计')!.courseId) && undefined,
  })
  await screen.app.open('coursesCreate', { Id: id })
  await screen.settle()
  await chooseFile(screen, '上传课件', new File(['film'], 'film.mp4'))
  await screen.tap('删除文件')
  expectError('Failed to fetch')
  // Both the insert and the look-up lose their answers, so the app can't tell whether the lesson
  // was stored and stays on the form.
  screen.losing.push('/zrClassCourse/insertZrClassCourseApp', '/zrClassCourse/selectClassDetails')
  await screen.tap('发布')
  expect(screen.route()).toBe('coursesCreate')
  screen.losing.length = 0
  await screen.tap('课程标题')
  await screen.fill('请输入课程标题', '电极设计与拆分')
  await screen.tap('确定')
  await screen.tap('发布')
  expect(screen.route()).toBe('coursesManagementList')
  const sent = screen.sentTo('/zrClassCourse/insertZrClassCourseApp')
  // The first request carries the 4 bytes of 'film', the second an empty file, though the title
  // has changed in between.
  expect(sent.map(({ videos_file }) => (videos_file as File).size)).toEqual([4, 0])
  // The deleted file is still sent as an empty text on the second try.
  expect(sent.at(-1)).toHaveProperty('focusFile', '')
  expect(screen.platform.db.lessons.find(({ courseId }) => courseId === id)!.courseName).toBe('电极设计与拆分')
})

it('gives a new lesson the film that was exchanged after a lost answer, also when that try gets lost', async () => {
  const screen = await openApp('coursesCreate', { as: 'buyer', keys: { coursesCreateId: 0 } })
  const { tap, fill, losing } = screen
  // Loses the given answers for one tap only, then clears the list for the next.
  const publish = async (...lost: typeof losing) => {
    losing.push(...lost)
    await tap('发布')
    losing.length = 0
  }
  await tap('课程标题')
  await fill('请输入课程标题', '修模入门')
  await tap('确定')
  await givePicture(screen, '课程封面')
  await chooseFile(screen, '上传课件', new File(['film'], 'draft.mp4'))
  expectError('Failed to fetch')
  await publish('/zrClassCourse/insertZrClassCourseApp', '/zrClassCourse/queryMsgForPageApp')
  await chooseFile(screen, '上传课件', new File(['whole film'], 'final.mp4'))
  // The first try with the new film fails with status 500 and the second goes through. The new
  // film must be sent again then, and the lesson from the lost first answer must be changed, not
  // joined by another.
  screen.platform.delays.push({ path: '/zrClassCourse/insertZrClassCourseApp', status: 500, times: 1 })
  await publish()
  await publish()
  const made = screen.platform.db.lessons.filter(({ courseName }) => courseName === '修模入门')
  expect(made.map(({ videosFile }) => videosFile)).toEqual(['final.mp4'])
})
