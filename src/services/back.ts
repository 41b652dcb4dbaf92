import type { App } from '@/core/app'
import { layerOrder, type LayerFlag } from '@/core/layers'
import type { RouteName } from '@/core/routes'
import { heldLayers, innerSteps, routeRules, stepBack, withoutEntry } from './backRules'

const secondPressWithin = 1000

interface BackServices {
  backPage(): void
  /** The same as the user's own wish: he is asked first when what he has entered would be lost. */
  leavePage(): void
  /** Asks him so, before something else takes the place of what he has entered. */
  mayLeave(): Promise<boolean>
  /** The phone's own key also takes a toast away. */
  pressBackKey(): void
  /** Whether the back key does more than lead back, which a browser's own way back would miss. */
  holdsStepBack(): boolean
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
  const isUnsent = () => app.screen.value?.unsent.some(({ isEntered }) => isEntered()) ?? false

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
    holdsStepBack: () => app.phone.holdsBackKey() || isHeld() || hasInnerStep() || app.isShown('aliPay', 'wxPay'),
    quitOnSecondPress() {
      if (pressedOnce) return app.phone.lifecycle.quit()
      pressedOnce = true
      app.$toast.show('再按一次退出应用', 'system')
      setTimeout(() => (pressedOnce = false), secondPressWithin)
    },
  }
}
