import type { App } from '@/core/app'

/** Opens the home page of a company or a person, as visitors see it. */
export const openHome = (app: App, no: string, isCompany: boolean) =>
  isCompany ? app.getCompanymoduleNo({ companyId: no }) : app.open('pFriendIndex', { Id: no })
