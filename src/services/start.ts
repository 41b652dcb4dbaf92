import { nextTick, watch } from 'vue'
import type { App } from '@/core/app'
import { routeAt } from '@/core/routes'
import { isMouldEdition } from '@/core/settings'
import type { StorageKeys } from '@/core/storage'
import { painted } from '@/helpers/painted'
import { within } from '@/helpers/within'
import { getCurrentNetworkStatus, netMonitor, netWorkStatus } from './network'

interface StartServices {
  /** Runs once, when the root component is mounted. */
  start(): void
  /** Leaves the start picture once no newer version is waiting. */
  openFirstScreen(): Promise<void>
  /** What a key held when the page was loaded, before start-up wrote its idle value; given out once. */
  takeStartValue(key: string): string
  /** True from the end of a fresh start until the page is reloaded. */
  readonly isFreshRun: boolean
  /** True between the app's going to the background and its return. */
  readonly isBackground: boolean
}

declare module '@/core/app' {
  interface App extends StartServices {}
}

declare module '@/core/screen' {
  interface ScreenCallbacks {
    versionChecked: () => void
    /** The app has come back to the foreground. */
    getGEO_status: () => void
    confirmMsg: () => void
    stopAudio: () => void
  }
}

const emptyAtStart = ['resumeListFrom', 'billDetailMerchantType', 'selectMapNavigationCity', 'pagePayDataList']
const zeroAtStart =
  `mallCenterOneOrderListIndex myOrderListIndex buttonListWindow setingPayPasswordApp isShowAppRulesMeasuresLink
  barcodeClose linkMallStatus zarnHintTitle zarnHintContent zarnAlert zarnAlertTitle zarnAlertBCancels zarnAlertBConfirm
  zarnAlertBCancelsFun zarnAlertBConfirmFun zarnAlertContent mapClose openMapClose selectMapClose closePopups zarnHint
  zarnTextarea zarnInput tmepZheZhao videoPage startGameActivitieIndex publicHide getRedPackageHide shareHide qrCodePage
  goodsShare publicShare popoverMall cropperHide inputS tempPopPicker popoverAll popoverCropper popoverRecruitDetail
  popoverSwitchIdentity popoverShop popoverInvitationMeet mallListPopover pageEmployeeAll pageAll zarnKey videoWebView1
  newPageModel mallOneBackPage backVideoWebView createCompanyTemplate accountReadyState`.split(/\s+/)

const splashDelay = 300
/** The start waits no longer for its picture or the phone's database: both may have to come over a bad line. */
export const startPatience = 5000
const listsDelay = 500
const longAbsence = 20_000
const countersDelay = 3000
const rightsDelay = 3000

/** Whether the app itself was started, or only its page loaded again. */
export const startsAfresh = ({ phone, storage }: Pick<App, 'phone' | 'storage'>, address: string) =>
  storage.get('appStartDate') !== String(phone.lifecycle.startTime()) || !routeAt(address)

