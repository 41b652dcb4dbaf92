/*
 * Lets teachers keep their own classes, directories and chapters. The calls that change something
 * check the owner and the names before they write, and new entries take their numbers from
 * nextCourseNo. Lessons point to these entries by number, so the deleting calls first look through
 * db.lessons and refuse while one still uses the entry.
 */
import { verifyPrice } from '@/helpers/validators'
import { accountNo, answering, done, ownerIn, refuse, type Area } from '../platform'
import { findSeries, nextCourseNo, type Series } from '../records/courses/lessons'
import { classesBelow } from './catalogue'

const longestName = 16
/**
 * Spaces around a name count towards its length, but a name of spaces alone is refused. 16
 * characters pass, 17 do not.
 */
const isName = (name: string) => name.trim() !== '' && name.length <= longestName

/** The names in a JSON text; nothing when one of them is none. */
function namesIn(json: string, field: string) {
  // Empty text gives an empty list, which is valid, so a class or directory can be made with
  // nothing below it. An entry without the field becomes '' and fails the whole list.
  const names = (JSON.parse(json || '[]') as Record<string, string>[]).map(entry => entry[field] ?? '')
  return names.every(isName) ? names : undefined
}

const directoryRecord = ({ chapters, ...series }: Series) => ({ ...series, zrClassChapterList: chapters })

/** The classes and directories in which teachers keep their lessons. */
export const directories = {
  calls: answering({
    '/zrClassType/insertZrClassTypeApp'(call) {
      const { form, db } = call
      const owner = ownerIn(call)
      // All names are checked before the first class is added, so one bad name cannot leave half
      // of the classes behind.
      const below = namesIn(form.zrClassList, 'typeName')
      if (!owner || !isName(form.classTypeName) || !below) return refuse('分类名称有误')
      const add = (classTypeName: string, parentMenuNo: string) => {
        const typeId = nextCourseNo(db)
        db.courseClasses.push({ typeId, classTypeName, parentMenuNo, owner, imgPath: '' })
        return typeId
      }
      // The upper class comes first because the lower ones store its number as their parentMenuNo.
      const top = add(form.classTypeName, '-1')
      for (const name of below) add(name, top)
      return done()
    },
    '/zrClassType/modifySaveApp'(call) {
      const { form, db } = call
      const { typeId, classTypeName, parentMenuNo } = form
      const owner = ownerIn(call)
      const isOwn = (id: string) => db.courseClasses.some(each => each.typeId === id && each.owner === owner)
      // With a typeId this renames that class, without one it adds a class below parentMenuNo.
      // Either must belong to the owner; '-1' is no class of his, so top classes come in through
      // the call above.
      if (!owner || !isName(classTypeName) || !isOwn(typeId || parentMenuNo)) return refuse('分类名称有误')
      const known = db.courseClasses.find(each => each.typeId === typeId)
      if (known) {
        known.classTypeName = classTypeName
        return done({ data: { typeId } })
      }
      const added = { typeId: nextCourseNo(db), classTypeName, parentMenuNo, owner, imgPath: '' }
      db.courseClasses.push(added)
      return done({ data: added })
    },
    '/zrClassType/queryFirsClassType': ({ form, db }) =>
      done({ listData: classesBelow(db, form.parentMenuNo, accountNo(form)) }),
    '/zrClassType/deleteZrClassTypeApp'({ form, db, caller }) {
      const found = db.courseClasses.find(({ typeId }) => typeId === form.id)
      // Platform classes have an empty owner and are refused here whoever asks.
      if (!found?.owner || !caller.owns(found.owner)) return refuse('删除失败')
      // The second argument 2 sets this refusal, for something in use, apart from the plain ones.
      if (db.lessons.some(each => [each.classTypeId, each.lowerTypeId].includes(form.id))) return refuse('使用中', 2)
      // The classes directly below go with it, as they would otherwise point to a parent that is
      // gone.
      db.courseClasses = db.courseClasses.filter(each => each !== found && each.parentMenuNo !== form.id)
      return done()
    },

    '/zrClassSeries/queryMsgForPageApp': ({ form, db }) =>
      done({ rows: db.series.filter(({ owner }) => owner === accountNo(form)).map(directoryRecord) }),
    '/zrClassSeries/selectDetails'({ form, db }) {
      const series = findSeries(db, form.seriesId)
      return series ? done({ data: directoryRecord(series) }) : refuse('目录不存在')
    },
    '/zrClassSeries/insertZrClassSeriesApp'(call) {
      const { db } = call
      const { seriesId, seriesName, price, chapterList } = call.form
      const owner = ownerIn(call)
      const known = seriesId ? findSeries(db, seriesId) : undefined
      // A number that is unknown or belongs to another teacher is refused, and does not lead to a
      // new directory.
      if (!owner || (seriesId && known?.owner !== owner)) return refuse('目录不存在')
      // A change may leave out the name or the price, while a new directory needs both.
      if ((seriesName || !known) && !isName(seriesName)) return refuse('目录名称有误')
      if ((price || !known) && !verifyPrice(price)) return refuse('价格有误')
      if (known) {
        Object.assign(known, seriesName ? { seriesName } : { price })
        return done()
      }
      const names = namesIn(chapterList, 'chapterName')
      if (!names) return refuse('章节名称有误')
      const chapters = names.map(chapterName => ({ id: nextCourseNo(db), chapterName }))
      db.series.push({ seriesId: nextCourseNo(db), seriesName, price, owner, chapters })
      return done()
    },
    '/zrClassSeries/deleteZrClassSeriesApp'({ form, db, caller }) {
      const series = findSeries(db, form.id)
      if (!series || !caller.owns(series.owner)) return refuse('删除失败')
      if (db.lessons.some(({ seriesId }) => seriesId === form.id)) return refuse('此目录有课程正在使用，不能删除', 2)
      db.series = db.series.filter(each => each !== series)
      return done()
    },
    '/zrClassChapter/saveZrClassChapterApp'({ form, db, caller }) {
      const series = findSeries(db, form.seriesId)
      if (!series || !caller.owns(series.owner) || !isName(form.chapterName)) return refuse('章节名称有误')
      const known = series.chapters.find(({ id }) => id === form.id)
      // An id that is not in this directory is refused; only a form without one adds a chapter.
      if (form.id && !known) return refuse('章节不存在')
      const chapter = known ?? { id: nextCourseNo(db), chapterName: '' }
      // A known chapter is changed in place and keeps its id, so lessons that point to it stay
      // attached.
      chapter.chapterName = form.chapterName
      if (!known) series.chapters.push(chapter)
      return done({ data: chapter })
    },
    '/zrClassChapter/deleteZrClassChapterApp'({ form, db, caller }) {
      // The form names just the chapter, so its directory, and through it the owner, has to be
      // found first.
      const series = db.series.find(({ chapters }) => chapters.some(({ id }) => id === form.id))
      if (!series || !caller.owns(series.owner)) return refuse('删除失败')
      if (db.lessons.some(({ chapteId }) => chapteId === form.id)) return refuse('此章节有课程正在使用，不能删除', 2)
      series.chapters = series.chapters.filter(({ id }) => id !== form.id)
      return done()
    },
  }),
} satisfies Area
