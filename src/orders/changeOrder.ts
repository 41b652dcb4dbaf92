import type { App } from '@/core/app'
import { isDone, rowsIn, type Reply } from '@/core/reply'

export type OrderChange = (typeof orderChanges)[keyof typeof orderChanges]

export const orderChanges = {
  delete: { state: 35, done: '已删除', failed: '删除失败' },
  /** From an order list, and from the detail of a shipped order. */
  receive: { state: 20, done: '确认成功', failed: '确认失败' },
  receiveInDetail: { state: 55, done: '操作成功', failed: '操作失败' },
} as const

/** Whether an order has come to a state after all, though the answer was lost that moved it there. */
export async function isOrderIn(app: App, orderNo: string, state: number) {
  const answer = await app.post('/userOrder/queryDetails', { orderNo })
  return Number(rowsIn(answer, answer.listData)[0]?.state) === state
}

/** True when the server has changed the order; the user is told either way. */
export async function changeOrder(app: App, orderNo: string, { state, done, failed }: OrderChange) {
  const send = (): Promise<Reply> =>
    state === 35
      ? app.post('/userOrder/delete', { orderNo, state })
      : app.post('/userOrder/changestate', { orderNo, state })
  try {
    const answer = await app.withMask('', () =>
      app.makeSure({
        name: `order ${orderNo} to ${state}`,
        isSo: () => isOrderIn(app, orderNo, state),
        send,
      }),
    )
    app.$toast.show(isDone(answer) ? done : failed)
    return isDone(answer)
  } catch (error) {
    app.sayLost(error)
    return false
  }
}
