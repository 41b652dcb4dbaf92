import type { Owned, Page, Reply } from '@/core/reply'
import type { LedgerRecord, LedgerSums } from '@/wallet/calls'

type Figure = number | string | null
interface Owner {
  companyNo?: string
  craftsmanNo?: string
}
interface Buyer {
  companyNo?: string
  userNo?: string
}

/** Somebody's place in the programme, with the leader's account for who is in a team. */
export interface PurchaseMember extends Owned {
  /** 1 leads a team, 2 is in one, any other isn't. */
  roleType?: Figure
  toDayIncome?: Figure
  /** What a leader has earned by, and what others have published. */
  orderNum?: Figure
  teamNum?: Figure
  /** What is left of the packages. */
  frequency?: Figure
  /** The leader's, when that is a company. */
  companyNo?: string | null
}

export interface TeamMember extends Owned {
  id: string
  createDate: number | string
  toDayIncome?: Figure
  orderNum?: Figure
  effectiveOrderNum?: Figure
}

export interface SalesmanApplication {
  id: string
  /** 1 in review, 2 approved, else refused. */
  state: number | string
  /** Several are joined by ",,". */
  refuseReason?: string | null
}

interface SalesmanForm {
  companyNo?: string
  craftsmanNo?: string
  realName: string
  companyName?: string
  mailboxNumber?: string
  entityName: 'userPurchaseOrders'
  parentTypeId: -1
  state: 1
  phoneNumber: string
  /** Lines joined by `<br/>`. */
  advantage: string
}

/** A share in what others paid for contacts, or a contact that was opened by a package. */
export interface PurchaseRecord extends LedgerRecord {
  orderId: string
  /** 2: income of the reader. */
  orderType: number | string
  userPurchaseOrders?: {
    id: string
    purchaseImage: string
    materialName: string
    industryTypeName: string
    createDate: number | string
    state: string
    deteleState?: string | null
  } | null
  usrCompanyAnnouncer?: Owned['usrCompany']
  usrCraftsmanAnnouncer?: Owned['usrCraftsman']
}

/** Today so far, a day, or the month of a day. */
interface IncomePeriod {
  fromUserNo: string
  orderDate?: string
  orderTime: 'toDay' | 'yesterday' | 'thisMonth'
  sourceName: 'userPurchaseOrdersVip'
}

type Month = Buyer & { fromUserNo: string; /** First day of the month. */ orderDate: string }

declare module '@/core/calls' {
  interface Calls {
    '/sysMember/selectSysMember'(form: Owner): Reply<{ data: PurchaseMember | null }>
    '/sysMember/selectSysMemberOne'(form: Owner & { parentTypeId: -1 }): Reply<{ data: SalesmanApplication | null }>
    '/sysMember/insert'(form: SalesmanForm): Reply
    '/sysMember/queryMyTeamPage'(
      form: Owner & { parentTypeId: string; entityName: 'userPurchaseOrders'; page: number; searchText: string },
    ): Page<TeamMember>
    '/sysAppMenu/queryOrderAppMenu'(form: { companyNo?: string; usrNo?: string }): Reply<{
      listData: { menuList: { menuName: string; url: string; menuImage: string }[] }[]
    }>

    '/userOrder/queryPurchaseAmount'(form: Month): Reply<{ data: LedgerSums }>
    '/userOrder/queryPurchaseMyOrderForPage'(form: Month & { page: number }): Page<PurchaseRecord>
    '/userOrder/selectOrderAmt'(form: IncomePeriod): number
    '/userOrder/queryPurchaseMsgForPage'(
      form: (IncomePeriod | (Buyer & { sourceName: 'userPurchaseOrdersSetMeal'; state: 55 })) & { page: number },
    ): Page<PurchaseRecord>
    /** Hides records from their owner; a list of `{ orderId }` as JSON text. */
    '/userOrder/updateorderViewState'(form: { orderIdStr: string }): Reply
  }
}
