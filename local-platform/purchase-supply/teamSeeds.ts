/*
 * Fills the database with sample teams, the orders of their members, applications and opened
 * contacts. The inner helpers of seedTeams share its database and one reading of the clock, so
 * that ages in days all count back from the same moment. Contact packages and at least three
 * demands must be there beforehand, since both are looked up without a check.
 */
import type { Demand } from '../chain/demands'
import { addUnlock } from '../chain/packages'
import { addMembership } from '../messaging/cards'
import type { Db, Platform } from '../platform'
import { platformNo } from '../wallet/ledger'
import { book } from '../wallet/ledgerSeeds'
import { giveService } from '../wallet/services'
import { noLeader } from './team'

const day = 86_400_000

/** Who is in a team, for how many days, and what he has paid for since: packages by their numbers, and how long ago. */
type Seat = [no: string, joined: number, ...orders: [packageNo: number, age: number, isUnpaid?: 'unpaid'][]]

/**
 * Keyed by leader. The seat of 1002 reads: joined 71 days ago, ordered package 4 after a week, and
 * package 6 three times since, once unpaid and once today.
 */
const teams: Record<string, Seat[]> = {
  1001: [
    ['1101', 4, [6, 1.4]],
    ['1002', 71, [4, 64], [6, 23.2], [6, 2.3, 'unpaid'], [6, 0]],
    ['1201', 92, [3, 86], [6, 41], [6, 17], [5, 5.2]],
    ['1202', 88, [4, 80], [4, 31], [6, 9.1, 'unpaid']],
    ['1204', 54, [6, 50], [6, 12.3]],
    ['1205', 83, [3, 74], [3, 38], [3, 6.1], [6, 0]],
    ['1208', 33],
    ['1210', 26, [5, 24], [5, 8.4]],
  ],
  2001: [
    ['2101', 78, [3, 70], [3, 33], [4, 2.2]],
    ['2102', 66, [4, 58], [6, 21]],
    ['2104', 61, [3, 60], [6, 11.4], [6, 0]],
    ['2105', 37, [5, 30]],
    ['3010', 15, [6, 13.2, 'unpaid']],
  ],
}

export function seedTeams(db: Db, clock: Pick<Platform, 'now'>) {
  const now = clock.now()
  /** Hours that have passed today, at least: what has just happened is of today, also at night. */
  const justNow = (now - new Date(now).setHours(0, 0, 0, 0)) / day / 3

  // An age of 0 becomes a third of the day so far: at noon that is four hours ago, at half past
  // midnight ten minutes, so the order never slips into yesterday.
  function buy(no: string, packageNo: number, age: number, isUnpaid = false) {
    const { id, price } = db.contactPackages.find(each => each.id === packageNo)!
    const isSingle = packageNo === 6
    const order = book(
      { db, now: () => now },
      'userPurchaseOrders',
      isSingle ? '采购增值服务' : '套餐服务',
      { from: no, to: platformNo, amt: price, age: age || justNow },
      {
        goodsNo: String(id),
        payType: 1,
        ...(isSingle && { sourceNo: String(db.demands[2]!.id) }),
        ...(isUnpaid && { state: 0, payType: undefined, payDate: undefined }),
      },
    )
    // The clock handed over stands at the payment, so the service counts from then and not from
    // the seeding. Unpaid orders have no payDate and get none.
    if (!isUnpaid) giveService({ db, now: () => order.payDate! }, order)
    return order
  }

  for (const [leader, seats] of Object.entries(teams)) {
    for (const [no, joined, ...orders] of seats) {
      // A membership that is there already isn't added twice, but its orders are still booked.
      const isKnown = db.memberships.some(each => each.parentTypeId === leader && each.memberNo === no)
      const createDate = now - joined * day
      if (!isKnown) addMembership(db, { parentTypeId: leader, memberNo: no, state: 2, createDate })
      for (const [packageNo, age, isUnpaid] of orders) buy(no, packageNo, age, isUnpaid !== undefined)
    }
  }

  const apply = (no: string, state: 1 | 2 | 3, age: number, refuseReason?: string) =>
    addMembership(db, { parentTypeId: noLeader, memberNo: no, state, createDate: now - age * day, refuseReason })
  apply('1002', 3, 6, '联系手机无人接听,,请写明熟悉的行业和地区')
  // Accepted, yet no place in a team: isPlace leaves out whatever has noLeader as its parent.
  apply('2001', 2, 40)
  apply('2002', 1, 1)

  /** Contacts of the oldest demands that are open, each opened as soon as that was possible. */
  function openContacts(no: string, holdingId: string, start: number, count: number, more: Demand[] = []) {
    const isOthers = ({ owner, createDate }: Demand) => !/^(0|1001|200\d)$/.test(owner) && createDate < start + 6 * day
    const others = db.demands.filter(demand => demand.state === 'T' && isOthers(demand))
    // A negative start takes from the end of the list: 12 wanted with 2 given is slice(-10), ten
    // open demands and then the two. The count must exceed the number given, as slice(0) would
    // take all.
    const chosen = [...others.slice(more.length - count), ...more]
    chosen.forEach(({ id, createDate }, index) =>
      addUnlock(db, { no, demandId: id, holdingId, time: Math.max(createDate, start) + (index + 1) * 3_600_000 }),
    )
  }

  const model = db.demands.at(-2)!
  // Taken before the push below, so that both new demands get numbers of their own.
  const lastId = Math.max(...db.demands.map(({ id }) => id))
  const old = { ...model, createDate: now - 16 * day }
  const closed: Demand = {
    ...old,
    ...{
      id: lastId + 1,
      owner: '1205',
      materialName: '电极毛坯 石墨 一次400件',
      purchaseImage: 'electrode.svg',
      state: 'F',
    },
  }
  const deleted = {
    ...old,
    ...{ id: lastId + 2, owner: '3009', materialName: '二手模架回收 3030以上', purchaseImage: 'base.svg' },
  }
  db.demands.push(closed)
  db.oldDemands.push(deleted)
  // The order comes first because its number is the holdingId of each unlock; both ages must
  // agree, or contacts would open before the purchase.
  openContacts('1001', buy('1001', 4, 11).orderId, now - 11 * day, 12, [closed, deleted])
  openContacts('2001', buy('2001', 3, 9).orderId, now - 9 * day, 6)
}
