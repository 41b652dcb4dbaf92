/*
 * Makes chosen requests fail while a page loads and checks that the page offers to read again what
 * it lacks. Paths in `losing` fail for as long as they stand there, so emptying the list brings
 * the connection back. The tests begin on `userHelp` and push the page under test only after the
 * paths are set.
 */
import { expect, it } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'

const offer = '获取数据失败，点击重试'

it('offers to read what a page lacks, until that is there', async () => {
  // Declares the error that the lost requests are going to log.
  expectError('Failed to fetch')
  const { app, losing, settle, tap, text } = await openApp('userHelp', { as: 'buyer' })
  losing.push('/usrCraftsman/queryCraftsmanById')
  await app.push('accountCapital')
  await settle()
  expect(text()).toContain('(元)--')
  // The path is still being lost, so this attempt fails too and the offer has to remain.
  await tap(offer)
  expect(text()).toContain(offer)
  losing.length = 0
  await tap(offer)
  expect(text()).not.toMatch(/--|点击重试/)
})

it('reads everything again on a tap on any offer of the page', async () => {
  expectError('Failed to fetch')
  const { app, losing, settle, tap, text } = await openApp('userHelp', { as: 'buyer' })
  losing.push('/usrVipType/queryUsrVipType', '/usrVip/queryUsrVipState')
  await app.push('vipCenter')
  await settle()
  // Splitting by the offer gives two parts when it occurs exactly once, although two requests were
  // lost.
  expect(text().split(offer)).toHaveLength(2)
  losing.length = 0
  // A single tap has to repeat both requests: the next lines look for content of each.
  await tap(offer)
  expect(text()).toContain('VIP：')
  expect(text()).toContain('续费')
})

it.each([
  ['pAndSMain', ['/durazadCommon/queryPicList', '/userPurchaseOrders/queryType'], '热流道'],
  ['pFinanceAttestation', ['/usrCraftsman/queryCraftsmanById', '/usrInvestType/queryIncestDetails'], '林建国'],
] as const)('offers it once where %s lacks several parts, and reads them all', async (route, paths, content) => {
  expectError('Failed to fetch')
  const { app, losing, settle, tap, text } = await openApp('userHelp', { as: 'buyer' })
  losing.push(...paths)
  await app.push(route)
  await settle()
  expect(text().split(offer)).toHaveLength(2)
  losing.length = 0
  await tap(offer)
  expect(text()).toContain(content)
  expect(text()).not.toContain(offer)
})
