import { projectClass } from '@/data/projectClass'
import { findCompany, findPerson } from '../account/accounts'
import { answering, type Area, type Caller, type Db } from '../platform'
import { paidOrder } from '../wallet/services'

/** Classes are numbered from here on, as they stand in the tree; of two with one name the first counts. */
const firstClass = 4001
const classNames = projectClass.flatMap(({ son }) => son.map(({ text }) => text))

export function classIdOf(path: string) {
  const at = classNames.indexOf(path.split(' ').at(-1)!)
  return at < 0 ? undefined : firstClass + at
}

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
