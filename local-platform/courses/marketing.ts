/*
 * Lets teachers keep the packages and rights cards they sell or give away, switch them on and off,
 * and see who holds them. A card's scope is stored in short form: itemsIn shortens what was sent,
 * and selectRightsDetails spreads it out again, both by means of itemsBelow. Holdings point at
 * their package or card by vipType and vipId, so a changed card also reaches into db.holdings.
 */
import { fmtDate } from '@/helpers/dates'
import { verifyInteger, verifyPrice } from '@/helpers/validators'
import { accountNo, answering, done, page, refuse, type Area, type Db } from '../platform'
import { endOf, type RightsCard } from '../records/courses/holdings'
import { accountWithFans, findSeries, nextCourseNo } from '../records/courses/lessons'
import { lastDayOf } from './access'
import { classesBelow } from './catalogue'

const findCard = (db: Db, id: string) => db.rightsCards.find(card => card.id === id)
/**
 * peopleNumber is counted anew at each reading and not stored on the card.
 */
const cardRecord = (db: Db, card: RightsCard) => ({
  ...card,
  peopleNumber: db.holdings.filter(({ vipType, vipId }) => vipType === 2 && vipId === card.id).length,
})

/** 1 not enabled, 2 enabled, 3 past its last day */
function conductOf({ state, validType, endDate }: RightsCard, today: string) {
  // Compared as text, so both dates must be written alike with the year first. A card is still
  // good on its last day, and being past it outweighs the state.
  if (validType === 1 && endDate < today) return 3
  return state === 'T' ? 2 : 1
}

type Item = RightsCard['items'][number]
/**
 * As sent, one entry carries lists of chapters or classes below it; stored, each item has at most
 * one of them.
 */
interface SentItem extends Omit<Item, 'chapteId' | 'lowerTypeId'> {
  chapteId?: { chapteId: string }[]
  lowerTypeId?: { lowerTypeId: string }[]
}

/** Numbers of records are texts here, however they were sent. */
const asText = (_name: string, value: unknown) => (typeof value === 'number' ? String(value) : value)

/** The chapters of a directory, or the classes below one. */
const itemsBelow = (db: Db, owner: string, { seriesId, classTypeId = '' }: Item): Item[] =>
  seriesId
    ? (findSeries(db, seriesId)?.chapters ?? []).map(({ id }) => ({ seriesId, chapteId: id }))
    : classesBelow(db, classTypeId, owner).map(({ typeId }) => ({ classTypeId, lowerTypeId: typeId }))

/** One item for each chapter or class below, or one for the whole directory or class where none is left out. */
function itemsIn(db: Db, owner: string, json: string): Item[] {
  // The reviver turns numbers into texts at every depth, since ids are compared with ===.
  return (JSON.parse(json || '[]', asText) as SentItem[]).flatMap(({ chapteId = [], lowerTypeId = [], ...top }) => {
    const below = [...chapteId, ...lowerTypeId].map(each => ({ ...top, ...each }))
    // Of a directory with three chapters, two chosen ones give two items; all three, or none
    // named, give the single item for the directory.
    return below.length && below.length < itemsBelow(db, owner, top).length ? below : [top]
  })
}

