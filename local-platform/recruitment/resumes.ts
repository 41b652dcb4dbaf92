import { fmtDate } from '@/helpers/dates'
import type { Resume, ResumeItem } from '@/recruitment/calls'
import { findPerson } from '../account/accounts'
import { strangers } from '../messaging/strangers'
import { newNumber } from '../numbers'
import { answering, done, page, refuse, type Area, type Db, type Written } from '../platform'
import { resumeSeeds, type ResumeSeed } from './resumeSeeds'

interface StoredResume extends Written<Resume> {
  craftsmanId: string
}

declare module '../platform' {
  interface Db {
    /** With their items. */
    resumes: StoredResume[]
  }
}

const day = 86_400_000
const year = 365.25 * day
const monthOf = (time: number) => fmtDate(time).slice(0, 7)

function itemsOf(
  { no, works, school: [schoolName, specialty], education, years }: ResumeSeed,
  id: number,
  now: number,
) {
  const levels: Record<string, string> = { 1: '初中', 7: '中专/技校', 2: '高中', 3: '大专', 4: '本科' }
  const owner = { resumeId: id, craftsmanId: no }
  let end = now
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

const findResume = (db: Db, id: string | number) => db.resumes.find(resume => String(resume.id) === String(id))
const findItem = (db: Db, id: string) =>
  db.resumes.flatMap(({ usrResumeItemList }) => usrResumeItemList ?? []).find(item => String(item.id) === id)

const fieldsToKeep = [
  'resumeName',
  'usrName',
  'sex',
  'birthdate',
  'age',
  'education',
  'startWorkDate',
  'phone',
  'email',
  'skill',
  'jobTitle',
  'salary',
  'unit',
] as const
const itemFields = [
  'companyName',
  'positionName',
  'workContent',
  'industryType',
  'workBegin',
  'workEnd',
  'schoolName',
  'education',
  'educationName',
  'specialty',
  'studyBegin',
  'studyEnd',
] as const

/** The fields that came, also empty ones. */
const sentOf = (form: object, fields: readonly string[]) =>
  Object.fromEntries(Object.entries(form).filter(([name]) => fields.includes(name)))

const salaries = {
  1: [0, 4500, ...Array.from({ length: 15 }, (_, at) => 6000 + 1000 * at), 22_000, 25_000, 28_000, 30_000],
  2: [0, 180, 200, 300, 350, 400, 500, 800, 1000],
}

/** What people say of themselves to find work. */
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

  calls: answering({
    '/usrResume/query': ({ form, db, caller }) =>
      page(
        db.resumes
          .filter(({ craftsmanId }) => craftsmanId === form.craftsmanId && caller.owns(craftsmanId))
          .sort((one, other) => other.createDate - one.createDate),
        form,
      ),
    '/usrResume/queryList': ({ form, db, caller }) =>
      done({
        listData: db.resumes
          .filter(({ craftsmanId }) => craftsmanId === form.craftsmanId && caller.owns(craftsmanId))
          .sort((one, other) => other.createDate - one.createDate),
      }),
    '/usrResume/queryOne'({ form, db, caller }) {
      const resume = findResume(db, form.id)
      // Its owner reads it, and the companies that he has sent it to.
      const isEntitled =
        resume &&
        (caller.owns(resume.craftsmanId) ||
          db.cvDeliveries.some(({ resumeId, companyId }) => resumeId === resume.id && caller.owns(companyId)))
      return isEntitled ? done({ data: resume }) : refuse('简历不存在')
    },
    '/usrResume/insert'({ form, db, caller, uploads, platform }) {
      if (!caller.craftsmanId) return refuse('请先登录')
      let resume = form.id ? findResume(db, form.id) : undefined
      if (form.id && (!resume || resume.craftsmanId !== caller.craftsmanId)) return refuse('简历不存在')
      if (!resume) {
        if (!form.resumeName) return refuse('简历名称不能为空')
        resume = {
          id: newNumber(db),
          craftsmanId: caller.craftsmanId,
          resumeName: '',
          usrName: '',
          createDate: platform.now(),
          usrResumeItemList: [],
        }
        db.resumes.push(resume)
      }
      Object.assign(resume, sentOf(form, fieldsToKeep))
      const portrait = uploads('headImage')
      if (portrait.length) resume.headImg = platform.files.save('durazad/usrResume/image', portrait)
      return done({ data: resume.id })
    },
    '/usrResume/delete'({ form, db, caller }) {
      const resume = findResume(db, form.id)
      if (!resume || resume.craftsmanId !== caller.craftsmanId) return refuse('简历不存在')
      db.resumes.splice(db.resumes.indexOf(resume), 1)
      return done()
    },

    '/usrResumeItem/queryOne'({ form, db, caller }) {
      const item = findItem(db, form.id)
      return item && item.craftsmanId === caller.craftsmanId ? done({ data: item }) : refuse('记录不存在')
    },
    '/usrResumeItem/insert'({ form, db, caller }) {
      const item = form.id ? findItem(db, form.id) : undefined
      const resume = findResume(db, item?.resumeId ?? form.resumeId)
      if (!resume || resume.craftsmanId !== caller.craftsmanId || (form.id && !item)) return refuse('简历不存在')
      const fields = sentOf(form, itemFields)
      if (item) Object.assign(item, fields)
      else {
        const items = (resume.usrResumeItemList ??= [])
        const { craftsmanId } = caller
        items.unshift({ id: newNumber(db), resumeId: resume.id, craftsmanId, itemType: form.itemType, ...fields })
      }
      return done()
    },
    '/usrResumeItem/delete'({ form, db, caller }) {
      const item = findItem(db, form.id)
      const items = findResume(db, item?.resumeId ?? '')?.usrResumeItemList
      if (!item || !items || item.craftsmanId !== caller.craftsmanId) return refuse('记录不存在')
      items.splice(items.indexOf(item), 1)
      return done()
    },

    '/usrJobSalary/queryList': ({ form }) =>
      done({
        listData: salaries[form.type === '2' ? 2 : 1].map(salary => ({
          salary,
          unit: form.type === '2' ? '元/天' : '元',
        })),
      }),
  }),
} satisfies Area
