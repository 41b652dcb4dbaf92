import { toMills, toYuan } from '@/helpers/money'
import type { Db, World } from '../../platform'
import { findCompany, findPerson, nameOf } from '../account/accounts'
import { buyerOf, type Order } from '../orders/order'
import { book } from '../wallet/booking'
import { ledger, platformNo } from '../wallet/ledger'
import { leaderOf } from './team'

/** 1: who brought the buyer in himself; 2: who brought in that one. */
export type Level = 1 | 2

/** What an order earns others is booked under a name of its own, by what was bought. */
export const commissions = {
  usrShopGoods: 'shopOrderProfit',
  usrVipType: 'vipOrderProfit',
  usrVipTypePlatform: 'vipOrderPlatformProfit',
  userPurchaseOrders: 'userPurchaseOrdersVip',
} as const

type Commission = (typeof commissions)[keyof typeof commissions]

/** What those above a buyer get of an order: in hundredths, the nearest one first. */
const rates = [10, 5]
/** How the bills call it, for all that brings a share. */
const shares = { usrVipType: 'VIP分润', usrVipTypePlatform: '会员开通分润', userPurchaseOrders: '采购分润' }

/** Who has brought an account in; companies bring in companies. Empty when it came by itself. */
export const parentOf = (db: Db, no: string) =>
  findCompany(db, no)?.parentCompanyId || findPerson(db, no)?.parentCraftsmanId || ''

function payeesOf(db: Db, sourceName: string, buyer: string) {
  if (sourceName === 'userPurchaseOrders') return [leaderOf(db, buyer)]
  const parent = parentOf(db, buyer)
  return [parent, parentOf(db, parent)]
}

/** In whole cents. */
const partOf = (amt: number, rate: number) => toYuan(Math.round((toMills(amt) * rate) / 1000) * 10)

/** Books what others earn by a paid order. */
export function bookShares({ db, now }: World, order: Order) {
  const bought = order.sourceName as keyof typeof shares
  if (!shares[bought]) return
  const payer = buyerOf(order)
  // The teams of the malls are made of persons.
  const buyerNo = (bought === 'usrVipType' && findCompany(db, payer)?.craftsmanId) || payer
  const name = `${shares[bought]}-${nameOf(db, buyerNo)}`
  payeesOf(db, bought, buyerNo).forEach((to, index) => {
    const amt = partOf(order.amt, rates[index]!)
    if (!to || !amt) return
    const level = index + 1
    book({ db, now }, commissions[bought], name, { from: platformNo, to, amt, age: 0 }, { state: 55, buyerNo, level })
  })
}

/** What an account has earned by others, newest first. */
export const sharesOf = (world: World, payee: string, sourceName: Commission) =>
  ledger(world, 'userOrder')
    .filter(each => each.payee === payee && each.sourceName === sourceName)
    .map(({ no, name, order, earned, time }) => {
      const { buyerNo, level } = order as Order & { buyerNo: string; level: Level }
      return { no, name, buyerNo, level, earned, time }
    })

/** In yuan. */
export const sumOfShares = (shares: { earned: number }[]) => toYuan(shares.reduce((sum, { earned }) => sum + earned, 0))
