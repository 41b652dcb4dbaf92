import type { Seed } from '../../platform'
import { nextCourseNo } from '../../records/courses/lessons'
import { day } from '../../times'
import { fans } from './fans'
import { lessons } from './lessons'
import { plans } from './lessonSeeds'

export const learningPlans = {
  needs: [lessons, fans],
  seed(db, { now }) {
    for (const [owner, names] of Object.entries(plans)) {
      names.forEach((name, index) => {
        const { courseId } = db.lessons.find(({ courseName }) => courseName === name)!
        db.learningPlans.push({ id: nextCourseNo(db), owner, courseId, createDate: now() - index * day })
      })
    }
  },
} satisfies Seed
