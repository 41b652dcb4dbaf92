/*
 * Widens the short post seeds into full job posts and stores the welfare tags as a list of their
 * own. Each post is worked out from its seed, its place in the list and the clock alone, so this
 * needs no other seed. Resume deliveries later look these posts up by company and title.
 */
import type { Seed } from '../../platform'
import { mouldPath } from '../../records/account/accounts'
import type { OwnPost } from '../../records/recruitment/jobs'
import { jobKindName, jobTitles } from '../../recruitment/jobPosts'
import { day, minute } from '../../times'
import { describe, postSeeds, trades, welfareTags, type PostSeed } from './jobPostTexts'

function seedPost(seed: PostSeed, index: number, now: number): OwnPost {
  // Whatever follows the third space is gathered in street and joined again, so a street may hold
  // spaces itself.
  const [province, city, district, ...street] = seed.place.split(' ')
  const fullPartTime = seed.isPartTime ? 2 : 1
  const unit = seed.isPartTime ? '元/天' : '元'
  // slice stops at the end of the twelve tags: [7, 4] gives four, while [10, 3] gives the last
  // two.
  const tags = welfareTags.slice(seed.welfare[0], seed.welfare[0] + seed.welfare[1])
  return {
    id: 7001 + index,
    companyId: seed.company,
    posiName: seed.name,
    intention: jobTitles.find(title => seed.name.includes(title)) ?? '不限',
    experienceMin: seed.experience[0],
    experienceMax: seed.experience[1],
    education: seed.education,
    fullPartTime,
    fullPartTimeName: jobKindName(fullPartTime),
    expectedSalary: seed.pay,
    salaryUnit: Number.parseInt(seed.pay) ? unit : '',
    welfare: JSON.stringify(tags.map(title => ({ title }))),
    posiDesc: describe(seed),
    city: [province, city, district].join(' '),
    address: street.join(' '),
    toDate: new Date(now + (seed.ends ?? 365 + index) * day).setHours(0, 0, 0, 0),
    isChain: seed.isOutsideChain ? 0 : 1,
    industryTypeName: mouldPath + trades[seed.trade].path,
    state: seed.isClosed ? 0 : 1,
    createDate: now - seed.age * minute,
  }
}

export const jobPosts = {
  seed(db, clock) {
    db.jobPosts = postSeeds.map((seed, index) => seedPost(seed, index, clock.now()))
    db.jobWelfare = welfareTags.map(welfareName => ({ welfareName }))
  },
} satisfies Seed
