/*
 * Checks the local platform as a whole: how it is put together and reset, and whether its seeded
 * world agrees with itself. The checks on seeds gather the records that break a rule and expect an
 * empty list, so a failure shows the culprits. Some first expect that there are records to check,
 * since an empty selection would pass unnoticed.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { chinaCityList } from '@/data/chinaCityList'
import { fmtDate, readTime } from '@/helpers/dates'
import { sumOf } from '@/helpers/money'
import { collectCalls, createPlatform } from './createPlatform'
import { findByNames } from './places'
import { findPerson } from './records/account/accounts'
import { findLesson } from './records/courses/lessons'
import { findGoodsByNo, isGivenIn, reviewsOf, sellerOf } from './records/mall/goods'
import { termsOf } from './records/mall/terms'
import { buyerOf } from './records/orders/order'
import { recordOf } from './records/personal/collected'
import { isVacant } from './records/recruitment/jobs'
import { findVip } from './records/wallet/memberships'
import { seeds } from './seeds/seeds'
import { versions } from './services/versions'
import { day } from './times'
import { seedWorld } from './world'

it('refuses a path that two areas answer', () => {
  const other = { pages: { '/local/version': () => '' } }
  expect(() => collectCalls([versions, other])).toThrow('/local/version is answered twice')
})

it('seeds the same world whatever the order of the seeds', () => {
  // Seeds are dated by the clock, so a fixed one leaves their order as the only difference.
  const clock = { now: () => 1_800_000_000_000 }
  expect(seedWorld(seeds.toReversed(), clock)).toEqual(seedWorld(seeds, clock))
})

it('gives each platform a world of its own, dated by its clock', () => {
  // The spy still passes through when its argument is evaluated, so the clock stops at the real
  // present time.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now())
  const [one, other] = [createPlatform(), createPlatform()]
  // This change must be undone by the reset, or the two worlds would differ below.
  one.db.people[0]!.usrName = '王工'
  one.reset()
  expect(one.db).toEqual(other.db)

  // Date.now() is the stopped time here, so this is exactly one day later.
  clock.mockReturnValue(Date.now() + 86_400_000)
  const tomorrow = createPlatform()
  clock.mockRestore()
  // 86_000_000 is 400 seconds short of a day, which leaves room for small shifts in the seeded
  // dates.
  expect(tomorrow.db.feedback[0]!.feedbackDate).toBeGreaterThan(one.db.feedback[0]!.feedbackDate + 86_000_000)
})

it('offers jobs as long as a demonstration runs', () => {
  const { db, now } = createPlatform()
  const offered = (time: number) => db.jobPosts.filter(post => isVacant(post, time)).length
  // Compares counts, so a post that runs out within 300 days makes the test fail.
  expect(offered(now() + 300 * day)).toBe(offered(now()))
})

it('takes chat connections again after a reset', async () => {
  const platform = createPlatform()
  const hangUp = vi.fn()
  platform.cut(60_000)
  platform.connect(() => {}, hangUp)
  // hangUp is called in a microtask, so the test has to yield once before it looks.
  await Promise.resolve()
  expect(hangUp).toHaveBeenCalledOnce()
  platform.reset()
  platform.connect(() => {}, hangUp)
  await Promise.resolve()
  // Still once in total: the second connection, made after the reset, was not hung up.
  expect(hangUp).toHaveBeenCalledOnce()
})

it('has a poster for each film of a company', () => {
  const { db, files } = createPlatform()
  const films = db.stations.flatMap(({ productVideo }) => productVideo || [])
  expect(films).not.toEqual([])
  // A poster has the name of its film with another ending: a.mp4 needs a.jpg.
  const poster = (film: string) => files.read(`/file/durazad/image/productVideo/${film.replace('mp4', 'jpg')}`)
  expect(films.filter(film => !poster(film))).toEqual([])
})

it('has each picture and document that it names', () => {
  const { db, files } = createPlatform()
  // Searches the whole database as text, so names are found in whatever field or longer text they
  // stand.
  const names = new Set(JSON.stringify(db).match(/[\w-]+\.(svg|png|jpg|mp4|m4a|pdf|docx?)\b/g))
  // Codes are drawn when they are first asked for.
  const missing = [...names].filter(name => !name.startsWith('pickup-') && !files.read(`/file/${name}`))
  expect(missing).toEqual([])
})

it('names everything that it seeds', () => {
  // JSON leaves out undefined fields and writes NaN as null, so what is found here was built into
  // a text, such as a name put together from a missing value. The pattern takes in the text around
  // it to show where it came from.
  expect(JSON.stringify(createPlatform().db).match(/[^"]*\b(undefined|NaN|\[object)[^"]*/g)).toBeNull()
})

