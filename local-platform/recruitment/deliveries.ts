import { readTime } from '@/helpers/dates'
import { checkMobile } from '@/helpers/validators'
import type { CvDelivery } from '@/recruitment/calls'
import { findCompany } from '../account/accounts'
import { sendNotice } from '../messaging/chat'
import { newNumber } from '../numbers'
import {
  answering,
  done,
  page,
  refuse,
  type Area,
  type Caller,
  type Db,
  type Platform,
  type Written,
} from '../platform'
import { jobPosts, postOf } from './jobPosts'
import { resumes } from './resumes'

interface OwnDelivery extends Omit<Written<CvDelivery>, 'usrCompanyRecruit' | 'usrResume' | 'usrCompany'> {
  craftsmanId: string
  companyId: string
  /** When either side touched it last. */
  updateDate: number
}

declare module '../platform' {
  interface Db {
    cvDeliveries: OwnDelivery[]
  }
}

const minute = 60_000
const hour = 60
const day = 24 * hour

interface Interview {
  /** Days from today, and the time. */
  on: [days: number, time: string]
  /** 1 or 2 unanswered, 3 accepted, 4 declined */
  answer: 1 | 2 | 3 | 4
  details: string
  isCancelled?: boolean
}
type Seed = [seeker: string, company: string, post: string, ago: number, state?: 0 | 1, interview?: Interview]

