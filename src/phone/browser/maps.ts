/*
 * Opens a map in an overlay and steers it through a shared reactive state, while searches go to a
 * list of places loaded on first use.
 */
import { shallowReactive } from 'vue'
import type { GeoPoint, MapMarker, Maps, MapView } from '../phone'
import { openOverlay } from './overlay'

/** What a map shows; the component follows it. */
export interface MapState {
  centre?: GeoPoint
  zoom: number
  markers: MapMarker[]
  user?: GeoPoint
}

const places = async () => (await import('./places')).localPlaces

export const browserMaps: Maps = {
  open(view: MapView) {
    // Only replacing a property is noticed, not a change within it: a marker pushed into the list
    // would go unseen.
    const state: MapState = shallowReactive({ centre: view.centre, zoom: view.zoom, markers: view.markers ?? [] })
    const close = openOverlay(() => import('./MapWindow.vue'), { view, state }, view.onBack)
    return {
      close,
      // The copy counts as a change even when the same point is shown again. Without a zoom the
      // present one stays.
      show: (centre, zoom = state.zoom) => void Object.assign(state, { centre: { ...centre }, zoom }),
      mark: markers => void (state.markers = markers),
      showUser: point => void (state.user = point),
    }
  },
  search: async (text, where) => (await places()).search(text, where),
  geocode: async address => (await places()).geocode(address),
  reverseGeocode: async point => (await places()).reverseGeocode(point),
}
