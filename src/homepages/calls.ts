import type { Reply } from '@/core/reply'

/** What a home page says of its owner. */
export interface ContactRecord {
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
  shopPrice: string | number
  saleType?: string | number
  priceShowType?: string | number
}

export interface HomeCourse {
  courseId: string
  courseName: string
  imagesFile: string
  price?: string | number | null
}

interface Owner {
  companyNo?: string
  craftsmanId?: string
}

declare module '@/core/calls' {
  interface Calls {
    /** Pictures of a carousel, of companies or of persons; state 1 takes those that are public. */
    '/durazadCommon/queryPicList'(
      form: Owner & { moduleNo: 'durazad1001' | 'duraZadUsr001'; state?: 1; isType?: 2 },
    ): HomePicture[] | null
    '/y1001/queryEnterpriseContact'(form: Owner & { userId?: string }): ContactRecord | null
    '/y1001Usr/queryEnterpriseContact'(form: Owner & { userId?: string }): ContactRecord | null
    /** Pictures of a company's section, by its kind. */
    '/y1001/queryEnterprisePic'(form: { companyNo: string; stationType: number }): SectionPicture[] | null
    '/yUsr1014/selectPromotionState'(form: { companyNo?: string; usrNo?: string }): Reply<{
      listData: HomeGoods[]
      data: { usrShop: { shopLogo?: string | null } | null }
    }>
    '/zrClassCourse/selectClassPopular'(form: Owner & { userType: '0'; sidx: 'publish_date' }): Reply<{
      listData: HomeCourse[]
    }>
  }
}
