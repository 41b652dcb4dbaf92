/*
 * Turns a catalogue of classes and items into the stored goods of one mall, along with the mall
 * classes, shop classes and reviews that go with them. For each class path it finds or adds the
 * mall's classes, then combines each item's specs, picks an owner and pushes a row in the shape of
 * a person's or a company's goods. Reviews come last, read from the row as stored. Ids, owners,
 * stock and sales follow from running numbers and list lengths, so reordering the catalogue
 * changes them.
 */
import { readSpecRows, summary, writeSkus, writeTiers, type Sku, type Tier } from '@/mall/formats'
import { versionOf, versions } from '../../pictures'
import type { Db } from '../../platform'
import { findCompany } from '../../records/account/accounts'
import { addComment } from '../../records/comments/comments'
import { drawingIn, sellerOf, type Goods } from '../../records/mall/goods'
import { shopRoot } from '../../records/shop/classes'
import { freeTemplateOf, parcelTemplateOf } from '../../records/shop/freight'
import { auditStates } from '../../reviews'
import { answeredSkus, answeredTiers } from '../../shop/merchantGoods'
import { day } from '../../times'
import type { Catalogue } from './catalogue'

/** By mall type: first digit of its goods' ids, sellers. */
export const malls = {
  8: { digit: 1, sellers: ['1002', '1101'] },
  4: { digit: 2, sellers: ['2101', '2105', '2001'] },
  1: { digit: 3, sellers: ['2102', '2101'] },
  2: { digit: 4, sellers: ['2103', '2001'] },
  3: { digit: 5, sellers: ['2104', '2105'] },
  23: { digit: 6, sellers: ['1102', '1101', '1002'] },
}
/**
 * The keys are numeric literals, so a mall type is a number here, while rows store it as a string.
 */
export type MallType = keyof typeof malls

const reviewers = ['1001', '2001', '1002', '2104', '1101', '1102']
const opinions = [
  '加工304连续跑了三天，刃口没有崩，光洁度很好。下次还订这家。',
  '尺寸很准，装上就能用，包装也扎实。',
  '发货快，第二天就到车间了，赶上了试模。',
  '质量不错，就是物流慢了一天。',
  '和图纸对得上，老客户了，一直用这家的。',
  '价格实在，量大还能再谈。',
]

/** Round figures: 0.35, 12.5, 1280. */
const price = (value: number) => String(Number(value.toFixed([1, 100].filter(limit => value < limit).length)))

/** Every combination of the values; the later a value stands, the dearer it is. */
function combine(specs: Record<string, string[]>, lowest: number) {
  // Starts from one combination without specs, so that goods with no specs still get one SKU of
  // factor 1. A spec with an empty list of values would leave none at all.
  let skus = [{ specs: [] as Sku['specs'], factor: 1 }]
  for (const [name, values] of Object.entries(specs)) {
    // The first spec varies slowest. Factors multiply: a second value (1.22) with a third value
    // (1.44) gives 1.7568, so a lowest price of 10 becomes 17.6.
    skus = skus.flatMap(sku =>
      values.map((value, index) => ({
        specs: [...sku.specs, { name, value }],
        factor: sku.factor * (1 + index * 0.22),
      })),
    )
  }
  // Stock is spread by position: 60 for the first, 439 for the second, and 0 for the eighth and
  // every ninth after it, so that long lists also hold something sold out.
  return skus.map(({ specs, factor }, index) => ({
    specs,
    price: price(lowest * factor),
    stock: String(index % 9 === 7 ? 0 : 60 + ((index * 379) % 1900)),
    weight: '0.2',
  }))
}

/**
 * The first combination is the cheapest and decides the bounds for all of them, so there must be
 * at least one SKU.
 */
function tiersFor(skus: Sku[], unit: string): Tier[] {
  const bounds = Number(skus[0]!.price) < 500 ? [1, 10, 50] : [1, 3, 10]
  // A tier ends one below the next bound and the last has no end: 1 to 9, 10 to 49, then from 50.
  // Each step takes a further 8% off the base price: 100, 92, 84.
  return bounds.map((minQty, index) => ({
    minQty: String(minQty),
    maxQty: bounds[index + 1] ? String(bounds[index + 1]! - 1) : '',
    unit,
    prices: skus.map(sku => ({ specs: sku.specs, price: price(+sku.price * (1 - index * 0.08)) })),
  }))
}

/**
 * The summary is stored twice, under the shop's names and the mall's. Without tiers the batch list
 * is built from an empty list, and the SKUs are written with the same empty one.
 */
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

/**
 * Packs the SKUs into one string: semicolons part the rows, commas the fields, which are values,
 * stock, price and then member prices. With factors 0.95, 0.9 and 0.85, a price of 10 and a stock
 * of 60 end a row as ",60,10,9.5,9,8.5". Spec values must therefore hold neither separator.
 */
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

interface Filling {
  classes: Catalogue
  /**
   * Milliseconds; the dates of goods and reviews are counted back from it.
   */
  now: number
  /** Numbers behind the mall's first ones. */
  from?: number
  /**
   * An operations centre that owns all the goods in place of the mall's sellers; empty for
   * ordinary goods.
   */
  centre?: string
}

/**
 * A digit has a hundred numbers before the next one's begin, so "from" plus the number of items
 * should not exceed 100. The number is raised before use: mall type 8 starts with id 101.
 */
