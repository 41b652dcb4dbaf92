import {
  countOf,
  priceOf,
  readSkus,
  readSpecRows,
  readSpecs,
  readTiers,
  sameSpecs,
  summary,
  writeSkus,
  writeTiers,
  type Sku,
  type SkuRecord,
  type Tier,
  type TierRecord,
} from '@/mall/formats'
import { lowestOfRows, rowPrice } from '@/mall/memberPrice'
import { accounts, hasAccount } from '../account/accounts'
import { versionOf, versions } from '../pictures'
import { answering, done, page, refuse, type Area, type Db } from '../platform'
import { catalogue, centreCatalogue, type Catalogue } from './catalogue'
import { moreGoods } from './moreGoods'
import { shopOf, shops, townAt } from './shops'

/** The record usrShopGoods as the server keeps it. */
export interface Goods {
  id: string
  goodsNo: string
  /** The seller: a company's number or a person's. */
  companyNo: string
  usrNo: string
  goodsName: string
  goodsImage: string
  /** The mall that lists it and its class there; the deepest one stands in typeId. */
  mallType: string
  topType: string
  midType: string
  typeId: string
  typeName: string
  /** Its class in the seller's own shop. */
  topTypeCom: string
  midTypeCom: string
  typeIdCom: string
  typeNameCom: string
  /** Shelves of the mall and of the seller's shop: 5 on sale. */
  state: number
  shopState: number
  auditState: number
  shopAuditState: number
  saleType: number
  priceShowType: string
  isOc: 'T' | 'F'
  /** Prices its delivery. */
  templateId: string
  /** What the merchant pays a pick-up point for handing it over. */
  writeOffPricle?: string
  produDate?: string
  createDate: number
  /** Spec rows of a person's goods, in the mall and in the store. */
  specType?: string
  shopSpecType?: string
  shopPrice: string
  price: string
  /** Total stock. */
  shopUserQty: number
  userQty: number
  goodsVides: string
  detailsImages: string
  detailsContent?: string
  goodsDescribe?: string
  remarks: string
  sevenDay?: string
  commentnum?: number
  salesQty: string
  shopSalesQty: string
  orderNumber: string
  tempSalesQty: string
  /** What a company's goods has in their place. */
  priceArea?: string
  shopPriceArea?: string
  comShopSpecList?: SkuRecord[]
  usrGoodsSpecBatchList?: TierRecord[]
}

interface GoodsClass {
  typeId: string
  typeName: string
  parentTypeId: string
  level: number
  mallType: string
  imgPath: string
}

interface ShopClass {
  typeId: string
  typeName: string
  parentTypeId: string
  /** Owner number of the shop. */
  shopId: string
}

interface Review {
  id: string
  goodsNo: string
  /** Who wrote it: a company's number or a person's. */
  companyNo: string
  usrNo: string
  contentState: number
  content: string
  contentImage: string
  specType: string
  reDate: number
}

declare module '../platform' {
  interface Db {
    goods: Goods[]
    goodsClasses: GoodsClass[]
    shopClasses: ShopClass[]
    reviews: Review[]
  }
}

/** By mall type: first digit of its goods' ids, type of its local listing, sellers. */
export const malls = {
  8: { digit: 1, local: 12, sellers: ['1002', '1101'] },
  4: { digit: 2, local: 16, sellers: ['2101', '2105', '2001'] },
  1: { digit: 3, local: 14, sellers: ['2102', '2101'] },
  2: { digit: 4, local: 15, sellers: ['2103', '2001'] },
  3: { digit: 5, local: 22, sellers: ['2104', '2105'] },
  23: { digit: 6, local: 24, sellers: ['1102', '1101', '1002'] },
}
export type MallType = keyof typeof malls

/** A local type stands for its mall's goods of merchants near a place. */
const mallOf = (type: string) =>
  Object.keys(malls).find(mall => mall === type || String(malls[+mall as MallType].local) === type) ?? type

const reviewers = ['1001', '2001', '1002', '2104', '1101', '1102']
const opinions = [
  '加工304连续跑了三天，刃口没有崩，光洁度很好。下次还订这家。',
  '尺寸很准，装上就能用，包装也扎实。',
  '发货快，第二天就到车间了，赶上了试模。',
  '质量不错，就是物流慢了一天。',
  '和图纸对得上，老客户了，一直用这家的。',
  '价格实在，量大还能再谈。',
]
const day = 86_400_000

