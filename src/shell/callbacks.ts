/*
 * Types the calls that shared services send back to a screen, such as the answer to a dialog, the
 * outcome of a payment or a chosen place. `callScreen` takes its names and argument types from
 * `ScreenCallbacks`, so a signature changed here is checked where it is called as well.
 * `PayRequest` and `CompanyRecord` describe the data that some of these calls carry.
 */
import type { ChosenPlace } from './services'

/**
 * What the root component may call on the screen shown. A screen declares those it needs with useScreen().
 * Properties, not methods: only so are their arguments checked.
 */
export interface ScreenCallbacks {
  // dialogs
  inputConfirmAction: (answer: { value: string }) => void
  /**
   * Comes only when the request was opened with `isCancels`, and only from the cancel button; the
   * back key closes the box without it.
   */
  inputCancelsAction: () => void
  textareaConfirmAction: (answer: { value: string }) => void
  textareaCancelsAction: () => void
  /**
   * `actionName` is the one given to `confirmShowAction`, so a screen with several questions can
   * tell by it which one was answered.
   */
  confirmConfirmAction: (actionName?: string) => void
  confirmCancelsAction: (actionName?: string) => void

  // confirmed alerts
  payAction: () => void
  /**
   * The alert action `pFinanceAttestationLinkOtherPage2`, for one, arrives here with 2.
   */
  linkOtherPage: (choice?: 1 | 2) => void
  confirmDeleteExample: () => void
  confirmDeleteEmployee: () => void
  submitData: () => void
  deleteById: () => void
  linkAttestation: () => void
  addUsrAddressLink: () => void
  deleteData: () => void
  linkAutomaticPickPositionRegister: () => void
  openPosition: () => void
  updateP: () => void
  addAddress: () => void
  deleteFriend: () => void
  updateOrderNo: () => void
  conFirmShouHuo: () => void
  setContent: () => void
  verifyAction: () => void
  confirmAction: () => void
  confirmActionTwo: () => void
  shieldingFriend: () => void
  addBlacklist: () => void
  comfirmPayCourseAction: () => void
  comfirmAction: () => void
  isRightsComfirm: () => void
  linkVipPage: () => void
  linkAttestationPage: () => void
  deleteRow: () => void
  linkResumes: () => void
  callPhoneAction: () => void
  createResumesAction: () => void
  selectShopsType: () => void
  submitForm: () => void
  /**
   * Several alerts share this: `chainIndexSwitchCompany` passes its own name,
   * `pAndSMainPageTwoIsEdit` passes nothing, so the name may be undefined.
   */
  confrimResult: (confirmName?: string) => void

  // back key, leaving and returning
  isSaveData: (from: 2) => void
  defauleAction: () => void
  defaultPage: () => void
  getGEO_status: () => void
  confirmMsg: () => void
  stopAudio: () => void

  // payments
  payResult: (result?: 'done' | 'cancels' | 'succ' | 'fail', payData?: PayRequest) => void
  payVerifyResult: () => void

  // identity, start, maps, rights
  returnCompayInfo: (company: CompanyRecord, companyId: string) => void
  returnCompayTemplateInfo: (missing: boolean) => void
  versionChecked: () => void
  selectMapSucc: (place: ChosenPlace) => void
  rightsComfirmAction: () => void
  cancelsRightsAction: () => void
}

/** One payment in progress. */
export interface PayRequest {
  pageName: string
  sign: string
  payOrderNo: string
  orderNo: string
  price: number
  entityName: string
  shopType: string
  mallType: string
}

/**
 * Only `companyId` is certain. Fields not listed are typed `unknown` and have to be narrowed
 * before use.
 */
export interface CompanyRecord {
  companyId: string
  companyNo?: string
  companyNameCn?: string
  companyLogo?: string
  moduleNo?: string
  industryTypeName?: string
  [field: string]: unknown
}
