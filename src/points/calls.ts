import type { Owned, Page, Reply } from '@/core/reply'

type Text = string | null | undefined
type Code = number | string

/** A membership that points buy. */
export interface VipForPoints {
  vipTypeId: string
  vipTypeName: string
  integralImage: string
  integralQty: Code
}

/** One movement of points. */
export interface PointsEntry {
  id?: string
  integral: Code
  /** 5 earned, 0 spent */
  integralType: Code
  integralDate: Code
  remark: string
}

interface PointsQuery {
  companyNo?: string
  craftsmanId?: string
  page: number
  integralType?: 5 | 0 | ''
}

/** What can be won in an activity. */
export interface Prize {
  id: string
  goodsName: string
  goodsImage: string
  /** 1 nothing, 2 goods, 3 and 5 money, 4 an amount such as points, 6 money that is written off */
  goodsType: Code
  /** 1 at a pick-up point, 2 to an address */
  postMode?: Code | null
  price?: Code | null
}

/** The record sysLuckUserProduct. */
export interface WonPrize {
  id: string
  luckId: string
  productName: string
  productImage: string
  goodsType: Code
  postMode?: Code | null
  /** 0 waits, 1 done, 2 expired */
  state: Code
  address?: Text
  /** Of a delivery: "0" ordered, 5 sent; anything else: none was ordered. */
  orderState?: Code | null
  expressName?: Text
  expressNumber?: Text
  /** The pick-up point that was chosen. */
  shopId?: string | null
  usrPickupPoint?: PrizePoint | null
  qrCode?: Text
  endDate?: Code | null
  createDate: Code
  usrCraftsman?: { usrName: string } | null
}

export interface PrizePoint {
  id: string
  shopName: string
  /** Its region. */
  shopCode?: string
  shopAddrs?: string
  lng: Code
  lat: Code
}

interface Winner {
  companyNo?: string
  usrNo?: string
}

interface EnvelopeFigures {
  qty: number
  amt: number
  /** What was taken. */
  remainingQty: number
  remainingPrice: number
}

/** A share that was taken, with the taker's records. */
interface EnvelopeShare extends Owned {
  id?: string
  receiveUsrNo: string
  receiveDate: Code
  amountReceived: Code
}

declare module '@/core/calls' {
  interface Calls {
    // points
    '/usrVipType/selectVipTypeList'(form: { version: 1 | 0 }): Reply<{ listData: VipForPoints[] }>
    '/usrCraftsmanIntegral/query'(
      form: PointsQuery & ({ startDate: string; endDate: string } | { integralDate: string }),
    ): Page<PointsEntry>

    /** The membership of the malls; "F": its gift is still to be claimed. */
    '/usrVip/selectUsrVip'(form: { companyNo?: string; craftsmanId?: string }): Reply<{
      data?: { vipTypeId: string; giveawayState: string } | null
    }>

    // the draw
    /** The activity at a place, or without one. */
    '/sysLuck/selectSysLuck'(form: { lat: number | ''; lon: number | ''; moduleNo: 'app046' }): Reply<{
      data?: { id: string; isNationwide?: Text } | null
    }>
    '/sysLuckProduct/selectSysLuckProduct'(form: { luckId: string }): Reply<{ listData: Prize[] }>
    '/sysLuckUser/selectSysLuckUser'(form: Winner & { moduleNo: 'app046'; luckId: string }): {
      code: Code
      msg?: string
      data?: { luckNum: number } | null
    }
    /** `msg` is the prize, `data` the record of a goods that was won. */
    '/sysLuckUser/queryWheelLottery'(form: Winner & { luckId: string }): Reply<{
      msg: string
      data?: { id: string } | null
    }>
    /** Who has won lately. */
    '/sysLuckUserProduct/selectSysLuckUserProduct'(form: { luckId: string; moduleNo: 'app046' }): Reply<{
      listData: Partial<Pick<WonPrize, 'productName' | 'usrCraftsman'>>[]
    }>

    // won prizes
    '/sysLuckUserProduct/query'(form: Winner & { page: number; expiredState: 2 }): Page<WonPrize>
    '/usrPickupPoint/selectUsrPickupPoint'(form: { luckId: string; lat?: number; lon?: number }): Reply<{
      listData: PrizePoint[]
    }>
    '/sysLuckUserProduct/insertAddress'(form: { address: string; id: string }): Reply
    '/sysLuckUserProduct/updateSysLuckUserProduct'(form: { id: string; shopId: string }): Reply<{
      data: { qrCode: string }
    }>
    '/sysLuckUserProduct/updateUserProduct'(form: { id: string }): Reply

    /** Who has opened an envelope, for its sender. */
    '/usrRedEnvelopeItem/query'(form: { fromUsrId: string; envelopeId: string; page: number }): {
      typeList?: EnvelopeFigures[] | null
      mainPageList?: { records?: EnvelopeShare[] | null } | null
    }
  }
}
