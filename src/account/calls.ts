import type { Page, Reply } from '@/core/reply'
import type { SignedIn } from '@/services/account'

/** Where an account is used from. */
interface Device {
  macAddress?: string
  terminalModel?: string
  internetType: number
  craftsmanFrom: number
}

/** A person as the own account and visitors read it. */
export interface PersonRecord {
  craftsmanId: string
  usrName: string
  usrTel: string
  headImg?: string | null
  mainBusiness?: string | null
  signature?: string | null
  /** Points. */
  integral?: number | string | null
  /** The balance. */
  useAmt?: number | string | null
  shopName?: string | null
  qrCode?: string | null
  /** 5: others may share the home page. */
  shareState?: number | string | null
  /** Markup. */
  remarks?: string | null
  /** Real-name certification: 0 in review, 1 passed, 2 refused; absent before the first one. */
  auditState?: number | string | null
  realName?: string | null
  userCardid?: string | null
  /** Why it was refused; several reasons are joined by ",,". */
  reason?: string | null
  /** Tells only whether a pay password is set. */
  paymentPassword?: string | null
}

/** A company in the list of its owner. */
export interface OwnedCompany {
  companyId: string
  companyNameCn: string
  companyLogo: string
  /** The template of its web site. */
  moduleNo: string
  industryTypeName: string
}

export interface Agreement {
  id: number | string
  moduleName: string
  /** Markup from the server. */
  agreement: string
  price?: number | string
}

export interface HelpCategory {
  id: number
  categoryId: string
  categoryName: string
}

export interface HelpDocument {
  id: number
  title: string
  /** Markup from the server. */
  content: string
  sysDescDocCategory: { categoryName: string }
}

export interface Feedback {
  id: string
  title: string
  feedback: string
  /** Only tells whether there are pictures. */
  images: string
  /** The platform's answer, once it is processed. */
  reply: string
  feedbackDate: number
}

/** 0 pending, 1 processed */
export type FeedbackState = 0 | 1

interface PayPassword {
  companyId?: string
  craftsmanId?: string
  paymentPassword: string
}

interface PayPasswordCalls {
  insrtPaymentPassword: (form: PayPassword) => Reply
  selectPaymentPassword: (form: PayPassword) => Reply
  resetPaymentPassword: (form: PayPassword) => Reply
}
type OfPersons = { [Name in keyof PayPasswordCalls as `/usrCraftsman/${Name}`]: PayPasswordCalls[Name] }
type OfCompanies = { [Name in keyof PayPasswordCalls as `/usrCompany/${Name}`]: PayPasswordCalls[Name] }

declare module '@/core/calls' {
  interface Calls extends OfPersons, OfCompanies {
    // signing in; passwords, and here the number, travel as digests
    /** 4 asks for the code that was sent. */
    '/durazadCommon/doLogin'(form: Device & { username: string; password: string; veriCode?: string }): Reply<{
      data: SignedIn
    }>
    '/usrCraftsman/insertVeriCode'(form: { usrTelEncrypt: string }): Reply
    '/durazadCommon/doRegister'(
      form: Device & {
        username: string
        password: string
        education: 0
        usrTel: string
        invitationCode?: string
        loginVerificationState: 'T' | 'F'
      },
    ): Reply
    '/durazadCommon/isUserExist'(form: { username: string }): Reply<{ data: true | null }>
    /** Sends a code that the phone has drawn. */
    '/durazadCommon/messageVerification'(form: { mobileNo: string; veriCode: string; codeType: 1 | 2 | 3 | 4 }): Reply

    // the account
    '/usrCraftsman/queryCraftsmanById'(form: { craftsmanId?: string }): PersonRecord | null
    /** `shareState` 5: others may share the home page. */
    '/y1012/editUsrCraftsman'(form: {
      craftsmanId: string
      signature?: string
      destroyDate?: ''
      shareState?: 5 | 0
    }): Reply | null
    '/y1012/editUsrCompany'(form: { companyId: string; shareState?: 5 | 0 }): Reply | null
    '/durazadCommon/updatePassword'(form: { username: string; password: string }): Reply
    '/usrCraftsman/updatePassword'(form: { craftsmanId: string; oldPassWord: string; password: string }): Reply
    /** 0 when another account uses the number. */
    '/usrCraftsman/updateUsrTel'(form: { usrTel: string }): Reply
    '/y1020/doModifyTel'(form: { craftsmanId: string; usrTel: string }): 'success' | 'fail'
    '/usrCraftsman/applyDestroy'(form: { craftsmanId: string }): Reply

    // companies
    /** Those that the person owns; `size` is how many there may be. */
    '/usrCraftsmanCompany/queryAll'(form: { craftsmanId: string; isOwner: 'T' }): Reply<{
      listData: { usrCompany: OwnedCompany }[]
      size: number
    }>
    '/usrCompany/updateCompanyModuleNo'(form: { companyId: string; moduleNo: string }): Reply
    '/usrCraftsman/queryAuditState'(form: OwnerFields): Reply<{ data: Audited | null }>
    '/compStation/queryAuditState'(form: OwnerFields): Reply<{ data: Audited | null }>

    // help and agreements
    '/sysAgreement/selectSysAgreement'(form: { moduleNo: string }): Reply<{ data: Agreement }>
    /** The agreements of a group. */
    '/sysAgreement/queryAgreementList'(form: { moduleNo: string }): Reply<{ listData: Agreement[] }>
    /** The agreement that an account has accepted, if it has. */
    '/sysAgreementItem/querySysAgreementItem'(form: OwnerFields & { agreementId: string | number }): Reply<{
      data: object | null
    }>
    '/sysDescDocCategory/query'(form: { state: 5 }): Reply<{ rows: HelpCategory[] }>
    '/sysDescDoc/query'(form: { docCategoryId: string; state: 5 }): Reply<{ rows: HelpDocument[] }>
    '/sysFeedback/query'(form: { id?: string; userId?: string; state?: FeedbackState; page?: number }): Page<Feedback>
    '/sysFeedback/insert'(form: { userId: string; title: string; feedback: string; input_image: File[] }): Reply
    '/sysFeedback/delete'(form: { id: string }): Reply
  }
}

/** 0 in review, 1 passed, 2 refused; anything else: never applied. */
interface Audited {
  auditState?: number | string | null
}

interface OwnerFields {
  companyNo?: string
  craftsmanId?: string
}
