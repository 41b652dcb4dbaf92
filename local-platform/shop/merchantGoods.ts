import { verifyInteger, verifyPrice } from '@/helpers/validators'
import { readSkus, readSpecRows, readTiers, summary } from '@/mall/formats'
import { finds } from '../finds'
import { findGoods, goods, ownerOf, reviewsOf, type Goods } from '../mall/goods'
import { parcelTemplateOf, shopClassAt } from '../mall/goodsSeeds'
import { shopOf } from '../mall/shops'
import { answeredSkus, answeredTiers } from '../mall/terms'
import { answering, done, page, refuse, type Area, type Call, type Db, type Platform } from '../platform'
import { fareTemplates } from './fareTemplates'

const onSale = 5
const day = 86_400_000

/** A goods that no mall lists. */
const unlisted = { mallType: '', topType: '', midType: '', typeId: '', typeName: '', state: 0, auditState: 0 }
const waits = { shopAuditState: 0, shopState: 0 }
const isRejected = { shopAuditState: 2, shopState: 0 }
const isOff = { shopState: 0 }
const listingWaits = { state: 0, auditState: 0 }
const listingIsRejected = { state: 0, auditState: 2 }

/** On the shelf there, unless it is told otherwise. */
const onMall = (mallType: string, states: Partial<Goods> = {}) => ({
  mallType,
  state: onSale,
  auditState: 1,
  ...states,
})

/** What else the two merchants of the demonstration sell, each with a picture: every state of a shelf and a review. */
const others: Record<string, [picture: string, name: string, states: Partial<Goods>][]> = {
  '2001': [
    ['pillar', '精密导柱导套组合 SUJ2 高频淬火 公差g6 可配石墨铜套 来图定制 三天交货', { ...unlisted, ...waits }],
    ['screw', '模胚吊环螺丝 国标加厚 电镀白锌', { ...unlisted, ...waits }],
    ['spray', '过期脱模剂 半价处理', { ...unlisted, ...isRejected }],
    ['fitting', '模具水管快速接头 2025旧款', { ...unlisted, ...isOff }],
    ['sleeve', '滚珠导套 冲压模专用 H级', unlisted],
    ['drill', '麻花钻头套装 高速钢 直柄 1-13mm', onMall('1')],
    ['gauge', '数显卡尺 不锈钢 0-150mm', onMall('1', { state: 0 })],
    ['spring', '耐高温模具弹簧 棕色重载荷', onMall('1', listingWaits)],
    ['pins', '模具锁模扣 尼龙开闭器 拉模胶塞', onMall('1', listingIsRejected)],
    ['ring', '不锈钢定位圈 加工中心出品', onMall('4', listingWaits)],
  ],
  '1002': [
    ['stone', '手工抛光套装 油石砂纸钻石膏 师傅带徒弟同款 送使用说明', { ...unlisted, ...waits }],
    ['bar', '自制打样料把 一次性', { ...unlisted, ...isRejected }],
    ['wheel', '旧款砂轮片 清仓', { ...unlisted, ...isOff }],
    ['spray', '模具防锈油 500ml 长效型', unlisted],
    ['stone', '纤维油石 超声波抛光专用', onMall('8', listingWaits)],
    ['spray', '模具清洗剂 大桶装', onMall('8', listingIsRejected)],
    ['wheel', '羊毛毡抛光轮 3mm柄', onMall('23', { state: 0 })],
  ],
}

const nextId = (db: Db) => String(1 + Math.max(700, ...db.goods.map(({ id }) => Number(id))))

function seedOthers(db: Db, now: number) {
  for (const [owner, rows] of Object.entries(others)) {
    const model = db.goods.find(row => ownerOf(row) === owner)!
    for (const [index, [picture, goodsName, states]] of rows.entries()) {
      const id = nextId(db)
      const { topType, midType, typeId, typeName } = db.goods.find(row => row.mallType === states.mallType) ?? unlisted
      db.goods.push({
        ...structuredClone(model),
        id,
        goodsNo: `SP${id}`,
        goodsName,
        goodsImage: `${picture}.svg`,
        ...{ topType, midType, typeId, typeName },
        salesQty: '0',
        shopSalesQty: '0',
        orderNumber: '0',
        tempSalesQty: '0',
        commentnum: reviewsOf(db, `SP${id}`).length,
        createDate: now - index * day,
        ...states,
      })
    }
  }
}

type SaveCall = Call<Record<string, string>>

/** New pictures stand where their names say, kept ones in the places between. */
function arrange(platform: Platform, folder: string, keptNames: string, added: File[]) {
  const places: string[] = []
  for (const file of added) {
    places[Number(/\d+/.exec(file.name)?.[0] ?? places.length)] = platform.files.save(folder, [file])
  }
  const kept = keptNames.split(',').filter(Boolean)
  return Array.from({ length: added.length + kept.length }, (_, at) => places[at] ?? kept.shift()!).join(',')
}

const isStored = (names: string, stored = '') =>
  names.split(',').every(name => !name || stored.split(',').includes(name))

