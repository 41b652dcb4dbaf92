/*
 * Gives 1001 a shop and four goods by copying seeded rows and replacing what differs, which is why
 * goods and shops must be there first.
 */
import type { Seed } from '../../platform'
import { shopOf } from '../../records/shop/shops'
import { goods } from './goods'
import { shopClassAt } from './shelves'
import { shops } from './shops'

const ownGoods = [
  ['pins', '非标顶针 加急当天磨', '3.8'],
  ['spring', '模具弹簧拆机件 长度已测', '12.5'],
  ['electrode', '精密电极代加工 紫铜石墨都做', '260'],
  ['insert', '可转位刀片 试刀余料 未开封', '88'],
] as const

/** A person's store, of which no mall knows. */
export const storeOf1001 = {
  needs: [goods, shops],
  seed(db) {
    // Copied from another person's shop, so type, town and delivery settings carry over.
    db.shops.push({
      ...shopOf(db, '1002')!,
      shopId: '1001',
      shopName: '林工模具工作室',
      shopIntro: '林工模具工作室，非标小件来图加工。',
      shopLinkman: '林工',
      shopTelphone: '13800001001',
      shopLogo: 'mark-0.svg',
    })
    // Company goods have an empty usrNo, so this finds the first goods of a person.
    const model = db.goods.find(({ usrNo }) => usrNo)!
    const typeId = shopClassAt(db, '1001', ['工作室现货'])
    ownGoods.forEach(([picture, goodsName, shopPrice], index) => {
      const specs = `标准规格,200,${shopPrice}`
      // The model is spread first so that the fields below win. Ids 901 to 904 lie beyond the
      // malls' hundreds.
      db.goods.push({
        ...model,
        topTypeCom: typeId,
        midTypeCom: '',
        typeIdCom: typeId,
        typeNameCom: '工作室现货',
        specType: specs,
        shopSpecType: specs,
        shopUserQty: 200,
        price: shopPrice,
        id: String(901 + index),
        goodsNo: `SP${901 + index}`,
        usrNo: '1001',
        state: 0,
        isOc: 'F',
        goodsName,
        goodsImage: `${picture}.svg`,
        shopPrice,
        commentnum: 0,
      })
    })
  },
} satisfies Seed