export function seedMall(db: Db, mallType: MallType, { classes, now, from = 0, centre = '' }: Filling) {
  const isPersons = mallType === 8 || mallType === 23
  const sellers = centre ? [centre] : malls[mallType].sellers
  let number = malls[mallType].digit * 100 + from

  for (const [path, items] of Object.entries(classes)) {
    const names = path.split('/')
    // Skipped before any class is made, since a class takes its picture from its first item.
    if (!items.length) continue
    // One id for each level, top first: the first entry is the top class, the last the one the
    // goods belong to.
    const types = names.map((_, level) => classAt(db, String(mallType), names.slice(0, level + 1), items[0]![0]))

    for (const [image, goodsName, lowest, unit, specs, more] of items) {
      const id = String(++number)
      // Sellers take turns by number: with two of them, 101 goes to the second and 102 to the
      // first.
      const owner = sellers[number % sellers.length]!
      const skus = combine(specs, lowest)
      const typeId = types.at(-1)!
      // Counted before the push, or the goods would count itself. Class and count together move
      // the first picture on, so goods with the same drawing in one class begin with different
      // versions: class 8003 with one alike starts from 3.
      const alike = db.goods.filter(row => row.typeId === typeId && drawingIn(row.goodsImage) === image).length
      const version = Number(typeId) - firstClass + alike
      const pictures = [0, 1, 2, 3].map(step => `${versionOf(image, (version + step) % versions)}.svg`)
      // A shop keeps at most the first two levels, even where the mall's path is deeper.
      const shopTypes = names.slice(0, 2).map((_, level) => shopClassAt(db, owner, names.slice(0, level + 1)))
      db.goods.push({
        id,
        goodsNo: `SP${id}`,
        companyNo: isPersons ? '' : owner,
        usrNo: isPersons ? owner : '',
        goodsName,
        goodsImage: pictures.join(),
        goodsVides: '',
        detailsImages: isPersons ? '' : pictures.slice(0, 2).join(),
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
        auditState: auditStates.passed,
        shopAuditState: auditStates.passed,
        saleType: 1,
        priceShowType: '0',
        isOc: centre ? 'T' : 'F',
        templateId: centre ? freeTemplateOf(owner) : parcelTemplateOf(owner),
        // Before the first that was sold, or praised.
        createDate: now - (400 + (number % 40)) * day,
        salesQty: String((number * 137) % 4200),
        shopSalesQty: String((number * 53) % 900),
        orderNumber: String((number * 137) % 4200),
        tempSalesQty: String((number * 7) % 60),
        ...(isPersons
          ? personRecord(skus, image, centre ? [0.95, 0.9, 0.85] : [])
          : companyRecord(skus, unit, number % 4 !== 0)),
        ...more,
      })
      // Must follow the push: the row now holds the item's own overrides, and the comment count is
      // written to the stored object.
      seedReviews(db, db.goods.at(-1)!, number, now)
    }
  }
}

/**
 * The id of the first mall class; subtracting it turns an id back into a position in the list.
 */
const firstClass = 8001

/** The versions with one large thing first: a class is a small tile. */
const tileVersions = [0, 2, 5, 1, 3, 4]

/**
 * Finds or adds the class at the end of the path. The parent is settled first because its id is
 * part of the search: the same name under another parent or in another mall is a class of its own.
 */
function classAt(db: Db, mallType: string, names: string[], drawing: string): string {
  const parentTypeId = names.length > 1 ? classAt(db, mallType, names.slice(0, -1), drawing) : '0'
  const typeName = names.at(-1)!
  const found = db.goodsClasses.find(
    row => row.mallType === mallType && row.typeName === typeName && row.parentTypeId === parentTypeId,
  )
  if (found) return found.typeId
  // Read after the parent may have been added, so the length counts it. Ids stay unique only while
  // no class is removed from the list.
  const typeId = String(firstClass + db.goodsClasses.length)
  // Only classes of the same mall and level count, as the picture should differ among those.
  const alike = db.goodsClasses.filter(
    row => row.mallType === mallType && row.level === names.length && drawingIn(row.imgPath) === drawing,
  ).length
  const imgPath = `${versionOf(drawing, tileVersions[alike % versions]!)}.svg`
  db.goodsClasses.push({ typeId, typeName, parentTypeId, level: names.length, mallType, imgPath })
  return typeId
}

/**
 * Works like classAt, but within one shop, under the shop root and without pictures. Ids run on
 * through all shops from 9001.
 */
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
  // Numbers 101 and 151 get 23 reviews; the others get the remainder by 4, so 102 has two and 104
  // none.
  const count = number % 50 === 1 ? 23 : number % 4
  goods.commentnum = count
  const pictures = goods.goodsImage.split(',').slice(0, 3).join()
  // Company goods carry a list of SKUs, a person's goods the packed string; either way the first
  // one is named as bought.
  const spec = goods.comShopSpecList
    ? String(goods.comShopSpecList[0]!.specName)
    : readSpecRows(goods.specType)[0]!.title
  const seller = sellerOf(goods)
  // Nobody reviews what he sells himself, or through his company.
  const buyers = reviewers.filter(no => no !== seller && no !== findCompany(db, seller)?.craftsmanId)
  // Counts down so that the oldest is added first: of 23, the first lies 67 days back and the last
  // one day. Goods are at least 400 days old, so no review precedes its goods.
  for (let index = count - 1; index >= 0; index--) {
    addComment(db, 'usrShopGoods', {
      shareId: goods.goodsNo,
      parentId: '-1',
      no: buyers[(number + index) % buyers.length]!,
      contentState: index % 7 === 3 ? 1 : 2,
      content: opinions[(number + index) % opinions.length]!,
      contentImage: index % 3 ? '' : pictures,
      specType: spec,
      reDate: now - (index * 3 + 1) * day,
    })
  }
}
