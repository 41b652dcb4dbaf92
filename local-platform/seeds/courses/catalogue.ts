/*
 * Fills the course catalogue: the platform's two-level class tree, the teachers' own classes,
 * further lessons and the pictures shown with them. Classes come first, because lessons are then
 * filed under them by looking up their ids. Lessons already seeded get a platform class from their
 * cover, new ones from the key they are listed under. Last, teachers with own classes have all
 * their lessons, old and new, spread over those.
 */
import { classesBelow } from '../../courses/catalogue'
import type { Seed } from '../../platform'
import { nextCourseNo } from '../../records/courses/lessons'
import { applicationStates } from '../../reviews'
import { day } from '../../times'
import { carousels } from '../enterprise/carousels'
import { classLessons, classOfCover, classTree, ownClasses } from './classes'
import { learningPlans } from './learningPlans'
import { lessonOf, lessons } from './lessons'

const { passed } = applicationStates

export const catalogue = {
  needs: [carousels, lessons, learningPlans],
  seed(db, { now }) {
    // The class text holds a name and, after a space, an optional drawing: '注塑模 base' gives
    // base.svg. The id is returned so that lower classes can name it as their parent.
    const add = (named: string, parentMenuNo: string, owner = '') => {
      const [classTypeName = '', picture] = named.split(' ')
      const imgPath = picture ? `${picture}.svg` : ''
      db.courseClasses.push({ typeId: nextCourseNo(db), classTypeName, parentMenuNo, imgPath, owner })
      return db.courseClasses.at(-1)!.typeId
    }
    for (const [name, below] of Object.entries(classTree)) {
      const typeId = add(name, '-1')
      for (const each of below.split('|')) add(each, typeId)
    }
    for (const [owner, classes] of Object.entries(ownClasses)) {
      for (const [name, below] of Object.entries(classes)) {
        const typeId = add(name, '-1', owner)
        for (const each of below) add(each, typeId, owner)
      }
    }

    // Only lower platform classes match, as teachers may use the same names for their own. An
    // unknown or absent name leaves both ids empty.
    const place = (name?: string) => {
      const found = db.courseClasses.find(
        each => !each.owner && each.parentMenuNo !== '-1' && each.classTypeName === name,
      )
      return { adClassTypeId: found?.parentMenuNo ?? '', adLowerTypeId: found?.typeId ?? '' }
    }
    // Cutting 'lesson-' and '.svg' off 'lesson-parting.svg' leaves the cover, parting, which leads
    // to 分型与排位.
    for (const lesson of db.lessons) Object.assign(lesson, place(classOfCover[lesson.imagesFile.slice(7, -4)]))
    for (const [name, seeds] of Object.entries(classLessons)) {
      for (const [owner, cover, courseName, price] of seeds) {
        const at = db.lessons.length
        // The later fields must follow the lessonOf spread, since they replace its empty platform
        // classes and its date. With at = 50 the date is 1600 % 47 = 2 days back.
        db.lessons.push({
          ...lessonOf([cover, courseName, price, { file: 'film-moulding.mp4', hasPreview: true }], at, now()),
          courseId: nextCourseNo(db),
          owner,
          seriesId: '',
          chapteId: '',
          ...place(name),
          // So spread, the newest lessons show each cover far from the next like it.
          publishDate: now() - ((at * 32) % 47) * day,
        })
        // One application for each teacher is enough, so those who already have one are passed
        // over.
        if (db.teachingApplications.some(each => each.owner === owner)) continue
        db.teachingApplications.push({ id: nextCourseNo(db), owner, authenticationState: passed, causeOfFailure: '' })
      }
    }
    // Teachers sort their own lessons, one after another.
    for (const owner of Object.keys(ownClasses)) {
      const tops = classesBelow(db, '-1', owner)
      db.lessons
        .filter(lesson => lesson.owner === owner)
        .forEach((lesson, at) => {
          const { typeId } = tops[at % tops.length]!
          const below = classesBelow(db, typeId, owner)
          // Lessons go round the top classes in turn. A top class without lower ones makes the
          // index NaN, which yields an empty lowerTypeId.
          Object.assign(lesson, { classTypeId: typeId, lowerTypeId: below[at % below.length]?.typeId ?? '' })
        })
    }

    const pictures = {
      appUsr0082: ['parting', 'spark', 'runner'],
      appUsr0084: ['flow'],
      appUsr0086: ['runner', 'spark'],
    }
    for (const [moduleNo, names] of Object.entries({ ...pictures, appUsr0087: ['parting'] })) {
      for (const name of names) {
        const picPath = `course-${name}.svg`
        db.mainPictures.push({ picId: nextCourseNo(db), owner: '', moduleNo, picPath, isType: 1, picUrl: '', state: 1 })
      }
    }
  },
} satisfies Seed
