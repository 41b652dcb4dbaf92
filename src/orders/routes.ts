import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  mallCenterOnePlatformOrder: ['platformOrder', { ofPersons: true }],
  mallOneGoodsCar: ['mallGoodsCar', { mall: 'One' }],
  mallSixGoodsCar: ['mallGoodsCar', { mall: 'Six' }],
  mallTwoGoodsCar: ['goodsCar'],
  mallThreeGoodsCar: ['goodsCar'],
  mallFourGoodsCar: ['goodsCar'],
  mallFiveGoodsCar: ['goodsCar'],
}
