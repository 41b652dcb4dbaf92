import { msgTypes } from '@/chat/content'
import { fmtDate_two } from '@/helpers/dates'
import { toYuan } from '@/helpers/money'
import { received, sentBack, transferStates, waiting } from '@/messaging/transfer'
import { accountNo, type Db, type Platform } from '../platform'
import { giveCard, hasMadeCard } from '../records/courses/holdings'
import { addMembership, findMembership, leaderOf } from '../records/purchase-supply/team'
import { dueOf } from '../records/wallet/ledger'
import { openTransfers, settleTransfer, type Outcome } from '../records/wallet/transfers'
import { day } from '../times'

// eslint-disable-next-line @typescript-eslint/no-explicit-any
type Content = Record<string, any>

interface Card {
  chatNo: string
  from: string
  to: string
  content: Content
}

/** Writes into a stored card what has come of it. */
function mark(db: Db, id: string, news: Content) {
  const card = db.messages.find(message => message.id === id)
  if (card) card.content = JSON.stringify({ ...JSON.parse(card.content), ...news, isProcess: true })
}

/** The card that an answer is meant for: one of the partner in the same conversation, still open. */
function openCard(db: Db, msgType: number, { chatNo, to, content }: Card): Content | undefined {
  const card = db.messages.find(({ id }) => id === content.id)
  if (card?.chatNo !== chatNo || card.sendUserNo !== to || card.msgType !== msgType) return undefined
  const asked = JSON.parse(card.content)
  return asked.isProcess ? undefined : asked
}

const findTransfer = (db: Db, no: unknown) => openTransfers(db).find(({ orderNo }) => orderNo === no)

/** The money that a card says its sender has paid for its receiver. */
function transferOf(db: Db, { from, to, content }: Card) {
  const order = findTransfer(db, content.orderNo)
  return order?.fromUserNo === to && accountNo(order) === from ? order : undefined
}

const answerOf = (state: Outcome, now: number) => ({
  isAgreen: state === received,
  orderState: state,
  orderStateText: transferStates[state]!.text,
  receiptDate: fmtDate_two(now),
})

/** What cards do besides being read. One that can't do it is turned down, and says why. */
const effects: Record<number, (card: Card, platform: Platform) => string | undefined> = {
  [msgTypes.transfer](card, { db }) {
    const order = transferOf(db, card)
    if (!order) return '转账失败'
    // Whoever gets it reads what really waits for him.
    const price = toYuan(dueOf(order)).toFixed(2)
    const { text } = transferStates[waiting]!
    Object.assign(card.content, { price, isProcess: false, orderState: waiting, orderStateText: text })
    return undefined
  },
  [msgTypes.transferResult](card, { db, now }) {
    const transfer = openCard(db, msgTypes.transfer, card)
    const order = transfer && findTransfer(db, transfer.orderNo)
    if (!order) return '该转账已处理'
    const state = card.content.isAgreen ? received : sentBack
    settleTransfer(order, state, now())
    const answer = answerOf(state, now())
    Object.assign(card.content, answer, { price: transfer.price })
    mark(db, card.content.id, answer)
    return undefined
  },

  [msgTypes.invitation]({ from, to }, { db, now }) {
    if (!findMembership(db, from, to, 1)) {
      addMembership(db, { parentTypeId: from, memberNo: to, state: 1, createDate: now() })
    }
    return undefined
  },
  [msgTypes.invitationResult](card, { db, now }) {
    const { id, memberId, isAgreen, state, title } = card.content
    const membership = findMembership(db, card.to, card.from, 1)
    if (membership?.id !== String(memberId) || !openCard(db, msgTypes.invitation, card)) return '该邀请已处理'
    if (isAgreen && leaderOf(db, card.from)) return '您已加入采购团队，不能再加入其他团队'
    Object.assign(membership, { state: isAgreen ? 2 : 3, createDate: now() })
    mark(db, id, { isAgreen, state, title })
    return undefined
  },

  [msgTypes.rightsCardTaken](card, platform) {
    const { db } = platform
    const vipId = String(openCard(db, msgTypes.rightsCard, card)?.vipId)
    if (!hasMadeCard(db, card.to, vipId) || !giveCard(platform, card.from, vipId)) return '权益卡已失效，或您已领取过'
    mark(db, card.content.id, {})
    return undefined
  },
}

/** Does what a message asks for; gives why it isn't to be kept. */
export const takeCard = (platform: Platform, msgType: number, card: Card) => effects[msgType]?.(card, platform)

/** Money whose card its receiver never gets goes back at once. */
export function returnTransfer({ db, now }: Platform, card: Card) {
  const order = transferOf(db, card)
  if (order) settleTransfer(order, sentBack, now())
}

/** Money that nobody has taken goes back after a day, also when its card was deleted or never came. */
export function returnTransfers({ db, now }: Platform) {
  for (const order of openTransfers(db)) {
    if (now() - order.payDate! < day) continue
    settleTransfer(order, sentBack, now())
    const card = db.messages.find(
      ({ msgType, content }) => msgType === msgTypes.transfer && JSON.parse(content).orderNo === order.orderNo,
    )
    if (card) mark(db, card.id, answerOf(sentBack, now()))
  }
}
