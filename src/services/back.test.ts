/*
 * Checks what a press of the phone's back key, and a browser's own way back, do on many screens.
 * Most cases start through openFrom, which opens one screen from another and adds press, a back
 * key press that waits for the app to settle and answers with the route. The tests then compare
 * that route with what was closed, asked, stored or sent. Layers come first, then the screen's own
 * callbacks and the rule of its route.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { layerOrder, useLayer } from '@/core/layers'
import type { RouteName } from '@/core/routes'
import type { ScreenCallbacks } from '@/core/screen'
import type { StorageKeys } from '@/core/storage'
import { expectError } from '../../tests/console'
import { openApp, type OpenOptions } from '../../tests/openApp'
import { heldLayers } from './backRules'

// The test for leaving the app fakes timers; restoring them here works even when that test fails
// halfway.
afterEach(() => void vi.useRealTimers())

/** Opens a screen from another one, so that there is a way back. */
async function openFrom(origin: RouteName, route: RouteName, options: OpenOptions = {}) {
  const screen = await openApp(origin, options)
  await screen.app.push(route, { id: 1, number: 1 })
  await screen.settle()
  const press = async () => {
    screen.phone.pressBack()
    await screen.settle()
    return screen.route()
  }
  return { ...screen, press }
}

it('closes a hint, then a pop-over of the screen, then follows the rule of the route', async () => {
  const { app, press, text } = await openFrom('helpCenter', 'pInfo')
  // The callback names lower before it is assigned, which works because it runs later, when the
  // layer is closed.
  const lower = app.layers.raise('popoverAll', () => lower())
  void app.zarnHintShow({ content: '资料已提交' })

  expect(await press()).toBe('pInfo')
  // The first press took the hint alone: the flag of the pop-over is still up.
  expect([app.hintBox.isOpen, app.storage.is('popoverAll')]).toEqual([false, true])
  expect(await press()).toBe('pInfo')
  expect(app.storage.get('popoverAll')).toBe('0')
  expect(text()).not.toContain('资料已提交')
  // The screen was opened from helpCenter, yet the key leads to my: the rule of the route counts
  // here, not the history.
  expect(await press()).toBe('my')
})

it('closes what covers the screen before a browser’s own way back leaves it', async () => {
  const { app, router, settle, route } = await openFrom('helpCenter', 'helpDetail')
  void app.zarnHintShow({ content: '资料已提交' })
  router.back()
  await settle()
  // The browser's step was used up by the hint, so the route is unchanged; the second step leaves.
  expect([app.hintBox.isOpen, route()]).toEqual([false, 'helpDetail'])
  router.back()
  await settle()
  expect(route()).toBe('helpCenter')
})

it('closes a dialog of the phone before a browser’s own way back leaves the screen', async () => {
  const { app, phone, router, settle, route } = await openFrom('helpCenter', 'helpDetail')
  app.openMapNavigation({ lng: 114.05, lat: 22.54 })
  const chosen = phone.dialogs.actionSheet(['百度地图'], '取消')
  router.back()
  await settle()
  // -1 is what the action sheet answers when nothing was chosen. The map beneath it stays open, so
  // one step back closes one thing.
  expect(await chosen).toBe(-1)
  expect([Boolean(phone.map), route()]).toEqual([true, 'helpDetail'])
})

it.each([
  ['messageList', { messageListBackPage: 1 }, 'defaultPage'],
  ['mallCenterOneMain', { mallOneBackPage: 1 }, 'defauleAction'],
  ['wxPay', {}, 'confirmMsg'],
] as const)(
  'leaves a browser’s own way back on %s to the screen, as that of the key',
  async (route, keys, callback) => {
    const screen = await openFrom('helpCenter', route, { as: 'buyer' })
    const called = vi.fn()
    // The spy takes the place of the screen's own callback and does nothing itself. That the route
    // stays the same below thus shows that navigation was left to the callback.
    screen.app.screen.value!.callbacks[callback] = called
    screen.app.storage.setAll(keys)
    screen.router.back()
    await screen.settle()
    expect(called).toHaveBeenCalledOnce()
    expect(screen.route()).toBe(route)
  },
)

it('asks before the user leaves what he has entered', async () => {
  const { press, fill, text, tap, router, settle, route, platform } = await openFrom('helpCenter', 'userHelp', {
    as: 'buyer',
  })
  // With nothing entered the press leaves without a question; going forward opens the form again
  // for the real case.
  expect(await press()).toBe('helpCenter')
  router.forward()
  await settle()
  await fill('请输入你要反馈的问题', '地图打不开')
  // The key, the button on the page and the browser must all ask. Answering '继续填写' each time
  // leaves the text in place for the next way.
  for (const goBack of [press, () => tap('返回'), () => router.back()]) {
    await goBack()
    await settle()
    expect(text()).toContain('是否离开当前页？')
    await tap('继续填写')
    expect(route()).toBe('userHelp')
  }
  // Neither asking nor staying may send the entry.
  expect(platform.db.feedback.some(({ title }) => title === '地图打不开')).toBe(false)
  await press()
  await tap('离开')
  expect(route()).toBe('helpCenter')
})

