/*
 * Links craftsmen to company 2001 and sets the employer of those whose link has state 1. Answers
 * hang on places in `friendsOf1001`: with `answered`, the fifth friend gets 1, the eighth gets -1
 * and the rest 0, so reordering that list moves the answers.
 */
import { setEmployer, type TeamLink } from '../../enterprise/team'
import type { Seed } from '../../platform'
import { acquaintances, friendsOf1001 } from '../messaging/acquaintances'

/** What the company has answered to some of them. */
const answered: Record<number, TeamLink['auditState']> = { 4: 1, 7: -1 }

export const team = {
  needs: [acquaintances],
  seed(db) {
    const link = (craftsmanId: string, companyNo: string, auditState: TeamLink['auditState']) => ({
      craftsmanId,
      companyNo,
      auditState,
    })
    db.teamLinks = [
      ...friendsOf1001.map(([no], index) => link(no, '2001', answered[index] ?? 0)),
      link('1101', '2001', 0),
      link('1103', '2001', 0),
    ].map((each, index) => ({ id: String(index + 1), ...each }))
    for (const { craftsmanId, companyNo, auditState } of db.teamLinks) {
      // A link of state 0 or -1 changes no employer.
      if (auditState === 1) setEmployer(db, craftsmanId, companyNo)
    }
  },
} satisfies Seed
