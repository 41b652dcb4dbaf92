/*
 * Follows somebody who looks for work through resumes, their entries and job ads, and a company
 * that wants the seeker's number. Each test opens a screen with a role, acts by taps and typed
 * text, and compares both the page and the rows of the test platform. Two controls shape the
 * server's behaviour: `losing` names paths whose answers get lost, and `delays` holds answers back
 * or replaces them.
 */
import { expect, it, vi } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'

type Opened = Awaited<ReturnType<typeof openApp>>

/**
 * The default number belongs to the role 'buyer'; tests with the role 'fresh' pass '1003'. The
 * table is read again at each call, so the result shows the state after the latest save.
 */
const own = ({ platform }: Opened, no = '1001') => platform.db.resumes.filter(({ craftsmanId }) => craftsmanId === no)
/**
 * Picks the first resume with a salary, which sets it apart from 项目管理, the one that lacks details.
 */
const whole = (screen: Opened) => own(screen).find(({ salary }) => salary)!
const shownTitles = () => document.querySelector('.labels')!.textContent

async function openResume() {
  const screen = await openApp('resumesList', { as: 'buyer' })
  await screen.tap('模具顾问 按天计')
  return screen
}

it('lists the resumes, says what one lacks, and deletes it after a question', async () => {
  const screen = await openApp('resumesList', { as: 'buyer' })
  const { text, tap } = screen
  expect(text()).toContain('简历信息填写不完整，请补充（个人信息、职称、个人优势必填）')
  await tap('删除项目管理')
  await tap('确定')
  expect(text()).toContain('删除成功')
  expect(own(screen)).toHaveLength(1)
})

it('opens strengths and titles with what is stored, and shows a value once it is stored', async () => {
  const screen = await openResume()
  const { text, tap, fill, platform } = screen
  await tap('个人优势')
  expect(document.querySelector('textarea')!.value).toBe(whole(screen).skill)
  // 500 characters are one more than allowed. The refusal leaves the panel open, so the next text
  // can be typed without opening it again.
  await fill('个人优势', '字'.repeat(500))
  await tap('确定')
  expect(text()).toContain('最多可填写499个字')
  await fill('个人优势', '会修模')
  await tap('确定')
  expect(whole(screen).skill).toBe('会修模')

  await tap('我的职称')
  await tap('抛光技师')
  // Only the first save is refused, because of `times: 1`; the second tap on 确定 reaches the normal
  // answer.
  platform.delays.push({ path: '/usrResume/insert', answer: { code: 0 }, times: 1 })
  await tap('确定')
  expect(text()).toContain('获取数据失败')
  // The page must not run ahead of the server: a title shows up only after its save went through.
  expect(shownTitles()).not.toContain('抛光技师')
  // The choice is still open.
  await tap('确定')
  expect(shownTitles()).toContain('抛光技师')
  expect(JSON.parse(whole(screen).jobTitle!)).toHaveLength(4)

  await tap('期望薪资')
  // Only the upper bound is tapped. The lower one, 15000, is where the picker already stands, so
  // the pair becomes '15000,25000'.
  await tap('25000元')
  expect(text()).toContain('15000元-25000元')
  expect(whole(screen)).toMatchObject({ salary: '15000,25000', unit: '元' })
})

it.each([
  ['期望薪资', '/usrJobSalary/queryList', '16000元'],
  ['我的职称', '/usrJobTitle/queryList', 'CNC编程师'],
] as const)('covers no text that is being entered with late choices for %s', async (part, path, choice) => {
  const { tap, text } = await openApp('resumesDetail', {
    as: 'buyer',
    keys: { resumesDetailId: 6016 },
    // Holding the choices back for 200 ms lets the other panel open before they arrive.
    seed: (_, { delays }) => void delays.push({ path, ms: 200 }),
  })
  // The first tap still waits for its choices when the second opens the text panel, and the late
  // list must not lay itself over that.
  await Promise.all([tap(part), tap('个人优势')])
  expect(text()).not.toContain(choice)
  await tap('取消')
  // Asked for again with nothing else open, the same choices do appear.
  await tap(part)
  expect(text()).toContain(choice)
})

it('takes the birth date of a craftsman near his pension', async () => {
  const { tap, text } = await openApp('resumesEditInfo', { as: 'fresh' })
  // 62 years back checks that the picker reaches far enough into the past.
  const year = String(new Date().getFullYear() - 62)
  await tap('出生年月日')
  for (const part of [year, '05', '20', '确定']) await tap(part)
  expect(text()).toContain(`${year}-05-20`)
})

