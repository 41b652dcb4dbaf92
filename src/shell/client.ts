import { createPinia } from 'pinia'
import { createApp, shallowRef } from 'vue'
import type { RouterHistory } from 'vue-router'
import type { Phone } from '@/phone/phone'
import AppRoot from './App.vue'
import { appKey, type App } from './app'
import { createAccount } from './account'
import { createBack } from './back'
import { createCaches } from './caches'
import { createChat } from './chat'
import { createConstants } from './constants'
import { createDialogs } from './dialogs'
import { createGoods } from './goods'
import { createIdentity } from './identity'
import { createLayers } from './layers'
import { createMalls } from './malls'
import { createMask } from './mask'
import { createClientRouter, createNavigation } from './navigation'
import { createNotice } from './notice'
import { createPayments } from './payments'
import { createPictures } from './pictures'
import { createPlaces } from './places'
import { createPosition } from './position'
import { createRequests } from './request'
import { createRights } from './rights'
import { createScan } from './scan'
import type { Screen } from './screen'
import type { Settings } from './settings'
import { createSharing } from './sharing'
import { createSmsNotices } from './smsNotices'
import { createStart } from './start'
import { createStorage } from './storage'
import { useIndexStore } from './store'
import { usePageManagerStore } from './store/pageManager'
import { useSocializingStore } from './store/socializing'
import { useUserStore } from './store/user'
import { createTemplates } from './templates'
import { createToast } from './toast'
import { createVersion } from './version'
import { createWindows } from './windows'

interface ClientOptions {
  history: RouterHistory
  phone: Phone
  settings: Settings
  fetch: typeof globalThis.fetch
  WebSocket: typeof globalThis.WebSocket
}

/** Builds the whole client; nothing of it lives outside. */
export function createClient({ history, phone, settings, fetch, WebSocket }: ClientOptions) {
  const pinia = createPinia()
  const router = createClientRouter(history)
  const storage = createStorage(localStorage)
  const screen = shallowRef<Screen>()

  const app = {
    settings,
    phone,
    storage,
    screen,
    _const: createConstants(settings.fileServer),
    caches: createCaches(),
    me: createIdentity(storage),
    layers: createLayers(storage),
    store: {
      index: useIndexStore(pinia),
      socializing: useSocializingStore(pinia),
      user: useUserStore(pinia),
      pageManager: usePageManagerStore(pinia),
    },
    isShown: (...names) => names.some(name => name === screen.value?.name),
    callScreen(name, ...args) {
      const callback = screen.value?.callbacks[name] as ((...args: unknown[]) => unknown) | undefined
      // Many wait for the server; a lost answer is theirs alone.
      Promise.resolve(callback?.(...args)).catch(console.error)
    },
  } as App

  // Each part finds the others through `app` when it runs.
  const parts = [
    createNavigation(router),
    createToast(phone),
    createMask(document, app.layers),
    createNotice(),
    createRequests(app, fetch),
    createAccount(app),
    createBack(app),
    createChat(app, WebSocket),
    createDialogs(app),
    createGoods(app),
    createMalls(app),
    createPayments(app),
    createSmsNotices(app),
    createPictures(app),
    createPlaces(app),
    createPosition(app),
    createRights(app),
    createScan(app),
    createSharing(app),
    createTemplates(app),
    createVersion(app),
    createWindows(app),
    createStart(app),
  ]
  for (const part of parts) Object.defineProperties(app, Object.getOwnPropertyDescriptors(part))

  const vue = createApp(AppRoot).use(pinia).use(router).provide(appKey, app)
  return { app, vue, router }
}
