import type { JobPost } from '@/recruitment/calls'
import { findCompany, mould } from '../account/accounts'
import { companies } from '../chain/companies'
import { isBelow } from '../chain/filters'
import { answering, done, page, type Area, type Db } from '../platform'

type OwnPost = Omit<JobPost, 'usrCompany'>

declare module '../platform' {
  interface Db {
    jobPosts: OwnPost[]
  }
}

const titles = ['模具设计师', 'CNC编程师', '模具钳工', '抛光技师', '试模工程师', '销售工程师']
const minute = 60_000
const day = 1440 * minute

type PostRow = [string, string, string, string, string, [number, number], number, (1 | 2)?]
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

/** A post as viewers get it, with its company. */
export const postOf = (db: Db, post: OwnPost): JobPost => ({ ...post, usrCompany: findCompany(db, post.companyId) })

export const isWanted = (
  job: Pick<JobPost, 'industryTypeName' | 'intention' | 'fullPartTime' | 'state' | 'isChain'>,
  form: Record<'industryTypeName' | 'intention' | 'fullPartTime', string>,
) =>
  Number(job.state) === 1 &&
  Number(job.isChain) === 1 &&
  isBelow(job.industryTypeName ?? '', form.industryTypeName) &&
  job.intention.includes(form.intention) &&
  (!form.fullPartTime || String(job.fullPartTime) === form.fullPartTime)

/** What companies look for. */
export const jobPosts = {
  needs: [companies],
  seed(db, clock) {
    const now = clock.now()
    db.jobPosts = posts.map(([posiName, pay, companyId, city, education, experience, age, part = 1], index) => ({
      id: 7001 + index,
      companyId,
      posiName,
      intention: titles.find(title => posiName.includes(title)) ?? '不限',
      experienceMin: experience[0],
      experienceMax: experience[1],
      education,
      fullPartTime: part,
      fullPartTimeName: part === 2 ? '兼职' : '全职',
      expectedSalary: pay,
      salaryUnit: part === 2 ? '元/天' : '元',
      welfare: JSON.stringify([{ title: '五险一金' }, { title: '包食宿' }, { title: '技能津贴' }]),
      posiDesc: `负责${posiName}的日常工作。`,
      city,
      address: '振安东路168号',
      toDate: now + 30 * day,
      isChain: 1,
      industryTypeName: `${mould}模具 注模制造 ${['汽车类', '家电类', '电子类'][(7001 + index) % 3]}`,
      state: 1,
      createDate: now - age * minute,
    }))
  },

  calls: answering({
    '/usrJobTitle/queryList': () => done({ listData: titles.map(titleName => ({ titleName })) }),
    '/compRecruit/querySearch': ({ form, db }) =>
      page(
        db.jobPosts
          .filter(post => isBelow(post.city ?? '', form.address) && isWanted(post, form))
          .map(post => postOf(db, post)),
        form,
      ),
  }),
} satisfies Area
