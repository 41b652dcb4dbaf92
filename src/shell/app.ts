/*
 * Declares the one object through which screens and services reach each other: the service
 * interfaces merged with shared state such as settings, caches, identity and stores. It is
 * provided to the component tree under `appKey`, and `useApp` hands it to the component that asks.
 * `screen` holds the screen now shown; `isShown` and `callScreen` work on that value, so what they
 * do changes with navigation.
 */
import { inject, type InjectionKey, type ShallowRef } from 'vue'
import type { Phone } from '@/phone/phone'
import type { BackServices } from './back'
import type { Caches } from './caches'
import type { ScreenCallbacks } from './callbacks'
import type { ChatServices } from './chat'
import type { Constants } from './constants'
import type { DialogServices } from './dialogs'
import type { GoodsServices } from './goods'
import type { Identity } from './identity'
import type { Layers } from './layers'
import type { MallServices } from './malls'
import type { MaskServices } from './mask'
import type { Navigation } from './navigation'
import type { NoticeServices } from './notice'
import type { PaymentServices } from './payments'
import type { PictureServices } from './pictures'
import type { PlaceServices } from './places'
import type { PositionServices } from './position'
import type { RequestServices } from './request'
import type { RightsServices } from './rights'
import type { RouteName } from './routes'
import type { Screen } from './screen'
import type { AppServices } from './services'
import type { Settings } from './settings'
import type { SharingServices } from './sharing'
import type { StartServices } from './start'
import type { AppStorage } from './storage'
import type { useIndexStore } from './store'
import type { usePageManagerStore } from './store/pageManager'
import type { useSocializingStore } from './store/socializing'
import type { useUserStore } from './store/user'
import type { TemplateServices } from './templates'
import type { ToastServices } from './toast'
import type { VersionServices } from './version'

/** Everything that screens share: services, settings, caches, store. */
export interface App
  extends
    AppServices,
    BackServices,
    ChatServices,
    DialogServices,
    GoodsServices,
    MallServices,
    MaskServices,
    Navigation,
    NoticeServices,
    PaymentServices,
    PictureServices,
    PlaceServices,
    PositionServices,
    RequestServices,
    RightsServices,
    SharingServices,
    StartServices,
    TemplateServices,
    ToastServices,
    VersionServices {
  settings: Settings
  _const: Constants
  caches: Caches
  phone: Phone
  storage: AppStorage
  me: Identity
  layers: Layers
  /**
   * The members are typed by what the store functions return, so a change in a store's setup shows
   * up here without a second declaration.
   */
  store: {
    index: ReturnType<typeof useIndexStore>
    socializing: ReturnType<typeof useSocializingStore>
    user: ReturnType<typeof useUserStore>
    pageManager: ReturnType<typeof usePageManagerStore>
  }
  /** The screen shown. */
  screen: ShallowRef<Screen | undefined>
  /**
   * True when the screen shown has one of the given names; false when no name is given or no
   * screen is set yet.
   */
  isShown(...names: RouteName[]): boolean
  /** Runs a callback of the screen shown; one that it lacks is skipped. */
  callScreen<Name extends keyof ScreenCallbacks>(name: Name, ...args: Parameters<ScreenCallbacks[Name]>): void
}

/**
 * A symbol matches by identity, so provider and consumers have to import this very constant; a
 * second `Symbol('app')` would find nothing.
 */
export const appKey: InjectionKey<App> = Symbol('app')

/**
 * `inject` needs a component's setup or an app context, so call this there and keep the result for
 * later callbacks. The `!` is for the type checker only: without a provider the result is
 * undefined at run time.
 */
export function useApp(): App {
  return inject(appKey)!
}
