import type { App } from '@/core/app'
import { suffixOf } from '@/helpers/files'
import type { LessonDetail } from './calls'
import { isSet } from './lesson'

/** A document of a lesson's homework, as its list is handed it. */
export interface Homework {
  /** The stored name: "size_token_name". */
  fileName: string
  fSize: string
  fName: string
  fSuffix: string
  address: string
}

/** What a reader sees of a stored name. */
export const shownName = (fileName: string) => fileName.slice(fileName.lastIndexOf('_') + 1)

function readHomework(folder: string, fileName: string): Homework {
  const [fSize = ''] = fileName.split('_')
  const fName = shownName(fileName)
  return { fileName, fSize, fName, fSuffix: suffixOf(fileName), address: folder + fileName }
}

/** The free homework, then the paid one. */
export const homeworkOf = ({ _const }: App, { freeWork, tollWork, isToll }: LessonDetail) =>
  [
    isSet(freeWork) && readHomework(_const.img_url_170, freeWork!),
    isToll !== 'F' && isSet(tollWork) && readHomework(_const.img_url_171, tollWork!),
  ].filter(work => work !== false)
