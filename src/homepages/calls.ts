import type { Reply } from '@/core/reply'

/** What a home page says of its owner. */
export interface ContactRecord {
  /** What the viewer calls the owner. */
  nickname?: string | null
  /** 1: certified. */
  auditState?: number | string | null
  /** 5: others may share the page. */
  shareState?: number | string | null
  // persons
  usrName?: string
  headImg?: string | null
  address?: string | null
  contactNumber?: string | null
  // companies
  companyNameCn?: string
  companyLogo?: string | null
  cityName?: string | null
  addr?: string | null
  industryTypeName?: string | null
  phone?: string | null
  /** Markup. */
  subBusiness?: string | null

  /** A person's industry, a company's business as markup. */
  mainBusiness?: string | null
  /** Markup. */
  remarks?: string | null
  todayBrowse?: number | string
  sumBrowse?: number | string
}

export interface HomePicture {
  picPath: string
  /** 2: a linked picture. */
  isType: number | string
  picUrl?: string
}

export interface SectionPicture {
  stationId?: string
  productName: string
  imgName: string
}

export interface HomeGoods {
  id: string
  goodsNo: string
  goodsName: string
  goodsImage: string
  shopPrice?: string | number | null
  saleType?: string | number
  priceShowType?: string | number
}

export interface HomeCourse {
  courseId: string
  courseName: string
  imagesFile?: string | null
  price?: string | number | null
}

interface Owner {
  companyNo?: string
  craftsmanId?: string
}

interface BlackListForm {
  craftsmanId: string
  userType: '0' | '1'
  userId: string
}

declare module '@/core/calls' {
  interface Calls {
    /** Pictures of a carousel, of companies, persons or the platform; state 1 takes those that are public. */
    '/durazadCommon/queryPicList'(
      form: Owner & {
        moduleNo: 'durazad1001' | 'duraZadUsr001' | `appUsr00${82 | 84 | 86 | 87}` | 'app079' | 'app008'
        state?: 1
        isType?: 2
      },
    ): HomePicture[] | null
    '/y1001/queryEnterpriseContact'(form: Owner & { userId?: string }): ContactRecord | null
    '/y1001Usr/queryEnterpriseContact'(form: Owner & { userId?: string }): ContactRecord | null
    /** Pictures of a company's section, by its kind. */
    '/y1001/queryEnterprisePic'(form: { companyNo: string; stationType: number }): SectionPicture[] | null
    '/yUsr1014/selectPromotionState'(form: { companyNo?: string; usrNo?: string }): Reply<{
      listData: HomeGoods[]
      data: { usrShop: { shopLogo?: string | null } | null }
    }>

    // visits: `viewType` 2 are those of companies
    '/y1001Usr/insertBrowsingHistory'(form: { craftsmanId: string; loginUserId: string; viewType: 1 | 2 }): Reply
    '/y1001/insertComBrowsingHistory'(form: { companyNo: string; craftsmanId: string; viewType: 1 | 2 }): Reply

    /** What the user calls a friend; nothing for the own name. */
    '/adbFriends/update'(form: { userId: string; firendId: string; nickname: string }): Reply
    /** `id` is the record of their conversation. */
    '/adbFriends/deleteFriend'(form: { userId: string; firendId: string; id: string }): Reply

    // `craftsmanId` is the number of companies, too
    /** Who of the two sees the other's posts, and whether the user has blocked the other ("F": not). */
    '/usrBlackList/queryBlackList'(form: { craftsmanId: string; userId: string }): Reply<{
      data?: { articleScreenType?: number | string; inMyList?: 'T' | 'F' }
    }>
    '/usrBlackList/insert'(form: BlackListForm & { blacklist: 'T' }): Reply
    '/usrBlackList/update'(form: BlackListForm & ({ blacklist: 'F' } | { articleScreenType: number })): Reply
  }
}
