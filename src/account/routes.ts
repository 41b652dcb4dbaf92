/*
 * Maps routes to the screens they share with another route.
 */
import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  login: ['forgetPassWord'],
  register: ['forgetPassWord'],
  userHelpDetailOne: ['userHelpDetail', { processed: true }],
}
