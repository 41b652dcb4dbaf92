/*
 * Searches persons and companies for the app and serves the word and trade lists that go with it.
 * Both kinds of account are first brought into one Entry shape, so that the search by name, the
 * search by trade and the random draw work for either. They all leave out the searching account
 * and use friendFlag to tell strangers from friends, but they treat frozen accounts differently.
 */
import { industryTypePicker } from '@/data/industryTypePicker'
import { finds } from '../finds'
import { answering, done, page, type Area, type Db } from '../platform'
import { asSeen, findCompanies, findPeople, type Company, type SeenPerson } from '../records/account/accounts'
import { friendFlag } from './friends'

/**
 * Adds a field to the platform's Db type by declaration merging.
 */
declare module '../platform' {
  interface Db {
    /** Accounts that nobody finds any more. */
    frozen: string[]
  }
}

/** Words that persons (1) and companies (2) of a trade look for. */
const keywords: Record<string, Record<string, string[]>> = {
  '1': {
    岗位: ['模具设计师', '编程师傅', '钳工师傅', '抛光师傅', '采购经理', '试模工程师', '项目经理'],
    模具: ['注塑模具', '冲压模具', '压铸模具', '热流道'],
    服务: ['热处理', '表面处理', '手板打样', '二手机床', '物流货运'],
  },
  '2': {
    模具制造: ['注塑模具', '冲压模具', '压铸模具', '吹塑模具'],
    加工服务: ['CNC加工', '线切割', '电火花', '热处理', '抛光', '晒纹', '检具'],
    材料配件: ['模架', '模具钢', '热流道', '标准件', '顶针'],
  },
}

/** An account as it is searched for. */
interface Entry<Account> {
  no: string
  name: string
  industry: string
  place?: string
  /** What it offers. */
  words?: string
  /**
   * What the answer is built from; the other fields serve only for matching.
   */
  record: Account
}

const peopleIn = (db: Db): Entry<SeenPerson>[] =>
  findPeople(db, () => true).map(person => {
    // The matching fields are read from the version others may see, so a search cannot hit on
    // something its answer leaves out.
    const record = asSeen(person)
    const { craftsmanId, usrName, mainBusiness, address, signature } = record
    return { no: craftsmanId, name: usrName, industry: mainBusiness, place: address, words: signature, record }
  })
const companiesIn = (db: Db): Entry<Company>[] =>
  findCompanies(db, () => true).map(record => {
    // Here mainBusiness is free text to search in, while for persons the field of that name is the
    // trade.
    const { companyId, companyNameCn, industryTypeName, cityName, mainBusiness } = record
    return {
      no: companyId,
      name: companyNameCn,
      industry: industryTypeName,
      place: cityName,
      words: mainBusiness,
      record,
    }
  })

function findByName<Account>(db: Db, all: Entry<Account>[], own: string, form: Record<'searchText' | 'page', string>) {
  // A frozen account is missing here even when its name fits exactly.
  const found = all.filter(({ no, name }) => no !== own && !db.frozen.includes(no) && finds(form.searchText, name))
  return page(
    found.map(({ no, record }) => ({ ...record, friendFlag: friendFlag(db, own, no) }) as const),
    form,
  )
}

/**
 * Sent in place of a city when the place should not matter; without the exception no city would
 * begin with it.
 */
const everywhere = '全部城市'

