/*
 * Checks through platform calls who may open, buy and see lessons, mostly as one learner. Each
 * test starts on a new platform, so orders, holdings and edits from one do not reach the next. ask
 * sends a call as the learner, buy orders and pays in one go, and the tests then read the answers
 * or change records in db directly to reach states such as an expired holding.
 */
import { beforeEach, expect, it } from 'vitest'
import type { FormOf, Path } from '@/core/calls'
import { fmtDate } from '@/helpers/dates'
import { sessionOf } from '../account/session'
import { createPlatform } from '../createPlatform'
import type { Platform } from '../platform'
import { giveCard } from '../records/courses/holdings'
import type { Lesson } from '../records/courses/lessons'
import { day } from '../times'

const learner = '1003'
let platform: Platform

/**
 * Values are turned into text because the platform takes a form as pairs of strings. The cast to
 * never lets each test read the answer as whatever shape it expects, with no check by the
 * compiler.
 */
async function ask<P extends Path>(path: P, form: FormOf<P>) {
  const entries = Object.entries(form).map(([name, value]): [string, string] => [name, String(value)])
  return (await platform.call(path, entries, { session: sessionOf(platform.db, learner) })).body as never
}

/**
 * The ! hides a missing lesson from the compiler, so a renamed one shows up as a TypeError in the
 * test and not as a failed expectation.
 */
const lessonNamed = (name: string) => platform.db.lessons.find(({ courseName }) => courseName === name)!
const pair = { companyNo: '', craftsmanId: learner }
const opens = (buyState: 'T' | 'F', courseId: string) =>
  ask('/zrClassVip/queryZrClasVipState', { ...pair, buyState, courseId })

/**
 * Returns whether an order was accepted. A refusal carries no order number, so the payment step is
 * skipped and the result is false.
 */
async function buy(sourceName: 'zrClassCourse' | 'zrClassVip', sourceNo: string, owner: string, price: string) {
  const answer = await ask('/usrCollegeOrder/insert', {
    userNo: learner,
    fromUsrNo: owner,
    fromUsrType: 0,
    sourceName,
    sourceNo,
    collegeNo: sourceNo,
    collegeName: '课程',
    qty: 1,
    orderType: 0,
    amt: price,
  })
  const { data: out_trade_no } = answer as { data: string }
  // The order only counts as paid after this second call, which reports the trade as successful
  // under the number that the insert call returned.
  if (out_trade_no)
    await platform.call('/zarnpay/returnurl', [
      ['out_trade_no', out_trade_no],
      ['trade_status', 'TRADE_SUCCESS'],
    ])
  return Boolean(out_trade_no)
}

beforeEach(() => {
  platform = createPlatform()
})

// The learner is 1003 and asks about accounts 2003 and 1001. The answers are expected to be empty
// rather than refusals.
it('tells of an application to teach, of cards and packages only to whom they belong', async () => {
  const asked = { craftsmanId: '1001', page: 1 } as const
  const { data } = await ask('/zrClassCertification/selectZrClassCertification', { companyNo: '2003' })
  const { rows: cards } = await ask('/zrClassRights/queryMsgForPageApp', { ...asked, conductState: 1 })
  const { rows: packages } = await ask('/zrClassVipItem/selectClassVipItemPage', { ...asked, vipType: 1 })
  expect([data, cards, packages]).toEqual([null, [], []])
})

// Both directions are tried, with 1001 once as the one followed and once as the follower. The
// check is for missing rows, as an empty list would still pass for an answer.
it.each([{ craftsmanId: '1001' }, { fansNo: '1001', userState: 0 }] as const)(
  'tells nobody whom others follow, or who follows them: %j',
  async whose => {
    expect(await ask('/zrClassFans/queryMsgForPageApp', { ...whose, page: 1 })).not.toHaveProperty('rows')
  },
)

it('opens as many lessons with a package as it has uses, each for good', async () => {
  const { id, price, number } = platform.db.coursePackages.find(({ owner }) => owner === '1302')!
  expect(await buy('zrClassVip', id, '1302', price)).toBe(true)
  const priced = platform.db.lessons.filter(lesson => lesson.owner === '1302' && Number(lesson.price) > 0)
  const answers: unknown[] = []
  // One lesson more than the package has uses is tried, one after another, since each answer
  // depends on the uses left. With three uses the fourth lesson gets false.
  for (const { courseId } of priced.slice(0, number + 1)) answers.push(await opens('T', courseId))
  expect(answers).toEqual([true, true, true, false])
  // The first lesson is asked for again with no use left, which works because it is already noted
  // as opened.
  expect(await opens('T', priced[0]!.courseId)).toBe(true)
  const { rows: bought } = await ask('/zrClassCourse/queryMsgBoughtForPage', { craftsmanId: learner, page: 1 })
  expect(bought).toHaveLength(number)
  // An endDate of 0 lies in the past, so the package has run out. The lesson it opened stays open,
  // and the one it never opened stays shut.
  platform.db.holdings[0]!.endDate = 0
  expect([await opens('F', priced[1]!.courseId), await opens('F', priced[3]!.courseId)]).toEqual([true, false])
})

