import type { Page, Reply } from '@/core/reply'
import type { SkuRecord, TierRecord } from '@/mall/formats'
import type { PickupPoint } from '@/orders/calls'
import type { PeriodFields } from '@/ui/pickers/usePeriod'
import type { StoredRule } from './freight/rules'
import type { GoodsClassFields } from './goodsClass'

/** A merchant: a company, or a person under the field that the call wants. */
interface Merchant {
  companyNo?: string
  usrNo?: string
}

/** Review of a goods, or of its listing on a mall: 0 waits, 1 approved, 2 rejected. */
export type AuditState = 0 | 1 | 2
type Text = string | null | undefined
type Count = string | number | null | undefined

/** A goods in its merchant's list. */
export interface MerchantGoods {
  id: string
  goodsNo: string
  goodsName: string
  goodsImage: Text
  shopPrice: Count
  shopPriceArea?: Text
  shopUserQty: Count
  /** Shelves of the mall and of the own shop: 5 on sale, 0 off. */
  state: Count
  shopState: Count
  createDate: string | number
  saleType: Count
  priceShowType: Count
  mallType: Count
  topType?: Text
  midType?: Text
  typeId?: Text
  typeName?: Text
}

/** A goods as its editor reads it. */
export interface EditedGoods {
  id: string
  goodsNo: string
  goodsName: string
  /** File names, joined by commas. */
  goodsImage: Text
  detailsImages: Text
  goodsVides: Text
  detailsContent?: Text
  /** Markup. */
  goodsDescribe?: Text
  remarks: Text
  produDate?: string | number | null
  sevenDay?: Text
  templateId: Text
  writeOffPricle?: Text
  /** Its class in the own shop. */
  topTypeCom: Text
  midTypeCom: Text
  typeIdCom: Text
  typeNameCom: Text
  shopSpecType?: Text
  comShopSpecList?: SkuRecord[] | null
  usrGoodsSpecBatchList?: TierRecord[] | null
}

interface GoodsForm extends Partial<GoodsClassFields> {
  entityName: 'usrShopGoods'
  promotionState: 0
  isChain: 0
  /** Only for a goods that exists. */
  id?: string
  goodsNo?: string
  goodsName: string
  remarks: string
  templateId: string | number
  /** Stored pictures that are kept; new ones have their place in their names. */
  goodsImage?: string
  goods_image?: File | File[]
  goodsVides: string
  goods_vides?: File
  shopPrice: string | number
  shopUserQty: number
}

export interface CompanyGoodsForm extends GoodsForm {
  companyNo: string
  sevenDay: 'T' | 'F'
  detailsContent: string
  detailsImage?: string
  details_image?: File | File[]
  shopPriceArea: string
  goodsSpecJson: string
  goodsSpecBatchJson: string
}

export interface PersonGoodsForm extends GoodsForm {
  usrNo: string
  writeOffPricle: string
  shopSpecType: string
  produDate?: string
  goodsDescribe: string
}

/** An application for a place on a mall: of a company's goods with its price range, of a person's with its rows. */
interface ListingForm extends GoodsClassFields {
  id: string
  /** 1 platform trade, 2 factory direct, 0 both */
  saleType: string | number
  userQty: string | number
  price: string | number
  mallType: string | number
  priceArea?: string
  priceShowType?: string | number
  specType?: string
}

interface MerchantGoodsQuery extends Merchant {
  searchText: string
  page: number
  /** Review for the own shop; with a mall that of the listing there. */
  shopAuditState?: AuditState
  auditState?: AuditState
  mallType?: number
  version?: 0 | 1
  saleType1?: 1
  updateServices?: 'T'
}

/** A class of a mall, with up to two levels below it. */
export interface MallClass {
  typeId: string
  typeName: string
  typeListTwo?: MallClass[] | null
  typeListThree?: MallClass[] | null
}

interface SpecName {
  specId: string
  specName: string
  usrSpecValueList?: { id: string; specValue: string }[] | null
}

export interface ShopForm {
  /** 1 a company's shop, 0 a person's store. */
  typeId: 0 | 1
  shopId: string
  shopName?: string
  shop_logo?: File
  shopIntro?: string
  shopLinkman?: string
  shopTelphone?: string
  /** The region's names, joined by blanks, and its code. */
  cityAddr?: string
  cityCode?: string
  addr?: string
  lng?: number
  lat?: number
  /** The merchant grade of a person's store. */
  profitSharingType?: string
  /** "T": the grade was chosen, as mall One asks for. */
  isLifeMall?: 'T'
}

/** The own pick-up point; its application: 0 rejected, 5 under review, 10 approved. */
export interface PickupState extends PickupPoint {
  authenticationState: number | string
  /** Several reasons are joined by ",,". */
  causeOfFailure?: string | null
  /** "T" while it is open. */
  state: string
}

interface ShopFigures {
  /** What was ordered, and what was paid. */
  amt?: number | string
  payAmt?: number | string
  personNum?: number
  orderNum?: number
  visitorNum?: number
  pageviews?: number
  refundNum?: number
  refundAmt?: number | string
}

