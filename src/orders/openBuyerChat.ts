import type { App } from '@/core/app'
import { isDone } from '@/core/reply'
import { pictureOf } from '@/messaging/faces'
import { openCustomerChat } from '@/messaging/open'

/** Opens the shop's chat with the buyer of an order, by one of its lines. */
export async function openBuyerChat(app: App, orderId: string | number) {
  if (!app.me.isSignedIn) return app.linkLogin()
  const answer = await app.withMask('正在连接', () => app.post('/userOrder/queryOrder', { orderId }))
  const { usrCompany, usrCraftsman } = isDone(answer) ? answer.data : {}
  if (usrCompany) {
    const { companyId: userId, companyNameCn: uName, companyLogo } = usrCompany
    return openCustomerChat(app, { userId, userType: '1', uName, userImg: pictureOf(app, true, companyLogo) })
  }
  if (!usrCraftsman) return app.$toast.show('获取买家信息失败')
  const { craftsmanId: userId, usrName: uName, headImg } = usrCraftsman
  return openCustomerChat(app, { userId, userType: '0', uName, userImg: pictureOf(app, false, headImg) })
}