/** Round figures: 0.35, 12.5, 1280. */
const price = (value: number) => String(Number(value.toFixed(value < 1 ? 2 : value < 100 ? 1 : 0)))

/** Every combination of the values; the later a value stands, the dearer it is. */
function combine(specs: Record<string, string[]>, lowest: number) {
  let skus = [{ specs: [] as Sku['specs'], factor: 1 }]
  for (const [name, values] of Object.entries(specs)) {
    skus = skus.flatMap(sku =>
      values.map((value, index) => ({
        specs: [...sku.specs, { name, value }],
        factor: sku.factor * (1 + index * 0.22),
      })),
    )
  }
  return skus.map(({ specs, factor }, index) => ({
    specs,
    price: price(lowest * factor),
    stock: String(index % 9 === 7 ? 0 : 60 + ((index * 379) % 1900)),
    weight: '0.2',
  }))
}

function tiersFor(skus: Sku[], unit: string): Tier[] {
  const bounds = Number(skus[0]!.price) < 500 ? [1, 10, 50] : [1, 3, 10]
  return bounds.map((minQty, index) => ({
    minQty: String(minQty),
    maxQty: bounds[index + 1] ? String(bounds[index + 1]! - 1) : '',
    unit,
    prices: skus.map(sku => ({ specs: sku.specs, price: price(+sku.price * (1 - index * 0.08)) })),
  }))
}

/** What the server answers for the lists that an editor sends. */
export const answeredSkus = (goodsSpecJson: string): SkuRecord[] =>
  JSON.parse(goodsSpecJson).map((sku: { specName: unknown }) => ({ ...sku, specName: JSON.stringify(sku.specName) }))

export const answeredTiers = (goodsSpecBatchJson: string): TierRecord[] =>
  JSON.parse(goodsSpecBatchJson).map((row: { specName: unknown; maxQty: string }) => ({
    ...row,
    specName: JSON.stringify(row.specName),
    maxQty: row.maxQty === '0' ? null : row.maxQty,
  }))

function companyRecord(skus: Sku[], unit: string, hasTiers: boolean) {
  const tiers = hasTiers ? tiersFor(skus, unit) : []
  const { shopPrice, shopPriceArea, shopUserQty } = summary(skus)
  return {
    shopPrice,
    shopPriceArea,
    shopUserQty,
    price: shopPrice,
    priceArea: shopPriceArea,
    userQty: shopUserQty,
    comShopSpecList: answeredSkus(writeSkus(skus, tiers)),
    usrGoodsSpecBatchList: answeredTiers(writeTiers(tiers)),
    detailsContent: '厂家现货，支持定制。\n下单前请核对规格，图纸可发客服确认。\n七天内未使用可退换。',
    sevenDay: 'T',
  }
}

function personRecord(skus: Sku[], image: string, memberFactors: number[]) {
  const rows = skus.map(sku => {
    const memberPrices = memberFactors.map(factor => price(+sku.price * factor))
    return [sku.specs.map(({ value }) => value).join(' '), sku.stock, sku.price, ...memberPrices].join(',')
  })
  const { shopPrice, shopUserQty } = summary(skus)
  const specType = rows.join(';')
  return {
    shopPrice,
    shopUserQty,
    price: shopPrice,
    userQty: shopUserQty,
    specType,
    shopSpecType: specType,
    writeOffPricle: '1',
    goodsDescribe:
      '<p>师傅自用同款，<b>现货</b>，下单当天发出。</p><p>规格拿不准可以先问客服。</p>' +
      `<p><img src="/file/durazad/usrShopGoods/detailImage/${image}.svg"></p>`,
  }
}

/** Every merchant has the system's own freight template; those of the seed also price their parcels. */
export const freeTemplateOf = (owner: string) => `${owner}0`
export const parcelTemplateOf = (owner: string) => `${owner}1`

interface Seed {
  classes: Catalogue
  now: number
  /** Numbers behind the mall's first ones. */
  from?: number
  centre?: string
}

