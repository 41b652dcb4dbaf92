import type { Db } from '../../platform'

/** Above the first level of a shop's classes. */
export const shopRoot = '-1'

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

export const shopClassesOf = (db: Db, shopId: string) => db.shopClasses.filter(row => row.shopId === shopId)
