import { createApp, type App, type Component } from 'vue'
import './native.css'

/**
 * Lays a component of the phone's own over the page, loaded when it is first needed; gives the function that removes it.
 * `lost` runs when it can't be loaded, and takes back what was raised for it.
 */
export function openOverlay(
  load: () => Promise<{ default: Component }>,
  props: Record<string, unknown>,
  lost: () => void,
): () => void {
  const place = document.createElement('div')
  place.className = 'native'
  document.body.append(place)
  let view: App | undefined

  function show({ default: component }: { default: Component }) {
    if (!place.isConnected) return
    view = createApp(component, props)
    view.mount(place)
  }
  load().then(show, error => {
    console.error(error)
    place.remove()
    lost()
  })
  return () => {
    view?.unmount()
    place.remove()
  }
}