export function seedMall(db: Db, mallType: MallType, { classes, now, from = 0, centre = '' }: Seed) {
  const isPersons = mallType === 8 || mallType === 23
  const sellers = centre ? [centre] : malls[mallType].sellers
  let number = malls[mallType].digit * 100 + from

  for (const [path, items] of Object.entries(classes)) {
    const names = path.split('/')
    if (!items.length) continue
    const picture = `${items[0]![0]}.svg`
    const relatives = Object.entries(classes).flatMap(([other, rows]) =>
      other.startsWith(names[0]!) ? rows.map(([name]) => name) : [],
    )
    const types = names.map((_, level) => classAt(db, String(mallType), names.slice(0, level + 1), picture))

    for (const [image, goodsName, lowest, unit, specs, more] of items) {
      const id = String(++number)
      const owner = sellers[number % sellers.length]!
      const skus = combine(specs, lowest)
      const typeId = types.at(-1)!
      const alike = db.goods.filter(row => row.typeId === typeId && drawingOf(row) === image).length
      const cover = versionOf(image, (Number(typeId) - firstClass + alike) % versions)
      const shopTypes = names.slice(0, 2).map((_, level) => shopClassAt(db, owner, names.slice(0, level + 1)))
      db.goods.push({
        id,
        goodsNo: `SP${id}`,
        companyNo: isPersons ? '' : owner,
        usrNo: isPersons ? owner : '',
        goodsName,
        goodsImage: [...new Set([cover, image, ...relatives])]
          .slice(0, 4)
          .map(name => `${name}.svg`)
          .join(','),
        goodsVides: '',
        detailsImages: isPersons ? '' : `${cover}.svg,${relatives.find(name => name !== image) ?? 'block'}.svg`,
        remarks: number % 3 ? '' : '当天16点前下单当天发货',
        mallType: String(mallType),
        topType: types[0]!,
        midType: types[1] ?? '',
        typeId,
        typeName: names.join(' '),
        topTypeCom: shopTypes[0]!,
        midTypeCom: shopTypes[1] ?? '',
        typeIdCom: shopTypes.at(-1)!,
        typeNameCom: names.slice(0, 2).join(' '),
        state: 5,
        shopState: 5,
        auditState: 1,
        shopAuditState: 1,
        saleType: 1,
        priceShowType: '0',
        isOc: centre ? 'T' : 'F',
        templateId: centre ? freeTemplateOf(owner) : parcelTemplateOf(owner),
        createDate: now - (number % 40) * day,
        salesQty: String((number * 137) % 4200),
        shopSalesQty: String((number * 53) % 900),
        orderNumber: String((number * 137) % 4200),
        tempSalesQty: String((number * 7) % 60),
        ...(isPersons
          ? personRecord(skus, image, centre ? [0.95, 0.9, 0.85] : [])
          : companyRecord(skus, unit, number % 4 !== 0)),
        ...more,
      })
      seedReviews(db, db.goods.at(-1)!, number, now)
    }
  }
}

const firstClass = 8001

function classAt(db: Db, mallType: string, names: string[], picture: string): string {
  const parentTypeId = names.length > 1 ? classAt(db, mallType, names.slice(0, -1), picture) : '0'
  const typeName = names.at(-1)!
  const found = db.goodsClasses.find(
    row => row.mallType === mallType && row.typeName === typeName && row.parentTypeId === parentTypeId,
  )
  if (found) return found.typeId
  const typeId = String(firstClass + db.goodsClasses.length)
  db.goodsClasses.push({ typeId, typeName, parentTypeId, level: names.length, mallType, imgPath: picture })
  return typeId
}

/** Above the first level of a shop's classes. */
export const shopRoot = '-1'

export function shopClassAt(db: Db, shopId: string, names: string[]): string {
  const parentTypeId = names.length > 1 ? shopClassAt(db, shopId, names.slice(0, -1)) : shopRoot
  const typeName = names.at(-1)!
  const found = db.shopClasses.find(
    row => row.shopId === shopId && row.typeName === typeName && row.parentTypeId === parentTypeId,
  )
  if (found) return found.typeId
  const typeId = String(9001 + db.shopClasses.length)
  db.shopClasses.push({ typeId, typeName, parentTypeId, shopId })
  return typeId
}

