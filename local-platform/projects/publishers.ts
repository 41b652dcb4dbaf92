import { projectClass } from '@/data/projectClass'
import { findCompany, findPerson } from '../account/accounts'
import { answering, type Area, type Caller, type Db } from '../platform'
import { paidOrder } from '../wallet/services'

/** Main classes are numbered from here on, those below them from there, as they stand in the tree. */
const [firstMain, firstClass] = [3901, 4001]
const mainNames = projectClass.map(({ text }) => text)
const classNames = projectClass.flatMap(({ son }) => son.map(({ text }) => text))

/** Of two classes with one name the first counts. */
export function classIdOf(path: string) {
  const name = path.split(' ').at(-1)!
  if (mainNames.includes(name)) return firstMain + mainNames.indexOf(name)
  return classNames.includes(name) ? firstClass + classNames.indexOf(name) : undefined
}

/** Whether a path leads to the class of that number, or to one below it; without a number all do. */
export const isOfClass = (path: string, id: string) =>
  !id || path.split(' ').some(name => String(classIdOf(name)) === id)

export const classes = {
  calls: answering({
    '/y1004/getPatentTypeId': ({ form }) => ({ id: classIdOf(form.patentName) ?? null }),
  }),
} satisfies Area

/** The account that a seed names. */
export function ownerNamed(db: Db, name: string) {
  const company = db.companies.find(({ companyNameCn }) => companyNameCn.startsWith(name))
  const no = company?.companyId ?? db.people.find(({ usrName }) => usrName === name)?.craftsmanId
  if (!no) throw new Error(`Nobody is called ${name}`)
  return no
}

/** Its publisher, and whoever has paid for it, may see the contact behind a record. */
export const mayReach = (db: Db, caller: Caller, owner: string, sold: 'userProject' | 'investment', id: string) =>
  caller.owns(owner) ||
  [caller.craftsmanId, ...caller.companies].some(no => no !== '' && paidOrder(db, no, sold, id) !== undefined)

const founded = (no: string) => new Date(2004 + (Number(no) % 17), Number(no) % 12, 1 + (Number(no) % 27)).getTime()

/** Who published a record, without a way to reach him. */
export function publisherOf(db: Db, no: string) {
  const company = findCompany(db, no)
  if (company) {
    const { companyId, companyNameCn, companyLogo, cityName = '', registDate, remarks = '' } = company
    const createDate = registDate ?? founded(companyId)
    return { usrCompany: { companyId, companyNameCn, companyLogo, cityName, createDate, remarks } }
  }
  const person = findPerson(db, no)
  if (!person) return {}
  const { craftsmanId, usrName, headImg, address = '', mainBusiness, remarks = '' } = person
  return { usrCraftsman: { craftsmanId, usrName, headImg, address, mainBusiness, remarks } }
}

/** The same with his contact. */
export function reachablePublisher(db: Db, no: string) {
  const { usrCompany, usrCraftsman } = publisherOf(db, no)
  if (usrCompany) {
    const { linker, craftsmanId, phone = '', email = '' } = findCompany(db, no)!
    return { usrCompany: { ...usrCompany, linker: linker ?? findPerson(db, craftsmanId)?.usrName, phone, email } }
  }
  if (!usrCraftsman) return {}
  const { usrName, usrTel, email = '' } = findPerson(db, no)!
  return { usrCraftsman: { ...usrCraftsman, realName: db.identityCards[no]?.realName || usrName, usrTel, email } }
}
