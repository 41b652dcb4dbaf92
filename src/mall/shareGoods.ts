import type { App } from '@/core/app'
import type { GoodsCard } from '@/services/sharing'
import type { DetailMember } from './detailMembers'
import type { GoodsShown } from './useGoodsDetail'

const channels = ['QQ好友', '微信好友', '朋友圈', '好友'].map(type => ({ type }))

/** The goods as a chat or a friend gets it. */
export const goodsCard = (member: DetailMember, goods: GoodsShown): GoodsCard => ({
  goodsImg: goods.picture,
  goodsNo: goods.goodsNo,
  goodsId: goods.id,
  goodsPrice: goods.price,
  goodsName: goods.name,
  shopName: goods.shopName,
  shopImg: goods.shopLogo,
  salesQty: goods.sales,
  shopType: member.isShop,
  mallType: member.cardType,
  userType: goods.ownerType,
  userId: goods.owner,
})

/** `price` is a figure even where the page says "详谈". */
export function shareGoods(app: App, member: DetailMember, goods: GoodsShown, price: string, pageName: string) {
  const { settings, me } = app
  const { pageType, sourceType, argument } = member.link
  const query = new URLSearchParams({
    pageType,
    sourceId: goods.id,
    userType: goods.goodsNo,
    invitationCode: me.isSignedIn ? me.ownNo : goods.owner,
    sourceType: String(sourceType),
    wxAppId: settings.appId,
    appUrlSchemes: settings.appUrlSchemes,
    defaultArgumentOne: String(argument),
    defaultArgumentTwo: member.sells === 'skus' ? String(goods.saleType) : '',
    defaultArgumentThree: '',
  })
  const content = {
    title: goods.shopName,
    link: `${settings.shareUrl}/usrCenter/share/setData?${query}`,
    content: `￥${price} ${goods.name}`,
    imgOne: goods.picture,
    imgTwo: goods.picture,
  }
  app.shareService(channels, content, goodsCard(member, goods), { pageName })
}
