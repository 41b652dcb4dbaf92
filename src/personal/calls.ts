import type { Reply } from '@/core/reply'

/** An entry of a menu that the server defines. */
export interface MenuTile {
  menuNo: string
  menuName: string
  menuImage: string
  url: string
}

export interface MenuRecord {
  menuName: string
  /** A route or one of the targets that ask something first. */
  url: string
  menuImage: string
}

/** An entry that stands under another menu, such as the templates of company sites. */
export interface SubMenuRecord {
  menuNo: string
  menuName: string
  menuImage: string
  description?: string | null
  url?: string | null
}

declare module '@/core/calls' {
  interface Calls {
    /** The `my` tab, of companies (1) and of others. */
    '/sysAppMenu/queryAppMenu'(form: { moduleType: 1 | 0 }): Reply<{ listData: { menuList?: MenuRecord[] | null }[] }>
    /** `description` is markup about all of them. */
    '/sysAppMenu/queryClassAppMenu'(form: { parentMenuNo: string }): Reply<{
      listData: SubMenuRecord[]
      data: { description: string } | null
    }>

    // what one can publish, and the centre of what one has published
    '/durazadCommon/queryAppPublishMenu'(): MenuTile[] | null
    '/zarnUsrAppCommon/queryAppUsrPublishMenu'(): MenuTile[] | null
    '/durazadCommon/queryAppUcMenu'(): MenuTile[] | null
    '/zarnUsrAppCommon/queryAppUsrUcMenu'(): MenuTile[] | null
  }
}
