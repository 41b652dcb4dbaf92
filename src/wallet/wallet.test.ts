/*
 * Tests the wallet from the balance through cash-out and the list of movements to the pay
 * settings. Most tests open the app on one screen as a chosen account, tap and type as a user
 * would, and then check the text, the route or the fields that were sent. Server trouble is staged
 * per path: an entry in platform.delays sets an answer or a status, and losing holds paths whose
 * answers get lost. The titles of ranges and the receipts are checked by calling their functions
 * directly.
 */
import { expect, it, vi } from 'vitest'
import type { App } from '@/core/app'
import { expectError } from '../../tests/console'
import { lastCode, openApp, reloadApp, type OpenOptions } from '../../tests/openApp'
import { fakeTimers } from '../../tests/timers'
import type { LedgerDetail } from './calls'
import { capitalReceipt } from './capitalReceipt'
import { rangeTitle } from './dayRange'

it('shows the balance, and the deposit of those who have a shop', async () => {
  const screen = await openApp('accountCapital', { as: 'buyer', keys: { accountCapitalIsShopShow: 1 } })
  expect(screen.text()).toMatch(/可用余额\(元\)\d+\.\d\d/)
  expect(screen.text()).toContain('保证金')
  // The next read of the account fails once, so the balance screen has to show dashes instead of
  // an amount.
  screen.platform.delays.push({ path: '/usrCraftsman/queryCraftsmanById', status: 500, times: 1 })
  await screen.tap('可用余额(元)')
  expect(screen.route()).toBe('accountRemainCapital')
  expect(screen.text()).toContain('￥--')
})

// Only an answer that brings the account counts as read: without a balance in it, that is 0.00. A
// refusal, with code 0 or with no code, gives dashes, so that a failed read doesn't look like an
// empty account.
it.each([
  [{ code: 0, msg: '系统繁忙' }, '--'],
  [{ msg: '系统繁忙' }, '--'],
  [{ craftsmanId: '1001' }, '0.00'],
])('reads a balance from %j as %s', async (answer, shown) => {
  const path = '/usrCraftsman/queryCraftsmanById'
  const screen = await openApp('accountCapital', {
    as: 'buyer',
    // Staged in the seed, as the balance is read while the app opens; after openApp it would come
    // too late.
    seed: (_, { delays }) => void delays.push({ path, answer }),
  })
  expect(screen.text()).toContain(`可用余额(元)${shown}`)
})

it.each([
  ['company', '你尚未通过企业认证，无法提现，是否马上认证？'],
  ['buyer', '你尚未通过实名认证，无法提现，是否马上认证？'],
] as const)('lets no %s out of the wallet before its attestation', async (as, question) => {
  const screen = await openApp('accountRemainCapital', {
    as,
    // Resets the state of a person and of a company alike, so one seed serves both rows.
    seed(db) {
      db.people[0]!.auditState = '0'
      db.companyCertificates['2001']!.station.auditState = '0'
    },
  })
  await screen.tap('提现')
  expect(screen.text()).toContain(question)
  await screen.tap('确定')
  expect(screen.route()).toBe('attestationManagement')
})

it('asks for a pay password before a cash-out', async () => {
  const screen = await openApp('accountRemainCapital', { as: 'companyTwo' })
  await screen.tap('提现')
  expect(screen.route()).toBe('setingPayPassword')
})

/**
 * Goes from the balance to the cash-out form. enter fills in the form and returns whether its main
 * button can be tapped. balance reads the first amount after ￥ on whatever screen is shown, so
 * before has to be taken ahead of the tap.
 */
async function openCashOut(options: OpenOptions = {}) {
  const screen = await openApp('accountRemainCapital', { as: 'buyer', ...options })
  const balance = () => Number(/￥([\d.]+)/.exec(screen.text())![1])
  const before = balance()
  await screen.tap('提现')
  const enter = async (account: string, name: string, amount: string) => {
    await screen.fill('账号', account)
    await screen.fill('姓名', name)
    await screen.fill('提现金额', amount)
    return !document.querySelector<HTMLButtonElement>('form .btn.main')!.disabled
  }
  return { ...screen, enter, balance, before }
}

