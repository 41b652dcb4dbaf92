import type { App } from '@/core/app'
import { staysOn } from '@/core/asker'
import type { FormOf } from '@/core/calls'
import { createFound } from '@/core/found'
import { dropRow } from '@/core/screen'
import type { Settings } from '@/core/settings'
import type { Shelves } from './calls'

interface GoodsLinkRequest {
  /** `isShop` 5: on sale in its mall, else in the shop of its seller, with `isType` 1 that of a company. */
  goodsData: { gId: string; gNo: string; isShop?: string | number; isType?: string | number }
}

/** Where a goods was last seen on sale: 5 on both shelves of a mall, 0 in its seller's own shop. */
type IsShop = 5 | 0

/** The details; "operationCenterShop" is an operation centre's, opened from its own store. */
export type GoodsDetailName =
  | 'mallOneGoodsDetail'
  | 'mallTwoGoodsDetail'
  | 'mallThreeGoodsDetail'
  | 'mallFourGoodsDetail'
  | 'mallFiveGoodsDetail'
  | 'mallSixGoodsDetail'
  | 'operationCenterGoodsDetail'
  | 'operationCenterShop'
  | 'eShopGoodsDetail'
  | 'shopGoodsDetail'
export type GoodsDetailRoute = Exclude<GoodsDetailName, 'operationCenterShop'>
/** Of the malls of points and gifts, whose goods stand on no other shelf. */
export type GivenDetailRoute = 'integralGoodsDetail' | 'giftsMallMainGoodsDetail'

interface GoodsName {
  id: string
  goodsNo: string
}

interface GoodsServices {
  goodsLink(request: GoodsLinkRequest): void
  updateCountNumber(goodsNo: string): void
  /**
   * Opens a goods after a look at its shelves. Without a detail it is shown by the mall given, else by its own.
   * `quiet` shows no mask, so that another goods can be tapped meanwhile.
   */
  openGoods(
    goods: GoodsName,
    options?: { detail?: GoodsDetailName | GivenDetailRoute; mallType?: number | string; quiet?: boolean },
  ): void
  /** The answer by which a goods was found on sale, once: its detail needn't ask again. */
  takeFoundGoods(id: string): GoodsAnswer | undefined
}

declare module '@/core/app' {
  interface App extends GoodsServices {}
}

const onSale = 5

export const isInMall = (goods: Shelves | null | undefined) => Number(goods?.state) === onSale

export const isOnSale = (goods: Shelves | null | undefined, isShop: IsShop) =>
  Number(goods?.shopState) === onSale && (isShop === 0 || isInMall(goods))

/** What a screen says about a goods that left its shelf. */
export const goodsGone = { content: '<div>该商品状态已发生变化，无法查看详情</div>' }

export const readGoods = (app: App, id: string, goodsNo: string) =>
  app.post('/yUsr1008/getUsrShopDetails', { id, goodsNo, entityName: 'usrShopGoods' })

type GoodsAnswer = Awaited<ReturnType<typeof readGoods>>

/** The goods that the opener of a detail has left. */
export function handedGoods(app: App, route: GoodsDetailRoute | GivenDetailRoute) {
  if (route === 'shopGoodsDetail') {
    const { shopGoodsId, shopGoodsNo } = app.handed(route)
    return { id: shopGoodsId, goodsNo: shopGoodsNo }
  }
  const { Id, No } = app.handed(route)
  return { id: Id, goodsNo: No }
}

const isGivenDetail = (detail?: string): detail is GivenDetailRoute =>
  detail === 'integralGoodsDetail' || detail === 'giftsMallMainGoodsDetail'
const sellsInShop = (detail?: string) =>
  detail === 'eShopGoodsDetail' || detail === 'shopGoodsDetail' || detail === 'operationCenterShop'

const detailOfMall = (settings: Settings, mallType: unknown): GoodsDetailRoute | undefined =>
  (
    ({
      [settings.mallTypeSix]: 'mallOneGoodsDetail',
      [settings.mallTypeClass]: 'mallTwoGoodsDetail',
      [settings.mallTypeThree]: 'mallThreeGoodsDetail',
      [settings.mallTypeFour]: 'mallFourGoodsDetail',
      [settings.mallTypeFive]: 'mallFiveGoodsDetail',
      [settings.mallTypeNine]: 'mallSixGoodsDetail',
    }) as const
  )[Number(mallType)]

