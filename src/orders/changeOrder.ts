import type { AlertFunName } from '@/shell/alertActions'
import { useApp, type App } from '@/shell/app'
import type { ScreenCallbacks } from '@/shell/callbacks'
import { isDone, type Reply } from '@/shell/reply'
import { useScreen } from '@/shell/screen'

export interface OrderChange {
  path: '/userOrder/delete' | '/userOrder/changestate'
  state: number
  done: string
  failed: string
}

export const orderChanges = {
  delete: { path: '/userOrder/delete', state: 35, done: '已删除', failed: '删除失败' },
  /** From an order list, and from the detail of a shipped order. */
  receive: { path: '/userOrder/changestate', state: 20, done: '确认成功', failed: '确认失败' },
  receiveInDetail: { path: '/userOrder/changestate', state: 55, done: '操作成功', failed: '操作失败' },
} satisfies Record<string, OrderChange>

/** True when the server has changed the order; the user is told either way, but not when there is no answer. */
export async function changeOrder(app: App, orderNo: string, { path, state, done, failed }: OrderChange) {
  try {
    const answer = await app.withMask('', () => app.post<Reply>(path, { state, orderNo }))
    app.$toast.show(isDone(answer) ? done : failed)
    return isDone(answer)
  } catch {
    return false
  }
}

interface Question {
  title?: string
  content: string
  /** Name of the alert's action, and the callback that it runs. */
  confirmFun: AlertFunName
  callback: Extract<keyof ScreenCallbacks, 'conFirmShouHuo' | 'updateOrderNo'>
}

/** Asks in an alert before it changes an order; `changed` runs when the server has done so. */
export function useConfirmedChange(question: Question, change: OrderChange, changed: (orderNo: string) => void) {
  const app = useApp()
  const { callback, ...alert } = question
  let asked = ''
  useScreen({
    [callback]: async () => {
      const orderNo = asked
      if (await changeOrder(app, orderNo, change)) changed(orderNo)
    },
  })
  return function ask(orderNo: string) {
    asked = orderNo
    app.zarnAlertShow(alert)
  }
}
