import { msgTypes } from '@/chat/content'
import { fmtDate_two } from '@/helpers/dates'
import { received, sentBack, transferStates } from '@/messaging/transfer'
import { accountNo, type Db, type Platform } from '../platform'
import { giveCard } from '../records/courses/holdings'
import { addMembership, findMembership, leaderOf } from '../records/purchase-supply/team'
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

const answerOf = (state: Outcome, now: number) => ({
  isAgreen: state === received,
  orderState: state,
  orderStateText: transferStates[state]!.text,
  receiptDate: fmtDate_two(now),
})

/** What cards do besides being read. One that can't do it is turned down, and says why. */
const effects: Record<number, (card: Card, platform: Platform) => string | undefined> = {
  [msgTypes.transfer]({ from, to, content }, { db }) {
    const order = findTransfer(db, content.orderNo)
    return order?.fromUserNo === to && accountNo(order) === from ? undefined : '转账失败'
  },
  [msgTypes.transferResult](card, { db, now }) {
    const transfer = openCard(db, msgTypes.transfer, card)
    const order = transfer && findTransfer(db, transfer.orderNo)
    if (!order) return '该转账已处理'
    const state = card.content.isAgreen ? received : sentBack
    settleTransfer(order, state, now())
    mark(db, card.content.id, answerOf(state, now()))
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
    const offered = openCard(db, msgTypes.rightsCard, card)
    if (!offered || !giveCard(platform, card.from, String(offered.vipId))) return '权益卡已失效，或您已领取过'
    mark(db, card.content.id, {})
    return undefined
  },
}

/** Does what a message asks for; gives why it isn't to be kept. */
export const takeCard = (platform: Platform, msgType: number, card: Card) => effects[msgType]?.(card, platform)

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
