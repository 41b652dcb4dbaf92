/*
 * Drives the pages for projects, R&D demands and investors against a simulated platform, and
 * checks what the screen says, what was sent and what ends up in `platform.db`. A test opens a
 * route, then taps and fills by visible labels. Trouble is arranged beforehand: `losing` names
 * calls whose answers don't arrive, and `delays` gives a call a prepared answer for a number of
 * times. Steps within a test build on each other, so their order matters.
 */
import { expect, it, test, vi } from 'vitest'
import { payBy } from '../../tests/buying'
import { expectError } from '../../tests/console'
import { openApp, reloadApp, stored, type OpenOptions } from '../../tests/openApp'
import { cutPicture, givePicture } from '../../tests/pictures'
import { tapRow } from '../../tests/slidRows'

type Screen = Awaited<ReturnType<typeof openApp>>

/**
 * What the detail page is normally handed by its opener, each key led by the name of the route.
 * Type 1 makes the publisher, 3004, a company.
 */
const detailKeys = { chainProjectDetailId: 803, chainProjectDetailUType: 1, chainProjectDetailUId: 3004 }
/**
 * Returns all matches and not the first, so that a project made twice shows in the length.
 */
const projectOf = ({ platform }: Screen, name: string) => platform.db.projects.filter(row => row.projectName === name)

/** Begins a formatted text on its own page. */
async function begin(screen: Screen, title: string, text: string) {
  await screen.tap(title)
  // The editor is on a page of its own and isn't there right after the tap.
  const field = await vi.waitUntil(() => document.querySelector('[contenteditable]'))
  // The font size is there to be removed: the publishing test expects an empty `style` in what was
  // saved.
  field.innerHTML = `<p style="font-size: 20px;">${text}</p>`
  await screen.settle()
}

async function write(screen: Screen, title: string, text: string) {
  // `begin` leaves the text unconfirmed, which the test of the interrupted page needs; here it is
  // confirmed as well.
  await begin(screen, title, text)
  await screen.tap('确定')
}

async function addRound(screen: Screen, name: string, amount: string, investor: string) {
  await screen.tap('添加融资经历')
  await screen.tap('融资时间')
  // Year, month and day are picked one after the other. The confirmation that follows belongs to
  // the date, while the last tap saves the round itself.
  for (const part of ['2024', '05', '06']) await screen.tap(part)
  await screen.tap('确定')
  await screen.tap('融资轮次')
  await screen.tap(name)
  await screen.fill('融资金额', amount)
  await screen.fill('投资方', investor)
  await screen.tap('保存')
}

async function addMember(screen: Screen, name: string) {
  await screen.tap('添加团队成员')
  await givePicture(screen, '头像')
  // A portrait has to be cut before the rest of the member can be filled in.
  await cutPicture(screen)
  await screen.fill('姓名', name)
  await screen.fill('职位', '工程师')
  await screen.fill('简介', '做了十年模具')
  await screen.tap('保存')
}

it('asks before a new round is lost with the form', async () => {
  const screen = await openApp('createProject', { as: 'company', keys: { createProjectId: 0 } })
  await addRound(screen, '种子轮', '50', '林工')
  await screen.tap('返回')
  expect(screen.text()).toContain('是否离开当前页？')
})

it('asks before a round is lost that was typed, but not saved yet, and not after one was taken out', async () => {
  const screen = await openApp('createProject', { as: 'company', keys: { createProjectId: 0 } })
  const leave = async () => {
    // This is the phone's own back key, not the button on the page.
    screen.phone.pressBack()
    await screen.settle()
  }
  await screen.tap('添加融资经历')
  await screen.fill('投资方', '林工')
  await leave()
  await leave()
  // The typed investor was never saved as a round, yet it counts as something that would be lost.
  expect(screen.text()).toContain('是否离开当前页？')
  await screen.tap('继续填写')
  await addRound(screen, '种子轮', '50', '林工')
  // With its only round taken out the form holds nothing more, so the back key now leaves without
  // a question.
  await screen.tap('删除融资经历1')
  await leave()
  expect(screen.route()).toBe('projectList')
})

