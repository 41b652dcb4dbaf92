/*
 * Builds a table from bill-list routes to what each list queries and which sums go with it. Two
 * small helpers make the recurring entries, one for lists with a single unnamed kind and one for
 * goods bought, and the returned literal spells out the rest. Account and settings are read once,
 * at the call, so a table made earlier doesn't follow a later change of either.
 */
import type { App } from '@/core/app'
import type { RouteName } from '@/core/routes'
import type { LedgerFilter } from './calls'
import type { Asked } from './ledgers'
import type { SumName } from './useLedger'

interface BillList {
  /** Kinds of movements; several are tabs. */
  kinds: {
    text?: string
    /**
     * Absent where the list names a ledger instead, as courses and purchases do with their one
     * empty kind.
     */
    filter?: LedgerFilter
    /** Whose side of a sale the detail shows: 0 the buyer's, 1 the shop's. */
    merchantType?: 0 | 1
  }[]
  sums: SumName[]
  /** The rows tell when something was ordered, not when it was paid. */
  time?: 'orderDate'
  ledger?: Asked['ledger']
}

const both: BillList['sums'] = ['incomeNum', 'payOutNum']

/** The lists that show a month. */
export function billLists({ me, settings }: Pick<App, 'me' | 'settings'>): Partial<Record<RouteName, BillList>> {
  // A company asks with 1 whatever is passed; for anybody else the argument stands, so typeOf(2)
  // gives 1 or 2 and typeOf(0) gives 1 or 0.
  const typeOf = (person: 0 | 2) => (me.isCompany ? 1 : person)
  const listOf = (sourceName: LedgerFilter['sourceName'], sums = both) => ({
    kinds: [{ filter: { sourceName } }],
    sums,
  })
  // The given fields are spread last, so a sourceName among them would replace 'usrShopGoods'.
  // Without a shopType, as for otherMallBillList, the filter has no such key.
  const bought = (fields: LedgerFilter) =>
    ({ text: '商品', filter: { sourceName: 'usrShopGoods', ...fields }, merchantType: 0 }) as const

  return {
    mallOneBillList: {
      kinds: [
        { text: '积分', filter: { sourceName: 'usrIntegral', isType: typeOf(2) } },
        { text: '会员', filter: { sourceName: 'usrVipType', isType: typeOf(0) } },
        bought({ isType: typeOf(0), shopType: settings.mallTypeSix }),
        { text: '奖品', filter: { sourceName: 'sysLuck', isType: typeOf(0) } },
      ],
      sums: both,
    },
    mallSixBillList: { kinds: [bought({ isType: typeOf(0), shopType: settings.mallTypeNine })], sums: both },
    shoppingBillList: { kinds: [bought({ isType: typeOf(0), shopType: 0 })], sums: both },
    otherMallBillList: { kinds: [bought({ isType: 1 })], sums: both, time: 'orderDate' },
    shopBillList: {
      kinds: [{ filter: { sourceName: 'usrShopGoodsStore', inOrOut: 'in' }, merchantType: 1 }],
      sums: ['incomeNum', 'stayIncomeNum'],
      time: 'orderDate',
    },
    coursesBillList: { kinds: [{}], sums: both, ledger: 'courses' },
    pAndSMyBillList: { kinds: [{}], sums: both, ledger: 'purchases' },
    transferBillList: listOf('usrTransfer'),
    redEnvelopeBillList: listOf('usrRedEnvelope'),
    rightsAndInterestsBillList: listOf('usrVipTypePlatform'),
    depositBillList: listOf(me.isCompany ? 'usrCompanyMoney' : 'usrCraftsmanMoney'),
    projectBillList: listOf('userProject', ['payOutNum']),
    investBillList: listOf('investment', ['payOutNum']),
    jubhuntBillList: listOf('usrCvDelivery', ['payOutNum']),
  }
}
