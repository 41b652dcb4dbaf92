import type { Ref } from 'vue'
import type { App } from '@/core/app'
import type { RouteName } from '@/core/routes'
import type { GoodsDetailName } from '@/services/goods'
import { goodsItem, type CardLook, type GoodsRecord } from './goodsItem'
import { identityKeys } from './identities'
import type { MemberIdentity } from './memberPrice'
import type { GoodsClass } from './openers'
import { classesOfShop } from './shopClasses'

interface ShopFront {
  goodsList: RouteName
  isCentre: boolean
  look: CardLook
  priceColumn: string
  /** A tap on the order that already stands doesn't load the goods anew. */
  keepsOrder: boolean
}

/** Stores with goods of their own: a front with all goods or all classes, and a list for one class. */
export const shopFronts = {
  operationCenter: {
    goodsList: 'operationCenterGoodsList',
    isCentre: true,
    keepsOrder: false,
    look: { from: 'shopSpecType' },
    priceColumn: 'price',
  },
  shopIndex: {
    goodsList: 'shopClassGoodsList',
    isCentre: false,
    keepsOrder: false,
    look: { from: 'shopSpecType' },
    priceColumn: 'shop_price',
  },
  eShopIndex: {
    goodsList: 'eShopClassGoodsList',
    isCentre: false,
    keepsOrder: true,
    look: { from: 'shopPriceArea', canBeNegotiated: true },
    priceColumn: 'price',
  },
} satisfies Record<string, ShopFront>

export type ShopFrontName = keyof typeof shopFronts

interface ShopOwner {
  userId: string
  /** 1 for a company. */
  userType: string
}

export function shopOwner(
  app: App,
  screen: ShopFrontName | (typeof shopFronts)[ShopFrontName]['goodsList'],
): ShopOwner {
  const { UserId, UserType } = app.handed(screen)
  return { userId: UserId, userType: UserType }
}

/** The owner under the field that a call wants for each kind of account. */
export const ownerField = <Person extends 'usrNo' | 'craftsmanId'>(
  { userId, userType }: ShopOwner,
  personField: Person,
) => ({ [userType === '1' ? 'companyNo' : personField]: userId }) as { [Field in Person | 'companyNo']?: string }

export interface ShopClass extends GoodsClass {
  listGoodsType?: GoodsClass[] | null
}

/** Either front may show the shop of a company or of a person. */
export function detailOf(front: ShopFrontName, { userType }: ShopOwner): GoodsDetailName {
  if (shopFronts[front].isCentre) return 'operationCenterShop'
  return userType === '1' ? 'eShopGoodsDetail' : 'shopGoodsDetail'
}

export const queryShopClasses = (app: App, owner: ShopOwner) => classesOfShop(app, ownerField(owner, 'craftsmanId'))

/** How a store lists its goods; `counters` are those of a centre. */
export function shopItems(
  app: App,
  front: ShopFrontName,
  identities: Ref<MemberIdentity[]>,
  counters?: CardLook['counters'],
) {
  const { isCentre, look } = shopFronts[front]
  // The whole store belongs to the centre, so its member prices hold for all.
  return (goods: GoodsRecord) =>
    isCentre ? goodsItem(app, { ...goods, isOc: 'T' }, { ...look, identities, counters }) : goodsItem(app, goods, look)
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
  // The list may have gone on to another class since it was opened for this one.
  app.storage.set(`${goodsList}Update`, 1)
  return app.open(goodsList, {
    ...identityKeys(identities),
    ClassName: typeName,
    ClassId: typeId,
    ClassLv: level,
    UserId: userId,
    UserType: userType,
  })
}
