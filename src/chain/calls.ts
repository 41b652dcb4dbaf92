import type { Owned, Page, Reply } from '@/core/reply'
import type { MapPlace } from './texts'

type Text = string | null | undefined

/** Who published a notice; neither when the account is gone. Viewers who may not know a company get no name of it. */
export interface Published extends Owned<MapPlace & { addr?: Text }> {
  companyNo?: Text
}

/** A purchase demand in a list. */
export interface DemandRecord extends Published {
  id: string
  materialName: string
  /** File names, joined by commas. */
  purchaseImage: Text
  /** Class names from the top, joined by blanks. */
  industryTypeName: string
  createDate: number | string
  endDate: number | string
  /** "F" closed */
  state: 'T' | 'F'
}

type Condition = 'quotationRequest' | 'contractingRequirements' | 'sampleNeeds' | 'shippingRequirements'

export interface DemandDetail extends DemandRecord, Record<Condition, string | number> {
  /** Both empty for viewers who haven't unlocked them. */
  contactPerson: Text
  contactNumber: Text
  materailQty: string | number
  /** Markup, a block for each line. */
  productDescription: string
  industryTypeId: string
  receiptCode: Text
  /** "size_token_name" */
  annex: Text
  processingTechnology: Text
  acceptanceCriteria: Text
  isChain?: Text
  browseQty: number
  /** How many have paid for the contact. */
  payNumber: number
  /** Of a person. */
  address?: Text
}

interface DemandForm extends Owner, Record<Condition, string | number> {
  /** An existing demand that is changed. */
  id?: string
  contactPerson: string
  contactNumber: string
  materialName: string
  materailQty: string
  productDescription: string
  industryTypeName: string
  industryTypeId: string
  receiptCode: string
  annex?: string
  upd_file_Bp?: File | File[]
  processingTechnology?: string
  acceptanceCriteria?: string
  endDate: string
  purchaseImage?: string
  upd_file_image?: File | File[]
  isChain?: 'T' | 'F'
  terminalType: '1'
}

export interface SupplyRecord extends Published {
  id: string
  materialName: string
  materialImg: Text
  industryTypeName: string
  /** YYYY-MM-DD hh:mm:ss */
  createTime: string
}

interface SupplyDetail extends SupplyRecord {
  price: number | string
  materailQty?: string | number | null
  remarks?: Text
  contacts: Text
  phone: Text
  industryTypeId: string
  /** 1: the chain lists it. */
  isChain: number | string
}

/** A supply listing as its owner manages it. */
export interface OwnSupply extends SupplyRecord {
  /** 1: everybody sees it. */
  state?: number | string | null
}

interface SupplyForm extends Owner {
  /** An existing listing that is changed. */
  id?: string
  materialName: string
  price: string
  materailQty: string
  remarks: string
  contacts: string
  phone: string
  industryTypeName: string
  industryTypeId: string
  isChain: 0 | 1
  /** Names of the pictures that stay. */
  images?: string
  upd_file_logo?: File | File[]
  terminalType: '1'
}

/** An order on a supply listing: how its sender can be reached. */
interface SupplyOrderRecord extends Owned {
  id: string
  usrName: string
  iphone: string
  email: string
  createTime: string
}

interface Owner {
  companyNo?: string
  craftsmanId?: string
}

/** Where a list looks; empty texts are no limits. */
interface PlaceFilter {
  address?: string
  /** Kilometres around the position. */
  distance?: string
  lat?: number | string
  lng?: number | string
  searchText?: string
}

interface DemandQuery extends PlaceFilter {
  state: 'T'
  isChain?: 'T'
  industryTypeName?: string
  /** 1 companies, 0 persons */
  userType?: string
  keywordName?: ''
  sidx: string
  page: number
}

interface SupplyQuery extends PlaceFilter {
  state: 1
  isChain?: 1
  industryNameRest?: string
  /** 1 companies, 0 persons */
  userType?: string
  keywordName?: ''
  sidx: string
  page: number
}

interface ChainClass {
  industryId: string
  industryName: string
}
interface ChainClassTree extends ChainClass {
  industryTypeFiveList1?: (ChainClass & { industryTypeFiveList2?: ChainClass[] | null })[] | null
}

interface PortalPicture {
  picPath: string
  /** Where it leads. */
  picUrl?: Text
}

export interface PortalEntry {
  menuNo: string
  menuName: string
  menuImage: string
  description?: Text
  url?: Text
}

export interface DirectoryRecord {
  companyId: string
  companyNameCn: string
  companyLogo: Text
  /** 1 certified */
  auditState: string | number
  industryTypeName: Text
  cityName: Text
  lat?: number | string | null
  lng?: number | string | null
  browerQty: number
}

/** What a contact costs: once (unit 6), or as a package for a time. */
export interface ContactPackage {
  id: string
  price: number
  frequency: number
  setMealUnit: number | string
}

export interface NewsType {
  parentTypeId: string
  typeId: string
  typeName?: string
  newsTypeList?: Omit<NewsType, 'newsTypeList'>[] | null
}

export interface NewsRecord {
  newsId: string
  title: string
  imgTitle: Text
  brows: number
  usrThumbsNum: number
  commentNum: number
  createDate: number
}

