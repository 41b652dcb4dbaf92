/*
 * Opens the seller's shop or a chat with the seller from the goods on show. Both functions read
 * `shown` at the moment of the tap and do nothing while it is undefined, so they can be bound
 * before the goods has loaded.
 */
import type { Ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { openShopChat } from '@/messaging/open'
import type { DetailMember } from './detailMembers'
import { openCentre, openShop } from './openers'
import { goodsCard } from './shareGoods'
import type { GoodsShown } from './useGoodsDetail'

/** The ways from a goods to its seller, once it is loaded. */
export function useSeller(member: DetailMember, shown: Ref<GoodsShown | undefined>) {
  const app = useApp()
  const { attempt } = useBusy()

  function openSellersShop() {
    if (!shown.value) return
    const { owner, ownerType, shopName } = shown.value
    // Other shops open directly by owner; only a centre needs the phone's position first.
    if (member.shop !== 'operationCenter') {
      return openShop(app, member.shop, { userId: owner, userType: ownerType, shopName })
    }
    // A centre's goods leads to the centre that serves the buyer's place.
    void attempt(() =>
      app.takePosition({
        asksPermission: true,
        // The callback runs outside the promise that `attempt` sees, so it has to catch its own
        // failure.
        found: place => openCentre(app, place, '该店铺不属于当前地区，无法进店').catch(app.sayLost),
      }),
    )
  }

  function openChat() {
    if (!shown.value) return
    const { owner, ownerType, shopName, shopLogo } = shown.value
    void openShopChat(app, {
      owner: { userId: owner, userType: String(ownerType), uName: shopName, userImg: shopLogo },
      goods: goodsCard(member, shown.value),
      viaSocket: member.chatsOverSocket,
    })
  }

  return { openSellersShop, openChat }
}
