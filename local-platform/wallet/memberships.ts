import type { VipType } from '@/wallet/calls'
import { accounts, hasAccount } from '../account/accounts'
import { answering, done, refuse, type Area, type Db, type Platform, type Written } from '../platform'
import { platformNo } from './ledger'

/** 1: the platform's membership, 2: that of the malls. */
type Kind = '1' | '2'

interface SoldVipType extends Written<VipType> {
  kind: Kind
  /** Days that it lasts when it has no packages. */
  days: number
  /** What it costs in points, and its picture among the goods; 0 when only money buys it. */
  integralQty: number
  integralImage: string
}

declare module '../platform' {
  interface Db {
    vipTypes: SoldVipType[]
    /** When memberships of the platform end, in milliseconds. */
    memberUntil: Record<string, number>
    /** When memberships of the malls end. */
    vipUntil: Record<string, number>
    /** The newest of these by account, and how many of their gifts are unclaimed. */
    vipGifts: Record<string, { vipTypeId: number | string; due: number }>
  }
}

const day = 86_400_000
/** Days of a package's unit: year, season, month, week, day. */
const units: Record<number, number> = { 1: 365, 2: 120, 3: 30, 4: 7, 5: 1 }
const operationCentre = '1105'

const ofMalls = (
  vipTypeId: number,
  vipTypeName: string,
  price: number,
  days: number,
  integralQty: number,
): SoldVipType => ({
  ...{ vipTypeId, vipTypeName, price, days, kind: '2', images: `vip-card-${vipTypeId - 21}.svg` },
  ...{ integralQty, integralImage: `vip-goods-${vipTypeId - 21}.svg` },
  fromUsrShop: platformNo,
})

const right = (name: string, picture: string) => ({ name, imgUrl: `right-${picture}.svg` })
const ofPlatform = [
  {
    ...{ vipTypeId: 11, vipTypeName: '标准会员', price: 38, images: 'vip-card-0.svg' },
    fromUsrShop: platformNo,
    sysVipPackageList: [
      { id: 111, setMealUnit: 3, unitNumber: 1, price: 38, remarks: '先试一个月' },
      { id: 112, setMealUnit: 2, unitNumber: 1, price: 98, remarks: '每天不到一元' },
      { id: 113, setMealUnit: 1, unitNumber: 1, price: 298, remarks: '最多人选择' },
    ],
    usrVipTypeMenuList: [
      right('添加好友,每月5次', 'user-plus'),
      right('拨打电话,每月10次', 'phone'),
      right('查看访客,不限次数', 'eye'),
      right('会员标识', 'award'),
    ],
  },
  {
    ...{ vipTypeId: 12, vipTypeName: '运营中心会员', price: 680, images: 'vip-card-3.svg' },
    fromUsrShop: operationCentre,
    sysVipPackageList: [{ id: 121, setMealUnit: 1, unitNumber: 2, price: 680, remarks: '含上门服务' }],
    usrVipTypeMenuList: [right('专属客服,工作日当天回复', 'headset'), right('优先推荐,同城前列', 'speakerphone')],
  },
]

/** A type and its package, as an order names them. */
export function findVip(db: Db, kind: Kind, { sourceNo, goodsNo }: { sourceNo?: unknown; goodsNo?: unknown }) {
  const type = db.vipTypes.find(each => each.kind === kind && String(each.vipTypeId) === String(sourceNo))
  const chosen = type?.sysVipPackageList?.find(({ id }) => String(id) === String(goodsNo))
  if (!type || (type.sysVipPackageList && !chosen)) return undefined
  return {
    type,
    payee: type.fromUsrShop,
    price: chosen?.price ?? type.price,
    time: (chosen ? units[Number(chosen.setMealUnit)]! * chosen.unitNumber : type.days) * day,
  }
}

const untilOf = (db: Db, kind: Kind) => (kind === '1' ? db.memberUntil : db.vipUntil)

/** What is left of a running membership isn't lost. */
export function prolong(db: Db, kind: Kind, no: string, now: number, time: number) {
  const until = untilOf(db, kind)
  until[no] = Math.max(now, until[no] ?? 0) + time
}

/** A membership of the malls runs at once, and brings a gift. */
export function giveMembership(
  { db, now }: Pick<Platform, 'db' | 'now'>,
  no: string,
  { vipTypeId, days }: SoldVipType,
) {
  const due = db.vipUntil[no]! > now() ? db.vipGifts[no]!.due : 0
  prolong(db, '2', no, now(), days * day)
  db.members[no] = { ...db.members[no], usrVip: 'T' }
  db.vipGifts[no] = { vipTypeId, due: due + 1 }
}

export const memberships = {
  needs: [accounts],
  seed(db, clock) {
    const now = clock.now()
    db.vipTypes = [
      ...ofPlatform.map(type => ({ ...type, kind: '1' as const, days: 0, integralQty: 0, integralImage: '' })),
      ofMalls(21, '年度会员', 298, 365, 29800),
      ofMalls(22, '季度会员', 98, 120, 9800),
      ofMalls(23, '月度会员', 38, 30, 3800),
      ofMalls(24, '伙伴会员', 0, 0, 0),
    ]
    db.memberUntil = { 1001: now + 210 * day, 2001: now + 95 * day, 2002: now - 12 * day }
    db.vipUntil = { 1001: now + 200 * day, 1002: now - 9 * day }
    db.vipGifts = { 1001: { vipTypeId: 21, due: 0 }, 1002: { vipTypeId: 23, due: 1 } }
  },

  calls: answering({
    '/usrVipType/queryUsrVipType': ({ form, db }) =>
      ['0', '1'].includes(form.version)
        ? done({ listData: db.vipTypes.filter(({ kind }) => kind === form.entityType) })
        : refuse('会员类型有误'),
    '/usrVipType/selectVipTypeList': ({ db }) =>
      done({ listData: db.vipTypes.filter(({ integralQty }) => integralQty).reverse() }),
    '/usrVip/selectUsrVip'({ form, db, platform }) {
      const no = form.companyNo || form.craftsmanId
      if (!hasAccount(db, no)) return refuse('用户不存在')
      if (!(db.vipUntil[no]! > platform.now())) return done()
      const { vipTypeId, due } = db.vipGifts[no]!
      return done({ data: { vipTypeId, giveawayState: due ? 'F' : 'T' } })
    },
    '/usrVip/queryUsrVipState'({ form, db, platform }) {
      const no = form.companyNo || form.craftsmanId
      if (!hasAccount(db, no) || !form.entityType) return refuse('用户不存在', 9)
      const endDate = untilOf(db, form.entityType)[no]
      if (!endDate) return refuse('尚未开通', 2)
      return endDate > platform.now() ? done({ data: { endDate } }) : refuse('会员已过期', 0)
    },
  }),
} satisfies Area
