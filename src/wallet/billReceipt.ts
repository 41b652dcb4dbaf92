/*
 * Turns one ledger record into a receipt: a title, a signed amount and labelled lines. The
 * direction is determined first, and a cash-out then takes a path of its own. Other movements are
 * described by a side, mostly looked up by source in a table for incomes or one for expenses; it
 * gives the title, the other party and the states that count as arrived, from which the status
 * follows. A source that its table lacks still gives a receipt, with title, status and party
 * empty.
 */
import type { App } from '@/core/app'
import { fmtDate_two } from '@/helpers/dates'
import { partyName } from '@/services/party'
import type { LedgerDetail } from './calls'
import { isCashOut, isIncome, moneyText, signedAmount } from './ledger'
import type { Receipt } from './receipt'

type TextOf = (record: LedgerDetail, app: App) => string

/** How one side of a movement reads it. */
interface Side {
  title: string
  /** Where an income comes from, or who was paid. */
  party: string | TextOf
  /** The states in which the money has arrived. */
  settled: number[]
}

/**
 * A missing shopType becomes NaN and ends at '商品交易', whereas null or an empty string becomes 0 and
 * reads '店铺' or '门店'.
 */
const channelOf: TextOf = ({ shopType }, { me, caches }) => {
  if (Number(shopType) === 0) return me.isCompany ? '店铺' : '门店'
  return caches.allMallList.find(({ mallId }) => mallId === Number(shopType))?.name ?? '商品交易'
}
const teacherOf: TextOf = ({ fromUsrType, usrCompany, usrCraftsman }) =>
  (Number(fromUsrType) === 1 ? usrCompany?.companyNameCn : usrCraftsman?.usrName) ?? ''

/**
 * An empty settled list matches no state, so such a side shows '待处理' whatever the record says.
 */
const profit = (title: string, party = title): Side => ({ title, party, settled: [] })
const incomes: Record<string, Side> = {
  usrShopGoods: { title: '商品交易', party: channelOf, settled: [55] },
  usrShopGoodsRefund: { title: '商品退款', party: '商品退款', settled: [70] },
  usrRedEnvelope: { title: '红包领取', party: '红包领取', settled: [55] },
  sysLuck: { title: '中奖红包', party: 'vod红包', settled: [55] },
  vipOrderProfit: profit('分润', 'VIP分润'),
  shopOrderProfit: profit('商品分润'),
  userPurchaseOrdersVip: profit('采购分润'),
  vipOrderPlatformProfit: profit('会员开通分润'),
  zrClassCourse: { title: '课程', party: '课程收入', settled: [5] },
  zrClassVip: { title: '课程套餐', party: '课程套餐收入', settled: [5] },
}
/**
 * Shared by both directions: an incoming transfer in this state is one received, and an outgoing
 * one in it counts as paid.
 */
const received = 85
const transferBack = { title: '好友转账退款', party: '平台-好友转账退款' }
const transferIn: Side = { title: '好友转账', party: record => `${partyName(record)}-好友转账`, settled: [received] }

const ofPlatform = { party: '平台', settled: [5, 55, 70] }
const service = (title: string): Side => ({ title, ...ofPlatform })
const expenses: Record<string, Side> = {
  usrShopGoods: { title: '商品交易', party: ({ shopName }) => shopName ?? '', settled: [5, 10, 20, 55, 70, 90] },
  // Taken back from a seller who had the money already.
  usrShopGoodsRefund: { title: '商品退款', party: partyName, settled: [70] },
  usrTransfer: { title: '好友转账', party: partyName, settled: [70, 80, received] },
  zrClassCourse: { title: '课程购买', party: teacherOf, settled: [5] },
  zrClassVip: { title: '课程套餐购买', party: teacherOf, settled: [5] },
  userProject: { title: '项目增值服务', party: partyName, settled: [] },
  investment: { title: '投资增值服务', party: partyName, settled: [] },
  usrIntegral: service('积分充值'),
  usrVipType: service('VIP开通'),
  userPurchaseOrders: service('采购支付'),
  usrVipTypePlatform: service('会员开通'),
  usrRedEnvelope: service('动态红包'),
  usrCraftsmanMoney: service('门店保证金'),
  usrCompanyMoney: service('店铺保证金'),
  usrCvDelivery: service('求职增值服务'),
}

