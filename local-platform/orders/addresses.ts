import { newNumber } from '../numbers'
import { answering, done, refuse, type Area, type Db } from '../platform'

/** The record deliveryAddress; the book belongs to a person, also when a company of that person buys. */
interface Address {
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
  seed(db) {
    const address = (
      craftsmanId: string,
      realname: string,
      phone: string,
      text: string,
      isDefault = false,
    ): Address => ({
      userAddressId: '',
      craftsmanId,
      companyNo: '',
      realname,
      phone,
      address: text,
      status: isDefault ? 10 : 1,
    })
    db.addresses = [
      address('1001', '林工', '13800001001', '浙江省 余姚市 阳明街道-模具城4区12号'),
      address('1001', '林工', '13800001001', '广东省 东莞市 长安镇-振安路8号精密模具园B栋3楼东侧收货处', true),
      address('1001', '张师傅', '13900002233', '新疆维吾尔自治区 乌鲁木齐市 天山区-幸福路1-3号'),
      address('1002', '陈敏', '13800001002', '广东省 东莞市 长安镇-乌沙社区兴发路16号', true),
    ]
    db.addresses.forEach((row, index) => (row.userAddressId = String(3001 + index)))
  },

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
      const known = book.find(row => row.userAddressId === userAddressId)
      if (!caller.owns(craftsmanId) || !userName || !phone || !city || !addrDiv || (userAddressId && !known))
        return refuse('保存失败')
      const status = form.addrstate === '10' ? 10 : 1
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
      const at = db.addresses.findIndex(
        ({ userAddressId, craftsmanId }) => userAddressId === form.id && caller.owns(craftsmanId),
      )
      if (at < 0) return refuse('地址不存在')
      db.addresses.splice(at, 1)
      return done()
    },
  }),
} satisfies Area
