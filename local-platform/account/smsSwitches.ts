import type { NoticeSwitch } from '@/account/calls'
import { answering, done, refuse, type Area, type Db } from '../platform'
import { hasAccount } from '../records/account/accounts'

declare module '../platform' {
  interface Db {
    /** Which SMS notices an account wants. */
    smsSwitches: (NoticeSwitch & { owner: string })[]
  }
}

const find = (db: Db, owner: string, moduleNo: string) =>
  db.smsSwitches.find(record => record.owner === owner && record.moduleNo === moduleNo)

/** Only a stored switch that is off keeps notices back. */
export const isMuted = (db: Db, owner: string, moduleNo: string) => find(db, owner, moduleNo)?.state === 'F'

export const smsSwitches = {
  calls: answering({
    '/sysNotification/selectList': ({ form, db }) =>
      done({ listData: db.smsSwitches.filter(({ owner }) => owner === (form.companyNo || form.craftsmanNo)) }),
    '/sysNotification/updateState'({ form: { id, moduleNo, state, ...form }, db }) {
      const owner = form.companyNo || form.craftsmanNo
      if (!hasAccount(db, owner) || !moduleNo || !/^[TF]$/.test(state)) return refuse('操作失败')
      let record = find(db, owner, moduleNo)
      if (id && String(record?.id) !== id) return refuse('操作失败')
      if (!record) {
        record = { id: `${owner}-${moduleNo}`, owner, moduleNo, state }
        db.smsSwitches.push(record)
      }
      record.state = state
      return done({ data: record })
    },
  }),
} satisfies Area
