import type { RouteName } from '@/core/routes'
import type { Settings } from '@/core/settings'
import type { GoodsDetailName } from '@/services/goods'
import type { Checkout } from './draft'

/** What tells the goods details apart. */
export interface DetailMember {
  /** Goods that sell by combinations of specs, or by plain rows. */
  sells: 'skus' | 'rows'
  /** 5 goods of a mall, which have to be on both shelves; 0 goods of a shop's own store. */
  isShop: 5 | 0
  /** Mall type that goes with cart lines and drafts; 0 for a shop's own store. */
  shopType: number
  /** Mall type on the goods card. */
  cardType: number
  salesField: 'salesQty' | 'shopSalesQty'
  /** Operation centres sell to members at their own prices. */
  hasMemberPrices?: boolean
  /** Factory-direct goods are only looked at. */
  isPlatformTradeOnly?: boolean
  cart: RouteName
  shop: 'eShopIndex' | 'shopIndex' | 'operationCenter'
  /** Where a company buys; a person always uses the malls' checkout. */
  companyCheckout?: Checkout
  link: { pageType: string; sourceType: 0 | 1; argument: number }
  /** Label of the star on a collected goods. */
  collected: '收藏' | '取消'
  /** A guest's visit is recorded too. */
  countsGuests: boolean
  /** Loading it anew counts as another visit. */
  countsPulls?: boolean
  /** The chat server opens the conversation, not the application server. */
  chatsOverSocket?: boolean
}

const skus = { sells: 'skus', salesField: 'salesQty', cart: 'shopCar', shop: 'eShopIndex' } as const
const rows = { sells: 'rows' } as const

export function detailMembers(settings: Settings) {
  const mallOfSkus = (type: number): DetailMember => ({
    ...skus,
    isShop: 5,
    shopType: type,
    cardType: type,
    link: { pageType: 'goodsDetailTwo', sourceType: 1, argument: 3 },
    collected: '收藏',
    countsGuests: true,
  })
  const mallOfRows = (type: number, cart: RouteName): DetailMember => ({
    ...rows,
    isShop: 5,
    shopType: type,
    cardType: type,
    salesField: 'salesQty',
    isPlatformTradeOnly: true,
    cart,
    shop: 'shopIndex',
    link: { pageType: 'goodsDetail', sourceType: 1, argument: 1 },
    collected: '收藏',
    countsGuests: true,
  })
  const centre: Omit<DetailMember, 'isShop' | 'shopType' | 'cart'> = {
    ...rows,
    cardType: 100,
    salesField: 'shopSalesQty',
    hasMemberPrices: true,
    shop: 'operationCenter',
    link: { pageType: 'goodsDetail', sourceType: 0, argument: 2 },
    collected: '取消',
    countsGuests: false,
    countsPulls: true,
  }
  const ownShop = { isShop: 0, shopType: 0, cardType: 0, countsGuests: true, chatsOverSocket: true } as const

  return {
    mallOneGoodsDetail: mallOfRows(settings.mallTypeSix, 'mallOneGoodsCar'),
    mallTwoGoodsDetail: mallOfSkus(settings.mallTypeClass),
    mallThreeGoodsDetail: mallOfSkus(settings.mallTypeThree),
    mallFourGoodsDetail: mallOfSkus(settings.mallTypeFour),
    mallFiveGoodsDetail: mallOfSkus(settings.mallTypeFive),
    mallSixGoodsDetail: mallOfRows(settings.mallTypeNine, 'mallSixGoodsCar'),
    operationCenterGoodsDetail: { ...centre, isShop: 5, shopType: settings.mallTypeSix, cart: 'mallOneGoodsCar' },
    /** The same screen, opened from the centre's own store. */
    operationCenterShop: { ...centre, isShop: 0, shopType: 0, cart: 'shopCar' },
    eShopGoodsDetail: {
      ...skus,
      ...ownShop,
      link: { pageType: 'goodsDetailTwo', sourceType: 0, argument: 3 },
      collected: '收藏',
    },
    shopGoodsDetail: {
      ...rows,
      ...ownShop,
      salesField: 'shopSalesQty',
      cart: 'shopCar',
      shop: 'shopIndex',
      companyCheckout: 'confirmOrderMessageOne',
      link: { pageType: 'goodsDetail', sourceType: 0, argument: 0 },
      collected: '取消',
    },
  } satisfies Record<GoodsDetailName, DetailMember>
}
