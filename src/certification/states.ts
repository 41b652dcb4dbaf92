import type { App } from '@/core/app'
import { isDone } from '@/core/reply'
import type { RouteName } from '@/core/routes'

/** How far a certification has come; "failed": nobody could say. */
export type CertificationState = 'asked' | 'failed' | 'none' | 'waits' | 'passed' | 'refused'

export interface Certification {
  name: string
  ask(): Promise<CertificationState>
  /** The screen that a tap opens, if any. */
  opens(state: CertificationState): RouteName | undefined
}

type Codes = Partial<Record<number, CertificationState>>
const auditStates: Codes = { 0: 'waits', 1: 'passed', 2: 'refused' }
const investorStates: Codes = { 0: 'refused', 5: 'waits', 10: 'passed' }

/** A state that isn't there, or isn't known, means that nobody has applied. */
const read = (codes: Codes, code: unknown) => (code == null || code === '' ? undefined : codes[Number(code)]) ?? 'none'

const certificate = (form: RouteName, view: RouteName) => (state: CertificationState) => {
  if (state === 'passed') return view
  return state === 'none' || state === 'refused' ? form : undefined
}

/** What the own account can be certified as. */
export function certificationsOf(app: App): readonly Certification[] {
  const { isCompany } = app.me
  const owner = app.me.owner('companyNo', 'craftsmanId')
  return [
    {
      name: isCompany ? '企业认证' : '实名认证',
      async ask() {
        const path = isCompany ? '/compStation/queryAuditState' : '/usrCraftsman/queryAuditState'
        const answer = await app.post(path, owner)
        return isDone(answer) ? read(auditStates, answer.data?.auditState) : 'failed'
      },
      opens: isCompany
        ? certificate('eAttestation', 'eAttestationOne')
        : certificate('pAttestation', 'pAttestationOne'),
    },
    {
      name: isCompany ? '投资机构认证' : '投资人认证',
      async ask() {
        const answer = await app.post('/usrInvestType/queryAuditState', owner)
        return isDone(answer) ? read(investorStates, answer.data?.authenticationState) : 'failed'
      },
      // It tells of its state itself.
      opens: () => (isCompany ? 'eFinanceAttestation' : 'pFinanceAttestation'),
    },
  ]
}
