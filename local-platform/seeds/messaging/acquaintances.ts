import type { Seed } from '../../platform'
import { findPerson } from '../../records/account/accounts'
import { shopOf } from '../../records/shop/shops'
import { accounts, seededPerson } from '../account/accounts'
import { shops } from '../mall/shops'

/** Friends of 1001, with the name that he gives them, if another one. */
export const acquaintances: [no: string, name: string, picture: string, nickname?: string][] = [
  ['1201', '陈志远', 'person-3', '陈工'],
  ['1202', '唐小军', 'mill', '刃上刀具 小唐'],
  ['1203', '吴敏', 'person-4', '吴会计'],
  ['1204', '唐国华', 'view-0', '老唐抛光'],
  ['1205', '刘志强', 'person-7', '东莞长安合隙精密模具 刘厂长'],
  ['1206', '赵雪梅', 'person-2', '采购赵姐'],
  ['1207', '黄坤', 'person-5', '阿坤货运'],
  ['1208', '何永年', 'person-10', '何师傅 线切割'],
  ['1209', '林小满', 'view-2'],
  ['1210', '郑海峰', 'person-8', '郑工 热处理'],
  ['1211', '周婷', 'person-9'],
  ['1212', '蒋文斌', 'person-6', '蒋工（汽车件项目）'],
]

/** People to talk to besides those who sell. */
export const people = {
  needs: [accounts, shops],
  seed(db) {
    findPerson(db, '1101')!.headImg = shopOf(db, '1101')!.shopLogo = 'person-1.svg'
    db.people.push(...acquaintances.map(([no, name, picture]) => seededPerson(no, name, picture)))
  },
} satisfies Seed
