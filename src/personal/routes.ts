/*
 * Has `eInfo` use the screen of `pInfo`, marked with `ofCompany`.
 */
import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  eInfo: ['pInfo', { ofCompany: true }],
}