it('takes only what can be paid out', async () => {
  const { enter, before, tap } = await openCashOut()
  const accepted = []
  for (const amount of [
    '0',
    '0.00',
    '12.',
    '.5',
    '-1',
    '1,000',
    String(before + 0.01),
    '12',
    '12.345',
    String(before),
  ]) {
    // enter overwrites all three fields, so each amount is judged by itself. The balance is the
    // upper limit and still allowed: with 500 in the account, 500 passes and 500.01 doesn't. Three
    // decimals pass, too.
    if (await enter('abc12', '林建新', amount)) accepted.push(amount)
  }
  expect(accepted).toEqual(['12', '12.345', String(before)])
  // The name and amount are good ones here, so only the account can hold the button back: too
  // short, with an @, or with a space among letters.
  for (const account of ['abcd', 'lin@mould.cn', 'abc 12']) expect(await enter(account, '林建新', '12')).toBe(false)
  expect(await enter('abc12', '', '12')).toBe(false)
  // Emptied first, so that the amount found afterwards can only come from the button that takes
  // all.
  await enter('abc12', '林建新', '')
  await tap('全部提现')
  expect(Number(document.querySelector<HTMLInputElement>('[aria-label=提现金额]')!.value)).toBe(before)
})

it('keeps what was entered while a forgotten pay password is set anew', async () => {
  const { enter, phone, settle, tap, text } = await openCashOut()
  await enter('13800001001', '林建新', '120')
  await tap('下一步')
  // Not the 246810 that the tests below pay with. The sixth digit submits by itself; no button is
  // tapped for it.
  for (const digit of '111111') await tap(digit)
  await tap('忘记密码？')
  phone.pressBack()
  await settle()
  // Nothing is filled in again after the way back, so the ￥120 can only come from what the form
  // has kept.
  await tap('下一步')
  expect(text()).toContain('￥120')
})

it('pays out once, for the code that was sent, and ends on the new balance', async () => {
  const screen = await openCashOut()
  const { tap, enter, fill, text, before, sentTo } = screen
  await enter('138 0000 1001', '林建新', '120.505')
  await tap('下一步')
  for (const digit of '246810') await tap(digit)
  // Compares the whole list, so a second order would fail here. The account is sent as goodsNo,
  // without the spaces that were typed, and the name as goodsName.
  expect(sentTo('/userOrder/addUserOrder')).toEqual([
    {
      usrNo: '1001',
      sourceName: 'usrCraftsman',
      goodsNo: '13800001001',
      goodsName: '林建新',
      txtQty: '1',
      price: '120.505',
      fromUserNo: 'zarn',
      payType: '6',
    },
  ])
  expect(text()).toContain('请输入手机138****1001收到的短信验证码')
  // Five digits are refused for their format; the next attempt has six and is refused as a wrong
  // code.
  await fill('验证码', '12345')
  await tap('验证信息')
  expect(text()).toContain('验证码格式不对，请检查')
  const code = lastCode(screen)
  // Has to differ from the code that was sent: should that be 000000, 111111 is entered instead.
  await fill('验证码', code === '000000' ? '111111' : '000000')
  await tap('验证信息')
  expect(text()).toContain('提现失败,验证码错误')
  expect(screen.route()).toBe('cashOutAliPayTwo')

  await fill('验证码', code)
  // The server fails once. The screen must stay, and the second tap must succeed with the same
  // code.
  screen.platform.delays.push({ path: '/zarnpay/transferAccounts', status: 500, times: 1 })
  await tap('验证信息')
  expect(screen.route()).toBe('cashOutAliPayTwo')
  await tap('验证信息')
  expect(text()).toContain('提现成功')
  expect(screen.route()).toBe('accountRemainCapital')
  // Counted in thousandths and rounded, so that floating point leaves no remainder: from 1000,
  // (1000000 - 120505) / 1000 gives 879.495. It also shows that the amount was taken only once.
  expect(screen.balance()).toBe(Math.round(before * 1000 - 120505) / 1000)
})

it.each([false, true])(
  'tells of a cash-out whose answer was lost before another one (after a reload: %s)',
  async isReloaded => {
    const screen = await openCashOut()
    await screen.enter('13800001001', '林建新', '120')
    await screen.tap('下一步')
    for (const digit of '246810') await screen.tap(digit)
    await screen.fill('验证码', lastCode(screen))
    expectError('Failed to fetch')
    // Both answers are lost, that of the transfer and that of the query about the order, so the
    // client can't learn how it ended.
    screen.losing.push('/zarnpay/transferAccounts', '/userOrder/queryOneOrder')
    await screen.tap('验证信息')
    expect(screen.text()).toContain('没有可用的网络服务')
    screen.losing.length = 0
    screen.phone.pressBack()
    await screen.settle()

    // The open question has to outlast a reload, so keeping it in memory alone would fail the
    // second run.
    const again = isReloaded ? await reloadApp(screen) : screen
    await again.tap('提现')
    for (const [field, text] of Object.entries({ 账号: '13800001001', 姓名: '林建新', 提现金额: '120' }))
      await again.fill(field, text)
    await again.tap('下一步')
    // The first tap on 下一步 only tells what became of the earlier cash-out. Once that is confirmed,
    // the next tap goes on to the pay password; otherwise the user might pay out twice.
    expect(again.text()).toContain('上一次的提现已成功')
    expect(again.text()).not.toContain('请输入支付密码')
    await again.tap('确定')
    await again.tap('下一步')
    expect(again.text()).toContain('请输入支付密码')
  },
)

