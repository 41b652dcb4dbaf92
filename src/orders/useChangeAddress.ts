/*
 * Reads the buyer's addresses, lets him choose one and saves it as the order's receiver. A toast
 * tells the result, and the caller's callback runs only after a success. With no address on file,
 * the buyer is asked whether to add one.
 */
import { useApp } from '@/shell/app'
import { isDone, type Reply } from '@/shell/reply'
import { useScreen } from '@/shell/screen'
import { readAddresses, receiverOf } from './addresses'
import { writeReceiver, type Receiver } from './texts'
import { useAddressChooser } from './useAddressChooser'

/** Lets the buyer send an unpaid order elsewhere; `changed` runs when the server has done so. */
export function useChangeAddress(changed: () => unknown) {
  const app = useApp()
  const chooseAddress = useAddressChooser()
  useScreen({ addUsrAddressLink: () => app.push('usrAddress') })

  async function save(orderNo: string, receiver: Receiver) {
    // Commas in the name become full-width here, because readReceiver takes the first two commas
    // as dividers.
    const fields = { orderNo, address: writeReceiver(receiver) }
    const answer = await app.withMask('', () => app.post<Reply>('/userOrder/modifySave', fields))
    // Not awaited, so the toast doesn't wait for the caller's reload.
    if (isDone(answer)) void changed()
    app.$toast.show(isDone(answer) ? '修改地址成功' : (answer.msg ?? '修改地址失败'))
  }

  return async function changeAddress(orderNo: string) {
    const addresses = await readAddresses(app)
    if (!addresses) return
    if (addresses.length) {
      return chooseAddress(addresses.map(receiverOf), receiver => save(orderNo, receiver).catch(console.error))
    }
    app.zarnAlertShow({ content: '<div>没有地址可选择，是否新增</div>', confirmFun: 'myOrderListAddress' })
  }
}
