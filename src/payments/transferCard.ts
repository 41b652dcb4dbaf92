import { msgTypes } from '@/chat'
import type { App } from '@/core/app'
import type { PayRequest } from '@/core/caches'
import { getnowtime } from '@/helpers/dates'

/** A transfer that its receiver hasn't answered yet. */
export const waitingTransfer = { state: 80, text: '待收款' }

/** Tells a friend of the money that was paid for him: only with this card he can accept it. */
export function sendTransferCard({ chat, me, $toast }: App, { orderNo, price, transfer }: PayRequest) {
  if (!transfer) return
  const { chatNo, userId, remark } = transfer
  chat.send(
    'friends',
    { chatNo, userId },
    {
      msgType: msgTypes.transfer,
      content: {
        isProcess: false,
        price: price.toFixed(2),
        toUsr: userId,
        remark,
        orderNo,
        orderState: waitingTransfer.state,
        orderStateText: waitingTransfer.text,
        payDate: getnowtime('YYYY-MM-DD hh:mm:ss'),
        receiptDate: '',
        ...(me.isCompany && { isType: 1 }),
      },
    },
  )
  $toast.show('转账成功')
}
