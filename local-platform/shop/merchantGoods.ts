/*
 * Handles the goods that a merchant offers, in the merchant's own shop and in a mall. An edit runs
 * through save, where faultOf must find nothing before fields are built and files stored. Shop and
 * mall have separate audit and shelf states: shopAuditState and shopState for the shop, auditState
 * and state for the mall. A goods has to pass the shop's audit before it can be put before a mall,
 * and pass the mall's before it can be shelved there.
 */
import { namesIn } from '@/helpers/storedFiles'
import { verifyInteger, verifyPrice } from '@/helpers/validators'
import { readSkus, readSpecRows, readTiers, summary, type SkuRecord, type TierRecord } from '@/mall/formats'
import { areStored, arrange } from '../files'
import { finds } from '../finds'
import { accountNo, answering, done, page, refuse, type Area, type Call, type Db } from '../platform'
import { addGoods, findGoods, goodsOf, hasClass, sellerOf, type Goods } from '../records/mall/goods'
import { shopOf } from '../records/shop/shops'
import { auditStates } from '../reviews'

const { inReview, passed, refused } = auditStates

/** What the server answers for the lists that an editor sends. */
export const answeredSkus = (goodsSpecJson: string): SkuRecord[] =>
  JSON.parse(goodsSpecJson).map((sku: { specName: unknown }) => ({ ...sku, specName: JSON.stringify(sku.specName) }))

/**
 * Turns each specName into JSON text and a maxQty of '0' into null, which marks a tier without an
 * upper limit; '99' stays '99'.
 */
export const answeredTiers = (goodsSpecBatchJson: string): TierRecord[] =>
  JSON.parse(goodsSpecBatchJson).map((row: { specName: unknown; maxQty: string }) => ({
    ...row,
    specName: JSON.stringify(row.specName),
    maxQty: row.maxQty === '0' ? null : row.maxQty,
  }))

/** A goods that no mall lists. */
export const unlisted = {
  mallType: '',
  topType: '',
  midType: '',
  typeId: '',
  typeName: '',
  state: 0,
  auditState: inReview,
}

const pictures = 'durazad/usrShopGoods/image'
const detailPictures = 'durazad/usrShopGoods/detailImage'

/**
 * The class fields of the form go to the names ending in Com, because the plain ones belong to the
 * mall listing that applyFor fills. Uploads are stored here, so this may run only after faultOf
 * has found nothing.
 */
function sharedFields({ form, uploads, platform }: Call) {
  const { goodsName = '', goodsImage = '', remarks = '', templateId = '' } = form
  const { goodsVides = '', topType = '', midType = '', typeId = '', typeName = '' } = form
  // Just the first uploaded video counts; without one, the goodsVides sent in the form is kept.
  const [video] = uploads('goods_vides')
  return {
    goodsName,
    remarks,
    templateId,
    goodsImage: arrange(platform.files, pictures, namesIn(goodsImage), uploads('goods_image')),
    goodsVides: video ? platform.files.save('durazad/usrShopGoods/video', [video]) : goodsVides,
    topTypeCom: topType,
    midTypeCom: midType,
    typeIdCom: typeId,
    typeNameCom: typeName,
  }
}

/** A company's combinations and tiers, with the figures that its listing shares with them. */
function companyFields({ form, uploads, platform }: Call) {
  // The assertion holds because faultOf has already refused a company's goods without
  // combinations.
  const comShopSpecList = answeredSkus(form.goodsSpecJson!)
  const usrGoodsSpecBatchList = answeredTiers(form.goodsSpecBatchJson!)
  // A company has one set of figures for shop and mall, so the summary is written under both
  // groups of names.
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
    detailsImages: arrange(platform.files, detailPictures, namesIn(form.detailsImage), uploads('details_image')),
  }
}

/**
 * Sets no price or userQty: for a person's goods the mall figures come from applyFor, which reads
 * specType instead of shopSpecType.
 */
function personFields({ form }: Call) {
  const { shopSpecType = '', goodsDescribe = '', writeOffPricle = '', produDate = '' } = form
  const { shopPrice, shopUserQty } = summary(readSpecRows(shopSpecType))
  return { shopSpecType, shopPrice, shopUserQty, goodsDescribe, writeOffPricle, produDate, detailsImages: '' }
}

