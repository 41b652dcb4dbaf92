/*
 * Binds the four stores to the Pinia instance passed in, so they can be reached through one object
 * without relying on an active instance.
 */
import type { Pinia } from 'pinia'
import { useIndexStore } from './main'
import { usePageManagerStore } from './pageManager'
import { useSocializingStore } from './socializing'
import { useUserStore } from './user'

export type { KeypadData, PayRequest } from './main'

export const createStores = (pinia: Pinia) => ({
  index: useIndexStore(pinia),
  socializing: useSocializingStore(pinia),
  user: useUserStore(pinia),
  pageManager: usePageManagerStore(pinia),
})
export type Stores = ReturnType<typeof createStores>
