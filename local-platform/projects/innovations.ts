/*
 * Publishes R&D demands and collects the applications for them. Demands and applications are
 * separate tables joined by innovateId; new entries go to the front, so lists come out newest
 * first without sorting. Owners write, close and delete their demands and read what comes in,
 * while other accounts browse the open or closed ones and apply. An application starts unread,
 * raises the owner's count and sends a notice, until the owner's client marks the demand's
 * applications as read.
 */
import { fmtDate_two } from '@/helpers/dates'
import { checkMobile, verifyEmail } from '@/helpers/validators'
import { keptNames } from '../files'
import { finds } from '../finds'
import { accountNo, answering, done, newNumber, page, refuse, type Area, type Db } from '../platform'
import { findCompany, hasAccount } from '../records/account/accounts'
import { fitsPublisher } from '../records/chain/publishers'
import { sendNotice } from '../records/messaging/notices'
import { findInnovation, innovationRow, type Innovation } from '../records/projects/innovations'
import { publisherProfile } from '../records/projects/publishers'
import { isOfClass } from './classes'
import { marksOf } from './projects'

/** Somebody offers money (0), or wants to do the work (1). */
interface Application {
  id: number
  innovateId: number
  from: string
  state: 0 | 1
  investor: string
  inIphone: string
  email: string
  createDat: string
  isRead: boolean
}

/**
 * Adds the table to the shared Db type; its entries point to their demand by number.
 */
declare module '../platform' {
  interface Db {
    applications: Application[]
  }
}

const folder = 'durazad/usrInnovate'
const applicationsTo = (db: Db, innovateId: number) =>
  db.applications.filter(application => application.innovateId === innovateId)