function sideOf(record: LedgerDetail, isIn: boolean): Side | undefined {
  const { sourceName, state, fromUserNo } = record
  if (isIn) {
    if (sourceName === 'usrTransfer') {
      // In any other state an incoming transfer is a refund, and it counts as arrived by
      // construction: its own state becomes the settled list, so 70 gives [70] and matches.
      return Number(state) === received ? transferIn : { ...transferBack, settled: [Number(state)] }
    }
    return incomes[sourceName]
  }
  const side = expenses[sourceName]
  // The spread keeps the title but replaces party and settled. A 'usrTransfer' expense in state 80
  // is settled by its own entry, yet '待处理' with this fromUserNo, because 80 isn't among the
  // platform's states.
  return side && fromUserNo === 'zarn' ? { ...side, ...ofPlatform } : side
}

function creditText({ sourceName, payType }: LedgerDetail) {
  const wallets: Record<number, string> = { 1: '微信', 2: '支付宝' }
  // Only a goods refund can name a wallet: payType 2 gives '已退回原支付宝账户', while 3 has no entry here
  // and falls to the balance, as do all other sources.
  const wallet = sourceName === 'usrShopGoodsRefund' && wallets[Number(payType)]
  return wallet ? `已退回原${wallet}账户` : '已存入余额'
}

const payTypes: Record<number, string> = { 1: '微信', 2: '支付宝', 3: '网银' }

/**
 * The minus can be fixed, since billReceipt comes here only with what isn't an income.
 */
function cashOutReceipt({ state, price, payType, orderDate, payDate, payOrderNo }: LedgerDetail): Receipt {
  return {
    title: '提现',
    amount: `-${moneyText(price)}`,
    lines: {
      当前状态: Number(state) === 55 ? '已到账' : '待处理',
      提现金额: `￥${moneyText(price)}`,
      申请时间: fmtDate_two(orderDate),
      到账时间: fmtDate_two(payDate),
      提现方式: Number(payType) === 5 ? '微信账户' : '支付宝账户',
      交易单号: payOrderNo,
    },
  }
}

/** A movement as the bills tell it. */
export function billReceipt(record: LedgerDetail, app: App): Receipt {
  const isIn = isIncome(record, app)
  if (!isIn && isCashOut(record)) return cashOutReceipt(record)

  const { goodsName, collegeName, state, feeAmt, payType, payDate, payOrderNo } = record
  const side = sideOf(record, isIn)
  // The settled states are numbers and includes doesn't convert, so a state that comes as '55'
  // matches only through Number.
  const isSettled = side?.settled.includes(Number(state))
  const status = (arrived: string) => side && (isSettled ? arrived : '待处理')
  const party = typeof side?.party === 'function' ? side.party(record, app) : side?.party
  // With || an empty collegeName gives way to goodsName, which ?? would not allow.
  const name = collegeName || goodsName || ''
  const time = fmtDate_two(payDate)
  return {
    title: side?.title ?? '',
    amount: signedAmount(record, isIn),
    lines: isIn
      ? {
          当前状态: status(creditText(record)) ?? '',
          商品名称: name,
          收入来源: party ?? '',
          服务费: moneyText(feeAmt || 0),
          收款时间: time,
          交易单号: payOrderNo,
        }
      : {
          支付状态: status('支付成功') ?? '',
          商品名称: name,
          商户全称: party ?? '',
          支付时间: time,
          支付方式: payTypes[Number(payType)] ?? '余额',
          交易单号: payOrderNo,
        },
  }
}
