/*
 * Serves a mall's visitors with goods lists, details, themes, head pictures, classes and sales
 * figures. The lists run through listGoods, which filters and sorts by the form, and page then
 * cuts out the part asked for. Types of local malls are turned by mallOf into the mall whose goods
 * they show. The calls only read; reviewGoods alone changes records, and is exported for use
 * elsewhere.
 */
import { countOf } from '@/mall/formats'
import { lowestOfRows } from '@/mall/memberPrice'
import { finds } from '../finds'
import { accountNo, answering, done, page, refuse, type Area, type Call, type Db } from '../platform'
import { accountOf, hasAccount } from '../records/account/accounts'
import {
  childrenOf,
  classesBelow,
  drawingIn,
  findGoods,
  findGoodsByNo,
  goodsOf,
  isGivenIn,
  reviewsOf,
  sellerOf,
  topClasses,
  type Goods,
  type GoodsClass,
} from '../records/mall/goods'
import { townAt } from '../records/mall/towns'
import { shopClassesOf, shopRoot } from '../records/shop/classes'
import { shopOf } from '../records/shop/shops'
import { auditStates } from '../reviews'

const { inReview, passed, refused } = auditStates

/** Types that stand for a mall's goods of merchants near a place. */
const localTypes: Record<string, string> = { 12: '8', 16: '4', 14: '1', 15: '2', 22: '3', 24: '23' }
/**
 * Type 12 gives 8, and a type that isn't local, such as 8, stays as it is.
 */
const mallOf = (type: string) => localTypes[type] ?? type
const isLocal = (type: string) => type in localTypes

/**
 * The price range wins; without one the lowest price of the member rows counts, or of the shop's
 * rows if there are none. A text that is no number gives 0, since NaN would upset the sorting.
 */
const shownPrice = (goods: Goods) =>
  parseFloat(goods.priceArea ?? lowestOfRows(goods.specType ?? goods.shopSpecType)) || 0

/**
 * The keys are the column names that a form sends in sidx.
 */
const sorts: Record<string, (goods: Goods) => number> = {
  price: shownPrice,
  shop_price: ({ shopPriceArea, shopSpecType }) => parseFloat(shopPriceArea ?? lowestOfRows(shopSpecType)) || 0,
  sales_qty: goods => countOf(goods.orderNumber) + countOf(goods.tempSalesQty),
  goods_no: goods => Number(goods.id),
}

/**
 * These names are fields of the form and of the goods alike, so the filter can compare them by
 * name.
 */
const filters = ['topType', 'midType', 'typeId', 'topTypeCom', 'midTypeCom', 'typeIdCom', 'usrNo', 'companyNo'] as const

/** The goods that a list's form asks for; a class of -1 takes all. */
function listGoods(db: Db, form: Record<string, string>) {
  const { mallType, state, shopState, searchText, lat, lng, sidx = '', sord } = form
  // A latitude that is missing, empty or 0 means that the place is unknown, and then goods of all
  // towns pass.
  const town = Number(lat) ? townAt(db, lat!, lng!) : undefined
  // A condition whose form field is empty lets everything pass, so an empty form gives all goods.
  // A wanted state also demands shopState 5, unless isGivenIn holds for the mall type. With a
  // town, goods whose seller has no shop fall out.
  const rows = db.goods.filter(
    goods =>
      (!mallType || goods.mallType === mallOf(mallType)) &&
      (!state || (goods.state === Number(state) && (goods.shopState === 5 || isGivenIn(mallType)))) &&
      (!shopState || goods.shopState === Number(shopState)) &&
      finds(searchText, goods.goodsName) &&
      (!town || shopOf(db, sellerOf(goods))?.cityAddr === town.path) &&
      filters.every(field => !form[field] || form[field] === '-1' || goods[field] === form[field]),
  )
  // A form may name the column with its table, so 't1.price' becomes 'price'. An unknown column
  // leaves the rows in stored order.
  const figure = sorts[sidx.replace('t1.', '')]
  // The filter has made a new array, so sorting it leaves db.goods in order. Anything but DESC
  // sorts upwards.
  if (figure) rows.sort((one, other) => (figure(one) - figure(other)) * (sord === 'DESC' ? -1 : 1))
  return rows
}

