/*
 * Lists job posts and people looking for work, both built from short rows at seeding. The shared
 * helper inside seed turns a row into the common Job fields, and each table then adds its own.
 * Both search calls filter with isFound and rename the fields for their answer, since the two
 * sides use different names for the same data. The tables are replaced by the seed and kept from
 * newest to oldest, and the searches keep that order.
 */
import { mould } from '../account/accounts'
import { answering, done, page, type Area } from '../platform'
import { companies } from './companies'
import { isBelow } from './filters'

interface Job {
  id: number
  title: string
  city: string
  /**
   * The full class path, levels parted by spaces, as isBelow compares it.
   */
  path: string
  fullPartTime: 1 | 2
  /**
   * Text as it is answered: a lower and an upper figure parted by a comma, or a single figure.
   */
  expectedSalary: string
  salaryUnit: string
  education: string
  /**
   * When the entry was published, in milliseconds.
   */
  time: number
}
interface JobPost extends Job {
  owner: string
  /**
   * Years asked for; the search answer splits the pair into experienceMin and experienceMax.
   */
  experience: [min: number, max: number]
}
interface JobWanted extends Job {
  /** When the work began; without a resume nothing is known. */
  since?: string
}

/**
 * Adds the two tables to the shared Db type, so other code can reach them as typed fields.
 */
declare module '../platform' {
  interface Db {
    jobPosts: JobPost[]
    jobsWanted: JobWanted[]
  }
}

const titles = ['模具设计师', 'CNC编程师', '模具钳工', '抛光技师', '试模工程师', '销售工程师']
const minute = 60_000
const day = 1440 * minute

/**
 * Title, pay, company number, city, education, years of experience, age in minutes and, if not 1,
 * fullPartTime.
 */
type PostRow = [string, string, string, string, string, [number, number], number, JobPost['fullPartTime']?]
/**
 * Ages rise from row to row, which puts the newest first without a sort; a new row belongs where
 * its age fits.
 */
const posts: PostRow[] = [
  ['注塑模具设计师', '12000,18000', '3001', '广东省 东莞市 长安镇', '3', [3, 5], 20],
  ['CNC编程师 会五轴优先', '10000,15000', '3004', '江苏省 苏州市 昆山市', '7', [3, 8], 75],
  ['模具抛光技师', '350', '3003', '浙江省 宁波市 余姚市', '0', [1, 3], 190, 2],
  ['试模工程师', '7000,9000', '3005', '广东省 中山市 小榄镇', '2', [0, 1], 1500],
  ['热流道销售工程师', '0,0', '3027', '广东省 深圳市 宝安区', '3', [2, 5], 2900],
  ['压铸模具设计师', '13000,20000', '3007', '广东省 佛山市 顺德区', '4', [5, 10], 4400],
  ['模具钳工 两班倒 包食宿', '8000,11000', '2001', '广东省 东莞市 长安镇', '1', [2, 6], 5800],
  ['三坐标检测员', '6000,8000', '3002', '广东省 深圳市 宝安区', '7', [1, 3], 7200],
  ['慢走丝操作师傅', '9000,12000', '3010', '广东省 东莞市 长安镇', '2', [3, 8], 8700],
  ['项目经理 汽车内外饰模具', '18000,28000', '3012', '广东省 广州市 番禺区', '4', [8, 12], 10_100],
  ['深孔钻师傅', '0', '3032', '上海市 上海市 嘉定区', '0', [0, 2], 11_600, 2],
  ['模具装配学徒 有老师傅带', '4500,6000', '3001', '广东省 东莞市 长安镇', '0', [0, 1], 13_000],
  ['销售工程师 会英语', '8000,16000', '2001', '广东省 东莞市 长安镇', '4', [1, 5], 14_500],
]
/**
 * Title, pay, city, education, years worked, age in minutes and, if not 1, fullPartTime. Undefined
 * years mean that there is no resume.
 */
