/*
 * Records who brought in whom, then books past purchases of memberships and contact packages. The
 * parents are set first, so they are in place when the purchases are handled. Both kinds of
 * purchase are brought into one shape, merged and sorted by time, and booked one by one with a
 * clock that stands at the time of purchase. What follows the booking depends on the buyer:
 * bookShares for demo accounts, giveService for others.
 */
import { roles } from '../../demo'
import type { Seed } from '../../platform'
import { findCompany, findPerson } from '../../records/account/accounts'
import type { Order } from '../../records/orders/order'
import { giveService } from '../../records/payments/services'
import { bookShares } from '../../records/purchase-supply/shares'
import { isTeamPlace } from '../../records/purchase-supply/team'
import { book } from '../../records/wallet/booking'
import { platformNo } from '../../records/wallet/ledger'
import { findVip } from '../../records/wallet/memberships'
import { day, unitDays } from '../../times'
import { accounts } from '../account/accounts'
import { demands } from '../chain/demands'
import { cardTalk } from '../messaging/cardTalk'
import { strangers } from '../messaging/strangers'
import { prizes } from '../points/prizes'
import { bills } from '../wallet/bills'
import { memberships } from '../wallet/memberships'
import { purchaseMembers } from './members'

/** Who has brought in whom. */
const persons: Record<string, string[]> = {
  1001: ['1201', '1304', '1205', '1203', '1206', '1002', '1202', '1209', '1301', '1210', '1207', '1211'],
  1201: ['1306', '1309', '1313', '1314', '1319'],
  1205: ['1303', '1320', '1325'],
  1002: ['1302', '1312', '1318'],
  1304: ['1316', '1322'],
}
/**
 * Chains may have several steps: 2001 brought in 2301, who brought in 2302. A number belongs in
 * one list only, since a second mention would overwrite the parent.
 */
const companies: Record<string, string[]> = {
  2001: ['2301', '2308', '2303', '2313', '2310', '2305', '2315'],
  2301: ['2302', '2311'],
  2308: ['2309'],
  2313: ['2312', '2314', '2304'],
}

/** Memberships that they have bought: in the malls, and on the platform by package; 0 days ago is today. */
const bought: [buyer: string, type: number, packageNo: number | '', ...daysAgo: number[]][] = [
  ['1201', 21, '', 74],
  ['1202', 22, '', 25],
  ['1203', 23, '', 63, 33, 0],
  ['1205', 21, '', 41],
  ['1206', 21, '', 12],
  ['1210', 22, '', 88],
  ['1301', 23, '', 2],
  ['1304', 21, '', 0],
  ['1002', 23, '', 39],
  ['1306', 21, '', 19],
  ['1309', 23, '', 0],
  ['1313', 22, '', 56],
  ['1303', 21, '', 33],
  ['1320', 23, '', 5],
  ['1316', 21, '', 70],
  ['1302', 22, '', 8],

  ['1201', 11, 113, 66],
  ['1202', 11, 111, 48, 18],
  ['1205', 11, 113, 28],
  ['1206', 11, 112, 9],
  ['1207', 11, 112, 80],
  ['1304', 11, 111, 0],
  ['1306', 11, 112, 22],
  ['1314', 11, 113, 51],
  ['1303', 11, 111, 0],
  ['1318', 11, 111, 13],

  ['2301', 11, 113, 58],
  ['2303', 11, 112, 36],
  ['2305', 11, 111, 6],
  ['2308', 11, 113, 0],
  ['2310', 11, 111, 40, 10],
  ['2313', 12, 121, 17],
  ['2302', 11, 113, 27],
  ['2309', 11, 112, 3],
  ['2311', 11, 111, 0],
  ['2314', 11, 112, 77],
]

/** Contacts and packages that the members of purchase teams have bought, a line each in turn: how many days ago. */
const contacts: Record<number, number[]>[] = [
  { 4: [71, 3], 3: [24] },
  { 4: [52], 6: [33, 12], 5: [0] },
  { 3: [81, 38], 4: [11], 6: [1] },
  { 5: [61, 9], 3: [47], 4: [28, 0] },
  { 2: [84], 6: [20, 6] },
  { 3: [75, 44, 13], 4: [2], 6: [0] },
  { 5: [30], 6: [16] },
  { 4: [45, 22], 5: [14, 1] },
]

