import type { Page, Reply } from '@/core/reply'
import type { Owned } from '@/services/party'

type Text = string | null | undefined
type Code = number | string

/** A membership that points buy. */
export interface VipForPoints {
  vipTypeId: Code
  vipTypeName: string
  integralImage: string
  integralQty: Code
}

/** One movement of points. */
export interface PointsEntry {
  id?: Code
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
  id: Code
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
  id: Code
  luckId: Code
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
  shopId?: Code | null
  usrPickupPoint?: PrizePoint | null
  qrCode?: Text
  endDate?: Code | null
  createDate: Code
  usrCraftsman?: { usrName: string } | null
}

export interface PrizePoint {
  id: Code
  shopName: string
  /** Its region. */
  shopCode: string
  shopAddrs: string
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
  id?: Code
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
      data?: { vipTypeId: Code; giveawayState: string } | null
    }>

    // the draw
    /** The activity at a place, or without one. */
    '/sysLuck/selectSysLuck'(form: { lat: number | ''; lon: number | ''; moduleNo: 'app046' }): Reply<{
      data?: { id: Code; isNationwide?: Text } | null
    }>
    '/sysLuckProduct/selectSysLuckProduct'(form: { luckId: Code }): Reply<{ listData: Prize[] }>
    '/sysLuckUser/selectSysLuckUser'(form: Winner & { moduleNo: 'app046'; luckId: Code }): {
      code: Code
      msg?: string
      data?: { luckNum: number } | null
    }
    /** `msg` is the prize, `data` the record of a goods that was won. */
    '/sysLuckUser/queryWheelLottery'(form: Winner & { luckId: Code }): Reply<{
      msg: string
      data?: { id: Code } | null
    }>
    /** Who has won lately. */
    '/sysLuckUserProduct/selectSysLuckUserProduct'(form: { luckId: Code; moduleNo: 'app046' }): Reply<{
      listData: Pick<WonPrize, 'productName' | 'usrCraftsman'>[]
    }>

    // won prizes
    '/sysLuckUserProduct/query'(form: Winner & { page: number; expiredState: 2 }): Page<WonPrize>
    '/usrPickupPoint/selectUsrPickupPoint'(form: { luckId: Code; lat?: number; lon?: number }): Reply<{
      listData: PrizePoint[]
    }>
    '/sysLuckUserProduct/insertAddress'(form: { address: string; id: Code }): Reply
    '/sysLuckUserProduct/updateSysLuckUserProduct'(form: { id: Code; shopId: Code }): Reply<{
      data: { qrCode: string }
    }>
    '/sysLuckUserProduct/updateUserProduct'(form: { id: Code }): Reply

    /** Who has opened an envelope, for its sender. */
    '/usrRedEnvelopeItem/query'(form: { fromUsrId: string; envelopeId: string; page: number }): {
      typeList?: EnvelopeFigures[] | null
      mainPageList?: { records?: EnvelopeShare[] | null } | null
    }
  }
}
