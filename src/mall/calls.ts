import type { CommentRecord } from '@/comments/calls'
import type { Page, Reply } from '@/core/reply'
import type { Shelves } from '@/services/calls'
import type { GoodsDetail } from './goodsDetail'
import type { GoodsRecord } from './goodsItem'
import type { GoodsClass } from './openers'
import type { ShopClass } from './shopFronts'

interface Sorted {
  sidx?: string
  sord?: 'ASC' | 'DESC'
}

/** Goods of a mall, near a place, or of a shop; a class of -1 takes all. */
export interface GoodsQuery extends Sorted {
  page: number
  mallType?: number
  /** 5: on the shelf of its mall, of its seller's shop. */
  state?: 5
  shopState?: 5
  searchText?: string
  topType?: string | number
  midType?: string | number
  typeId?: string
  topTypeCom?: string | number
  midTypeCom?: string | number
  companyNo?: string
  usrNo?: string
  lat?: string | number
  lng?: string | number
  /** Gifts mall: who asks. */
  comMalltype?: string
  usrMallType?: string
}

/** Pictures at the head of a mall, and where they lead: a JSON list for the first carousel, texts for the second. */
type HeadPictures = Reply<{ data: { trunImgs?: string | null; trunImgsUrl?: string | null } | null }>

interface CheckIn {
  companyNo?: string
  userNo?: string
  moduleNo: 'app047'
  entityType: 2
}

declare module '@/core/calls' {
  interface Calls {
    // goods
    '/yUsr1008/getUsrShopDetails'(form: { id: string; goodsNo: string; entityName: 'usrShopGoods' }): Reply<{
      usrShopGoods: GoodsDetail & Shelves
      mainPageList: { records: CommentRecord[] }
    }>
    '/goodsMail/queryGoodsList'(form: GoodsQuery): Page<GoodsRecord>
    '/usrShopGoods/queryLocalShopPage'(form: GoodsQuery): Page<GoodsRecord>

    // the head of a mall
    '/goodsMail/queryGoodsViewpager'(form: { mallType: number }): HeadPictures
    '/goodsMail/queryAdvertising'(form: { mallType: number }): HeadPictures
    '/goodsMail/queryGoodsLifeClassify'(form: { mallType: number }): Reply<{
      listData: { itemId: string; itemName: string; nameDesc: string }[]
    }>
    '/goodsMail/queryMsgForPageGoods'(form: { itemId: string; isShow: 1; page: number; mallType: number }): Page<{
      isOc?: string
      /** Missing once the goods is gone. */
      usrShopGoods?: GoodsRecord | null
    }>

    // classes
    '/goodsMail/topGoodsType'(form: { mallType: number }): Reply<{ listData: GoodsClass[] }>
    /** The field's name ends in a blank. */
    '/goodsMail/queryGoodsTypeMall'(form: { 'typeId ': string | number }): Reply<{ listData: GoodsClass[] }>
    '/goodsMail/queryGoodsType'(form: { mallType: number; isLocal: 'T' | 'F' }): Reply<{
      listData: { typeId: string; typeName: string; imgPath: string }[]
    }>
    '/goodsType/category'(form: { mallType: number }): Reply<{ listData: GoodsClass[] }>
    '/goodsType/queryGoodsType'(form: { typeId: string }): Reply<{ data: ShopClass[] }>
    '/usrGoodsType/queryUsrGoodsType'(form: {
      companyNo?: string
      craftsmanId?: string
    }): Reply<{ data: ShopClass[] | null }>

    // shops and places
    '/usrShop/queryInvoiceType'(form: { shopId: string }): Reply<{
      data: { shopName: string; shopLogo: string; invoiceType?: string | null } | null
    }>
    '/userOrder/queryUsrShopSales'(form: { fromUserNo: string }): Reply<{ data: { qty: number } }>
    /** The operation centre that serves a place. */
    '/usrShop/selectOperationsCenter'(form: { lat: string | number; lng: string | number }): Reply<{
      data: { shopId: string; shopName: string } | null
    }>
    /** The town of a place. */
    '/sysLuck/getAddress'(form: { lat: string | number; lon: string | number }): Reply<{ msg: string }>

    // visits
    '/sysBrowseLog/insertBrowse'(form: {
      entityNo: string
      entityName: 'usrShopGoods'
      /** "null" for a guest. */
      formUsrId: string
      isType: 1 | 0
    }): Reply

    // members
    /** "T" for each identity that the person holds. */
    '/usrCraftsman/selectUserIdentity'(form: { userNo: string }): Reply<{
      map: { usrVip?: 'T'; usrShopUsr?: 'T'; usrCompany?: 'T' }
    }>
    /** Done while today's check-in is due: it names the points. */
    '/sysUserSign/querySysUserSign'(form: CheckIn): Reply<{
      data: { equivalent: number }
    }>
    '/sysUserSign/insert'(form: CheckIn): Reply<{
      data: { count: number }
    }>
  }
}
