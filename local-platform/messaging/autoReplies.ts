/*
 * Keeps the ready answers of shops and sends the default one when a customer opens an empty
 * conversation. Replies lie in db.autoReplies under their shop's owner, while the switch
 * autoResponseState lies on the shop itself. The calls keep the two in step: a shop has at most
 * one default, and the switch goes on only while there is one.
 */
import { accountNo, answering, done, newNumber, refuse, type Area, type Db } from '../platform'
import { findChatByNo } from '../records/messaging/chats'
import { shopOf } from '../records/shop/shops'
import { deliver } from './chat'

interface AutoReply {
  id: string
  /** The shop's owner. */
  owner: string
  autoResponse: string
  isDefault: 'T' | 'F'
}

declare module '../platform' {
  interface Db {
    autoReplies: AutoReply[]
  }
}

/**
 * Must run before a reply is made the default, or the shop would have two and find would take
 * whichever was stored first.
 */
function clearDefault(db: Db, shopOwner: string) {
  for (const reply of db.autoReplies) if (reply.owner === shopOwner) reply.isDefault = 'F'
}

/** The number of a shop's own record; most calls name a shop by its owner. */
const recordNo = (owner: string) => `S${owner}`

export const autoReplies = {
  calls: answering({
    '/sysAutoResponse/queryList'({ form, db }) {
      const owner = accountNo(form)
      const shop = shopOf(db, owner)
      if (!shop) return refuse('店铺不存在')
      return done({
        data: { usrShop: { id: recordNo(owner), autoResponseState: shop.autoResponseState } },
        listData: db.autoReplies.filter(reply => reply.owner === owner),
      })
    },
    '/sysAutoResponse/queryOneDetails'({ form, db, caller }) {
      // The form names no owner here, so the caller must own the reply; one of somebody else looks
      // just like a deleted one.
      const data = db.autoReplies.find(({ id, owner }) => id === form.id && caller.owns(owner))
      return data ? done({ data }) : refuse('该回复已删除')
    },
    '/sysAutoResponse/insert'({ form, db }) {
      const { Id, isDefault, autoResponse, entity } = form
      const owner = accountNo(form)
      const known = db.autoReplies.find(reply => reply.id === Id && reply.owner === owner)
      // An Id means editing, and one that isn't found among the owner's replies is refused instead
      // of being added as new.
      if (!shopOf(db, owner) || !autoResponse || entity !== 'usrShopGoods' || (Id && !known)) return refuse('保存失败')
      // This comes after all checks, so that a refused call leaves the old default standing.
      if (isDefault === 'T') clearDefault(db, owner)
      const news = { autoResponse, isDefault: isDefault === 'T' ? 'T' : 'F' } as const
      if (known) Object.assign(known, news)
      else db.autoReplies.push({ id: String(newNumber(db)), owner, ...news })
      return done()
    },
    '/sysAutoResponse/updateIsDefaultState'({ form, db }) {
      const owner = accountNo(form)
      const reply = db.autoReplies.find(each => each.id === form.id && each.owner === owner)
      // A default can't be switched off here, only handed to another reply.
      if (!reply || form.isDefault !== 'T') return refuse('操作失败')
      clearDefault(db, owner)
      reply.isDefault = 'T'
      return done()
    },
    /** Without its default reply a shop answers nothing any more. */
    '/sysAutoResponse/delete'({ form, db, caller }) {
      const reply = db.autoReplies.find(({ id, owner }) => id === form.id && caller.owns(owner))
      // The form must give the shop's record number, such as S1001 for owner 1001, and the reply's
      // present default state. A list that is out of date therefore deletes nothing.
      if (!reply || recordNo(reply.owner) !== form.shopId || reply.isDefault !== form.isDefault)
        return refuse('删除失败')
      db.autoReplies.splice(db.autoReplies.indexOf(reply), 1)
      if (reply.isDefault === 'T') shopOf(db, reply.owner)!.autoResponseState = 'F'
      return done()
    },
    '/usrShop/updateAutoResponseState'({ form: { shopId, autoResponseState }, db }) {
      const shop = shopOf(db, shopId)
      const hasDefault = db.autoReplies.some(({ owner, isDefault }) => owner === shopId && isDefault === 'T')
      // Switching off is always possible for a known shop, switching on only with a default reply.
      if (!shop || (autoResponseState === 'T' && !hasDefault)) return refuse('操作失败')
      shop.autoResponseState = autoResponseState === 'T' ? 'T' : 'F'
      return done()
    },

    /** The customer's first look at an empty conversation. */
    '/sysAutoResponse/queryAutoResPonse'({ form, db, platform }) {
      const { chatNo, fromUserId } = form
      const chat = findChatByNo(db, chatNo)
      // Only the account that opened the conversation gets an answer, and only from the partner of
      // that conversation.
      if (chat?.createNo !== accountNo(form) || chat.objectNo !== fromUserId) return refuse('操作失败')
      const reply = db.autoReplies.find(({ owner, isDefault }) => owner === fromUserId && isDefault === 'T')
      // Messages that the customer has deleted don't count, so a conversation he has emptied is
      // greeted again.
      const isEmpty = !db.messages.some(each => each.chatNo === chatNo && !each.deletedBy?.includes(chat.createNo))
      if (reply && isEmpty && shopOf(db, fromUserId)?.autoResponseState === 'T') {
        const content = JSON.stringify({ role: 'buyer', content: reply.autoResponse })
        deliver(platform, chat, { id: `A${newNumber(db)}`, sendUserNo: fromUserId, msgType: 0, content })
      }
      return done()
    },
  }),
} satisfies Area
