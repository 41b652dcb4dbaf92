/*
 * Keeps pairs of follower and teacher in db.courseFans: fansNo follows, owner is followed. The
 * calls look up, add, remove and list such pairs, mostly through follows, and both deletions share
 * removeFan.
 */
import { accountNo, answering, done, page, refuse, type Area, type Db } from '../platform'
import { hasAccount } from '../records/account/accounts'
import { accountWithFans, nextCourseNo } from '../records/courses/lessons'

const follows = (db: Db, fansNo: string, no: string) =>
  db.courseFans.find(fan => fan.fansNo === fansNo && fan.owner === no)

/**
 * Takes out the first match only, which is enough while insertion keeps a pair from being listed
 * twice.
 */
function removeFan(db: Db, isMeant: (fan: Db['courseFans'][number]) => boolean) {
  const at = db.courseFans.findIndex(isMeant)
  if (at < 0) return refuse('取消失败')
  db.courseFans.splice(at, 1)
  return done()
}

/** Who follows which teacher. */
export const fans = {
  calls: answering({
    '/zrClassFans/selectIsAttention': ({ form, db }) =>
      done({ data: follows(db, form.fansNo, accountNo(form)) ?? null }),
    '/zrClassFans/insertZrClassFansApp'({ form, db, caller }) {
      const [owner, fansNo] = [accountNo(form), form.fansNo]
      // The follower must be the caller's own account, the other one must exist, and nobody
      // follows himself.
      if (!hasAccount(db, owner) || !caller.owns(fansNo) || owner === fansNo) return refuse('关注失败')
      const known = follows(db, fansNo, owner)
      // Following twice is no error: the entry that exists is sent back.
      if (known) return done({ data: known })
      const fan = { id: nextCourseNo(db), owner, fansNo }
      db.courseFans.unshift(fan)
      return done({ data: fan })
    },
    '/zrClassFans/deleteZrClassFansApp': ({ form, db, caller }) =>
      removeFan(db, ({ id, fansNo }) => id === form.id && caller.owns(fansNo)),
    '/zrClassFans/deleteFansApp': ({ form, db, caller }) =>
      removeFan(db, fan => caller.owns(fan.fansNo) && fan.owner === form.fansNo && fan.fansNo === accountNo(form)),
    '/zrClassFans/queryMsgForPageApp'({ form, db }) {
      const no = accountNo(form)
      const rows = db.courseFans
        .filter(fan => (form.fansNo ? fan.fansNo === form.fansNo : fan.owner === no))
        .map(({ id, owner, fansNo }) => {
          // With fansNo given these are the teachers it follows, so owner is shown; otherwise the
          // followers are.
          const shown = accountWithFans(db, form.fansNo ? owner : fansNo)
          // Asked the other way round: whether the account follows its follower back.
          const attentionState: 'T' | 'F' = follows(db, no, fansNo) ? 'T' : 'F'
          return { id, ...shown, userState: shown.companyNo ? 1 : 0, ...(!form.fansNo && { attentionState }) }
        })
      return page(rows, form)
    },
  }),
} satisfies Area
