/*
 * Turns what an opener handed to `recommendMyfriendList` into a card for a chat. handedCard finds
 * the kind by `recommendType`; its `content` builds the message, and `fault`, which two kinds
 * have, asks the server about one friend and resolves to the text that tells why not. The handed
 * values are read at each call, not kept.
 */
import { msgTypes, type Draft } from '@/chat'
import type { App } from '@/core/app'
import { isDone } from '@/core/reply'
import { readJson } from '@/helpers/readJson'
import { pictureOf } from '@/services/party'

/** What an opener has left to be sent to a friend. */
interface CardKind {
  msgType: number
  content(app: App): Draft['content']
  /** Why the friend can't have it. */
  fault?(app: App, friendNo: string): Promise<string | undefined>
}

const handed = (app: App) => app.handed('recommendMyfriendList')
/**
 * `Content` is JSON text; the empty object lets callers read a field even when nothing could be
 * read from it.
 */
const givenContent = (app: App) => readJson<Draft['content']>(handed(app).Content) ?? {}

/** The card of a person or a company. */
function accountCard(app: App) {
  const { FType, FId, FName, FImg } = handed(app)
  const isCompany = FType === '1'
  return {
    usrNo: FId,
    usrName: FName,
    usrType: FType,
    note: isCompany ? '企业名片' : '个人名片',
    usrImg: pictureOf(app, isCompany, FImg),
  }
}

/**
 * Any `data` in the answer means that the friend is taken already. The friend is looked up as the
 * same kind of account as the user.
 */
async function partnerFault(app: App, friendNo: string) {
  const { isCompany, ownNo } = app.me
  const friend = isCompany ? { companyNo: friendNo } : { craftsmanNo: friendNo }
  const { data } = await app.post('/sysMember/selectSalesmanOrMember', { ...friend, parentTypeId: ownNo, state: 2 })
  return data ? '该好友已经业务员或团员，无法进行邀请' : undefined
}

async function rightsCardFault(app: App, friendNo: string) {
  const friend = app.me.isCompany ? { companyNo: friendNo } : { craftsmanId: friendNo }
  const fields = { ...friend, vipId: String(givenContent(app).vipId), vipType: 2 } as const
  const answer = await app.post('/zrClassVipItem/selectRepeatClassVipItem', fields)
  // An answer that isn't done gives no fault, so the card isn't held back by it.
  return isDone(answer) && answer.data ? '该好友已领取过该卡，无法重复领取' : undefined
}

/** By `recommendType`. */
const cardKinds: Record<string, CardKind> = {
  1: { msgType: msgTypes.card, content: accountCard },
  2: { msgType: msgTypes.goodsLink, content: givenContent },
  3: { msgType: msgTypes.invitation, content: givenContent, fault: partnerFault },
  4: { msgType: msgTypes.rightsCard, content: givenContent, fault: rightsCardFault },
}

/** The card to send, if any. */
export const handedCard = (app: App) => cardKinds[handed(app).recommendType]
