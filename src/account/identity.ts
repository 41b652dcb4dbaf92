import type { App } from '@/core/app'
import { userClassOf } from '@/helpers/texts'
import type { OwnedCompany } from './calls'

/** What the identity choice does when it comes up after the reload. */
export const readyStates = { choose: 0, openHome: 1, completeSite: 2 } as const

/** The companies that the signed-in person owns; `size` is how many there may be. */
export const queryOwnedCompanies = (app: App) =>
  app.post('/usrCraftsmanCompany/queryAll', { craftsmanId: app.me.craftsmanId, isOwner: 'T' })

/** Whether the person may create one more company; the user is told why not. */
export async function checkSiteQuota(app: App) {
  const { size, listData = [] } = await app.withMask('', () => queryOwnedCompanies(app))
  if (Number(size) > listData.length) return true
  app.$toast.show(Number(size) > 0 ? '您官网数量已达上限,无法创建' : '获取信息失败')
  return false
}

/** Lets the user choose anew for whom to act; a company that was just created is offered first. */
export function goToIdentityChoice(app: App, createdCompany = '') {
  app.storage.set('accountReadyState', readyStates.choose)
  app.storage.set('accountReadyStatus', 0)
  void app.replace('selectIdentifier', { createdCompany })
}

/** Person and companies check in for themselves. */
function forgetCheckIns({ storage, me }: App, nextNo: string) {
  if (me.ownNo !== nextNo) storage.remove('mallOneMyDateCount')
}

/** Both take effect through a reload, which comes back to the identity choice: `state` says what that does then. */
export async function takeCompanyIdentity(app: App, company: OwnedCompany, state: number) {
  const { storage } = app
  if (!(await app.mayChangeAccount())) return
  storage.set('accountReadyState', state)
  storage.set('accountReadyStatus', state === readyStates.openHome ? 1 : 0)
  forgetCheckIns(app, company.companyId)
  storage.set('companyMainBusiness', company.industryTypeName)
  storage.set('userClass', userClassOf(company.industryTypeName))
  storage.set('companyLogo', company.companyLogo)
  storage.set('companyModuleNo', company.moduleNo)
  storage.set('companyNo', company.companyId)
  storage.set('companyNameCn', company.companyNameCn)
  storage.set('Version', 1)
  void app.beginAnew()
}

export async function takePersonalIdentity(app: App) {
  const { storage, me } = app
  if (!(await app.mayChangeAccount())) return
  forgetCheckIns(app, me.craftsmanId)
  storage.set('accountReadyState', readyStates.openHome)
  storage.remove('companyNo', 'companyLogo', 'companyNameCn')
  storage.set('Version', 0)
  void app.beginAnew()
}
