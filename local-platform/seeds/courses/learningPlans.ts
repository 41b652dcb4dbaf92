/*
 * Puts the planned lessons of the demo accounts into db.learningPlans, finding each lesson by its
 * name.
 */
import type { Seed } from '../../platform'
import { nextCourseNo } from '../../records/courses/lessons'
import { day } from '../../times'
import { fans } from './fans'
import { lessons } from './lessons'

/** Lessons that the demo accounts mean to learn, the latest first. */
const plans: Record<string, string[]> = {
  1001: [
    '分型面怎么定 十二例',
    '调机参数 五段射速怎么给',
    '随形水路 从布置到打印',
    '级进模排样 从料带开始',
    '三坐标测量 建坐标系',
  ],
  1002: ['加工中心对刀与分中', '注塑缺陷 一次讲清'],
  2001: ['流道平衡与浇口位置', '电极拆分与放电间隙'],
}

export const learningPlans = {
  needs: [lessons, fans],
  seed(db, { now }) {
    for (const [owner, names] of Object.entries(plans)) {
      names.forEach((name, index) => {
        // The name must match a seeded lesson exactly; otherwise the destructuring throws and
        // seeding stops.
        const { courseId } = db.lessons.find(({ courseName }) => courseName === name)!
        // Each further entry is a day older: the first dates from now, the fifth from four days
        // ago.
        db.learningPlans.push({ id: nextCourseNo(db), owner, courseId, createDate: now() - index * day })
      })
    }
  },
} satisfies Seed
