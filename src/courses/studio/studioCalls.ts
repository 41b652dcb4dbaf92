import type { Reply } from '@/core/reply'
import type { PeriodFields } from '@/ui/pickers/usePeriod'
import type { CourseClass, Flag, LessonDetail, Owner } from '../calls'

type Amount = number | string

/** A lesson as its teacher edits it. */
export interface EditedLesson extends LessonDetail {
  classTypeId?: string | null
  classTypeName?: string | null
  lowerTypeId?: string | null
  lowerTypeName?: string | null
  workPrice?: Amount | null
}

interface Chapter {
  id: string
  chapterName: string
}

export interface Directory {
  seriesId: string
  seriesName: string
  price: Amount
  zrClassChapterList?: Chapter[] | null
}

/** Each file is posted, an empty one where nothing new was chosen: then the stored one stays. */
interface LessonForm extends Owner {
  focus_file: File
  preview_videos_file: File
  videos_file: File
  free_work: File
  toll_work: File
  courseId?: string
  /** Empty: the stored file is to go. */
  previewVideosFile?: ''
  focusFile?: ''
  freeWork?: ''
  isChain: 'F'
  isToll: Flag
  workPrice?: Amount
  courseName: string
  price: Amount
  Introduction: string
  images_file?: File
  classTypeId: string
  lowerTypeId: string
  seriesId: string
  chapteId: string
}

/** What a teacher has sold in a period, and who has looked at it; what is missing is nothing. */
interface CourseFigures {
  amt?: Amount
  payAmt?: Amount
  personNum?: number
  orderNum?: number
  visitorNum?: number
  pageviews?: number
  entityNum?: number
  favoritesNum?: number
  /** Lessons on sale. */
  tollZrClassNum?: number
}

interface ApplicationFiles {
  certificate_image: File
  id_images_front: File
  id_images_verso: File
  /** Of an application that is sent again. */
  id?: string
}

declare module '@/core/calls' {
  interface Calls {
    /** An application to teach, of a company or a person. Pictures that are empty stay as they are. */
    '/zrClassCertification/insertZrClassCertificationApp'(
      form: ApplicationFiles &
        (
          | {
              companyNo: string
              organType: 1
              cityName: string
              mechanismName: string
              address: string
              applicantName: string
              applicantTelephone: string
              cardMunber: string
            }
          | { craftsmanId: string; organType: 0; applicantTelephone: string; certificateType: string }
        ),
    ): Reply

    '/usrCollegeOrder/classTodayNum'(
      form: PeriodFields & { fromUsrNo: string; fromUsrType: 0 | 1; sourceName: 'zrClassCourse'; state?: '5' },
    ): Reply<{ data: CourseFigures }>

    // lessons
    '/zrClassCourse/insertZrClassCourseApp'(form: LessonForm): Reply
    /** Shows or hides a lesson on the teacher's own shelf, or on the platform's. */
    '/zrClassCourse/updateState'(form: { courseId: string } & ({ state: Flag } | { platformState: Flag })): Reply
    /** Offers a lesson to the platform, under a class of the second level, or takes it back. */
    '/zrClassCourse/updateZrClassChannel'(
      form: { courseId: string } & ({ isChain: 'T'; adClassTypeId: string; adLowerTypeId: string } | { isChain: 'F' }),
    ): Reply

    // the teacher's own classes
    '/zrClassType/insertZrClassTypeApp'(
      form: Owner & {
        parentMenuNo: -1
        typeLevel: 1
        classTypeName: string
        groupId: 2
        /** JSON text: the names below. */
        zrClassList: string
      },
    ): Reply
    /** Renames a class, or without its number adds one below another. */
    '/zrClassType/modifySaveApp'(
      form: Owner & { parentMenuNo: string | -1; typeLevel: 1 | 2; typeId?: string; classTypeName: string },
    ): Reply<{ data: { typeId: string } }>
    '/zrClassType/queryFirsClassType'(form: Owner & { parentMenuNo: string }): Reply<{ listData: CourseClass[] }>
    '/zrClassType/deleteZrClassTypeApp'(form: { id: string }): Reply

    // directories
    '/zrClassSeries/queryMsgForPageApp'(form: Owner): Reply<{ rows: Directory[] }>
    '/zrClassSeries/selectDetails'(form: { seriesId: string }): Reply<{ data: Directory }>
    '/zrClassSeries/insertZrClassSeriesApp'(
      form: Owner &
        (
          | { price: Amount; seriesName: string; chapterList: string }
          | { seriesId: string; price: Amount }
          | { seriesId: string; seriesName: string }
        ),
    ): Reply
    '/zrClassSeries/deleteZrClassSeriesApp'(form: { id: string }): Reply
    '/zrClassChapter/saveZrClassChapterApp'(form: { seriesId: string; id?: string; chapterName: string }): Reply<{
      data: { id: string }
    }>
    '/zrClassChapter/deleteZrClassChapterApp'(form: { id: string }): Reply
  }
}