test('publishes a project once, also when its answer is lost and it is corrected', async () => {
  const screen = await openApp('createProject', { as: 'company', keys: { createProjectId: 0 } })
  // Nothing is filled in yet, and the cover is the first thing that is asked for.
  await screen.tap('发布')
  expect(screen.text()).toContain('请选择项目封面图片')
  await givePicture(screen, '项目封面')
  await screen.fill('项目名称', '试模线')
  await write(screen, '项目内容', '做什么')
  await write(screen, '项目进展', '到哪里')
  await screen.tap('当前轮次')
  await screen.tap('A轮')
  // An amount with a leading zero is refused on publishing, and is corrected to 500 further down.
  await screen.fill('融资金额', '012')
  await screen.tap('所属行业')
  for (const name of ['机械与工程', '模具']) await screen.tap(name)
  await screen.tap('发布')
  expect(screen.text()).toContain('你输入的内容不正确')
  await screen.fill('融资金额', '500')
  await addRound(screen, '种子轮', '50', '林工')
  await addRound(screen, '天使轮', '120', '长安基金')
  for (const name of ['王一', '李二', '张三']) await addMember(screen, name)

  // The server takes it, but nobody can tell: neither its answer nor the own list arrives.
  expectError('Failed to fetch')
  screen.losing.push('/userProject/insert', '/userProject/queryNew')
  await screen.tap('发布')
  // The form stays open, because the app couldn't find out whether the project had been made.
  expect(screen.route()).toBe('createProject')
  // From here on answers arrive again.
  screen.losing.length = 0
  // The second round is replaced, 120 by 150, before publishing again. The project that the server
  // already has must take over this change; a second project or a leftover round of 120 would fail
  // the checks below.
  await screen.tap('删除融资经历2')
  await addRound(screen, '天使轮', '150', '长安基金')
  await screen.tap('发布')
  expect(screen.route()).toBe('projectList')

  const made = projectOf(screen, '试模线')
  expect(made).toHaveLength(1)
  // Amounts are kept with their unit, 500 becoming "500万", and the rounds and members must stand
  // in the order in which they were added.
  expect(made[0]).toMatchObject({
    fiAmt: '500万',
    remarks: '<p style="">做什么</p>',
    industryTypeName: '机械与工程 模具',
    userProjectInvestorList: [{ amt: '50万' }, { amt: '150万' }],
    userProjectTeamList: [{ teamName: '王一' }, { teamName: '李二' }, { teamName: '张三' }],
  })
})

test('adds to a project once what it gets, and keeps what it has', async () => {
  const screen = await openApp('projectList', { as: 'company' })
  await tapRow(screen, 0, '编辑')
  const [project] = screen.platform.db.projects
  // Taken before the edit, so that the comparison at the end shows whether saving has touched the
  // stored files.
  const { image, proposal, projectVideo } = project!
  await addRound(screen, 'A轮', '900', '新基金')
  // Just the answer to the saving is lost here. The app can still read the project, sees that the
  // round has arrived and goes on without sending a second time.
  screen.losing.push('/userProject/insert')
  await screen.tap('保存')
  expect(screen.route()).toBe('projectList')
  expect(screen.sentTo('/userProject/insert')).toHaveLength(1)
  // The new round stands once, behind the two that were there before.
  expect(project!.userProjectInvestorList.map(({ amt }) => amt)).toEqual(['80万', '360万', '900万'])
  expect(project).toMatchObject({ image, proposal, projectVideo })
  expect(project!.userProjectTeamList).toHaveLength(3)
})

