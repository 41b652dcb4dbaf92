import type { RouteName } from '@/core/routes'
import type { MallName } from './malls'

/** The user's member identities: a kept-alive list never reads them itself. */
export interface IdentityKeys {
  IsUserS?: 0 | 1
  /** JSON text. */
  UserMess?: string
}

interface PlaceKeys {
  Lat: string | number
  Lng: string | number
}

export interface GoodsListKeys extends IdentityKeys, Partial<PlaceKeys>, Partial<ListOpeners> {
  ClassId?: string
  ClassName?: string
  /** 2 a class of the middle level, 3 one of the deepest. */
  ClassNumber?: 2 | 3
}

interface SearchListKeys extends IdentityKeys, PlaceKeys {
  /** The page that opened it: what is offered near the place counts only for a local one. */
  FromPage: RouteName
  Text: string
}

interface GoodsKeys {
  No: string
  Id: string
}

/** Whose shop; the type is 1 for a company's, 0 for a person's store. */
interface ShopKeys {
  UserId: string
  UserType: string | number
  ShopName: string
}

interface ShopClassKeys extends IdentityKeys {
  ClassId: string
  ClassName: string
  /** 1 a top class, 2 one below it. */
  ClassLv: 1 | 2
  UserId: string
  UserType: string | number
}

type GoodsLists = { [Name in MallName as `mall${Name}GoodsList`]: GoodsListKeys }
/** JSON text of what the list of goods is opened with. */
type ClassLists = { [Name in MallName as `mall${Name}ClassList`]: { Opening: string } }
type SearchLists = { [Name in MallName as `mall${Name}SearchGoodsList`]: SearchListKeys }
type LocalPages = { [Name in MallName as `mallCenter${Name}Location`]: IdentityKeys }
type Details = { [Name in MallName as `mall${Name}GoodsDetail`]: GoodsKeys }
/** The page that opened a list of a mall. */
type ListOpeners = { [Name in MallName as `mall${Name}GoodsListfromPage`]: RouteName }

declare module '@/core/handover' {
  interface Handovers extends GoodsLists, ClassLists, SearchLists, LocalPages, Details {
    eShopGoodsDetail: GoodsKeys
    shopGoodsDetail: { shopGoodsNo: string; shopGoodsId: string }
    /** `Form`: opened from a mall, or from the centre's own store. */
    operationCenterGoodsDetail: GoodsKeys & { Form: 'mall' | 'shop' }

    shopIndex: ShopKeys
    eShopIndex: ShopKeys
    operationCenter: ShopKeys
    operationCenterGoodsList: ShopClassKeys
    shopClassGoodsList: ShopClassKeys
    eShopClassGoodsList: ShopClassKeys

    // Drafts of an order as JSON text; the other checkouts take theirs from memory.
    confirmOrderMessageOne: { GoodsMsg: string }
    factoryOrder: { GoodsMsg: string }
  }
}

declare module '@/core/storage' {
  interface StorageKeys extends ListOpeners, Record<`mallShown${number}`, string> {
    /** Days in a row, as the last check-in on this phone was told. */
    mallOneMyDateCount: number
  }
}
