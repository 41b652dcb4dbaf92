/*
 * Opens the app on one screen and drives its dialogs as a user would: tapping labels, filling a
 * field, pressing the back key. Boxes are opened through the app's own functions, and `settle` is
 * awaited before the page is read. Where an answer matters, spies stand in for the screen's
 * callbacks. Buttons are named by their Chinese labels, so a changed label breaks these tests.
 */
import { expect, it, vi } from 'vitest'
import { openApp } from '../../tests/openApp'
import { escapeHtml } from '@/ui/escapeHtml'
import type { AlertFunName } from './alertActions'
import type { ScreenCallbacks } from './callbacks'

async function openScreen(callbacks: Partial<ScreenCallbacks> = {}) {
  const screen = await openApp('serviceAgreement', { keys: { appRulesMeasures: 1 } })
  // Merging after the screen is open is early enough, because `callScreen` looks a callback up
  // only at the moment of the call.
  Object.assign(screen.app.screen.value!.callbacks, callbacks)
  /** The boxes on screen; the UI kit hides a closed one. */
  const shown = () =>
    [...document.querySelectorAll<HTMLElement>('.van-dialog')]
      .filter(box => box.style.display !== 'none')
      .map(box => box.textContent)
  return { ...screen, shown, callbacks: screen.app.screen.value!.callbacks }
}

it('shows an alert with its usual texts, one at a time, and closes it on either button', async () => {
  const { app, shown, tap, settle } = await openScreen()
  // A request without content opens nothing, so the stored flag stays unset too.
  app.zarnAlertShow({ content: '' })
  expect(app.storage.is('zarnAlert')).toBe(false)

  app.zarnAlertShow({ content: '<div>确定要删除订单吗?</div>' })
  // Dropped, not queued: it doesn't appear after the first one closes either.
  app.zarnAlertShow({ content: '第二个' })
  await settle()
  // Title, content and both labels run together in `textContent`. The request gave only the
  // content, so the other three are the defaults.
  expect(shown()).toEqual(['提示确定要删除订单吗?取消确定'])
  expect(app.storage.is('zarnAlert')).toBe(true)

  await tap('取消')
  expect(shown()).toEqual([])
  // Closing writes '0' to the key instead of removing it.
  expect(app.storage.get('zarnAlert')).toBe('0')
})

// A row holds the alert's action, the screen callback it must reach, and the exact arguments; an
// empty list demands a call without any.
it.each<[AlertFunName, keyof ScreenCallbacks, unknown[]]>([
  ['myOrderListDelete', 'updateOrderNo', []],
  ['pFinanceAttestationLinkOtherPage2', 'linkOtherPage', [2]],
  ['chainIndexSwitchCompany', 'confrimResult', ['chainIndexSwitchCompany']],
  ['pAndSMainPageTwoIsEdit', 'confrimResult', []],
  ['eFinanceAttestationSubmitData', 'submitData', []],
])('runs %s on the screen while the alert is still open', async (confirmFun, callback, args) => {
  // Returns the stored flag as it is during the call. The `true` expected below thus proves the
  // order: action first, closing after it.
  const called = vi.fn(() => app.storage.is('zarnAlert'))
  const { app, tap, settle } = await openScreen({ [callback]: called })
  app.zarnAlertShow({ content: '继续？', confirmFun })
  await settle()
  await tap('确定')
  expect(called).toHaveBeenCalledExactlyOnceWith(...args)
  expect(called).toHaveReturnedWith(true)
  expect(app.alertBox.isOpen).toBe(false)
})

it('closes the alert before the card of a friend is sent, and also when its action cannot run', async () => {
  // Records whether the box is open during the call. This action expects false, the reverse of the
  // table above.
  const setContent = vi.fn(() => app.alertBox.isOpen)
  const { app, tap, settle } = await openScreen({ setContent })
  app.zarnAlertShow({ content: '发送名片？', confirmFun: 'recommendMyFriendListConfirm' })
  await settle()
  await tap('确定')
  expect(setContent).toHaveReturnedWith(false)

  // The screen has no callback of its own for this one. Whether the action is skipped or throws,
  // the `finally` in `confirm` must close the box.
  app.zarnAlertShow({ content: '删除？', confirmFun: 'recruitListDelete' })
  await settle()
  await tap('确定')
  expect(app.alertBox.isOpen).toBe(false)
})

