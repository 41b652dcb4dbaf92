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
interface PersonRecord {
  craftsmanId: string
  usrName: string
  /** Only its owner reads it. */
  usrTel?: string
  headImg?: string | null
  mainBusiness?: string | null
  signature?: string | null
  /** Points. */
  integral?: number | string | null
  /** The balance. */
  useAmt?: number | string | null
  /** What the platform holds as the store's deposit. */
  earnestMoney?: number | string | null
  shopName?: string | null
  /** Pictures of codes: to register by, and to the home page. */
  qrCode?: string | null
  homepageCode?: string | null
  /** 5: others may share the home page. */
  shareState?: number | string | null
  /** The brief, as text or markup. */
  remarks?: string | null
  /** Real-name certification: 0 in review, 1 passed, 2 refused; absent before the first one. */
  auditState?: number | string | null
  realName?: string | null
  userCardid?: string | null
  /** Why it was refused; several reasons are joined by ",,". */
  reason?: string | null
  /** Tells only whether a pay password is set. */
  paymentPassword?: string | null
  /** The company that the person works for. */
  companyNo?: string | null
  sex?: string | null
  age?: number | string | null
  address?: string | null
  /** The name on the chat service. */
  openid?: string | null
  email?: string | null
  contactNumber?: string | null
}

/** What a person says of the own account; each field is stored by itself. */
interface PersonFields {
  usrName?: string
  sex?: string
  age?: string
  address?: string
  mainBusiness?: string
  remarks?: string
  openid?: string
  email?: string
  contactNumber?: string
  signature?: string
  destroyDate?: ''
  /** 5: others may share the home page. */
  shareState?: 5 | 0
}

interface CompanyFields {
  companyNameCn?: string
  owner?: string
  registDate?: string
  remarks?: string
  cityName?: string
  addr?: string
  factoryNature?: string
  webAddr?: string
  mainBusiness?: string
  subBusiness?: string
  industryTypeName?: string
  linker?: string
  phone?: string
  email?: string
  fax?: string
  wxAppid?: string
  shareState?: 5 | 0
}

/** A company in the list of its owner. */
export interface OwnedCompany {
  companyId: string
  companyNameCn?: string
  companyLogo?: string
  /** The template of its web site. */
  moduleNo: string
  industryTypeName: string
}

export interface Agreement {
  id: string
  moduleName: string
  /** Markup from the server. */
  agreement: string
  price?: number | string
}

interface HelpCategory {
  id: string
  categoryId: string
  categoryName: string
}

interface HelpDocument {
  id: string
  title: string
  /** Markup from the server. */
  content: string
  sysDescDocCategory?: { categoryName: string }
}

interface Feedback {
  id: string
  title: string
  feedback: string
  /** Only tells whether there are pictures. */
  images: string
  /** The platform's answer, once it is processed. */
  reply?: string | null
  feedbackDate: number | string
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
        /** Empty without one. */
        invitationCode: string
        loginVerificationState: 'T' | 'F'
      },
    ): Reply
    '/durazadCommon/isUserExist'(form: { username: string }): Reply<{ data: true | null }>
    /** Sends a code that the phone has drawn. */
    '/durazadCommon/messageVerification'(form: { mobileNo: string; veriCode: string; codeType: 1 | 2 | 3 | 4 }): Reply

    // the account
    '/usrCraftsman/queryCraftsmanById'(form: { craftsmanId?: string }): PersonRecord | null
    '/y1012/editUsrCraftsman'(form: PersonFields & { craftsmanId: string }): Reply | null
    '/y1012/editUsrCompany'(form: CompanyFields & { companyId: string }): Reply | null
    '/y1012/editUsrCraftsmanLogo'(form: { upd_file_craftsman_logo?: File; craftsmanId: string }): Reply<{
      headImg: string
    }> | null
    '/y1012/editUsrCompanyLogoNew'(form: { upd_file_company_logo_new?: File; companyId: string }): Reply<{
      companyLogo: string
    }> | null
    '/durazadCommon/updatePassword'(form: { username: string; password: string }): Reply
    '/usrCraftsman/updatePassword'(form: { craftsmanId: string; oldPassWord: string; password: string }): Reply
    /** 0 when another account uses the number. */
    '/usrCraftsman/updateUsrTel'(form: { usrTel: string }): Reply
    /** "success", or anything else. */
    '/y1020/doModifyTel'(form: { craftsmanId: string; usrTel: string }): string
    '/usrCraftsman/applyDestroy'(form: { craftsmanId: string }): Reply

    // companies
    /** Those that the person owns, `size` is how many there may be; or whose team the person is in (1) or asks for (0). */
    '/usrCraftsmanCompany/queryAll'(form: { craftsmanId: string } & ({ isOwner: 'T' } | { auditState: '0|1' })): Reply<{
      listData: {
        companyNo: string
        auditState: number | string
        /** The link stays when the company is gone. */
        usrCompany?: OwnedCompany
      }[]
      size: number
    }>
    /** Finds the company of a name: there may be only one. */
    '/usrCompany/queryCompanyName'(form: { companyName: string }): Reply<{ data: object | null }>
    /** An industry by its names from the top level down, joined by blanks. */
    '/y1004/getIndustryTypeId'(form: { industryName: string }): Reply<{ data: { industryId: string } | null }>
    /** Creates a company, which the person owns. */
    '/y1004/fileBatchUploadPublish'(form: NewCompany): Reply<{ data: { companyId: string } }>
    '/usrCompany/updateCompanyModuleNo'(form: { companyId: string; moduleNo: string }): Reply
    '/usrCraftsman/queryAuditState'(form: OwnerFields): Reply<{ data: Audited | null }>
    '/compStation/queryAuditState'(form: OwnerFields): Reply<{ data: Audited | null }>

    // SMS notices: `state` "T" lets those of a module through
    '/sysNotification/selectList'(form: NoticeOwner): Reply<{ listData: NoticeSwitch[] }>
    /** Without `id` the owner has no record of that module yet. */
    '/sysNotification/updateState'(
      form: NoticeOwner & { id?: string; moduleNo: string; state: 'T' | 'F' },
    ): Reply<{ data: NoticeSwitch }>

    // help and agreements
    '/sysAgreement/selectSysAgreement'(form: { moduleNo: string }): Reply<{ data: Agreement }>
    /** The agreements of a group. */
    '/sysAgreement/queryAgreementList'(form: { moduleNo: string }): Reply<{ listData: Agreement[] }>
    /** The agreement that an account has accepted, if it has. */
    '/sysAgreementItem/querySysAgreementItem'(form: OwnerFields & { agreementId: string }): Reply<{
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
  /** The name that was certified. */
  realName?: string | null
  usrCompany?: { companyNameCn: string } | null
}

interface NoticeOwner {
  companyNo?: string
  craftsmanNo?: string
}

export interface NoticeSwitch {
  id: string
  moduleNo: string
  state: string
}

interface NewCompany {
  linker: string
  phone: string
  upd_file_logo: File
  lng: number | ''
  lat: number | ''
  companyNameCn: string
  owner: string
  addr: string
  mainBusiness: string
  subBusiness: string
  registDate: string
  email: string
  fax: string
  remarks: string
  industryTypeId: string
  industryTypeName: string
  cityCode: string
  cityName: string
  craftsmanId: string
}

interface OwnerFields {
  companyNo?: string
  craftsmanId?: string
}
