/*
 * Turns goods and memberships into one kind of tile for the points mall, and a membership's tile
 * on into an order draft. A goods tile keeps the two numbers its detail page is opened with, while
 * a membership tile keeps the whole record, from which `vipDraft` fills the order.
 */
import type { App } from '@/core/app'
import { firstPicture } from '@/helpers/storedFiles'
import type { OrderDraft } from '@/mall/draft'
import type { GoodsRecord } from '@/mall/goodsItem'
import type { VipForPoints } from './calls'

type Amount = string | number | null

/** What the points mall offers: a goods, or a membership. */
export interface PointsTile {
  /**
   * The prefix keeps the two kinds apart: membership 23 becomes "vip23" and cannot clash with
   * goods 23.
   */
  key: string
  picture: string
  name: string
  /**
   * Passed on as received, be it text, number or null; `vipDraft` converts its own with `Number`.
   */
  points?: Amount
  cash?: Amount
  goods?: { id: string; goodsNo: string }
  vip?: { picture: string; type: VipForPoints }
}

export const goodsTile = ({ _const }: App, goods: GoodsRecord): PointsTile => ({
  key: String(goods.id),
  picture: firstPicture(_const.img_url_149, goods.goodsImage),
  name: goods.goodsName,
  points: goods.integralQty,
  cash: goods.price,
  goods: { id: String(goods.id), goodsNo: goods.goodsNo },
})

export function vipTile({ _const }: App, type: VipForPoints): PointsTile {
  // Joined without a separator.
  const picture = _const.img_url_111 + type.integralImage
  const { vipTypeName: name, integralQty: points } = type
  return { key: `vip${type.vipTypeId}`, picture, name, points, vip: { picture, type } }
}

/** One membership, on its way to the order. */
export const vipDraft = ({ picture, type }: NonNullable<PointsTile['vip']>): OrderDraft => ({
  shopName: '积分商城',
  saleType: 1,
  isShop: 5,
  isType: 0,
  goodsUser: '0',
  shopType: '11',
  goodsNo: type.vipTypeId,
  gType: 'vip',
  goods: [
    {
      gImg: picture,
      gName: type.vipTypeName,
      gSpec: '标准规格',
      gCount: 1,
      gPrice: 0,
      integral: Number(type.integralQty),
    },
  ],
})
