/*
 * Covers the programme for purchase members: a member's place, the application as a salesman,
 * bought contacts, and the income from a team. Most tests open a page as one of the platform's
 * accounts, tap through it and compare the text with the requests sent. Tests that follow money or
 * a changed record also work on the platform's own data, which the screens read. Failures are
 * queued in `delays` or `losing` before the step that should meet them, and `times` limits how
 * often they strike.
 */
import { expect, it, test, vi } from 'vitest'
import { getnowtime, monthText } from '@/helpers/dates'
import { sumOf } from '@/helpers/money'
import { createPlatform } from '../../local-platform/createPlatform'
import { balanceInYuan } from '../../local-platform/records/wallet/ledger'
import { payFromBalance } from '../../tests/buying'
import { expectError } from '../../tests/console'
import { goToMidMonth } from '../../tests/midMonth'
import { openApp, type OpenOptions } from '../../tests/openApp'
import { salesmanState } from './salesman'

type Screen = Awaited<ReturnType<typeof openApp>>
/**
 * Strips all white space, so that a label and its figure match even when the page sets them apart.
 */
const joined = ({ text }: Screen) => text().replace(/\s/g, '')

// States come as numbers or as text. Anything other than 1 or 2 counts as refused, even 0, and
// just a missing application is none.
test.each([
  [null, 'none'],
  [{ state: 1 }, 'waits'],
  [{ state: '2' }, 'approved'],
  [{ state: 3 }, 'refused'],
  [{ state: 0 }, 'refused'],
] as const)('an application %o is %s', (application, state) => expect(salesmanState(application)).toBe(state))

// A leader sees the size of his team, the others the count of what they published.
it.each<[string, OpenOptions['as'], string[]]>([
  ['a leader', 'buyer', ['今日收益', '收益订单', '团队人数8']],
  ['a member', 'friend', ['陈敏团员', '林工团长', '发布订单数0', '你的申请被拒绝']],
  ['somebody else', 'fresh', ['新用户', '发布订单数0', '套餐余量0']],
])('shows %s his place in the programme, and the menu', async (_, as, texts) => {
  const screen = await openApp('pAndSOrderMy', { as })
  for (const part of [...texts, '申请业务员', '套餐余量']) expect(joined(screen)).toContain(part)
})

it('tells a place that could not be read from none, and leaves the menu usable', async () => {
  const failure = { path: '/sysMember/selectSysMember', status: 500, times: 1 } as const
  const screen = await openApp('pAndSOrderMy', { as: 'fresh', seed: (_, { delays }) => delays.push(failure) })
  // A failed reading must not look like a member with 0 orders, so the figure is absent until the
  // retry succeeds.
  expect(screen.text()).not.toContain('发布订单数')
  expect(screen.text()).toContain('申请业务员')
  await screen.tap('获取数据失败，点击重试')
  expect(screen.text()).toContain('发布订单数 0')
})

// The data decide, not the code: a code of 0 with data still shows the team, and without data it
// means no place, not a failure.
it.each([
  [{ code: 0, data: { roleType: 1, teamNum: 3 } }, '团队人数3'],
  [{ code: 0, msg: '没有数据' }, '发布订单数0'],
])('takes the place that %j gives, whatever its code', async (answer, text) => {
  const given = { path: '/sysMember/selectSysMember', answer } as const
  const screen = await openApp('pAndSOrderMy', { as: 'fresh', seed: (_, { delays }) => delays.push(given) })
  expect(joined(screen)).toContain(text)
  expect(screen.text()).not.toContain('获取数据失败')
})

it('leads nobody away who has gone back while the state of his application was read', async () => {
  const screen = await openApp('pAndSMain', { as: 'fresh' })
  // The 300 ms keep the state unread long enough for the back press to fall in between.
  screen.platform.delays.push({ path: '/sysMember/selectSysMemberOne', ms: 300, times: 1 })
  void screen.app.push('pAndSOrderMy')
  await screen.until(() => screen.text().includes('申请业务员'))
  // Left unawaited on purpose: awaiting the tap here would let the reading finish before the back
  // press.
  const tapped = screen.tap('申请业务员')
  screen.phone.pressBack()
  await tapped
  expect(screen.route()).toBe('pAndSEmployeesRules')
  screen.phone.pressBack()
  await screen.settle()
  // One more press leads to the page before, so nothing was pushed by the answer that came late.
  expect(screen.route()).toBe('pAndSOrderMy')
})

