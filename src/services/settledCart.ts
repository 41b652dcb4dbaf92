import type { App } from '@/core/app'
import { ignoreRefusal, rowsIn, unlessRefused } from '@/core/reply'

/** The settlement that holds one of these cart lines, if there is any. */
export async function findSettlement(app: App, ids: string[]) {
  const settled = { ...app.me.owner('companyNo', 'userNo'), state: 0 } as const
  const answer = await app.post('/yUsr1010/queryUsrShoppingcar', settled)
  const lines = rowsIn(answer, answer.list).flatMap(group => group.list)
  return lines.find(({ orderId }) => ids.includes(orderId))?.payOrderNo
}

const linesKey = ({ me }: App) => `settledCartLines${me.ownNo}` as const

/** Keeps in mind which lines leave the cart, also for an account that is left before they are ordered. */
export function rememberSettled(app: App, ids: string) {
  app.storage.remove('carOrderNo')
  app.storage.set(linesKey(app), ids)
}

/** They are ordered, or have stayed in the cart. */
export const forgetSettled = (app: App) => app.storage.remove('carOrderNo', linesKey(app))

/** Gives lines that were settled, but not ordered, back to the cart; also after a settlement without an answer. */
export async function returnSettledCart(app: App) {
  const { post, storage } = app
  const ids = storage.get(linesKey(app))
  try {
    const orderNo = storage.get('carOrderNo') || (ids && (await findSettlement(app, ids.split(';'))))
    if (orderNo) unlessRefused(await post('/yUsr1010/UpdateUsrShoppingcar', { orderNo }))
    forgetSettled(app)
  } catch (error) {
    // The cart can be used without it; the next visit asks again.
    ignoreRefusal(error)
  }
}
