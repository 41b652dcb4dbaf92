import type { App } from '@/core/app'
import { fileAddress, suffixOf } from '@/helpers/files'
import type { SqlRow } from '@/phone/phone'
import type { LessonDetail } from '../calls'
import { isSet, teacherOf } from '../lesson'

/** A lesson to keep on the phone, as one screen hands it to the next. */
export interface LessonCopy {
  serverFileId: string
  /** The teacher. */
  userId: string
  downloadLink: string
  title1: string
  title2: string
  /** Of a lesson in a directory: its name, a comma and that of the directory. */
  fileName: string
  /** -1 outside any directory. */
  fileGatherId: string | -1
  imgUrl: string
  fileSuffix: string
  fileTempName: string
  createDate: number
  resourceType: 1
  state: 0
  status: 0
  number: 0
  endDate: ''
  fileUrl: ''
  obj: null
  isShow: true
  isSelect: false
}

const alone = '单节课程'
/** Names are told apart by a comma. */
const withoutComma = (name?: string | null) => (name ?? '').replaceAll(',', '，')

function copyOf({ _const }: App, lesson: LessonDetail): LessonCopy {
  const { courseId, courseName, seriesId, seriesName, videosFile, imagesFile } = lesson
  const createDate = Date.now()
  const fileSuffix = suffixOf(videosFile)
  const isInSeries = isSet(seriesId)
  return {
    serverFileId: courseId,
    userId: teacherOf(lesson).no,
    downloadLink: fileAddress(_const.img_url_165 + videosFile),
    title1: courseName,
    title2: isInSeries ? (seriesName ?? '') : alone,
    fileName: isInSeries ? `${withoutComma(courseName)},${withoutComma(seriesName)}` : courseName,
    fileGatherId: isInSeries ? seriesId! : -1,
    imgUrl: _const.img_url_164 + imagesFile,
    fileSuffix,
    fileTempName: createDate + fileSuffix,
    createDate,
    resourceType: 1,
    state: 0,
    status: 0,
    number: 0,
    endDate: '',
    fileUrl: '',
    obj: null,
    isShow: true,
    isSelect: false,
  }
}

/** Opens the downloads, which take the lesson over. */
export const keepLesson = (app: App, lesson: LessonDetail) =>
  app.open('userCoursesDownloadList', { Data: JSON.stringify(copyOf(app, lesson)) })

/** What the downloads know of a lesson; the table holds the same. */
export interface KeptLesson {
  id: string
  userId: string
  /** The number of its directory; empty for one that stands alone. */
  seriesId: string
  name: string
  place: string
  cover: string
  file: string
  suffix: string
  link: string
}

export const keptLesson = (copy: LessonCopy): KeptLesson => ({
  id: String(copy.serverFileId),
  userId: String(copy.userId),
  seriesId: Number(copy.fileGatherId) === -1 ? '' : String(copy.fileGatherId),
  name: copy.title1,
  place: copy.title2,
  cover: copy.imgUrl,
  file: copy.fileTempName,
  suffix: copy.fileSuffix,
  link: copy.downloadLink,
})

/** A row of the table. */
export function readKept(row: SqlRow): KeptLesson {
  const fileName = String(row.fileName)
  const seriesId = Number(row.fileGatherId) === -1 ? '' : String(row.fileGatherId)
  const [name = '', place = ''] = seriesId ? fileName.split(',') : [fileName, alone]
  return {
    id: String(row.serverFileId),
    userId: String(row.userId),
    seriesId,
    name,
    place,
    cover: String(row.imgUrl),
    file: String(row.fileTempName),
    suffix: String(row.fileType),
    link: String(row.downloadLink),
  }
}
