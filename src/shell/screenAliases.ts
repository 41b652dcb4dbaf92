/*
 * Maps route names to the screen file that serves them and to its props, so that several routes
 * can share one file. `screensOfMall` makes the same seven entries for each mall, and the table
 * merges them with those that only some malls or other areas have. An entry written after the
 * spread would win over a generated one of the same name.
 */
import type { RouteName } from './routes'

type Alias = [file: string, props?: Record<string, unknown>]
type Aliases = Partial<Record<RouteName, Alias>>

/**
 * Each word becomes part of seven route names, so it must be spelt as in `RouteName`.
 */
const malls = ['One', 'Two', 'Three', 'Four', 'Five', 'Six'] as const

/**
 * "Two" gives `mallCenterTwoMain` and `mallCenterTwoLocation`, both on `mallCentre` and told apart
 * by `mode`; its two goods lists differ in `by`.
 */
const screensOfMall = (mall: (typeof malls)[number]): Aliases => ({
  [`mallCenter${mall}Main`]: ['mallCentre', { mall, mode: 'home' }],
  [`mallCenter${mall}Location`]: ['mallCentre', { mall, mode: 'local' }],
  [`mall${mall}ClassList`]: ['mallClassList', { mall }],
  [`mall${mall}Service`]: ['mallService'],
  [`mall${mall}GoodsList`]: ['mallGoodsList', { mall, by: 'class' }],
  [`mall${mall}SearchGoodsList`]: ['mallGoodsList', { mall, by: 'word' }],
  [`mall${mall}GoodsDetail`]: ['goodsDetail'],
})

/** Routes that another screen's file serves, with the props that tell them apart. */
export const screenAliases: Aliases = {
  eIndex: ['pIndex', { route: 'eIndex' }],
  ...Object.assign({}, ...malls.map(screensOfMall)),
  operationCenter: ['shopFront', { front: 'operationCenter' }],
  operationCenterGoodsList: ['shopGoodsOfClass', { front: 'operationCenter' }],
  eShopGoodsDetail: ['goodsDetail'],
  operationCenterGoodsDetail: ['goodsDetail'],
  shopGoodsDetail: ['goodsDetail'],
  mallCenterOnePlatformOrder: ['platformOrder', { ofPersons: true }],
  mallOneGoodsCar: ['mallGoodsCar', { mall: 'One' }],
  mallSixGoodsCar: ['mallGoodsCar', { mall: 'Six' }],
  mallTwoGoodsCar: ['goodsCar'],
  mallThreeGoodsCar: ['goodsCar'],
  mallFourGoodsCar: ['goodsCar'],
  mallFiveGoodsCar: ['goodsCar'],
  mallOneMy: ['mallMy', { mall: 'One' }],
  mallSixMy: ['mallMy', { mall: 'Six' }],
  mallOneBillList: ['monthBills'],
  mallSixBillList: ['monthBills'],
  login: ['forgetPassWord'],
  register: ['forgetPassWord'],
  userHelpDetailOne: ['userHelpDetail', { processed: true }],
}
