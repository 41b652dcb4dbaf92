/*
 * Gives a test one small screen in a real Vue app, with storage, layers, toast and mask but no
 * platform, router or phone. The page and the storage are set up afresh first, then the app object
 * is filled and provided, then Host mounts the screen with its widgets. The returned helpers read
 * and tap the document, and everything is taken down when the test ends.
 */
import { onTestFinished } from 'vitest'
import { createApp, defineComponent, h, nextTick, type VNodeChild } from 'vue'
import { appKey, type App } from '@/core/app'
import { createCaches } from '@/core/caches'
import { createLayers } from '@/core/layers'
import { createMask } from '@/core/mask'
import { createArea, createStorage } from '@/core/storage'
import { createToast } from '@/core/toast'
import { provideWidgets } from '@/ui/pickers/widgets'

/** Mounts a made-up screen with what the building blocks need of the client; its render function comes from setup. */
export function mountScreen(setup: () => () => VNodeChild) {
  localStorage.clear()
  document.body.innerHTML = '<div id="app"></div><div class="mask" hidden><div class="maskTiele"></div></div>'
  const storage = createStorage(createArea(localStorage))
  const layers = createLayers(storage)
  // Filled only afterwards, because createMask needs the object itself; while it runs, app is
  // still empty.
  const app = {} as App
  Object.assign(app, {
    storage,
    layers,
    caches: createCaches(),
    ...createToast({ toast() {} } as never),
    arrival: () => Promise.resolve(),
    sayLost: console.error,
    ...createMask(app, document),
  })

  const Screen = defineComponent(setup)
  const Host = defineComponent(() => {
    const widgets = provideWidgets()
    // Widgets follow the screen, so those opened from it are drawn in the same app.
    return () => [h(Screen), widgets.map((widget, key) => h(widget, { key }))]
  })
  const vue = createApp(Host)
  vue.provide(appKey, app).mount('#app')
  onTestFinished(() => {
    vue.unmount()
    app.$toast.close()
    document.body.innerHTML = ''
  })

  const settle = async () => {
    // A timer lets promises that are ready run first; nextTick then waits for the rendering they
    // caused.
    await new Promise(resolve => setTimeout(resolve))
    await nextTick()
  }
  // Sees only inline styles, which is how v-show hides an element.
  const isShown = (element: Element) => !element.closest('[style*="display: none"]')

  return {
    app,
    settle,
    texts: (selector: string) =>
      [...document.querySelectorAll(selector)].filter(isShown).map(element => element.textContent),
    async tap(name: string) {
      const named = [...document.querySelectorAll('button')].filter(
        button => isShown(button) && (button.getAttribute('aria-label') === name || button.textContent.trim() === name),
      )
      if (!named.length) throw new Error(`No button is called ${name}`)
      // The last match is taken, so of two buttons with one name the later in the document wins.
      named.at(-1)!.click()
      await settle()
    },
  }
}
