/*
 * Keeps each person's delivery addresses in one shared table and lists, finds, saves and deletes
 * them. Each call first narrows the table to a book or checks that the caller owns the row, so an
 * address of somebody else is answered like one that doesn't exist. Saving serves new and known
 * rows alike and keeps at most one default in a book.
 */
import { answering, done, newNumber, refuse, type Area, type Db } from '../platform'

/** The record deliveryAddress; the book belongs to a person, also when a company of that person buys. */
export interface Address {
  userAddressId: string
  craftsmanId: string
  companyNo: string
  realname: string
  phone: string
  /** The region's names, a "-" and the rest. */
  address: string
  /** 10 the default address */
  status: 10 | 1
}

declare module '../platform' {
  interface Db {
    addresses: Address[]
  }
}

const bookOf = (db: Db, craftsmanId: string) => db.addresses.filter(row => row.craftsmanId === craftsmanId)

export const addresses = {
  calls: answering({
    '/yUsr1010/queryUsrAddr': ({ form, db, caller }) =>
      caller.owns(form.craftsmanId) ? done({ listData: bookOf(db, form.craftsmanId) }) : refuse('请先登录'),
    '/yUsr1010/queryAddr'({ form, db, caller }) {
      const data = bookOf(db, caller.craftsmanId).find(({ userAddressId }) => userAddressId === form.id)
      return data ? done({ data }) : refuse('地址不存在')
    },
    '/yUsr1010/addUsrAdds'({ form, db, caller }) {
      const { craftsmanId, companyNo, userName, phone, city, addrDiv, userAddressId } = form
      const book = bookOf(db, craftsmanId)
      // Searched in this book only: an id from another person's book stays unknown and is refused
      // below, while an empty id means a new address.
      const known = book.find(row => row.userAddressId === userAddressId)
      if (!caller.owns(craftsmanId) || !userName || !phone || !city || !addrDiv || (userAddressId && !known))
        return refuse('保存失败')
      const status = form.addrstate === '10' ? 10 : 1
      // The old default has to go before the fields are written, or two rows would hold 10.
      if (status === 10) for (const row of book) row.status = 1
      const fields = {
        craftsmanId,
        companyNo,
        realname: userName,
        phone,
        address: `${city}-${addrDiv}`,
        status,
      } as const
      if (known) Object.assign(known, fields)
      else db.addresses.push({ userAddressId: String(newNumber(db)), ...fields })
      return done()
    },
    '/yUsr1010/deleteUsrAddr'({ form, db, caller }) {
      // The position is taken in the whole table, because splice works on that and not on a
      // filtered copy.
      const at = db.addresses.findIndex(
        ({ userAddressId, craftsmanId }) => userAddressId === form.id && caller.owns(craftsmanId),
      )
      if (at < 0) return refuse('地址不存在')
      db.addresses.splice(at, 1)
      return done()
    },
  }),
} satisfies Area
