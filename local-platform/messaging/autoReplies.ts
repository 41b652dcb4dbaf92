import { shopOf, shops } from '../mall/shops'
import { answering, done, refuse, type Area } from '../platform'
import { chat, deliver } from './chat'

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

export const autoReplies = {
  needs: [chat, shops],
  seed(db) {
    const reply = (owner: string, autoResponse: string, isDefault: 'T' | 'F' = 'F') => ({
      id: String(db.autoReplies.length + 1),
      owner,
      autoResponse,
      isDefault,
    })
    db.autoReplies = []
    for (const { shopId, shopName } of db.shops.filter(({ typeId }) => typeId === '1')) {
      const greeting = `您好，这里是${shopName}。工作时间8:30到18:00，留下型号和数量，我们马上报价。`
      db.autoReplies.push(reply(shopId, greeting, 'T'))
      shopOf(db, shopId)!.autoResponseState = 'T'
    }
    db.autoReplies.push(reply('2001', '现货当天发出，非标件以图纸确认后的交期为准。'))
    db.autoReplies.push(reply('2001', '国庆期间10月1日到3日休息，订单照常接收，4日起按顺序发货。'))
  },

  calls: answering({
    /** The customer's first look at an empty conversation. */
    '/sysAutoResponse/queryAutoResPonse'({ form, db, platform }) {
      const { companyNo, craftsmanId, chatNo, fromUserId } = form
      const talk = db.chats.find(each => each.chatNo === chatNo)
      if (talk?.createNo !== (companyNo || craftsmanId) || talk.objectNo !== fromUserId) return refuse('操作失败')
      const reply = db.autoReplies.find(({ owner, isDefault }) => owner === fromUserId && isDefault === 'T')
      const isEmpty = !db.messages.some(message => message.chatNo === chatNo)
      if (reply && isEmpty && shopOf(db, fromUserId)?.autoResponseState === 'T') {
        const content = JSON.stringify({ role: 'buyer', content: reply.autoResponse })
        deliver(platform, talk, { id: `A${db.messages.length}`, sendUserNo: fromUserId, msgType: 0, content })
      }
      return done()
    },
  }),
} satisfies Area
