import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  mallCenterOnePlatformOrder: ['platformOrder', { ofPersons: true }],
  mallOneGoodsCar: ['mallGoodsCar', { mall: 'One' }],
  mallSixGoodsCar: ['mallGoodsCar', { mall: 'Six' }],
  myOrderOutOne: ['salesRequest', { kind: 5 }],
  myOrderOutTwo: ['salesRequest', { kind: 20 }],
  myOrderOutThree: ['salesRequest', { kind: 50 }],
  myOrderOutFour: ['salesRequest', { kind: 40 }],
  mallTwoGoodsCar: ['goodsCar'],
  mallThreeGoodsCar: ['goodsCar'],
  mallFourGoodsCar: ['goodsCar'],
  mallFiveGoodsCar: ['goodsCar'],
}
