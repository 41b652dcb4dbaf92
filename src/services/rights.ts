import type { App } from '@/core/app'
import { rememberAsker } from '@/core/asker'

/** 0 storage, 1 contacts, 2 camera, 3 position, 4 phone calls, 5 device information */
export type RightKind = 0 | 1 | 2 | 3 | 4 | 5

interface RightsServices {
  /** Resolves once the screen has its answer, or the user a prompt; false when the phone could not be asked. */
  isRightCheck(kind: RightKind): Promise<boolean>
  /** Gives the screen its answer once the user is back from the settings. */
  checkRightAgain(): void
}

declare module '@/core/app' {
  interface App extends RightsServices {}
}

declare module '@/core/screen' {
  interface ScreenCallbacks {
    rightsComfirmAction: () => void
    cancelsRightsAction: () => void
  }
}

/** What won't work without a right; the prompt about a final refusal may name other examples than the toast. */
const examples: Record<RightKind, { toast?: string; prompt?: string }> = {
  0: { prompt: '发布动态时选择照片将无法上传成功或无法访问图库' },
  1: { toast: '发送短信邀请好友功能', prompt: '发送短信邀请好友功能' },
  2: { toast: '应用内识别二维码、拍照、录像等', prompt: '应用内识别二维码、拍照等' },
  3: { toast: '距离计算、地区活动等', prompt: '距离计算、地区活动等' },
  4: { toast: '极速联系功能', prompt: '极速联系功能' },
  5: {},
}

export function createRights(app: App): RightsServices {
  const { phone, settings } = app
  let again = () => {}

  function confirm(kind: RightKind, isAskerShown: () => boolean) {
    if (kind === 5) {
      void isRightCheck(0)
      phone.device.uuid().then(uuid => (app.caches.deviceData[0].uuid = uuid), console.error)
    } else if (kind !== 0 && isAskerShown()) app.callScreen('rightsComfirmAction')
  }

  function cancel(kind: RightKind, isAskerShown: () => boolean) {
    const { toast } = examples[kind]
    app.$toast.show(settings.rightsListTitile[kind] + (toast ? `，如：${toast}` : ''))
    if (toast && isAskerShown()) app.callScreen('cancelsRightsAction')
  }

  async function offerSettings(reason: string) {
    const content = `<div>${reason}，是否打开应用权限界面进行授权</div>`
    const isWanted = await app.zarnAlertShow({ content, outlasts: true })
    if (isWanted) phone.apps.openSettings('app')
    return isWanted
  }

  async function isRightCheck(kind: RightKind, isAgain = false) {
    const isAskerShown = await rememberAsker(app)
    if (phone.device.os !== 'Android') {
      confirm(kind, isAskerShown)
      return true
    }
    try {
      const { refused, refusedForGood } = await phone.permissions.request(settings.rightsList[kind]!)
      const { prompt } = examples[kind]
      if (refusedForGood.length && prompt && !isAgain) {
        const reason = `${settings.rightsListTitile[kind]}，如：<span style="color: var(--red)">${prompt}</span>`
        void offerSettings(reason).then(isOpened => {
          if (isOpened) again = () => isAskerShown() && void isRightCheck(kind, true)
          else cancel(kind, isAskerShown)
        })
      } else if (refused.length || refusedForGood.length) cancel(kind, isAskerShown)
      else confirm(kind, isAskerShown)
      return true
    } catch (error) {
      console.error('申请权限错误：', error)
      return false
    }
  }

  return {
    isRightCheck: kind => isRightCheck(kind),
    checkRightAgain() {
      const check = again
      again = () => {}
      check()
    },
  }
}
