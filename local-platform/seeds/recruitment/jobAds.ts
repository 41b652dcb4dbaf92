/*
 * Fills the job seekers' ads from short rows, with resumes looked up by owner and the industry
 * path by trade. Rows are numbered from 8001 in their order, and the closed ad is joined on last
 * as 8007. Ages are minutes before the clock's now.
 */
import type { Seed } from '../../platform'
import { mouldPath } from '../../records/account/accounts'
import { minute } from '../../times'
import { trades, type Trade } from './jobPostTexts'
import { resumes } from './resumes'

/**
 * A part of 2 means part-time and pay by the day; left out, it counts as 1. An age of 160 is 2
 * hours 40 minutes.
 */
type Row = [
  no: string,
  trade: Trade,
  title: string,
  intention: string,
  pay: string,
  workArea: string,
  age: number,
  part?: 1 | 2,
]
const ads: Row[] = [
  ['1310', '设计', '模具设计师 熟悉双色模', '模具设计师', '13000,16000', '广东省 东莞市 长安镇', 35],
  ['1309', '编程', 'CNC编程师', 'CNC编程师', '10000,14000', '广东省 深圳市 宝安区', 160],
  ['1312', '抛光', '抛光技师 镜面A1', '抛光技师', '400', '广东省 东莞市 长安镇', 1700, 2],
  ['1306', '试模', '试模工程师', '试模工程师', '0,0', '江苏省 苏州市 昆山市', 3100],
  ['1301', '钳工', '模具钳工', '模具钳工', '9000,11000', '浙江省 宁波市 余姚市', 4600],
  ['1314', '销售', '销售工程师', '销售工程师', '8000,12000', '广东省 广州市 番禺区', 12_000],
]
/** Closed, as every ad is until its owner opens it. */
const closed: Row = ['1001', '设计', '模具顾问 按天到厂', '模具设计师', '1000', '广东省 东莞市 长安镇', 30_000, 2]

export const jobAds = {
  needs: [resumes],
  seed(db, clock) {
    // State 0 hangs on the owner being 1001, not on the row's place, so a further ad of 1001 would
    // be closed too. The fallback resume 6000 lies just below the first seeded id, 6001, and so
    // matches none.
    db.jobAds = [...ads, closed].map(
      ([craftsmanId, trade, jobWantedTitle, intention, pay, workArea, age, part = 1], index) => ({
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
        industryTypeName: mouldPath + trades[trade].path,
        state: craftsmanId === '1001' ? 0 : 1,
        publishDate: clock.now() - age * minute,
      }),
    )
  },
} satisfies Seed
