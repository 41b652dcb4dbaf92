/*
 * Turns the goods of a detail page into what the share service takes: a text with a link and
 * pictures, and the card that goodsCard builds. The member's link settings decide which page the
 * link leads to.
 */
import type { App } from '@/core/app'
import { shareLink } from '@/services/shareLink'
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
  const { pageType, sourceType, argument } = member.link
  // A signed-in user invites with their own number, anyone else with that of the goods' owner. The
  // sale type goes along only where skus are sold; otherwise an empty string holds its place. The
  // text shows the `price` passed in, while the card carries the price of the goods.
  const content = {
    title: goods.shopName,
    link: shareLink(app, {
      pageType,
      sourceId: goods.id,
      userType: goods.goodsNo,
      invitationCode: app.me.isSignedIn ? app.me.ownNo : goods.owner,
      sourceType,
      arguments: [argument, member.sells === 'skus' ? goods.saleType : ''],
    }),
    content: `￥${price} ${goods.name}`,
    imgOne: goods.picture,
    imgTwo: goods.picture,
  }
  app.shareService(channels, content, goodsCard(member, goods), { pageName })
}