it('takes the back key for the cancel button of an alert', async () => {
  const payResult = vi.fn()
  const { app, phone, shown, settle } = await openScreen({ payResult })
  app.zarnAlertShow({
    content: '请确认支付是否已完成',
    title: '支付确认',
    cancelsButton: '取消支付',
    confirmButton: '已完成支付',
    confirmFun: 'wxPayDone',
    cancelFun: 'wxPayCancels',
  })
  await settle()
  expect(shown()).toEqual(['支付确认请确认支付是否已完成取消支付已完成支付'])
  // The alert hands its `cancel` to the overlay, so the key runs `cancelFun` just as the button
  // would. All of it happens synchronously, hence no `settle` before the checks.
  phone.pressBack()
  expect(payResult).toHaveBeenCalledExactlyOnceWith('cancels')
  expect(app.alertBox.isOpen).toBe(false)
})

it('shows markup of others as text, and runs nothing of it', async () => {
  const hostile = '<img src=x onerror="alert(1)"><b>公司</b>'
  const { app, settle } = await openScreen()
  // The confirm gets escaped text, whose tags must appear as characters. The hint below gets raw
  // markup, from which the box itself has to drop the handler and the script.
  app.confirmShowAction({ content: `<div>切换到${escapeHtml(hostile)}？</div>` })
  app.zarnHintShow({ content: `${hostile}<script>alert(1)</script>` })
  await settle()
  // Relies on the confirm box standing before the hint box in the document.
  const [confirm, hint] = [...document.querySelectorAll('.van-dialog .safe-html')]
  expect(confirm!.textContent).toBe(`切换到${hostile}？`)
  expect(confirm!.querySelector('img, b')).toBeNull()
  // This pattern wouldn't do for the confirm, whose escaped text still contains the word
  // `onerror`.
  expect(hint!.innerHTML).not.toMatch(/onerror|script/)
})

it('closes a hint on a tap, then shows the next', async () => {
  const { app, shown, tap, settle } = await openScreen()
  app.zarnHintShow({ content: '第一条' })
  app.zarnHintShow({ content: '第二条' })
  await settle()
  expect(shown()).toEqual(['提示第一条'])
  // A hint has no buttons, so the tap goes to its text.
  await tap('第一条')
  expect(shown()).toEqual([])
  app.zarnHintShow({ content: '第三条', title: '说明' })
  await settle()
  expect(shown()).toEqual(['说明第三条'])
})

it('answers a confirm with its name, and a cancel only where the screen wants to know', async () => {
  const confirmConfirmAction = vi.fn()
  const confirmCancelsAction = vi.fn()
  const { app, tap, settle } = await openScreen({ confirmConfirmAction, confirmCancelsAction })
  // The action name stays the same throughout; only `isCancels` and the tapped button vary.
  const ask = async (isCancels: boolean, answer: string) => {
    app.confirmShowAction({ content: '下架商品？', actionName: 'offShelf', isCancels })
    await settle()
    await tap(answer)
  }
  await ask(false, '确定')
  expect(confirmConfirmAction).toHaveBeenCalledExactlyOnceWith('offShelf')
  await ask(false, '取消')
  expect(confirmCancelsAction).not.toHaveBeenCalled()
  await ask(true, '取消')
  expect(confirmCancelsAction).toHaveBeenCalledExactlyOnceWith('offShelf')
})

// Both boxes come from one factory, so names are built from `kind`: 'input' gives
// `inputShowAction` and `inputConfirmAction`.
it.each(['input', 'textarea'] as const)('asks for a text by the %s dialog', async kind => {
  const confirmed = vi.fn()
  const cancelled = vi.fn()
  const screen = await openScreen({ [`${kind}ConfirmAction`]: confirmed, [`${kind}CancelsAction`]: cancelled })
  const { app, text, tap, fill, settle } = screen
  const ask = async (more = {}) => {
    app[`${kind}ShowAction`]({ title: '快递单号', value: '', maxLength: 7, ...more })
    await settle()
  }

  await ask()
  expect(text()).toContain('0/7')
  // Without `isNull: false` an empty text is refused and the box stays open, which is why the next
  // step can fill it without asking again.
  await tap('确定')
  expect(text()).toContain('请输入内容')
  expect(confirmed).not.toHaveBeenCalled()

  // 'SF10086' has exactly seven characters, so it reaches `maxLength`, brings up the notice, and
  // is still accepted.
  await fill('请输入', 'SF10086')
  expect(text()).toContain('7/7')
  expect(text()).toContain('最多可输入7个字符')
  await tap('确定')
  expect(confirmed).toHaveBeenCalledExactlyOnceWith({ value: 'SF10086' })

  await ask({ isNull: false, isCancels: true })
  await tap('确定')
  expect(confirmed).toHaveBeenLastCalledWith({ value: '' })

  await ask({ isCancels: true })
  // Even with `isCancels` the back key only closes a text box. The same request is then opened
  // again to show that the button does report.
  screen.phone.pressBack()
  expect(cancelled).not.toHaveBeenCalled()
  await ask({ isCancels: true })
  await tap('取消')
  expect(cancelled).toHaveBeenCalledOnce()
  expect(screen.shown()).toEqual([])
})
