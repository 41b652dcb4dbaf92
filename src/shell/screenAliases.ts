import type { RouteName } from './routes'

/** Routes that another screen's file serves, with the props that tell them apart. */
export const screenAliases: Partial<Record<RouteName, [file: string, props?: Record<string, unknown>]>> = {
  eShopGoodsDetail: ['goodsDetail'],
  mallFiveGoodsDetail: ['goodsDetail'],
  mallFourGoodsDetail: ['goodsDetail'],
  mallOneGoodsDetail: ['goodsDetail'],
  mallSixGoodsDetail: ['goodsDetail'],
  mallThreeGoodsDetail: ['goodsDetail'],
  mallTwoGoodsDetail: ['goodsDetail'],
  operationCenterGoodsDetail: ['goodsDetail'],
  shopGoodsDetail: ['goodsDetail'],
  login: ['forgetPassWord'],
  register: ['forgetPassWord'],
  userHelpDetailOne: ['userHelpDetail', { processed: true }],
}
