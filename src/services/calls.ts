import type { Reply } from '@/core/reply'

/** A company as visitors see it. */
export interface CompanyRecord {
  companyId: string
  companyNo: string
  companyNameCn: string
  companyLogo: string
  /** The template of its web site; empty until one is chosen. */
  moduleNo: string
  industryTypeName: string
  shopName?: string | null
  /** Pictures of codes: to register by, and to the home page. */
  qrCode?: string | null
  homepageCode?: string | null
  /** Balance and points. */
  companyAmt?: number | string | null
  /** What the platform holds as its shop's deposit. */
  earnestMoney?: number | string | null
  integral?: number | string | null
  linker?: string | null
  phone?: string | null
  email?: string | null
  cityName?: string | null
  addr?: string | null
  /** 5: others may share its home page. */
  shareState?: string | number | null
  /** Whether what it says of itself was reviewed: 0 in review, 1 passed, 2 refused, else never asked for. */
  auditState?: string | number | null
  /** The brief and the business, as text or markup. */
  remarks?: string | null
  mainBusiness?: string | null
  subBusiness?: string | null
  factoryNature?: string | null
  webAddr?: string | null
  fax?: string | null
  wxAppid?: string | null
  registDate?: number | string | null
  /** The legal representative, with the numbers of the identity card and the phone. */
  owner?: string | null
  papersNum?: string | null
  ownerTelphone?: string | null
  usrCompanyStation?: CompanyCertificate | null
}

interface CompanyCertificate {
  /** 0 in review, 1 passed, 2 refused. */
  auditState?: string | number | null
  /** Kind and number of the paper that was shown. */
  papersType?: string | number | null
  papersNum?: string | null
  /** Why it was refused; several reasons are joined by ",,". */
  reason?: string | null
}

/** An item of a company's web site. A text that its kind has no use for may be "null". */
export interface StationRecord {
  stationId: string
  /** The kind of section. */
  stationType: number | string
  /** What the whole section says, on each of its records. */
  subtitle?: string | null
  productName?: string | null
  remarks?: string | null
  /** File names, joined by commas. */
  imgName?: string | null
  productVideo?: string | null
}

/** A company as its owner reads it. */
export interface OwnCompanyRecord extends CompanyRecord {
  /** Tells only whether a pay password is set. */
  paymentPassword?: string | null
}

interface MallTypeRow {
  id: string
  mallType: string
}

/** Where a goods is on sale: 5 for yes, in its own shop and on its mall. */
export interface Shelves {
  shopState?: string | number | null
  state?: string | number | null
  mallType?: string | number | null
}

declare module '@/core/calls' {
  interface Calls {
    '/sysDownload/versionsUpdate'(): Reply<{
      /** `cacheState` "T": the update drops the signed-in account. */
      data: { childVersions: string; cacheState?: string }
    }>

    '/usrCompany/searchOneNew'(form: { companyId: string; stationType?: 11 }): CompanyRecord | null
    '/usrCompany/getCompany'(form: { companyId?: string }): Reply<{ data: OwnCompanyRecord | null }>
    '/compStation/queryUsrCompanyStationList'(form: { companyNo: string; moduleNo: string }): Reply<{
      listData: StationRecord[]
    }>

    /** Malls of an industry, less those that the company may not enter. */
    '/usrMallType/queryMallTypeForPage'(form: { chainTypeId: string; companyNo?: string }): Reply<{
      rows: MallTypeRow[]
    }>
    '/usrMallType/queryOneMallType'(form: { id: number }): Reply<{ data: MallTypeRow | null }>
    '/usrMallType/queryAllMallType'(): Reply<{ listData: MallTypeRow[] }>
    /** Whether a mall is open: an open one has data. */
    '/usrMallType/selectUsrMallTypeState'(form: { id: number }): Reply<{ data: object | null }>

    /** Counts a look at a goods that was longer than a moment. */
    '/usrShopGoodsBrowse/insert'(form: {
      goodsNo: string
      userId: string
      userName: string
      viewType: 1 | 2
      parentUserId?: string
    }): Reply

    /** The number of a person or a company, for an SMS. */
    '/usrCraftsman/selectUsrTel'(form: { usrCraftsmanId?: string; companyNo?: string }): Reply<{ msg: string }>
    '/durazadCommon/messageService'(form: {
      menuNo: string
      craftsmanNo?: string
      companyNo?: string
      mobileNo: string
    }): Reply

    /** A gift won in the draw, from the code that its winner shows. */
    '/sysLuckUserProduct/querySysLuckUserProduct'(form: { usrNo: string; id: string }): Reply<{
      data: { id: string; productImage: string; productName: string }
    }>
  }
}