it('asks the same on a form of rows', async () => {
  const { press, fill, tap, route } = await openFrom('helpCenter', 'createPurchas', { as: 'company' })
  await fill('产品名称', '导柱')
  expect(await press()).toBe('createPurchas')
  await tap('离开')
  expect(route()).not.toBe('createPurchas')
})

it('keeps the text over which it has closed a panel', async () => {
  const { press, fill, tap, router, settle } = await openFrom('helpCenter', 'createPurchas', { as: 'company' })
  // Reads the text area of the open dialog, and throws when there is none, so it also proves that
  // the panel has opened again.
  const typed = () => document.querySelector<HTMLTextAreaElement>('.van-dialog textarea')!.value
  await fill('产品名称', '导柱')
  await tap('产品描述')
  await fill('请输入产品描述', '导柱，表面淬火')
  for (const goBack of [press, () => router.back()]) {
    await goBack()
    await settle()
    await tap('产品描述')
    expect(typed()).toBe('导柱，表面淬火')
  }
  // Cancelling drops the draft, unlike going back, which keeps it.
  await tap('取消')
  await tap('产品描述')
  expect(typed()).toBe('')
})

it('closes all layers in the order of their table, and holds on to those that wait', async () => {
  const { app, phone, text } = await openFrom('helpCenter', 'pInfo')
  const closed: string[] = []
  const raised = new Map(
    layerOrder.toReversed().map(flag => {
      const lower = app.layers.raise(flag, () => (closed.push(flag), lower()))
      return [flag, lower]
    }),
  )
  for (const flag of layerOrder) {
    phone.pressBack()
    // A layer outside heldLayers is closed by the press itself, and its callback has noted the
    // flag.
    if (!(flag in heldLayers)) continue
    // A held layer must survive the press. The test then notes and lowers it by hand; otherwise it
    // would stay on top and the next press would never reach the layer after it.
    expect(closed).not.toContain(flag)
    if (heldLayers[flag]) await vi.waitFor(() => expect(text()).toContain(heldLayers[flag]))
    closed.push(flag)
    raised.get(flag)!()
  }
  expect(closed).toEqual(layerOrder)
})

it('waits for the loading mask, which takes the keyboard too', async () => {
  const { app, press, until } = await openFrom('helpCenter', 'pInfo')
  const page = document.querySelector('#app')!
  app.maskShow()
  // The page doesn't become inert at once when the mask is asked for, hence the wait; after
  // maskHide the attribute is expected to be gone immediately.
  await until(() => page.hasAttribute('inert'))
  expect(await press()).toBe('pInfo')
  app.maskHide()
  expect(page.hasAttribute('inert')).toBe(false)
  expect(await press()).toBe('my')
})

// Each row names the route, the stored keys and the route after one press. Where the first and
// last are equal, the press is expected to lead nowhere; FormChain leads to helpCenter, the screen
// from which the case started.
it.each<[RouteName, Record<string, string | number>, RouteName]>([
  ['messageChat', {}, 'helpCenter'],
  ['createAutoSend', {}, 'autoSendList'],
  ['resumesDetail', {}, 'resumesList'],
  ['createPurchas', { createPurchasForm: 'purchasList' }, 'purchasList'],
  ['createPurchas', { createPurchasForm: 'FormChain' }, 'helpCenter'],
  ['createProject', { createProjectForm: 'FormChain' }, 'helpCenter'],
  ['createProject', { createProjectForm: 'FormProjectList' }, 'projectList'],
  ['resumesList', {}, 'userCenter'],
  ['mallCenterOneMain', {}, 'mallCenterOneMain'],
  ['wxPay', {}, 'wxPay'],
])('leads back from %s with %o to %s', async (route, keys, target) => {
  // Lists ask for the account that nobody has signed in to.
  expectError('refused')
  const { press } = await openFrom('helpCenter', route, { keys })
  expect(await press()).toBe(target)
})

it.each<[RouteName, keyof StorageKeys | '', keyof ScreenCallbacks, unknown[]]>([
  ['editInfo', '', 'isSaveData', [2]],
  ['mallCenterOneLocation', 'mallLocationBackPage', 'defauleAction', []],
  ['messageList', 'messageListBackPage', 'defaultPage', []],
])('leaves the way back on %s to the screen', async (route, key, callback, args) => {
  const { app, press } = await openFrom('helpCenter', route)
  const called = vi.fn()
  app.screen.value!.callbacks[callback] = called
  // An empty key marks a screen whose callback is called without a flag in storage.
  if (key) app.storage.set(key, 1)
  expect(await press()).toBe(route)
  expect(called).toHaveBeenCalledExactlyOnceWith(...args)
})

