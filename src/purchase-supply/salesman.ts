import type { App } from '@/core/app'
import { sure } from '@/core/reply'
import type { SalesmanApplication } from './memberCalls'

type SalesmanState = 'none' | 'waits' | 'approved' | 'refused'

const states: Partial<Record<number, SalesmanState>> = { 1: 'waits', 2: 'approved' }

/** How far an application as salesman has come. */
export const salesmanState = (application?: Pick<SalesmanApplication, 'state'> | null): SalesmanState =>
  application ? (states[Number(application.state)] ?? 'refused') : 'none'

const queryApplication = ({ me, post }: App) =>
  post('/sysMember/selectSysMemberOne', { ...me.owner('companyNo', 'craftsmanNo'), parentTypeId: -1 })

/** The own application; whoever has none may be refused as well. */
export async function readApplication(app: App) {
  const { data } = await queryApplication(app)
  return { state: salesmanState(data), record: data }
}

/** Whether the own application has arrived, though its answer was lost. */
export const hasApplied = async (app: App) => salesmanState(sure(await queryApplication(app)).data) === 'waits'
