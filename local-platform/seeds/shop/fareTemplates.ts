/*
 * Gives each shop its freight templates: the system one first, then four of its own with rules by
 * region. The rules start from the standard set and are changed only where a region is named.
 * Shops must exist beforehand, since their ids and addresses shape the result.
 */
import { mainland, newRules, type FreightRule } from '@/shop/freight/rules'
import type { Seed } from '../../platform'
import { freeTemplateOf, type FareTemplate } from '../../records/shop/freight'
import type { Shop } from '../../records/shop/shops'
import { systemTemplate } from '../../shop/fareTemplates'
import { shops } from '../mall/shops'
import { storeOf1001 } from '../mall/storeOf1001'

const byPieces = (firstPiece: number, firstAmount: number, secondPiece: number, secondAmount: number) => ({
  carryWay: '2',
  firstPiece: String(firstPiece),
  firstAmount: String(firstAmount),
  secondPiece: String(secondPiece),
  secondAmount: String(secondAmount),
})
const notDelivered = (cause: string) => ({ carryWay: '4', cause })
const free = { carryWay: '1' }

const farRegions = ['青海省', '甘肃省', '宁夏回族自治区', '海南省', '内蒙古自治区']
const rulesWith = (near: Partial<FreightRule>, far: Partial<FreightRule>): FreightRule[] => {
  // The five far regions share one change, while 新疆 and 西藏 are refused whatever is passed in.
  const changes: Record<string, Partial<FreightRule>> = {
    [mainland]: near,
    新疆维吾尔自治区: notDelivered('2'),
    西藏自治区: notDelivered('5'),
    ...Object.fromEntries(farRegions.map(region => [region, far])),
  }
  // A region without a change spreads undefined, which adds nothing and keeps the standard rule.
  return newRules().map(rule => ({ ...rule, ...changes[rule.region] }))
}

/** The first one prices the shop's parcels. */
function seedTemplates({ shopId, cityAddr }: Shop): FareTemplate[] {
  // A shop in 广东省 starts at 8 and its far regions at 18; elsewhere it is 12 and 22.
  const fee = cityAddr.startsWith('广东省') ? 8 : 12
  const from199 = { isInclPostageByif: 'T', isInclPostageByifType: '2', pieceNo: '0', amount: '199' }
  const own = {
    标准快递: rulesWith(byPieces(50, fee, 50, 4.5), byPieces(50, fee + 10, 50, 8)),
    满199元包邮: rulesWith({ ...byPieces(50, fee, 50, 4.5), ...from199 }, byPieces(50, fee + 10, 50, 8)),
    '模架、钢材等重货按件计费': rulesWith(byPieces(1, 25, 1, 12), notDelivered('3')),
    样品全国包邮: rulesWith(free, free),
  }
  // The ids run on from the shop's free template, plus 1 to 4 in the order written above.
  return [
    systemTemplate(shopId, cityAddr),
    ...Object.entries(own).map(([templateName, rules], index) => ({
      id: String(Number(freeTemplateOf(shopId)) + index + 1),
      owner: shopId,
      templateName,
      shopAddr: cityAddr,
      rules,
    })),
  ]
}

export const fareTemplates = {
  needs: [shops, storeOf1001],
  seed(db) {
    db.fareTemplates = db.shops.flatMap(seedTemplates)
  },
} satisfies Seed