/** The first goods of a mall has more than two pages of them. */
function seedReviews(db: Db, goods: Goods, number: number, now: number) {
  const count = number % 50 === 1 ? 23 : number % 4
  const image = goods.goodsImage.split(',')[0]!
  const spec = goods.comShopSpecList
    ? String(goods.comShopSpecList[0]!.specName)
    : readSpecRows(goods.specType)[0]!.title
  for (let index = 0; index < count; index++) {
    const author = reviewers[(number + index) % reviewers.length]!
    db.reviews.push({
      id: `${goods.id}${index}`,
      goodsNo: goods.goodsNo,
      companyNo: author.startsWith('2') ? author : '',
      usrNo: author.startsWith('2') ? '' : author,
      contentState: index % 7 === 3 ? 1 : 2,
      content: opinions[(number + index) % opinions.length]!,
      contentImage: index % 3 ? '' : [image, 'block.svg', 'insert.svg'].join(','),
      specType: spec,
      reDate: now - (index * 3 + 1) * day,
    })
  }
}

export const findGoods = (db: Db, id: string, goodsNo = '') =>
  db.goods.find(goods => goods.id === id || (goodsNo !== '' && goods.goodsNo === goodsNo))

export const ownerOf = (goods: Goods) => goods.companyNo || goods.usrNo

const authorOf = (db: Db, { companyNo, usrNo }: { companyNo: string; usrNo: string }) => ({
  usrCompany: db.companies.find(company => companyNo !== '' && company.companyNo === companyNo),
  usrCraftsman: db.people.find(person => usrNo !== '' && person.craftsmanId === usrNo),
})

export const reviewsOf = (db: Db, goodsNo: string) =>
  db.reviews.filter(review => review.goodsNo === goodsNo).map(review => ({ ...review, ...authorOf(db, review) }))

interface Purchase {
  /** The row's title, or the JSON text of the spec values. */
  spec: string
  quantity: number
  isShop: string
  /** A personal buyer's number: members pay their own prices. */
  userNo?: string
}

/** The prices that the buyer may have been shown and the stock; nothing when the goods lacks the spec. */
export function termsOf(db: Db, goods: Goods, { spec, quantity, isShop, userNo = '' }: Purchase) {
  if (goods.comShopSpecList) {
    const sku = readSkus(goods.comShopSpecList).find(row => sameSpecs(row.specs, readSpecs(spec)))
    if (!sku) return undefined
    return {
      prices: [Number(priceOf(sku, readTiers(goods.usrGoodsSpecBatchList), quantity))],
      stock: countOf(sku.stock),
    }
  }
  const rows = readSpecRows(isShop === '5' ? goods.specType : goods.shopSpecType)
  const row = rows.find(({ title }) => title === spec)
  if (!row) return undefined
  const { usrVip, usrShopUsr, usrCompany } = db.members[userNo] ?? {}
  const identities = [usrVip, usrShopUsr, usrCompany].map(v => ({ v: v ?? 'F', t: '' }))
  return { prices: [Number(row.price), rowPrice(row, identities)], stock: countOf(row.stock) }
}

/** Takes pieces out of the stock of a spec; a count below nothing puts them back. */
export function takeFromStock(goods: Goods, spec: string, count: number) {
  const less = (stock: SkuRecord['qty']) => String(countOf(stock) - count)
  for (const sku of goods.comShopSpecList ?? []) {
    if (sameSpecs(readSkus([sku])[0]!.specs, readSpecs(spec))) sku.qty = less(sku.qty)
  }
  const rewrite = (rows: string) =>
    rows
      .split(';')
      .map(row => {
        const [title, stock = '', ...rest] = row.split(',')
        return title === spec ? [title, less(stock), ...rest].join(',') : row
      })
      .join(';')
  goods.specType &&= rewrite(goods.specType)
  goods.shopSpecType &&= rewrite(goods.shopSpecType)
}

export const isOnSale = (goods: Goods, isShop: string) => goods.shopState === 5 && (isShop !== '5' || goods.state === 5)

const shownPrice = (goods: Goods) =>
  parseFloat(goods.priceArea ?? lowestOfRows(goods.specType ?? goods.shopSpecType)) || 0

const sorts: Record<string, (goods: Goods) => number> = {
  price: shownPrice,
  sales_qty: goods => countOf(goods.orderNumber) + countOf(goods.tempSalesQty),
  goods_no: goods => Number(goods.id),
}

