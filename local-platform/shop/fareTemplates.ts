/*
 * Keeps the freight templates of shops: lists and reads them, adds or changes them, and deletes
 * them. The insert call also updates, and an id in the form decides which of the two happens.
 * Rules are stored only after isSound has accepted each one and their regions match those of
 * newRules(). The built-in template is told by its name alone, and these calls neither change nor
 * delete it.
 */
import { builtInTemplate, isAmount, isCount, newRules, type FreightRule } from '@/shop/freight/rules'
import { accountNo, answering, done, newNumber, page, refuse, type Area } from '../platform'
import { goodsOf } from '../records/mall/goods'
import { findTemplate, freeTemplateOf, type FareTemplate } from '../records/shop/freight'
import { shopOf } from '../records/shop/shops'

export const systemTemplate = (owner: string, shopAddr: string): FareTemplate => ({
  id: freeTemplateOf(owner),
  owner,
  templateName: builtInTemplate,
  shopAddr,
  rules: newRules(),
})

function isSound(rule: FreightRule) {
  if (rule.carryWay === '4') return /^[1-7]$/.test(rule.cause)
  // Way '1' needs nothing more, '2' goes on to the checks below, and any way other than '1', '2'
  // and '4' fails here.
  if (rule.carryWay !== '2') return rule.carryWay === '1'
  const isThreshold = rule.isInclPostageByifType === '1' ? isCount(rule.pieceNo) : isAmount(rule.amount)
  return (
    [rule.firstPiece, rule.secondPiece].every(isCount) &&
    [rule.firstAmount, rule.secondAmount].every(isAmount) &&
    (rule.isInclPostageByif === 'F' || isThreshold)
  )
}

const regionsOf = (rules: FreightRule[]) => rules.map(({ region }) => region).join()
const isBuiltIn = ({ templateName }: Pick<FareTemplate, 'templateName'>) => templateName === builtInTemplate

export const fareTemplates = {
  calls: answering({
    '/usrFareTemplate/query'({ form, db }) {
      const rows = db.fareTemplates.filter(({ owner }) => owner === accountNo(form))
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
      const owner = accountNo(form)
      const known = findTemplate(db, id)
      if (!shopOf(db, owner) || !caller.owns(owner)) return refuse('请先开通店铺')
      // An empty id asks for a new template; any other must name a template of the same owner that
      // isn't built in.
      if (id && (!known || known.owner !== owner || isBuiltIn(known))) return refuse('模板不存在')
      if (!templateName || templateName.length > 50 || isBuiltIn(form) || !shopAddr) return refuse('模板信息有误')
      const rules: FreightRule[] = JSON.parse(usrCarryModeStr || '[]')
      // The regions are compared as one joined string, so the same regions in another order are
      // refused too.
      if (regionsOf(rules) !== regionsOf(newRules()) || !rules.every(isSound)) return refuse('运费规则有误')
      const fields = { templateName, shopAddr, rules }
      // Assigning in place keeps id and owner, so goods that point to this template by templateId
      // stay attached.
      if (known) Object.assign(known, fields)
      else db.fareTemplates.push({ id: String(newNumber(db)), owner, ...fields })
      return done()
    },
    '/usrFareTemplate/delete'({ form, db, caller }) {
      const template = findTemplate(db, form.id)
      if (!template || !caller.owns(template.owner) || isBuiltIn(template)) return refuse('模板不存在')
      // Goods refer to a template by id, so deleting one in use would leave them without freight
      // rules.
      if (goodsOf(db, template.owner).some(({ templateId }) => templateId === form.id))
        return refuse('有商品正在使用该模板，不能删除')
      db.fareTemplates.splice(db.fareTemplates.indexOf(template), 1)
      return done()
    },
  }),
} satisfies Area
