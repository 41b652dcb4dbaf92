/*
 * Assembles the client from the history, phone, settings, fetch and WebSocket that the caller
 * passes in. Shared state comes first, in `base`; then the service factories take the still
 * incomplete `app` and return their methods, which `assemble` defines on that same object. The
 * finished object is provided to the Vue app under `appKey` and returned with the app and its
 * router. Mounting is left to the caller.
 */
import { createApp, shallowRef } from 'vue'
import type { RouterHistory } from 'vue-router'
import { createChat } from '@/chat'
import { createMarks } from '@/comments/markServices'
import { appKey, type App } from '@/core/app'
import { createCaches } from '@/core/caches'
import { createClipboard } from '@/core/clipboard'
import { createConstants } from '@/core/constants'
import { createDeedServices } from '@/core/deed'
import { createHandover } from '@/core/handover'
import { createIdentity } from '@/core/identity'
import { createLayers } from '@/core/layers'
import { createMask } from '@/core/mask'
import { createNavigation } from '@/core/navigation'
import { createPictures } from '@/core/pictures'
import { createQuestionServices } from '@/core/questions'
import { createRequests, type Send } from '@/core/request'
import { createRestart } from '@/core/restart'
import { routeRecord } from '@/core/routes'
import type { Screen } from '@/core/screen'
import { isMouldEdition, type Settings } from '@/core/settings'
import { createArea, createStorage } from '@/core/storage'
import { createToast } from '@/core/toast'
import { createPayments } from '@/payments'
import { createFoundOrder } from '@/payments/foundOrder'
import type { Phone } from '@/phone/phone'
import { createAccount } from '@/services/account'
import { createBack } from '@/services/back'
import { createGoods } from '@/services/goods'
import { createLocalDatabase } from '@/services/localDatabase'
import { createMalls } from '@/services/malls'
import { createPlaces } from '@/services/places'
import { createPosition } from '@/services/position'
import { createPrompts } from '@/services/prompts'
import { createRights } from '@/services/rights'
import { createScan } from '@/services/scan'
import { createSharing } from '@/services/sharing'
import { createSmsNotices } from '@/services/smsNotices'
import { createStart, startsAfresh } from '@/services/start'
import { createTemplates } from '@/services/templates'
import { createVersion } from '@/services/version'
import { createWindows } from '@/services/windows'
import AppRoot from './App.vue'
import { createLostFiles } from './lostFiles'
import { createClientRouter } from './screens'

interface ClientOptions {
  history: RouterHistory
  phone: Phone
  settings: Settings
  fetch: Send
  WebSocket: typeof globalThis.WebSocket
}

/** Builds the whole client; nothing of it lives outside. */
export function createClient({ history, phone, settings, fetch, WebSocket }: ClientOptions) {
  const area = createArea(localStorage)
  const storage = createStorage(area)
  // Reads the location as it was found, before the next step may replace it. `createStart` gets
  // this same answer further down instead of asking again.
  const isFreshStart = startsAfresh({ phone, storage }, history.location)
  // A fresh start begins on the boot page, so no other screen's files are loaded for it.
  if (isFreshStart && isMouldEdition(settings)) history.replace(routeRecord('voraBootPage').path)
  const { router, join } = createClientRouter(history)
  // Shallow: assigning another screen triggers watchers, while the screen object itself isn't made
  // reactive, so changes inside it go unnoticed.
  const screen = shallowRef<Screen>()

  // `satisfies` checks these fields against `App` but keeps their exact type, from which
  // `assemble` works out whether the whole is complete.
  const base = {
    settings,
    phone,
    storage,
    screen,
    _const: createConstants(settings.fileServer),
    caches: createCaches(),
    me: createIdentity(storage),
    layers: createLayers(storage),
    isShown: (...names) => names.some(name => name === screen.value?.name),
    // The callback runs before `Promise.resolve` wraps its result. A rejected promise is logged
    // here, but an error thrown at once goes on to the caller.
    callScreen(name, ...args) {
      // TypeScript can't match the arguments to a generic name, hence the cast; callers are still
      // checked by the signature in `App`.
      const callback = screen.value?.callbacks[name] as ((...args: unknown[]) => unknown) | undefined
      // Many callbacks wait for the server; they tell the user of a lost answer themselves.
      Promise.resolve(callback?.(...args)).catch(console.error)
    },
  } satisfies Partial<App>

  // Each service finds the others through `app` when it runs.
  const app = base as unknown as App
  // All factories have run before `assemble` starts, so while it is being created a service may
  // read from `app` only what `base` holds. Calling another service's method there would fail;
  // inside its own methods it is fine. `complete` and `app` are the same object, only typed
  // differently.
  const complete: App = assemble(
    base,
    createNavigation(router, join),
    createHandover(app, router, area),
    createRestart(app, router),
    createToast(phone),
    createMask(app, document),
    createRequests(app, fetch),
    createDeedServices(app),
    createQuestionServices(app),
    createPictures(app),
    createClipboard(app),
    createAccount(app),
    createBack(app),
    createChat(app, WebSocket),
    createGoods(app),
    createMalls(app),
    createMarks(app),
    createPayments(app),
    createFoundOrder(),
    createSmsNotices(app),
    createPlaces(app),
    createPosition(app),
    createLocalDatabase(app),
    createPrompts(app),
    createRights(app),
    createScan(app),
    createSharing(app),
    createTemplates(app),
    createVersion(app),
    createWindows(app),
    createStart(app, isFreshStart),
  )

  const vue = createApp(AppRoot).use(router).provide(appKey, complete)
  // Errors of what a tap has started, when nothing else caught them.
  vue.config.errorHandler = (error, _screen, place) =>
    /event handler|runtime-[56]$/.test(place) ? complete.sayLost(error) : console.error(error)
  createLostFiles(complete, router)
  return { app: complete, vue, router }
}

/**
 * Intersects a tuple member by member: `[A, B]` becomes `A & B & unknown`, which is just `A & B`.
 */
type All<Parts> = Parts extends [infer First, ...infer Rest] ? First & All<Rest> : unknown

/** Puts the services into the first part; a service that is missing doesn't fit `App`. */
function assemble<Parts extends object[]>(...parts: Parts) {
  // The first part is changed in place, not copied. That is why the services, which were given
  // `app` earlier, see everything added to it.
  const [whole, ...services] = parts
  // Copying descriptors keeps a getter a getter; `Object.assign` would read it once and store that
  // value. Only own properties are taken, so methods on a prototype would be lost. Where two parts
  // share a name, the later one wins.
  for (const service of services) Object.defineProperties(whole, Object.getOwnPropertyDescriptors(service))
  return whole as All<Parts>
}
