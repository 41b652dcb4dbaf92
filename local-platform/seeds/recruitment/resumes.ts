/*
 * Builds the resumes with their work and school histories, reckoned back from the clock's now. The
 * main pass makes one resume for each seed, taking the phone from the person's account, which must
 * therefore exist already. Then 1001 gets a second, nearly empty one. Ads and deliveries take the
 * first resume they find for an owner, so the order matters.
 */
import { fmtDate } from '@/helpers/dates'
import type { ResumeItem } from '@/recruitment/calls'
import type { Seed, Written } from '../../platform'
import { findPerson } from '../../records/account/accounts'
import { day } from '../../times'
import { strangers } from '../messaging/strangers'
import { resumeSeeds, type ResumeSeed } from './resumeTexts'

const year = 365.25 * day
const monthOf = (time: number) => fmtDate(time).slice(0, 7)

function itemsOf(
  { no, works, school: [schoolName, specialty], education, years }: ResumeSeed,
  id: number,
  now: number,
) {
  const levels: Record<string, string> = { 1: '初中', 7: '中专/技校', 2: '高中', 3: '大专', 4: '本科' }
  const owner = { resumeId: id, craftsmanId: no }
  // Moves back in time as the jobs are mapped, so works must be listed latest first.
  let end = now
  // The first job runs until now and shows 至今. If it lasted 2 years, the next one ends 31 days
  // before that beginning.
  const jobs = works.map(([companyName, positionName, length, workContent], at): Written<ResumeItem> => {
    const begin = end - length * year
    const workEnd = at ? monthOf(end) : '至今'
    end = begin - 31 * day
    return {
      id: id * 10 + at,
      ...owner,
      itemType: '1',
      companyName,
      positionName,
      workContent,
      industryType: '模具生产 模具类',
      workBegin: monthOf(begin),
      workEnd,
    }
  })
  // Schools begin in September and end in June.
  const left = new Date(now - (years + 0.5) * year).getFullYear()
  // The school takes the last digit 9: resume 6001 has jobs from 60010 and its school at 60019. A
  // tenth job would clash with it.
  return [
    ...jobs,
    {
      id: id * 10 + 9,
      ...owner,
      itemType: '2',
      schoolName,
      education,
      educationName: levels[education],
      specialty,
      studyBegin: `${left - (education === '4' ? 4 : 3)}-09`,
      studyEnd: `${left}-06`,
    } satisfies Written<ResumeItem>,
  ]
}

export const resumes = {
  needs: [strangers],
  seed(db, clock) {
    const now = clock.now()
    db.resumes = resumeSeeds.map((seed, index) => {
      const { no, years, salary } = seed
      const id = 6001 + index
      return {
        id,
        craftsmanId: no,
        resumeName: seed.resumeName,
        usrName: seed.name,
        sex: seed.sex ? '1' : '0',
        birthdate: now - (years + 22.4) * year,
        age: years + 22,
        education: seed.education,
        startWorkDate: now - (years + 0.2) * year,
        phone: findPerson(db, no)!.usrTel,
        email: index % 3 ? '' : `mould${no}@example.com`,
        headImg: `${seed.portrait}.svg`,
        skill: seed.skill,
        jobTitle: JSON.stringify(seed.titles.map(text => ({ text, isOption: true }))),
        salary,
        unit: salary === '0,0' ? '' : '元',
        createDate: now - (index + 3) * 9 * day,
        usrResumeItemList: itemsOf(seed, id, now),
      }
    })
    const [own] = db.resumes.filter(({ craftsmanId }) => craftsmanId === '1001')
    // Added at the end, so that a search by owner still meets the full resume first. The id is
    // read before the push and thus continues the run.
    db.resumes.push({
      ...own!,
      id: 6001 + db.resumes.length,
      resumeName: '项目管理',
      skill: '',
      jobTitle: '',
      salary: '',
      unit: '',
      createDate: now - 20 * day,
      usrResumeItemList: [],
    })
  },
} satisfies Seed
