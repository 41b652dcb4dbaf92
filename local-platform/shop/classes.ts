/*
 * Lets shops manage their own classes of goods and lists the classes of a mall. Shop classes are
 * flat rows that point to their parent by number, and the top ones point to a common root. Changes
 * pass an ownership check and a check of the name before a row is touched, while reading is open
 * to every caller.
 */
import type { MallClass } from '@/shop/calls'
import { accountNo, answering, done, newNumber, refuse, type Area, type Call, type Db } from '../platform'
import { childrenOf, classesBelow, goodsOf, topClasses } from '../records/mall/goods'
import { shopRoot } from '../records/shop/classes'

const longestName = 15
/**
 * Length counts UTF-16 units, so 15 Chinese characters of the usual kind just fit.
 */
const isName = (name: string) => name !== '' && name.length <= longestName
const badName = () => refuse('分类名称有误')

function addClass(db: Db, shopId: string, parentTypeId: string, typeName: string) {
  const added = { typeId: String(newNumber(db)), typeName, parentTypeId, shopId }
  db.shopClasses.push(added)
  return added
}

const findClass = (db: Db, typeId: string) => db.shopClasses.find(row => row.typeId === typeId)

/** A class of whoever is signed in: a number alone changes no other. */
function ownClass({ db, caller }: Pick<Call, 'db' | 'caller'>, typeId: string) {
  const found = findClass(db, typeId)
  // A class of somebody else looks the same as one that doesn't exist, so callers need only one
  // refusal.
  return found && caller.owns(found.shopId) ? found : undefined
}

/** A class of a mall with what stands below it, each level under a name of its own. */
function withLevels(db: Db, typeId: string): MallClass[] {
  // Calls itself for each row until nothing stands below; the rows must therefore not form a
  // circle. An empty level is given as null, not as an empty list.
  const rows = classesBelow(db, typeId)
  return rows.map(row => {
    const below = withLevels(db, row.typeId)
    return { typeId: row.typeId, typeName: row.typeName, typeListThree: below.length ? below : null }
  })
}

export const shopClasses = {
  calls: answering({
    '/usrGoodsType/insert'({ form, db, caller }) {
      const { typeName, parentTypeId } = form
      const shopId = accountNo(form)
      if (!caller.owns(shopId) || !isName(typeName)) return badName()
      if (form.level === '2') {
        // The parent must belong to the same shop, or a class could be hung below one of another
        // shop.
        if (findClass(db, parentTypeId)?.shopId !== shopId) return refuse('上级分类不存在')
        return done({ size: addClass(db, shopId, parentTypeId, typeName).typeId })
      }
      // A top class may bring its subclasses along: a typeList with two lines adds three rows in
      // all. Every name is checked before the first row is added, so a bad one leaves nothing half
      // done.
      const below: string[] = JSON.parse(form.typeList || '[]').map((line: { typeNameStr: string }) => line.typeNameStr)
      if (!below.every(isName)) return badName()
      const { typeId } = addClass(db, shopId, shopRoot, typeName)
      for (const name of below) addClass(db, shopId, typeId, name)
      // The number of the new class travels in size, as it does for a subclass above.
      return done({ size: typeId })
    },
    '/usrGoodsType/queryGoodsType'({ form, db }) {
      const found = findClass(db, form.typeId)
      if (!found) return refuse('分类不存在')
      return done({ data: { typeName: found.typeName, listType: childrenOf(db.shopClasses, found.typeId) } })
    },
    '/usrGoodsType/updateGoodsType'({ form, db, caller }) {
      const found = ownClass({ db, caller }, form.typeId)
      if (!found) return refuse('分类不存在')
      if (!isName(form.typeName)) return badName()
      found.typeName = form.typeName
      return done()
    },
    '/usrGoodsType/delete'({ form, db, caller }) {
      const { typeId } = form
      const found = ownClass({ db, caller }, typeId)
      if (!found) return refuse('分类不存在')
      // Goods name both their top class and their own, so a match in either keeps the class.
      const isUsed = goodsOf(db, found.shopId).some(row => [row.topTypeCom, row.typeIdCom].includes(typeId))
      if (isUsed) return refuse('分类正在使用', 2)
      // Takes the classes directly below along, as they would otherwise point to a parent that is
      // gone.
      db.shopClasses = db.shopClasses.filter(row => row.typeId !== typeId && row.parentTypeId !== typeId)
      return done()
    },
    '/usrGoodsType/queryUsrGoodsTypeList': ({ form, db }) =>
      done({
        listData: topClasses(db, form.mallType).map(({ typeId, typeName }) => {
          const typeListTwo = withLevels(db, typeId)
          return { typeId, typeName, typeListTwo: typeListTwo.length ? typeListTwo : null }
        }),
      }),
  }),
} satisfies Area
