/*
 * Looks up agreements by module number and tells whether an account holds one, which is judged by
 * its deposit.
 */
import { accountNo, answering, done, refuse, type Area } from '../platform'
import { agreementsIn } from '../records/account/agreements'
import { depositOf } from '../records/wallet/deposits'

export const agreements = {
  calls: answering({
    '/sysAgreement/selectSysAgreement'({ form, db }) {
      // When a module has several agreements, the first one stored is returned; queryAgreementList
      // gives the list.
      const data = db.agreements.find(({ moduleNo }) => moduleNo === form.moduleNo)
      return data ? done({ data }) : refuse('协议不存在')
    },
    '/sysAgreement/queryAgreementList': ({ form, db }) => done({ listData: agreementsIn(db, form.moduleNo) }),
    /** What a user holds under an agreement: only deposits are kept so. */
    '/sysAgreementItem/querySysAgreementItem': ({ form, db }) =>
      done({ data: depositOf(db, accountNo(form)) ? { agreementId: form.agreementId } : null }),
  }),
} satisfies Area
