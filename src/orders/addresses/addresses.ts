import type { App } from '@/core/app'
import type { FormOf } from '@/core/calls'
import { isDone, rowsIn } from '@/core/reply'
import type { Receiver } from '../texts'

/** The record deliveryAddress. */
export interface AddressRecord {
  userAddressId: string
  realname?: string
  phone?: string
  address?: string
  /** 10 the default address */
  status: number | string
}

export const isDefault = ({ status }: Pick<AddressRecord, 'status'>) => Number(status) === 10

export const receiverOf = ({ realname: name = '', phone = '', address = '' }: AddressRecord): Receiver => ({
  name,
  phone,
  address,
})

/** The book belongs to the person, also when a company of that person buys. */
export const queryAddresses = (app: App) =>
  app.post('/yUsr1010/queryUsrAddr', { craftsmanId: app.me.craftsmanId, companyNo: '' })

/** The address book; nothing when it can't be read, which the user is told while he is there. */
export async function readAddresses(app: App, isHere = () => true) {
  try {
    const answer = await queryAddresses(app)
    if (isDone(answer)) return answer.listData
    if (isHere()) app.$toast.show('获取收货地址失败')
  } catch (error) {
    if (isHere()) app.sayLost(error)
  }
  return undefined
}

async function findAddress(app: App, isMeant: (record: AddressRecord) => boolean) {
  const answer = await queryAddresses(app)
  return rowsIn(answer, answer.listData).find(isMeant)
}

/**
 * Adds an address to a book that had the known ones, or changes one of these.
 * @param entry what it was typed in since it was begun
 */
export function saveAddress(
  app: App,
  fields: FormOf<'/yUsr1010/addUsrAdds'>,
  known: readonly AddressRecord[],
  entry: object,
) {
  const text = [fields.userName, fields.phone, `${fields.city}-${fields.addrDiv}`].join()
  const isNew = (record: AddressRecord) =>
    [record.realname, record.phone, record.address].join() === text &&
    known.every(each => each.userAddressId !== record.userAddressId)
  return app.saveRecord({
    id: fields.userAddressId,
    name: `address ${text}`,
    entry,
    async find() {
      const made = await findAddress(app, isNew)
      return made && { code: 1, id: made.userAddressId }
    },
    write: id => app.post('/yUsr1010/addUsrAdds', { ...fields, userAddressId: id ?? '' }),
  })
}

export const deleteAddress = (app: App, id: AddressRecord['userAddressId']) =>
  app.deleteRecord({
    name: `address ${id}`,
    isThere: () => findAddress(app, ({ userAddressId }) => userAddressId === id),
    send: () => app.post('/yUsr1010/deleteUsrAddr', { id }),
  })