it('tells who was refused why, and takes a new application once, though its answer is lost', async () => {
  const screen = await openApp('pAndSOrderMy', { as: 'friend' })
  await screen.tap('申请业务员')
  expect(screen.text()).toContain('1、联系手机无人接听')
  expect(screen.text()).toContain('2、请写明熟悉的行业和地区')
  await screen.tap('重新申请')
  expect(screen.route()).toBe('pAndSRegistrationEmployees')
  expect(screen.text()).toContain('陈敏')

  await screen.tap('提交申请')
  expect(screen.text()).toContain('请输入邮箱号码')
  await enter(screen, '邮箱号码', 'chen@example.com')
  await enter(screen, '联系手机', '13800001002')
  // Holds both angle brackets and a line break. The form must escape the brackets first and then
  // join the lines, or its own `<br/>` would be escaped too.
  await screen.fill('请输入内容', '精度<0.01mm，寿命>100万模次\n东莞、深圳')
  screen.losing.push('/sysMember/insert')
  expectError('Failed to fetch')
  expectError('refused')
  // Two readings of the state are refused as well, so for a while the page can't find out whether
  // the lost application arrived.
  screen.platform.delays.push({ path: '/sysMember/selectSysMemberOne', answer: { code: 0 }, times: 2 })
  // Three taps submit, yet the check below allows a single insert: the page has to learn from the
  // state that the first one arrived, not send it again.
  for (const button of ['提交申请', '提交申请', '取消', '提交申请']) await screen.tap(button)
  expect(screen.text()).toContain('申请成功')
  expect(screen.route()).toBe('pAndSEmployeesRules')
  expect(screen.sentTo('/sysMember/insert')).toMatchObject([
    { realName: '陈敏', advantage: '精度&lt;0.01mm，寿命&gt;100万模次<br/>东莞、深圳' },
  ])

  // The way back doesn't ask again by itself; a tap says how it stands.
  expect(screen.sentTo('/usrCraftsman/queryAuditState')).toHaveLength(1)
  // By now the platform holds the application, so the same button tells of the review instead of
  // opening the form.
  await screen.tap('立即申请')
  expect(screen.text()).toContain('你的申请正在审核，请耐心等待')
  // Settles the application on the platform itself; the next tap must read the state anew to
  // notice.
  await screen.platform.call('/local/review', [['ownerNo', '1002']])
  await screen.tap('立即申请')
  expect(screen.text()).toContain('你已经是业务员，无法申请')
})

// Null and an empty text fall back to the general message. The third reason ends in the separator,
// which must not produce an empty second item.
it.each([null, '', '资料不全,,'])('lets somebody apply again who was refused with the reason %j', async reason => {
  const answer = { code: 1, data: { id: 7, state: 3, refuseReason: reason } }
  const path = '/sysMember/selectSysMemberOne'
  const screen = await openApp('pAndSEmployeesRules', {
    as: 'friend',
    seed: (_, { delays }) => void delays.push({ path, answer, times: 1 }),
  })
  await screen.tap('立即申请')
  expect(screen.text()).toContain(reason ? '1、资料不全' : '审核已拒绝，请重新申请')
  // Fails on a number with nothing behind it and on any item 2.
  expect(screen.text()).not.toMatch(/\d、\s*(\n|$)|2、/)
  await screen.tap('重新申请')
  expect(screen.route()).toBe('pAndSRegistrationEmployees')
})

/**
 * Opens the row, fills the prompt that is named after it and confirms. A rejected text leaves the
 * prompt open, so a test can fill it again without tapping the row.
 */
async function enter(screen: Screen, row: string, text: string) {
  await screen.tap(row)
  await screen.fill(`请输入${row}`, text)
  await screen.tap('确定')
}

