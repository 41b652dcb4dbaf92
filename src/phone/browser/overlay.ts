import { createApp, type App, type Component } from 'vue'
import './native.css'

/** Lays a component of the phone's own over the page, loaded when it is first needed; gives the function that removes it. */
export function openOverlay(load: () => Promise<{ default: Component }>, props: Record<string, unknown>): () => void {
  const place = document.createElement('div')
  place.className = 'native'
  document.body.append(place)
  let view: App | undefined

  void load().then(({ default: component }) => {
    if (!place.isConnected) return
    view = createApp(component, props)
    view.mount(place)
  })
  return () => {
    view?.unmount()
    place.remove()
  }
}
