import type { App } from '@/core/app'
import { isRefused } from '@/core/reply'
import type { RouteName } from '@/core/routes'
import { isMouldEdition } from '@/core/settings'
import { within } from '@/helpers/within'
import type { PageTarget } from './templates'

export interface SignedIn {
  craftsmanId: string
  usrName: string
  usrTel: string
  headImg?: string | null
  parentCraftsmanId?: string | null
  mainBusiness?: string | null
  /** "F" when this sign-in earned points. */
  isLogin?: string
  giveAwayIntegral?: number | string
  /** When the owner asked to cancel the account, in milliseconds. */
  destroyDate?: number | string | null
}

interface AccountServices {
  linkLogin(): void
  linkLoginPage(): void
  isLoginAction(target: PageTarget): void
  /** Signs in and reloads the page; false when the account was cancelled and can't be revived. */
  initAccount(signIn: { data: SignedIn }): Promise<boolean>
  loginOut(): void
  /** Asks before the user changes his account himself, which ends the sending of large pictures. */
  mayChangeAccount(): Promise<boolean>
  /** Loads the page anew for the account that storage names by now. Until it is there, nothing can be tapped. */
  beginAnew(): Promise<void>
  /**
   * Asks to sign in again, since the server has forgotten who is signed in: once for all that was sent before the user's
   * word on it, and before a new sign-in.
   * @param sentAt when the refused request was sent, by performance.now()
   */
  signInAgain(sentAt: number): void
}

declare module '@/core/app' {
  interface App extends AccountServices {}
}

const day = 86_400_000
/** A cancelled account can be revived for this long. */
const retentionDays = 30
const reloadDelay = 1500
const retryDelay = 3000
const mostTries = 5

export function createAccount(app: App): AccountServices {
  const { storage, phone, settings } = app

  async function revive(craftsmanId: string) {
    try {
      const fields = { craftsmanId, destroyDate: '' } as const
      const answer = await app.withMask('', () => app.post('/y1012/editUsrCraftsman', fields))
      return !isRefused(answer)
    } catch {
      return false
    }
  }

  const signInPage = () => (isMouldEdition(settings) ? 'loginAndRegister' : 'login')
  const linkLoginPage = () => void app.replace(signInPage())

  const beginAnew = () =>
    app.withMask('', async () => {
      // Without a network a browser would leave the client for a page of its own.
      for (let tries = 1; !(await phone.lifecycle.canReload()); tries++) {
        // A server that can't be judged mustn't keep anybody out.
        if (tries >= mostTries && app.caches.index.netWorkState !== 0) break
        await app.withMask('等待网络恢复', () => new Promise(goOn => setTimeout(goOn, retryDelay)))
      }
      phone.lifecycle.reload()
      await new Promise<void>(() => {})
    })

  const leaveAccount = (next: RouteName) =>
    app.withMask('', async () => {
      storage.clear()
      app.closeChat()
      // Nobody waits long for it.
      await within(3000, phone.lifecycle.forgetSessions()).catch(() => {})
      // Marks the reload as no new start: it shows no boot page and looks for no newer version.
      storage.set('appStartDate', phone.lifecycle.startTime())
      await app.replace(next)
      app.setBadgeNumber()
      phone.notifications.clear()
      await beginAnew()
    })

  let settledAt = 0

  async function signInAgain(sentAt: number) {
    const isReading = app.hintBox.isOpen
    await new Promise(resolve => setTimeout(resolve))
    if (!app.me.isSignedIn || sentAt <= settledAt) return
    // What the caller says of its failure gives way to the question.
    if (!isReading) app.hintBox.giveUp()
    const loss = app.mayLoseEntry() || app.mayLosePictures() ? '填写的内容不会保留。' : ''
    const isWanted = await app.zarnAlertShow({
      content: `<div>登录已过期，是否重新登录？${loss}</div>`,
      outlasts: true,
    })
    settledAt = performance.now()
    if (isWanted) await leaveAccount(signInPage())
  }

  return {
    async initAccount({ data }) {
      if (data.destroyDate) {
        if (Math.floor((Date.now() - Number(data.destroyDate)) / day) >= retentionDays) {
          app.$toast.show('该账号已注销')
          return false
        }
        if (!(await revive(data.craftsmanId))) {
          app.$toast.show('操作失败')
          return false
        }
      }

      const hasPoints = data.isLogin === 'F'
      storage.setAll({
        appIsLogin: hasPoints ? 'F' : 0,
        appGiveAwayIntegral: hasPoints ? data.giveAwayIntegral : 0,
        craftsmanId: data.craftsmanId,
        usrName: data.usrName,
        usrTel: data.usrTel,
        Version: 0,
        headImg: data.headImg,
        parentId: data.parentCraftsmanId,
        userMainBusiness: data.mainBusiness,
      })
      settledAt = performance.now()
      setTimeout(beginAnew, reloadDelay)
      return true
    },

    loginOut: () => void leaveAccount('my'),
    async mayChangeAccount() {
      if (!app.mayLosePictures()) return true
      const buttons = { confirmButton: '离开', cancelsButton: '继续发送' }
      return Boolean(await app.ask('图片尚未发送完成，离开后将不再发送，是否离开？', buttons))
    },
    beginAnew,
    signInAgain,

    async linkLogin() {
      if (app.isShown('loginAndRegister', 'login')) return
      if (await app.zarnAlertShow({ content: '<div>你尚未登录，是否跳转到登录页？</div>', outlasts: true }))
        linkLoginPage()
    },
    linkLoginPage,

    isLoginAction(target) {
      if (isMouldEdition(settings) && !app.me.isSignedIn) return app.linkLogin()
      if (target.pageName === 'eFriendIndex') return void app.getCompanymoduleNo({ companyId: target.companyId! })
      void app.pageJump(target)
    },
  }
}
