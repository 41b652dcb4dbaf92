/*
 * Handles resumes that persons send to job posts and the interview invitations that companies
 * answer with. One delivery carries both sides: state is moved by the company, from 0 for new
 * through 1 and 2 for invited to 3 for called off, and selfState holds the person's answer to an
 * invitation. Sending again reuses the delivery that exists for the same post and person. Each
 * call checks that the caller is on the right side before anything changes.
 */
import { readTime } from '@/helpers/dates'
import { checkMobile } from '@/helpers/validators'
import type { CvDelivery } from '@/recruitment/calls'
import {
  answering,
  done,
  newNumber,
  page,
  refuse,
  type Area,
  type Caller,
  type Db,
  type Platform,
  type Written,
} from '../platform'
import { findCompany } from '../records/account/accounts'
import { sendNotice } from '../records/messaging/notices'
import { findJob, isVacant } from '../records/recruitment/jobs'
import { jobRecord } from './jobPosts'
import { findResume } from './resumes'

/**
 * The post, resume and company aren't stored with a delivery; recordOf joins them in whenever it
 * is read.
 */
export interface OwnDelivery extends Omit<Written<CvDelivery>, 'usrCompanyRecruit' | 'usrResume' | 'usrCompany'> {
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

/** A delivery with what it is about, as far as that still stands. */
function recordOf(db: Db, delivery: OwnDelivery): Written<CvDelivery> {
  // A post, resume or company that is gone becomes null, and the delivery itself is still listed.
  const post = findJob(db, String(delivery.recruitId))
  return {
    ...delivery,
    usrCompanyRecruit: post ? jobRecord(db, post) : null,
    usrResume: findResume(db, delivery.resumeId) ?? null,
    usrCompany: findCompany(db, delivery.companyId) ?? null,
  }
}

/**
 * While this holds, the company may change or call off its invitation and the person may answer
 * it. A selfState other than 1 or 2 closes it for both.
 */
const isPending = ({ state, selfState }: OwnDelivery) => state === 2 && (selfState === 1 || selfState === 2)

/** An invitation stands until either side calls it off. */
const isStanding = ({ state, selfState }: OwnDelivery) => state === 2 && selfState !== 4

/** What an account that is the caller's own has sent or received. */
function deliveriesOf(db: Db, caller: Caller, form: { companyId: string; craftsmanId: string }) {
  // When the form has both numbers, the company's decides. A number that isn't the caller's gives
  // an empty list and no error.
  const no = form.companyId || form.craftsmanId
  return caller.owns(no)
    ? db.cvDeliveries.filter(each => (form.companyId ? each.companyId : each.craftsmanId) === no)
    : []
}

const findSent = (db: Db, { recruitId, craftsmanId }: Record<'recruitId' | 'craftsmanId', string>) =>
  db.cvDeliveries.find(each => String(each.recruitId) === recruitId && each.craftsmanId === craftsmanId)

/** Whoever has deleted what he sent may send another one, while the post is vacant. */
function isSent({ db, now }: Platform, sent?: OwnDelivery) {
  if (!sent) return false
  // As long as the resume exists the delivery counts as sent. Once it is deleted, the delivery
  // still counts as sent if the post is gone or no longer vacant.
  const post = findJob(db, String(sent.recruitId))
  return Boolean(findResume(db, sent.resumeId)) || !post || !isVacant(post, now())
}

interface DeliveryCall {
  form: { id: string }
  caller: Caller
  db: Db
}
/**
 * Finds a delivery for either of its two sides. One that belongs to others looks the same as one
 * that doesn't exist; calls meant for one side have to check that themselves.
 */
function findDelivery({ form, caller, db }: DeliveryCall) {
  const delivery = db.cvDeliveries.find(({ id }) => String(id) === form.id)
  return delivery && (caller.owns(delivery.companyId) || caller.owns(delivery.craftsmanId)) ? delivery : undefined
}
function readDelivery(call: DeliveryCall) {
  const delivery = findDelivery(call)
  return delivery ? recordOf(call.db, delivery) : null
}

/**
 * Changes made through here also renew updateDate, by which queryUsrCvDelivery sorts.
 */
const touch = (platform: Platform, delivery: OwnDelivery, changes: Partial<OwnDelivery>) =>
  void Object.assign(delivery, changes, { updateDate: platform.now() })

/** Resumes sent to posts, and the invitations that follow. */
export const deliveries = {
  calls: answering({
    '/usrCvDelivery/isCV': ({ form, db, platform }) => isSent(platform, findSent(db, form)),
    '/usrCvDelivery/sendCV'({ form, caller, db, platform }) {
      const { craftsmanId } = form
      const post = findJob(db, form.recruitId)
      const resume = findResume(db, form.resumeId)
      // The caller must send in his own name and with a resume of his own. This also makes sure
      // that the resume was found, which the lines below rely on.
      const isOwn = craftsmanId === caller.craftsmanId && resume?.craftsmanId === craftsmanId
      const former = findSent(db, form)
      const now = platform.now()
      if (!post || !isVacant(post, now) || !isOwn || isSent(platform, former)) return false
      const { id: recruitId, companyId, posiName } = post
      const sent = { resumeId: resume.id, deliveryDate: now, updateDate: now }
      const unseen = { ...sent, state: 0, selfState: 0 }
      // A standing invitation survives a new resume: only the resume and the dates change.
      // Otherwise both states go back to 0, and the company gets it as a new delivery.
      if (former) Object.assign(former, isStanding(former) ? sent : unseen)
      else db.cvDeliveries.push({ id: newNumber(db), craftsmanId, companyId, recruitId, posiName, ...unseen })
      sendNotice(platform, companyId, 'usrResume', craftsmanId)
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
      // Only a new delivery can be marked, so a repeated call is refused and can't set an
      // invitation back to 1.
      if (!delivery || !call.caller.owns(delivery.companyId) || delivery.state !== 0) return refuse('操作失败')
      // Set without touch, so updateDate stays as it was.
      delivery.state = 1
      return done()
    },
    '/usrCvDelivery/sendJob'(call) {
      const { form, caller, platform } = call
      const delivery = findDelivery(call)
      if (!delivery || !caller.owns(delivery.companyId)) return false
      // One that was called off has state 3 and doesn't count as invited, so the company may
      // invite again.
      const isInvited = delivery.state === 2
      if (form.state === '3') {
        // Calling off needs no interview details, which is why this case returns before they are
        // read. After the person's final answer it is too late.
        if (!isPending(delivery)) return false
        touch(platform, delivery, { state: 3 })
        return true
      }
      const { interviewAddress, person, interviewPhone, interviewDetails } = form
      const interviewDate = readTime(form.interviewDate).getTime()
      const isWhole = interviewAddress && person && checkMobile(interviewPhone) && interviewDetails
      // The comparison is negated so that a time that is NaN is refused too, as is one that has
      // passed. An invitation that is still pending may be sent again with new details.
      if ((isInvited && !isPending(delivery)) || !isWhole || !(interviewDate > platform.now())) return false
      const fields = { interviewDate, interviewAddress, person, interviewPhone, interviewDetails }
      // A changed invitation puts selfState back to 1, so an earlier 2 doesn't carry over to the
      // new details.
      touch(platform, delivery, { ...fields, state: 2, selfState: 1 })
      sendNotice(platform, delivery.craftsmanId, 'usrCvDelivery', delivery.companyId)
      return true
    },
    '/usrCvDelivery/updateSelfState'(call) {
      const { form, caller, platform } = call
      const delivery = findDelivery(call)
      // Only the person himself can answer, and only while the invitation is pending.
      if (!delivery || caller.craftsmanId !== delivery.craftsmanId || !isPending(delivery)) return refuse('保存失败')
      touch(platform, delivery, { selfState: Number(form.selfState) })
      return done()
    },
  }),
} satisfies Area
