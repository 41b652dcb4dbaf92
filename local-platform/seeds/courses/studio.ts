/*
 * Gives owners 1001 and 2001 four more courses each, spread over the three review states. Each
 * starts as a copy of the owner's first lesson, so lessons must be seeded before, and the fields
 * written after the spread replace the pattern's.
 */
import type { Seed } from '../../platform'
import { nextCourseNo } from '../../records/courses/lessons'
import { auditStates } from '../../reviews'
import { day } from '../../times'
import { catalogue } from './catalogue'
import { holdings } from './holdings'
import { lessons } from './lessons'

const { inReview, passed, refused } = auditStates

export const studio = {
  needs: [lessons, holdings, catalogue],
  seed(db, { now }) {
    const states = [
      ['顶针断裂的四种原因', inReview, 'F', inReview, '断口先别扔，四种断法对应四种原因。'],
      ['模架开框 先粗后精', refused, 'F', inReview, '粗铣留多少量，松开压板再精铣一刀，框口才方正。'],
      ['滑块限位怎么选', passed, 'T', inReview, '弹簧、波珠、限位夹各用在哪个方向，大滑块怎么防回弹。'],
      ['排气槽开多深', passed, 'T', refused, 'PP、ABS、尼龙各开几丝，开在哪里不跑披锋。'],
    ] as const
    for (const owner of ['1001', '2001']) {
      const [pattern] = db.lessons.filter(lesson => lesson.owner === owner)
      // The number is asked for inside each push, after the course before it is stored. `at` sets
      // the rest: the third course (2) dates from three days ago and, being passed, has 80 views.
      states.forEach(([courseName, auditState, isChain, platformAuditState, introduction], at) =>
        db.lessons.push({
          ...pattern!,
          courseId: nextCourseNo(db),
          courseName,
          introduction,
          auditState,
          isChain,
          platformAuditState,
          price: '19.9',
          imagesFile: `lesson-${['pins', 'base', 'slide', 'block'][at]}.svg`,
          seriesId: '',
          chapteId: '',
          publishDate: now() - (at + 1) * day,
          browseQty: auditState === passed ? 40 * at : 0,
          buyQty: 0,
        }),
      )
    }
  },
} satisfies Seed