type WantedRow = [string, string, string, string, number | undefined, number, JobWanted['fullPartTime']?]
const wanted: WantedRow[] = [
  ['模具设计师 熟悉双色模', '13000,16000', '广东省 东莞市 长安镇', '4', 9, 35],
  ['CNC编程师', '10000,14000', '广东省 深圳市 宝安区', '3', 6, 160],
  ['抛光技师 镜面A2', '400', '广东省 东莞市 长安镇', '1', 15, 1700, 2],
  ['试模工程师', '0,0', '江苏省 苏州市 昆山市', '3', 0, 3100],
  ['模具钳工', '9000,11000', '浙江省 宁波市 余姚市', '7', 11, 4600],
  ['销售工程师', '8000,12000', '广东省 广州市 番禺区', '4', undefined, 12_000],
]

/**
 * The place comes as its own argument because posts send it as address and wishes for work as
 * workArea. An empty intention matches each title, and an empty fullPartTime lets both kinds
 * through.
 */
const isFound = (job: Job, place: string, form: Record<'industryTypeName' | 'intention' | 'fullPartTime', string>) =>
  isBelow(job.city, place) &&
  isBelow(job.path, form.industryTypeName) &&
  job.title.includes(form.intention) &&
  (!form.fullPartTime || String(job.fullPartTime) === form.fullPartTime)

/** Posts and wishes for work, as the industry home lists them. */
export const jobs = {
  needs: [companies],
  seed(db, clock) {
    const now = clock.now()
    // The class follows from the id, so it is stable between runs: 7001 % 3 is 2 and gives '电子类',
    // 8001 % 3 is 0 and gives '汽车类'.
    const job = (id: number, row: [string, string, string, string], age: number, fullPartTime: 1 | 2 = 1): Job => ({
      id,
      title: row[0],
      expectedSalary: row[1],
      city: row[2],
      education: row[3],
      path: `${mould}模具 注模制造 ${['汽车类', '家电类', '电子类'][id % 3]}`,
      fullPartTime,
      salaryUnit: '元',
      time: now - age * minute,
    })
    // Ids start at 7001 here and at 8001 for the wishes, which keeps the two ranges apart.
    db.jobPosts = posts.map(([title, pay, owner, city, education, experience, age, part], index) => ({
      ...job(7001 + index, [title, pay, city, education], age, part),
      owner,
      experience,
    }))
    // The start date lies 30 days further back than the full years: 9 years give 9 * 365.3 + 30 =
    // 3317.7 days. Years of 0 still give a date, a month back, so the test must be for undefined
    // and not for a falsy value.
    db.jobsWanted = wanted.map(([title, pay, city, education, years, age, part], index) => ({
      ...job(8001 + index, [title, pay, city, education], age, part),
      since: years === undefined ? undefined : new Date(now - (years * 365.3 + 30) * day).toISOString().slice(0, 10),
    }))
  },

  calls: answering({
    '/usrJobTitle/queryList': () => done({ listData: titles.map(titleName => ({ titleName })) }),
    '/compRecruit/querySearch': ({ form, db }) =>
      page(
        db.jobPosts
          .filter(post => isFound(post, form.address, form))
          .map(({ title, time, experience: [experienceMin, experienceMax], owner, ...post }) => ({
            ...post,
            posiName: title,
            createDate: time,
            experienceMin,
            experienceMax,
            usrCompany: db.companies.find(({ companyId }) => companyId === owner),
          })),
        form,
      ),
    '/usrJobWanted/querySearch': ({ form, db }) =>
      page(
        db.jobsWanted
          .filter(ad => isFound(ad, form.workArea, form))
          .map(({ title, time, since, city, education, ...ad }) => ({
            ...ad,
            jobWantedTitle: title,
            workArea: city,
            publishDate: time,
            usrResume: since ? { education, startWorkDate: since } : null,
          })),
        form,
      ),
  }),
} satisfies Area
