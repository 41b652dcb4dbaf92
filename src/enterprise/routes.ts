/*
 * Groups each route with the one that shares its screen.
 */
import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  pImgList: ['eImgList'],
  pCreateImg: ['eCreateImg'],
  officeEnvList: ['productsList'],
  eCreateOfficeEnv: ['eCreateProducts'],
}