it('puts the cart back before it leaves the order of a cart, and stays when that fails', async () => {
  const { app, platform, press, sentTo, text } = await openFrom('shopCar', 'platformOrder', {
    keys: { platformOrderCarOrderNo: 'G7' },
    // Without a count of times this failure lasts, so the cart's own query fails throughout the
    // test.
    seed: (_, { delays }) => void delays.push({ path: '/yUsr1010/queryUsrShoppingcar', status: 500 }),
  })
  const path = '/yUsr1010/UpdateUsrShoppingcar'
  // Two answers, each used once: status 500 keeps the user on the order, while code 0 lets him go
  // back to the cart. With the cart's own repeat that makes the three requests counted below.
  platform.delays.push({ path, status: 500, times: 1 }, { path, answer: { code: 0 }, times: 1 })
  expect(await press()).toBe('platformOrder')
  expect(text()).toContain('操作失败')
  expect(await press()).toBe('shopCar')
  // The cart asks once more for what was refused.
  expect(sentTo(path)).toEqual(Array(3).fill({ orderNo: 'G7' }))
  expect(app.layers.top()).toBeUndefined()
})

it('leaves the app on a second press within a second', async () => {
  const { phone } = await openApp('controlCenter', { as: 'buyer' })
  // Faked after the app has opened, so its start runs on real timers.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  phone.log.length = 0
  phone.pressBack()
  // 1100 ms is past the second, so the next press counts as a first one and shows the toast again.
  // The press 900 ms after that is within it and quits.
  vi.advanceTimersByTime(1100)
  phone.pressBack()
  vi.advanceTimersByTime(900)
  expect(phone.log).toEqual(['toast: 再按一次退出应用', 'toast: 再按一次退出应用'])
  phone.pressBack()
  expect(phone.log.at(-1)).toBe('quit')
})

it('does nothing on the my tab while nobody is signed in', async () => {
  const { phone } = await openApp('my')
  phone.log.length = 0
  phone.pressBack()
  // An empty log means that not even the toast about pressing again appears.
  expect(phone.log).toEqual([])
})

it('takes a toast away without ending the press; a screen that goes back leaves it standing', async () => {
  const { app, press, settle, route } = await openFrom('helpCenter', 'messageChat')
  app.$toast.show('保存成功')
  app.backPage()
  await settle()
  expect(route()).toBe('helpCenter')
  // The app's own backPage leaves the toast standing, so a message such as '保存成功' can still be
  // read on the next screen.
  expect(app.$toast.text.value).toBe('保存成功')

  await app.push('messageChat')
  expect(await press()).toBe('helpCenter')
  // One press did both: it removed the toast and went back.
  expect(app.$toast.text.value).toBe('')
})

it('waits until the start is over, and opens only the way back from an agreement during consent', async () => {
  const { app, press } = await openFrom('helpCenter', 'serviceAgreement', { keys: { appRulesMeasures: 1 } })
  // While appInit is 1 the press is ignored, even on the agreement.
  app.storage.set('appInit', 1)
  expect(await press()).toBe('serviceAgreement')
  app.storage.set('appInit', 0)
  app.storage.set('isShowAppRulesMeasuresLink', 1)
  expect(await press()).toBe('helpCenter')
  await app.push('messageChat')
  // messageChat leads back to helpCenter in the table above; here it must stay, since consent is
  // still open.
  expect(await press()).toBe('messageChat')
})

it('lowers the flag of a layer when its screen is left, also on a screen that stays alive', async () => {
  const screen = await openApp('helpCenter')
  const open = ref(false)
  const page = defineComponent(() => {
    // A close that only asks leaves the layer open.
    useLayer('pageAll', open, () => {})
    return () => h('div', '分页')
  })
  await screen.putScreen('myOrderList', page)
  await screen.app.push('myOrderList')
  await screen.settle()
  // The ref stays true from here on. As the close callback is empty, the lowered flag can come
  // from leaving the screen alone, and the flag rises again on return because the layer was never
  // closed.
  open.value = true
  expect(screen.app.storage.get('pageAll')).toBe('1')
  await screen.app.push('helpCenter')
  await screen.settle()
  expect(screen.app.storage.get('pageAll')).toBe('0')
  expect(screen.app.layers.top()).toBeUndefined()
  screen.app.back()
  await screen.until(() => screen.route() === 'myOrderList')
  await screen.settle()
  expect(screen.app.storage.get('pageAll')).toBe('1')
})

it('brings the next screen in as a new one after a press that led nowhere', async () => {
  const { app, press } = await openFrom('helpCenter', 'my', { as: 'buyer' })
  // This press leads nowhere, and must not leave a closing motion behind for the push that
  // follows.
  expect(await press()).toBe('my')
  await app.push('userHelp')
  expect(app.motion.value).toBe('opening')
  expect(await press()).toBe('my')
  expect(app.motion.value).toBe('closing')
})