// An empty answer to the transfer tells nothing, so the state of the order decides: 55 is told as
// a success, 0 as a lost connection. A refusal with words of its own is shown in those words.
it.each([
  ['', 55, '提现成功'],
  ['', 0, '没有可用的网络服务'],
  [{ code: 0, msg: '系统繁忙' }, 0, '系统繁忙'],
])('tells what has become of a cash-out that was answered with %j (state %s)', async (answer, state, told) => {
  expectError('transferAccounts')
  // The stored order number lets the second step open directly, without the form and the password.
  const screen = await openApp('cashOutAliPayTwo', { as: 'buyer', keys: { cashOutAliPayTwoOrderNo: '1' } })
  screen.platform.delays.push(
    { path: '/zarnpay/transferAccounts', answer: answer as object },
    { path: '/userOrder/queryOneOrder', answer: { code: 1, data: { state } } },
  )
  await screen.fill('验证码', '123456')
  await screen.tap('验证信息')
  expect(screen.text()).toContain(told)
})

it('tells of a success also where the server has no words for it', async () => {
  const screen = await openApp('cashOutAliPayTwo', { as: 'buyer', keys: { cashOutAliPayTwoOrderNo: '1' } })
  // The code lies within map and no message comes along, so the client has to supply the text
  // itself.
  screen.platform.delays.push({ path: '/zarnpay/transferAccounts', answer: { map: { code: '10000' } } })
  await screen.fill('验证码', '123456')
  await screen.tap('验证信息')
  expect(screen.text()).toContain('提现成功')
  expect(screen.route()).toBe('accountRemainCapital')
})

it('names no phone number for a cash-out where the account has none', async () => {
  const screen = await openApp('cashOutAliPayTwo', {
    as: 'buyer',
    // The request succeeds but its msg is null: stars fill the place of the number, and the text
    // doesn't say "null".
    seed: (_, { delays }) => void delays.push({ path: '/usrCraftsman/selectUsrTel', answer: { code: 1, msg: null } }),
  })
  expect(screen.text()).toContain('请输入手机***********收到的短信验证码')
})

it('tells when the server sends no other code for a cash-out', async () => {
  // Comes before openApp, so that the timers the screen starts are fake ones already.
  fakeTimers()
  const screen = await openApp('cashOutAliPayTwo', { as: 'buyer', keys: { cashOutAliPayTwoOrderNo: 'gone' } })
  // Moving the clock fires no timer; the second that follows lets the screen notice that the wait
  // for another code is over.
  vi.setSystemTime(Date.now() + 61_000)
  vi.advanceTimersByTime(1000)
  await screen.settle()
  await screen.tap('获取验证码')
  expect(screen.app.$toast.text.value).toBe('订单不存在或已处理')
})

it('shows all that moved the balance in a range of days', async () => {
  const screen = await openApp('accountCapitalList', { as: 'buyer' })
  const asked = () => screen.sentTo('/userOrder/queryUserBalanceList').at(-1)
  expect(asked()).toEqual({ userNo: '1001', startDate: '', endDate: '', payType: '4', page: '1' })
  expect(screen.text()).toMatch(/收入￥\d.*支出￥\d.*待入账￥\d/)
  expect(screen.text()).toContain('提现-林*国')

  // Picks a day in its three parts: "2023-05-07" becomes 2023, 05 and 07, and the index of each
  // part is that of the button which opens its list. settle lets that list appear before the tap.
  async function choose(label: string, day: string) {
    await screen.tap(label)
    for (const part of [day.slice(0, 4), day.slice(5, 7), day.slice(8)].entries()) {
      document.querySelectorAll<HTMLElement>('.sheet nav button')[part[0]]!.click()
      await screen.settle()
      await screen.tap(part[1])
    }
    await screen.tap('确定')
  }
  await screen.tap('选择时间')
  await choose('开始时间', '2023-05-07')
  // The end lies before the start, which is refused. The sheet stays open, as the next choose goes
  // on in it; the same day at both ends is then accepted and titled as one day.
  await choose('结束时间', '2023-05-01')
  await screen.tap('确认')
  expect(screen.text()).toContain('开始时间不能大于结束时间')
  await choose('结束时间', '2023-05-07')
  await screen.tap('确认')
  expect(asked()).toMatchObject({ startDate: '2023-05-07', endDate: '2023-05-07' })
  expect(screen.text()).toContain('2023年5月7日')
  await screen.tap('课程')
  expect(screen.text()).not.toContain('待入账')
  const courses = () => screen.sentTo('/usrCollegeOrder/queryUserBalanceList')
  // Switching to the courses keeps the chosen days. An array is matched with its length, so
  // exactly one request may have been sent by now.
  expect(courses()).toMatchObject([{ startDate: '2023-05-07' }])

  // The way back to all of them.
  await screen.tap('选择时间')
  await screen.tap('清除')
  await screen.tap('确认')
  expect(courses().at(-1)).toMatchObject({ startDate: '', endDate: '' })
  expect(screen.text()).toContain('资金明细')
})

