import type { Owned, Page, Reply } from '@/core/reply'

type Amount = number | string
type Time = number | string

/** A movement of money, as lists read it. Those of courses name what was bought and the payee in fields of their own. */
export interface LedgerRecord {
  orderNo: string
  /** What the money moved for. */
  sourceName: string
  goodsName?: string
  collegeName?: string
  orderDate: Time
  /** Missing while a cash-out is on its way. */
  payDate?: Time | null
  /** What the payer has paid, and what the payee got of it. */
  amt: Amount
  colseAmt?: Amount | null
  /** Of courses: what the payee and the payer had after it. */
  fromUsrBalance?: Amount | null
  usrBalance?: Amount | null
  /** The payee. */
  fromUserNo?: string
  fromUsrNo?: string
  /** Of purchases: 2 when the reader has earned by it. */
  orderType?: number | string
}

/** One movement with all that its detail shows, and the other party. */
export interface LedgerDetail extends LedgerRecord, Owned {
  payOrderNo: string
  state: number | string
  /** 1 WeChat Pay, 2 Alipay, 3 online bank, 4 balance, 5 cash-out to WeChat, 6 cash-out to Alipay, 7 points */
  payType?: number | string | null
  price?: Amount | null
  feeAmt?: Amount | null
  /** The payer. */
  userNo?: string
  /** The payee of a course: 1 a company. */
  fromUsrType?: number | string
  /** Where goods were sold: 0 in the seller's own shop, else a mall's id. */
  shopType?: number | string | null
  shopName?: string | null
  /** Of courses: what the viewing company, or the paying person, had after it. */
  companyAmt?: Amount | null
  usrAmt?: Amount | null
  colseDate?: Time | null
  refundDate?: Time | null
}

interface Viewer {
  companyNo?: string
  userNo?: string
}

export type LedgerPeriod =
  /** First day of a month, as YYYY-MM-DD. */
  | { orderDate: string }
  /** All that moved the balance; an empty day leaves its side open. */
  | { startDate: string; endDate: string; payType: 4 }

/** One kind of movements. */
export interface LedgerFilter {
  sourceName?:
    | 'usrIntegral'
    | 'usrVipType'
    | 'usrVipTypePlatform'
    /** What was bought... */
    | 'usrShopGoods'
    /** ...and sold. */
    | 'usrShopGoodsStore'
    | 'sysLuck'
    | 'usrTransfer'
    | 'usrRedEnvelope'
    | 'usrCompanyMoney'
    | 'usrCraftsmanMoney'
    | 'userProject'
    | 'investment'
    | 'usrCvDelivery'
  /** 1 for a company; 0 for a person, whose points have 2 */
  isType?: 0 | 1 | 2
  /** Mall type of the goods. */
  shopType?: number
  inOrOut?: 'in'
}

export interface LedgerSums {
  incomeNum?: Amount
  payOutNum?: Amount
  /** Income that isn't credited yet. */
  stayIncomeNum?: Amount
}

export interface VipPackage {
  id: string
  /** Its term is so many years (1), seasons (2), months (3), weeks (4) or days (5). */
  setMealUnit: number | string
  unitNumber: number
  price: number
  remarks?: string | null
}

/** A membership on sale. */
export interface VipType {
  vipTypeId: string
  vipTypeName: string
  /** Its card, among the pictures of the menus. */
  images: string
  price: number
  /** Who is paid for it. */
  fromUsrShop?: string | null
  sysVipPackageList?: VipPackage[] | null
  /** What its members may do: a title, and after a comma a second line. */
  usrVipTypeMenuList?: { name?: string | null; imgUrl: string }[] | null
}

/** 1: the platform's membership, 2: that of the malls. */
export type VipKind = 1 | 2

declare module '@/core/calls' {
  interface Calls {
    // bills and fund flow
    '/userOrder/infoMonthUsrOrder'(
      form: Viewer & LedgerPeriod & LedgerFilter & { fromUserNo: string },
    ): Reply<{ data: LedgerSums }>
    '/userOrder/queryUserBalanceList'(form: Viewer & LedgerPeriod & LedgerFilter & { page: number }): Page<LedgerRecord>
    /** `merchantType`: whose side of a sale is shown, 0 the buyer's, 1 the shop's; 2 for all else. */
    '/userOrder/queryOrderDetails'(form: {
      merchantType: number | string
      orderNo: string
      /** 1 income, 0 expense */
      transactionType: number | string
    }): Reply<{ data: LedgerDetail | null }>

    '/usrCollegeOrder/infoMonthUsrOrder'(form: Viewer & LedgerPeriod & { fromUsrNo?: string }): Reply<{
      data: LedgerSums
    }>
    '/usrCollegeOrder/queryUserBalanceList'(form: Viewer & LedgerPeriod & { page: number }): Page<LedgerRecord>
    /** Without a type it shows the caller's own side. */
    '/usrCollegeOrder/queryOrderDetails'(form: {
      merchantType?: number | string
      orderNo: string
      transactionType?: number | string
    }): Reply<{ data: LedgerDetail | null }>

    // cash-out
    /** Sends another code for an order. */
    '/durazadCommon/messageBalance'(form: Viewer & { orderNo: string }): Reply
    /** 10000: paid out. */
    '/zarnpay/transferAccounts'(form: {
      outBizNo: string
      orderCode: string
      /** The server reads this name with its blank. */
      'chainTypeId ': string
    }): Reply<{ map: { code: number | string; des: string; subMsg?: string | null } }>

    // memberships
    '/usrVipType/queryUsrVipType'(form: { version: 0 | 1; entityType: VipKind }): Reply<{ listData: VipType[] }>
    /** 1: it runs, 0: it has ended, any other code: there never was one. */
    '/usrVip/queryUsrVipState'(form: { companyNo?: string; craftsmanId?: string; entityType: VipKind }): Reply<{
      data: { endDate: number | string }
    }>

    // paid contacts
    /** The paid order of a contact, if there is one. */
    '/userOrder/queryToPay'(form: Viewer & { sourceName: 'userProject' | 'investment'; sourceNo: string }): Reply<{
      data: object | null
    }>
    /** Done when the viewer has paid for the contact of a job-wanted ad. */
    '/sysVipPackageItem/selectJobWantedDetails'(form: {
      entityId: string
      companyNo?: string
      craftsmanId?: string
    }): Reply
  }
}