it('leads to the persons themselves who want or offer something', () => {
  const { db } = createPlatform()
  const contacts = [
    ...db.demands.map(({ owner, contactPerson }) => [owner, contactPerson]),
    ...db.supplies.map(({ owner, contacts }) => [owner, contacts]),
  ]
  // Owners that are not persons are left out, as a company's contact need not bear its name.
  const ofPersons = contacts.flatMap(([owner, contact]) => {
    const person = findPerson(db, owner!)
    return person ? [[person.usrName, contact]] : []
  })
  expect(ofPersons).not.toEqual([])
  expect(ofPersons.filter(([name, contact]) => name !== contact)).toEqual([])
})

it('has sold everything at the price of so many pieces', () => {
  const { db } = createPlatform()
  const sold = db.orders.filter(line => findGoodsByNo(db, line.goodsNo) && !isGivenIn(line.shopType))
  expect(sold).not.toEqual([])
  // An order is wrong when its price is not among those for its spec, quantity and buyer, and also
  // when no terms are found at all.
  const overcharged = sold.filter(({ goodsNo, goodsSpesc: spec, qty: quantity, isShop, usrNo, price }) => {
    const terms = termsOf(db, findGoodsByNo(db, goodsNo)!, { spec, quantity, isShop, userNo: usrNo })
    return !terms?.prices.includes(Number(price))
  })
  expect(overcharged).toEqual([])
})

it('counts the reviews of each goods, none of which is older than itself or by its seller', () => {
  const { db } = createPlatform()
  const wrong = db.goods.filter(goods => {
    const reviews = reviewsOf(db, goods.goodsNo)
    // A company's reviews may not come from the person behind it either.
    const owner = db.companies.find(({ companyId }) => companyId === goods.companyNo)?.craftsmanId
    const isOwn = reviews.some(({ usrCraftsman, usrCompany }) =>
      [sellerOf(goods), owner].includes(usrCompany?.companyId ?? usrCraftsman?.craftsmanId),
    )
    // Three faults count: a wrong number of reviews, one by the seller, or one dated before the
    // goods.
    return goods.commentnum !== reviews.length || isOwn || reviews.some(({ reDate }) => reDate < goods.createDate)
  })
  expect(wrong.map(({ goodsName }) => goodsName)).toEqual([])
})

it('sells memberships and points at their prices, and gives the points', () => {
  const { db } = createPlatform()
  const kinds = { usrVipTypePlatform: '1', usrVipType: '2' } as const
  const wrong = db.orders.filter(({ sourceName, sourceNo, goodsNo, amt, payDate, ...order }) => {
    if (sourceName in kinds) {
      // A membership that does not exist has the price undefined, which differs from the amount
      // and so counts as wrong.
      return findVip(db, kinds[sourceName as keyof typeof kinds], { sourceNo, goodsNo })?.price !== amt
    }
    // A hundred points for each unit paid: an amount of 5 needs an entry of 500, booked less than
    // a second from the payment.
    const isMeant = ({ no, integral, integralDate }: (typeof db.pointsEntries)[number]) =>
      no === buyerOf(order) && integral === amt * 100 && Math.abs(integralDate - payDate!) < 1000
    return sourceName === 'usrIntegral' && !db.pointsEntries.some(isMeant)
  })
  expect(wrong).toEqual([])
})

