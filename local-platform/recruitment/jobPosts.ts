import { readTime } from '@/helpers/dates'
import type { JobPost } from '@/recruitment/calls'
import { findCompany, mould } from '../account/accounts'
import { companies } from '../chain/companies'
import { isBelow } from '../chain/filters'
import { finds } from '../finds'
import { newNumber } from '../numbers'
import { answering, done, page, refuse, type Area, type Db, type Written } from '../platform'
import { describe, postSeeds, welfareTags, type PostSeed } from './jobPostSeeds'

interface OwnPost extends Omit<Written<JobPost>, 'usrCompany'> {
  companyId: string
}

declare module '../platform' {
  interface Db {
    jobPosts: OwnPost[]
    /** With the company that has added it; the platform's own have none. */
    jobWelfare: { welfareName: string; companyId?: string }[]
  }
}

const titles = ['模具设计师', 'CNC编程师', '模具钳工', '抛光技师', '试模工程师', '销售工程师']
const minute = 60_000
const day = 1440 * minute
const branches = ['汽车类', '家电类', '电子类']

const kindName = (fullPartTime: string | number) => (Number(fullPartTime) === 2 ? '兼职' : '全职')

/** A post as viewers get it, with its company. */
export const postOf = (db: Db, post: OwnPost): Written<JobPost> => ({
  ...post,
  usrCompany: findCompany(db, post.companyId),
})

export const isWanted = (
  job: Pick<JobPost, 'industryTypeName' | 'intention' | 'fullPartTime' | 'state' | 'isChain'>,
  form: Record<'industryTypeName' | 'intention' | 'fullPartTime', string>,
) =>
  Number(job.state) === 1 &&
  Number(job.isChain) === 1 &&
  isBelow(job.industryTypeName ?? '', form.industryTypeName) &&
  job.intention.includes(form.intention) &&
  (!form.fullPartTime || String(job.fullPartTime) === form.fullPartTime)

const latestFirst = (one: OwnPost, other: OwnPost) => other.createDate - one.createDate

function seedPost(seed: PostSeed, index: number, now: number): OwnPost {
  const [province, city, district, ...street] = seed.place.split(' ')
  const fullPartTime = seed.isPartTime ? 2 : 1
  const unit = seed.isPartTime ? '元/天' : '元'
  const tags = welfareTags.slice(seed.welfare[0], seed.welfare[0] + seed.welfare[1])
  return {
    id: 7001 + index,
    companyId: seed.company,
    posiName: seed.name,
    intention: titles.find(title => seed.name.includes(title)) ?? '不限',
    experienceMin: seed.experience[0],
    experienceMax: seed.experience[1],
    education: seed.education,
    fullPartTime,
    fullPartTimeName: kindName(fullPartTime),
    expectedSalary: seed.pay,
    salaryUnit: Number.parseInt(seed.pay) ? unit : '',
    welfare: JSON.stringify(tags.map(title => ({ title }))),
    posiDesc: describe(seed),
    city: [province, city, district].join(' '),
    address: street.join(' '),
    toDate: new Date(now + (seed.ends ?? 30 + index) * day).setHours(0, 0, 0, 0),
    isChain: seed.isOutsideChain ? 0 : 1,
    industryTypeName: `${mould}模具 注模制造 ${branches[(7001 + index) % 3]}`,
    state: seed.isClosed ? 0 : 1,
    createDate: now - seed.age * minute,
  }
}

const needed = ['posiName', 'intention', 'education', 'expectedSalary', 'posiDesc', 'city', 'address'] as const

/** What companies look for. */
export const jobPosts = {
  needs: [companies],
  seed(db, clock) {
    db.jobPosts = postSeeds.map((seed, index) => seedPost(seed, index, clock.now()))
    db.jobWelfare = welfareTags.map(welfareName => ({ welfareName }))
  },

  calls: answering({
    '/usrJobTitle/queryList': () => done({ listData: titles.map(titleName => ({ titleName })) }),
    '/usrJobWelfare/queryData': ({ caller, db }) =>
      done({ listData: db.jobWelfare.filter(({ companyId }) => !companyId || caller.owns(companyId)) }),
    '/usrJobWelfare/insert'({ form: { companyId, welfareName }, caller, db }) {
      if (!caller.owns(companyId) || !welfareName || welfareName.length > 6) return refuse('添加失败')
      db.jobWelfare.push({ companyId, welfareName })
      return done()
    },

    '/compRecruit/querySearch': ({ form, db }) =>
      page(
        db.jobPosts
          .filter(post => isBelow(post.city ?? '', form.address) && isWanted(post, form))
          .sort(latestFirst)
          .map(post => postOf(db, post)),
        form,
      ),
    '/compRecruit/query': ({ form: { companyId, searchText, ...form }, caller, db }) =>
      caller.owns(companyId)
        ? page(
            db.jobPosts
              .filter(post => post.companyId === companyId && finds(searchText, post.posiName))
              .sort(latestFirst),
            form,
          )
        : refuse('没有权限'),
    '/compRecruit/queryOne'({ form, db }) {
      const post = db.jobPosts.find(({ id }) => String(id) === form.id)
      return post ? done({ data: postOf(db, post) }) : refuse('招聘信息不存在')
    },
    '/compRecruit/insertData'({ form: { id, state: _state, toDate, ...fields }, caller, db, platform }) {
      const known = db.jobPosts.find(post => String(post.id) === id)
      const end = readTime(toDate).getTime()
      const isOwn = caller.owns(fields.companyId) && (!id || known?.companyId === fields.companyId)
      if (!isOwn || needed.some(field => !fields[field]) || !(end > platform.now())) return refuse('保存失败')
      const sent = { ...fields, fullPartTimeName: kindName(fields.fullPartTime), toDate: end }
      // An industry is written once.
      if (known) {
        Object.assign(known, sent, { industryTypeName: known.industryTypeName || fields.industryTypeName })
      } else {
        db.jobPosts.unshift({ ...sent, id: newNumber(db), state: 0, createDate: platform.now() })
      }
      return done()
    },
    '/compRecruit/updateState'({ form: { id, state }, caller, db }) {
      const post = db.jobPosts.find(post => String(post.id) === id)
      if (!post || !caller.owns(post.companyId)) return refuse('招聘信息不存在')
      post.state = Number(state)
      return done()
    },
    '/compRecruit/delete'({ form: { id }, caller, db }) {
      const post = db.jobPosts.find(post => String(post.id) === id)
      if (!post || !caller.owns(post.companyId)) return refuse('招聘信息不存在')
      db.jobPosts = db.jobPosts.filter(other => other !== post)
      return done()
    },
  }),
} satisfies Area