/** What a pick-up point gets for an order that it handed out. */
interface PickupFee {
  orderNo: string
  orderDate: number | string
  amt: number | string
  usrShop?: { shopName: string }
}

interface ClassOwner {
  companyNo?: string
  craftsmanId?: string
}

declare module '@/core/calls' {
  interface Calls {
    // goods
    '/yUsr1014/insertUsrShopGoodsPro'(form: CompanyGoodsForm | PersonGoodsForm): Reply
    '/yUsr1014/queryShopGoods'(form: { id: string }): Reply<{ data: EditedGoods }>
    '/yUsr1014/queryUsrShopGoods'(form: MerchantGoodsQuery): Page<MerchantGoods>
    /** Stores a picture of a description; the word is its name. */
    '/yUsr1003/uploadFoucsImage'(form: { input_Files: File }): Reply<{ msg: string }>

    // Shelves: the first is the own shop's, the second the mall's. 2: the goods lacks a write-off fee.
    '/usrShopGoods/updateState'(form: { id: string; state: 5 | 0 }): Reply
    '/usrShopGoods/updateShopState'(form: { id: string; state: 5 | 0 }): Reply

    // listings on malls
    '/usrShopGoods/updateApplyFor'(form: ListingForm): Reply
    '/usrShopGoods/deleteAuditState'(form: { id: string }): Reply
    '/usrShopGoods/querySpecType'(form: { id: string }): Reply<{
      data: Pick<MerchantGoods, 'mallType' | 'saleType' | 'topType' | 'midType' | 'typeId' | 'typeName'> & {
        specType?: Text
        shopSpecType: Text
      }
    }>
    '/usrGoodsType/queryUsrGoodsTypeList'(form: { mallType: string | number }): Reply<{ listData: MallClass[] }>

    // specs
    '/usrSpecName/queryList'(form: { companyNo: string; specType: 20 }): Reply<{ listData: SpecName[] }>
    '/usrSpecName/insertData'(form: { companyNo: string; specType: 2; specName: string }): Reply<{
      data: { specId: string }
    }>
    '/usrSpecValue/insertData'(form: { companyNo: string; specValue: string; specId: string }): Reply

    // the shop's own classes
    /** `typeList`: the second level of a new class, as JSON text. `size` answers the new class's id. */
    '/usrGoodsType/insert'(
      form: ClassOwner & { parentTypeId: string; level: 1 | 2; typeName: string; typeList?: string },
    ): Reply<{ size: string | number }>
    '/usrGoodsType/queryGoodsType'(form: { typeId: string }): Reply<{
      data: { typeName: string; listType?: { typeId: string; typeName: string }[] | null }
    }>
    '/usrGoodsType/updateGoodsType'(form: { typeId: string; typeName: string }): Reply
    /** 2: goods stand in the class. */
    '/usrGoodsType/delete'(form: { typeId: string }): Reply

    // freight templates
    '/usrFareTemplate/query'(form: Merchant & { page?: number }): Page<{
      id: string
      templateName: string
      shopAddr: string
    }>
    '/usrFareTemplate/queryDetails'(form: { id: string }): Reply<{ data: { templateName: string } }>
    /** With an id it changes a template; the rules go as JSON text. */
    '/usrFareTemplate/insert'(
      form: Merchant & {
        id?: string
        templateName: string
        shopAddr: string
        templateType: '2'
        usrCarryModeStr: string
      },
    ): Reply
    '/usrFareTemplate/delete'(form: { id: string }): Reply
    '/usrCarryMode/queryDetails'(form: { fareId: string }): Reply<{ listData: StoredRule[] }>

    // the shop itself
    /** Changes only what is sent. */
    '/usrShop/insertUsrShop'(form: ShopForm): Reply
    /** Invoice kinds and delivery modes on offer, as comma lists. */
    '/usrShop/insertInvoiceType'(form: { shopId: string; invoiceType: string }): Reply
    '/usrShop/updatePostMode'(form: { shopId: string; postMode: string }): Reply
    /** Paid orders and their amount, goods on sale, visitors. */
    '/usrShop/queryToDayOrder'(form: Merchant): Reply<{
      data: { orderNum: number; amount: number | string; qty: number; browseNum: number }
    }>
    '/userOrder/shopTodayNum'(form: PeriodFields & { fromUserNo: string; sourceName: 'usrShopGoods' }): Reply<{
      data: ShopFigures
    }>
    /** A region by its names from "中国" down, joined by commas. */
    '/y1004/getCityIdByMergerName'(form: { mergerName: string }): { cityCd: string } | null

    // pick-up points
    '/usrPickupPoint/selectUsrPickupPointState'(form: { usrNo: string }): Reply<{ data: PickupState | null }>
    /** An application, with the id of the one that was rejected. */
    '/usrPickupPoint/insert'(form: {
      id?: string
      lng: string
      lat: string
      usrNo: string
      shopName: string
      shopCode: string
      shopAddrs: string
      shop_image: File
    }): Reply
    /** What a point got in a month; `msg` is the sum. */
    '/userOrder/queryOffPricle'(form: { shopPointNo: string; orderDate: string; page?: number }): Page<PickupFee>
  }
}
