import type { App } from '@/core/app'
import type { LayerFlag } from '@/core/layers'
import { routeNames, type RouteName } from '@/core/routes'
import type { StorageKeys } from '@/core/storage'
import { returnSettledCart } from './settledCart'

/** Layers that a press leaves standing, with what it says instead. */
export const heldLayers: Partial<Record<LayerFlag, string>> = {
  mask: '',
  startGameActivitieIndex: '正在抽奖，请稍后...',
}

/** Layers in which users enter nothing, or no more than a password. */
export const withoutEntry: LayerFlag[] = [
  'mask',
  'zarnHint',
  'setPayPassword',
  'inputPayPassword',
  'zarnKey',
  'zarnPublicKey',
  'openImgBox',
  'imageOverlay',
  'qrCodePage',
  'publicShare',
  'buttonListWindow',
  'mapClose',
  'openMapClose',
  'barcodeClose',
  'wordPage',
  'audioPlayPage',
  'openVideoWDPage',
  'videoWebView1',
]

/** Screens on which a second press within a second leaves the app. */
const rootScreens: RouteName[] = [
  'selectIdentifier',
  'loginAndRegister',
  'pIndex',
  'eIndex',
  'eIndexTwo',
  'shiPinIndex',
  'controlCenter',
]

/** Screens that the back key replaces by a fixed one. */
const fixedTargets: Partial<Record<RouteName, RouteName>> = {
  pInfo: 'my',
  companyList: 'pInfo',
  jobhuntCreate: 'jobhuntList',
  recruitCreate: 'recruitList',
  pSupplyList: 'controlCenter',
  projectList: 'controlCenter',
  recruitList: 'controlCenter',
  jobhuntList: 'controlCenter',
  purchasList: 'controlCenter',
  innovateList: 'controlCenter',
  createGoods: 'shopGoodsList',
  shopGoodsList: 'consoleMain',
  shopsManagement: 'consoleMain',
  userCenter: 'my',
  consoleMain: 'my',
  autoSendList: 'shopsManagement',
  createAutoSend: 'autoSendList',
  pImgList: 'userCenter',
  eImgList: 'userCenter',
  pCreateImg: 'pImgList',
  eCreateImg: 'eImgList',
}

/** These lists keep their rows when they are come back to. */
const keptLists: RouteName[] = ['autoSendList', 'pImgList', 'eImgList']

type Rule = (app: App) => void

export const stepBack: Rule = app => app.back()
const nothing: Rule = () => {}

const replaceBy =
  (target: RouteName): Rule =>
  app =>
    app.replace(target, keptLists.includes(target) ? { update: 0 } : undefined)

const either =
  (isSo: (app: App) => boolean, then: Rule, otherwise: Rule): Rule =>
  app =>
    (isSo(app) ? then : otherwise)(app)
const fromFlag = (flag: keyof StorageKeys, then: Rule, otherwise: Rule) =>
  either(({ storage }) => storage.is(flag), then, otherwise)

/** The outside video page opens goods of all malls, and those of persons' stores. */
const videoGoods = routeNames.filter(name => /^(mall\w+|shop)GoodsDetail$/.test(name))

/** The video page lies over the screen that it was opened from. */
const leaveGoods: Rule = app => {
  if (app.storage.is('backVideoWebView')) app.openVideoWebView()
  app.back()
}

async function restoreCart(app: App) {
  try {
    await app.withMask('', () => returnSettledCart(app))
    app.back()
  } catch {
    app.$toast.show('操作失败')
  }
}

/** Screens on which the key doesn't simply lead back, while their flag is 1. */
export const innerSteps = {
  ...Object.fromEntries(videoGoods.map(route => [route, 'backVideoWebView' as const])),
  mallCenterOneLocation: 'mallLocationBackPage',
  mallCenterOneMain: 'mallOneBackPage',
  messageList: 'messageListBackPage',
} satisfies Partial<Record<RouteName, keyof StorageKeys>>

/** What the back key does on a screen; on all others it steps back. */
export const routeRules: Partial<Record<RouteName, Rule>> = {
  ...Object.fromEntries(Object.entries(fixedTargets).map(([route, target]) => [route, replaceBy(target)])),
  ...Object.fromEntries(rootScreens.map(route => [route, (app: App) => app.quitOnSecondPress()])),
  my: app => app.me.isSignedIn && app.quitOnSecondPress(),
  editInfo: app => app.callScreen('isSaveData', 2),
  mallCenterOneLocation: fromFlag(innerSteps.mallCenterOneLocation, app => app.callScreen('defauleAction'), stepBack),
  mallCenterOneMain: fromFlag(innerSteps.mallCenterOneMain, app => app.callScreen('defauleAction'), nothing),
  messageList: fromFlag(innerSteps.messageList, app => app.callScreen('defaultPage'), nothing),
  ...Object.fromEntries(videoGoods.map(route => [route, leaveGoods])),
  platformOrder: restoreCart,
  mallCenterOnePlatformOrder: restoreCart,
  createPurchas: either(
    ({ handed }) => handed('createPurchas').Form === 'purchasList',
    replaceBy('purchasList'),
    stepBack,
  ),
  createProject: either(
    ({ handed }) => handed('createProject').Form === 'FormChain',
    stepBack,
    replaceBy('projectList'),
  ),
  createInnovate: either(
    ({ handed }) => handed('createInnovate').Form === 'FormChain',
    stepBack,
    replaceBy('innovateList'),
  ),
  resumesDetail: app => app.returnTo('resumesList'),
  resumesList(app) {
    if (app.handed('resumesList').resumeListFrom !== 'chainRecruitmentDetail') return app.replace('userCenter')
    app.handOver('resumesList', { resumeListFrom: '' })
    app.back()
  },
  // Asks how the payment ended.
  aliPay: app => app.callScreen('confirmMsg'),
  wxPay: app => app.callScreen('confirmMsg'),
}
