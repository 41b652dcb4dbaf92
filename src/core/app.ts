import { inject, type InjectionKey, type ShallowRef } from 'vue'
import type { Phone } from '@/phone/phone'
import type { Caches } from './caches'
import type { Constants } from './constants'
import type { Identity } from './identity'
import type { Layers } from './layers'
import type { RouteName } from './routes'
import type { Screen, ScreenCallbacks } from './screen'
import type { Settings } from './settings'
import type { AppStorage } from './storage'

/** Everything that screens share. Each service adds itself where it is written. */
export interface App {
  settings: Settings
  _const: Constants
  caches: Caches
  phone: Phone
  storage: AppStorage
  me: Identity
  layers: Layers
  /** The screen shown. */
  screen: ShallowRef<Screen | undefined>
  isShown(...names: RouteName[]): boolean
  /** Runs a callback of the screen shown; one that it lacks is skipped. */
  callScreen<Name extends keyof ScreenCallbacks>(name: Name, ...args: Parameters<ScreenCallbacks[Name]>): void
}

export const appKey: InjectionKey<App> = Symbol('app')

export function useApp(): App {
  return inject(appKey)!
}
