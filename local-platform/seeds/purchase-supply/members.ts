/*
 * Seeds the purchase teams, unpaid orders, applications to join and opened contacts. The contacts
 * come last, because they need the order that pays for them and two demands made just before: one
 * closed, one deleted. Both are handed over separately, since the search through open demands
 * would not find them.
 */
import type { Seed } from '../../platform'
import { findPerson, mouldPath } from '../../records/account/accounts'
import { addUnlock } from '../../records/chain/contacts'
import type { Demand } from '../../records/chain/demands'
import type { Order } from '../../records/orders/order'
import { addMembership, noLeader } from '../../records/purchase-supply/team'
import { book } from '../../records/wallet/booking'
import { day, hour } from '../../times'
import { demands } from '../chain/demands'
import { cardTalk } from '../messaging/cardTalk'
import { prizes } from '../points/prizes'

/** Who is in a team, and for how many days. */
const teams: Record<string, Record<string, number>> = {
  1001: { 1101: 4, 1002: 71, 1201: 92, 1202: 88, 1204: 86, 1205: 83, 1208: 33, 1210: 26 },
  2001: { 2101: 78, 2102: 66, 2104: 37, 2105: 61, 2004: 15 },
}
/** Contacts that they have ordered but not paid for. */
const unpaid = ['1002', '1202', '1202', '2102']

export const purchaseMembers = {
  needs: [cardTalk, demands, prizes],
  seed(db, clock) {
    const now = clock.now()
    // The price is taken from the package itself. Since fields is spread last, a caller can
    // override the defaults, even with undefined.
    const buy = (from: string, packageNo: number, age: number, fields: Partial<Order> = {}) => {
      const { price: amt } = db.contactPackages.find(({ id }) => id === packageNo)!
      const order = { goodsNo: String(packageNo), payType: 1, ...fields }
      return book({ db, now: () => now }, 'userPurchaseOrders', '采购增值服务', { from, amt, age }, order)
    }

    for (const [leader, seats] of Object.entries(teams)) {
      for (const [no, days] of Object.entries(seats)) {
        // Earlier seeds may have put someone in the team already, and a second row would give that
        // member two seats. Any state counts as known.
        const isKnown = db.memberships.some(each => each.parentTypeId === leader && each.memberNo === no)
        if (!isKnown) {
          addMembership(db, {
            parentTypeId: leader,
            memberNo: no,
            state: 2,
            createDate: now - days * day - (Number(no) % 97) * 517_000,
          })
        }
      }
    }
    // Ages run 3, 7, 11 and 15 days. The undefined payType removes the default 1, as nothing has
    // been paid.
    unpaid.forEach((no, index) =>
      buy(no, 6, 3 + index * 4, { sourceNo: '503', state: 0, payType: undefined, payDate: undefined }),
    )

    const apply = (no: string, state: 1 | 2 | 3, age: number, refuseReason?: string) =>
      addMembership(db, { parentTypeId: noLeader, memberNo: no, state, createDate: now - age * day, refuseReason })
    apply('1002', 3, 6, '联系手机无人接听,,请写明熟悉的行业和地区')
    apply('2001', 2, 40)
    apply('2002', 1, 1)

    /** Contacts of the oldest demands that are open, each opened as soon as that was possible. */
    function openContacts(no: string, holdingId: string, start: number, count: number, more: Demand[] = []) {
      // Leaves out demands of 0, 1001 and 2000 to 2009. The six-day limit keeps the opening times
      // in the past: with a start 9 days ago and 6 contacts, the latest is less than 6 days and 6
      // hours after it.
      const isOthers = ({ owner, createDate }: Demand) =>
        !/^(0|1001|200\d)$/.test(owner) && createDate < start + 6 * day
      const others = db.demands.filter(demand => demand.state === 'T' && isOthers(demand))
      // A negative start takes demands from the end of the list. For 12 contacts with 2 extra
      // ones, slice(-10) gives ten, and the extras go in at index 4 and 5, which makes twelve
      // again.
      const chosen = others.slice(more.length - count).toSpliced(4, 0, ...more)
      chosen.forEach(({ id, createDate }, index) =>
        addUnlock(db, { no, demandId: id, holdingId, time: Math.max(createDate, start) + (count - index) * hour }),
      )
    }

    const model = db.demands.at(-2)!
    // Taken before anything is pushed, so the two new demands get ids that no row in db.demands
    // has.
    const lastId = Math.max(...db.demands.map(({ id }) => id))
    const old = { ...model, createDate: now - 16 * day }
    const { craftsmanId, usrName, usrTel } = findPerson(db, '1205')!
    const closed: Demand = {
      ...old,
      id: lastId + 1,
      owner: craftsmanId,
      contactPerson: usrName,
      contactNumber: usrTel,
      materialName: '电极毛坯 石墨 一次400件',
      industryTypeName: `${mouldPath}材料 石墨 石墨`,
      purchaseImage: 'graphite.svg',
      state: 'F',
    }
    const deleted = {
      ...old,
      id: lastId + 2,
      owner: '3009',
      materialName: '二手模架回收 3030以上',
      industryTypeName: `${mouldPath}材料 模具钢 塑胶模具钢`,
      purchaseImage: 'base.svg',
    }
    db.demands.push(closed)
    db.oldDemands.push(deleted)
    // The purchase is an argument, so it is booked before openContacts runs, and its orderId
    // becomes the holding that the contacts are charged to.
    openContacts('1001', buy('1001', 4, 11).orderId, now - 11 * day, 12, [closed, deleted])
    openContacts('2001', buy('2001', 3, 9).orderId, now - 9 * day, 6)
  },
} satisfies Seed
