/*
 * Declares the table of menus and tells whether a menu number occurs in it.
 */
import type { Db } from '../../platform'

interface Menu {
  parentMenuNo: string
  menuNo: string
  menuName: string
  menuImage: string
  description?: string
  url?: string
}

declare module '../../platform' {
  interface Db {
    menus: Menu[]
  }
}

export const hasMenu = (db: Db, no: string) => db.menus.some(({ menuNo }) => menuNo === no)
