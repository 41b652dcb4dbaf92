import type { App } from '@/core/app'
import { isDone } from '@/core/reply'

/** "failed": the server refuses to say. */
type Standing = 'yes' | 'no' | 'failed'

/** Whether the own account, of a person or a company, passed its attestation, and by which name. */
export async function attestationOf(app: App): Promise<{ standing: Standing; name: string }> {
  const path = app.me.isCompany ? '/compStation/queryAuditState' : '/usrCraftsman/queryAuditState'
  const answer = await app.post(path, app.me.owner('companyNo', 'craftsmanId'))
  if (!isDone(answer)) return { standing: 'failed', name: '' }
  const { auditState, realName, usrCompany } = answer.data ?? {}
  const name = (app.me.isCompany ? usrCompany?.companyNameCn : realName) ?? ''
  return { standing: Number(auditState) === 1 ? 'yes' : 'no', name }
}
export const isAttested = async (app: App) => (await attestationOf(app)).standing

/** Whether the own account has a shop; one without a name is none. */
export async function hasShop(app: App): Promise<Standing> {
  const answer = await app.post('/usrShop/queryInvoiceType', { shopId: app.me.ownNo })
  if (!isDone(answer)) return 'failed'
  return answer.data?.shopName ? 'yes' : 'no'
}
