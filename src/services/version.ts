/*
 * Asks the server for the newest version and, if it is higher than the installed one, offers it:
 * Android downloads and installs the package, other systems are sent to their store.
 * `selectVersion` leads the run. No newer version, a failed query and a failed download all meet
 * in `goOn`, which makes the next query possible and, on a first start, opens the first screen. A
 * refused query ends the app through `refuseToRun`, and so does a declined offer, which quits at
 * once.
 */
import { ref, type Ref } from 'vue'
import type { App } from '@/core/app'
import type { AnswerOf } from '@/core/calls'
import { isDone, type GivesOf } from '@/core/reply'
import { isMouldEdition } from '@/core/settings'
import { downloadFailure } from '@/helpers/files'
import { within } from '@/helpers/within'

interface VersionServices {
  sonPagecheckVersion(): void
  /** True from the offer of a newer version until the update has failed. */
  readonly updateVersioning: boolean
  /** Downloaded part of the new package in percent, while it is on its way. */
  updateProgress: Ref<number | undefined>
  /**
   * Pass 1 while the app is starting, so that the first screen is opened afterwards, and 0 for a
   * check during use. A call during a running check returns at once and does nothing.
   */
  selectVersion(firstStart: 0 | 1): Promise<void>
}

declare module '@/core/app' {
  interface App extends VersionServices {}
}

type VersionRecord = GivesOf<AnswerOf<'/sysDownload/versionsUpdate'>>['data']

const patience = 10_000
const quitDelay = 3000
const packagePath = '_doc/app.apk'

export function createVersion(app: App): VersionServices {
  const { phone, settings, storage } = app
  const isAndroid = phone.device.os === 'Android'
  const updateProgress = ref<number>()
  // The lock of `selectVersion`. It is released by `goOn` and `refuseToRun` only, so it stays set
  // once an offer is declined, installed or handed to the store.
  let isUpDateVersion = false
  let updateVersioning = false
  let checkVersionDate = Date.now()

  async function selectVersion(firstStart: 0 | 1) {
    if (isUpDateVersion) return
    isUpDateVersion = true
    try {
      const installed = await phone.lifecycle.installedVersion()
      const answer = await within(patience, app.post('/sysDownload/versionsUpdate', {}))
      if (!isDone(answer)) return refuseToRun()
      // Only the leading number counts: '2.0' against '1.2.3' is 2 > 1.2. Text without a number
      // gives NaN and no offer. The `await` on the next line matters, as without it an error
      // inside `offerUpdate` would miss the catch below.
      if (parseFloat(answer.data.childVersions) > parseFloat(installed))
        return await offerUpdate(answer.data, firstStart)
    } catch (error) {
      console.error('The version query failed:', error)
      app.$toast.show('检测更新失败！')
    }
    // Reached without a newer version and also after the catch, so a silent server does not block
    // the start.
    goOn(firstStart)
  }

  function goOn(firstStart: 0 | 1) {
    isUpDateVersion = false
    updateVersioning = false
    storage.set('voraBootPageStatus', 0)
    storage.set('indexOne', 0)
    if (firstStart) void app.openFirstScreen()
  }

  function refuseToRun() {
    isUpDateVersion = false
    void phone.dialogs.alert('获取版本信息失败，3秒后自动退出应用！')
    // The alert is not awaited: the app quits after three seconds whether or not it has been
    // closed.
    setTimeout(phone.lifecycle.quit, quitDelay)
  }

  async function offerUpdate({ cacheState }: VersionRecord, firstStart: 0 | 1) {
    updateVersioning = true
    app.maskShow(isAndroid ? '更新版本' : '请前往应用商店更新版本')
    if (firstStart) showWaitingScreen()
    phone.lifecycle.closeSplashScreen()

    const isWanted = await phone.dialogs.confirm({ title: '新版本', text: '是否更新？', yes: '是', no: '否' })
    if (!isWanted) return phone.lifecycle.quit()
    // Handed on as a function because the moment differs: with a store it runs before leaving,
    // with a package only once the download has succeeded. A failed download thus keeps the user
    // signed in.
    const dropAccount = () => {
      if (cacheState !== 'T' || !app.me.isSignedIn) return
      storage.clear()
      app.closeChat()
    }
    if (isAndroid) return installApk(firstStart, dropAccount)
    dropAccount()
    phone.apps.open(settings.appStoreLink)
  }

  /** The boot page of this edition stays; the others wait on theirs. */
  function showWaitingScreen() {
    if (['饰品', '橡塑'].includes(settings.mallTypeClassName)) return void app.replace('circlesCenter')
    if (isMouldEdition(settings)) return
    // Marks the screen as a waiting one; `goOn` sets it back to 0.
    storage.set('indexOne', 1)
    void app.replace('indexOne')
  }

  async function installApk(firstStart: 0 | 1, dropAccount: () => void) {
    // Zero and not undefined, as undefined stands for no download on its way.
    updateProgress.value = 0
    phone.device.keepAwake(true)
    const address = `${settings.serverIpAndPort}/usrCenter/download/app/android`
    const status = await phone.downloads.start(address, packagePath, {
      onProgress: (received, total) => (updateProgress.value = (received / total) * 100),
    }).ended
    // Progress, mask and wakefulness are all reset before the status is looked at, so that both
    // outcomes leave the phone in its normal state.
    updateProgress.value = undefined
    app.maskHide()
    phone.device.keepAwake(false)
    if (status !== 200) {
      app.$toast.show(`下载失败: ${downloadFailure(status)}`)
      return goOn(firstStart)
    }
    dropAccount()
    phone.apps.install((await phone.files.addressOf(packagePath))!)
    phone.lifecycle.quit()
  }

  return {
    updateProgress,
    selectVersion,
    // A getter, because a plain property would keep the false of the moment when this object was
    // built.
    get updateVersioning() {
      return updateVersioning
    },
    sonPagecheckVersion() {
      // The limit is in milliseconds. The time is noted before the query, so a failing query is
      // not repeated before the limit has passed again.
      if (Date.now() - checkVersionDate <= settings.checkDate.date) return
      checkVersionDate = Date.now()
      void selectVersion(0)
    },
  }
}
