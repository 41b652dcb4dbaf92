import type { App } from '@/core/app'
import type { SalesmanApplication } from './memberCalls'

type SalesmanState = 'none' | 'waits' | 'approved' | 'refused'

const states: Partial<Record<number, SalesmanState>> = { 1: 'waits', 2: 'approved' }

/** How far an application as salesman has come. */
export const salesmanState = (application?: Pick<SalesmanApplication, 'state'> | null): SalesmanState =>
  application ? (states[Number(application.state)] ?? 'refused') : 'none'

/** The own application; whoever has none may be refused as well. */
export async function readApplication(app: App) {
  const owner = app.me.owner('companyNo', 'craftsmanNo')
  const answer = await app.post('/sysMember/selectSysMemberOne', { ...owner, parentTypeId: -1 })
  return { state: salesmanState(answer.data), record: answer.data }
}
