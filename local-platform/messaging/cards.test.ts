import { expect, it } from 'vitest'
import { toMills } from '@/helpers/money'
import { connectPeer } from '../../tests/chatPeer'
import { createPlatform } from '../createPlatform'
import { balanceOf } from '../records/wallet/ledger'

/** A transfer of 1101 to 1001 that waits, paid so many hours ago. */
function openTransfer(hours: number) {
  const platform = createPlatform(db => {
    db.orders.findLast(({ sourceName, state }) => sourceName === 'usrTransfer' && state === 80)!.payDate! -=
      hours * 3_600_000
  })
  const { db } = platform
  const card = db.messages.findLast(({ msgType }) => msgType === 12)!
  const { orderNo, price } = JSON.parse(card.content)
  const balances = () => [balanceOf(platform, '1001'), balanceOf(platform, '1101')]
  const before = balances()
  const payee = connectPeer(platform, '1001')
  return {
    deleteCard: () => void (db.messages = db.messages.filter(message => message !== card)),
    answer(isAgreen: boolean) {
      const content = { isProcess: true, isAgreen, id: card.id, price: '9999.00', orderNo }
      payee.say(card.chatNo, '1101', '', { msgType: 13, content })
    },
    amount: toMills(price),
    /** What the payee and the payer have got since. */
    gains: () => balances().map((balance, at) => balance - before[at]!),
    state: () => [db.orders.find(order => order.orderNo === orderNo)!.state, JSON.parse(card.content).orderStateText],
  }
}

it('books a transfer once, with its own amount', () => {
  const { answer, amount, gains, state } = openTransfer(0)
  answer(true)
  answer(true)
  answer(false)
  expect(gains()).toEqual([amount, 0])
  expect(state()).toEqual([85, '已收款'])
})

it('gives back what nobody has taken for a day', () => {
  const { answer, amount, gains, state } = openTransfer(24)
  answer(true)
  expect(gains()).toEqual([0, amount])
  expect(state()).toEqual([70, '已退款'])
})

it('gives back what was sent to a friend who is deleted', () => {
  const { answer, deleteCard, amount, gains } = openTransfer(24)
  deleteCard()
  answer(true)
  expect(gains()).toEqual([0, amount])
})
