import type { Page, Reply } from '@/core/reply'

/** A movement of money, as the bill lists read it. */
export interface LedgerRecord {
  orderId: string
  orderNo: string
  goodsName: string
  payDate: number | string
  /** What the payer has paid, and what the payee got of it. */
  amt: number | string
  colseAmt: number | string
  /** The payee. */
  fromUserNo: string
}

/** One kind of movements in a month. */
export interface LedgerQuery {
  companyNo?: string
  userNo?: string
  /** First day of the month, as YYYY-MM-DD. */
  orderDate: string
  sourceName: 'usrIntegral' | 'usrVipType' | 'usrShopGoods' | 'sysLuck'
  /** 1 for a company; 0 for a person, whose points have 2 */
  isType?: 0 | 1 | 2
  /** Mall type of the goods. */
  shopType?: number
}

export interface MonthSums {
  incomeNum: number
  payOutNum: number
  /** Income that isn't credited yet. */
  stayIncomeNum: number
}

declare module '@/core/calls' {
  interface Calls {
    '/userOrder/infoMonthUsrOrder'(form: LedgerQuery & { fromUserNo: string }): Reply<{ data: MonthSums }>
    '/userOrder/queryUserBalanceList'(form: LedgerQuery & { page: number }): Page<LedgerRecord>
  }
}