function sharedFields({ form, uploads, platform }: SaveCall) {
  const { goodsName = '', goodsImage = '', remarks = '', templateId = '' } = form
  const { goodsVides = '', topType = '', midType = '', typeId = '', typeName = '' } = form
  const [video] = uploads('goods_vides')
  return {
    goodsName,
    remarks,
    templateId,
    goodsImage: arrange(platform, 'durazad/usrShopGoods/image', goodsImage, uploads('goods_image')),
    goodsVides: video ? platform.files.save('durazad/usrShopGoods/video', [video]) : goodsVides,
    topTypeCom: topType,
    midTypeCom: midType,
    typeIdCom: typeId,
    typeNameCom: typeName,
  }
}

/** A company's combinations and tiers, with the figures that its listing shares with them. */
function companyFields({ form, uploads, platform }: SaveCall) {
  const comShopSpecList = answeredSkus(form.goodsSpecJson!)
  const usrGoodsSpecBatchList = answeredTiers(form.goodsSpecBatchJson!)
  const { shopPrice, shopPriceArea, shopUserQty } = summary(readSkus(comShopSpecList))
  return {
    comShopSpecList,
    usrGoodsSpecBatchList,
    shopPrice,
    shopPriceArea,
    shopUserQty,
    price: shopPrice,
    priceArea: shopPriceArea,
    userQty: shopUserQty,
    sevenDay: form.sevenDay,
    detailsContent: form.detailsContent,
    detailsImages: arrange(
      platform,
      'durazad/usrShopGoods/detailImage',
      form.detailsImage ?? '',
      uploads('details_image'),
    ),
  }
}

function personFields({ form }: SaveCall) {
  const { shopSpecType = '', goodsDescribe = '', writeOffPricle = '', produDate = '' } = form
  const { shopPrice, shopUserQty } = summary(readSpecRows(shopSpecType))
  return { shopSpecType, shopPrice, shopUserQty, goodsDescribe, writeOffPricle, produDate, detailsImages: '' }
}

const isSold = ({ price, stock }: { price: string; stock: string }) => verifyPrice(price) && verifyInteger(stock)

function faultOf({ form, uploads, db, caller }: SaveCall, known?: Goods) {
  const { companyNo, usrNo, goodsName = '', templateId = '', goodsImage = '', detailsImage = '', typeId } = form
  const owner = companyNo || usrNo || ''
  if (!caller.owns(owner)) return '没有权限'
  if (!shopOf(db, owner)) return '请先开通店铺'
  if (form.id && (!known || known.goodsNo !== form.goodsNo || ownerOf(known) !== owner)) return '商品不存在'
  if (!goodsName || goodsName.length > (companyNo ? 50 : 60)) return '商品名称有误'
  if (!db.fareTemplates.some(({ id, owner: its }) => id === templateId && its === owner)) return '运费模板不存在'
  if (!goodsImage && !uploads('goods_image').length) return '请上传商品图片'
  if (!isStored(goodsImage, known?.goodsImage) || !isStored(detailsImage, known?.detailsImages)) return '图片不存在'
  if (typeId && !db.shopClasses.some(row => row.typeId === typeId && row.shopId === owner)) return '商品分类不存在'
  const sold = companyNo ? readSkus(answeredSkus(form.goodsSpecJson || '[]')) : readSpecRows(form.shopSpecType)
  if (!sold.length || !sold.every(isSold)) return '商品规格有误'
  const tiers = companyNo ? readTiers(answeredTiers(form.goodsSpecBatchJson || '[]')) : []
  return tiers.every(({ prices }) => prices.every(({ price }) => Number(price) > 0)) ? undefined : '批发价格有误'
}

function save(call: SaveCall) {
  const { form, db, platform } = call
  const known = form.id ? findGoods(db, form.id) : undefined
  const fault = faultOf(call, known)
  if (fault) return refuse(fault)
  const fields = { ...sharedFields(call), ...(form.companyNo ? companyFields(call) : personFields(call)) }
  if (known) {
    Object.assign(known, fields)
    // What was turned down is looked at again.
    if (known.shopAuditState === 2) known.shopAuditState = 0
    return done()
  }
  const id = nextId(db)
  db.goods.push({
    price: '0',
    userQty: 0,
    ...fields,
    ...unlisted,
    ...waits,
    id,
    goodsNo: `SP${id}`,
    companyNo: form.companyNo ?? '',
    usrNo: form.usrNo ?? '',
    saleType: 1,
    priceShowType: '0',
    isOc: 'F',
    createDate: platform.now(),
    salesQty: '0',
    shopSalesQty: '0',
    orderNumber: '0',
    tempSalesQty: '0',
    commentnum: 0,
  })
  return done()
}

/** A shop that hands goods over at pick-up points sells none without a fee for that; companies' goods have none. */
function lacksFee(db: Db, record: Goods) {
  const modes = shopOf(db, ownerOf(record))?.postMode.split(',') ?? []
  return !record.companyNo && modes.includes('3') && !record.writeOffPricle
}

const shelve = (db: Db, record: Goods, shelf: 'state' | 'shopState', state: string) => {
  if (state !== '5' && state !== '0') return refuse('状态有误')
  if (state === '5' && lacksFee(db, record)) return refuse('没有核销费用', 2)
  record[shelf] = Number(state)
  return done()
}

