import type { App } from '../app'
import type { RouteName } from '../routes'

/** Ends a payment with a move: writes what the target reads and takes the place of the screen shown. */
export function leaveFor(app: App, target: RouteName, keys: Record<string, string | number> = {}) {
  app.storage.setAll(keys)
  app.storage.set('fromUrl', '')
  return app.replace(target)
}
