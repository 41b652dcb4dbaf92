/*
 * Turns a table of sent resumes into delivery records, each tied to a job post and to the sender's
 * resume. Posts are matched by company and exact title, resumes by sender, which is why both of
 * those seeds are needed first. A row without an interview stays at state 0 or 1; one with an
 * interview is rebuilt on top of the plain record with a later state, a meeting time and a
 * contact. Times are offsets from the clock's now, so the records keep their distance from the
 * start.
 */
import type { Db, Seed } from '../../platform'
import type { OwnDelivery } from '../../recruitment/deliveries'
import { day, hour, minute } from '../../times'
import { jobPosts } from './jobPosts'
import { resumes } from './resumes'

interface Interview {
  /** Days from today, and the time. */
  on: [days: number, time: string]
  /** 1 or 2 unanswered, 3 accepted, 4 declined */
  answer: 1 | 2 | 3 | 4
  details: string
  isCancelled?: boolean
}
/**
 * The state may be left out and counts as 0. A row with an interview ends as 2 or 3 whatever state
 * it gives here.
 */
type Sent = [seeker: string, company: string, post: string, ago: number, state?: 0 | 1, interview?: Interview]

/** Who has sent a resume where, and what came of it. */
const sent: Sent[] = [
  ['1310', '2001', '双色模具设计师', 25 * minute],
  ['1309', '2001', '石墨电极编程师', 3 * hour],
  ['1312', '2001', '镜面抛光师傅 计天', 7 * hour],
  [
    '1002',
    '2001',
    '销售工程师 会英语',
    2 * day + 2 * hour,
    1,
    { on: [2, '14:00'], answer: 1, details: '请带一份做过的项目清单，停车报公司名即可' },
  ],
  ['1301', '2001', '模具钳工 两班倒 包食宿', day + 3 * hour],
  ['1302', '2001', '双色模具设计师', day + 6 * hour, 1],
  [
    '1317',
    '2001',
    '双色模具设计师',
    3 * day,
    1,
    { on: [1, '09:30'], answer: 3, details: '请带两套做过的双色模图纸，可以遮住客户名' },
  ],
  ['1303', '2001', '模具钳工 两班倒 包食宿', 4 * day, 1],
  [
    '1208',
    '2001',
    '慢走丝操作员',
    5 * day,
    1,
    { on: [3, '10:00'], answer: 2, details: '面试后到机台试切一件，约一小时' },
  ],
  ['1325', '2001', '石墨电极编程师', 6 * day, 1, { on: [-1, '15:30'], answer: 4, details: '请带身份证和技能证书' }],
  [
    '1306',
    '2001',
    '夜班试模技术员',
    8 * day,
    1,
    { on: [4, '16:00'], answer: 1, isCancelled: true, details: '先电话沟通，再到厂里看机台' },
  ],
  ['1308', '2001', '销售工程师 会英语', 9 * day, 1],
  ['1211', '2001', '夜班试模技术员', 11 * day, 1, { on: [-6, '14:00'], answer: 3, details: '到前台找陈小姐领访客证' }],
  ['1311', '2001', '汽车灯具模具项目工程师', 13 * day, 1],

  [
    '1001',
    '3019',
    '项目经理 汽车内外饰模具',
    4 * day,
    1,
    { on: [1, '14:00'], answer: 1, details: '总经理亲自面谈，约一个半小时，请带近两年的项目介绍' },
  ],
  ['1001', '3007', '压铸模具设计师', 30 * minute, 0],
  ['1001', '3032', '深孔钻师傅', 2 * day, 1],
  ['1001', '3005', '试模工程师', 6 * day, 1, { on: [3, '09:00'], answer: 3, details: '每周来两天，先谈顾问协议' }],
  ['1001', '3027', '热流道销售工程师', 9 * day, 1, { on: [-2, '10:30'], answer: 4, details: '请携带简历和名片' }],
  [
    '1001',
    '3001',
    '注塑模具设计师',
    12 * day,
    1,
    { on: [5, '15:00'], answer: 1, isCancelled: true, details: '请准备一套模具的设计讲解' },
  ],
]

const contacts = ['陈小姐', '人事部 刘敏', '张经理', '周厂长']

function seedDelivery(db: Db, now: number, seed: Sent, index: number): OwnDelivery {
  const [craftsmanId, companyId, posiName, ago, state = 0, interview] = seed
  // Renaming a post in jobPostTexts.ts means renaming it in the table too: without a match,
  // reading post.id throws.
  const post = db.jobPosts.find(each => each.companyId === companyId && each.posiName === posiName)!
  const deliveryDate = now - ago
  // The id follows the row's place, so a row put in the middle renumbers those after it.
  // updateDate equals deliveryDate at state 0 and is 20 minutes later at state 1.
  const delivery: OwnDelivery = {
    id: 9001 + index,
    craftsmanId,
    companyId,
    recruitId: post.id,
    resumeId: db.resumes.find(resume => resume.craftsmanId === craftsmanId)?.id ?? 0,
    posiName,
    state,
    selfState: 0,
    deliveryDate,
    updateDate: deliveryDate + state * 20 * minute,
  }
  if (!interview) return delivery
  // For [-1, '15:30'] this gives yesterday at 15:30 local time; setDate carries over month ends by
  // itself.
  const [days, time] = interview.on
  const [hours = 0, minutes = 0] = time.split(':').map(Number)
  const date = new Date(now)
  date.setDate(date.getDate() + days)
  // The spread comes first so that the interview's state and updateDate replace the plain ones.
  return {
    ...delivery,
    state: interview.isCancelled ? 3 : 2,
    selfState: interview.answer,
    updateDate: deliveryDate + 90 * minute,
    interviewDate: date.setHours(hours, minutes, 0, 0),
    interviewAddress: `${post.city?.split(' ').at(-1)}${post.address} 二楼会议室`,
    person: contacts[index % contacts.length],
    interviewPhone: `1380000${companyId}`,
    interviewDetails: interview.details,
  }
}

export const deliveries = {
  needs: [jobPosts, resumes],
  seed(db, clock) {
    db.cvDeliveries = sent.map((seed, index) => seedDelivery(db, clock.now(), seed, index))
  },
} satisfies Seed
