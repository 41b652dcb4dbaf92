/*
 * Seeds the membership types on sale and which accounts hold one. Types of kind 1 carry packages
 * and a list of rights, types of kind 2 carry a length in days and a gift of points, and both end
 * up in one list. End dates and gifts are kept apart from the types, keyed by account number.
 */
import type { Seed } from '../../platform'
import { platformNo } from '../../records/wallet/ledger'
import type { SoldVipType } from '../../records/wallet/memberships'
import { day } from '../../times'

const operationCentre = '1105'

/**
 * Pictures are numbered from type 21 on: type 22 gets vip-card-1.svg and vip-goods-1.svg. A type
 * without points, such as 24, gets no gift picture, so ids below 21 would name files with negative
 * numbers.
 */
const ofMalls = (
  vipTypeId: number,
  vipTypeName: string,
  price: number,
  days: number,
  integralQty: number,
): SoldVipType => ({
  vipTypeId,
  vipTypeName,
  price,
  days,
  kind: '2',
  images: `vip-card-${vipTypeId - 21}.svg`,
  integralQty,
  integralImage: integralQty ? `vip-goods-${vipTypeId - 21}.svg` : '',
  fromUsrShop: platformNo,
})

const right = (name: string, picture: string) => ({ name, imgUrl: `right-${picture}.svg` })
const ofPlatform = [
  {
    vipTypeId: 11,
    vipTypeName: '标准会员',
    price: 38,
    images: 'vip-card-0.svg',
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
    vipTypeId: 12,
    vipTypeName: '运营中心会员',
    price: 680,
    images: 'vip-card-3.svg',
    fromUsrShop: operationCentre,
    sysVipPackageList: [{ id: 121, setMealUnit: 1, unitNumber: 2, price: 680, remarks: '含上门服务' }],
    usrVipTypeMenuList: [right('专属客服,工作日当天回复', 'headset'), right('优先推荐,同城前列', 'speakerphone')],
  },
]

export const memberships = {
  seed(db, clock) {
    const now = clock.now()
    // Types of the platform get zeros and an empty picture for the fields they don't use, so that
    // both kinds have the same shape.
    db.vipTypes = [
      ...ofPlatform.map(type => ({ ...type, kind: '1' as const, days: 0, integralQty: 0, integralImage: '' })),
      ofMalls(21, '年度会员', 298, 365, 29800),
      ofMalls(22, '季度会员', 98, 120, 9800),
      ofMalls(23, '月度会员', 38, 30, 3800),
      ofMalls(24, '伙伴会员', 0, 0, 0),
    ]
    // An end before now is a membership that has run out: 2002 lost it 12 days ago, and 1002 the
    // other one 9 days ago.
    db.memberUntil = { 1001: now + 210 * day, 2001: now + 106.6 * day, 2002: now - 12 * day }
    db.vipUntil = { 1001: now + 565 * day, 1002: now - 9 * day }
    db.vipGifts = { 1001: { vipTypeId: 21, due: 0 }, 1002: { vipTypeId: 23, due: 1 } }
  },
} satisfies Seed