it('takes a company under its certified name, with somebody to talk to', async () => {
  const screen = await openApp('pAndSEmployeesRules', { as: 'companyThree' })
  await screen.tap('立即申请')
  // Nine characters, one over the limit of 8.
  await enter(screen, '联系人', '沈海川沈海川沈海川')
  expect(screen.text()).toContain('联系人名称过长，最多8个字')
  await screen.fill('请输入联系人', '沈海川')
  await screen.tap('确定')
  await enter(screen, '联系手机', '13800002003')
  await screen.tap('提交申请')
  expect(screen.text()).toContain('请输入我的优势')
  await screen.fill('请输入内容', '宁波、余姚的模具厂都熟')
  await screen.tap('提交申请')
  expect(screen.text()).toContain('申请成功')
  // Numbers such as -1 are compared as text, the way they appear in the sent form.
  expect(screen.sentTo('/sysMember/insert')).toMatchObject([
    { realName: '沈海川', companyName: '宁波海川模塑有限公司', companyNo: '2003', parentTypeId: '-1', state: '1' },
  ])
})

// Without a certificate there is no certified name to apply under, so the way leads to the
// certification first.
it('sends who has no certificate to get one', async () => {
  const screen = await openApp('pAndSEmployeesRules', { as: 'fresh' })
  await screen.tap('立即申请')
  expect(screen.text()).toContain('你尚未通过实名认证，无法申请，是否立即认证？')
  await screen.tap('确定')
  expect(screen.route()).toBe('attestationManagement')
})

it('opens, chooses and deletes bought contacts, but none of a closed demand', async () => {
  const screen = await openApp('pAndSMyPurchaseList', { as: 'buyer' })
  const rows = () => [...document.querySelectorAll('.managed-row')]
  const count = rows().length
  // Takes the names of open demands, as a closed one can't be opened. The empty defaults stand for
  // rows that don't exist.
  const [first = '', second = '', third = ''] = rows()
    .filter(row => !row.textContent.includes('已关闭'))
    .map(row => row.querySelector('.two')!.textContent.trim())
  await screen.tap('电极毛坯 石墨 一次400件')
  expect(screen.text()).toContain('该订单已关闭')

  await screen.tap('管理')
  await screen.tap('删除')
  expect(screen.text()).toContain('请选中你要删除的记录')
  // Steps out of managing and stays on the list.
  screen.app.backPage()
  await screen.settle()
  expect(screen.route()).toBe('pAndSMyPurchaseList')

  await screen.tap('管理')
  await screen.tap(first)
  await screen.tap(second)
  // Leaving and entering managing again keeps the two chosen rows, as the deletion that follows
  // sends both.
  await screen.tap('完成')
  await screen.tap('管理')
  await screen.tap('删除')
  // The ids travel as JSON text in one field, so they are parsed before counting.
  expect(JSON.parse(String(screen.sentTo('/userOrder/updateorderViewState')[0]!.orderIdStr))).toHaveLength(2)
  expect(rows()).toHaveLength(count - 2)
  await screen.tap('完成')
  await screen.tap(third)
  expect(screen.route()).toBe('chainPurchasOrderDetail')
  await screen.tap('查看更多信息')
  expect(screen.text()).toContain('企业信息')

  // The way back finds the list as it was left; what was bought since is there when it is opened anew.
  const readings = () => screen.sentTo('/userOrder/queryPurchaseMsgForPage').length
  const read = readings()
  // Goes back as often as it takes, whatever number of pages lies above the list.
  while (screen.route() !== 'pAndSMyPurchaseList') {
    screen.app.backPage()
    await screen.settle()
  }
  expect(readings()).toBe(read)
  await screen.app.push('pAndSOrderMy')
  await screen.settle()
  await screen.tap('采购记录')
  expect(readings()).toBeGreaterThan(read)
})

it('shows a bought contact as closed once its demand turns out to be deleted', async () => {
  const screen = await openApp('pAndSMyPurchaseList', { as: 'buyer' })
  const { db } = screen.platform
  const row = () => document.querySelector('.managed-row')!.textContent
  const at = db.demands.findIndex(({ materialName }) => row().includes(materialName))
  // Removed after the list was read, so the row still looks open. The tap finds out, and the list
  // must take that over without a new reading.
  const [demand] = db.demands.splice(at, 1)
  expect(row()).not.toContain('已关闭')
  await screen.tap(demand!.materialName)
  expect(screen.text()).toContain('采购订单不存在')
  screen.app.backPage()
  await screen.settle()
  expect(row()).toContain('已关闭')
})