it('sells a lesson at its own price, and opens all of a directory that was paid', async () => {
  const { courseId, seriesId, owner } = lessonNamed('型腔刀路怎么排')
  const series = platform.db.series.find(each => each.seriesId === seriesId)!
  // The offered 0.01 differs from the price in the record, so the insert call refuses and no order
  // number comes back.
  expect(await buy('zrClassCourse', courseId, owner, '0.01')).toBe(false)
  const locked = async () => {
    const { data } = await ask('/zrClassSeries/selectZrClassSeriesClass', { usrNo: learner, seriesId })
    return (data as { zrClassCourseList: { buyState: string }[] }).zrClassCourseList.filter(
      each => each.buyState !== 'T',
    )
  }
  expect(await locked()).toHaveLength(3)
  // Here the number of the directory is the sourceNo, so offerOf finds a directory and a single
  // payment opens the three lessons that were locked.
  await buy('zrClassCourse', seriesId, owner, series.price)
  expect(await locked()).toHaveLength(0)
})

it('leaves a lesson to those who have paid its directory when the teacher moves it, also one that came later', async () => {
  const { db } = platform
  const lesson = lessonNamed('型腔刀路怎么排')
  const { courseId, courseName, owner, price, seriesId } = lesson
  // The lesson is outside the directory while the learner pays and is put in afterwards, which
  // makes it the one that came later.
  lesson.seriesId = ''
  await buy('zrClassCourse', seriesId, owner, db.series.find(each => each.seriesId === seriesId)!.price)
  lesson.seriesId = seriesId
  db.passwords[owner] = '123456'
  // No seriesId is sent, and that is what takes the lesson out of its directory when the teacher
  // saves it.
  const moved = { craftsmanId: owner, courseId, courseName, price }
  await platform.call('/zrClassCourse/insertZrClassCourseApp', Object.entries(moved), { session: sessionOf(db, owner) })
  expect(lesson.seriesId).toBe('')
  const form = { userNo: learner, sourceName: 'zrClassCourse', sourceNo: courseId } as const
  expect(await ask('/usrCollegeOrder/selectUsrCollegeOrderSeries', form)).toMatchObject({ data: { state: 5 } })
  // The learner's right has to outlive the move, so a second purchase must be refused as already
  // paid.
  expect(await buy('zrClassCourse', courseId, owner, price)).toBe(false)
})

it('offers no lesson of a directory that waits for its review, but leaves it to whoever has paid for it', async () => {
  const { courseId, seriesId, owner, price } = lessonNamed('型腔刀路怎么排')
  const isListed = async () => {
    const { data } = await ask('/zrClassSeries/selectZrClassSeriesClass', { usrNo: learner, seriesId })
    // Searching the whole answer as text finds the name wherever it stands, without relying on the
    // shape of the data.
    return JSON.stringify(data).includes('型腔刀路怎么排')
  }
  const seen = [await isListed()]
  lessonNamed('型腔刀路怎么排').auditState = 0
  seen.push(await isListed())
  // The order must go through although the lesson is no longer listed, because only the purchase
  // brings it back for this learner.
  await buy('zrClassCourse', courseId, owner, price)
  expect([...seen, await isListed()]).toEqual([true, false, true])
})