export interface NewsDetail {
  newsId: string
  title: string
  /** Markup. */
  content: Text
  createDate: number
  videos: Text
  audios: Text
  usrCompany?: { companyNameCn: string } | null
}

declare module '@/core/calls' {
  interface Calls {
    // the home
    '/durazadCommon/queryChainPicList'(form: { moduleNo: string; industryId?: string }): PortalPicture[] | null
    '/chinaType/chinaTypeMenu'(form: { parentMenuNo: string }): Reply<{ listData: PortalEntry[] }>
    '/chinaType/innovateMenu'(form: { moduleNo: string; companyNo: string }): Reply<{
      listData: { menuList: PortalEntry[] }[]
    }>
    '/sysLogRecord/querySysLogRecord'(): Reply<{
      data: { browseNum: number; publicationNum: number; companyNum: number }
    }>
    '/industryTypeFive/isQueryChainTypeOfFive'(form: { industryId: string }): Reply<{ listData: ChainClassTree[] }>
    '/industryTypeFive/queryTypeName'(form: { typeId: string }): Reply<{
      data: { parentName?: Text; industryName?: Text } | null
    }>

    // purchase demands
    '/userPurchaseOrders/insert'(form: DemandForm): Reply
    '/userPurchaseOrders/queryUserPurchaseOrdersById'(form: Owner & { id: string }): Reply<{ data: DemandDetail }>
    '/userPurchaseOrders/query'(form: Owner & { searchText: string; page: number }): Page<DemandRecord>
    '/userPurchaseOrders/queryType'(form: DemandQuery): Page<DemandRecord>
    '/userPurchaseOrders/updateState'(form: Owner & { state: 'T' | 'F'; id: string }): Reply
    '/userPurchaseOrders/delete'(form: Owner & { id: string }): Reply
    /** Names of further files, joined by commas, each "size_name". */
    '/userPurchaseOrders/selectAnnexList'(form: { id: string }): Reply<{ map: { pdf?: Text; xlsx?: Text } }>

    // paid contacts
    '/sysVipPackage/selectSysVipPackage'(form: {
      entity: 'userPurchaseOrders' | 'usrCvDelivery'
      isPlatform: 'T'
    }): Reply<{ listData: ContactPackage[] }>
    /** The package that the viewer holds, with the uses left. `size` 1: this contact is unlocked already. */
    '/sysVipPackageItem/selectSetMealSituation'(form: Owner & { entityId: string }): Reply<{
      data: { id: string; frequency: number } | null
      size: number
    }>
    /** Spends one use of a package on a contact. */
    '/sysVipPackageItem/insertUserPurchaseOrders'(form: { id: string; entityId: string }): Reply

    // supply listings and the orders on them
    '/userSupplyOrder/querySearch'(form: SupplyQuery): Page<SupplyRecord>
    /** The own ones; a person's go with 0 for the company. */
    '/userSupplyOrder/query'(form: {
      companyNo?: string | 0
      craftsmanId?: string
      searchText: string
      page: number
    }): Page<OwnSupply>
    '/userSupplyOrder/updateState'(form: { id: string; state: 0 | 1 }): Reply
    '/userSupplyOrder/delete'(form: { id: string }): Reply
    '/userSupplyOrder/fileBatchUploadPublish'(form: SupplyForm): Reply
    '/userSupplyOrder/querySendSearch'(form: Owner & { searchText: string; page: number }): Page<SupplyRecord>
    '/userSupplyOrder/queryUserSupplyOrderById'(form: { id: string }): Reply<{ data: SupplyDetail }>
    '/userPurchaseOrderItem/insert'(form: {
      purchaseId: string
      craftsmanId: string
      /** Empty when a person orders. */
      companyNo: string
      usrName: string
      email: string
      iphone: string
      orderType: 10
    }): Reply
    '/userPurchaseOrderItem/query'(form: { purchaseId: string; orderType: 10; page: number }): Page<SupplyOrderRecord>
    /** Marks the orders of a listing as read; `size` is how many were new. */
    '/userPurchaseOrderItem/updateOrderItem'(form: { id: string }): Reply<{ size: number }>

    // company directories
    '/chinaType/category'(form: { parentId: string }): Reply<{
      listData: { industryName: string; industryTypeFiveList?: { industryName: string; parentName: string }[] | null }[]
    }>
    '/chinaType/selectServiceGuarantee'(form: { industryId: '10009' }): Reply<{
      listData: { industryName: string; parentName: string }[]
    }>
    '/chinaTypeDatails/query'(form: {
      page: number
      searchText1: string
      cityName: string
      distance: string
      lat: number | string
      lng: number | string
      sidx: 'sort'
      sord: 'asc'
      industryTypeIdAll: ''
      industryTypeId?: ''
      industryTypeName: string
    }): Page<DirectoryRecord>

    // news
    '/newstype/queryNewsType'(): Reply<{ listData: NewsType[] }>
    '/portalNews/query'(form: {
      typeId: string
      lowerTypeId: string
      searchText: string
      state: 1
      page: number
    }): Page<NewsRecord>
    '/portalNews/queryPortalNewsById'(form: { newsId: string; companyNo?: string; usrNo?: string }): NewsDetail | null
  }
}
