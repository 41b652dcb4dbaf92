import { fmtDate } from '@/helpers/dates'
import type { WonPrize } from '@/points/calls'
import { accounts, findPerson } from '../account/accounts'
import { drawCode } from '../codes'
import { marketing } from '../courses/marketing'
import { people } from '../messaging/acquaintances'
import { delivery, type PickupPoint } from '../orders/delivery'
import { addOrder } from '../orders/order'
import { orders } from '../orders/orders'
import { buyers, specOf, timesOf } from '../orders/seededOrder'
import { answering, done, page, refuse, type Area, type Db, type Platform } from '../platform'
import { addMembershipOrder } from './exchange'
import { pointsGoods } from './goods'
import { giftsMall, pointsMall } from './malls'

interface StoredPrize extends Omit<WonPrize, 'usrPickupPoint' | 'usrCraftsman'> {
  id: string
  /** Who has won it: a person's number or a company's. */
  no: string
  luckId: string
  goodsType: number
  postMode?: number
  state: 0 | 1 | 2
  shopId?: string
  createDate: number
  endDate?: number
  /** Who keeps the pick-up point and has scanned its code. */
  checkedBy?: string
}

declare module '../platform' {
  interface Db {
    /** Oldest first. */
    wonPrizes: StoredPrize[]
  }
}

const day = 86_400_000
const goodsKind = 2
export const atPoint = 1
const byParcel = 2

export const prizesOf = (db: Db, no: string) => db.wonPrizes.filter(prize => prize.no === no)

/** Goods have to be fetched or sent within a month; the rest is there at once. */
export function addPrize(
  db: Db,
  time: number,
  prize: Pick<StoredPrize, 'no' | 'luckId' | 'productName' | 'productImage' | 'goodsType'> & Partial<StoredPrize>,
) {
  const isGoods = prize.goodsType === goodsKind
  const won: StoredPrize = {
    id: String(1 + db.wonPrizes.length),
    state: isGoods ? 0 : 1,
    createDate: time,
    ...(isGoods && { endDate: time + 30 * day }),
    ...prize,
  }
  db.wonPrizes.push(won)
  return won
}

const pointOf = (db: Db, { shopId }: Pick<StoredPrize, 'shopId'>): PickupPoint | undefined =>
  db.pickupPoints.find(({ id }) => id === shopId)

/** A goods that its winner may still ask for. */
function claimable({ db, now }: Platform, id: string, isOwn: (no: string) => boolean) {
  const prize = db.wonPrizes.find(each => each.id === id)
  const isFree = prize?.state === 0 && !prize.shopId && !prize.address && prize.endDate! > now()
  return isFree && isOwn(prize.no) && prize.goodsType === goodsKind ? prize : undefined
}

const codeFolder = 'dezederur/sysLuckUserProduct/image'
const codeOf = (id: string) => `pickup-${id}.svg`

const drawPrizeCode = (platform: Platform, id: string) =>
  drawCode(platform, codeFolder, codeOf(id), `http://vod/prize?codeType=3&id=${id}`)

function seedPrizes(db: Db, now: number) {
  db.wonPrizes = []
  const won = (no: string, age: number, [productName, picture, goodsType]: [string, string, number], more = {}) =>
    addPrize(db, now - age * day, {
      ...{ no, luckId: '2', productName, productImage: `reward-${picture}.svg`, goodsType },
      ...more,
    })
  const parcel = { postMode: byParcel, address: buyers[1001].address.split(',').join(' ') }
  const toFetch = { postMode: atPoint }

  won('1001', 55, ['安全帽', 'helmet', 2], { ...toFetch, state: 2 })
  won('1001', 48, ['17寸双层工具箱', 'toolbox', 2], { postMode: byParcel, state: 2 })
  won('1001', 27, ['50元代金券', 'voucher', 6])
  won('1001', 21, ['100积分', 'coins', 4])
  won('1001', 18, ['316不锈钢保温杯', 'flask', 2], {
    ...parcel,
    ...{ orderState: 5, expressName: '顺丰速运', expressNumber: 'SF1430268857712' },
  })
  won('1001', 11, ['数显卡尺', 'caliper', 2], { ...toFetch, shopId: '701', state: 1 })
  won('1002', 6, ['数显游标卡尺 0-150mm', 'caliper', 2], { ...toFetch, shopId: '702', qrCode: codeOf('7') })
  won('1001', 6, ['30元话费', 'phone', 5])
  won('1001', 5, ['17寸双层工具箱', 'toolbox', 2], { ...parcel, orderState: '0' })
  won('1001', 4, ['5元红包', 'envelope', 3])
  won('1001', 3, ['保温杯', 'flask', 2], { ...toFetch, shopId: '701', qrCode: codeOf('11') })
  won('1001', 2, ['安全帽', 'helmet', 2], { postMode: byParcel })
  won('1001', 1, ['数显卡尺', 'caliper', 2], toFetch)

  const luck: [string, string, number][] = [
    ['数显卡尺', 'caliper', 2],
    ['5元红包', 'envelope', 3],
    ['保温杯', 'flask', 2],
    ['30元话费', 'phone', 5],
    ['100积分', 'coins', 4],
    ['工具箱', 'toolbox', 2],
  ]
  for (const luckId of ['1', '2'])
    for (let at = 0; at < 12; at++)
      won(String(1201 + at), 1.5 - at / 10, luck[(at + Number(luckId)) % luck.length]!, { luckId, state: 1 })
}