test('keeps what a project has got, though nobody could tell that until its editor was opened anew', async () => {
  const screen = await openApp('projectList', { as: 'company' })
  await tapRow(screen, 0, '编辑')
  await addRound(screen, 'A轮', '900', '新基金')
  expectError('Failed to fetch')
  // With the reading of the project lost as well, the app can't tell whether the round was saved.
  screen.losing.push('/userProject/insert', '/userProject/queryUserProject')
  await screen.tap('保存')
  screen.losing.length = 0
  await screen.tap('返回')
  await screen.tap('离开')
  // Opening the editor again reads the project with the round already in it, so this saving
  // mustn't add it once more.
  await tapRow(screen, 0, '编辑')
  await screen.tap('保存')
  expect(screen.route()).toBe('projectList')
  const [project] = screen.platform.db.projects
  expect(project!.userProjectInvestorList.map(({ amt }) => amt)).toEqual(['80万', '360万', '900万'])
})

it.each([
  ['createProject', 801, '作业及运输'],
  ['createInnovate', 853, '橡胶塑料'],
] as const)(
  '%s saves nothing under a class without a number, and says when nothing was saved',
  async (route, id, present) => {
    // The id of an existing record opens the editor for a change, hence the button reads "保存" and
    // not "发布".
    const screen = await openApp(route, { as: 'company', keys: { [`${route}Id`]: id } })
    await screen.tap('所属行业')
    for (const name of [present, '机械与工程', '轴承']) await screen.tap(name)
    // The number of the class is missing just once: the first saving stops at the class, and the
    // second one gets past it.
    screen.platform.delays.push({ path: '/y1004/getPatentTypeId', answer: { id: null }, times: 1 })
    await screen.tap('保存')
    expect(screen.text()).toContain('请选择所属行业')
    expect(screen.route()).toBe(route)
    const path = route === 'createProject' ? '/userProject/insert' : '/usrInnovate/insert'
    // An empty answer to the saving itself, also once. The user is told that it failed and stays
    // on the form, so the third tap can succeed.
    screen.platform.delays.push({ path, answer: '', times: 1 })
    await screen.tap('保存')
    expect(screen.text()).toContain('发布失败')
    await screen.tap('保存')
    expect(screen.route()).toBe(route === 'createProject' ? 'projectList' : 'innovateList')
  },
)

test('opens a formatted text again that was being written when the phone ended the page', async () => {
  const screen = await openApp('createInnovate', { as: 'buyer', keys: { createInnovateId: 0 } })
  await begin(screen, '研发内容', '背景')
  // The text was typed but not confirmed when the phone sends the app to the background; what is
  // there after the reload must have been kept by then.
  screen.phone.emit('background')
  const { tap, text } = await reloadApp(screen)
  // Confirming works at once, which shows that the editor came back open and with its text.
  await tap('确定')
  expect(text()).toContain('查看内容')
})

test('publishes an R&D demand once', async () => {
  const screen = await openApp('createInnovate', { as: 'buyer', keys: { createInnovateId: 0 } })
  await givePicture(screen, '研发封面')
  await screen.fill('研发名称', '求新方案')
  await screen.tap('研发内容')
  // Confirming an empty text is refused, so the page has to be left by the back button before the
  // real text is written.
  await screen.tap('确定')
  expect(screen.text()).toContain('请输入研发内容')
  await screen.tap('返回')
  await write(screen, '研发内容', '背景')
  await screen.tap('所属行业')
  for (const name of ['机械与工程', '模具']) await screen.tap(name)
  await screen.fill('个人介绍', '二十年钳工')
  // The demand is stored, but its answer is lost. The app must find that out by itself, since the
  // success message is expected without a second tap.
  screen.losing.push('/usrInnovate/insert')
  await screen.tap('发布')
  expect(screen.route()).toBe('innovateList')
  expect(screen.app.$toast.text.value).toBe('发布成功')
  // Comparing with a list of one also checks the length, so a demand made twice would fail here.
  const made = screen.platform.db.innovations.filter(({ innovateTitle }) => innovateTitle === '求新方案')
  expect(made).toMatchObject([{ owner: '1001', isOpen: 1, isChain: 1 }])
  // One request was sent, and it carries a file for the video though none was picked.
  expect(screen.sentTo('/usrInnovate/insert')).toMatchObject([{ innovate_video: expect.any(File) }])
})

