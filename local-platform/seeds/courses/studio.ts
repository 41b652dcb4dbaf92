import type { Seed } from '../../platform'
import { nextCourseNo } from '../../records/courses/lessons'
import { day } from '../../times'
import { catalogue } from './catalogue'
import { holdings } from './holdings'
import { lessons } from './lessons'

export const studio = {
  needs: [lessons, holdings, catalogue],
  seed(db, { now }) {
    const states = [
      ['顶针断裂的四种原因', 0, 'F', 0, '断口先别扔，四种断法对应四种原因。'],
      ['模架开框 先粗后精', 2, 'F', 0, '粗铣留多少量，松开压板再精铣一刀，框口才方正。'],
      ['滑块限位怎么选', 1, 'T', 0, '弹簧、波珠、限位夹各用在哪个方向，大滑块怎么防回弹。'],
      ['排气槽开多深', 1, 'T', 2, 'PP、ABS、尼龙各开几丝，开在哪里不跑披锋。'],
    ] as const
    for (const owner of ['1001', '2001']) {
      const [pattern] = db.lessons.filter(lesson => lesson.owner === owner)
      states.forEach(([courseName, auditState, isChain, platformAuditState, introduction], at) =>
        db.lessons.push({
          ...pattern!,
          ...{
            courseId: nextCourseNo(db),
            courseName,
            introduction,
            auditState,
            isChain,
            platformAuditState,
            price: '19.9',
          },
          ...{ imagesFile: `lesson-${['pins', 'base', 'slide', 'block'][at]}.svg`, seriesId: '', chapteId: '' },
          ...{ publishDate: now() - (at + 1) * day, browseQty: auditState === 1 ? 40 * at : 0, buyQty: 0 },
        }),
      )
    }
  },
} satisfies Seed
