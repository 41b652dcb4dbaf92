import { projectClass } from '@/data/projectClass'
import { answering, type Area, type Caller, type Db } from '../platform'
import { findCompany, findPerson } from '../records/account/accounts'
import { papersOf } from '../records/certification/certificates'
import { paidOrder } from '../records/orders/order'
import { publisherOf } from '../records/projects/publishers'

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

/** Its publisher, and whoever has paid for it, may see the contact behind a record. */
export const mayReach = (db: Db, caller: Caller, owner: string, sold: 'userProject' | 'investment', id: string) =>
  caller.owns(owner) ||
  [caller.craftsmanId, ...caller.companies].some(no => no !== '' && paidOrder(db, no, sold, id) !== undefined)

/** The same with his contact. */
export function reachablePublisher(db: Db, no: string) {
  const { usrCompany, usrCraftsman } = publisherOf(db, no)
  if (usrCompany) {
    const { linker, craftsmanId, phone = '', email = '' } = findCompany(db, no)!
    return { usrCompany: { ...usrCompany, linker: linker ?? findPerson(db, craftsmanId)?.usrName, phone, email } }
  }
  if (!usrCraftsman) return {}
  const { usrName, usrTel, email = '' } = findPerson(db, no)!
  return { usrCraftsman: { ...usrCraftsman, realName: papersOf(db, no)?.realName || usrName, usrTel, email } }
}
