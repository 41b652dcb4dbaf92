/*
 * Turns an owner's number into the public profile of a company or, failing that, a person.
 */
import type { Db } from '../../platform'
import { findCompany, findPerson } from '../account/accounts'

/**
 * The same number gives the same date: 30 gives 4 July 2017, as months count from 0. Days end at
 * 27, so they exist in every month.
 */
const founded = (no: string) => new Date(2004 + (Number(no) % 17), Number(no) % 12, 1 + (Number(no) % 27)).getTime()

/** Who published a record, without a way to reach him. */
export function publisherProfile(db: Db, no: string) {
  const company = findCompany(db, no)
  if (company) {
    const { companyId, companyNameCn, companyLogo, cityName = '', registDate, remarks = '' } = company
    const createDate = registDate ?? founded(companyId)
    return { usrCompany: { companyId, companyNameCn, companyLogo, cityName, createDate, remarks } }
  }
  const person = findPerson(db, no)
  // Spreading the empty object adds nothing to a row.
  if (!person) return {}
  const { craftsmanId, usrName, headImg, address = '', mainBusiness, remarks = '' } = person
  return { usrCraftsman: { craftsmanId, usrName, headImg, address, mainBusiness, remarks } }
}