/** R&D demands, and the applications that they get. */
export const innovations = {
  calls: answering({
    '/usrInnovate/query'({ form, db, caller }) {
      const owner = accountNo(form)
      // Without an account the query is the public list; with one it must be the caller's own.
      if (owner && !caller.owns(owner)) return refuse('请先登录')
      // These filters apply to the public list. An owner's list skips them, so closed demands show
      // up there too.
      const isListed = (innovation: Innovation) =>
        String(innovation.isOpen) === form.isOpen &&
        String(innovation.isChain) === form.isChain &&
        isOfClass(innovation.patentTypeName, form.patentTypeId) &&
        fitsPublisher(db, innovation.owner, { address: form.usrAddress })
      const found = db.innovations.filter(
        innovation =>
          finds(form.searchText, innovation.innovateTitle) &&
          (owner ? innovation.owner === owner : isListed(innovation)),
      )
      return page(
        found.map(innovation => innovationRow(db, innovation)),
        form,
      )
    },
    '/usrInnovate/queryUsrInnovate'({ form, db, caller }) {
      const innovation = findInnovation(db, form.id)
      if (!innovation) return refuse('研发需求不存在')
      // Splits off the owner, so that the answer describes him through publisherProfile instead.
      const { owner, ...fields } = innovation
      // fields is a copy, so the raised count goes into both: a stranger's visit turns 4 into 5 in
      // the table and in the answer. Owners' visits don't count.
      if (!caller.owns(owner)) fields.browerQty = ++innovation.browerQty
      const viewer = accountNo(form)
      const applied = applicationsTo(db, fields.innovateId)
      const count = (state: 0 | 1) => applied.filter(application => application.state === state).length
      // Gives 1 or 0: whether the viewer himself has applied in this way. For an account that
      // isn't the caller's it stays 0.
      const has = (state: 0 | 1) =>
        Number(
          caller.owns(viewer) &&
            applied.some(application => application.state === state && application.from === viewer),
        )
      return done({
        data: {
          ...fields,
          ...publisherProfile(db, owner),
          investNum: count(0),
          developmentNum: count(1),
          invest: has(0),
          development: has(1),
          ...(caller.owns(viewer) && marksOf(db, 'usrInnovate', form.id, viewer)),
        },
      })
    },
    '/usrInnovate/insert'({ form, uploads, db, platform, caller }) {
      const owner = accountNo(form)
      // With a number this call edits a demand, without one it creates one.
      const known = form.innovateId ? findInnovation(db, form.innovateId) : undefined
      // A number that leads nowhere has no owner to match, so it is refused rather than treated as
      // new.
      if (!caller.owns(owner) || (form.innovateId && known?.owner !== owner)) return refuse('无权修改该研发需求')
      const [cover] = uploads('innovate_cover_img')
      // A file of size 0 counts as no video; the names in strVideo then decide what stays.
      const [video] = uploads('innovate_video').filter(({ size }) => size)
      const pictures = uploads('innovate_img')
      const kept = keptNames(form.strImage, known?.innovateImg)
      const { innovateTitle, innovateContent, patentTypeId, patentTypeName, remarks } = form
      const isComplete = [innovateTitle, innovateContent, patentTypeId, patentTypeName, remarks].every(Boolean)
      // A new demand needs a cover; an edited one may go without and keeps its old one.
      if (!isComplete || innovateTitle.length > 50 || (!cover && !known)) return refuse('研发信息不完整')
      // Kept and new pictures count together: two kept and two new make four and are refused.
      if (kept.length + pictures.length > 3) return refuse('最多添加3张研发图片')

      // Saving files happens here, after the checks, so a refused form leaves none behind.
      const written = {
        innovateTitle,
        innovateContent,
        patentTypeId,
        patentTypeName,
        remarks,
        isChain: form.isChain === '0' ? 0 : 1,
        innovateCoverImg: cover ? platform.files.save(`${folder}/coverImage`, [cover]) : known!.innovateCoverImg,
        innovateImg: [...kept, ...pictures.map(picture => platform.files.save(`${folder}/image`, [picture]))].join(','),
        innovateVideo: video
          ? platform.files.save(`${folder}/video`, [video])
          : keptNames(form.strVideo, known?.innovateVideo).join(),
      }
      // Overwrites just the written fields; number, owner, creation time, views and whether it is
      // open stay as they were.
      if (known) Object.assign(known, written)
      else {
        const innovateId = newNumber(db)
        const createTime = fmtDate_two(platform.now())
        db.innovations.unshift({ ...written, innovateId, owner, isOpen: 1, createTime, browerQty: 0 })
      }
      return done()
    },
    '/usrInnovate/updateIsOpen'({ form, db, caller }) {
      const innovation = findInnovation(db, form.id)
      if (!innovation || !caller.owns(innovation.owner)) return refuse('更新失败')
      // Whatever isn't '1' closes the demand.
      innovation.isOpen = form.isOpen === '1' ? 1 : 0
      return done()
    },
    '/usrInnovate/delete'({ form, db, caller }) {
      const innovation = findInnovation(db, form.id)
      if (!innovation || !caller.owns(innovation.owner)) return refuse('删除失败')
      // Its applications stay in the table. Since newNumber doesn't give out a number twice, no
      // later demand inherits them.
      db.innovations.splice(db.innovations.indexOf(innovation), 1)
      return done()
    },
    '/usrInnovate/querySend'({ form, db, caller }) {
      const owner = accountNo(form)
      if (!caller.owns(owner)) return refuse('请先登录')
      // Lists the caller's demands that have at least one application, as a length of 0 drops the
      // demand.
      const found = db.innovations.filter(
        innovation =>
          innovation.owner === owner &&
          finds(form.searchText, innovation.innovateTitle) &&
          applicationsTo(db, innovation.innovateId).length,
      )
      return page(
        found.map(innovation => innovationRow(db, innovation)),
        form,
      )
    },
    '/usrInnovate/queryViewStateNum'({ form, db }) {
      const no = accountNo(form)
      if (!hasAccount(db, no)) return refuse('账户不存在')
      // The account's demand numbers as a set, so one pass over the applications finds its unread
      // ones.
      const own = new Set(db.innovations.filter(({ owner }) => owner === no).map(({ innovateId }) => innovateId))
      return done({ size: db.applications.filter(({ innovateId, isRead }) => own.has(innovateId) && !isRead).length })
    },

    '/userProjectItem/insert'({ form, db, platform, caller }) {
      const innovation = findInnovation(db, form.id)
      const from = accountNo(form)
      // The state is checked as text here, because the conversion below would turn an unknown one
      // into 0.
      if (!innovation || !caller.owns(from) || !['0', '1'].includes(form.state)) return refuse('申请失败')
      const { investor, inIphone, email } = form
      // The name may have up to 10 characters and the mobile number must pass; an email is
      // optional but must be valid if given.
      const isReachable = investor && investor.length <= 10 && checkMobile(inIphone) && (!email || verifyEmail(email))
      if (!isReachable) return refuse('联系信息有误')
      const state = form.state === '1' ? 1 : 0
      const { innovateId, owner } = innovation
      // One account may apply once in each way: an offer of money doesn't block an offer to do the
      // work.
      if (applicationsTo(db, innovateId).some(each => each.from === from && each.state === state)) {
        return refuse('请勿重复申请')
      }
      const createDat = fmtDate_two(platform.now())
      db.applications.unshift({
        id: newNumber(db),
        innovateId,
        from,
        state,
        investor,
        inIphone,
        email,
        createDat,
        isRead: false,
      })
      // Comes after storing, so the notice is not sent for a refused application.
      sendNotice(platform, owner, 'usrInnovate', from)
      return done()
    },
    '/userProjectItem/query'({ form, db, caller }) {
      const innovation = findInnovation(db, form.id)
      // A stranger gets an empty page, not a refusal.
      if (!innovation || !caller.owns(innovation.owner)) return page([], form)
      // The applicant's number is taken out and returned as companyNo if it is a company's;
      // publisherProfile describes him either way.
      return page(
        applicationsTo(db, innovation.innovateId).map(({ from, ...application }) => ({
          ...application,
          companyNo: findCompany(db, from) ? from : '',
          ...publisherProfile(db, from),
        })),
        form,
      )
    },
    '/userProjectItem/updateUserProject'({ form, db, caller }) {
      const innovation = findInnovation(db, form.id)
      if (!innovation || !caller.owns(innovation.owner)) return done({ size: 0 })
      // filter fixes the list before the marks change, so its length still tells how many were
      // unread.
      const unread = applicationsTo(db, innovation.innovateId).filter(({ isRead }) => !isRead)
      for (const application of unread) application.isRead = true
      return done({ size: unread.length })
    },
  }),
} satisfies Area