it.each([
  ['chainProjectList', '/userProject/queryNew', 'industryTypeId', 'addr'],
  ['chainInnovateList', '/usrInnovate/query', 'patentTypeId', 'usrAddress'],
] as const)(
  '%s finds by class and region, and changes no filter when the class is unknown',
  async (route, path, classField, regionField) => {
    // Nobody is signed in: the board can be read that way, and only the tap on publishing at the
    // end asks for a login.
    const screen = await openApp(route)
    const asked = () => {
      // Looks at the latest request, so it shows the filters as they are after the last choice.
      const form = screen.sentTo(path).at(-1)!
      return [form[classField], form[regionField]]
    }
    const choose = async (...names: string[]) => {
      for (const name of names) await screen.tap(name)
    }
    screen.platform.delays.push({ path: '/y1004/getPatentTypeId', answer: { id: null }, times: 1 })
    await choose('领域', '机械与工程', '轴承')
    // The one request is the first load of the page; a class without a number causes no other.
    expect(screen.sentTo(path)).toHaveLength(1)
    await choose('领域', '橡胶塑料', '塑料制品')
    const [classId] = asked()
    expect(classId).toMatch(/^\d+$/)
    await choose('地区', '广东省', '确定')
    expect(asked()).toEqual([classId, '广东省'])
    // The filter now bears the name of the chosen class, so that name is tapped to open it.
    // Lifting the class leaves the region as it was.
    await choose('塑料制品', '橡胶塑料', '不限')
    expect(asked()).toEqual(['', '广东省'])
    // Going back to the newest clears class and region together.
    await choose('最新')
    expect(asked()).toEqual(['', ''])
    await choose(route === 'chainProjectList' ? '发布项目' : '发布产品研发')
    expect(screen.text()).toContain('你尚未登录')
  },
)

it.each([
  ['innovateList', '求高光件熔接线消除'],
  ['supplyRecordList', '精密注塑模架 大水口 3天出货'],
] as const)('%s shows also what has no date', async (route, name) => {
  const { text } = await openApp(route, {
    as: 'company',
    // Takes the time from all demands and supplies before the app opens, since a list that can't
    // cope with one of them may show nothing at all.
    seed: ({ innovations, supplies }) =>
      [...innovations, ...supplies].forEach(record => Object.assign(record, { createTime: null })),
  })
  expect(text()).toContain(name)
})

test('finds the R&D demands of a whole main class', async () => {
  const screen = await openApp('chainInnovateList')
  // Confirming right after the main class chooses it with everything below it.
  for (const name of ['领域', '机械与工程', '确定']) await screen.tap(name)
  const paths = [...document.querySelectorAll('article .tag')].map(({ textContent }) => textContent)
  // Without this the next check would also hold for an empty list.
  expect(paths.length).toBeGreaterThan(1)
  // The blank at the end matters: a path has to name a sub-class behind the main class.
  expect(paths.filter(path => !path.startsWith('机械与工程 '))).toEqual([])
})

test('sells the contact of a project once, to whoever pays', async () => {
  const screen = await openApp('chainProjectDetail', { as: 'buyer', keys: detailKeys })
  expect(JSON.stringify(screen.platform.db.orders.at(-1))).not.toContain('userProject')
  // The lock on the button stands for a contact that isn't paid for yet.
  const isLocked = () => document.querySelector('.btns .tabler-icon-lock') !== null
  expect(isLocked()).toBe(true)
  await screen.tap('查看联系方式')
  await screen.tap('确定')
  await payBy(screen, '余额')
  await screen.until(() => screen.text().includes('联系人：'))
  expect(screen.text()).toContain('手机号：13800003004')
  expect(isLocked()).toBe(false)
  await screen.tap('确定')
  // Asking a second time shows the contact at once, and the last check finds a single order.
  await screen.tap('查看联系方式')
  expect(screen.text()).toContain('联系人：')
  expect(screen.sentTo('/userOrder/addUserOrder')).toMatchObject([{ sourceNo: '803', isType: '1' }])
})

