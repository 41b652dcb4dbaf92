import type { App } from '@/core/app'

/**
 * Opens the checkout of a settled cart.
 * @param mallType of the mall whose persons' goods it holds, 0 for their own stores; none for companies' goods
 */
export function openCartCheckout(app: App, cartOrderNo: string, mallType?: number) {
  app.storage.set('placedOrder', '')
  if (mallType === undefined) return app.open('platformOrder', { CarOrderNo: cartOrderNo })
  return app.open('mallCenterOnePlatformOrder', { CarOrderNo: cartOrderNo, Type: mallType })
}