/** What 林工 got in the malls of points and gifts before. */
function seedPointsOrders(db: Db, now: number) {
  const scenes: [mallType: string, name: string, age: number, state: number][] = [
    [pointsMall, 'ABS安全帽', 64, 55],
    [pointsMall, '内六角扳手', 33, 10],
    [giftsMall, '会员定制保温杯', 12, 10],
  ]
  for (const [shopType, name, age, state] of scenes) {
    const goods = db.goods.find(row => row.mallType === shopType && row.goodsName.includes(name))!
    const orderDate = now - age * day
    const order = addOrder(db, now, {
      ...buyers[1001],
      ...{ goods, shopType, isShop: '5', goodsSpesc: specOf(goods).goodsSpesc, price: '0', qty: 1, state },
      ...(goods.integralQty && { integralQty: goods.integralQty }),
    })
    Object.assign(order, timesOf(order.orderNo, state, orderDate))
  }
  const orderDate = now - 165 * day
  addMembershipOrder(db, now, '21', { ...buyers[1001], orderDate, payDate: orderDate })
}

export const prizes = {
  // Orders take their numbers one after another.
  needs: [accounts, people, delivery, orders, pointsGoods, marketing],
  seed(db, platform) {
    seedPrizes(db, platform.now())
    seedPointsOrders(db, platform.now())
  },

  /** What nobody has asked for in time. */
  catchUp({ db, now }) {
    for (const prize of db.wonPrizes)
      if (prize.state === 0 && !prize.address && prize.endDate && prize.endDate < now()) prize.state = 2
  },

  calls: answering({
    async '/sysLuckUserProduct/query'({ form, db, platform, caller }) {
      const no = form.companyNo || form.usrNo
      const own = caller.owns(no) ? prizesOf(db, no).reverse() : []
      const answer = page(own, form)
      for (const { qrCode, id } of answer.rows) if (qrCode) await drawPrizeCode(platform, id)
      return {
        ...answer,
        rows: answer.rows.map(({ checkedBy: _, ...prize }) => ({ ...prize, usrPickupPoint: pointOf(db, prize) })),
      }
    },
    '/sysLuckUserProduct/selectSysLuckUserProduct'({ form, db }) {
      const isShown = ({ no, goodsType, luckId }: StoredPrize) =>
        luckId === form.luckId && goodsType !== 1 && findPerson(db, no)
      const winners = db.wonPrizes.filter(isShown).slice(-12).reverse()
      return done({
        listData: winners.map(({ no, productName }) => ({
          productName,
          usrCraftsman: { usrName: findPerson(db, no)!.usrName },
        })),
      })
    },

    // claims
    '/sysLuckUserProduct/insertAddress'({ form, platform, caller }) {
      const prize = claimable(platform, form.id, caller.owns.bind(caller))
      if (!prize || !form.address) return refuse('领取失败')
      Object.assign(prize, { address: form.address, orderState: '0', postMode: byParcel })
      return done()
    },
    async '/sysLuckUserProduct/updateSysLuckUserProduct'({ form, platform, caller }) {
      const prize = claimable(platform, form.id, caller.owns.bind(caller))
      if (prize?.postMode !== atPoint || !pointOf(platform.db, form)) return refuse('领取失败')
      const qrCode = codeOf(prize.id)
      await drawPrizeCode(platform, prize.id)
      Object.assign(prize, { shopId: form.shopId, qrCode })
      return done({ data: { qrCode } })
    },

    // at the pick-up point
    '/sysLuckUserProduct/querySysLuckUserProduct'({ form, db, caller }) {
      const prize = db.wonPrizes.find(({ id }) => id === form.id)
      const keeper = prize && pointOf(db, prize)?.usrNo
      if (!prize || !keeper) return refuse('没有找到这个奖品')
      if (keeper !== form.usrNo || !caller.owns(keeper)) return refuse('该奖品不在您的自提点领取')
      if (prize.state !== 0) return refuse(prize.state === 1 ? '该奖品已核销' : '该奖品已过期')
      prize.checkedBy = keeper
      const { id, productImage, productName } = prize
      return done({ data: { id, productImage, productName } })
    },
    '/sysLuckUserProduct/updateUserProduct'({ form, db, caller }) {
      const prize = db.wonPrizes.find(({ id }) => id === form.id)
      if (!prize?.checkedBy || !caller.owns(prize.checkedBy) || prize.state !== 0) return refuse('核销失败')
      prize.state = 1
      return done()
    },
  }),
} satisfies Area

export const isToday = (time: number, now: number) => fmtDate(time) === fmtDate(now)
