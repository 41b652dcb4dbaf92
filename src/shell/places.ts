import type { App } from './app'
import type { AppServices } from './services'

export function createPlaces(
  _app: App,
): Pick<AppServices, 'openMapType' | 'openMapNavigation' | 'selectMapNavigation'> {
  const later = () => {}
  return { openMapType: later, openMapNavigation: later, selectMapNavigation: later }
}