/** What teachers sell beside single lessons, and give away. */
export const marketing = {
  calls: answering({
    '/zrClassVip/selectZrClassVipDetails': ({ form, db }) =>
      done({
        data:
          db.coursePackages.find(
            ({ owner, vipType }) => owner === accountNo(form) && String(vipType) === form.vipType,
          ) ?? null,
      }),
    '/zrClassVip/insertZrClassVipApp'({ form, db, caller }) {
      const { price, number, id } = form
      const owner = accountNo(form)
      const vipType = Number(form.vipType) as 1 | 2 | 3
      // Found by owner and kind, not by id, so that saving without an id still updates the package
      // there is.
      const own = db.coursePackages.find(each => each.owner === owner && each.vipType === vipType)
      // An id that was sent must be that of this owner's package of this kind.
      if (!caller.owns(owner) || ![1, 2, 3].includes(vipType) || (id && own?.id !== id)) return refuse('保存失败')
      if (!verifyPrice(price) || !verifyInteger(number)) return refuse('保存失败')
      // There is one of each kind: a second one takes the place of the first.
      if (own) Object.assign(own, { price, number: Number(number) })
      else db.coursePackages.push({ id: nextCourseNo(db), owner, vipType, price, number: Number(number), state: 'T' })
      return done()
    },
    '/zrClassVip/updateStateApp'({ form, db, caller }) {
      const own = db.coursePackages.find(({ id }) => id === form.id)
      // The record's own owner is checked here, as the call names only the package.
      if (!own || !caller.owns(own.owner) || !form.state) return refuse('更新失败')
      own.state = form.state
      return done()
    },

    '/zrClassCourse/selectZrClassCourseList': ({ form, db, caller }) =>
      done({ listData: db.lessons.filter(({ owner }) => owner === accountNo(form) && caller.owns(owner)) }),
    '/zrClassRights/selectRightsDetails'({ form, db, caller }) {
      const card = findCard(db, form.id)
      if (!card || !caller.owns(card.owner)) return refuse('权益卡不存在')
      // The reverse of itemsIn: a whole directory with three chapters becomes four entries, itself
      // and one for each chapter. Items that already name a chapter or a class below stay as they
      // are.
      const items = card.items.flatMap(item =>
        item.chapteId || item.lowerTypeId ? item : [item, ...itemsBelow(db, card.owner, item)],
      )
      return done({ data: { ...cardRecord(db, card), zrClassRightsItemList: items } })
    },
    '/zrClassRights/insertZrClassRights'({ form, db, caller, platform }) {
      const { id, rightsName, createDate, endDate } = form
      const owner = accountNo(form)
      const [validType, useSetType] = [Number(form.validType), Number(form.useSetType)] as [1 | 2 | 3, 1 | 2 | 3 | 4]
      const known = id ? findCard(db, id) : undefined
      // An id that is unknown is refused like one of another owner, so a mistyped id never creates
      // a card.
      if (!caller.owns(owner) || (id && known?.owner !== owner)) return refuse('权益卡不存在')
      const items = itemsIn(db, owner, form.rightsJson)
      if (!rightsName || rightsName.length > 10) return refuse('权益卡名称有误')
      // Only cards with fixed days need both dates; first and last day may be the same.
      if (validType === 1 && !(createDate && createDate <= endDate)) return refuse('有效期有误')
      // Every useSetType but 1 is limited to the listed items, so an empty list is refused for it.
      if (useSetType !== 1 && !items.length) return refuse('请设置使用范围')
      const card = { rightsName, validType, createDate, endDate, useSetType, items }
      if (known) {
        // Its new days are also those of whoever has it already; thirty days run on.
        if (validType !== 2 || known.validType !== 2) {
          const held = db.holdings.filter(({ vipType, vipId }) => vipType === 2 && vipId === id)
          // endOf is given the new card, since the known one still has its old days at this point.
          for (const each of held) each.endDate = endOf(card, platform.now())
        }
        // Must follow the check above, which needs the old validType. Id, owner and state are
        // kept, while a new card starts with state F and thus counts as not enabled until
        // updateStateApp changes it.
        Object.assign(known, card)
      } else db.rightsCards.push({ id: nextCourseNo(db), owner, state: 'F', ...card })
      return done()
    },
    '/zrClassRights/queryMsgForPageApp'({ form, db, platform, caller }) {
      const today = fmtDate(platform.now())
      const owner = accountNo(form)
      // conductState is asked for as text, so only '1', '2' and '3' find anything.
      const own = db.rightsCards.filter(
        card => card.owner === owner && caller.owns(owner) && String(conductOf(card, today)) === form.conductState,
      )
      // New cards are pushed to the end, so turning the list round shows the latest first.
      return page(
        own.toReversed().map(card => cardRecord(db, card)),
        form,
      )
    },
    '/zrClassRights/updateStateApp'({ form, db, caller }) {
      const card = findCard(db, form.id)
      if (!card || !caller.owns(card.owner) || !form.state) return refuse('更新失败')
      card.state = form.state
      return done()
    },

    '/zrClassVipItem/queryMsgForPageApp'({ form, db, caller }) {
      // This is the kind of a holding, 1 for packages and 2 for cards; a package's own vipType is
      // another number, from 1 to 3.
      const kind = form.vipType === '2' ? 2 : 1
      const offer = (kind === 2 ? db.rightsCards : db.coursePackages).find(({ id }) => id === form.vipId)
      if (!offer || !caller.owns(offer.owner)) return refuse('没有权限')
      const held = db.holdings.filter(({ vipType, vipId }) => vipType === kind && vipId === form.vipId)
      // endDate comes last so that the computed last day replaces the one stored in the holding.
      return page(
        held.map(holding => ({ ...holding, ...accountWithFans(db, holding.owner), endDate: lastDayOf(holding) })),
        form,
      )
    },
    '/zrClassVipItem/deleteZrClassVipItemApp'({ form, db, caller }) {
      // Only cards can be taken back: a holding of a package is not found here and the call is
      // refused.
      const held = db.holdings.find(({ id, vipType }) => id === form.id && vipType === 2)
      if (!held || !caller.owns(findCard(db, held.vipId)?.owner ?? '')) return refuse('取消失败')
      db.holdings = db.holdings.filter(each => each !== held)
      return done()
    },
  }),
} satisfies Area