/**
 * Looks for children in all rows, not just in those returned. A class without any gets null
 * instead of an empty list.
 */
const withChildren = <Row extends { typeId: string; parentTypeId: string }>(all: Row[], rows: Row[]) =>
  rows.map(row => {
    const listGoodsType = childrenOf(all, row.typeId)
    return { ...row, listGoodsType: listGoodsType.length ? listGoodsType : null }
  })

/**
 * A goods can stand in several themes: id 6 is in the first three, id 4 in the first, second and
 * fourth. The holds test stays here and is taken off before a theme is sent.
 */
const themes = [
  { itemId: '1', itemName: '精选好物', nameDesc: '为你推荐', holds: () => true },
  { itemId: '2', itemName: '工厂直供', nameDesc: '源头价格', holds: (goods: Goods) => Number(goods.id) % 2 === 0 },
  { itemId: '3', itemName: '新品上架', nameDesc: '本周更新', holds: (goods: Goods) => Number(goods.id) % 3 === 0 },
  { itemId: '4', itemName: '现货速发', nameDesc: '当天发货', holds: (goods: Goods) => Number(goods.id) % 3 === 1 },
]

/**
 * A fixed shuffle, so that each call and each page sees the same order. Ids 1 to 5 give 0, 37, 74,
 * 10 and 47, hence the order 1, 4, 2, 5, 3. Ids from 1000 on come after all smaller ones.
 */
const shuffled = ({ id }: Goods) => ((((Number(id) % 100) - 1) * 37) % 101) + (Number(id) < 1000 ? 0 : 1000)
/** In a theme, goods that look alike stand neither side by side nor one over the other. */
function mix(rows: Goods[]) {
  const rest = rows.toSorted((one, other) => shuffled(one) - shuffled(other))
  const mixed: Goods[] = []
  while (rest.length) {
    // In two columns, the last goods stands beside the next one and the last but one above it.
    const near = mixed.slice(-2).map(({ goodsImage }) => drawingIn(goodsImage))
    // When all that remain look like their neighbours this is -1, and the first of the rest is
    // taken anyway.
    const next = rest.findIndex(row => !near.includes(drawingIn(row.goodsImage)))
    mixed.push(...rest.splice(Math.max(next, 0), 1))
  }
  return mixed
}

/** Decides on a goods, then on its listing; without a number on all. */
export function reviewGoods({ form, db }: Call) {
  const verdict = form.cause ? refused : passed
  const asked = db.goods.filter(({ goodsNo }) => !form.goodsNo || goodsNo === form.goodsNo)
  // Both lists are made before either is written. Otherwise a goods that passes now would turn up
  // among the listings at once, and its listing would be decided in the same call.
  const goodsWaiting = asked.filter(({ shopAuditState }) => shopAuditState === inReview)
  const listings = asked.filter(row => row.shopAuditState === passed && row.mallType && row.auditState === inReview)
  for (const record of goodsWaiting) record.shopAuditState = verdict
  for (const record of listings) record.auditState = verdict
  return goodsWaiting.length + listings.length
}

