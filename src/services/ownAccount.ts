import type { App } from '@/core/app'

/** The own account with its money and points; nothing when the server doesn't know it. */
export async function readAccount({ me, post }: App) {
  if (!me.isCompany) return post('/usrCraftsman/queryCraftsmanById', { craftsmanId: me.craftsmanId })
  const company = await post('/usrCompany/searchOneNew', { companyId: me.companyNo })
  return company && { ...company, useAmt: company.companyAmt }
}