it('lets somebody who leaves school soon name the day on which he begins to work', async () => {
  const { tap, text } = await openApp('resumesEditInfo', { as: 'fresh' })
  const year = new Date().getFullYear()
  // Taps the row, then each part of the date, then 确定. Numbers become strings, because `tap` looks
  // for text.
  const choose = async (title: string, ...parts: unknown[]) => {
    for (const part of [title, ...parts, '确定']) await tap(String(part))
  }
  await choose('出生年月日', year - 22, '05', 20)
  // The last day of this year usually still lies ahead, so the picker must not end at today.
  await choose('参加工作时间', year, 12, 31)
  expect(text()).toContain(`${year}-12-31`)
})

it('makes a resume of a part that is saved without one', async () => {
  // The keys give a name but no id, so there is no resume to change until the first part is saved.
  const screen = await openApp('resumesDetail', { as: 'fresh', keys: { resumesDetailName: '抛光' } })
  await screen.tap('个人优势')
  await screen.fill('个人优势', '镜面A1')
  await screen.tap('确定')
  await screen.tap('期望薪资')
  await screen.tap('面议')
  // One row with both parts shows that the second save changed the resume made by the first, and
  // did not add another.
  expect(own(screen, '1003')).toMatchObject([{ resumeName: '抛光', skill: '镜面A1', salary: '0,0', unit: '' }])
  // Nobody else's can be read.
  expect(await screen.app.post('/usrResume/queryOne', { id: '6001' })).not.toHaveProperty('data')
  expect(screen.text()).toContain('面议')
})

it('makes one resume of two parts when the answer to the first is lost', async () => {
  const screen = await openApp('resumesDetail', { as: 'fresh', keys: { resumesDetailName: '抛光' } })
  const { tap, fill, losing, phone, settle } = screen
  await tap('个人优势')
  await fill('个人优势', '镜面A1')
  // The lost requests below put this error on the console, so it is announced before they are
  // sent.
  expectError('Failed to fetch')
  // With the list lost as well, `saveResume` can't look up whether its resume was made. The app is
  // left not knowing, although the row may exist.
  losing.push('/usrResume/insert', '/usrResume/queryList')
  await tap('确定')
  // Emptying the array in place lets answers through again; from here the list can be read, and
  // the resume be found by its name and time.
  losing.length = 0
  phone.pressBack()
  await settle()
  await tap('期望薪资')
  await tap('面议')
  // Had the second part made its own resume, there would be two rows, each with half of the
  // values.
  expect(own(screen, '1003')).toMatchObject([{ resumeName: '抛光', skill: '镜面A1', salary: '0,0' }])
})

it('asks for one to five titles, and keeps those that are no longer offered', async () => {
  const { text, tap } = await openApp('resumesDetail', {
    as: 'buyer',
    keys: { resumesDetailId: 6016 },
    // Stores a title that the server's list doesn't offer, as the only one chosen.
    seed: db => void (db.resumes.find(({ id }) => id === 6016)!.jobTitle = '[{"text":"老式画图员","isOption":true}]'),
  })
  await tap('我的职称')
  // The title is already chosen, so this tap takes it away and leaves none.
  await tap('老式画图员')
  await tap('确定')
  expect(text()).toContain('请至少选择1项')
  // Six titles are one too many; dropping 不限 afterwards brings them down to five, and the old
  // title must be among those kept.
  for (const title of ['老式画图员', '不限', '模具设计师', 'CNC编程师', '模具钳工', '抛光技师']) await tap(title)
  await tap('确定')
  expect(text()).toContain('最多可选择5项')
  await tap('不限')
  await tap('确定')
  expect(shownTitles()).toContain('老式画图员')
})