const filters = ['topType', 'midType', 'typeId', 'topTypeCom', 'midTypeCom', 'typeIdCom', 'usrNo', 'companyNo'] as const

/** The goods that a list's form asks for; a class of -1 takes all. */
function listGoods(db: Db, form: Record<string, string>) {
  const { mallType, state, shopState, searchText, lat, lng, sidx = '', sord } = form
  const town = Number(lat) ? townAt(db, lat!, lng!) : undefined
  const rows = db.goods.filter(
    goods =>
      (!mallType || goods.mallType === mallOf(mallType)) &&
      (!state || (goods.state === Number(state) && goods.shopState === 5)) &&
      (!shopState || goods.shopState === Number(shopState)) &&
      (!searchText || goods.goodsName.includes(searchText)) &&
      (!town || shopOf(db, ownerOf(goods))?.cityAddr === town.path) &&
      filters.every(field => !form[field] || form[field] === '-1' || goods[field] === form[field]),
  )
  const figure = sorts[sidx.replace('t1.', '')]
  if (figure) rows.sort((one, other) => (figure(one) - figure(other)) * (sord === 'DESC' ? -1 : 1))
  return rows
}

export const childrenOf = <Row extends { parentTypeId: string }>(rows: Row[], typeId: string) =>
  rows.filter(row => row.parentTypeId === typeId)

const withChildren = <Row extends { typeId: string; parentTypeId: string }>(all: Row[], rows: Row[]) =>
  rows.map(row => {
    const listGoodsType = childrenOf(all, row.typeId)
    return { ...row, listGoodsType: listGoodsType.length ? listGoodsType : null }
  })

const topClasses = (db: Db, mallType: string) =>
  db.goodsClasses.filter(row => row.level === 1 && row.mallType === mallOf(mallType))

const themes = [
  { itemId: '1', itemName: '精选好物', nameDesc: '为你推荐', holds: () => true },
  { itemId: '2', itemName: '工厂直供', nameDesc: '源头价格', holds: (goods: Goods) => Number(goods.id) % 2 === 0 },
  { itemId: '3', itemName: '新品上架', nameDesc: '本周更新', holds: (goods: Goods) => Number(goods.id) % 3 === 0 },
  { itemId: '4', itemName: '现货速发', nameDesc: '当天发货', holds: (goods: Goods) => Number(goods.id) % 3 === 1 },
]

const shuffled = ({ id }: Goods) => ((((Number(id) % 100) - 1) * 37) % 101) + (Number(id) < 1000 ? 0 : 1000)
const drawingOf = ({ goodsImage }: Goods) => /^[a-z]+/.exec(goodsImage)![0]

/** In a theme, goods that look alike stand neither side by side nor one over the other. */
function mix(rows: Goods[]) {
  const rest = rows.toSorted((one, other) => shuffled(one) - shuffled(other))
  const mixed: Goods[] = []
  while (rest.length) {
    const near = mixed.slice(-2).map(drawingOf)
    const next = rest.findIndex(row => !near.includes(drawingOf(row)))
    mixed.push(...rest.splice(Math.max(next, 0), 1))
  }
  return mixed
}