test('knows the own marks from the answer, and takes them back', async () => {
  const screen = await openApp('chainProjectDetail', { as: 'company', keys: detailKeys })
  // Reads the state from `aria-pressed`, which the button has as text.
  const isOn = (name: string) =>
    [...document.querySelectorAll('.bar-item')]
      .find(item => item.textContent.includes(name))!
      .getAttribute('aria-pressed')
  expect([isOn('收藏'), isOn('点赞')]).toEqual(['true', 'false'])
  await screen.tap('点赞')
  // The second tap takes the like back, for which the request needs the `recordId` of the first
  // one.
  await screen.tap('点赞')
  const like = { fromId: '803', userNo: '2001', typeId: 'userProject' }
  expect(screen.sentTo('/usrThumbsRecord/thumbs')).toEqual([like, { ...like, recordId: expect.any(String) }])
  // The detail's own answer tells what the reader has marked, so no separate question may be sent.
  expect(screen.sentTo('/usrThumbsRecord/isThumbs')).toEqual([])
})

test('gives no contact away, nor the papers of an investor', async () => {
  const { platform } = await openApp('chainProjectList')
  // Calls the platform directly and not through a page, because a page could hide a field that was
  // sent all the same.
  const read = async (path: string, form: Record<string, string>) =>
    JSON.stringify((await platform.call(path, Object.entries(form))).body)
  // The first form names the publisher's own number, 3004, but nobody is signed in, so it must not
  // open the contact.
  const answers = [
    await read('/userProject/queryUserProject', { id: '803', companyNo: '3004' }),
    await read('/usrInvestType/queryIncestDetails', { companyNo: '2001', organType: '1' }),
    await read('/usrInvestType/query', { organType: '0', authenticationState: '10', page: '1' }),
  ]
  // The quotes around `phone` limit the match to a field of exactly that name.
  for (const answer of answers) expect(answer).not.toMatch(/usrTel|linker|"phone"|userCardid|idImages|cardMunber/)
  expect(await read('/userProjectItem/query', { id: '853', page: '1' })).toContain('"rows":[]')
})

/**
 * Demand 853 belongs to company 2001 and is opened by another account, 1002, which may apply for
 * it.
 */
const applying: OpenOptions = {
  as: 'friend',
  keys: { chainInnovateDetailId: 853, chainInnovateDetailUType: 1, chainInnovateDetailUId: 2001 },
}

test('takes one application of each kind, and keeps what was typed until then', async () => {
  const screen = await openApp('chainInnovateDetail', { ...applying, loose: ['numbers'] })
  const { platform } = screen
  const before = platform.db.applications.length
  // The first application is refused once, and nothing is stored for it.
  platform.delays.push({ path: '/userProjectItem/insert', answer: { code: 0 }, times: 1 })
  await screen.tap('投资入股')
  await screen.fill('联系人', '陈敏')
  await screen.fill('手机号', '13800001002')
  await screen.tap('确认')
  expect(screen.text()).toContain('申请失败！')
  await screen.tap('确定')
  // The form is opened again but not filled in again: the name and number checked below must come
  // from the first try.
  await screen.tap('投资入股')
  // This time the application is stored and its answer lost, and the user must still read that it
  // succeeded.
  screen.losing.push('/userProjectItem/insert')
  await screen.tap('确认')
  expect(screen.text()).toContain('申请成功！')
  expect(screen.text()).toMatch(/投资入股\s*已有2人申请/)
  // The publisher gets one message, none for the refused try.
  expect(screen.sentTo('/durazadCommon/messageService')).toMatchObject([{ companyNo: '2001' }])
  expect(platform.db.applications).toHaveLength(before + 1)
  // The latest application stands first. State 0 is an offer of money, as opposed to doing the
  // work.
  expect(platform.db.applications[0]).toMatchObject({ from: '1002', state: 0, investor: '陈敏', isRead: false })
  await screen.tap('确定')
  await screen.tap('投资入股')
  // A second offer of the same kind is turned down before the form appears.
  expect(screen.text()).toContain('你已参加过投资，无需再次操作')
})

