import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  pAndSMainTwo: ['pAndSMain'],
}