/** Frozen accounts are found, too, and marked. */
function findByTrade<Account>(
  db: Db,
  all: Entry<Account>[],
  own: string,
  { searchText, page: number, ...form }: { industry: string; place: string; searchText: string; page: string },
) {
  // An entry without a place counts as '', so it fits only an empty wish or the value for all
  // cities. The words are searched along with name and trade.
  const found = all.filter(
    ({ no, name, industry, place = '', words = '' }) =>
      no !== own &&
      industry.startsWith(form.industry) &&
      (form.place === everywhere || place.startsWith(form.place)) &&
      finds(searchText, name, industry, words),
  )
  // Whom the user knows already comes last.
  found.sort((one, other) => friendFlag(db, own, one.no) - friendFlag(db, own, other.no))
  // Strangers (0) now stand before those asked (1) and friends (2). The sort is stable, so the
  // order within a group is that of the records.
  const rows = found.map(({ no, record }) => ({ ...record, freezeState: db.frozen.includes(no) ? 'T' : 'F' }) as const)
  return done({ listData: page(rows, { page: number }).rows })
}

/** How many accounts are drawn: for a block of a page, and for a whole page. */
const setSizes = { '1': 5, '': 12 }

/** Some of those who could become friends, others each time. */
function draw<Account>(db: Db, all: Entry<Account>[], own: string, industry: string, state: '1' | '') {
  // Any friendFlag but 0 excludes, so somebody already asked is not suggested again. Frozen
  // accounts are left out here, unlike in findByTrade.
  const strangers = all.filter(
    each =>
      each.no !== own &&
      each.industry.startsWith(industry) &&
      !db.frozen.includes(each.no) &&
      !friendFlag(db, own, each.no),
  )
  // Each entry gets its lot once, before sorting. Calling Math.random inside the comparison would
  // give contradictory results and an uneven shuffle.
  const drawn = strangers
    .map(({ record }) => ({ record, lot: Math.random() }))
    .sort((one, other) => one.lot - other.lot)
  // State '1' takes 5 and '' takes 12; if fewer strangers are left, all of them are returned.
  return done({ listData: drawn.slice(0, setSizes[state]).map(({ record }) => record) })
}

/** Finds people and companies. */
export const search = {
  calls: answering({
    '/usrCraftsman/querySearch': ({ form, db }) => findByName(db, peopleIn(db), form.craftsmanId, form),
    '/usrCompany/querySearch'({ form, db }) {
      const found = findByName(db, companiesIn(db), form.companyNo, form)
      // findByName has already left out form.companyNo, so 'T' marks a company of the same person
      // under another number.
      const isOwner = ({ craftsmanId }: Company) => (craftsmanId === form.craftsmanId ? 'T' : 'F')
      return { ...found, rows: found.rows.map(row => ({ ...row, isOwner: isOwner(row) })) }
    },
    '/usrCraftsman/queryMsgForList': ({ form, db }) =>
      findByTrade(db, peopleIn(db), form.craftsmanId, { ...form, industry: form.mainBusiness, place: form.address }),
    '/usrCompany/querySearchList': ({ form, db }) =>
      findByTrade(db, companiesIn(db), form.companyNo, {
        ...form,
        industry: form.industryTypeName,
        place: form.cityName,
      }),
    '/usrCraftsman/queryRandomFriend': ({ form, db }) =>
      draw(db, peopleIn(db), form.craftsmanId, form.mainBusiness, form.state),
    '/usrCompany/queryRandomFriend': ({ form, db }) =>
      draw(db, companiesIn(db), form.companyId, form.industryTypeName, form.state),

    '/sysContacts/querySysContacts'({ form: { belongTo, industryName } }) {
      // Only this one industry has words. Another industry, or a belongTo without an entry, gives
      // an empty list and no refusal.
      const groups = industryName === '模具生产 模具类' ? Object.entries(keywords[belongTo] ?? {}) : []
      return done({
        listData: groups.map(([keyword, words]) => ({
          keyword,
          sysContactsList: words.map(word => ({ keyword: word })),
        })),
      })
    },
    '/industryTypeFive/queryChainTypeApp': () =>
      done({
        listData: industryTypePicker.map(({ value, text, son = [] }) => ({
          industryId: String(value),
          industryName: text,
          industryTypeFiveList1: son.map(child => ({ industryId: String(child.value), industryName: child.text })),
        })),
      }),
  }),
} satisfies Area