/** Who has sent a resume where, and what came of it. */
const seeds: Seed[] = [
  ['1310', '2001', '双色模具设计师', 25],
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
  ['1001', '3007', '压铸模具设计师', 30, 0],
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

function seedDelivery(db: Db, now: number, seed: Seed, index: number): OwnDelivery {
  const [craftsmanId, companyId, posiName, ago, state = 0, interview] = seed
  const post = db.jobPosts.find(each => each.companyId === companyId && each.posiName === posiName)!
  const deliveryDate = now - ago * minute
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
  const [days, time] = interview.on
  const [hours = 0, minutes = 0] = time.split(':').map(Number)
  const date = new Date(now)
  date.setDate(date.getDate() + days)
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

/** A delivery with what it is about, as far as that still stands. */
function recordOf(db: Db, delivery: OwnDelivery): Written<CvDelivery> {
  const post = db.jobPosts.find(({ id }) => id === delivery.recruitId)
  return {
    ...delivery,
    usrCompanyRecruit: post ? postOf(db, post) : null,
    usrResume: db.resumes.find(({ id }) => id === delivery.resumeId) ?? null,
    usrCompany: findCompany(db, delivery.companyId) ?? null,
  }
}

const isPending = ({ state, selfState }: OwnDelivery) => state === 2 && (selfState === 1 || selfState === 2)

/** What an account that is the caller's own has sent or received. */
function deliveriesOf(db: Db, caller: Caller, form: { companyId: string; craftsmanId: string }) {
  const no = form.companyId || form.craftsmanId
  return caller.owns(no)
    ? db.cvDeliveries.filter(each => (form.companyId ? each.companyId : each.craftsmanId) === no)
    : []
}

interface DeliveryCall {
  form: { id: string }
  caller: Caller
  db: Db
}
function findDelivery({ form, caller, db }: DeliveryCall) {
  const delivery = db.cvDeliveries.find(({ id }) => String(id) === form.id)
  return delivery && (caller.owns(delivery.companyId) || caller.owns(delivery.craftsmanId)) ? delivery : undefined
}
function readDelivery(call: DeliveryCall) {
  const delivery = findDelivery(call)
  return delivery ? recordOf(call.db, delivery) : null
}

const touch = (platform: Platform, delivery: OwnDelivery, changes: Partial<OwnDelivery>) =>
  void Object.assign(delivery, changes, { updateDate: platform.now() })

/** Resumes sent to posts, and the invitations that follow. */
export const deliveries = {
  needs: [jobPosts, resumes],
  seed(db, clock) {
    db.cvDeliveries = seeds.map((seed, index) => seedDelivery(db, clock.now(), seed, index))
  },

  calls: answering({
    '/usrCvDelivery/isCV': ({ form, db }) =>
      db.cvDeliveries.some(
        ({ recruitId, craftsmanId }) => String(recruitId) === form.recruitId && craftsmanId === form.craftsmanId,
      ),
    '/usrCvDelivery/sendCV'({ form, caller, db, platform }) {
      const post = db.jobPosts.find(({ id }) => String(id) === form.recruitId)
      const resume = db.resumes.find(({ id }) => String(id) === form.resumeId)
      const isOwn = form.craftsmanId === caller.craftsmanId && resume?.craftsmanId === form.craftsmanId
      const isSent = db.cvDeliveries.some(
        ({ recruitId, craftsmanId }) => recruitId === post?.id && craftsmanId === form.craftsmanId,
      )
      if (!post || Number(post.state) !== 1 || !isOwn || isSent) return false
      const { companyId, posiName } = post
      const now = platform.now()
      db.cvDeliveries.push({
        id: newNumber(db),
        craftsmanId: form.craftsmanId,
        companyId,
        recruitId: post.id,
        resumeId: resume.id,
        posiName,
        state: 0,
        selfState: 0,
        deliveryDate: now,
        updateDate: now,
      })
      sendNotice(platform, companyId, 'usrResume', form.craftsmanId)
      return true
    },
    '/usrCvDelivery/query': ({ form, caller, db }) =>
      page(
        deliveriesOf(db, caller, form)
          .filter(({ state }) => !form.state || String(state) === form.state)
          .sort((one, other) => other.deliveryDate - one.deliveryDate)
          .map(each => recordOf(db, each)),
        form,
      ),
    '/usrCvDelivery/queryUsrCvDelivery': ({ form, caller, db }) =>
      page(
        deliveriesOf(db, caller, form)
          .filter(({ state }) => Number(state) >= 2)
          .sort((one, other) => other.updateDate - one.updateDate)
          .map(each => recordOf(db, each)),
        form,
      ),
    '/usrCvDelivery/queryDetails': readDelivery,
    '/usrCvDelivery/queryDetailsById': readDelivery,
    '/usrCvDelivery/updateState'(call) {
      const delivery = findDelivery(call)
      if (!delivery || !call.caller.owns(delivery.companyId) || delivery.state !== 0) return refuse('操作失败')
      delivery.state = 1
      return done()
    },
    '/usrCvDelivery/sendJob'(call) {
      const { form, caller, platform } = call
      const delivery = findDelivery(call)
      if (!delivery || !caller.owns(delivery.companyId)) return false
      const isInvited = delivery.state === 2
      if (form.state === '3') {
        if (!isPending(delivery)) return false
        touch(platform, delivery, { state: 3 })
        return true
      }
      const { interviewAddress, person, interviewPhone, interviewDetails } = form
      const interviewDate = readTime(form.interviewDate).getTime()
      const isWhole = interviewAddress && person && checkMobile(interviewPhone) && interviewDetails
      if ((isInvited && !isPending(delivery)) || !isWhole || !(interviewDate > platform.now())) return false
      const fields = { interviewDate, interviewAddress, person, interviewPhone, interviewDetails }
      touch(platform, delivery, { ...fields, state: 2, selfState: 1 })
      sendNotice(platform, delivery.craftsmanId, 'usrCvDelivery', delivery.companyId)
      return true
    },
    '/usrCvDelivery/updateSelfState'(call) {
      const { form, caller, platform } = call
      const delivery = findDelivery(call)
      if (!delivery || caller.craftsmanId !== delivery.craftsmanId || !isPending(delivery)) return refuse('保存失败')
      touch(platform, delivery, { selfState: Number(form.selfState) })
      return done()
    },
  }),
} satisfies Area