export const goods = {
  needs: [accounts, shops],
  seed(db, platform) {
    Object.assign(db, { goods: [], goodsClasses: [], shopClasses: [], reviews: [] })
    const now = platform.now()
    const mallTypes = Object.keys(catalogue).map(Number) as MallType[]
    for (const mallType of mallTypes) seedMall(db, mallType, { classes: catalogue[mallType]!, now })
    seedMall(db, 8, { classes: centreCatalogue, now, from: 50, centre: '1105' })
    for (const mallType of mallTypes) seedMall(db, mallType, { classes: moreGoods[mallType]!, now, from: 60 })
    for (const record of db.goods) record.commentnum = reviewsOf(db, record.goodsNo).length
  },

  calls: answering({
    '/yUsr1008/getUsrShopDetails': ({ form, db }) => {
      const record = findGoods(db, form.id, form.goodsNo)
      if (!record) return refuse('商品不存在')
      const { shopName, shopLogo } = shopOf(db, ownerOf(record))!
      return done({
        usrShopGoods: {
          ...record,
          shopName,
          shopLogo,
          strList: record.specType?.split(';'),
          shopSpecList: record.shopSpecType?.split(';'),
        },
        ...authorOf(db, record),
        mainPageList: { records: reviewsOf(db, record.goodsNo).slice(0, 3) },
      })
    },

    // lists
    '/goodsMail/queryGoodsList': ({ form, db }) => page(listGoods(db, form), form),
    '/usrShopGoods/queryLocalShopPage': ({ form, db }) => page(listGoods(db, form), form),
    '/goodsMail/queryGoodsLifeClassify': () => done({ listData: themes.map(({ holds: _, ...theme }) => theme) }),
    '/goodsMail/queryMsgForPageGoods': ({ form, db }) => {
      const theme = themes.find(({ itemId }) => itemId === form.itemId)
      const rows = listGoods(db, { mallType: form.mallType, state: '5' }).filter(row => theme?.holds(row))
      return page(
        mix(rows).map(usrShopGoods => ({ isOc: usrShopGoods.isOc, usrShopGoods })),
        form,
      )
    },

    // pictures at the head of a mall
    '/goodsMail/queryGoodsViewpager': ({ form, db }) => {
      const [first] = listGoods(db, { mallType: form.mallType, state: '5' })
      if (!first) return done({ data: null })
      const userId = ownerOf(first)
      const links = [
        { pageName: 'shopGoodsDetail', goodsNo: first.goodsNo, goodsId: first.id },
        {
          pageName: 'shopIndex',
          userId,
          userType: first.companyNo ? '1' : '0',
          shopName: shopOf(db, userId)!.shopName,
        },
      ]
      const trunImgs = `mall-${first.mallType}.svg,mall-shop.svg`
      return done({ data: { trunImgs, trunImgsUrl: JSON.stringify(links) } })
    },
    '/goodsMail/queryAdvertising': ({ form }) =>
      done({
        data:
          form.mallType === '12'
            ? { trunImgs: 'strip-centre.svg', trunImgsUrl: 'operationCenter' }
            : { trunImgs: 'strip-draw.svg', trunImgsUrl: 'activitieIndex' },
      }),

    // classes
    '/goodsMail/topGoodsType': ({ form, db }) => done({ listData: topClasses(db, form.mallType) }),
    // The field's name ends in a blank.
    '/goodsMail/queryGoodsTypeMall': ({ form, db }) => done({ listData: childrenOf(db.goodsClasses, form['typeId ']) }),
    '/goodsMail/queryGoodsType': ({ form, db }) => {
      const mallType = mallOf(form.mallType)
      const level = mallType === '23' ? 3 : 2
      const rows = db.goodsClasses.filter(row => row.mallType === mallType)
      const isShown = (row: GoodsClass) =>
        row.level === level || (level === 3 && row.level === 2 && !childrenOf(rows, row.typeId).length)
      return done({ listData: rows.filter(isShown).slice(0, 9) })
    },
    '/goodsType/category': ({ form, db }) => done({ listData: topClasses(db, form.mallType) }),
    '/goodsType/queryGoodsType': ({ form, db }) =>
      done({ data: withChildren(db.goodsClasses, childrenOf(db.goodsClasses, form.typeId)) }),
    '/usrGoodsType/queryUsrGoodsType': ({ form, db }) => {
      const rows = db.shopClasses.filter(row => row.shopId === (form.companyNo || form.craftsmanId))
      return done({ data: withChildren(rows, childrenOf(rows, shopRoot)) })
    },

    '/userOrder/queryUsrShopSales': ({ form, db }) => {
      if (!shopOf(db, form.fromUserNo)) return refuse('店铺不存在')
      const sold = db.goods.filter(row => ownerOf(row) === form.fromUserNo)
      return done({ data: { qty: sold.reduce((sum, row) => sum + countOf(row.shopSalesQty), 0) } })
    },

    // visits
    '/sysBrowseLog/insertBrowse': ({ form, db }) => (findGoods(db, '', form.entityNo) ? done() : refuse('商品不存在')),
    '/usrShopGoodsBrowse/insert': ({ form, db }) =>
      findGoods(db, '', form.goodsNo) && hasAccount(db, form.userId) ? done() : refuse('浏览记录有误'),
  }),
} satisfies Area
