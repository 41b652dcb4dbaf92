/*
 * Checks that the money of a transfer card moves once and by the amount of its order, whatever the
 * cards say. Most tests start from openTransfer, which ages a waiting transfer, lets the payee
 * answer over a connected peer and compares balances with those at the start. Account 1101 pays
 * and 1001 receives, and gains lists the payee first.
 */
import { expect, it } from 'vitest'
import { toMills } from '@/helpers/money'
import { connectPeer } from '../../tests/chatPeer'
import { createPlatform } from '../createPlatform'
import { friendEntity, openChat } from '../records/messaging/chats'
import { unfriend } from '../records/messaging/friends'
import { balanceOf } from '../records/wallet/ledger'

/** A transfer of 1101 to 1001 that waits, paid so many hours ago. */
function openTransfer(hours: number) {
  // The payment is moved back while the platform is being made, so its clock needs no change: 24
  // hours are 86,400,000 milliseconds.
  const platform = createPlatform(db => {
    db.orders.findLast(({ sourceName, state }) => sourceName === 'usrTransfer' && state === 80)!.payDate! -=
      hours * 3_600_000
  })
  const { db } = platform
  const card = db.messages.findLast(({ msgType }) => msgType === 12)!
  const { orderNo, price } = JSON.parse(card.content)
  const balances = () => [balanceOf(platform, '1001'), balanceOf(platform, '1101')]
  // Taken after the payment, so giving the money back shows as a gain of the payer.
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
    /** What the conversation's last message says. */
    toldAmount: () => toMills(JSON.parse(db.messages.at(-1)!.content).price),
    /** The payer sends the card of the same money to somebody who is no friend, or none any more. */
    sendToStranger(no: string) {
      // Ending the friendship first makes sure that the card can't reach its receiver.
      unfriend(db, no, '1101')
      const { chatNo } = openChat(db, friendEntity, '1101', no)
      connectPeer(platform, '1101').say(chatNo, no, '', { msgType: 12, content: { orderNo } })
    },
  }
}

// The first answer settles the transfer and closes its card, so the second yes and the late no
// find nothing open. Each answer claims 9999.00, yet the message must tell the real price.
it('books a transfer once, with its own amount', () => {
  const { answer, amount, gains, state, toldAmount } = openTransfer(0)
  answer(true)
  answer(true)
  answer(false)
  expect(gains()).toEqual([amount, 0])
  expect(state()).toEqual([85, '已收款'])
  expect(toldAmount()).toBe(amount)
})

// The order is meant for 1001. A card of it to 1305 must leave the money waiting, and only the
// failed card to 1001 returns it.
it('gives back at once what a former friend can get no card of, and nothing that waits for others', () => {
  const { sendToStranger, amount, gains } = openTransfer(0)
  sendToStranger('1305')
  expect(gains()).toEqual([0, 0])
  sendToStranger('1001')
  expect(gains()).toEqual([0, amount])
})

// A full day is already too long, so the yes comes too late and must not pay the payee.
it('gives back what nobody has taken for a day', () => {
  const { answer, amount, gains, state } = openTransfer(24)
  answer(true)
  expect(gains()).toEqual([0, amount])
  expect(state()).toEqual([70, '已退款'])
})

// The return goes by the open order and not by the card, so it works with the card gone.
it('gives back what was sent to a friend who is deleted', () => {
  const { answer, deleteCard, amount, gains } = openTransfer(24)
  deleteCard()
  answer(true)
  expect(gains()).toEqual([0, amount])
})

// The forged card claims to be received already. Whether or not the second message is kept, the
// last one stored must show the order's own price and state 80.
it('tells of a transfer what waits, whatever its sender has written', () => {
  const platform = createPlatform()
  const { db } = platform
  const { chatNo, content } = db.messages.findLast(({ msgType }) => msgType === 12)!
  const { price, orderNo } = JSON.parse(content)
  const forged = { price: '9999.00', orderNo, orderState: 85, orderStateText: '已收款', isProcess: true }
  const { say } = connectPeer(platform, '1101')
  say(chatNo, '1001', '', { msgType: 12, content: forged })
  // Readers take this for the same kind.
  say(chatNo, '1001', '', { msgType: '12.0', content: forged })
  expect(JSON.parse(db.messages.at(-1)!.content)).toMatchObject({ price, orderState: 80, orderStateText: '待收款' })
})