test('shows the applications to their publisher, and counts them down', async () => {
  const screen = await openApp('allMessagesList', { as: 'company' })
  const count = () => screen.app.caches.mNum.num10[0].num
  // The count arrives after the page has opened, so the test waits until it is more than zero.
  await screen.until(count)
  const unread = count()
  // Two applications are read below, so at least two must be unread to begin with.
  expect(unread).toBeGreaterThan(1)
  await screen.tap('研发投递消息')
  await screen.tap('求高光件熔接线消除')
  expect(screen.route()).toBe('innovateRecordDetail')
  expect(screen.text()).toContain('联系方式：')
  expect(screen.text()).toContain('邮箱：无')
  // Opening the demand marks both of its new applications as read, and the count follows without a
  // reload.
  expect(count()).toBe(unread - 2)
})

test('counts no applications to an R&D demand that was deleted', async () => {
  const screen = await openApp('innovateList', { as: 'company' })
  const count = () => screen.app.caches.mNum.num10[0].num
  await screen.until(count)
  const unread = count()
  await tapRow(screen, 0, '删除')
  await screen.tap('确定')
  // The deleted demand had two unread applications, which must leave the count with it.
  expect(count()).toBe(unread - 2)
})

test('hands an investor a plan; it stays until he has it', async () => {
  const screen = await openApp('chainFinanceList', { as: 'buyer' })
  await screen.tap('顾维新')
  // Handed-over values are stored as text, so the type of a person, 0, reads "0".
  expect([stored('chainFinanceDetailId'), stored('chainFinanceDetailType')]).toEqual(['1401', '0'])
  await screen.tap('投递BP')
  await screen.fill('联系人', '林工')
  await screen.fill('手机号码', '13800001001')
  // The name of the file decides: ".doc" is refused, and ".PDF" is accepted below in spite of its
  // capitals.
  await givePicture(screen, '选择BP', 'plan.doc')
  expect(screen.text()).toContain('你选择的不是PDF文件')
  await givePicture(screen, '选择BP', 'plan.PDF')
  // The plan is refused once. The second confirmation sends it without any field being filled in
  // again, so the form must have kept its content.
  screen.platform.delays.push({ path: '/usrInvestItem/insert', answer: { code: 0 }, times: 1 })
  await screen.tap('确认')
  expect(screen.text()).toContain('投递失败，请稍后再试')
  await screen.tap('确定')
  await screen.tap('确认')
  expect(screen.text()).toContain('投递成功')
  expect(screen.platform.db.investorPlans).toMatchObject([{ investor: '1401', from: '1001', contacts: '林工' }])
})

test('asks before a plan whose answer was lost goes to the investor again', async () => {
  const screen = await openApp('chainFinanceDetail', {
    as: 'buyer',
    keys: { chainFinanceDetailId: '1401', chainFinanceDetailType: 0 },
  })
  const plans = () => screen.platform.db.investorPlans.length
  await screen.tap('投递BP')
  await screen.fill('联系人', '林工')
  await screen.fill('手机号码', '13800001001')
  await givePicture(screen, '选择BP', 'plan.pdf')
  // The lost answer surfaces as an error in the console, which has to be announced or the test
  // would fail.
  expectError('LostAnswer')
  screen.losing.push('/usrInvestItem/insert')
  await screen.tap('确认')
  // The investor has the plan already, though the app couldn't learn it.
  expect(plans()).toBe(1)
  screen.losing.length = 0
  // Confirming the same form again must lead to a question and not to a second plan.
  await screen.tap('确认')
  expect(screen.text()).toContain('是否再次投递？')
  await screen.tap('取消')
  // Declining sends nothing, and the form is closed as well.
  expect(plans()).toBe(1)
  expect(screen.text()).not.toContain('请填写信息')
})