it('adds an entry once although its answer is lost, and deletes it', async () => {
  const screen = await openResume()
  const { text, tap, fill, route, losing, app, settle } = screen
  // Reads the list anew each time, as a save may replace it.
  const entries = () => whole(screen).usrResumeItemList!
  const before = entries().length
  await tap('教育经历')
  await tap('保存')
  expect(text()).toContain('学校名称不能为空')
  await fill('学校名称', '东莞理工学院')
  await tap('学历')
  await tap('本科')
  await fill('所学专业', '机械')
  await tap('保存')
  // The end is set to 至今 from the start, so the notice is about the beginning alone.
  expect(text()).toContain('在校时间不能为空')
  await tap('在校时间开始')
  await tap(String(new Date().getFullYear() - 3))
  await tap('03')
  await tap('确定')
  // The entry gets stored but its answer is lost. The count below must grow by one, not by two,
  // and the app still has to return to the resume.
  losing.push('/usrResumeItem/insert')
  await tap('保存')
  losing.length = 0
  expect(route()).toBe('resumesDetail')
  expect(entries()).toHaveLength(before + 1)
  // The new entry stands first. '4' is the value of 本科, and '2' marks a time at school.
  expect(entries()[0]).toMatchObject({ schoolName: '东莞理工学院', education: '4', studyEnd: '至今', itemType: '2' })

  await tap('东莞理工学院')
  await tap('删除')
  await tap('确定')
  expect(entries()).toHaveLength(before)
  // After the deletion, one step back leads to the list and not to the entry that is gone.
  app.backPage()
  await settle()
  expect(route()).toBe('resumesList')
})

it('leads from an ad to a new resume and back, with all that was typed', async () => {
  const { app, tap, route, settle, text, fill } = await openApp('jobhuntCreate', { as: 'fresh' })
  await fill('求职标题', '找模具设计的工作')
  await tap('我的简历')
  expect(text()).toContain('你尚未创建简历，是否马上填写？')
  await tap('确定')
  expect(route()).toBe('resumesList')
  app.backPage()
  await settle()
  expect(route()).toBe('jobhuntCreate')
  // The title was typed before the detour and never saved, so it has to outlive the change of
  // screens.
  expect(document.querySelector('input')!.value).toBe('找模具设计的工作')

  // Opened from the user centre, the list leads back there.
  await app.replace('userCenter')
  await settle()
  await tap('我的简历')
  app.backPage()
  await settle()
  expect(route()).toBe('userCenter')
})

it('publishes an ad once, closed at first, and lets only a complete resume stand in it', async () => {
  const { tap, fill, text, route, losing, platform } = await openApp('jobhuntList', { as: 'buyer' })
  await tap('添加')
  await fill('求职标题', '模具顾问')
  await tap('求职职称')
  await tap('不限')
  await tap('我的简历')
  // This resume is refused for its gaps, and the chooser stays open for the next tap.
  await tap('项目管理')
  expect(text()).toContain('该简历信息不完善无法选择')
  await tap('模具顾问 按天计')
  await tap('期望薪酬')
  await tap('面议')
  // Part-time work drops the pay just chosen, which is why the first attempt to publish fails on
  // 期望薪酬.
  await tap('兼职')
  await tap('求职区域')
  await tap('广东省')
  await tap('东莞市')
  await tap('长安镇')
  await fill('联系方式', '13800001001')
  await tap('确认提交')
  expect(text()).toContain('期望薪酬不能为空')
  await tap('期望薪酬')
  await tap('1000元/天')
  losing.push('/usrJobWanted/insertData')
  await tap('确认提交')
  expect(route()).toBe('jobhuntList')
  const made = platform.db.jobAds.filter(({ jobWantedTitle }) => jobWantedTitle === '模具顾问')
  // A single row shows that the lost answer led to no second ad. State 0 is the closed one, and
  // `isChain` stays '0' because its row was never tapped.
  expect(made).toMatchObject([{ state: 0, fullPartTime: 2, expectedSalary: '1000', salaryUnit: '元/天', isChain: '0' }])
  expect(text()).toContain('模具顾问')
})

/**
 * Opens the ad 8001 for a role; `undefined` is a visitor who isn't logged in. The seed gets just
 * the tables.
 */
const openAd = (as: 'buyer' | 'companyTwo' | undefined, seed?: (db: Opened['platform']['db']) => void) =>
  openApp('jobhuntDetail', { as, keys: { jobhuntDetailId: 8001 }, seed })

it.each([
  [undefined, '你尚未登录', '你尚未登录'],
  ['buyer', '你不是企业身份无法操作', '你不是企业身份无法沟通'],
] as const)('keeps %s from number and chat of a seeker', async (as, unlock, talk) => {
  const { tap, text } = await openAd(as)
  await tap('解锁号码')
  expect(text()).toContain(unlock)
  // The visitor is asked a question that has to be closed before the next tap, while the other
  // role gets only a notice.
  if (!as) await tap('取消')
  await tap('立即沟通')
  expect(text()).toContain(talk)
})

