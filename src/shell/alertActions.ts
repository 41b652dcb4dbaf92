/*
 * Maps the names that an alert can carry for its confirm button to the code that runs on a tap. An
 * alert thus holds only a string, and the function is looked up here when it is confirmed. A few
 * entries act on the app itself; the others go through `call`, which passes a fixed method name
 * and arguments to `app.callScreen`, so the screen shown at that moment does the work. Many names
 * share one method, such as `deleteById`, because each screen has its own version of it.
 */
import type { App } from './app'
import type { ScreenCallbacks } from './callbacks'

/**
 * The app is an argument and not a captured value, so the table can be built as the module loads,
 * before any app exists. `call` works in two steps for that reason: `call('linkOtherPage', 1)`
 * fixes the name and the argument now, and `app.callScreen('linkOtherPage', 1)` happens once an
 * app is passed in. The argument types come from `ScreenCallbacks`, so a wrong method name or
 * argument fails to compile.
 */
type Action = (app: App) => void

/** Calls the screen that is shown. */
const call =
  <Name extends keyof ScreenCallbacks>(name: Name, ...args: Parameters<ScreenCallbacks[Name]>): Action =>
  app =>
    app.callScreen(name, ...args)

/** What the confirm button of the alert runs, by the name that was asked for. */
export const alertActions = {
  // the root component's own
  publicOpenRightsWindown: (app: App): void => app.openRightsWindown(),
  // The names on the left are matched as text by whoever opens the alert, so they must keep their
  // spelling; the method on the right may be called differently.
  forgettPayPassword: (app: App): void => app.rePayAction(),
  // The name that `linkLogin` passes as `confirmFun`. It replaces the current screen with the
  // sign-in page, so the way back does not lead to the page that asked.
  linkLoginPage: (app: App): void => app.linkLoginPage(),
  // Runs the app's own `openPosition`, unlike `mallCenterOneConfirmOrder` further down, which
  // calls the method of that name on the shown screen.
  mallCenterOneLocation: (app: App): void => app.openPosition(),
  // Only cancels the alert. The entries ending in 1 and 2 go to the screen's `linkOtherPage` with
  // that number, so this one must not be folded into them.
  pFinanceAttestationLinkOtherPage3: (app: App): void => app.alertBox.cancel(),

  // certificates and projects
  pFinanceAttestationLinkOtherPage1: call('linkOtherPage', 1),
  pFinanceAttestationLinkOtherPage2: call('linkOtherPage', 2),
  eFinanceAttestationLinkOtherPage1: call('linkOtherPage'),
  pFinanceAttestationConfirmDeleteExample: call('confirmDeleteExample'),
  eFinanceAttestationConfirmDeleteExample: call('confirmDeleteExample'),
  createProjectConfirmDeleteExample: call('confirmDeleteExample'),
  eFinanceAttestationConfirmDeleteEmployee: call('confirmDeleteEmployee'),
  createProjectConfirmDeleteEmployee: call('confirmDeleteEmployee'),
  // Written out because it takes two steps. The flag has to be stored before the screen is called,
  // so that `submitData` can already find it; through `call` alone the screen would submit without
  // it.
  eFinanceAttestationSubmitData(app: App): void {
    app.storage.set('eFinanceAttestationReCheck', 1)
    app.callScreen('submitData')
  },
  pFinanceAttestationSubmitConfirm: call('submitForm'),
  chainFinanceDetailPayAction: call('payAction'),
  chainProjectDetailPayAction: call('payAction'),
  JobhuntDetailPayAction: call('payAction'),

  // rows to delete
  innovateListDetele: call('deleteById'),
  projectListDetele: call('deleteById'),
  purchasListDetele: call('deleteById'),
  expressMainDetele: call('deleteById'),
  shopClassDetailOneDetele: call('deleteById'),
  coursesClassDetailDetele: call('deleteById'),
  coursesDirectoryDetailDetele: call('deleteById'),
  userLearnPlansDetele: call('deleteById'),
  userCoursesDownloadListDetele: call('deleteById'),
  mallOneGoodsCarDeleteData: call('deleteData'),
  pImgListDelete: call('deleteData'),
  eImgListDelete: call('deleteData'),
  recruitListDelete: call('deleteRow'),
  resumesListDelete: call('deleteRow'),
  resumesEditWorkHistoryDelete: call('deleteRow'),
  resumesEditEducationalHistoryDelete: call('deleteRow'),

  // friends
  eFriendIndexDelete: call('deleteFriend'),
  pFriendIndexDelete: call('deleteFriend'),
  eFriendIndexAddBlacklist: call('addBlacklist'),
  pFriendIndexAddBlacklist: call('addBlacklist'),
  circlesCenterShieldingFriend: call('shieldingFriend'),
  // The alert is closed before this one: it leaves the screen by the back key.
  recommendMyFriendListConfirm: call('setContent'),
  isRightsComfirm: call('isRightsComfirm'),
  searchConnectionsVipLink: call('linkVipPage'),

  // missing certificates and addresses
  pAttestationOne: call('linkAttestation'),
  eAttestationOne: call('linkAttestation'),
  platformCourseMy: call('linkAttestationPage'),
  shopCarAddress: call('addUsrAddressLink'),
  confirmOrderMessageOneAddress: call('addUsrAddressLink'),
  printBill: call('addUsrAddressLink'),
  myOrderListAddress: call('addUsrAddressLink'),
  activitieIndexAddres: call('addAddress'),
  myGiftsListAddres: call('addAddress'),
  distributionRegistrationStepsT: call('linkAutomaticPickPositionRegister'),
  mallCenterOneConfirmOrder: call('openPosition'),
  upDatePhoneAction: call('updateP'),

  // orders and payments
  mallCenterOneOrderListDelete: call('updateOrderNo'),
  myOrderListDelete: call('updateOrderNo'),
  myOrderListConFirm: call('conFirmShouHuo'),
  mallCenterOneOrderListConFirm: call('conFirmShouHuo'),
  userCoursesDetailPayCourse: call('comfirmPayCourseAction'),
  wxPayDone: call('payResult', 'done'),
  aliPayDone: call('payResult', 'done'),
  wxPayCancels: call('payResult', 'cancels'),
  aliPayCancels: call('payResult', 'cancels'),

  // the rest
  securityCenterVerifyAction: call('verifyAction'),
  salesPrivilegeCardUsageDetailsConfirm: call('confirmAction'),
  pAndSEmployeesRules: call('confirmAction'),
  'pAndSEmployeesRules-Two': call('confirmActionTwo'),
  salesPrivilegeCardCenterUpdate: call('comfirmAction'),
  myCertificate: call('comfirmAction'),
  controlCenterCertificate: call('comfirmAction'),
  myOrderDetailOneCopyNumber: call('comfirmAction'),
  recruitDetailLinkResumes: call('linkResumes'),
  jobhuntDetailCallPhone: call('callPhoneAction'),
  jobhuntCreateResumes: call('createResumesAction'),
  upOnLineMallDetailSelectShopType: call('selectShopsType'),
  chainIndexCreateCompany: call('confrimResult', 'chainIndexCreateCompany'),
  chainIndexSwitchCraftsman: call('confrimResult', 'chainIndexSwitchCraftsman'),
  chainIndexSwitchCompany: call('confrimResult', 'chainIndexSwitchCompany'),
  pAndSMainTwoPageTwoIsEdit: call('confrimResult'),
  pAndSMainPageTwoIsEdit: call('confrimResult'),
  chainPurchasOrderDetail: call('confrimResult'),
}

/**
 * The union of all keys above. Adding an entry extends it by itself, and removing or renaming one
 * turns uses typed with it into compile errors, which shows the alerts that still ask for the old
 * name.
 */
export type AlertFunName = keyof typeof alertActions