// Each row holds the useSetType, a function that builds the scope from the first lesson, and
// whether the card opens the first and the other lesson. The scope is a function because the
// numbers exist only once beforeEach has made the platform.
it.each([
  [1, () => [], [true, true]],
  [
    2,
    ({ seriesId, chapteId }) => [{ seriesId: Number(seriesId), chapteId: [{ chapteId: Number(chapteId) }] }],
    [true, false],
  ],
  [
    2,
    lesson => {
      // Naming all chapters of a directory has to mean the directory itself. So the first lesson
      // loses its chapter and the other gets one that the card never named, and both must still
      // open.
      const { chapters } = platform.db.series.find(({ seriesId }) => seriesId === lesson.seriesId)!
      lesson.chapteId = ''
      lessonNamed('行位与斜导柱').chapteId = 'added later'
      return [{ seriesId: Number(lesson.seriesId), chapteId: chapters.map(({ id }) => ({ chapteId: Number(id) })) }]
    },
    [true, true],
  ],
  [4, ({ courseId }) => [{ courseId: Number(courseId) }], [true, false]],
] satisfies [number, (lesson: Lesson) => unknown, boolean[]][])(
  'opens with a card what it is for: %j',
  async (useSetType, scopeOf, expected) => {
    const [first, other] = [lessonNamed('分型面怎么定 十二例'), lessonNamed('行位与斜导柱')]
    const card = {
      craftsmanId: '1302',
      useSetType,
      validType: 2,
      rightsName: '体验卡',
      rightsJson: JSON.stringify(scopeOf(first)),
    }
    platform.db.passwords['1302'] = '123456'
    const entries = Object.entries(card).map(([name, value]): [string, string] => [name, String(value)])
    await platform.call('/zrClassRights/insertZrClassRights', entries, { session: sessionOf(platform.db, '1302') })
    const made = platform.db.rightsCards.at(-1)!
    // The card is set to 'T' by hand before it is given out. Giving it a second time to the same
    // learner must fail.
    made.state = 'T'
    expect([giveCard(platform, learner, made.id), giveCard(platform, learner, made.id)]).toEqual([true, false])
    const check = ({ courseId }: typeof first) => ask('/zrClassRights/queryZrClassRights', { ...pair, courseId })
    expect([await check(first), await check(other)]).toEqual(expected)
    // The end is exclusive, so a holding that ends at this very moment is already over.
    platform.db.holdings[0]!.endDate = platform.now()
    expect(await check(first)).toBe(false)
  },
)

it('shows a teacher that a card for a whole directory opens also the chapters that have come since', async () => {
  const { db } = platform
  const { seriesId, owner, chapters } = db.series.find(series => series.chapters.length > 1)!
  db.passwords[owner] = '123456'
  const call = (path: string, form: Record<string, string>) =>
    platform.call(path, Object.entries({ craftsmanId: owner, ...form }), { session: sessionOf(db, owner) })
  const rightsJson = JSON.stringify([{ seriesId, chapteId: chapters.map(({ id }) => ({ chapteId: id })) }])
  const card = { useSetType: '2', validType: '3', rightsName: '全册卡', rightsJson }
  await call('/zrClassRights/insertZrClassRights', card)
  // chapters is the array inside the directory's own record, so this push changes the directory
  // after the card was saved.
  chapters.push({ id: 'new', chapterName: '补充' })
  const { body } = await call('/zrClassRights/selectRightsDetails', { id: db.rightsCards.at(-1)!.id })
  // The first item names the directory alone, followed by one for each chapter, including the new
  // one.
  expect(body).toMatchObject({
    data: { zrClassRightsItemList: [{ seriesId }, ...chapters.map(({ id }) => ({ seriesId, chapteId: id }))] },
  })
})

const inThirtyDays = fmtDate(Date.now() + 30 * day)

// Each row gives the card's validType before and after the change, and the last day the learner
// should then see: the end date sent for 1, thirty days from now for 2, none for 3.
it.each([
  [1, 1, '2099-12-31'],
  [1, 3, null],
  [3, 2, inThirtyDays],
  [1, 2, inThirtyDays],
])('gives the new days of a card also to whoever has it: %j becomes %j', async (former, validType, lastDay) => {
  const { db } = platform
  const card = db.rightsCards.find(each => each.validType === former && each.state === 'T')!
  const { id, owner, rightsName } = card
  // The card is given before it is changed, as the point is that an existing holding follows the
  // new days.
  giveCard(platform, learner, id)
  // The same dates are sent in each case, though they should decide the end only when validType is
  // 1.
  const days = { validType: String(validType), createDate: '2026-01-01', endDate: '2099-12-31' }
  const form = { craftsmanId: owner, id, rightsName, useSetType: '1', ...days }
  await platform.call('/zrClassRights/insertZrClassRights', Object.entries(form), { session: sessionOf(db, owner) })
  const { rows } = await ask('/zrClassVipItem/selectClassVipItemPage', { craftsmanId: learner, vipType: 2, page: 1 })
  expect(rows).toMatchObject([{ endDate: lastDay }])
})

it("shows a teacher's shop to himself as to all others, and all of his lessons in his own list", async () => {
  const reviewsIn = async (shelf: [string, string][]) => {
    const form: [string, string][] = [['craftsmanId', '1001'], ['page', '1'], ...shelf]
    const answer = await platform.call('/zrClassCourse/queryMsgForPageApp', form, {
      session: sessionOf(platform.db, '1001'),
    })
    const { rows } = answer.body as { rows: { auditState: number }[] }
    return new Set(rows.map(({ auditState }) => auditState))
  }
  // With state 'T' even the owner gets just lessons that have passed, auditState 1. Without it
  // findLessons leaves out that condition for him, so 0 and 2 appear too.
  expect([await reviewsIn([['state', 'T']]), await reviewsIn([])]).toEqual([new Set([1]), new Set([0, 1, 2])])
})
