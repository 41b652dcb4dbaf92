/*
 * Fills in the profiles of 1001 and 2001, gives further members a QR code and opens a shop for
 * 1001 with four goods. The accounts, shops and goods must exist first: profiles are changed in
 * place, the shop is a copy of 1002's and the goods are copies of one already seeded.
 */
import type { Seed } from '../../platform'
import { findCompany, findPerson } from '../../records/account/accounts'
import { shopOf } from '../../records/shop/shops'
import { accounts } from '../account/accounts'
import { goods } from '../mall/goods'
import { shopClassAt } from '../mall/shelves'
import { shops } from '../mall/shops'

const tradeBrief =
  '<p>从业十八年，专注<b>精密注塑模具</b>设计与制造，擅长双色模、叠层模和热流道方案。</p><p>公差控制在±0.005mm，35天交付首样。</p>'

const ownGoods = [
  ['pins', '非标顶针 加急当天磨', '3.8'],
  ['spring', '模具弹簧拆机件 长度已测', '12.5'],
  ['electrode', '精密电极代加工 紫铜石墨都做', '260'],
  ['insert', '可转位刀片 试刀余料 未开封', '88'],
] as const

export const homes = {
  needs: [accounts, goods, shops],
  seed(db) {
    Object.assign(findPerson(db, '1001')!, {
      address: '广东省 东莞市 长安镇',
      signature: '做模具，差一丝都不行',
      remarks: tradeBrief,
      qrCode: 'code-1001.svg',
    })
    Object.assign(findCompany(db, '2001')!, {
      cityName: '广东省 东莞市',
      phone: '0769-85330001',
      remarks: tradeBrief,
      mainBusiness: '<p>汽车内饰件模具、家电面板模具</p>',
      subBusiness: '<p>模具维修与改模</p>',
      qrCode: 'code-2001.svg',
    })
    for (const no of ['2002', '2003', '2004']) findCompany(db, no)!.qrCode = `code-${no}.svg`
    for (const no of ['1002', '1003']) findPerson(db, no)!.qrCode = `code-${no}.svg`
    // The certified person also runs a small store.
    db.shops.push({ ...shopOf(db, '1002')!, shopId: '1001', shopName: '林工模具工作室', shopLogo: 'mark-0.svg' })
    // The first goods that belong to a person serve as model; with none, the four records would
    // lack every field not set below.
    const model = db.goods.find(({ usrNo }) => usrNo)!
    // The class has a single level, so this id is stored as both the top and the final class.
    const typeId = shopClassAt(db, '1001', ['工作室现货'])
    ownGoods.forEach(([picture, goodsName, shopPrice], index) => {
      // One variant as name, quantity and price: the first row gives '标准规格,200,3.8', matching
      // `shopUserQty` and `price`.
      const specs = `标准规格,200,${shopPrice}`
      db.goods.push({
        ...model,
        ...{ topTypeCom: typeId, midTypeCom: '', typeIdCom: typeId, typeNameCom: '工作室现货' },
        ...{ specType: specs, shopSpecType: specs, shopUserQty: 200, price: shopPrice },
        id: String(901 + index),
        goodsNo: `SP${901 + index}`,
        usrNo: '1001',
        state: 0,
        isOc: 'F',
        goodsName,
        goodsImage: `${picture}.svg`,
        shopPrice,
      })
    })
  },
} satisfies Seed
