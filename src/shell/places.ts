/*
 * Fills the map and position services with one shared function that does nothing: a call opens no
 * map and returns undefined.
 */
import type { App } from './app'
import type { AppServices } from './services'

export interface PlaceServices extends Pick<AppServices, 'openMapType' | 'openMapNavigation' | 'selectMapNavigation'> {
  /** Opens the system's position settings. */
  openPosition(): void
}

export function createPlaces(_app: App): PlaceServices {
  const later = () => {}
  return { openMapType: later, openMapNavigation: later, selectMapNavigation: later, openPosition: later }
}