export const givenDetailOf = ({ settings }: Pick<App, 'settings'>, mallType: unknown): GivenDetailRoute | undefined =>
  (
    ({ [settings.mallTypeSeven]: 'integralGoodsDetail', [settings.mallTypeEight]: 'giftsMallMainGoodsDetail' }) as const
  )[Number(mallType)]

/** Opens a detail without looking at the shelves. */
export function openGoodsDetail(app: App, detail: GoodsDetailName | GivenDetailRoute, { id, goodsNo }: GoodsName) {
  if (detail === 'shopGoodsDetail') return app.open(detail, { shopGoodsNo: goodsNo, shopGoodsId: id })
  const goods = { No: goodsNo, Id: id }
  if (detail === 'operationCenterShop') return app.open('operationCenterGoodsDetail', { ...goods, Form: 'shop' })
  if (detail === 'operationCenterGoodsDetail') return app.open(detail, { ...goods, Form: 'mall' })
  return app.open(detail, goods)
}

export function createGoods(app: App): GoodsServices {
  /** The goods tapped last: its answer alone counts. */
  let wanted: { screen: App['screen']['value']; id: string } | undefined
  const found = createFound<GoodsAnswer>()

  const openGoods: GoodsServices['openGoods'] = async (goods, { detail, mallType, quiet } = {}) => {
    const screen = app.screen.value
    if (wanted && wanted.screen === screen && wanted.id === goods.id) return
    const wish = (wanted = { screen, id: goods.id })
    const isStillAsked = () => wish === wanted && staysOn(app, screen)
    // Asked for before anything else: the user waits for the answer.
    const reading = readGoods(app, goods.id, goods.goodsNo)
    let isOpened = false
    // The back key leads to the outside video page only from the goods that was opened there.
    app.storage.set('backVideoWebView', 0)
    // All other details share one file.
    app.preload(isGivenDetail(detail) ? detail : 'mallOneGoodsDetail')
    try {
      const answer = await (quiet ? reading : app.withMask('', () => reading))
      if (!isStillAsked()) return
      const record = answer.usrShopGoods
      const isOffered = isGivenDetail(detail) ? isInMall(record) : isOnSale(record, sellsInShop(detail) ? 0 : 5)
      if (!isOffered) {
        // Lists of what is on sale open it quietly; a favourite may come back to its shelf.
        if (quiet || !record) dropRow(screen, goods.id)
        return void app.zarnAlertShow(goodsGone)
      }
      const target = detail ?? detailOfMall(app.settings, mallType ?? record?.mallType)
      if (!target) return app.$toast.show('该链接已失效')
      found.keep(goods.id, answer)
      void openGoodsDetail(app, target, goods)
      isOpened = true
    } catch (error) {
      if (!isStillAsked()) console.error(error)
      else if (quiet) app.sayLost(error)
      else app.$toast.show('获取商品信息失败')
    } finally {
      if (wish === wanted) wanted = undefined
      // No goods was opened, so the back key no longer leads to the outside video page.
      if (!isOpened) app.storage.set('backVideoWebView', 0)
    }
  }

  return {
    openGoods,
    takeFoundGoods: found.take,
    goodsLink({ goodsData: { gId, gNo, isShop, isType } }) {
      const shopDetail = Number(isType) === 1 ? 'eShopGoodsDetail' : 'shopGoodsDetail'
      openGoods({ id: gId, goodsNo: gNo }, { detail: Number(isShop) === 5 ? undefined : shopDetail })
    },
    updateCountNumber(goodsNo) {
      const { me, storage } = app
      if (!me.isSignedIn || !goodsNo) return
      const view: FormOf<'/usrShopGoodsBrowse/insert'> = {
        goodsNo,
        userId: me.ownNo,
        userName: me.name,
        viewType: me.isCompany ? 2 : 1,
        parentUserId: storage.get('parentId') || undefined,
      }
      app.post('/usrShopGoodsBrowse/insert', view).catch(console.error)
    },
  }
}
