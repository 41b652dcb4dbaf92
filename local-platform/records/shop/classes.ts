import type { Db } from '../../platform'

interface ShopClass {
  typeId: string
  typeName: string
  parentTypeId: string
  /** Owner number of the shop. */
  shopId: string
}

declare module '../../platform' {
  interface Db {
    shopClasses: ShopClass[]
  }
}

/** Above the first level of a shop's classes. */
export const shopRoot = '-1'

export const shopClassesOf = (db: Db, shopId: string) => db.shopClasses.filter(row => row.shopId === shopId)