// An empty string leaves its end of the range open.
it.each([
  ['2023-05-01', '2023-05-07', '2023年5月1日-2023年5月7日'],
  ['2023-05-01', '', '2023年5月1日起'],
  ['', '2023-05-07', '截至2023年5月7日'],
])('titles the days from "%s" to "%s"', (startDate, endDate, title) => {
  expect(rangeTitle({ startDate, endDate })).toBe(title)
})

it.each([
  [{ sourceName: 'usrShopGoods', fromUserNo: '1002' }, '商品交易 | -20.00 | 支出 | 2024-03-05 09:07:30 | 陈敏模具耗材'],
  [{ sourceName: 'usrShopGoods' }, '商品交易 | +19.60 | 收入 | 2024-03-12 10:00:00 | 陈敏'],
  [{ sourceName: 'usrTransfer', userNo: 'zarn' }, '好友转账退款 | +19.60 | 收入 | 2024-03-05 09:07:30 | 平台'],
  [
    { sourceName: 'usrCompanyMoney', fromUserNo: 'zarn', usrCraftsman: null },
    '店铺保证金 | -20.00 | 支出 | 2024-03-05 09:00:00 | 平台',
  ],
  [
    { sourceName: 'usrCraftsman', fromUserNo: 'zarn', payType: 6 },
    '支付宝提现 | -30.50 | 支出 | 2024-03-05 09:00:00 | 导*',
  ],
  [{ sourceName: 'somethingNew' }, ' | +19.60 | 收入 | 2024-03-05 09:07:30 | 陈敏'],
])('tells of the movement %j', (fields, text) => {
  // Seen by account 1001, which is fromUserNo here: that makes it income, with colseAmt as the
  // amount. Rows with another fromUserNo are expenses and show amt, 20.00, or for the cash-out
  // with payType 6 the price, 30.50. An unknown sourceName leaves the title empty.
  const record: LedgerDetail = {
    orderNo: '1',
    payOrderNo: 'ZF1',
    sourceName: '',
    goodsName: '导柱',
    state: 55,
    payType: 4,
    price: 30.5,
    amt: 20,
    colseAmt: 19.6,
    orderDate: '2024-03-05 09:00:00',
    payDate: '2024-03-05 09:07:30',
    fromUserNo: '1001',
    userNo: '1002',
    shopName: '陈敏模具耗材',
    colseDate: '2024-03-12 10:00:00',
    usrCraftsman: { usrName: '陈敏' },
  }
  // The app is reduced to the own number; a receipt that reads more of it needs more here.
  const { title, amount, lines } = capitalReceipt({ ...record, ...fields }, { me: { ownNo: '1001' } } as App)
  // Takes the first three lines in the order of their keys, so reordering the lines of a receipt
  // changes this text.
  expect([title, amount, ...Object.values(lines).slice(0, 3)].join(' | ')).toBe(text)
})

it('leads from the pay settings to what is missing', async () => {
  const screen = await openApp('payConfig', { as: 'fresh' })
  await screen.tap('修改支付密码')
  expect(screen.text()).toContain('请设置支付密码，用于支付验证')
  // Twelve digits are the same six twice: the new password and its repetition.
  for (const digit of '135790135790') await screen.tap(digit)
  expect(screen.route()).toBe('payConfig')
  await screen.tap('忘记支付密码')
  expect(screen.route()).toBe('resetPayPassword')
  screen.app.back()
  await screen.settle()
  await screen.tap('立即认证')
  expect(screen.route()).toBe('attestationManagement')
})

it('tells an attestation that could not be read from a missing one', async () => {
  const path = '/usrCraftsman/queryAuditState'
  const screen = await openApp('payConfig', {
    as: 'buyer',
    // Only the first read fails, so a tap on the message reads again and finds the real state.
    seed: (_, { delays }) => void delays.push({ path, answer: { code: 0 }, times: 1 }),
  })
  expect(screen.text()).toContain('获取认证信息失败')
  await screen.tap('获取认证信息失败')
  expect(screen.text()).toContain('已认证')
})
