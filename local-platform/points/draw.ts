/*
 * Runs the daily prize wheel: tells the client which activity applies, what its prizes are and how
 * many draws remain, then carries out a draw. The activity id chosen from the position comes back
 * as luckId in later calls, where it sets the prize ids, the delivery of goods and the pick-up
 * points on offer. Draws have no counter; the day's stored prizes are counted instead, so even a
 * blank must be stored.
 */
import { fmtDate } from '@/helpers/dates'
import type { Prize } from '@/points/calls'
import { prizeText } from '@/points/prizes'
import { accountNo, answering, done, refuse, type Area, type Db, type Platform } from '../platform'
import { hasAccount } from '../records/account/accounts'
import { firstTown } from '../records/mall/towns'
import { bookPoints } from '../records/points/entries'
import { pickupPointsIn } from '../records/shop/pickupPoints'
import { book } from '../records/wallet/booking'
import { platformNo } from '../records/wallet/ledger'
import { addPrize, prizesOf } from './prizes'

const drawsADay = 3
/** In degrees around the first town. */
const region = 0.6
const nationwide = '1'
const regional = '2'

/** Clockwise from the top left; `chance` is one in a hundred draws. */
const wheel: { prize: Omit<Prize, 'id'> & { goodsType: number }; chance: number }[] = [
  { prize: { goodsName: '数显卡尺', goodsImage: 'caliper', goodsType: 2, postMode: 1 }, chance: 3 },
  { prize: { goodsName: '红包', goodsImage: 'envelope', goodsType: 3, price: 5 }, chance: 18 },
  { prize: { goodsName: '保温杯', goodsImage: 'flask', goodsType: 2, postMode: 1 }, chance: 5 },
  { prize: { goodsName: '积分', goodsImage: 'coins', goodsType: 4, price: 100 }, chance: 30 },
  { prize: { goodsName: '工具箱', goodsImage: 'toolbox', goodsType: 2, postMode: 2 }, chance: 4 },
  { prize: { goodsName: '谢谢参与', goodsImage: 'nut', goodsType: 1 }, chance: 22 },
  { prize: { goodsName: '代金券', goodsImage: 'voucher', goodsType: 6, price: 50 }, chance: 10 },
  { prize: { goodsName: '话费', goodsImage: 'phone', goodsType: 5, price: 30 }, chance: 8 },
]

/** The prizes of an activity; a nationwide one sends all goods. */
const prizesIn = (luckId: string) =>
  wheel.map(({ prize }, at) => ({
    ...prize,
    id: Number(luckId) * 100 + at + 1,
    goodsImage: `prize-${prize.goodsImage}.svg`,
    ...(prize.goodsType === 2 && luckId === nationwide && { postMode: 2 }),
  }))

/**
 * A prize counts as today's when its formatted date equals that of now: one stored today leaves 3
 * - 1 = 2 draws.
 */
function drawsLeft({ db, now }: Platform, no: string) {
  const drawn = prizesOf(db, no).filter(({ createDate }) => fmtDate(createDate) === fmtDate(now())).length
  return Math.max(0, drawsADay - drawn)
}

/** The first one of a day wins a goods, each time another. */
function spin(db: Db, no: string, isFirst: boolean) {
  // Goods stand at 0, 2 and 4 on the wheel; someone with four goods already gets entry 4 % 3 = 1,
  // which is position 2.
  if (isFirst) {
    const goods = wheel.flatMap(({ prize }, at) => (prize.goodsType === 2 ? [at] : []))
    return goods[prizesOf(db, no).filter(({ goodsType }) => goodsType === 2).length % goods.length]!
  }
  // Takes the chances off the roll until it drops below zero: a roll of 20 leaves 17, then -1, so
  // position 1 wins. The chances must add up to 100, or the first field takes the rest through
  // Math.max.
  let chance = Math.random() * 100
  const won = wheel.findIndex(each => (chance -= each.chance) < 0)
  return Math.max(0, won)
}

export const draw = {
  calls: answering({
    '/sysLuck/selectSysLuck'({ form, db }) {
      const town = firstTown(db)
      // The empty text is ruled out first, since + would turn it into latitude 0.
      const isNear = form.lat !== '' && Math.hypot(town.lat - +form.lat, town.lng - +form.lon) < region
      return done({ data: isNear ? { id: regional, isNationwide: 'F' } : { id: nationwide, isNationwide: 'T' } })
    },
    '/sysLuckProduct/selectSysLuckProduct': ({ form }) => done({ listData: prizesIn(form.luckId) }),
    '/sysLuckUser/selectSysLuckUser'({ form, db, platform }) {
      const no = accountNo(form)
      return hasAccount(db, no) ? done({ data: { luckNum: drawsLeft(platform, no) } }) : refuse('用户不存在')
    },
    '/sysLuckUser/queryWheelLottery'({ form, db, platform, caller }) {
      const no = accountNo(form)
      // For somebody else's account this is 0, so the refusal is that of a used-up day.
      const left = caller.owns(no) ? drawsLeft(platform, no) : 0
      if (!left) return refuse('今日抽奖次数已用完')
      // A full allowance means nothing drawn today. prizesIn keeps the wheel's order, so the
      // position from spin fits it.
      const prize = prizesIn(form.luckId)[spin(db, no, left === drawsADay)]!
      const { goodsType, goodsImage, postMode } = prize
      // Must follow drawsLeft and spin, which both read the stored prizes.
      const won = addPrize(db, platform.now(), {
        no,
        luckId: form.luckId,
        productName: prizeText(prize),
        goodsType,
        productImage: goodsImage.replace('prize', 'reward'),
        ...(postMode && { postMode: Number(postMode) }),
      })
      // NaN for prizes without a price; the two kinds booked below have one.
      const amt = Number(prize.price)
      if (goodsType === 3)
        book(platform, 'sysLuck', '中奖红包', { from: platformNo, to: no, amt, age: 0 }, { state: 55 })
      if (goodsType === 4) bookPoints(db, no, amt, '抽奖获得积分', platform.now())
      // The message names the field of the wheel, such as 205 for the fifth in activity 2; the
      // data names the stored prize, for claiming goods.
      return done({ msg: String(prize.id), data: goodsType === 2 ? { id: won.id } : null })
    },
    '/usrPickupPoint/selectUsrPickupPoint'({ form, db }) {
      if (form.luckId !== regional) return done({ listData: [] })
      const listData = pickupPointsIn(db, firstTown(db).path, 'T')
      return done({ listData })
    },
  }),
} satisfies Area
