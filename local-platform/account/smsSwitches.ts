/*
 * Sends the SMS that announce new messages, unless the account has switched them off for that
 * module. Switches are stored per owner and module, and one comes into being when it is first set.
 */
import type { NoticeSwitch } from '@/account/calls'
import { accountNo, answering, done, refuse, type Area, type Db } from '../platform'
import { hasAccount } from '../records/account/accounts'
import { sendSms } from '../records/account/sms'

declare module '../platform' {
  interface Db {
    /** Which SMS notices an account wants. */
    smsSwitches: (NoticeSwitch & { owner: string })[]
  }
}

const findSwitch = (db: Db, owner: string, moduleNo: string) =>
  db.smsSwitches.find(record => record.owner === owner && record.moduleNo === moduleNo)

/** The SMS that tell of new messages. */
export const smsSwitches = {
  calls: answering({
    '/durazadCommon/messageService'({ form, db, platform }) {
      // Only a stored switch that is off keeps a notice back.
      const isMuted = findSwitch(db, accountNo(form), form.menuNo)?.state === 'F'
      if (!isMuted) sendSms(platform, form.mobileNo, `您有新的消息，请打开应用查看。(${form.menuNo})`)
      return done()
    },
    '/sysNotification/selectList': ({ form, db }) =>
      done({ listData: db.smsSwitches.filter(({ owner }) => owner === accountNo(form)) }),
    '/sysNotification/updateState'({ form: { id, moduleNo, state, ...form }, db }) {
      const owner = accountNo(form)
      // The state must be exactly 'T' or 'F'; a missing or longer text is refused.
      if (!hasAccount(db, owner) || !moduleNo || !/^[TF]$/.test(state)) return refuse('操作失败')
      let record = findSwitch(db, owner, moduleNo)
      // An id must belong to the switch found. If none is stored, String(undefined) doesn't match
      // it, so a call with an id updates but doesn't create.
      if (id && String(record?.id) !== id) return refuse('操作失败')
      if (!record) {
        // Owner and module make up the id, as in '1001-durazad1001', so it is unique per pair.
        record = { id: `${owner}-${moduleNo}`, owner, moduleNo, state }
        db.smsSwitches.push(record)
      }
      // Changes the stored object itself, so nothing has to be written back.
      record.state = state
      return done({ data: record })
    },
  }),
} satisfies Area
