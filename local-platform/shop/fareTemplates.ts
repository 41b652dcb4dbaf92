import { builtInTemplate, isAmount, isCount, mainland, newRules, type FreightRule } from '@/shop/freight/rules'
import { homes } from '../homepages/homes'
import { freeTemplateOf } from '../mall/goodsSeeds'
import { shopOf, shops, type Shop } from '../mall/shops'
import { newNumber } from '../numbers'
import { answering, done, page, refuse, type Area, type Db } from '../platform'

interface FareTemplate {
  id: string
  /** The merchant's number. */
  owner: string
  templateName: string
  /** Where the goods are sent from. */
  shopAddr: string
  rules: FreightRule[]
}

declare module '../platform' {
  interface Db {
    fareTemplates: FareTemplate[]
  }
}

export const builtIn = (owner: string, shopAddr: string): FareTemplate => ({
  id: freeTemplateOf(owner),
  owner,
  templateName: builtInTemplate,
  shopAddr,
  rules: newRules(),
})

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
  const changes: Record<string, Partial<FreightRule>> = {
    [mainland]: near,
    新疆维吾尔自治区: notDelivered('2'),
    西藏自治区: notDelivered('5'),
    ...Object.fromEntries(farRegions.map(region => [region, far])),
  }
  return newRules().map(rule => ({ ...rule, ...changes[rule.region] }))
}

/** The first one prices the shop's parcels. */
function seedTemplates({ shopId, cityAddr }: Shop): FareTemplate[] {
  const fee = cityAddr.startsWith('广东省') ? 8 : 12
  const from199 = { isInclPostageByif: 'T', isInclPostageByifType: '2', pieceNo: '0', amount: '199' }
  const own = {
    标准快递: rulesWith(byPieces(50, fee, 50, 4.5), byPieces(50, fee + 10, 50, 8)),
    满199元包邮: rulesWith({ ...byPieces(50, fee, 50, 4.5), ...from199 }, byPieces(50, fee + 10, 50, 8)),
    '模架、钢材等重货按件计费': rulesWith(byPieces(1, 25, 1, 12), notDelivered('3')),
    样品全国包邮: rulesWith(free, free),
  }
  return [
    builtIn(shopId, cityAddr),
    ...Object.entries(own).map(([templateName, rules], index) => ({
      id: String(Number(freeTemplateOf(shopId)) + index + 1),
      owner: shopId,
      templateName,
      shopAddr: cityAddr,
      rules,
    })),
  ]
}

function isSound(rule: FreightRule) {
  if (rule.carryWay === '4') return /^[1-7]$/.test(rule.cause)
  if (rule.carryWay !== '2') return rule.carryWay === '1'
  const isThreshold = rule.isInclPostageByifType === '1' ? isCount(rule.pieceNo) : isAmount(rule.amount)
  return (
    [rule.firstPiece, rule.secondPiece].every(isCount) &&
    [rule.firstAmount, rule.secondAmount].every(isAmount) &&
    (rule.isInclPostageByif === 'F' || isThreshold)
  )
}

const regionsOf = (rules: FreightRule[]) => rules.map(({ region }) => region).join()
const findTemplate = (db: Db, id: string) => db.fareTemplates.find(template => template.id === id)
const isBuiltIn = ({ templateName }: Pick<FareTemplate, 'templateName'>) => templateName === builtInTemplate

export const fareTemplates = {
  needs: [shops, homes],
  seed(db) {
    db.fareTemplates = db.shops.flatMap(seedTemplates)
  },
  calls: answering({
    '/usrFareTemplate/query'({ form, db }) {
      const rows = db.fareTemplates.filter(({ owner }) => owner === (form.companyNo || form.usrNo))
      return form.page ? page(rows, form) : done({ rows, records: rows.length })
    },
    '/usrFareTemplate/queryDetails'({ form, db }) {
      const data = findTemplate(db, form.id)
      return data ? done({ data }) : refuse('模板不存在')
    },
    '/usrCarryMode/queryDetails'({ form, db }) {
      const template = findTemplate(db, form.fareId)
      return template ? done({ listData: template.rules }) : refuse('模板不存在')
    },
    '/usrFareTemplate/insert'({ form, db, caller }) {
      const { id, templateName, shopAddr, usrCarryModeStr } = form
      const owner = form.companyNo || form.usrNo
      const known = findTemplate(db, id)
      if (!shopOf(db, owner) || !caller.owns(owner)) return refuse('请先开通店铺')
      if (id && (!known || known.owner !== owner || isBuiltIn(known))) return refuse('模板不存在')
      if (!templateName || templateName.length > 50 || isBuiltIn(form) || !shopAddr) return refuse('模板信息有误')
      const rules: FreightRule[] = JSON.parse(usrCarryModeStr || '[]')
      if (regionsOf(rules) !== regionsOf(newRules()) || !rules.every(isSound)) return refuse('运费规则有误')
      const fields = { templateName, shopAddr, rules }
      if (known) Object.assign(known, fields)
      else db.fareTemplates.push({ id: String(newNumber(db)), owner, ...fields })
      return done()
    },
    '/usrFareTemplate/delete'({ form, db, caller }) {
      const template = findTemplate(db, form.id)
      if (!template || !caller.owns(template.owner) || isBuiltIn(template)) return refuse('模板不存在')
      if (db.goods.some(({ templateId }) => templateId === form.id)) return refuse('有商品正在使用该模板，不能删除')
      db.fareTemplates.splice(db.fareTemplates.indexOf(template), 1)
      return done()
    },
  }),
} satisfies Area