it('brings a leader the same share everywhere when somebody of his team buys a package', async () => {
  goToMidMonth()
  // One platform serves all the screens below, so what the friend buys shows up in the leader's
  // figures.
  const platform = createPlatform()
  // Collects five figures: the balance from the ledger, then one from each of four pages. Each
  // screen is left before the next one opens.
  async function readFigures() {
    const figures: number[] = [balanceInYuan(platform, '1001')]
    // The 18 characters are a date of 10 and a time of 8, whose space `joined` removed. The pages
    // use two different yen signs, so the patterns can't share one.
    for (const [route, figure] of [
      ['pAndSOrderMy', /今日收益¥([\d.]+)/],
      ['pAndSMyTeamList', /陈敏[-\d:]{18}¥([\d.]+)/],
      ['pAndSMyBillList', /收入￥([\d.]+)/],
      ['pAndSMyIncomeList', /收益\(元\)([\d.]+)/],
    ] as const) {
      const screen = await openApp(route, { as: 'buyer', platform })
      // A pattern that finds nothing gives NaN instead of 0, so a missing figure can't pass for no
      // income.
      figures.push(Number(figure.exec(joined(screen))?.[1]))
      screen.leave()
    }
    return figures
  }
  const before = await readFigures()

  const demand = { PurchasId: 501, UserType: 1, PurchasSource: 3 }
  // Prefixes each name with the route, which gives keys such as chainPurchasOrderDetailPurchasId,
  // from which the page takes its record.
  const keys = Object.fromEntries(
    Object.entries(demand).map(([name, value]) => [`chainPurchasOrderDetail${name}`, value]),
  )
  const buyer = await openApp('chainPurchasOrderDetail', { as: 'friend', platform, keys })
  await buyer.tap('查看更多信息')
  await buyer.tap('购买优惠套餐')
  await buyer.tap('￥88/周')
  await payFromBalance(buyer)
  buyer.leave()

  const after = await readFigures()
  // Compares growth, not totals, since the leader has income already. The package costs 88 and his
  // share is a tenth, 8.8, in all five places.
  expect(after.map((figure, at) => sumOf(figure, -before[at]!))).toEqual([8.8, 8.8, 8.8, 8.8, 8.8])
})

it('tells an income that the server refuses to sum up from none', async () => {
  expectError('The server refused')
  const refusal = { path: '/userOrder/selectOrderAmt', answer: { code: 0, msg: '系统繁忙' }, times: 1 } as const
  const screen = await openApp('pAndSMyIncomeList', { as: 'buyer', seed: (_, { delays }) => delays.push(refusal) })
  // Dashes stand for an unknown sum; a zero would claim that nothing was earned.
  expect(joined(screen)).toContain('收益(元)--')
  await screen.tap('点击重试')
  expect(joined(screen)).toMatch(/收益\(元\)\d+\.\d\d/)
})

it('sums up today, a day or a month of income', async () => {
  goToMidMonth()
  const { tap, text, sentTo, app, settle } = await openApp('pAndSMyIncomeList', { as: 'buyer' })
  const today = getnowtime('YYYY-MM-DD')
  const asked = () => sentTo('/userOrder/selectOrderAmt').at(-1)
  // Compared exactly: the request for today carries no orderDate.
  expect(asked()).toEqual({ fromUserNo: '1001', orderTime: 'toDay', sourceName: 'userPurchaseOrdersVip' })
  await tap('月报')
  expect(asked()).toMatchObject({ orderTime: 'thisMonth', orderDate: today })
  await tap(monthText(today))
  await tap('确定')
  // A chosen month is sent as its first day, while the monthly view sent today's date when it
  // opened: on the 15th, first 15, then 01.
  expect(asked()).toMatchObject({ orderTime: 'thisMonth', orderDate: `${today.slice(0, 7)}-01` })
  // Asks for at least two digits before the point, so an empty month with 0.00 would fail.
  expect(text()).toMatch(/收益 \(元\)[1-9]\d+\.\d\d/)

  await tap('日报')
  expect(asked()).toMatchObject({ orderTime: 'yesterday', orderDate: today })

  // Opened once more, it is as of then.
  await tap('实时')
  // Two minutes on, the clock shows another minute, so a time kept from the first visit would be
  // noticed.
  vi.setSystemTime(Date.now() + 120_000)
  await app.push('pAndSOrderMy')
  await app.push('pAndSMyIncomeList')
  await settle()
  expect(text()).toContain(getnowtime('MM-DD hh:mm'))
})
