import type { JobWanted } from '@/recruitment/calls'
import { mould } from '../account/accounts'
import { isBelow } from '../chain/filters'
import { answering, page, type Area, type Db } from '../platform'
import { isWanted } from './jobPosts'
import { resumes } from './resumes'

type OwnAd = Omit<JobWanted, 'usrResume'>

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
  ['1312', '抛光技师 镜面A2', '抛光技师', '400', '广东省 东莞市 长安镇', 1700, 2],
  ['1306', '试模工程师', '试模工程师', '0,0', '江苏省 苏州市 昆山市', 3100],
  ['1301', '模具钳工', '模具钳工', '9000,11000', '浙江省 宁波市 余姚市', 4600],
  ['1314', '销售工程师', '销售工程师', '8000,12000', '广东省 广州市 番禺区', 12_000],
]

/** An ad as viewers get it, with its resume while that stands. */
const adOf = (db: Db, ad: OwnAd): JobWanted => ({
  ...ad,
  telephone: '',
  usrResume: db.resumes.find(({ id }) => id === ad.resumeId) ?? null,
})

/** Ads of those who look for work. */
export const jobAds = {
  needs: [resumes],
  seed(db, clock) {
    db.jobAds = ads.map(([craftsmanId, jobWantedTitle, intention, pay, workArea, age, part = 1], index) => ({
      id: 8001 + index,
      craftsmanId,
      jobWantedTitle,
      intention,
      resumeId: db.resumes.find(resume => resume.craftsmanId === craftsmanId)?.id ?? 6000,
      fullPartTime: part,
      fullPartTimeName: part === 2 ? '兼职' : '全职',
      expectedSalary: pay,
      salaryUnit: part === 2 ? '元/天' : '元',
      workArea,
      telephone: `1380000${craftsmanId}`,
      isChain: 1,
      industryTypeName: `${mould}模具 注模制造 ${['汽车类', '家电类', '电子类'][(8001 + index) % 3]}`,
      state: 1,
      publishDate: clock.now() - age * minute,
    }))
  },

  calls: answering({
    '/usrJobWanted/querySearch': ({ form, db }) =>
      page(
        db.jobAds.filter(ad => isBelow(ad.workArea ?? '', form.workArea) && isWanted(ad, form)).map(ad => adOf(db, ad)),
        form,
      ),
  }),
} satisfies Area
