import type { App } from '@/shell/app'
import type { GoodsDetailName } from '@/shell/goods'
import type { RouteName } from '@/shell/routes'
import type { CardLook } from './goodsItem'
import { identityKeys } from './identities'
import type { MemberIdentity } from './memberPrice'
import type { GoodsClass } from './openers'

/** Stores with goods of their own: a front with all goods or all classes, and a list for one class. */
export const shopFronts = {
  operationCenter: {
    goodsList: 'operationCenterGoodsList',
    detail: 'operationCenterShop',
    from: 'shopSpecType',
  },
} satisfies Record<string, { goodsList: RouteName; detail: GoodsDetailName; from: CardLook['from'] }>

export type ShopFrontName = keyof typeof shopFronts

interface ShopOwner {
  userId: string
  /** 1 for a company. */
  userType: string
}

export const shopOwner = (app: App, screen: string): ShopOwner => ({
  userId: app.storage.get(`${screen}UserId`),
  userType: app.storage.get(`${screen}UserType`),
})

/** The owner under the field that a call wants for each kind of account. */
export const ownerField = ({ userId, userType }: ShopOwner, personField: 'usrNo' | 'craftsmanId') => ({
  [userType === '1' ? 'companyNo' : personField]: userId,
})

export interface ShopClass extends GoodsClass {
  listGoodsType?: GoodsClass[] | null
}

export async function queryShopClasses(app: App, owner: ShopOwner) {
  const answer = await app.withMask('', () =>
    app.post<{ data?: ShopClass[] | null }>('/usrGoodsType/queryUsrGoodsType', ownerField(owner, 'craftsmanId')),
  )
  return answer.data ?? []
}

/** Opens the goods of a class: 1 a top class, 2 one below it. */
export function openShopClass(
  app: App,
  front: ShopFrontName,
  { typeId, typeName }: GoodsClass,
  level: 1 | 2,
  identities: MemberIdentity[],
) {
  const { goodsList } = shopFronts[front]
  const { userId, userType } = shopOwner(app, front)
  const keys = {
    ...identityKeys(goodsList, identities),
    [`${goodsList}ClassName`]: typeName,
    [`${goodsList}ClassId`]: typeId,
    [`${goodsList}ClassLv`]: level,
    [`${goodsList}UserId`]: userId,
    [`${goodsList}UserType`]: userType,
    // The list may have gone on to another class since it was opened for this one.
    [`${goodsList}Update`]: 1,
  }
  app.storage.setAll(keys)
  void app.push(goodsList)
}
