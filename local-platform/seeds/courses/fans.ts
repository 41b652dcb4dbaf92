/*
 * Makes people and companies followers of teachers, by a fixed pattern instead of chance. Teachers
 * are the distinct owners of the lessons present at that time.
 */
import type { Seed } from '../../platform'
import { nextCourseNo } from '../../records/courses/lessons'
import { accounts } from '../account/accounts'
import { companies } from '../chain/companies'
import { holdings } from './holdings'
import { lessons } from './lessons'

export const fans = {
  needs: [accounts, companies, lessons, holdings],
  seed(db) {
    // Everybody follows some of the teachers.
    const teachers = [...new Set(db.lessons.map(({ owner }) => owner))]
    const followers = [
      ...db.people.map(({ craftsmanId }) => craftsmanId),
      ...db.companies.map(({ companyId }) => companyId),
    ]
    followers.forEach((fansNo, at) =>
      teachers.forEach((owner, index) => {
        // About three pairs in eleven pass, and nobody follows themselves. The first follower gets
        // teachers 0, 7 and 9 of the first eleven.
        if (owner !== fansNo && (at * 7 + index * 5) % 11 < 3) {
          db.courseFans.push({ id: nextCourseNo(db), owner, fansNo })
        }
      }),
    )
  },
} satisfies Seed
