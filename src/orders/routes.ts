/*
 * Maps route names to the screens that serve them, with the values that make one screen act for
 * several routes.
 */
import type { SharedScreens } from '@/core/routes'

/**
 * An entry without a second element passes no values, so its routes show the same screen alike.
 * Each `stage` must be a key of `soldOrders`.
 */
export const sharedScreens: SharedScreens = {
  mallCenterOnePlatformOrder: ['platformOrder', { ofPersons: true }],
  mallOneGoodsCar: ['mallGoodsCar', { mall: 'One' }],
  mallSixGoodsCar: ['mallGoodsCar', { mall: 'Six' }],
  myOrderOutOne: ['salesRequest', { kind: 5 }],
  myOrderOutTwo: ['salesRequest', { kind: 20 }],
  myOrderOutThree: ['salesRequest', { kind: 50 }],
  myOrderOutFour: ['salesRequest', { kind: 40 }],
  shopsOrderDetailOne: ['soldOrder', { stage: 'over' }],
  shopsOrderDetailTwo: ['soldOrder', { stage: 'unpaid' }],
  shopsOrderDetailFour: ['soldOrder', { stage: 'sent' }],
  shopsFactoriesOrderDetail: ['soldOrder', { stage: 'factory' }],
  mallTwoGoodsCar: ['goodsCar'],
  mallThreeGoodsCar: ['goodsCar'],
  mallFourGoodsCar: ['goodsCar'],
  mallFiveGoodsCar: ['goodsCar'],
  shopPrintBillDetailOne: ['invoiceAnswer', { isCompanys: false }],
  shopPrintBillDetailTwo: ['invoiceAnswer', { isCompanys: true }],
}
