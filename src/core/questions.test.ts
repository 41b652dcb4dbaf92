/*
 * Drives the question boxes of the running app: a test asks through a service, reads what stands
 * on screen, taps a button or presses back, and then awaits the promise it was given. That promise
 * is kept aside until then, since awaiting it earlier would block the test before its own tap. The
 * cases cover two questions that meet, a change of screen, markup, and the checks on a typed text.
 */
import { expect, it } from 'vitest'
import { openApp } from '../../tests/openApp'

async function openScreen() {
  const screen = await openApp('serviceAgreement', { keys: { appRulesMeasures: 1 } })
  /** The boxes on screen; the UI kit hides a closed one. */
  const shown = () =>
    [...document.querySelectorAll<HTMLElement>('.van-dialog')]
      .filter(box => box.style.display !== 'none')
      .map(box => box.textContent)
  return { ...screen, shown }
}

it('shows one alert at a time, and answers with the button tapped', async () => {
  const { app, shown, tap, settle } = await openScreen()
  expect(await app.zarnAlertShow({ content: '' })).toBeUndefined()
  for (const [button, answer] of [
    ['确定', true],
    ['取消', false],
  ] as const) {
    const asked = app.zarnAlertShow({ content: '<div>确定要删除订单吗?</div>' })
    // The first call opens its box before it first waits, so this one already finds the box open
    // and ends with undefined instead of queueing.
    expect(await app.zarnAlertShow({ content: '第二个' })).toBeUndefined()
    await settle()
    expect(shown()).toEqual(['提示确定要删除订单吗?取消确定'])
    expect(app.storage.is('zarnAlert')).toBe(true)
    await tap(button)
    expect(await asked).toBe(answer)
    expect([shown(), app.storage.get('zarnAlert')]).toEqual([[], '0'])
  }
})

it('answers each of two confirms, unless the second takes the place of the first', async () => {
  const { app, shown, tap, settle } = await openScreen()
  const both = app.ask('下架商品？').then(async first => [first, await app.ask('删除商品？')])
  await settle()
  await tap('确定')
  expect(shown()).toEqual(['提示删除商品？取消确定'])
  await tap('确定')
  expect(await both).toEqual([true, true])

  const replaced = app.ask('下架商品？')
  // Unlike an alert, a confirm does not yield to an open box: its ask settles the earlier question
  // with undefined, then opens.
  const second = app.ask('删除商品？', { confirmButton: '删除' })
  expect(await replaced).toBeUndefined()
  await tap('删除')
  expect(await second).toBe(true)
})

// Without outlasts, a watcher on the shown screen ends the question once its asker is gone; with
// it, ask returns before that watcher is set, so the box stays and its answer counts.
it.each([false, true])('leaves a question with the screen that asked unless it outlasts that: %j', async outlasts => {
  const { app, shown, tap, settle } = await openScreen()
  const asked = app.zarnAlertShow({ content: '打开应用权限界面？', outlasts })
  await app.push('helpCenter')
  await settle()
  expect(shown()).toHaveLength(outlasts ? 1 : 0)
  if (outlasts) await tap('确定')
  expect(await asked).toBe(outlasts || undefined)
})

it('takes the back key for the left button', async () => {
  const { app, phone, shown, settle } = await openScreen()
  const buttons = { cancelsButton: '取消支付', confirmButton: '已完成支付' }
  const asked = app.zarnAlertShow({ content: '请确认支付是否已完成', title: '支付确认', ...buttons })
  await settle()
  expect(shown()).toEqual(['支付确认请确认支付是否已完成取消支付已完成支付'])
  phone.pressBack()
  expect(await asked).toBe(false)
})

it('shows markup of others as text, and runs nothing of it', async () => {
  const hostile = '<img src=x onerror="alert(1)"><b>公司</b>'
  const { app, settle } = await openScreen()
  void app.ask(`切换到${hostile}？`)
  void app.zarnHintShow({ content: `${hostile}<script>alert(1)</script>` })
  await settle()
  // Relies on the confirm box standing before the hint box in the document. ask escapes its text,
  // while zarnHintShow takes markup, so the hint is checked for what its HTML still holds.
  const [confirm, hint] = [...document.querySelectorAll('.van-dialog .safe-html')]
  expect(confirm!.textContent).toBe(`切换到${hostile}？`)
  expect(confirm!.querySelector('img, b')).toBeNull()
  expect(hint!.innerHTML).not.toMatch(/onerror|script/)
})

it('goes on once a hint is closed', async () => {
  const { app, shown, tap, settle } = await openScreen()
  const told = app.tell('第一条').then(() => app.zarnHintShow({ content: '第三条', title: '说明' }))
  // Dropped at once, as the first hint is still open; the third is asked only after that one
  // closes.
  void app.tell('第二条')
  await settle()
  expect(shown()).toEqual(['提示第一条确定'])
  await tap('确定')
  expect(shown()).toEqual(['说明第三条确定'])
  await tap('确定')
  await told
  expect(shown()).toEqual([])
})

it.each(['inputShowAction', 'textareaShowAction'] as const)('asks for a text by %s', async show => {
  const { app, phone, shown, text, tap, fill, settle, until } = await openScreen()
  const ask = async (more = {}) => {
    const asked = app[show]({ title: '快递单号', value: '', maxLength: 7, ...more })
    await settle()
    // Wrapped in an object because an async function waits for a promise it returns, and this one
    // settles only after the taps below.
    return { asked }
  }

  const { asked } = await ask()
  await until(() => document.activeElement?.matches('input, textarea'))
  expect(text()).toContain('0/7')
  await tap('确定')
  expect(text()).toContain('请输入内容')
  // Exactly seven characters, the given maxLength: the limit is reported, but the text can still
  // be confirmed.
  await fill('请输入', 'SF10086')
  expect(text()).toContain('7/7')
  expect(text()).toContain('最多可输入7个字符')
  await tap('确定')
  expect(await asked).toBe('SF10086')

  const empty = await ask({ isNull: false })
  await tap('确定')
  expect(await empty.asked).toBe('')

  // The back key answers with what left.keep returns, 取消 with nothing; both must reach the asker
  // as undefined, unlike the empty text above.
  const closed = await ask({ value: 'SF1' })
  phone.pressBack()
  expect(await closed.asked).toBeUndefined()
  const cancelled = await ask({ value: 'SF1' })
  await tap('取消')
  expect(await cancelled.asked).toBeUndefined()
  expect(shown()).toEqual([])
})
