import type { App } from '@/core/app'
import { ignoreRefusal, isDone, unlessRefused, type Reply } from '@/core/reply'

/** The user's record as a person; nothing when the server doesn't know it. */
export const readOwnPerson = async ({ me, post }: App) =>
  unlessRefused(await post('/usrCraftsman/queryCraftsmanById', { craftsmanId: me.craftsmanId }))

/** The record of the company that he acts for, on demand with its certificate. */
export const readOwnCompany = async ({ me, post }: App, part?: { stationType: 11 }) =>
  unlessRefused(await post('/usrCompany/searchOneNew', { companyId: me.companyNo, ...part }))

async function readRecord(app: App) {
  if (!app.me.isCompany) return readOwnPerson(app)
  const company = await readOwnCompany(app)
  return company && { ...company, useAmt: company.companyAmt }
}

/** The own account with its money and points; nothing when the server doesn't know it, or refuses to tell. */
export async function readAccount(app: App) {
  const record = await readRecord(app).catch(ignoreRefusal)
  if (!record || !isDone(record as Reply)) return undefined
  // What there is none of may be left out.
  const { useAmt = 0, earnestMoney = 0, integral = 0 } = record
  return { ...record, useAmt, earnestMoney, integral }
}
