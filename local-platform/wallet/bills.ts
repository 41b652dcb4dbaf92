import { fmtDate } from '@/helpers/dates'
import { sumOf } from '@/helpers/money'
import type { LedgerQuery } from '@/wallet/calls'
import { findCompany, findPerson } from '../account/accounts'
import { buyerOf, nextOrderNo, orders, type Order } from '../orders/orders'
import { answering, done, page, refuse, type Area, type Db, type FieldsOf } from '../platform'

const day = 86_400_000

const sources = ['usrIntegral', 'usrVipType', 'usrShopGoods', 'sysLuck']

type Query = FieldsOf<LedgerQuery>
const viewerOf = ({ companyNo, userNo }: Query) => companyNo || userNo

const isSound = (db: Db, form: Query) =>
  Boolean(form.companyNo ? findCompany(db, form.companyNo) : findPerson(db, form.userNo)) &&
  sources.includes(form.sourceName) &&
  ['', '0', '1', '2'].includes(form.isType) &&
  /^\d{4}-\d\d-01$/.test(form.orderDate)

/** Paid orders of a kind and a month that an account has paid or earned, newest first. */
function movements(db: Db, form: Query) {
  const viewer = viewerOf(form)
  return db.orders
    .filter(
      (order): order is Order & { payDate: number } =>
        Boolean(order.payDate) &&
        order.sourceName === form.sourceName &&
        (!form.shopType || order.shopType === form.shopType) &&
        fmtDate(order.payDate).slice(0, 7) === form.orderDate.slice(0, 7) &&
        [buyerOf(order), order.fromUserNo].includes(viewer),
    )
    .toSorted((one, other) => other.payDate - one.payDate)
    .map(order => {
      const amt = sumOf(order.amt, order.postage)
      return { ...order, amt, colseAmt: amt, isIncome: order.fromUserNo === viewer }
    })
}

const noGoods = {
  goodsNo: '',
  goodsImage: '',
  goodsSpesc: '',
  postage: 0,
  isShop: '',
  isType: '',
  shopType: '',
  saleType: '',
  postMode: '',
  shopPointNo: '',
  address: '',
  remark: '',
}

/** The ledger follows from what was paid. */
export const bills = {
  needs: [orders],

  seed(db, clock) {
    const now = clock.now()
    function service(sourceName: string, goodsName: string, amt: number, age: number, fields: Partial<Order> = {}) {
      const orderNo = nextOrderNo(db)
      db.orders.push({
        orderId: String(80_001 + db.orders.length),
        orderNo,
        payOrderNo: orderNo,
        ...{ sourceName, goodsName, amt, price: String(amt), qty: 1, state: 5, payType: 4 },
        ...{ companyNo: '', usrNo: '1001', fromUserNo: 'zarn', orderDate: now - age, payDate: now - age },
        ...noGoods,
        ...fields,
      })
    }
    service('usrIntegral', '积分充值', 100, 2 * day)
    service('usrIntegral', '积分充值', 50, 33 * day)
    service('usrVipType', '超市会员（一年）', 199, 4 * day)
    service('sysLuck', '中奖红包', 8.8, day, { usrNo: 'zarn', fromUserNo: '1001', state: 55 })
  },

  calls: answering({
    '/userOrder/infoMonthUsrOrder'({ form, db }) {
      if (!isSound(db, form) || form.fromUserNo !== viewerOf(form)) return refuse('查询条件有误')
      const rows = movements(db, form)
      const earned = rows.filter(({ isIncome }) => isIncome)
      const sum = (some: typeof rows) => sumOf(...some.map(({ amt }) => amt))
      return done({
        data: {
          incomeNum: sum(earned.filter(({ state }) => state === 55)),
          stayIncomeNum: sum(earned.filter(({ state }) => state !== 55)),
          payOutNum: sum(rows.filter(({ isIncome }) => !isIncome)),
        },
      })
    },
    '/userOrder/queryUserBalanceList': ({ form, db }) =>
      isSound(db, form) ? page(movements(db, form), form) : refuse('查询条件有误'),
  }),
} satisfies Area