const isSold = ({ price, stock }: { price: string; stock: string }) => verifyPrice(price) && verifyInteger(stock)

/**
 * Gives the message of the first fault found, or undefined when the form can be saved. It only
 * reads, so a refused form leaves neither files nor records behind. The caller's right to the
 * account is checked first, before anything about its shop or goods is told.
 */
function faultOf({ form, uploads, db, caller, platform: { files } }: Call, known?: Goods) {
  const { companyNo, goodsName = '', templateId = '', goodsImage = '', detailsImage = '', typeId } = form
  const owner = accountNo(form)
  if (!caller.owns(owner)) return '没有权限'
  if (!shopOf(db, owner)) return '请先开通店铺'
  // The id alone isn't enough: number and seller must match as well, so an edit can't move a goods
  // to another account.
  if (form.id && (!known || known.goodsNo !== form.goodsNo || sellerOf(known) !== owner)) return '商品不存在'
  if (!goodsName || goodsName.length > (companyNo ? 50 : 60)) return '商品名称有误'
  if (!db.fareTemplates.some(({ id, owner: its }) => id === templateId && its === owner)) return '运费模板不存在'
  if (!goodsImage && !uploads('goods_image').length) return '请上传商品图片'
  const areThere =
    areStored(files, pictures, namesIn(goodsImage)) && areStored(files, detailPictures, namesIn(detailsImage))
  if (!areThere) return '图片不存在'
  // A class is optional, but one that is sent must belong to this shop.
  if (typeId && !db.shopClasses.some(row => row.typeId === typeId && row.shopId === owner)) return '商品分类不存在'
  // Combinations pass through the same conversion that companyFields uses for storing, so what is
  // checked here is what gets saved.
  const sold = companyNo ? readSkus(answeredSkus(form.goodsSpecJson || '[]')) : readSpecRows(form.shopSpecType)
  if (!sold.length || !sold.every(isSold)) return '商品规格有误'
  const tiers = companyNo ? readTiers(answeredTiers(form.goodsSpecBatchJson || '[]')) : []
  // Tiers are optional, as every() is true for an empty list; a person's goods have none.
  return tiers.every(({ prices }) => prices.every(({ price }) => Number(price) > 0)) ? undefined : '批发价格有误'
}

/**
 * Adds a goods, or changes the one whose id is sent. The fields are built only after the check,
 * since building them stores the uploaded files.
 */
