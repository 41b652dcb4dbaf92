import type { App } from '@/core/app'
import { rememberAsker } from '@/core/asker'
import { isDone } from '@/core/reply'
import type { RouteName } from '@/core/routes'
import { readJson } from '@/helpers/readJson'
import { identityKeys } from './identities'
import type { GoodsListKeys } from './keys'
import type { MallPlan } from './malls'
import type { MemberIdentity } from './memberPrice'

/** Where goods are looked for. */
export interface SearchPlace {
  lat: string | number
  lng: string | number
}

/** What the page of a mall hands on to the lists that it opens. */
export interface MallOpening extends SearchPlace {
  mall: MallPlan
  /** The page itself: a list shows what is offered near the place only for a local page. */
  page: RouteName
  /** Only mall One's lists price goods by them. */
  identities?: MemberIdentity[]
}

export interface GoodsClass {
  typeId: string
  typeName?: string
}

const openerKeys = ({ lat, lng, identities }: MallOpening) => ({
  Lat: lat,
  Lng: lng,
  ...(identities && identityKeys(identities)),
})

/** All that a list of goods belongs to but its class; `level` 2 is a class of the middle level, 3 one of the deepest. */
const listKeys = (opening: MallOpening, level: 2 | 3): GoodsListKeys => ({
  ...openerKeys(opening),
  ClassNumber: level,
  [`${opening.mall.goodsList}fromPage`]: opening.page,
})

const classKeys = ({ typeId, typeName }: GoodsClass) => ({ ClassId: typeId, ClassName: typeName })

export const openGoodsList = (app: App, opening: MallOpening, goodsClass: GoodsClass) =>
  app.open(opening.mall.goodsList, {
    ...listKeys(opening, opening.mall.name === 'Six' ? 3 : 2),
    ...classKeys(goodsClass),
  })

/** The class picker opens the list in the page's name, also when it is come back to. */
export function openClassList(app: App, opening: MallOpening) {
  const keys = listKeys(opening, 3)
  app.handOver(opening.mall.goodsList, keys)
  return app.open(opening.mall.classList, { Opening: JSON.stringify(keys) })
}

export const openPickedClass = (app: App, { classList, goodsList }: MallPlan, goodsClass: GoodsClass) =>
  app.open(goodsList, { ...readJson<GoodsListKeys>(app.handed(classList).Opening), ...classKeys(goodsClass) })

export const openGoodsSearch = (app: App, opening: MallOpening, text: string) =>
  app.open(opening.mall.searchList, { ...openerKeys(opening), FromPage: opening.page, Text: text })

interface Shop {
  userId: string
  /** 1 a company's shop, 0 a person's store. */
  userType: string | number
  shopName: string
}

export function openShop(app: App, front: 'shopIndex' | 'eShopIndex' | 'operationCenter', shop: Shop) {
  return app.open(front, { UserId: shop.userId, UserType: shop.userType, ShopName: shop.shopName })
}

/** Opens the store of the operation centre that serves a place; `missing` says that there's none. */
export async function openCentre(app: App, { lat, lng }: SearchPlace, missing: string) {
  const isAskerShown = await rememberAsker(app)
  const answer = await app.post('/usrShop/selectOperationsCenter', { lat, lng })
  if (!isAskerShown()) return
  if (!isDone(answer) || !answer.data) return app.$toast.show(missing)
  const { shopId, shopName } = answer.data
  void openShop(app, 'operationCenter', { userId: shopId, userType: 0, shopName })
}

/** Mall One's page of local merchants prices goods by the identities that its home has read. */
export const openLocalPage = (app: App, { mall, identities }: MallOpening) =>
  app.open(mall.local, identities ? identityKeys(identities) : {})

/** Leaves the mall for the user's own home. */
export function openOwnHome(app: App) {
  if (!app.me.isSignedIn) return void app.push('shiPinIndex')
  if (app.me.isCompany) return app.switchPageModule({ pageName: 'eIndex', type: 'default' })
  void app.push('pIndex')
}
