import type { Page, Reply } from '@/core/reply'
import type { StationRecord } from '@/services/calls'

/** The page that carousel pictures stand on. */
interface CarouselPage {
  companyNo?: string
  craftsmanId?: string
  /** A company's template, or "duraZadUsr001" for persons. */
  moduleNo: string
}

/** A picture of a carousel. */
export interface MainPicture {
  picId: string
  moduleNo: string
  picPath: string
  /** 1: everybody sees it. */
  state: number | string
  /** 2: a linked picture. */
  isType: number | string
}

/** A product or a view of the company, as the first template shows it. */
export interface DisplayRecord {
  stationId: string
  stationType: number | string
  productName: string
  imgName: string
  /** 1: everybody sees it. */
  state?: number | string | null
}

interface DisplayForm {
  moduleNo: 'durazad1001'
  companyId: string
  remarks: ''
  productName: string
  stationType: number
  file?: File
}

/** A company as somebody sees it who looks for a team. */
export interface JoinableCompany {
  companyId: string
  companyNameCn?: string
  companyLogo?: string | null
  /** "T": the person owns it. */
  isOwner?: 'T' | 'F'
}

/** Somebody who wants to join a company's team. */
export interface TeamApplicant {
  id: string
  craftsmanId: string
  usrCraftsman?: { usrName: string; headImg?: string | null } | null
}

declare module '@/core/calls' {
  interface Calls {
    /** Stores items of a section: JSON, and the pictures under the names that it gives. */
    '/compStation/insertCompanyStation'(
      form: { jsonData: string } & { [part: `fileName${number}`]: File[] },
    ): Reply<{ listData: StationRecord[] }>
    '/compStation/deleteUsrCompanyStationById'(form: { stationId: string }): Reply
    /** Gives the name of the stored file. */
    '/usrCenter/uploadfileName'(form: {
      product_video: File
      filePath: '173'
      fileName: 'product_video'
    }): Reply<{ data: string }>

    '/y1006/getPageDataAll'(form: {
      searchText: string
      companyId: string
      page: number
      stationType: number
      moduleNo: 'durazad1001'
    }): Page<DisplayRecord>
    '/compStation/queryProductsById'(form: { stationId: string }): DisplayRecord | null
    '/compStation/add'(form: DisplayForm): Reply
    /** `isChange` 1: with a new picture. */
    '/compStation/updateProducts'(form: DisplayForm & { stationId: string; isChange: 0 | 1 }): Reply
    '/compStation/updateState'(form: { id: string; state: 0 | 1 }): Reply
    '/compStation/delete'(form: { id: string }): Reply
    /** The company's brief, as markup. */
    '/y1012/editUsrCompanyCenter'(form: {
      companyId: string
      remarks: string
      companyHistory: ''
      companyCulture: ''
    }): Reply

    // The answers are bare words.
    '/usrCraftsmanCompany/applyCompany'(form: { auditState: 0; craftsmanId: string; companyNo: string }): boolean
    '/usrCraftsmanCompany/teamJoin'(form: {
      auditState: 1 | -1
      craftsmanId: string
      companyNo: string
      id: string
    }): boolean
    /** Takes an application back, or leaves the team (1). */
    '/usrCompany/updateAuditState'(form: { craftsmanId: string; companyNo: string; auditState?: 1 }): Reply
    '/usrCraftsmanCompany/queryJoinUsrInfo'(form: {
      companyNo: string
      searchText: string
      auditState: 0
      page: number
    }): Page<TeamApplicant>

    /** Without a page all pictures come at once. */
    '/usrMainPic/queryUsrMainPic'(form: CarouselPage & { page?: number }): Page<MainPicture>
    /** How many pictures a page has, and may have. */
    '/usrMainPic/queryUsrMainPicNum'(form: CarouselPage): Reply<{
      map: { mainPicNum: number | string; picNum: number | string }
    }>
    '/y1022/queryMainPic'(form: { picId: string }): Reply<{ data: MainPicture }>
    /** With a number it changes that picture. */
    '/y1022/insertUsrMainPic'(form: CarouselPage & { picId?: string; file?: File }): Reply<{ data: MainPicture }>
    '/usrMainPic/updateState'(form: { id: string; state: 0 | 1 }): Reply
    '/sysGeneralizeHistory/deleteUsrMainPic'(form: { picId: string }): Reply
    '/y1022/deleteMainPic'(form: { picId: string }): Reply

    /** The side menu of a template's sites. */
    '/sysFunctionModule/queryByChain'(form: { moduleNo: string; state: 1 }): Reply<{
      rows: { name: string; url?: string | null }[]
    }>
  }
}
