import type { App } from '@/core/app'
import { layerOrder, type LayerFlag } from '@/core/layers'
import { routeNames, type RouteName } from '@/core/routes'
import type { StorageKeys } from '@/core/storage'
import { returnSettledCart } from './settledCart'

/** Layers that a press leaves standing, with what it says instead. */
export const heldLayers: Partial<Record<LayerFlag, string>> = {
  mask: '',
  startGameActivitieIndex: '正在抽奖，请稍后...',
}

/** Layers in which users enter nothing, or no more than a password. */
const withoutEntry: LayerFlag[] = [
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

const stepBack: Rule = app => app.back()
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

/** Screens that the key first leads back within, while their flag is 1. */
const innerSteps = {
  mallCenterOneLocation: 'mallLocationBackPage',
  mallCenterOneMain: 'mallOneBackPage',
  messageList: 'messageListBackPage',
} satisfies Partial<Record<RouteName, keyof StorageKeys>>

const routeRules: Partial<Record<RouteName, Rule>> = {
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

const secondPressWithin = 1000

interface BackServices {
  backPage(): void
  /** The same as the user's own wish: he is asked first when what he has entered would be lost. */
  leavePage(): void
  /** Asks him so, before something else takes the place of what he has entered. */
  mayLeave(): Promise<boolean>
  /** The phone's own key also takes a toast away. */
  pressBackKey(): void
  /** For a browser's own way back: presses the key instead where that does more than lead back. */
  takeStepBack(): boolean
  /** Whether a way back has to wait: for what covers the screen, or for the user's word. */
  isHeld(): boolean
  /** Whether something that the user has entered may go with the screen. */
  mayLoseEntry(): boolean
  quitOnSecondPress(): void
}

declare module '@/core/app' {
  interface App extends BackServices {}
}

declare module '@/core/screen' {
  interface ScreenCallbacks {
    isSaveData: (from: 2) => void
    defauleAction: () => void
    defaultPage: () => void
  }
}

export function createBack(app: App): BackServices {
  let pressedOnce = false

  function closeLayer(flag: LayerFlag) {
    const notice = heldLayers[flag]
    if (notice === undefined) app.layers.close(flag)
    else if (notice) app.$toast.show(notice)
  }

  function backPage() {
    if (app.updateVersioning) return app.$toast.show('正在更新，请稍后...')
    if (app.storage.is('appInit')) return
    if (app.layers.top() === 'mask') app.maskHide()
    const layer = app.layers.top()
    if (layer) return closeLayer(layer)

    const shown = app.screen.value?.name
    if (app.storage.is('isShowAppRulesMeasuresLink')) {
      if (shown === 'serviceAgreement') app.back()
      return
    }
    const rule = (shown && routeRules[shown]) ?? stepBack
    app.turnBack(() => rule(app))
  }

  const isEntering = () => layerOrder.some(flag => app.layers.isOpen(flag) && !withoutEntry.includes(flag))
  const isUnsent = () => app.screen.value?.unsent.some(isEntered => isEntered()) ?? false

  async function mayLeave() {
    if (!isUnsent()) return true
    const buttons = { confirmButton: '离开', cancelsButton: '继续填写' }
    return Boolean(await app.ask('填写的内容尚未提交，是否离开当前页？', buttons))
  }

  /** The editor of a site names what isn't saved. */
  const asksItself = () => app.screen.value?.callbacks.isSaveData !== undefined

  const hasInnerStep = () =>
    Object.entries(innerSteps).some(([route, flag]) => app.isShown(route as RouteName) && app.storage.is(flag))
  const isHeld = () => app.layers.top() !== undefined || isUnsent()

  async function leavePage() {
    // Where nothing would be lost, a press counts at once.
    if (app.layers.top() || !isUnsent() || asksItself() || (await mayLeave())) backPage()
  }

  function pressBackKey() {
    app.$toast.close()
    // The work under the mask may lead back itself.
    if (app.updateVersioning || app.layers.top() !== 'mask') void leavePage()
  }

  return {
    backPage,
    leavePage,
    mayLeave,
    isHeld,
    mayLoseEntry: () => isEntering() || isUnsent(),
    pressBackKey,
    takeStepBack() {
      if (app.phone.takesStepBack()) return true
      const isTaken = isHeld() || hasInnerStep() || app.isShown('aliPay', 'wxPay')
      if (isTaken) pressBackKey()
      return isTaken
    },
    quitOnSecondPress() {
      if (pressedOnce) return app.phone.lifecycle.quit()
      pressedOnce = true
      app.$toast.show('再按一次退出应用', 'system')
      setTimeout(() => (pressedOnce = false), secondPressWithin)
    },
  }
}
