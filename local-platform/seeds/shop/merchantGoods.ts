/*
 * Adds further goods for two merchants, covering the states of shelf and review, then settles
 * which freight template each of the goods uses. New goods are cloned from one that the merchant
 * already sells, so the mall's goods must be there first. The template pass runs last and covers
 * old and new goods alike.
 */
import type { Db, Seed } from '../../platform'
import { addGoods, sellerOf, type Goods } from '../../records/mall/goods'
import { parcelTemplateOf } from '../../records/shop/freight'
import { auditStates } from '../../reviews'
import { unlisted } from '../../shop/merchantGoods'
import { day } from '../../times'
import { goods } from '../mall/goods'
import { shopClassAt } from '../mall/shelves'
import { bills } from '../wallet/bills'
import { fareTemplates } from './fareTemplates'

const { inReview, passed, refused } = auditStates
/**
 * Spread after unlisted, so these states win over the ones it brings.
 */
const isInReview = { shopAuditState: inReview, shopState: 0 }
const isRejected = { shopAuditState: refused, shopState: 0 }
const isOff = { shopState: 0 }

/**
 * Goods on the mall are held back through state and auditState, in place of the shop's own pair of
 * fields.
 */
const listingIsInReview = { state: 0, auditState: inReview }
const listingIsRejected = { state: 0, auditState: refused }

/** On the shelf there, unless it is told otherwise. */
const onMall = (mallType: string, states: Partial<Goods> = {}) => ({
  mallType,
  state: 5,
  auditState: passed,
  ...states,
})

/** What else the two merchants of the demonstration sell, each with a picture: every state of a shelf and a review. */
const others: Record<string, [picture: string, name: string, states: Partial<Goods>][]> = {
  '2001': [
    ['pillar', '精密导柱导套组合 SUJ2 高频淬火 公差g6 可配石墨铜套 来图定制 三天交货', { ...unlisted, ...isInReview }],
    ['screw', '模胚吊环螺丝 国标加厚 电镀白锌', { ...unlisted, ...isInReview }],
    ['spray', '过期脱模剂 半价处理', { ...unlisted, ...isRejected }],
    ['fitting', '模具水管快速接头 2025旧款', { ...unlisted, ...isOff }],
    ['sleeve', '滚珠导套 冲压模专用 H级', unlisted],
    ['drill', '麻花钻头套装 高速钢 直柄 1-13mm', onMall('1')],
    ['gauge', '数显卡尺 不锈钢 0-150mm', onMall('1', { state: 0 })],
    ['spring', '耐高温模具弹簧 棕色重载荷', onMall('1', listingIsInReview)],
    ['pins', '模具锁模扣 尼龙开闭器 拉模胶塞', onMall('1', listingIsRejected)],
    ['ring', '不锈钢定位圈 加工中心出品', onMall('4', listingIsInReview)],
  ],
  '1002': [
    ['stone', '手工抛光套装 油石砂纸钻石膏 师傅带徒弟同款 送使用说明', { ...unlisted, ...isInReview }],
    ['bar', '自制打样料把 一次性', { ...unlisted, ...isRejected }],
    ['wheel', '旧款砂轮片 清仓', { ...unlisted, ...isOff }],
    ['spray', '模具防锈油 500ml 长效型', unlisted],
    ['stone', '纤维油石 超声波抛光专用', onMall('8', listingIsInReview)],
    ['spray', '模具清洗剂 大桶装', onMall('8', listingIsRejected)],
    ['wheel', '羊毛毡抛光轮 3mm柄', onMall('23', { state: 0 })],
  ],
}

function seedOthers(db: Db, now: number) {
  for (const [owner, rows] of Object.entries(others)) {
    // Looked up once, before the merchant's rows are added. Each row gets its own deep clone, so
    // nested values are not shared between goods.
    const model = db.goods.find(row => sellerOf(row) === owner)!
    for (const [index, [picture, goodsName, states]] of rows.entries()) {
      // The class is borrowed from the first goods on the same mall; if there are none, the one in
      // unlisted serves.
      const { topType, midType, typeId, typeName } = db.goods.find(row => row.mallType === states.mallType) ?? unlisted
      // The sales and comment counts are reset, as the clone would otherwise carry over the
      // model's. Each row is a day older than the one before: index 3 is dated three days ago.
      addGoods(db, {
        ...structuredClone(model),
        goodsName,
        goodsImage: `${picture}.svg`,
        topType,
        midType,
        typeId,
        typeName,
        salesQty: '0',
        shopSalesQty: '0',
        orderNumber: '0',
        tempSalesQty: '0',
        commentnum: 0,
        createDate: now - index * day,
        ...states,
      })
    }
  }
}

export const merchantGoods = {
  needs: [goods, fareTemplates, bills],
  seed(db, clock) {
    // Must come before the loop over the templates, because the clones arrive with their model's
    // templateId.
    seedOthers(db, clock.now())
    // A class that nothing stands in.
    for (const owner of Object.keys(others)) shopClassAt(db, owner, ['清仓特价'])
    for (const record of db.goods) {
      // A template counts only if it belongs to the seller. Goods pointing to another shop's, or
      // to none that exists, fall back to the seller's parcel template.
      const isOwn = db.fareTemplates.some(({ id, owner }) => id === record.templateId && owner === sellerOf(record))
      if (!isOwn) record.templateId = parcelTemplateOf(sellerOf(record))
    }
  },
} satisfies Seed