function save(call: Call) {
  const { form, db, platform } = call
  const known = form.id ? findGoods(db, form.id) : undefined
  const fault = faultOf(call, known)
  if (fault) return refuse(fault)
  const fields = { ...sharedFields(call), ...(form.companyNo ? companyFields(call) : personFields(call)) }
  if (known) {
    // What fields doesn't name stays as it was, among it the mall type, the audit states, the
    // sales and the creation date.
    Object.assign(known, fields)
    // What was turned down is looked at again.
    if (known.shopAuditState === refused) known.shopAuditState = inReview
    return done()
  }
  // The order of the spreads matters: a company's price and userQty replace the zeros above them,
  // while a person's goods keep the zeros until applyFor sets them. A new goods starts off both
  // shelves and in review.
  addGoods(db, {
    price: '0',
    userQty: 0,
    ...fields,
    ...unlisted,
    shopAuditState: inReview,
    shopState: 0,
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
  // postMode is a list joined by commas, such as '1,3', so it is split before looking for '3'. A
  // seller without a shop has no modes and so lacks nothing.
  const modes = shopOf(db, sellerOf(record))?.postMode.split(',') ?? []
  return !record.companyNo && modes.includes('3') && !record.writeOffPricle
}

/**
 * Moves a goods onto a shelf with '5' or off it with '0', and stores the number. The parameter
 * shelf picks the shop's or the mall's state; audit rules differ between the two and are left to
 * the callers.
 */
const shelve = (db: Db, record: Goods, shelf: 'state' | 'shopState', state: string) => {
  if (state !== '5' && state !== '0') return refuse('状态有误')
  // The fee matters only on the way up: a goods without one can still be taken down.
  if (state === '5' && lacksFee(db, record)) return refuse('没有核销费用', 2)
  record[shelf] = Number(state)
  return done()
}

/** Puts a goods before the reviewers of a mall. */
function applyFor({ form, db }: Call, record: Goods) {
  const { mallType = '', typeId = '', topType = '', midType = '', typeName = '', saleType } = form
  // The shop's audit comes first; no mall gets a goods that hasn't passed it.
  if (record.shopAuditState !== passed) return refuse('商品尚未通过审核')
  const isKnown = hasClass(db, mallType, typeId)
  if (!isKnown) return refuse('商城分类不存在')
  if (!['0', '1', '2'].includes(saleType!)) return refuse('请选择销售方式')
  const rows = readSpecRows(form.specType)
  // Only a person's goods bring combinations along for the mall. A company's already have their
  // mall price from companyFields.
  if (record.usrNo && (!rows.length || !rows.every(isSold))) return refuse('商品规格有误')
  // A renewed application sets state to 0 and the audit back to in review, so a listed goods
  // leaves the mall's shelf until it passes again.
  Object.assign(record, {
    mallType,
    topType,
    midType,
    typeId,
    typeName,
    state: 0,
    auditState: inReview,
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
  // Goods that don't exist and goods of somebody else both give undefined, so the caller gets the
  // same answer for either.
  const found = findGoods(db, id)
  return found && caller.owns(sellerOf(found)) ? found : undefined
}

export const merchantGoods = {
  calls: answering({
    '/yUsr1014/insertUsrShopGoodsPro': call => save(call as unknown as Call),
    '/yUsr1014/queryShopGoods'({ form, db }) {
      const data = findGoods(db, form.id)
      return data ? done({ data }) : missing()
    },
    '/yUsr1014/queryUsrShopGoods'({ form, db }) {
      const { searchText, mallType, auditState, shopAuditState } = form
      // With a mallType the list is that mall's and auditState selects from it; without one,
      // shopAuditState selects from the shop's goods.
      const rows = goodsOf(db, accountNo(form))
        .filter(({ goodsName }) => finds(searchText, goodsName))
        .filter(row =>
          mallType
            ? row.mallType === mallType && row.auditState === Number(auditState)
            : row.shopAuditState === Number(shopAuditState),
        )
      // Sorting comes before paging, so that the newest goods stand on the first page and not
      // merely first within each page.
      return page(
        rows.toSorted((one, other) => other.createDate - one.createDate),
        form,
      )
    },
    '/yUsr1003/uploadFoucsImage'({ uploads, platform }) {
      const files = uploads('input_Files')
      if (files.length !== 1) return refuse('请选择图片')
      // The stored name travels in msg here, not in data as with done().
      return { code: 1, msg: platform.files.save(detailPictures, files) }
    },

    '/usrShopGoods/updateState'({ form, db, caller }) {
      const record = ownGoods({ db, caller }, form.id)
      if (!record) return missing()
      return record.shopAuditState === passed ? shelve(db, record, 'shopState', form.state) : refuse('商品尚未通过审核')
    },
    '/usrShopGoods/updateShopState'({ form, db, caller }) {
      const record = ownGoods({ db, caller }, form.id)
      if (!record) return missing()
      // An empty mallType means that no mall lists the goods, so there is nothing to shelve.
      if (!record.mallType || record.auditState !== passed) return refuse('商品尚未通过审核')
      // A goods can go up in the mall only while it is on the shelf of its own shop. Taking it
      // down has no such condition.
      if (form.state === '5' && record.shopState !== 5) return refuse('请先在店铺上架')
      return shelve(db, record, 'state', form.state)
    },

    '/usrShopGoods/updateApplyFor'(call) {
      const record = ownGoods(call, call.form.id)
      return record ? applyFor(call as unknown as Call, record) : missing()
    },
    '/usrShopGoods/deleteAuditState'({ form, db, caller }) {
      const record = ownGoods({ db, caller }, form.id)
      if (!record?.mallType) return missing()
      // Withdraws the goods from its mall by clearing the listing; the shop's own audit and shelf
      // states aren't touched.
      Object.assign(record, unlisted)
      return done()
    },
    '/usrShopGoods/querySpecType'({ form, db }) {
      const record = findGoods(db, form.id)
      return record ? done({ data: { ...record, shopSpecType: record.shopSpecType ?? '' } }) : missing()
    },
  }),
} satisfies Area
