/*
 * Turns one movement of money into the receipt that the fund flow shows. The direction is settled
 * first, since it picks the table of titles, dates and parties as well as the sign of the amount.
 * The record's source then finds its entry, and what that leaves out falls back to the payment
 * date and the other side of the movement. Cash-outs bypass both tables.
 */
import type { App } from '@/core/app'
import { fmtDate_two } from '@/helpers/dates'
import { partyName } from '@/services/party'
import type { LedgerDetail } from './calls'
import { isCashOut, isIncome, maskedName, moneyText, signedAmount } from './ledger'
import type { Receipt } from './receipt'

interface Kind {
  title: string | ((record: LedgerDetail) => string)
  time?: 'orderDate' | 'colseDate' | 'refundDate'
  party?: (record: LedgerDetail) => string
}

const platform = '平台'
const shopOf = ({ shopName }: LedgerDetail) => shopName ?? ''
/**
 * Tested before the name, so a payer `zarn` reads 平台 whatever name the record has. For a payee the
 * name wins, and 平台 only fills in for an empty one.
 */
const payerOf = (record: LedgerDetail) => (record.userNo === 'zarn' ? platform : partyName(record))
const payeeOf = (record: LedgerDetail) => partyName(record) || (record.fromUserNo === 'zarn' ? platform : '')

const incomes: Record<string, Kind> = {
  usrShopGoods: { title: '商品交易', time: 'colseDate', party: partyName },
  usrShopGoodsRefund: { title: '商品退款', time: 'refundDate', party: shopOf },
  shopOrderProfit: { title: '业务员商品分润' },
  usrRedEnvelope: { title: '动态红包' },
  sysLuck: { title: '中奖红包' },
  vipOrderProfit: { title: 'VIP分润' },
  usrTransfer: { title: ({ userNo }) => (userNo === 'zarn' ? '好友转账退款' : '好友转账') },
  userPurchaseOrdersVip: { title: '采购订单分润', party: () => platform },
  zrClassCourse: { title: '课程收入' },
  zrClassVip: { title: '课程套餐收入' },
}

/**
 * A source may stand in both tables and differ: for usrShopGoods the seller's receipt takes
 * colseDate and the party's name, the buyer's takes the payment date and the shop's name.
 */
const expenses: Record<string, Kind> = {
  usrShopGoods: { title: '商品交易', party: shopOf },
  // Taken back from a seller who had the money already.
  usrShopGoodsRefund: { title: '商品退款', time: 'refundDate' },
  userProject: { title: '项目增值服务' },
  investment: { title: '投资增值服务' },
  usrIntegral: { title: '积分充值' },
  usrCvDelivery: { title: '求职增值服务' },
  usrVipType: { title: 'VIP开通' },
  usrVipTypePlatform: { title: '会员开通' },
  userPurchaseOrders: { title: '采购增值服务' },
  usrRedEnvelope: { title: '动态红包' },
  usrTransfer: { title: '好友转账', time: 'orderDate' },
  usrCraftsmanMoney: { title: '门店保证金', time: 'orderDate' },
  usrCompanyMoney: { title: '店铺保证金', time: 'orderDate' },
  zrClassCourse: { title: '课程购买', time: 'orderDate' },
  zrClassVip: { title: '课程套餐购买', time: 'orderDate' },
}

/**
 * The payment date is missing while a cash-out is under way, so the order date is shown.
 */
const cashOut: Kind = {
  title: ({ payType }) => (Number(payType) === 6 ? '支付宝提现' : '提现'),
  time: 'orderDate',
  party: ({ goodsName }) => maskedName(goodsName ?? ''),
}

/** A movement as the fund flow tells it. */
export function capitalReceipt(record: LedgerDetail, app: App): Receipt {
  const isIn = isIncome(record, app)
  const isOut = !isIn && isCashOut(record)
  const movements = isIn ? incomes : expenses
  const kind = isOut ? cashOut : movements[record.sourceName]
  // A source without an entry leaves `kind` undefined; the receipt then has an empty title but
  // still its amount, date and party.
  const { title = '', time, party = isIn ? payerOf : payeeOf } = kind ?? {}
  return {
    title: typeof title === 'function' ? title(record) : title,
    amount: isOut ? `-${moneyText(record.price)}` : signedAmount(record, isIn),
    lines: {
      类型: isIn ? '收入' : '支出',
      时间: fmtDate_two(record[time ?? 'payDate']),
      [isIn ? '付款方' : '收款方']: party(record),
      交易单号: record.payOrderNo,
    },
  }
}
