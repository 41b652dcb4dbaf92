import type { FileKind } from '@/ui/fileIcons'

/** Whose files the reader of PDF files shows: their folder follows from it. Those of courses come with their address. */
export type PdfEntity = 'project' | 'purchasFile' | 'zrClassCourse' | 'sysInvoice'

declare module '@/core/handover' {
  interface Handovers {
    /** A lesson of a person (0) or a company (1). `PickedId`: another one of its directory, while it is paid for. */
    userCoursesDetail: { Id: string; UserId: string; UserType: 0 | 1; PickedId?: string }
    /** All courses of a person (0) or a company (1). */
    userCoursesShopIndex: { Id: string; UserType: 0 | 1 }
    /** JSON text of the homework. */
    userCoursesFileList: { Data: string }
    /** JSON text of a lesson to keep on the phone. */
    userCoursesDownloadList: { Data: string }
    /** 0: a new lesson. */
    coursesCreate: { Id: string | 0 }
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
