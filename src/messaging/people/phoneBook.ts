import { checkMobile } from '@/helpers/validators'
import type { PhoneContact } from '@/phone/phone'

export interface Contact {
  name: string
  phone: string
}

/** Those who can be reached by a mobile number: the first one counts, and the first contact that has it. */
export function readableContacts(all: PhoneContact[]): Contact[] {
  const known = new Set<string>()
  return all.flatMap(({ name, numbers: [number] }) => {
    if (!number || known.has(number)) return []
    known.add(number)
    const phone = number.replace(/[\s-]/g, '')
    return checkMobile(phone) ? { name: name && name !== 'null' ? name : number, phone } : []
  })
}

export const namedLike = (contacts: Contact[], text: string) =>
  contacts.filter(({ name }) => name.toLowerCase().includes(text.toLowerCase()))

/** Both signs part the entries; in a name they would send a message to somebody else. */
export const toAddressBook = (contacts: Contact[]) =>
  contacts.map(({ name, phone }) => `${name.replace(/[,;]/g, ' ')},${phone};`).join('')