/** Demo accounts keep what they have: nothing that they once bought still runs. */
const demoAccounts = new Set(Object.values(roles).flatMap(role => Object.values(role)))

export const referrals = {
  needs: [accounts, strangers, memberships, demands, cardTalk, bills, prizes, purchaseMembers],
  seed(db, clock) {
    for (const [parent, brought] of Object.entries(persons))
      for (const no of brought) findPerson(db, no)!.parentCraftsmanId = parent
    for (const [parent, brought] of Object.entries(companies))
      for (const no of brought) findCompany(db, no)!.parentCompanyId = parent

    const now = clock.now()
    // Midnight in the local time zone of the machine, in milliseconds.
    const morning = new Date(now).setHours(0, 0, 0, 0)
    let paid = 0
    /** At working hours; today there were some already. */
    function timeOf(daysAgo: number) {
      // Steps of 0.37 without the whole part, so 0.37, 0.74, 0.11 and so on: times look scattered
      // yet come out the same for the same clock and data. The counter is shared, so an added
      // purchase moves the times of those after it.
      const part = (++paid * 0.37) % 1
      // Past days get a time between 0.35 and 0.75 of the day, which is 8:24 to 18:00; part 0.37
      // gives 0.498, about 11:57. For today the time is counted back from now by less than 60
      // percent of the hours gone since midnight, so it is never in the future.
      return daysAgo ? morning - daysAgo * day + (0.35 + part * 0.4) * day : now - (now - morning) * part * 0.6
    }

    interface Paid {
      time: number
      from: string
      to: string
      amt: number
      sourceName: string
      name: string
      fields: Partial<Order>
    }
    // One line of the table gives as many purchases as it has ages. Inside seed this name hides
    // the imported seed memberships.
    const memberships = bought.flatMap(([from, sourceNo, goodsNo, ...ages]) => {
      // Types below 20 are the platform's own packages, the others belong to the malls; the kind
      // decides the lookup and the names on the booking.
      const kind = sourceNo < 20 ? '1' : '2'
      const { payee: to, price: amt } = findVip(db, kind, { sourceNo, goodsNo })!
      const [sourceName, name] = kind === '1' ? ['usrVipTypePlatform', '会员开通'] : ['usrVipType', 'VIP开通']
      const fields = { sourceNo: String(sourceNo), goodsNo: String(goodsNo) }
      return ages.map((age): Paid => ({ time: timeOf(age), from, to: to!, amt, sourceName, name, fields }))
    })
    // Team places take the lines of contacts in turn: with eight lines, the ninth place starts
    // again at the first.
    const packages = db.memberships.filter(isTeamPlace).flatMap(({ memberNo: from, createDate }, index) =>
      Object.entries(contacts[index % contacts.length]!).flatMap(([goodsNo, ages]) => {
        const { price: amt, setMealUnit } = db.contactPackages.find(({ id }) => String(id) === goodsNo)!
        // Drops purchases from before the member joined: one who came 4 days ago keeps 3 out of
        // 71, 3 and 24. For a demo account the age must also exceed the length of the package's
        // unit, so with a unit of 30 days 24 is dropped and 33 stays.
        const mayBe = (age: number) =>
          now - age * day >= createDate && !(demoAccounts.has(from) && age <= unitDays[setMealUnit]!)
        const bought = { sourceName: 'userPurchaseOrders', name: '采购增值服务', fields: { goodsNo } }
        return ages.filter(mayBe).map((age): Paid => ({ time: timeOf(age), from, to: platformNo, amt, ...bought }))
      }),
    )

    // Sorted over both kinds together, so that a later purchase is handled after the results of
    // earlier ones are in the database.
    for (const { time, from, to, amt, sourceName, name, fields } of [...memberships, ...packages].toSorted(
      (one, other) => one.time - other.time,
    )) {
      // The clock is set to the purchase time, and age is 0 below because the time is already the
      // past one; an age here would count it twice.
      const then = { db, now: () => time }
      const order = book(then, sourceName, name, { from, to, amt, age: 0 }, { payType: 1, ...fields })
      if (demoAccounts.has(from)) bookShares(then, order)
      else giveService(then, order)
    }
  },
} satisfies Seed
