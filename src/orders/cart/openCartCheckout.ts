import type { App } from '@/shell/app'

/**
 * Opens the checkout of a settled cart.
 * @param mallType of the mall whose persons' goods it holds, 0 for their own stores; none for companies' goods
 */
export function openCartCheckout(app: App, cartOrderNo: string, mallType?: number) {
  if (mallType === undefined) {
    app.storage.set('platformOrderCarOrderNo', cartOrderNo)
    return app.push('platformOrder')
  }
  app.storage.set('mallCenterOnePlatformOrderType', mallType)
  app.storage.set('mallCenterOnePlatformOrderCarOrderNo', cartOrderNo)
  return app.push('mallCenterOnePlatformOrder')
}
