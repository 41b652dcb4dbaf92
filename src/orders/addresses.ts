import type { App } from '@/core/app'
import { isDone } from '@/core/reply'
import type { Receiver } from './texts'

/** The record deliveryAddress. */
export interface AddressRecord {
  userAddressId: string | number
  realname: string
  phone: string
  address: string
  /** 10 the default address */
  status: number | string
}

export const isDefault = ({ status }: Pick<AddressRecord, 'status'>) => Number(status) === 10

export const receiverOf = ({ realname, phone, address }: AddressRecord): Receiver => ({
  name: realname,
  phone,
  address,
})

/** The book belongs to the person, also when a company of that person buys. */
export const queryAddresses = (app: App) => app.post('/yUsr1010/queryUsrAddr', { craftsmanId: app.me.craftsmanId })

/** The address book; nothing when it can't be read, which the user is told if the server says so. */
export async function readAddresses(app: App) {
  try {
    const answer = await queryAddresses(app)
    if (isDone(answer)) return answer.listData
    app.$toast.show('获取收货地址失败')
  } catch (error) {
    console.error(error)
  }
  return undefined
}
