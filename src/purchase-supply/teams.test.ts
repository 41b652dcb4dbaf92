/*
 * Checks the members of a team and the income they bring, first `memberOf` alone, then the whole
 * screens opened through `openApp`. The screen cases compare the text shown, the route reached and
 * the forms sent. Where a case needs other data, it either changes records of the local platform
 * or seeds `delays` with an answer for one path.
 */
import { expect, it } from 'vitest'
import type { App } from '@/core/app'
import { getnowtime } from '@/helpers/dates'
import { findPeople } from '../../local-platform/records/account/accounts'
import { openApp } from '../../tests/openApp'
import { memberOf } from './teams'

// The level picks the field, and the amount stays as it was sent: '4.50' keeps its last zero. Both
// 0 and a missing field give an empty text, even if the other level has earned something.
it.each([
  [1, { firstProfitSharingAmt: 29.8, twoProfitSharingAmt: 4 }, '+29.8'],
  [2, { firstProfitSharingAmt: 29.8, twoProfitSharingAmt: '4.50' }, '+4.50'],
  [1, { firstProfitSharingAmt: 0 }, ''],
  [1, { twoProfitSharingAmt: 4 }, ''],
] as const)('shows what a member has earned on level %s: %j', (level, fields, amount) => {
  const app = { _const: {} } as App
  expect(memberOf(app, { craftsmanId: '1', usrName: '陈敏', ...fields }, level).amount).toBe(amount)
})

it('leads from a team to its members, and to their home pages', async () => {
  const screen = await openApp('myTeamList', { as: 'company' })
  expect(screen.sentTo('/usrCraftsman/queryMyTeam')).toMatchObject([{ parentCraftsmanId: '1001', entityType: '2' }])
  expect(screen.text()).toContain('直推(12)')
  await screen.fill('请输入要搜索的名称', '陈')
  // Unlike `submit()`, `requestSubmit()` fires the submit event, so listeners on the form run.
  document.querySelector('form')!.requestSubmit()
  await screen.settle()
  expect(screen.text()).toContain('直推(2)')
  await screen.tap('陈敏的主页')
  expect(screen.route()).toBe('pFriendIndex')

  screen.phone.pressBack()
  await screen.settle()
  await screen.tap('陈敏')
  expect(screen.route()).toBe('myTeamClassList')
  expect(screen.text()).toMatch(/陈敏\s*\(3\)/)
  await screen.tap('石磊')
  expect(screen.route()).toBe('pFriendIndex')
})

it('counts who has joined or left a team while one of its members was looked at', async () => {
  const screen = await openApp('myTeamList', { as: 'company' })
  expect(screen.text()).toContain('直推(12)')
  const people = findPeople(screen.platform.db, () => true)
  // Changes the leader while a member's home page covers the team, so only a fresh reading after
  // going back can show the move.
  async function moveMeanwhile(person: (typeof people)[number], leader: string) {
    await screen.tap('苏婉清的主页')
    person.parentCraftsmanId = leader
    screen.phone.pressBack()
    await screen.settle()
  }
  const newest = people.at(-1)!
  await moveMeanwhile(newest, '1001')
  // The name right behind the tabs proves that the newcomer leads the list, besides the count
  // going from 12 to 13.
  expect(screen.text()).toContain(`直推(13)间推\n${newest.usrName}`)
  // The oldest member stands beyond the first page.
  const oldest = people.find(({ parentCraftsmanId }) => parentCraftsmanId === '1001')!
  await moveMeanwhile(oldest, '')
  expect(screen.text()).toContain(`直推(12)间推\n${newest.usrName}`)
})

// `readTeam` turns the count into a number. Left as the text '0' it would be truthy and could pass
// for a count.
it('counts nobody in an empty team, also where the server writes that as a text', async () => {
  const screen = await openApp('myTeamList', { as: 'fresh', loose: ['numbers'] })
  expect(screen.text()).toContain('直推间推')
})

// Type 1 is the `plainType` of the vip team, so it still counts as no membership there.
it('calls somebody a member from another type on in the team of the malls', async () => {
  const rows = [{ craftsmanId: '1002', usrName: '陈敏', vipTypeId: 1 }]
  const path = '/usrCraftsman/queryMyTeam'
  const seed = (_: unknown, { delays }: { delays: object[] }) => void delays.push({ path, answer: { code: 1, rows } })
  const screen = await openApp('myTeamList', { as: 'buyer', seed })
  expect(screen.text()).toContain('普通用户')
  await screen.tap('陈敏')
  expect(screen.text()).toContain('VIP用户')
})

// In the platform team a company leads as a company, hence `parentCompanyId`; in the vip team the
// same account asks by its `craftsmanId`.
it('shows a company whom it has brought in, and what they have earned it', async () => {
  const screen = await openApp('myInvitationalList', { as: 'company' })
  await screen.tap('间推')
  expect(screen.text()).toContain('间推(6)')
  expect(screen.text()).toContain('青岛双斜顶针有限公司')
  await screen.tap('明细')
  expect(screen.sentTo('/userOrder/queryCompanyFirstLevel')).toEqual([
    { parentCompanyId: '2001', orderTeamDate: `${getnowtime('YYYY-MM')}-01`, sourceName: 'vipOrderPlatformProfit' },
  ])
  expect(screen.text()).toContain('厦门方寸模架有限公司')
})

const levels = ['/userOrder/queryMyTeamFirstLevel', '/userOrder/queryMyTeamTwoLevel'] as const

// Added as plain floats, 0.01 and 2.01 give 2.0199999999999996, so the first row needs rounding. A
// null amount or missing data counts as zero, whereas a failed call leaves dashes for its own sum
// and the total, and the other sum stays.
it.each([
  [0.01, 2.01, '总收入￥2.02 直推￥0.01 间推￥2.01'],
  [null, 7.125, '总收入￥7.125 直推￥0.00 间推￥7.125'],
  [120, undefined, '总收入￥120.00 直推￥120.00 间推￥0.00'],
  [120, 'lost', '总收入￥-- 直推￥120.00 间推￥--'],
])('sums up %s and %s, whatever the code', async (direct, indirect, text) => {
  const answers = [direct, indirect].map(amt =>
    amt === 'lost' ? { status: 500 } : { answer: { code: 0, ...(amt !== undefined && { data: { amt } }) } },
  )
  // Answers are paired with `levels` by position: direct first, indirect second.
  const seed = (_: unknown, { delays }: { delays: object[] }) =>
    void delays.push(...answers.map((answer, index) => ({ path: levels[index], ...answer })))
  const screen = await openApp('teamIncomeList', { as: 'buyer', seed })
  expect([...document.querySelectorAll('.sums span')].map(sum => sum.textContent).join(' ')).toBe(text)
  expect(screen.text()).toMatch(/\d+月\d+日 \d\d:\d\d/)
})
