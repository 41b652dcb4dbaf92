import type { App } from '@/shell/app'
import { rememberAsker } from '@/shell/asker'
import { isDone, type Reply } from '@/shell/reply'

export type ShopFront = 'shopIndex' | 'eShopIndex' | 'operationCenter'

export interface Shop {
  /** The owner's number. */
  userId: string
  /** 1 a company's shop, 0 a person's store. */
  userType: string | number
  shopName: string
}

export function openShop(app: App, front: ShopFront, shop: Shop) {
  app.storage.set(`${front}UserId`, shop.userId)
  app.storage.set(`${front}UserType`, shop.userType)
  app.storage.set(`${front}ShopName`, shop.shopName)
  return app.push(front)
}

/** Opens the store of the operation centre that serves a place; `missing` says that there's none. */
export async function openCentre(app: App, place: { lat: string | number; lng: string | number }, missing: string) {
  const isAskerShown = await rememberAsker(app)
  const answer = await app.post<Reply<{ shopId: string; shopName: string }>>('/usrShop/selectOperationsCenter', {
    lat: place.lat,
    lng: place.lng,
  })
  if (!isAskerShown()) return
  if (!isDone(answer) || !answer.data) return app.$toast.show(missing)
  const { shopId, shopName } = answer.data
  void openShop(app, 'operationCenter', { userId: shopId, userType: 0, shopName })
}
