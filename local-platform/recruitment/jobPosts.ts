/*
 * Answers the requests about job posts, job titles and welfare names, working straight on the
 * lists in db. A post is saved by insertData with state 0, opened or closed by updateState, and
 * can turn up in querySearch once its state is 1. Calls that write check with caller.owns that the
 * company is the caller's, and refuse before anything is changed. Viewers get a post through
 * jobRecord, which looks the company up at reading time.
 */
import { readTime } from '@/helpers/dates'
import type { JobPost } from '@/recruitment/calls'
import { finds } from '../finds'
import { isBelow } from '../places'
import { answering, done, newNumber, page, refuse, type Area, type Db, type Written } from '../platform'
import { findCompany } from '../records/account/accounts'
import { findJob, isOver, isVacant, type OwnPost } from '../records/recruitment/jobs'

declare module '../platform' {
  interface Db {
    /** With the company that has added it; the platform's own have none. */
    jobWelfare: { welfareName: string; companyId?: string }[]
  }
}

export const jobTitles = ['模具设计师', 'CNC编程师', '模具钳工', '抛光技师', '试模工程师', '销售工程师']

export const jobKindName = (fullPartTime: string | number) => (Number(fullPartTime) === 2 ? '兼职' : '全职')

/** A post as viewers get it, with its company. */
export const jobRecord = (db: Db, post: OwnPost): Written<JobPost> => ({
  ...post,
  usrCompany: findCompany(db, post.companyId),
})

/**
 * An empty intention or fullPartTime in the form leaves that filter open, since every text
 * includes '' and the last test is skipped. state and isChain must both be 1 whatever is searched
 * for.
 */
export const isWanted = (
  job: Pick<JobPost, 'industryTypeName' | 'intention' | 'fullPartTime' | 'state' | 'isChain'>,
  form: Record<'industryTypeName' | 'intention' | 'fullPartTime', string>,
) =>
  Number(job.state) === 1 &&
  Number(job.isChain) === 1 &&
  isBelow(job.industryTypeName ?? '', form.industryTypeName) &&
  job.intention.includes(form.intention) &&
  (!form.fullPartTime || String(job.fullPartTime) === form.fullPartTime)

/**
 * Callers sort the new array that filter returns, so the order in db.jobPosts stays as it is.
 */
const latestFirst = (one: OwnPost, other: OwnPost) => other.createDate - one.createDate

const needed = ['posiName', 'intention', 'education', 'expectedSalary', 'posiDesc', 'city', 'address'] as const

/** What companies look for. */
export const jobPosts = {
  calls: answering({
    '/usrJobTitle/queryList': () => done({ listData: jobTitles.map(titleName => ({ titleName })) }),
    '/usrJobWelfare/queryData': ({ caller, db }) =>
      done({ listData: db.jobWelfare.filter(({ companyId }) => !companyId || caller.owns(companyId)) }),
    '/usrJobWelfare/insert'({ form: { companyId, welfareName }, caller, db }) {
      // The length counts UTF-16 units, so six Chinese characters of the usual kind still pass and
      // seven don't.
      if (!caller.owns(companyId) || !welfareName || welfareName.length > 6) return refuse('添加失败')
      db.jobWelfare.push({ companyId, welfareName })
      return done()
    },

    '/compRecruit/querySearch': ({ form, db, platform }) =>
      page(
        db.jobPosts
          .filter(
            post => isVacant(post, platform.now()) && isBelow(post.city ?? '', form.address) && isWanted(post, form),
          )
          .sort(latestFirst)
          .map(post => jobRecord(db, post)),
        form,
      ),
    '/compRecruit/query': ({ form: { companyId, searchText, ...form }, caller, db, platform }) =>
      caller.owns(companyId)
        ? page(
            db.jobPosts
              .filter(post => post.companyId === companyId && finds(searchText, post.posiName))
              .sort(latestFirst)
              .map(post => ({ ...post, state: Number(isVacant(post, platform.now())) })),
            form,
          )
        : refuse('没有权限'),
    '/compRecruit/queryOne'({ form, db, caller, platform }) {
      const post = findJob(db, form.id)
      if (!post) return refuse('招聘信息不存在')
      // Whoever has applied still reads what for.
      const isInvolved =
        caller.owns(post.companyId) ||
        db.cvDeliveries.some(({ recruitId, craftsmanId }) => recruitId === post.id && caller.owns(craftsmanId))
      // The owner and applicants still read a closed post; everybody else needs it to be vacant.
      return isInvolved || isVacant(post, platform.now())
        ? done({ data: jobRecord(db, post) })
        : refuse('该职位已停止招聘')
    },
    '/compRecruit/insertData'({ form: { id, state: _state, toDate, ...fields }, caller, db, platform }) {
      const known = findJob(db, id)
      const end = readTime(toDate).getTime()
      // With an id, the post found must already belong to the company in the form, so an edit
      // can't move a post to another company. An id that finds nothing fails here too and doesn't
      // become a new post.
      const isOwn = caller.owns(fields.companyId) && (!id || known?.companyId === fields.companyId)
      // The date test is negated on purpose of NaN: a time that can't be read compares as false
      // and is refused like a past one.
      if (!isOwn || needed.some(field => !fields[field]) || !(end > platform.now())) return refuse('保存失败')
      // The state in the form was taken out above, so saving never opens or closes a post.
      const sent = { ...fields, fullPartTimeName: jobKindName(fields.fullPartTime), toDate: end }
      // An industry is written once.
      if (known) {
        // The last object wins: a post that has an industry keeps it whatever the form says, and
        // one without takes the form's.
        Object.assign(known, sent, { industryTypeName: known.industryTypeName || fields.industryTypeName })
      } else {
        db.jobPosts.unshift({ ...sent, id: newNumber(db), state: 0, createDate: platform.now() })
      }
      return done()
    },
    '/compRecruit/updateState'({ form: { id, state }, caller, db, platform }) {
      const post = findJob(db, id)
      if (!post || !caller.owns(post.companyId)) return refuse('招聘信息不存在')
      // Closing stays possible after the end date; just opening is refused.
      if (state === '1' && isOver(post, platform.now())) return refuse('截止日期已过，请先修改')
      post.state = Number(state)
      return done()
    },
    '/compRecruit/delete'({ form: { id }, caller, db }) {
      const post = findJob(db, id)
      if (!post || !caller.owns(post.companyId)) return refuse('招聘信息不存在')
      // Puts a new array in place, so a reference to the old db.jobPosts still holds the deleted
      // post. Deliveries for it are left alone.
      db.jobPosts = db.jobPosts.filter(other => other !== post)
      return done()
    },
  }),
} satisfies Area
