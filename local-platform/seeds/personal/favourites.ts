/*
 * Gives a person and a company the same favourites of six kinds. Some ids are fixed, while
 * lessons, projects and innovations are looked up, which is why their seeds are needed first.
 */
import type { Seed } from '../../platform'
import type { Kind } from '../../records/personal/collected'
import { lessons } from '../courses/lessons'
import { innovations } from '../projects/innovations'
import { projects } from '../projects/projects'

/**
 * Must match the course names exactly: one that isn't found makes the seeding throw.
 */
const collectedLessons = ['分型面怎么定 十二例', '看懂模流分析报告', '镜面抛光 油石到钻石膏', '热流道选型 针阀还是开放']

export const favourites = {
  needs: [lessons, projects, innovations],
  seed(db, clock) {
    const seeded: [Kind, (string | number)[]][] = [
      ['portalNews', ['902', '903', '904', '907', '909', '901', '911', '905', '906', '908', '910', '912']],
      ['adbCollege', ['701', '702', '703']],
      ['usrShopGoods', ['305', '308', '902', '402', '207', '504']],
      [
        'zrClassCourse',
        collectedLessons.map(name => db.lessons.find(({ courseName }) => courseName === name)!.courseId),
      ],
      ['userProject', db.projects.slice(0, 3).map(({ id }) => id)],
      ['usrInnovate', db.innovations.slice(0, 2).map(({ innovateId }) => innovateId)],
    ]
    // Only one of the two numbers is filled: it tells whose favourite it is.
    const owners = [
      { companyNo: '', usrNo: '1001' },
      { companyNo: '2001', usrNo: '' },
    ]
    // Within a kind each entry is two hours older than the one before, so the fourth is six hours
    // old. Each kind and owner starts again from now.
    db.favourites = owners.flatMap(owner =>
      seeded.flatMap(([collectionType, ids]) =>
        ids.map((msgId, index) => ({
          collectionType,
          msgId: String(msgId),
          contentType: '',
          ...owner,
          createDate: clock.now() - index * 7_200_000,
        })),
      ),
    )
  },
} satisfies Seed
