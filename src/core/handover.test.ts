/*
 * Drives the app through moves back and forth and checks which values a screen is handed on its
 * return. What was left for a visit stands with its step in the history, signed with the account's
 * number, while storage keeps just the latest write per key. The helpers wait for a move to
 * finish, since reading earlier would still find the step before.
 */
import { expect, it } from 'vitest'
import { openApp, stored } from '../../tests/openApp'

const orderNo = ({ app }: Awaited<ReturnType<typeof openApp>>) => app.handed('printBill').OrderNo
const bill = (OrderNo: string) => ({ OrderNo, GPrice: 1, GUserNo: '2001' })

async function open(client: Awaited<ReturnType<typeof openApp>>, OrderNo: string) {
  await client.app.open('printBill', bill(OrderNo))
  await client.settle()
}
async function goBack({ app, route, until }: Awaited<ReturnType<typeof openApp>>, to: string) {
  app.back()
  await until(() => route() === to)
}

it('finds on the way back what each visit of a screen was opened for', async () => {
  const client = await openApp('my', { as: 'buyer' })
  await open(client, 'A')
  await client.app.push('userHelp')
  await open(client, 'B')
  expect(orderNo(client)).toBe('B')
  await goBack(client, 'userHelp')
  await goBack(client, 'printBill')
  expect(orderNo(client)).toBe('A')
  // Both visits write this one key, so the 'A' above can't have come from storage.
  expect(stored('printBillOrderNo')).toBe('B')
})

it('keeps what a screen without values of its own has found in storage', async () => {
  const client = await openApp('my', { as: 'buyer', keys: { printBillOrderNo: 'A' } })
  await client.app.push('printBill')
  expect(orderNo(client)).toBe('A')
  // The read above queues a microtask that copies 'A' into the step; it must run while printBill
  // is still shown.
  await client.settle()
  await open(client, 'B')
  await goBack(client, 'printBill')
  expect(orderNo(client)).toBe('A')
})

it('gives a screen that is come back to what was left for it meanwhile', async () => {
  const client = await openApp('my', { as: 'buyer' })
  await open(client, 'A')
  client.app.handOver('printBill', { GPrice: 2 })
  await client.app.push('userHelp')
  // printBill isn't shown now, so this waits until the return and is merged over the step: OrderNo
  // 'A' gives way to 'C', GPrice stays '2'.
  client.app.handOver('printBill', { OrderNo: 'C' })
  await goBack(client, 'printBill')
  expect([orderNo(client), client.app.handed('printBill').GPrice]).toEqual(['C', '2'])
})

it('leads home instead of back to what another user has opened', async () => {
  const client = await openApp('my', { as: 'buyer' })
  await open(client, 'A')
  await client.app.push('userHelp')
  await open(client, 'B')
  await client.app.push('userHelp')
  await client.settle()
  await goBack(client, 'printBill')
  expect(orderNo(client)).toBe('B')
  // Without the account, ownNo no longer matches the signature on A's step. The userHelp step
  // bears none, so the way back passes it and is redirected after that.
  client.app.storage.clear()
  await goBack(client, 'userHelp')
  await goBack(client, 'my')
  expect([orderNo(client), client.text()]).toEqual(['', expect.stringContaining('点击登录')])
})

it('leads a company home instead of back to what its owner has opened for himself', async () => {
  const client = await openApp('my', { as: 'buyer' })
  await open(client, 'A')
  await client.app.push('userHelp')
  client.app.storage.setAll({ Version: 1, companyNo: '2001' })
  await goBack(client, 'my')
  expect(client.route()).toBe('my')
})