it('sells the number of a seeker once, and shows it on every later visit', async () => {
  const screen = await openAd('companyTwo')
  const { tap, text, platform, app, settle } = screen
  // The first ad of the table is taken for the opened one, 8001; its id also ties the order below
  // to it.
  const { telephone, id } = platform.db.jobAds[0]!
  expect(text()).not.toContain(telephone)
  await tap('解锁号码')
  expect(text()).toContain('获取联系方式需支付2.00元，确认支付？')
  await tap('取消')

  // Stands for a payment made: the order names the ad and the company 2002. The remaining fields
  // are copied from the first stored order.
  const paid = { sourceName: 'usrCvDelivery', sourceNo: String(id), companyNo: '2002', payDate: platform.now() }
  platform.db.orders.push({ ...platform.db.orders[0]!, ...paid })
  // The spy only records, and the call still goes through to the dialler of the test phone.
  const dial = vi.spyOn(app.phone.apps, 'dial')
  // With the order in place, the same tap shows the number and no longer asks for money.
  await tap('解锁号码')
  expect(text()).toContain(telephone)
  await tap('拔打电话')
  await settle()
  expect(dial).toHaveBeenCalledWith(telephone)
})

it('shows an ad whose resume was deleted', async () => {
  const { text } = await openApp('jobhuntDetail', { as: 'companyTwo', keys: { jobhuntDetailId: 8006 } })
  expect(text()).toContain('职位：销售工程师')
  expect(text()).toContain('8000元-12000元')
})

it('shows markup from others as text, and measures whole', async () => {
  const { text } = await openAd('companyTwo', db => {
    // Mixes measures that contain '<' with a real tag: the former must be readable in full, and
    // the latter must not become an element.
    db.resumes.find(({ id }) => id === db.jobAds[0]!.resumeId)!.skill =
      '精度<0.01，寿命>100万模次<img src=x onerror=alert(1)>'
  })
  expect(text()).toContain('精度<0.01，寿命>100万模次')
  expect(document.querySelector('[onerror]')).toBeNull()
})

it('lists invitations of today, and of earlier days', async () => {
  // The older kind of row nests the title and the pay in objects of their own, where the newer one
  // has a flat `posiName`.
  const old = {
    usrCompanyPosi: { posiName: '老岗位' },
    usrRecruitItem: { salaryMin: 8, salaryMax: 12, experienceMax: 3 },
  }
  const { text } = await openApp('meetInviteList', {
    as: 'buyer',
    seed: (_, { delays }) =>
      void delays.push({
        path: '/usrCvDelivery/query',
        answer: {
          code: 1,
          rows: [
            { id: 1, deliveryDate: 0, ...old },
            { id: 2, deliveryDate: 0, posiName: '新岗位' },
          ],
        },
      }),
  })
  // The flag `s` lets the dots run across line breaks, so one pattern checks the texts and their
  // order.
  expect(text()).toMatch(/老岗位.*8-12\/k.*3年.*新岗位/s)
})

it('folds a long work history in an ad of its own', async () => {
  // Gives elements a fixed height of 200, so the history counts as long whatever the test
  // environment measures.
  vi.spyOn(HTMLElement.prototype, 'scrollHeight', 'get').mockReturnValue(200)
  const ad = { id: 8001, craftsmanId: '1001', intention: '模具设计师', workHistory: '<p>装配和飞模</p>' }
  const { text, tap } = await openApp('chainJobHuntDetail', {
    seed: (_, { delays }) => void delays.push({ path: '/usrJobWanted/querySearch', answer: { rows: [ad] } }),
  })
  expect(text()).toContain('装配和飞模')
  await tap('展 开')
  expect(text()).toContain('收 起')
  // The getter was changed on a prototype that other tests share, so it has to be put back.
  vi.restoreAllMocks()
})

it('calls no ad deleted that the server refuses to show', async () => {
  expectError('系统繁忙')
  const refusal = { path: '/usrJobWanted/querySearch', answer: { code: 0, msg: '系统繁忙' } } as const
  // A refusal with code 0 differs from an answer without rows: it must lead to an offer to try
  // again.
  const { text } = await openApp('chainJobHuntDetail', { seed: (_, { delays }) => void delays.push(refusal) })
  expect(text()).toContain('获取数据失败，点击重试')
})
