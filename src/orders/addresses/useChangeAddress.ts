/*
 * Moves an order to another address from the user's book. The book is read first, the chooser then
 * hands over a receiver, and saving writes it as one line of text into the order. An empty book
 * leads to the address screen instead.
 */
import { useApp } from '@/core/app'
import { isDone } from '@/core/reply'
import { writeReceiver, type Receiver } from '../texts'
import { readAddresses, receiverOf } from './addresses'
import { useAddressChooser } from './useAddressChooser'

/** Lets the buyer send an unpaid order elsewhere; `changed` runs when the server has done so. */
export function useChangeAddress(changed: () => unknown) {
  const app = useApp()
  const chooseAddress = useAddressChooser()

  async function save(orderNo: string, receiver: Receiver) {
    const fields = { orderNo, address: writeReceiver(receiver) }
    const answer = await app.withMask('', () =>
      app.makeSure({
        name: `order ${orderNo} to ${fields.address}`,
        // The order counts as changed when its stored address equals the text sent, character for
        // character. An order that isn't found gives undefined and so counts as unchanged.
        async isSo() {
          const { listData } = await app.post('/userOrder/queryDetails', { orderNo })
          return listData?.[0]?.address === fields.address
        },
        send: () => app.post('/userOrder/modifySave', fields),
      }),
    )
    if (isDone(answer)) void changed()
    app.$toast.show(isDone(answer) ? '修改地址成功' : (answer.msg ?? '修改地址失败'))
  }

  return async function changeAddress(orderNo: string) {
    const addresses = await app.withMask('正在获取地址信息', () => readAddresses(app))
    // An unreadable book ends here, as readAddresses has dealt with the failure; an empty one goes
    // on to the question below.
    if (!addresses) return
    if (addresses.length) {
      // The chooser doesn't wait for its callback, so a failed save must be caught here.
      return chooseAddress(addresses.map(receiverOf), receiver => save(orderNo, receiver).catch(app.sayLost))
    }
    if (await app.zarnAlertShow({ content: '<div>没有地址可选择，是否新增</div>' })) await app.push('usrAddress')
  }
}
