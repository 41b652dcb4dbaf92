import type { App } from '@/core/app'

/** Gives lines that were settled, but not ordered, back to the cart. */
export async function returnSettledCart({ post, storage }: App) {
  const orderNo = storage.get('carOrderNo')
  if (!orderNo) return
  await post('/yUsr1010/UpdateUsrShoppingcar', { orderNo })
  storage.set('carOrderNo', '')
}
