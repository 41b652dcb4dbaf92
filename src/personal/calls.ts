import type { NewsRecord } from '@/chain/calls'
import type { Owned, Page, Reply } from '@/core/reply'
import type { LessonRecord } from '@/courses/calls'
import type { GoodsRecord } from '@/mall/goodsItem'

/** An entry of a menu that the server defines. */
interface MenuTile {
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

type Text = string | null | undefined

/** A favourite: the record that was collected stands under the name of its kind. */
export interface CollectedRecord {
  msgId: string
  portalNews?: NewsRecord | null
  adbCollege?: {
    id: string
    title: string
    images: Text
    updateDate: number
    browseQty: number
    commentNum: number
    usrThumbsNum: number
  } | null
  usrShopGoods?: (GoodsRecord & Owned) | null
  zrClassCourse?: LessonRecord | null
  userProject?:
    (Owned & { id: string; projectName: string; projectImg: Text; industryTypeName: string; createTime: number }) | null
  usrInnovate?:
    | (Owned & {
        innovateId: string
        innovateTitle: string
        innovateCoverImg: Text
        patentTypeName: string
        createTime: string
      })
    | null
}

declare module '@/core/calls' {
  interface Calls {
    '/usrCollection/queryCollectionPage'(form: {
      companyNo?: string
      usrNo?: string
      collectionType: string
      page: number
    }): Page<CollectedRecord>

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
