/*
 * Tests how a person joins and leaves a company on companyList, and how a company answers
 * applicants on teamJoinList. Where a test hands its platform on to the next openApp, both sides
 * work on the same records, so one sees what the other did. Bad answers are queued in delays, and
 * losing names the calls whose answers get lost. The rows' buttons and the stored records tell the
 * outcome.
 */
import { expect, test } from 'vitest'
import { openApp, type OpenOptions } from '../../tests/openApp'

/**
 * Gives undefined when no row has the name, which the tests also use to show that a row is gone.
 */
const rowOf = (name: string) => [...document.querySelectorAll('.account')].find(row => row.textContent.includes(name))
/**
 * Clicks whatever the row's button offers at that moment, so the same press applies, withdraws or
 * leaves.
 */
const press = async ({ settle }: { settle(): Promise<void> }, name: string) => {
  rowOf(name)!.querySelector<HTMLElement>('button.btn')!.click()
  await settle()
}

test('a person joins one company, which takes him in, and leaves it', async () => {
  const screen = await openApp('companyList', { as: 'buyer' })
  const { platform } = screen
  const employer = () => platform.db.people.find(({ craftsmanId }) => craftsmanId === '1001')!.companyNo
  const first = () => document.querySelector('.account')!.textContent
  expect(rowOf('东莞精锐模具')!.querySelector('button.btn')).toBeNull()

  // A refusal changes nothing.
  platform.delays.push({ path: '/usrCraftsmanCompany/applyCompany', answer: 0, times: 1 })
  await press(screen, '苏州澄川')
  expect(screen.text()).toContain('申请失败！')
  await press(screen, '苏州澄川')
  expect(screen.text()).toContain('申请成功')
  // Submitting the search reloads the list, where the company applied to must now come first and
  // offer to withdraw.
  document.querySelector('form')!.dispatchEvent(new Event('submit'))
  await screen.settle()
  expect(first()).toMatch(/苏州澄川.*撤回/)
  await press(screen, '恒立标准件')
  expect(screen.text()).toContain('无法申请加入多家企业！')
  await screen.tap('确定')
  await press(screen, '苏州澄川')
  expect(screen.text()).toContain('撤回成功')
  // Without an answer the memberships tell what became of it, on the next tap at the latest.
  screen.losing.push('/usrCraftsmanCompany/applyCompany', '/usrCompany/updateAuditState')
  await press(screen, '苏州澄川')
  expect(first()).toMatch(/苏州澄川.*撤回/)
  // The memberships can't be read for two calls either, so it takes a second press until the
  // withdrawal is reported.
  platform.delays.push({ path: '/usrCraftsmanCompany/queryAll', status: 500, times: 2 })
  await press(screen, '苏州澄川')
  await press(screen, '苏州澄川')
  expect(screen.text()).toContain('撤回成功')
  screen.losing.length = 0
  // Applies once more, now with answers arriving, so that the company below has an application to
  // accept.
  await press(screen, '苏州澄川')
  screen.leave()

  const owner = await openApp('teamJoinList', { as: 'companyNew', platform })
  await owner.tap('通过')
  expect(owner.text()).toContain('操作成功')
  // Accepting takes the applicant off the list and writes the company's number into his record.
  expect([rowOf('林工'), employer()]).toEqual([undefined, '2004'])
  owner.leave()

  const member = await openApp('companyList', { as: 'buyer', platform })
  await press(member, '恒立标准件')
  expect(member.text()).toContain('你已加入企业，无法申请！')
  await member.tap('确定')
  await press(member, '苏州澄川')
  expect(member.text()).toContain('退出成功')
  expect(employer()).toBe('')
})

test('whom a company has refused meanwhile may ask another one', async () => {
  const screen = await openApp('companyList', { as: 'buyer' })
  await press(screen, '苏州澄川')
  // The refusal happens behind the screen, whose row still offers to withdraw. Applying elsewhere
  // works only if the memberships are looked at again.
  screen.platform.db.teamLinks.find(({ craftsmanId }) => craftsmanId === '1001')!.auditState = -1
  await press(screen, '恒立标准件')
  expect([rowOf('苏州澄川')!.textContent, rowOf('恒立标准件')!.textContent]).toEqual([
    expect.stringContaining('申请'),
    expect.stringContaining('撤回'),
  ])
})

test('offers no application while the own ones are unknown', async () => {
  const options: OpenOptions = {
    as: 'buyer',
    seed: (_db, platform) => platform.delays.push({ path: '/usrCraftsmanCompany/queryAll', status: 500 }),
  }
  const screen = await openApp('companyList', options)
  // The companies aren't even asked for, since what a row's button should offer depends on the own
  // applications.
  expect(screen.sentTo('/usrCompany/querySearch')).toHaveLength(0)
  expect(document.querySelector('.account')).toBeNull()
})

test('a company sees who has applied since it last looked', async () => {
  const { app, platform, settle } = await openApp('teamJoinList', { as: 'companyNew' })
  // The screen is left and entered again with a new application in between; a list kept from the
  // first visit would lack it.
  await app.push('my')
  platform.db.teamLinks.push({ id: 'new', craftsmanId: '1001', companyNo: '2004', auditState: 0 })
  await app.push('teamJoinList')
  await settle()
  expect(rowOf('林工')).toBeDefined()
})

test('a company finds an applicant and refuses him', async () => {
  const screen = await openApp('teamJoinList', { as: 'company' })
  await screen.fill('请输入要搜索的用户名称', '吴敏')
  document.querySelector('form')!.dispatchEvent(new Event('submit'))
  await screen.settle()
  expect(document.querySelectorAll('.account')).toHaveLength(1)
  await screen.tap('拒绝')
  expect(screen.platform.db.teamLinks.find(({ craftsmanId }) => craftsmanId === '1203')!.auditState).toBe(-1)
  // The search had left one row, so after the refusal the list is empty.
  expect(screen.text()).toContain('没有数据记录')
})
