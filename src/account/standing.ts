import type { App } from '@/core/app'
import { isDone } from '@/core/reply'

/** "failed": the server refuses to say. */
type Standing = 'yes' | 'no' | 'failed'

/** Whether the own account, of a person or a company, passed its attestation. */
export async function isAttested(app: App): Promise<Standing> {
  const path = app.me.isCompany ? '/compStation/queryAuditState' : '/usrCraftsman/queryAuditState'
  const answer = await app.post(path, app.me.owner('companyNo', 'craftsmanId'))
  if (!isDone(answer)) return 'failed'
  return Number(answer.data?.auditState) === 1 ? 'yes' : 'no'
}

/** Whether the own account has a shop; one without a name is none. */
export async function hasShop(app: App): Promise<Standing> {
  const answer = await app.post('/usrShop/queryInvoiceType', { shopId: app.me.ownNo })
  if (!isDone(answer)) return 'failed'
  return answer.data?.shopName ? 'yes' : 'no'
}
