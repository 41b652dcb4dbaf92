import type { AgreementChoice } from './agreements'

declare module '@/core/handover' {
  interface Handovers {
    serviceAgreement: { appRulesMeasures: AgreementChoice }
    selectCompanyTemplate: { CompanyId: string }
    userHelpDetailOne: { Id: string }
  }
}

declare module '@/core/storage' {
  interface StorageKeys {
    companyMainBusiness: string
    /** What the identity choice does when it comes up after the reload. */
    accountReadyState: number
    /** The template chosen for a company that isn't created yet. */
    createCompanyTemplate: string
    /** The company whose template is chosen next. */
    selectCompanyTemplateCompanyId: string
  }
}
