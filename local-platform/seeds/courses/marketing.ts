/*
 * Gives teachers something to see in their sales and marketing pages: package menus, two months of
 * orders and a range of rights cards. Packages must exist before the sales loop, which picks from
 * them for each owner. Sales run from the oldest day to the newest, so that each purchase can take
 * account of earlier ones. Cards come last, pointing to classes, lessons and directories that
 * earlier seeds made, and those in state T are handed to people.
 */
import { fmtDate } from '@/helpers/dates'
import { isFree } from '../../courses/access'
import { addCourseOrder } from '../../courses/courseOrders'
import type { Seed } from '../../platform'
import { giveCard, giveCourse, type RightsCard } from '../../records/courses/holdings'
import { nextCourseNo } from '../../records/courses/lessons'
import { hasPaid } from '../../records/courses/orders'
import { auditStates } from '../../reviews'
import { day, hour } from '../../times'
import { portal } from '../chain/portal'
import { cardTalk } from '../messaging/cardTalk'
import { catalogue } from './catalogue'
import { holdings } from './holdings'
import { studio } from './studio'

const { passed } = auditStates

const offered = { appUsr0076: '月度套餐', appUsr0077: '季度套餐', appUsr0078: '年度套餐' }

export const marketing = {
  needs: [portal, holdings, catalogue, studio, cardTalk],
  seed(db, { now }) {
    for (const parentMenuNo of ['ppPublish004', 'appUsrPublish004']) {
      for (const [menuNo, menuName] of Object.entries(offered)) {
        db.menus.push({ menuNo, menuName, menuImage: '', parentMenuNo })
      }
    }

    // The lesson seed has packages for 2001 but none for 1001, and the sales loop below would
    // throw without one.
    for (const vipType of [1, 2] as const) {
      const price = vipType === 1 ? '49' : '99'
      const id = nextCourseNo(db)
      db.coursePackages.push({ id, owner: '1001', vipType, price, number: 4 * vipType, state: 'T' })
    }
    // Something is sold on most days.
    const buyers = db.people.filter(({ craftsmanId }) => craftsmanId > '1200' && craftsmanId < '1400')
    for (const owner of ['1001', '2001']) {
      const sold = db.lessons.filter(
        lesson => lesson.owner === owner && lesson.auditState === passed && !isFree(lesson),
      )
      const packages = db.coursePackages.filter(each => each.owner === owner)
      for (let age = 60; age >= 0; age--) {
        // Leaves out ages 58, 53 and so on down to 3, so each teacher has 49 sales in the 61 days.
        if (age % 5 === 3) continue
        // The extra hour keeps even today's sale, at age 0, in the past.
        const time = now() - age * day - hour
        const buyer = buyers[(age * 7) % buyers.length]!.craftsmanId
        // The shift changes the package every four days: with two packages, ages 60 to 63 take the
        // second and 56 to 59 the first.
        const { id } = packages[(age >> 2) % packages.length]!
        // A lesson can be bought only once it is published, and not twice by the same buyer.
        const offered = sold.filter(({ courseId, publishDate }) => publishDate <= time && !hasPaid(db, buyer, courseId))
        // Age 57 leaves 1 when divided by 4 and so sells a package; age 60 sells a lesson. When
        // the buyer has no lesson left to buy, a package steps in, which also avoids a remainder
        // by zero.
        const bought =
          age % 4 === 1 || !offered.length
            ? ({ sourceName: 'zrClassVip', sourceNo: id } as const)
            : ({ sourceName: 'zrClassCourse', sourceNo: offered[age % offered.length]!.courseId } as const)
        const order = addCourseOrder(db, time, buyer, bought)
        Object.assign(order, { state: 5, payType: 1, payDate: time })
        // As the clock stands at the time of sale, the course is given on that day and not at
        // seeding.
        giveCourse({ db, now: () => time }, order)
      }
    }

    const dayAt = (distance: number) => fmtDate(now() + distance * day)
    const series = (owner: string) => db.series.filter(each => each.owner === owner)
    for (const owner of ['1001', '2001']) {
      const tops = db.courseClasses.filter(each => each.owner === owner && each.parentMenuNo === '-1')
      const own = db.lessons.filter(lesson => lesson.owner === owner)
      const forever = { validType: 3, createDate: '', endDate: '' } as const
      // Days count from today: fixed(-12, 20) is running now, fixed(-60, -30) has ended and
      // fixed(30, 60) is still to come.
      const fixed = (from: number, to: number) =>
        ({ validType: 1, createDate: dayAt(from), endDate: dayAt(to) }) as const
      // The items follow useSetType: none for 1, directories for 2, a class for 3 and a lesson for
      // 4. Where validType 2 is wanted, it has to stand after the spread of forever, which would
      // otherwise set it back to 3.
      const cards: Pick<
        RightsCard,
        'rightsName' | 'state' | 'validType' | 'createDate' | 'endDate' | 'useSetType' | 'items'
      >[] = [
        { rightsName: '新学员体验卡', state: 'T', ...forever, useSetType: 1, items: [] },
        { rightsName: '老客户三十天卡', state: 'T', ...forever, validType: 2, useSetType: 1, items: [] },
        {
          rightsName: '年末答谢卡',
          state: 'T',
          ...fixed(-12, 20),
          useSetType: 3,
          items: tops.slice(0, 1).map(({ typeId }) => ({ classTypeId: typeId })),
        },
        {
          rightsName: '试模专题卡',
          state: 'F',
          ...forever,
          useSetType: 4,
          items: own.slice(-1).map(({ courseId }) => ({ courseId })),
        },
        {
          rightsName: '春节学习卡',
          state: 'F',
          ...fixed(30, 60),
          useSetType: series(owner).length ? 2 : 1,
          items: series(owner).map(({ seriesId }) => ({ seriesId })),
        },
        { rightsName: '师徒同学卡', state: 'F', ...forever, validType: 2, useSetType: 1, items: [] },
        { rightsName: '双十一福利卡', state: 'T', ...fixed(-60, -30), useSetType: 1, items: [] },
      ]
      for (const card of cards) db.rightsCards.push({ id: nextCourseNo(db), owner, ...card })
      const holders = db.people.filter(({ craftsmanId }) => craftsmanId > '1200' && craftsmanId < '1400')
      // Cards from earlier seeds take part too, which shifts the positions. Later cards go to
      // fewer people: the first to every second holder, the next to every third, starting with
      // index 2, then to every fourth.
      db.rightsCards
        .filter(card => card.owner === owner && card.state === 'T')
        .forEach((card, at) =>
          holders
            .filter((_, index) => (index + at) % (at + 2) === 0)
            .forEach(({ craftsmanId }) => giveCard({ db, now }, craftsmanId, card.id)),
        )
    }
  },
} satisfies Seed