it('lets nobody talk about a record, or buy it, before it was published', () => {
  const { db } = createPlatform()
  // Reviews of goods are left out, as a test above compares their dates with those of the goods.
  const { usrShopGoods: _, ...talks } = db.comments
  const dates = ['publishDate', 'createDate', 'createTime']
  const early = Object.entries(talks).flatMap(([kind, comments]) =>
    comments.filter(({ shareId, reDate }) => {
      const record: object = recordOf(db, kind, shareId)!
      // Kinds of records name their date differently; the first of these fields that the record
      // has is taken.
      const [published] = Object.entries(record).flatMap(([field, value]) => (dates.includes(field) ? [value] : []))
      // Written as a negation so that a date that cannot be read, being NaN, counts as wrong too.
      return !(Number(readTime(published)) <= reDate)
    }),
  )
  expect(early).toEqual([])
  // Orders whose sourceNo is no lesson compare with NaN and are passed over.
  const bought = db.courseOrders.filter(order => Number(findLesson(db, order.sourceNo)?.publishDate) > order.orderDate)
  expect(bought).toEqual([])
})

it('knows each region that it names among those that users choose from', () => {
  const { db } = createPlatform()
  // Only the region is taken from longer addresses: 'c d-e' gives 'c d', and an order's 'a,b,c
  // d-e' gives the same from its third part.
  const named = [
    ...db.people.map(({ address }) => address),
    ...db.companies.map(({ cityName }) => cityName),
    ...db.shops.map(({ cityAddr }) => cityAddr),
    ...db.pickupPoints.map(({ shopCode }) => shopCode),
    ...db.towns.map(({ path }) => path),
    ...db.addresses.map(({ address }) => address.split('-')[0]),
    ...db.orders.map(({ address }) => address?.split(',')[2]?.split('-')[0]),
  ]
  // Missing and empty names are dropped, and each region is looked up once.
  const regions = new Set(named.flatMap(name => name || []))
  expect([...regions].filter(name => !findByNames(chinaCityList, name.split(' ')))).toEqual([])
})

it('counts all that was sold of a goods', () => {
  const { db } = createPlatform()
  const paid = (goodsNo: string) => db.orders.filter(line => line.goodsNo === goodsNo && line.payDate)
  // More may have been sold than there are orders for, but never less.
  const wrong = db.goods.filter(goods => Number(goods.salesQty) < sumOf(...paid(goods.goodsNo).map(({ qty }) => qty)))
  expect(wrong.map(({ goodsName }) => goodsName)).toEqual([])
})

it('asks for one invoice an order', () => {
  const asked = createPlatform().db.invoices.map(({ orderNo }) => orderNo)
  // A Set keeps the first of each number in order, so the lists differ as soon as one is repeated.
  expect(asked).toEqual([...new Set(asked)])
})

// Just after midnight and just before it are where counting days by the clock would slip by one.
it.each(['00:01', '12:00', '23:59'])('counts the days of a check-in at %s', time => {
  const clock = vi.spyOn(Date, 'now').mockReturnValue(new Date(`2027-03-01T${time}`).getTime())
  // Restores the clock even when an expectation fails, so that later tests get the real time.
  onTestFinished(() => void clock.mockRestore())
  const { db, now } = createPlatform()
  const checkedIn = (no: string, daysAgo: number) =>
    db.pointsEntries.some(
      entry =>
        entry.no === no &&
        entry.remark === '每日签到' &&
        fmtDate(entry.integralDate) === fmtDate(now() - daysAgo * day),
    )
  for (const [no, { count }] of Object.entries(db.checkIns)) {
    // Looks one day further back than the count: for 3 it expects true, true, true, false, with
    // the first false at index 3. A longer run has no false and gives -1. Today is not looked at.
    const days = Array.from({ length: count + 1 }, (_, at) => checkedIn(no, at + 1))
    expect(days.indexOf(false)).toBe(count)
  }
})
