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
