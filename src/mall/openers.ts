import type { App } from '@/shell/app'
import { rememberAsker } from '@/shell/asker'
import { isDone, type Reply } from '@/shell/reply'
import type { RouteName } from '@/shell/routes'
import { identityKeys } from './identities'
import type { Mall } from './malls'
import type { MemberIdentity } from './memberPrice'

export interface Place {
  lat: string | number
  lng: string | number
}

/** What the page of a mall hands on to the lists that it opens. */
export interface Opener extends Place {
  mall: Mall
  /** The page itself: a list shows what is offered near the place only for a local page. */
  page: RouteName
  /** Only mall One's lists price goods by them. */
  identities?: MemberIdentity[]
}

export interface GoodsClass {
  typeId: string | number
  typeName: string
}

function writeOpener(app: App, screen: RouteName, originKey: string, { page, lat, lng, identities }: Opener) {
  app.storage.setAll({
    [screen + originKey]: page,
    [`${screen}Lat`]: lat,
    [`${screen}Lng`]: lng,
    ...(identities && identityKeys(screen, identities)),
  })
}

/** `level` 2 is a class of the middle level, 3 one of the deepest. */
function writeClassLevel(app: App, opener: Opener, level: 2 | 3) {
  const { goodsList } = opener.mall
  writeOpener(app, goodsList, 'fromPage', opener)
  app.storage.setAll({ [`${goodsList}ClassNumber`]: level })
}

export function openGoodsClass(app: App, { goodsList }: Mall, { typeId, typeName }: GoodsClass) {
  app.storage.setAll({ [`${goodsList}ClassId`]: typeId, [`${goodsList}ClassName`]: typeName })
  return app.push(goodsList)
}

export function openGoodsList(app: App, opener: Opener, goodsClass: GoodsClass) {
  writeClassLevel(app, opener, opener.mall.name === 'Six' ? 3 : 2)
  return openGoodsClass(app, opener.mall, goodsClass)
}

/** The class picker opens the list in the page's name. */
export function openClassList(app: App, opener: Opener) {
  writeClassLevel(app, opener, 3)
  return app.push(opener.mall.classList)
}

export function openGoodsSearch(app: App, opener: Opener, text: string) {
  const { searchList } = opener.mall
  writeOpener(app, searchList, 'FromPage', opener)
  app.storage.setAll({ [`${searchList}Text`]: text })
  return app.push(searchList)
}

interface Shop {
  userId: string
  /** 1 a company's shop, 0 a person's store. */
  userType: string | number
  shopName: string
}

export function openShop(app: App, front: 'shopIndex' | 'eShopIndex' | 'operationCenter', shop: Shop) {
  app.storage.setAll({
    [`${front}UserId`]: shop.userId,
    [`${front}UserType`]: shop.userType,
    [`${front}ShopName`]: shop.shopName,
  })
  return app.push(front)
}

/** Opens the store of the operation centre that serves a place; `missing` says that there's none. */
export async function openCentre(app: App, { lat, lng }: Place, missing: string) {
  const isAskerShown = await rememberAsker(app)
  const fields = { lat, lng }
  const answer = await app.post<Reply<Pick<Shop, 'shopName'> & { shopId: string }>>(
    '/usrShop/selectOperationsCenter',
    fields,
  )
  if (!isAskerShown()) return
  if (!isDone(answer) || !answer.data) return app.$toast.show(missing)
  const { shopId, shopName } = answer.data
  void openShop(app, 'operationCenter', { userId: shopId, userType: 0, shopName })
}

/** Mall One's page of local merchants prices goods by the identities that its home has read. */
export function openLocalPage(app: App, { mall, identities }: Opener) {
  if (identities) app.storage.setAll(identityKeys(mall.local, identities))
  void app.push(mall.local)
}

/** Leaves the mall for the user's own home. */
export function openOwnHome(app: App) {
  if (!app.me.isSignedIn) return void app.push('shiPinIndex')
  if (app.me.isCompany) return app.switchPageModule({ pageName: 'eIndex', type: 'default' })
  void app.push('pIndex')
}
