/*
 * Keeps the specification names that companies use for their goods, each with its values. Names
 * and values are added only when they are new, so sending one again creates no duplicate.
 */
import { answering, done, refuse, type Area, type Db } from '../platform'
import { findCompany } from '../records/account/accounts'

/** A dimension that a company has used for its goods, with its values. */
interface SpecName {
  specId: string
  specName: string
  companyNo: string
  usrSpecValueList: { id: string; specValue: string }[]
}

declare module '../platform' {
  interface Db {
    specNames: SpecName[]
  }
}

/**
 * Returns the company's record of that name and adds it first if there is none, so callers needn't
 * check beforehand.
 */
export function specNameAt(db: Db, companyNo: string, specName: string): SpecName {
  const found = db.specNames.find(row => row.companyNo === companyNo && row.specName === specName)
  if (found) return found
  // Ids follow from the length, beginning with '601'. They stay unique only as long as no row is
  // removed.
  const added: SpecName = { specId: String(601 + db.specNames.length), specName, companyNo, usrSpecValueList: [] }
  db.specNames.push(added)
  return added
}

export function addSpecValue({ specId, usrSpecValueList }: SpecName, specValue: string) {
  if (usrSpecValueList.some(row => row.specValue === specValue)) return
  // The id joins the name's id and the position: the third value of '601' becomes '6013'.
  usrSpecValueList.push({ id: `${specId}${usrSpecValueList.length + 1}`, specValue })
}

export const specNames = {
  calls: answering({
    '/usrSpecName/queryList': ({ form, db }) =>
      findCompany(db, form.companyNo)
        ? done({ listData: db.specNames.filter(({ companyNo }) => companyNo === form.companyNo) })
        : refuse('企业不存在'),
    '/usrSpecName/insertData': ({ form, db, caller }) =>
      caller.owns(form.companyNo) && form.specName
        ? done({ data: specNameAt(db, form.companyNo, form.specName) })
        : refuse('规格名有误'),
    '/usrSpecValue/insertData'({ form, db, caller }) {
      // The specId must belong to the company that is named, and that company to the caller.
      const name = db.specNames.find(row => row.specId === form.specId && row.companyNo === form.companyNo)
      if (!name || !caller.owns(name.companyNo) || !form.specValue) return refuse('规格值有误')
      addSpecValue(name, form.specValue)
      return done()
    },
  }),
} satisfies Area
