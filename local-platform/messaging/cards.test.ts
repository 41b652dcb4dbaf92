import { expect, it } from 'vitest'
import { connectPeer } from '../../tests/chatPeer'
import { createPlatform } from '../createPlatform'

/** A transfer of 1101 to 1001 that waits, paid so many hours ago. */
function openTransfer(hours: number) {
  const platform = createPlatform(db => {
    db.messages.findLast(({ msgType }) => msgType === 12)!.sendTime -= hours * 3_600_000
  })
  const { db } = platform
  const card = db.messages.findLast(({ msgType }) => msgType === 12)!
  const { orderNo, price } = JSON.parse(card.content)
  const payee = connectPeer(platform, '1001')
  return {
    answer(isAgreen: boolean) {
      const content = { isProcess: true, isAgreen, id: card.id, price: '9999.00', orderNo }
      payee.say(card.chatNo, '1101', '', { msgType: 13, content })
    },
    amount: Number(price),
    balance: (no: string) => db.balances[no] ?? 0,
    state: () => [db.orders.find(order => order.orderNo === orderNo)!.state, JSON.parse(card.content).orderStateText],
  }
}

it('books a transfer once, with its own amount', () => {
  const { answer, amount, balance, state } = openTransfer(0)
  const before = balance('1001')
  answer(true)
  answer(true)
  answer(false)
  expect([balance('1001') - before, balance('1101')]).toEqual([amount, 0])
  expect(state()).toEqual([85, '已收款'])
})

it('gives back what nobody has taken for a day', () => {
  const { answer, amount, balance, state } = openTransfer(24)
  const before = balance('1001')
  answer(true)
  expect([balance('1001'), balance('1101')]).toEqual([before, amount])
  expect(state()).toEqual([70, '已退款'])
})