export function createStart(app: App, isFreshStart: boolean): StartServices {
  const { phone, storage, settings, caches, me } = app
  const startValues = new Map<string, string>()
  let openAppDate = 0
  let onBackDate = 0
  let isBackground = false
  let isStarted = false
  let isFreshRun = false

  function restoreIdentity() {
    if (!me.isSignedIn) return
    const person = { craftsmanNo: me.craftsmanId, craftsmanImg: storage.get('headImg') }
    if (!me.isCompany) return caches.user.updateCraftsman({ ...person, userIdentity: 0 })
    caches.user.updateCompany({
      ...person,
      userIdentity: 1,
      companyNo: me.companyNo,
      companyImg: storage.get('companyLogo'),
      companyModuleNo: storage.get('companyModuleNo'),
    })
  }

  function writeIdleValues() {
    for (const key of [...emptyAtStart, ...zeroAtStart]) {
      const known = key as keyof StorageKeys
      startValues.set(key, storage.get(known))
      storage.set(known, zeroAtStart.includes(key) ? 0 : '')
    }
    storage.set('appInit', 1)
  }

  /** Each request costs a phone some milliseconds: the first screen is painted before. */
  async function callServer() {
    await app.arrival()
    await painted()
    void app.getMallList()
    void app.getMallState()
    void app.getAllMallList()
    void app.getOffLineNum()
    if (me.isSignedIn) app.openChat()
  }

  function start() {
    restoreIdentity()
    openAppDate = Date.now()
    writeIdleValues()
    phone.lifecycle.ready(onReady)
    watch(app.screen, greetBootPage)
    void callServer()
  }

  function onReady() {
    netMonitor(phone.network, report => netWorkStatus(app, report))
    app.caches.deviceData[0].model = phone.device.model
    if (!isFreshStart) goOnAfterReload()
    else {
      getCurrentNetworkStatus(phone.network, report => netWorkStatus(app, report))
      // Until the boot page is there, the phone's own start picture stays.
      if (isMouldEdition(settings))
        void app.arrival().then(() => setTimeout(phone.lifecycle.closeSplashScreen, splashDelay))
      storage.set('appStartDate', phone.lifecycle.startTime())
      void app.selectVersion(1)
    }
    if (me.isSignedIn) setTimeout(app.loadConversations, listsDelay)
    phone.onBackKey(app.pressBackKey)
    // A browser's own way back does what the back key does.
    app.guardBack(app.holdsStepBack, phone.pressBack)
    void app.updateSerivces()
    phone.lifecycle.on('pause', backAction)
    phone.lifecycle.on('background', backAction)
    phone.lifecycle.on('resume', frontAction)
    phone.lifecycle.on('foreground', frontAction)
  }

  async function wasAgreed() {
    try {
      return await app.hasConsent()
    } catch (error) {
      console.error('The local database cannot be read:', error)
      return false
    }
  }

  function goOnAfterReload() {
    storage.set('appInit', 0)
    isStarted = true
    greetBootPage()
    // The first screen comes before the database.
    setTimeout(async () => {
      if (!app.isShown('voraBootPage') && (await wasAgreed())) void app.isRightCheck(5)
    }, rightsDelay)
  }

  /** The boot page may also come up late, after a reload, or on the way back from an agreement. */
  function greetBootPage() {
    if (isStarted && app.isShown('voraBootPage')) app.callScreen('versionChecked')
  }

  async function firstPictureStands() {
    await app.arrival()
    await nextTick()
    const pictures = document.querySelectorAll<HTMLImageElement>('img:not([loading=lazy])')
    await Promise.allSettled(Array.from(pictures, picture => picture.decode()))
  }

  async function openFirstScreen() {
    storage.set('voraBootPageStatus', 0)
    storage.set('indexOne', 0)
    // The database is large.
    await within(startPatience, firstPictureStands()).catch(console.warn)
    if (await within(startPatience, wasAgreed()).catch(() => false)) void app.isRightCheck(5)
    else if (phone.privacy.isAgreed()) phone.privacy.agree()
    else phone.privacy.disagree()
    storage.set('appInit', 0)
    setTimeout(handOver, settings.startPageDate.date - (Date.now() - openAppDate))
  }

  function handOver() {
    isStarted = true
    isFreshRun = true
    if (['饰品', '橡塑'].includes(settings.mallTypeClassName)) void app.replace('circlesCenter')
    else if (isMouldEdition(settings)) greetBootPage()
    else void app.replace('indexOne')
    phone.lifecycle.closeSplashScreen()
  }

  function backAction() {
    if (app.isShown('audioPlayPage')) app.callScreen('stopAudio')
    isBackground = true
    onBackDate = Date.now()
    app.restChat()
    app.keepScreen()
  }

  function frontAction() {
    if (onBackDate && Date.now() - onBackDate >= longAbsence) setTimeout(app.getOffLineNum, countersDelay)
    onBackDate = 0
    phone.notifications.clear()
    if (app.isShown('mallCenterOneLocation')) app.callScreen('getGEO_status')
    if (app.isShown('wxPay', 'aliPay')) app.callScreen('confirmMsg')
    isBackground = false
    app.forgetScreen()
    app.checkRightAgain()
    app.wakeChat()
  }

  return {
    start,
    openFirstScreen,
    takeStartValue(key) {
      const value = startValues.get(key) ?? ''
      startValues.delete(key)
      return value
    },
    get isFreshRun() {
      return isFreshRun
    },
    get isBackground() {
      return isBackground
    },
  }
}