/** Puts a goods before the reviewers of a mall. */
function applyFor({ form, db }: SaveCall, record: Goods) {
  const { mallType = '', typeId = '', topType = '', midType = '', typeName = '', saleType } = form
  if (record.shopAuditState !== 1) return refuse('商品尚未通过审核')
  const isKnown = db.goodsClasses.some(row => row.typeId === typeId && row.mallType === mallType)
  if (!isKnown) return refuse('商城分类不存在')
  if (!['0', '1', '2'].includes(saleType!)) return refuse('请选择销售方式')
  const rows = readSpecRows(form.specType)
  if (record.usrNo && (!rows.length || !rows.every(isSold))) return refuse('商品规格有误')
  Object.assign(record, {
    ...{ mallType, topType, midType, typeId, typeName, ...listingWaits },
    saleType: Number(saleType),
    priceShowType: form.priceShowType || '0',
    ...(record.usrNo && {
      specType: form.specType,
      price: summary(rows).shopPrice,
      userQty: summary(rows).shopUserQty,
    }),
  })
  return done()
}

const missing = () => refuse('商品不存在')

/** A goods of whoever is signed in: a number alone changes no other. */
function ownGoods({ db, caller }: Pick<Call, 'db' | 'caller'>, id: string) {
  const found = findGoods(db, id)
  return found && caller.owns(ownerOf(found)) ? found : undefined
}

/** Decides on a goods, then on its listing; without a number on all. */
export function reviewGoods({ form, db }: Call) {
  const verdict = form.cause ? 2 : 1
  const asked = db.goods.filter(({ goodsNo }) => !form.goodsNo || goodsNo === form.goodsNo)
  const goodsWaiting = asked.filter(({ shopAuditState }) => shopAuditState === 0)
  const listings = asked.filter(row => row.shopAuditState === 1 && row.mallType && row.auditState === 0)
  for (const record of goodsWaiting) record.shopAuditState = verdict
  for (const record of listings) record.auditState = verdict
  return goodsWaiting.length + listings.length
}

export const merchantGoods = {
  needs: [goods, fareTemplates],
  seed(db, clock) {
    seedOthers(db, clock.now())
    // A class that nothing stands in.
    for (const owner of Object.keys(others)) shopClassAt(db, owner, ['清仓特价'])
    for (const record of db.goods) {
      const isOwn = db.fareTemplates.some(({ id, owner }) => id === record.templateId && owner === ownerOf(record))
      if (!isOwn) record.templateId = parcelTemplateOf(ownerOf(record))
    }
  },

  calls: answering({
    '/yUsr1014/insertUsrShopGoodsPro': call => save(call as unknown as SaveCall),
    '/yUsr1014/queryShopGoods'({ form, db }) {
      const data = findGoods(db, form.id)
      return data ? done({ data }) : missing()
    },
    '/yUsr1014/queryUsrShopGoods'({ form, db }) {
      const { companyNo, usrNo, searchText, mallType, auditState, shopAuditState } = form
      const rows = db.goods
        .filter(row => ownerOf(row) === (companyNo || usrNo) && finds(searchText, row.goodsName))
        .filter(row =>
          mallType
            ? row.mallType === mallType && row.auditState === Number(auditState)
            : row.shopAuditState === Number(shopAuditState),
        )
      return page(
        rows.toSorted((one, other) => other.createDate - one.createDate),
        form,
      )
    },
    '/yUsr1003/uploadFoucsImage'({ uploads, platform }) {
      const files = uploads('input_Files')
      if (files.length !== 1) return refuse('请选择图片')
      return { code: 1, msg: platform.files.save('durazad/usrShopGoods/detailImage', files) }
    },

    '/usrShopGoods/updateState'({ form, db, caller }) {
      const record = ownGoods({ db, caller }, form.id)
      if (!record) return missing()
      return record.shopAuditState === 1 ? shelve(db, record, 'shopState', form.state) : refuse('商品尚未通过审核')
    },
    '/usrShopGoods/updateShopState'({ form, db, caller }) {
      const record = ownGoods({ db, caller }, form.id)
      if (!record) return missing()
      if (!record.mallType || record.auditState !== 1) return refuse('商品尚未通过审核')
      if (form.state === '5' && record.shopState !== onSale) return refuse('请先在店铺上架')
      return shelve(db, record, 'state', form.state)
    },

    '/usrShopGoods/updateApplyFor'(call) {
      const record = ownGoods(call, call.form.id)
      return record ? applyFor(call as unknown as SaveCall, record) : missing()
    },
    '/usrShopGoods/deleteAuditState'({ form, db, caller }) {
      const record = ownGoods({ db, caller }, form.id)
      if (!record?.mallType) return missing()
      Object.assign(record, unlisted)
      return done()
    },
    '/usrShopGoods/querySpecType'({ form, db }) {
      const record = findGoods(db, form.id)
      return record ? done({ data: { ...record, shopSpecType: record.shopSpecType ?? '' } }) : missing()
    },
  }),
} satisfies Area
