import type { App } from '@/core/app'
import { isDone } from '@/core/reply'
import { openCustomerChat } from '@/messaging/open'
import type { ChatPartner } from '@/messaging/partner'
import { partyOf } from '@/services/party'

export type Buyer = Omit<ChatPartner, 'chatNo'>

/** Who has bought an order, by one of its lines; nothing when the server doesn't say. */
export async function readBuyer(app: App, orderId: string): Promise<Buyer | undefined> {
  const answer = await app.post('/userOrder/queryOrder', { orderId })
  const buyer = partyOf(app, isDone(answer) ? answer.data : {})
  if (!buyer.no) return undefined
  return { userId: buyer.no, userType: buyer.kind ? '1' : '0', uName: buyer.name, userImg: buyer.picture }
}

/** Opens the shop's chat with the buyer of an order, who is read by one of its lines unless he is known. */
export async function openBuyerChat(app: App, orderId: string, known?: Buyer) {
  if (!app.me.isSignedIn) return app.linkLogin()
  const buyer = known ?? (await app.withMask('正在连接', () => readBuyer(app, orderId)))
  return buyer ? openCustomerChat(app, buyer) : app.$toast.show('获取买家信息失败')
}
