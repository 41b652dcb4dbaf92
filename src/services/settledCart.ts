import type { App } from '@/core/app'
import { ignoreRefusal, rowsIn, unlessRefused } from '@/core/reply'

/** The settlement that holds one of these cart lines, if there is any. */
export async function findSettlement(app: App, ids: string[]) {
  const settled = { ...app.me.owner('companyNo', 'userNo'), state: 0 } as const
  const answer = await app.post('/yUsr1010/queryUsrShoppingcar', settled)
  const lines = rowsIn(answer, answer.list).flatMap(group => group.list)
  return lines.find(({ orderId }) => ids.includes(orderId))?.payOrderNo
}

/** Gives lines that were settled, but not ordered, back to the cart; also after a settlement without an answer. */
export async function returnSettledCart(app: App) {
  const { post, storage } = app
  const settling = storage.get('settlingCartLines')
  try {
    const found = settling && (await findSettlement(app, settling.split(';')))
    // The number that is kept may be that of an older settlement, which the server refuses to give back.
    const orderNo = found || storage.get('carOrderNo')
    if (orderNo) unlessRefused(await post('/yUsr1010/UpdateUsrShoppingcar', { orderNo }))
    storage.remove('carOrderNo', 'settlingCartLines')
  } catch (error) {
    // The cart can be used without it; the next visit asks again.
    ignoreRefusal(error)
  }
}
