import type { App } from '@/core/app'
import { isDone, type Reply } from '@/core/reply'

async function readRecord({ me, post }: App) {
  if (!me.isCompany) return post('/usrCraftsman/queryCraftsmanById', { craftsmanId: me.craftsmanId })
  const company = await post('/usrCompany/searchOneNew', { companyId: me.companyNo })
  return company && { ...company, useAmt: company.companyAmt }
}

/** The own account with its money and points; nothing when the server doesn't know it, or refuses to tell. */
export async function readAccount(app: App) {
  const record = await readRecord(app)
  if (!record || !isDone(record as Reply)) return undefined
  // What there is none of may be left out.
  const { useAmt = 0, earnestMoney = 0, integral = 0 } = record
  return { ...record, useAmt, earnestMoney, integral }
}
