import type { App } from '@/core/app'
import { rowsIn, type Reply } from '@/core/reply'
import { partyName } from '@/services/party'
import type { LedgerFilter, LedgerPeriod, LedgerRecord, LedgerSums } from './calls'
import { isIncome } from './ledger'

/** What is asked for: by default all that isn't about courses. */
export interface Asked {
  ledger?: keyof typeof ledgers
  period: LedgerPeriod
  filter?: LedgerFilter
}

/** `direct` and `indirect`: earned by those whom one has brought in, and by whom these have. */
export type Sums = Partial<LedgerSums & Record<'direct' | 'indirect', number | string>>
type Asking = Pick<Asked, 'period' | 'filter'>

interface LedgerKind {
  /** Each comes by itself. */
  sums(app: App, asked: Asking): Promise<Sums | undefined>[]
  page(app: App, asked: Asking & { page: number }): Promise<{ rows?: LedgerRecord[] }>
  isIncome(record: LedgerRecord, app: App): boolean
}

/** A sum of nothing is left out. */
async function given(call: Promise<Reply<{ data: LedgerSums }>>): Promise<Sums | undefined> {
  const { data } = await call
  return data && { incomeNum: 0, payOutNum: 0, stayIncomeNum: 0, ...data }
}
const owner = ({ me }: App) => me.owner('companyNo', 'userNo')

const monthOf = (app: App, period: LedgerPeriod) => ({
  ...owner(app),
  fromUserNo: app.me.ownNo,
  orderDate: 'orderDate' in period ? period.orderDate : '',
})

/** Courses bought. For a period with one of the fields `withSales`, the sums count courses sold, too. */
const courseLedger = (...withSales: string[]): LedgerKind => ({
  sums(app, { period }) {
    const payee = withSales.some(field => field in period) && { fromUsrNo: app.me.ownNo }
    return [given(app.post('/usrCollegeOrder/infoMonthUsrOrder', { ...owner(app), ...payee, ...period }))]
  },
  page: (app, { period, page }) =>
    app.post('/usrCollegeOrder/queryUserBalanceList', { ...owner(app), ...period, page }),
  isIncome,
})

/** What a referral team has earned in a month. */
function teamOf(sourceName: 'vipOrderProfit' | 'vipOrderPlatformProfit'): LedgerKind {
  /** Companies have teams only on the platform. */
  const ofCompany = ({ me }: App) => me.isCompany && sourceName === 'vipOrderPlatformProfit'
  const formOf = (app: App, { period }: Asking) => ({
    ...(ofCompany(app) ? { parentCompanyId: app.me.companyNo } : { parentCraftsmanId: app.me.craftsmanId }),
    orderTeamDate: monthOf(app, period).orderDate,
    sourceName,
  })
  return {
    sums(app, asked) {
      const form = formOf(app, asked)
      const levels = ofCompany(app)
        ? (['/userOrder/queryCompanyFirstLevel', '/userOrder/queryCompanyTwoLevel'] as const)
        : (['/userOrder/queryMyTeamFirstLevel', '/userOrder/queryMyTeamTwoLevel'] as const)
      return levels.map(async (path, level) => {
        const { data } = await app.post(path, form)
        return { [level ? 'indirect' : 'direct']: data?.amt ?? 0 }
      })
    },
    async page(app, { page, ...asked }) {
      const path = ofCompany(app) ? '/userOrder/queryCompanyPage' : '/userOrder/queryMyTeamPage'
      const answer = await app.post(path, { ...formOf(app, asked), page })
      return { rows: rowsIn(answer).map(record => ({ ...record, colseAmt: record.amt, goodsName: partyName(record) })) }
    },
    isIncome: () => true,
  }
}

export const ledgers = {
  orders: {
    sums: (app, { period, filter: { inOrOut: _, ...kind } = {} }) => [
      given(app.post('/userOrder/infoMonthUsrOrder', { ...owner(app), fromUserNo: app.me.ownNo, ...period, ...kind })),
    ],
    page: (app, { period, filter, page }) =>
      app.post('/userOrder/queryUserBalanceList', { ...owner(app), ...period, ...filter, page }),
    isIncome,
  },
  courses: courseLedger('orderDate'),
  /** Sums up what its rows show. */
  courseStatement: courseLedger('orderDate', 'startDate'),
  /** Contacts of demands: the own ones, and shares in those of others. */
  purchases: {
    sums: (app, { period }) => [given(app.post('/userOrder/queryPurchaseAmount', monthOf(app, period)))],
    page: (app, { period, page }) =>
      app.post('/userOrder/queryPurchaseMyOrderForPage', { ...monthOf(app, period), page }),
    isIncome: ({ orderType }) => Number(orderType) === 2,
  },
  /** Of the malls' memberships, and of those of the platform. */
  vipTeam: teamOf('vipOrderProfit'),
  memberTeam: teamOf('vipOrderPlatformProfit'),
} satisfies Record<string, LedgerKind>
