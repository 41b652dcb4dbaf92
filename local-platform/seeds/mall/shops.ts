/*
 * Seeds the towns, the selling people and companies, and one shop for each seller that has a shop
 * name. Accounts are pushed before the shops are built, because a person's shop looks up its
 * owner's name. The figures in the tables are positions in db.towns, so the order of the towns
 * matters.
 */
import type { Seed } from '../../platform'
import { findPerson, mouldPath } from '../../records/account/accounts'
import type { Shop } from '../../records/shop/shops'
import { accounts } from '../account/accounts'
import { seededCompany, seededPerson } from '../seededAccounts'

/** The sellers; the figure is the town of their shop. */
const companies: [no: string, name: string, shop: string, logo: string, town: number, trade: string][] = [
  ['2101', '东莞恒立标准件有限公司', '恒立标准件', 'mark-3', 0, '配件 导柱导套'],
  ['2102', '余姚锐刃切削工具有限公司', '锐刃刀具', 'mark-1', 1, '配件 机床配件'],
  ['2103', '余姚华塑新材料有限公司', '华塑新材料', 'mark-2', 1, '材料 其他材料'],
  ['2104', '东莞博达自动化设备有限公司', '博达自动化', 'mark-0', 0, '设备 其他设备'],
  ['2105', '余姚宏模精密机械有限公司', '宏模精密', 'mark-3', 1, '配件 模架'],
]
/**
 * An empty shop name means an account without a shop.
 */
const persons: [no: string, name: string, shop: string, picture: string, town: number][] = [
  ['1101', '周建国', '周师傅五金耗材', 'person-1', 1],
  ['1102', '何丽', '丽姐塑胶件', 'face-1', 0],
  ['1103', '王海', '', 'face-2', 0],
  ['1105', '长安运营中心', '长安运营中心', 'face-3', 0],
]

export const shops = {
  needs: [accounts],
  seed(db) {
    db.towns = [
      { name: '长安镇', path: '广东省 东莞市 长安镇', lat: 22.809441, lng: 113.791451, centre: '1105' },
      { name: '阳明街道', path: '浙江省 宁波市 余姚市', lat: 30.055, lng: 121.165, centre: '' },
    ]
    // Replaces the whole record, keyed by account.
    db.members = { '1001': { usrVip: 'T' }, '1002': { usrShopUsr: 'T' } }

    db.people.push(...persons.map(([no, name, , picture]) => seededPerson(no, name, picture)))
    db.companies.push(
      ...companies.map(([no, name, , logo, , trade]) =>
        seededCompany(no, name, logo, { industryTypeName: mouldPath + trade }),
      ),
    )

    // Type '1' is a company's shop, '0' a person's. Companies share one contact and telephone,
    // while a person's number ends in his own id. The month is the id's remainder by 12, counted
    // from zero: 2101 gives 1, February.
    const shop = (shopId: string, typeId: '1' | '0', shopName: string, logo: string, townIndex: number): Shop => {
      const town = db.towns[townIndex]!
      return {
        shopId,
        typeId,
        shopName,
        shopLogo: `${logo}.svg`,
        shopIntro: `${shopName}，服务模具行业多年，现货充足，当天发货。`,
        shopLinkman: typeId === '1' ? '王海' : findPerson(db, shopId)!.usrName,
        shopTelphone: `1380000${typeId === '1' ? '1103' : shopId}`,
        cityAddr: town.path,
        addr: '振安路88号模具城A区',
        lat: String(town.lat + 0.004),
        lng: String(town.lng + 0.003),
        invoiceType: '1,3',
        postMode: '1,2,3,4',
        isOc: shopId === '1105' ? 'T' : 'F',
        createDate: Date.UTC(2024, Number(shopId) % 12, 8, 2, 30),
        profitSharingType: typeId === '0' ? '1' : '3',
      }
    }
    // The first two belong to accounts that the tables above lack, so 1002 must already be among
    // the people. With five companies and three named persons this makes ten shops.
    db.shops = [
      shop('2001', '1', '精锐模具', 'mark-0', 0),
      shop('1002', '0', '陈敏模具耗材', 'face-1', 0),
      ...companies.map(([no, , name, logo, town]) => shop(no, '1', name, logo, town)),
      ...persons.filter(([, , name]) => name).map(([no, , name, picture, town]) => shop(no, '0', name, picture, town)),
    ]
  },
} satisfies Seed