export const goods = {
  calls: answering({
    '/yUsr1008/getUsrShopDetails'({ form, db }) {
      // The id is tried first, then the number, so a form may carry either.
      const record = findGoods(db, form.id) ?? findGoodsByNo(db, form.goodsNo)
      if (!record) return refuse('商品不存在')
      const { shopName, shopLogo } = shopOf(db, sellerOf(record))!
      return done({
        usrShopGoods: {
          ...record,
          shopName,
          shopLogo,
          strList: record.specType?.split(';'),
          shopSpecList: record.shopSpecType?.split(';'),
        },
        ...accountOf(db, sellerOf(record)).record,
        mainPageList: { records: reviewsOf(db, record.goodsNo).slice(0, 3) },
      })
    },

    // lists
    '/goodsMail/queryGoodsList': ({ form, db }) => page(listGoods(db, form), form),
    '/usrShopGoods/queryLocalShopPage': ({ form, db }) => page(listGoods(db, form), form),
    '/goodsMail/queryGoodsLifeClassify': () => done({ listData: themes.map(({ holds: _, ...theme }) => theme) }),
    '/goodsMail/queryMsgForPageGoods'({ form, db }) {
      const theme = themes.find(({ itemId }) => itemId === form.itemId)
      // An unknown theme holds nothing, which gives an empty page.
      const rows = listGoods(db, { mallType: form.mallType, state: '5' }).filter(row => theme?.holds(row))
      // Mixing comes before paging, so that goods also differ across the border of two pages.
      return page(
        mix(rows).map(usrShopGoods => ({ isOc: usrShopGoods.isOc, usrShopGoods })),
        form,
      )
    },

    // Pictures at the head of a mall; those of local merchants lead nowhere, but for mall One's operation centre.
    '/goodsMail/queryGoodsViewpager'({ form, db }) {
      const [first] = listGoods(db, { mallType: form.mallType, state: '5' })
      if (!first) return done({ data: null })
      const userId = sellerOf(first)
      // The links match the pictures in trunImgs by position: first the goods, then its seller's
      // shop.
      const links = [
        { pageName: 'shopGoodsDetail', goodsNo: first.goodsNo, goodsId: first.id },
        {
          pageName: 'shopIndex',
          userId,
          userType: first.companyNo ? '1' : '0',
          shopName: shopOf(db, userId)!.shopName,
        },
      ]
      const picture = `mall-${first.mallType}.svg`
      if (isLocal(form.mallType)) return done({ data: { trunImgs: picture } })
      return done({ data: { trunImgs: `${picture},mall-shop.svg`, trunImgsUrl: JSON.stringify(links) } })
    },
    '/goodsMail/queryAdvertising'({ form: { mallType } }) {
      if (mallType === '12') return done({ data: { trunImgs: 'strip-centre.svg', trunImgsUrl: 'operationCenter' } })
      if (isLocal(mallType)) return done({ data: { trunImgs: 'strip-local.svg' } })
      return done({ data: { trunImgs: 'strip-draw.svg', trunImgsUrl: 'activitieIndex' } })
    },

    // classes
    '/goodsMail/topGoodsType': ({ form, db }) => done({ listData: topClasses(db, mallOf(form.mallType)) }),
    // The field's name ends in a blank.
    '/goodsMail/queryGoodsTypeMall': ({ form, db }) => done({ listData: classesBelow(db, form['typeId ']) }),
    '/goodsMail/queryGoodsType'({ form, db }) {
      const mallType = mallOf(form.mallType)
      // Mall 23 shows its third level; a class of the second level stands for itself there if it
      // has no children.
      const level = mallType === '23' ? 3 : 2
      const rows = db.goodsClasses.filter(row => row.mallType === mallType)
      const isShown = (row: GoodsClass) =>
        row.level === level || (level === 3 && row.level === 2 && !childrenOf(rows, row.typeId).length)
      return done({ listData: rows.filter(isShown).slice(0, 9) })
    },
    '/goodsType/category': ({ form, db }) => done({ listData: topClasses(db, mallOf(form.mallType)) }),
    '/goodsType/queryGoodsType': ({ form, db }) =>
      done({ data: withChildren(db.goodsClasses, classesBelow(db, form.typeId)) }),
    '/usrGoodsType/queryUsrGoodsType'({ form, db }) {
      const rows = shopClassesOf(db, accountNo(form))
      return done({ data: withChildren(rows, childrenOf(rows, shopRoot)) })
    },

    '/userOrder/queryUsrShopSales'({ form, db }) {
      if (!shopOf(db, form.fromUserNo)) return refuse('店铺不存在')
      const sold = goodsOf(db, form.fromUserNo)
      // Starting from 0 lets a shop without goods answer 0.
      return done({ data: { qty: sold.reduce((sum, row) => sum + countOf(row.shopSalesQty), 0) } })
    },

    // visits
    '/sysBrowseLog/insertBrowse': ({ form, db }) => (findGoodsByNo(db, form.entityNo) ? done() : refuse('商品不存在')),
    '/usrShopGoodsBrowse/insert': ({ form, db }) =>
      findGoodsByNo(db, form.goodsNo) && hasAccount(db, form.userId) ? done() : refuse('浏览记录有误'),
  }),
} satisfies Area
