/*
 * Keeps what was won in the draw and takes goods from the claim to the handover. A winner either
 * gives an address, after which shipPrizes assigns a parcel, or picks a pick-up point and gets a
 * code. At the point its keeper first looks the prize up, which marks it as checked, and then
 * redeems it. Both claims go through claimable, so a prize can't take the second way once the
 * first is recorded.
 */
import type { WonPrize } from '@/points/calls'
import { drawCode } from '../codes'
import { accountNo, answering, done, page, refuse, type Area, type Db, type Platform } from '../platform'
import { findPerson, nameOf } from '../records/account/accounts'
import { findPickupPoint } from '../records/shop/pickupPoints'
import { day } from '../times'

interface StoredPrize extends Omit<WonPrize, 'usrPickupPoint' | 'usrCraftsman'> {
  id: string
  /** Who has won it: a person's number or a company's. */
  no: string
  luckId: string
  goodsType: number
  postMode?: number
  /**
   * 0 is open, 1 is redeemed or needed no claim, 2 has run out.
   */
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

const goodsKind = 2
export const atPoint = 1
export const byParcel = 2

export const prizesOf = (db: Db, no: string) => db.wonPrizes.filter(prize => prize.no === no)

/** Goods have to be fetched or sent within a month; the rest is there at once. */
export function addPrize(
  db: Db,
  time: number,
  prize: Pick<StoredPrize, 'no' | 'luckId' | 'productName' | 'productImage' | 'goodsType'> & Partial<StoredPrize>,
) {
  // Goods start open with an end date 30 days on; other kinds start in state 1 without one.
  const isGoods = prize.goodsType === goodsKind
  // The id is the table's length plus one, unique as long as no prize is removed. The given fields
  // are spread last and so override the defaults.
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

const pointOf = (db: Db, { shopId }: Pick<StoredPrize, 'shopId'>) => findPickupPoint(db, shopId ?? '')

/** A goods that its winner may still ask for. */
function claimable({ db, now }: Platform, id: string, isOwn: (no: string) => boolean) {
  const prize = db.wonPrizes.find(each => each.id === id)
  // Goods in state 0 got their end date from addPrize, hence the assertion. A chosen point or an
  // address counts as already claimed.
  const isFree = prize?.state === 0 && !prize.shopId && !prize.address && prize.endDate! > now()
  return isFree && isOwn(prize.no) && prize.goodsType === goodsKind ? prize : undefined
}

const codeFolder = 'dezederur/sysLuckUserProduct/image'
export const pickupCodeOf = (id: string) => `pickup-${id}.svg`

const drawPrizeCode = (platform: Platform, id: string) =>
  drawCode(platform, codeFolder, pickupCodeOf(id), `http://vod/prize?codeType=3&id=${id}`)

/** Won goods that wait for their parcel get it. */
export function shipPrizes({ db }: Platform) {
  // insertAddress sets the text '0'; the number 5 written below no longer matches, so a second run
  // skips these prizes.
  const waiting = db.wonPrizes.filter(({ orderState }) => orderState === '0')
  for (const prize of waiting) {
    // Adds the prize id to a fixed base: id 7 gives SF1430268850007.
    const expressNumber = `SF${1_430_268_850_000 + Number(prize.id)}`
    Object.assign(prize, { orderState: 5, expressName: '顺丰速运', expressNumber })
  }
  return done({ data: waiting.map(({ productName }) => productName) })
}

export const prizes = {
  /** What nobody has asked for in time. */
  catchUp({ db, now }) {
    // An address stops the expiry, but a chosen pick-up point doesn't: those goods must still be
    // fetched in time.
    for (const prize of db.wonPrizes)
      if (prize.state === 0 && !prize.address && prize.endDate && prize.endDate < now()) prize.state = 2
  },

  calls: answering({
    async '/sysLuckUserProduct/query'({ form, db, platform, caller }) {
      const no = accountNo(form)
      // prizesOf returns a fresh array, so reversing it for newest first doesn't disturb the
      // table's order.
      const own = caller.owns(no) ? prizesOf(db, no).reverse() : []
      const answer = page(own, form)
      // Only codes of prizes on this page are drawn, and before the answer that names them goes
      // out.
      for (const { qrCode, id } of answer.rows) if (qrCode) await drawPrizeCode(platform, id)
      // checkedBy is taken out, so the winner's list doesn't carry it.
      return {
        ...answer,
        rows: answer.rows.map(({ checkedBy: _, ...prize }) => ({ ...prize, usrPickupPoint: pointOf(db, prize) })),
      }
    },
    '/sysLuckUserProduct/selectSysLuckUserProduct'({ form, db }) {
      // Leaves out blanks (kind 1) and accounts that aren't found as a person, since the row shows
      // a person's name.
      const isShown = ({ no, goodsType, luckId }: StoredPrize) =>
        luckId === form.luckId && goodsType !== 1 && findPerson(db, no)
      // The table is oldest first: this takes the last twelve and turns them round.
      const winners = db.wonPrizes.filter(isShown).slice(-12).reverse()
      return done({
        listData: winners.map(({ no, productName }) => ({
          productName,
          usrCraftsman: { usrName: nameOf(db, no) },
        })),
      })
    },

    // claims
    '/sysLuckUserProduct/insertAddress'({ form, platform, caller }) {
      // claimable calls the check as a plain function, so it has to be bound to its caller.
      const prize = claimable(platform, form.id, caller.owns.bind(caller))
      if (!prize || !form.address) return refuse('领取失败')
      // The address blocks further claims and expiry, while orderState '0' queues the prize for
      // shipPrizes.
      Object.assign(prize, { address: form.address, orderState: '0', postMode: byParcel })
      return done()
    },
    async '/sysLuckUserProduct/updateSysLuckUserProduct'({ form, platform, caller }) {
      const prize = claimable(platform, form.id, caller.owns.bind(caller))
      // Also refuses when claimable found nothing, as undefined isn't atPoint. Goods of the
      // nationwide activity are sent by parcel and fail here.
      if (prize?.postMode !== atPoint || !pointOf(platform.db, form)) return refuse('领取失败')
      const qrCode = pickupCodeOf(prize.id)
      await drawPrizeCode(platform, prize.id)
      Object.assign(prize, { shopId: form.shopId, qrCode })
      return done({ data: { qrCode } })
    },

    // at the pick-up point
    '/sysLuckUserProduct/querySysLuckUserProduct'({ form, db, caller }) {
      const prize = db.wonPrizes.find(({ id }) => id === form.id)
      // Undefined until the winner has chosen a point, so such a prize is reported as not found.
      const keeper = prize && pointOf(db, prize)?.usrNo
      if (!prize || !keeper) return refuse('没有找到这个奖品')
      if (keeper !== form.usrNo || !caller.owns(keeper)) return refuse('该奖品不在您的自提点领取')
      if (prize.state !== 0) return refuse(prize.state === 1 ? '该奖品已核销' : '该奖品已过期')
      // updateUserProduct relies on this mark and refuses a prize that wasn't looked up here
      // first.
      prize.checkedBy = keeper
      const { id, productImage, productName } = prize
      return done({ data: { id, productImage, productName } })
    },
    '/sysLuckUserProduct/updateUserProduct'({ form, db, caller }) {
      const prize = db.wonPrizes.find(({ id }) => id === form.id)
      // The caller must own the account that did the lookup; state 1, set below, makes a second
      // redemption fail.
      if (!prize?.checkedBy || !caller.owns(prize.checkedBy) || prize.state !== 0) return refuse('核销失败')
      prize.state = 1
      return done()
    },
  }),
} satisfies Area
