/*
 * Signs an account in or out on this phone and sends visitors to the sign-in. Both changes write
 * the storage first, close the local database and then reload the app, so that it starts anew from
 * the stored keys. `isLoginAction` guards pages that need an account; `linkLogin` asks the user,
 * and its confirm button comes back to `linkLoginPage` by name.
 */
import type { App } from './app'
import type { Reply } from './reply'
import type { AppServices } from './services'
import { isMouldEdition } from './settings'

type AccountServices = Pick<AppServices, 'linkLogin' | 'linkLoginPage' | 'isLoginAction' | 'initAccount' | 'loginOut'>

const day = 86_400_000
/** A cancelled account can be revived for this long. */
const retentionDays = 30
const reloadDelay = 1500

export function createAccount(app: App): AccountServices {
  const { storage, phone, settings } = app

  async function revive(craftsmanId: string) {
    try {
      const fields = { craftsmanId, destroyDate: '' }
      const answer = await app.withMask('', () => app.post<Reply | null>('/y1012/editUsrCraftsman', fields))
      // An empty answer or one without a code counts as success; a code may be the number 1 or the
      // text '1'.
      return answer?.code === undefined || Number(answer.code) === 1
    } catch {
      return false
    }
  }

  async function closeDatabase() {
    const [{ name }] = settings.databaseList
    if (phone.database.isOpen(name)) await phone.database.close(name)
  }

  return {
    async initAccount({ data }) {
      if (data.destroyDate) {
        // Whole days are counted: after 29 days and 23 hours the result is 29 and the account is
        // revived, from 30 full days on it is refused. `destroyDate` is in milliseconds.
        if (Math.floor((Date.now() - Number(data.destroyDate)) / day) >= retentionDays) {
          return app.$toast.show('该账号已注销')
        }
        if (!(await revive(data.craftsmanId))) return app.$toast.show('操作失败')
      }

      const hasPoints = data.isLogin === 'F'
      const keys = {
        appIsLogin: hasPoints ? 'F' : 0,
        appGiveAwayIntegral: hasPoints ? data.giveAwayIntegral : 0,
        craftsmanId: data.craftsmanId,
        usrName: data.usrName,
        usrTel: data.usrTel,
        Version: 0,
        headImg: data.headImg,
        parentId: data.parentCraftsmanId,
        userMainBusiness: data.mainBusiness,
      }
      // Written only after the checks above, so a refused account leaves the stored one untouched.
      storage.setAll(keys)
      await closeDatabase()
      setTimeout(phone.lifecycle.reload, reloadDelay)
    },

    async loginOut() {
      // Must come before `appStartDate` is set below, which it would otherwise wipe.
      storage.clear()
      await closeDatabase()
      app.closeChat()
      // The reload belongs to the same run: it neither greets nor looks for a newer version.
      storage.set('appStartDate', phone.lifecycle.startTime())
      // Awaited so that the reload finds the app on a screen that was opened after the account had
      // gone.
      await app.replace('my')
      app.setBadgeNumber()
      phone.lifecycle.reload()
    },

    linkLogin: () =>
      app.zarnAlertShow({ content: '<div>你尚未登录，是否跳转到登录页？</div>', confirmFun: 'linkLoginPage' }),
    linkLoginPage: () => void app.replace(isMouldEdition(settings) ? 'loginAndRegister' : 'login'),

    isLoginAction(target) {
      if (isMouldEdition(settings) && !app.me.isSignedIn) return app.linkLogin()
      // This page depends on the company's template, so the choice is left to
      // `getCompanymoduleNo`, which may open `eFriendIndexTwo` instead.
      if (target.pageName === 'eFriendIndex') return app.getCompanymoduleNo({ companyId: target.companyId! })
      app.pageJump(target)
    },
  }
}
