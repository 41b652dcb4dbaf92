import type { FileKind } from '@/ui/fileIcons'
import type { PlatformView } from './calls'

/** 热门推荐, 精选课程, 学习头条; of a class 精选课程, 付费课程 */
export type Theme = 1 | 2 | 3 | 4 | 5

/** Whose files the reader of PDF files shows: their folder follows from it. Those of courses come with their address. */
export type PdfEntity = 'project' | 'purchasFile' | 'zrClassCourse' | 'sysInvoice'

declare module '@/core/storage' {
  interface StorageKeys {
    /** What the home of the courses showed, by section. */
    courseSections: string
  }
}

declare module '@/core/handover' {
  interface Handovers {
    /** A lesson of a person (0) or a company (1). `PickedId`: another one of its directory, while it is paid for. */
    userCoursesDetail: { Id: string; UserId: string; UserType: 0 | 1; PickedId?: string }
    /** A class of the platform, and those below it. `IsVersion`: 1 shows lessons of companies only, here and below. */
    platformClassCourseMain: { IsVersion: PlatformView; CId: string; CName: string }
    platformClassCourseList: { IsVersion: PlatformView; CId: string; CList: string }
    platformSearchCourseList: { IsVersion: PlatformView; SearchText: string }
    /** One of the themes; the last two are those of a class. */
    platformOtherCourseList: { IsVersion: PlatformView; PageType: Theme; TypeName: string; TypeId?: string }
    /** 1: companies that teach, else persons. */
    platformTeacherList: { IsVersion: PlatformView; City: string }
    /** Lessons of a person (0) or a company (1) in one of its classes; the second one may be empty. */
    userClassCoursesList: { UserId: string; UserType: 0 | 1; LV1Id: string; LV2Id: string }
    /** All courses of a person (0) or a company (1). */
    userCoursesShopIndex: { Id: string; UserType: 0 | 1 }
    /** JSON text of the homework. */
    userCoursesFileList: { Data: string }
    /** JSON text of a lesson to keep on the phone. */
    userCoursesDownloadList: { Data: string }
    /** 0: a new lesson. */
    coursesCreate: { Id: string | 0 }
    coursesClassDetail: { Id: string; Name: string }
    coursesDirectoryDetail: { SeriesId: string; Name: string }
    /** A package by its kind; 0 is a new one, others come with what is stored. */
    salesPromotionalPackageConfig: {
      Type: number
      Title: string
      Id: string | 0
      Number?: number | string
      Price?: number | string
      State?: 'T' | 'F'
    }
    salesPromotionalPackageUsageDetails: { Id: string; Title: string }
    /** 0: a new card. */
    salesPrivilegeCreate: { Id: string | 0 }
    /** `Type`: how long the card is valid. */
    salesPrivilegeCardUsageDetails: { Type: number | string; Id: string }
    coursesCapitalDetail: { OrderNo: string }
    /** Shows an earlier application to teach. */
    userRegistrationCourses: { State: 'fail' }

    pdf5Page: { pdf_Url: string; Entity: PdfEntity }
    /** `pdrName`: the stored name, "size_token_name". */
    pdfShow: { pdrName: string; Entity: PdfEntity }
    audioPlayPage: { Type: 'zrClassCourse'; Url: string }
    /** `FileNameAll`: the name that the server keeps the file under; of homework, its address. */
    publicFileDown: {
      FileNameAll: string
      FileSize: string
      FileImg: FileKind | ''
      FileName: string
      Entity: 'purchasFile' | 'zrClassCourse'
    }
  }
}
