import type { App } from '@/core/app'
import type { RouteName } from '@/core/routes'

/** Ends a payment with a move that takes the place of the screen shown. */
export function leaveFor(app: App, target: RouteName) {
  app.storage.set('fromUrl', '')
  return app.replace(target)
}
