import type { JobWanted } from '@/recruitment/calls'
import { mould, seenPerson } from '../account/accounts'
import { isBelow } from '../chain/filters'
import { jobSeeker } from '../chain/packages'
import { finds } from '../finds'
import { newNumber } from '../numbers'
import { answering, done, page, refuse, type Area, type Db, type Written } from '../platform'
import { paidOrder } from '../wallet/services'
import { isWanted } from './jobPosts'
import { resumes } from './resumes'

interface OwnAd extends Omit<Written<JobWanted>, 'usrResume'> {
  craftsmanId: string
}

declare module '../platform' {
  interface Db {
    jobAds: OwnAd[]
  }
}

const minute = 60_000

type Row = [no: string, title: string, intention: string, pay: string, workArea: string, age: number, part?: 1 | 2]
const ads: Row[] = [
  ['1310', '模具设计师 熟悉双色模', '模具设计师', '13000,16000', '广东省 东莞市 长安镇', 35],
  ['1309', 'CNC编程师', 'CNC编程师', '10000,14000', '广东省 深圳市 宝安区', 160],
  ['1312', '抛光技师 镜面A1', '抛光技师', '400', '广东省 东莞市 长安镇', 1700, 2],
  ['1306', '试模工程师', '试模工程师', '0,0', '江苏省 苏州市 昆山市', 3100],
  ['1301', '模具钳工', '模具钳工', '9000,11000', '浙江省 宁波市 余姚市', 4600],
  ['1314', '销售工程师', '销售工程师', '8000,12000', '广东省 广州市 番禺区', 12_000],
]
/** Closed, as every ad is until its owner opens it. */
const closed: Row = ['1001', '模具顾问 按天到厂', '模具设计师', '1000', '广东省 东莞市 长安镇', 30_000, 2]

const findAd = (db: Db, id: string) => db.jobAds.find(ad => String(ad.id) === id)
const resumeOf = (db: Db, { resumeId }: OwnAd) => db.resumes.find(({ id }) => String(id) === String(resumeId)) ?? null

/** Whether a viewer gets the number: the owner, who has paid, and everybody while it is free. */
const mayCall = (db: Db, ad: OwnAd, viewer: string) =>
  jobSeeker.price === 0 ||
  ad.craftsmanId === viewer ||
  Boolean(viewer && paidOrder(db, viewer, 'usrCvDelivery', String(ad.id)))

/** An ad as viewers get it, with its resume while that stands. */
const adOf = (db: Db, ad: OwnAd, viewer = ''): Written<JobWanted> => {
  const resume = resumeOf(db, ad)
  return {
    ...ad,
    telephone: mayCall(db, ad, viewer) ? ad.telephone : '',
    usrResume: resume && { ...resume, ...(ad.craftsmanId !== viewer && { phone: '', email: '' }) },
  }
}

const fields = [
  'jobWantedTitle',
  'intention',
  'resumeId',
  'expectedSalary',
  'salaryUnit',
  'workArea',
  'telephone',
  'isChain',
  'industryTypeName',
] as const

/** Ads of those who look for work. */
export const jobAds = {
  needs: [resumes],
  seed(db, clock) {
    db.jobAds = [...ads, closed].map(
      ([craftsmanId, jobWantedTitle, intention, pay, workArea, age, part = 1], index) => ({
        id: 8001 + index,
        craftsmanId,
        jobWantedTitle,
        intention,
        // One has deleted his resume since.
        resumeId: db.resumes.find(resume => resume.craftsmanId === craftsmanId)?.id ?? 6000,
        fullPartTime: part,
        fullPartTimeName: part === 2 ? '兼职' : '全职',
        expectedSalary: pay,
        salaryUnit: part === 2 ? '元/天' : '元',
        workArea,
        telephone: `1380000${craftsmanId}`,
        isChain: 1,
        industryTypeName: `${mould}模具 注模制造 ${['汽车类', '家电类', '电子类'][(8001 + index) % 3]}`,
        state: craftsmanId === '1001' ? 0 : 1,
        publishDate: clock.now() - age * minute,
      }),
    )
  },

  calls: answering({
    '/usrJobWanted/querySearch': ({ form, db }) =>
      page(
        db.jobAds
          .filter(ad =>
            form.id
              ? String(ad.id) === form.id && Number(ad.state) === 1
              : isBelow(ad.workArea ?? '', form.workArea) && isWanted(ad, form),
          )
          .toSorted((one, other) => other.publishDate - one.publishDate)
          .map(ad => ({ ...adOf(db, ad), usrCraftsman: seenPerson(db, ad.craftsmanId) })),
        form,
      ),
    '/usrJobWanted/queryUsrJobWantedById'({ form, db, caller }) {
      const ad = findAd(db, form.id)
      const viewer = form.companyNo || form.craftsmanId
      const isOwn = ad && caller.owns(ad.craftsmanId)
      return ad && (isOwn || Number(ad.state) === 1) ? adOf(db, ad, caller.owns(viewer) ? viewer : '') : null
    },
    '/usrJobWanted/query': ({ form, db, caller }) =>
      done({
        rows: db.jobAds
          .filter(
            ad =>
              ad.craftsmanId === form.craftsmanId &&
              caller.owns(ad.craftsmanId) &&
              finds(form.searchText, ad.jobWantedTitle),
          )
          .toSorted((one, other) => other.publishDate - one.publishDate)
          .map(ad => ({ ...ad, headImg: resumeOf(db, ad)?.headImg })),
      }),
    '/usrJobWanted/insertData'({ form, db, caller, platform }) {
      const known = form.id ? findAd(db, form.id) : undefined
      if (!caller.craftsmanId || (form.id && known?.craftsmanId !== caller.craftsmanId)) return refuse('求职信息不存在')
      const resume = db.resumes.find(({ id }) => String(id) === form.resumeId)
      if (resume?.craftsmanId !== caller.craftsmanId) return refuse('简历不存在')
      const sent = Object.fromEntries(fields.flatMap(name => (name in form ? [[name, form[name]]] : [])))
      if (known) Object.assign(known, sent)
      else {
        const isPart = form.fullPartTime === '2'
        db.jobAds.push({
          ...(sent as Pick<OwnAd, (typeof fields)[number]>),
          id: newNumber(db),
          craftsmanId: caller.craftsmanId,
          fullPartTime: isPart ? 2 : 1,
          fullPartTimeName: isPart ? '兼职' : '全职',
          state: 0,
          publishDate: platform.now(),
        })
      }
      return done()
    },
    '/usrJobWanted/updateState'({ form, db, caller }) {
      const ad = findAd(db, form.id)
      if (!ad || ad.craftsmanId !== caller.craftsmanId) return refuse('求职信息不存在')
      ad.state = Number(form.state)
      return done()
    },
    '/usrJobWanted/delete'({ form, db, caller }) {
      const ad = findAd(db, form.id)
      if (!ad || ad.craftsmanId !== caller.craftsmanId) return refuse('求职信息不存在')
      db.jobAds.splice(db.jobAds.indexOf(ad), 1)
      return done()
    },
  }),
} satisfies Area
