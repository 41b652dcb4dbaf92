/*
 * Checks how the app treats double, impatient, overlapping and sliding touches, and how its ways
 * back behave under repeated presses. Where timing decides, touches are sent through the devtools
 * with a timestamp of their own, so a slow machine doesn't change the gap that the page sees. The
 * usual course is to reach a screen, let it settle, touch it and compare what is shown, requested
 * or in the history. The tests share one signed-in phone, so those that change its size, motion or
 * globals put them back.
 */
import type { Locator } from 'playwright-core'
import { expect, it, onTestFinished } from 'vitest'
import { askApp } from './askApp'
import { reach, tap } from './phone.mjs'
import { useSignedIn } from './useSignedIn'

const phone = useSignedIn()

interface Spot {
  x: number
  y: number
}

/** Touches a spot at a time in seconds, which counts however busy the machine is; ends once that has come. */
async function touchAt({ x, y }: Spot, timestamp: number) {
  const devtools = await phone.context.newCDPSession(phone.page)
  await devtools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }], timestamp })
  // The finger lifts 20 ms after it came down, short enough for a tap. An empty list of points
  // means that no finger is left.
  await devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp: timestamp + 0.02 })
  // A time already past gives a negative rest, which becomes no wait at all.
  await phone.page.waitForTimeout(Math.max(0, 1000 * timestamp - Date.now()))
}

/** The second tap counts as quick however long a busy machine takes for what comes up in between. */
async function doubleTap(x: number, y: number, risen: Locator, gap = 150) {
  const start = Date.now()
  await touchAt({ x, y }, start / 1000)
  await risen.waitFor()
  // Counted from the first tap, not from when `risen` came: if that took 400 ms, the second touch
  // still says 150 ms.
  await touchAt({ x, y }, (start + gap) / 1000)
}

/** Where the last tap was, what comes up late takes none before. */
const noticed = 700

/** Puts a question, and tells where its button is. */
async function ask(): Promise<Spot> {
  const { page } = phone
  await reach(page, 'usrAddress', '.address')
  // `void` leaves the answer unawaited, since the question stays open for the caller to tap.
  await askApp(page, app => void app.tell('第一条'))
  const confirm = page.getByRole('button', { name: '确定' }).last()
  await confirm.waitFor()
  await page.waitForTimeout(noticed)
  const { x, y, width, height } = (await confirm.boundingBox())!
  return { x: x + width / 2, y: y + height / 2 }
}

// The numbers are the delay of the answer and the gap between the taps. In the second case the new
// question comes after 600 ms and is tapped at 1000, some 400 ms after it rose.
it.each([
  ['the second half of a double tap', 0, 150],
  ['an impatient tap', 600, 1000],
])('takes %s for nothing that came up under it', async (_, answer, gap) => {
  const { page } = phone
  const spot = await ask()
  // The first tap answers; what it leads to stands at the same place at once.
  await askApp(page, app => addEventListener('answered', () => void app.tell('第二条'), { once: true }))
  await page.evaluate(answer => {
    // Stands for a server: the first click sends `answered` after the delay, and the listener set
    // before then puts the second question.
    addEventListener('click', () => setTimeout(() => dispatchEvent(new Event('answered')), answer), { once: true })
  }, answer)
  await doubleTap(spot.x, spot.y, page.getByText('第二条'), gap)
  await page.waitForTimeout(noticed)
  expect(await page.getByText('第二条').isVisible()).toBe(true)
  // The same spot must work again once the pause is over; otherwise a dialog that ignores touches
  // altogether would pass.
  await page.touchscreen.tap(spot.x, spot.y)
  await page.getByText('第二条').waitFor({ state: 'hidden' })
})

/** Touches one spot every 200 ms, as an impatient finger does, until it is content or has done so often enough. */
async function drum(x: number, y: number, times: number, isContent = () => false) {
  const { page } = phone
  const start = Date.now()
  // Eight times means touches planned for 0, 200 and so on up to 1400 ms. `isContent` is asked
  // before a touch, so none follows once it is true.
  for (let after = 0; after < 200 * times && !isContent(); after += 200) {
    // A late round doesn't wait, and its touch still carries the planned time, so the rhythm stays
    // even for the page.
    await page.waitForTimeout(Math.max(0, start + after - Date.now()))
    await touchAt({ x, y }, (start + after) / 1000)
  }
  await page.waitForTimeout(500)
}

it('stores one parcel however often its button is tapped at a time', async () => {
  const { page } = phone
  await askApp(page, app => app.open('depositPoint', { ShopPointNo: '702' }))
  const parcels = page.locator('.card:has-text("确认入库")')
  // The text of the second parcel must be that of the first after the drumming. If two had been
  // stored, the third would stand there.
  const next = await parcels.nth(1).innerText()
  await page.waitForTimeout(500)
  const { x, y, width, height } = (await parcels.first().getByRole('button').boundingBox())!
  await drum(x + width / 2, y + height / 2, 8)
  expect(await parcels.first().innerText()).toBe(next)
})

it('goes on back while its arrow is tapped again and again', async () => {
  const { page } = phone
  await reach(page, 'helpCenter', '.screen')
  for (const route of ['usrAddress', 'userHelp', 'notifyCenter'] as const) {
    await page.evaluate(`location.hash = '#/${route}'`)
    await page.waitForTimeout(500)
  }
  // True once both userHelp and notifyCenter are left, that is after at least two steps back. The
  // `$` keeps longer route names that begin with userHelp from matching.
  const hasGoneOn = () => !/notifyCenter|userHelp$/.test(page.url())
  await drum(24, 24, 25, hasGoneOn)
  expect(hasGoneOn()).toBe(true)
})

it('leads back with each tap of a finger that knows the way by heart', async () => {
  const { page } = phone
  for (const route of ['helpCenter', 'usrAddress', 'userHelp']) {
    await reach(page, route, '.screen')
    await page.waitForTimeout(500)
  }
  const start = Date.now()
  await touchAt({ x: 24, y: 24 }, start / 1000)
  await page.waitForURL('**/#/usrAddress')
  // A timer set within a frame's callback runs after that callback has ended, so `shown` also
  // includes the first frame of the new screen.
  await page.evaluate(() => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve))))
  const shown = Date.now() - start
  // At least 310 ms after the first tap, or twice the time that the screen took: with 400 ms until
  // it was shown, the second tap is stamped 800.
  await touchAt({ x: 24, y: 24 }, (start + Math.max(310, 2 * shown)) / 1000)
  await page.waitForURL('**/#/helpCenter', { timeout: 3000 })
})

it('leaves a field that came up under a double tap without the keyboard', async () => {
  const { page } = phone
  await askApp(page, app => {
    // Whatever is clicked first opens the goods list, so its search field rises where the second
    // touch lands.
    addEventListener('click', () => void app.push('shopGoodsList'), { once: true })
  })
  const field = page.getByPlaceholder('搜索')
  await doubleTap(200, 24, field)
  await page.waitForTimeout(400)
  expect(await field.evaluate(input => input === document.activeElement)).toBe(false)
})

it('chooses on one level of the classes for a double tap', async () => {
  const { page } = phone
  await reach(page, 'pCreateSupply', '.row')
  await tap(page.getByText('请选择所属行业'))
  const first = page.locator('.sheet').getByText('模具', { exact: true })
  await first.waitFor()
  await page.waitForTimeout(500)
  const { x, y } = (await first.boundingBox())!
  await doubleTap(x + 10, y + 10, page.getByText('注模制造'))
  // The path shows the class chosen on the first level and the prompt of the second. Had the
  // second tap counted, a choice would stand in place of that prompt.
  expect(await page.locator('.sheet nav').textContent()).toBe('模具请选择')
})

it.each([
  ['coursesDirectoryCreate', '.line', '添加章节', '个'],
  ['createGoods', '.spec-strip section', '添加', '组'],
])('takes out one part of %s for a double tap, not the next one that moves up', async (route, line, add, unit) => {
  const { page } = phone
  await reach(page, route, line)
  // The screen starts with one part, and two are added. From three, a double tap must leave two;
  // if it also hit the part that moved up, one would be left.
  for (const count of [2, 3]) {
    await tap(page.getByRole('button', { name: add, exact: true }))
    await page.getByLabel(`删除第${count}${unit}`).waitFor()
  }
  await page.waitForTimeout(500)
  const first = page.getByLabel(`删除第1${unit}`)
  await first.scrollIntoViewIfNeeded()
  const { x, y } = (await first.boundingBox())!
  await doubleTap(x + 20, y + 20, page.getByLabel(`删除第2${unit}`))
  expect(await page.locator(line).count()).toBe(2)
})

it.each([
  ['userHelp', '.add'],
  ['coursesCreate', '.card + .card .row:nth-child(2)'],
])('asks once for a file on %s when it is tapped twice', async (route, control) => {
  const { page } = phone
  await reach(page, route, control)
  await page.waitForTimeout(500)
  const choosers: unknown[] = []
  page.on('filechooser', chooser => choosers.push(chooser))
  const asks = page.locator(control)
  await asks.scrollIntoViewIfNeeded()
  const { x, y, width, height } = (await asks.boundingBox())!
  // Nothing rises here, so the control itself is what is waited for, and the second tap follows
  // without delay.
  await doubleTap(x + width / 2, y + height / 2, asks)
  await expect.poll(() => choosers.length).toBeGreaterThan(0)
  // Gives a second chooser the time to come; checking right after the first would miss it.
  await page.waitForTimeout(600)
  page.removeAllListeners('filechooser')
  expect(choosers).toHaveLength(1)
})

it.each(['chainFinanceList', 'chainCompanyClassList', 'accountCapital'])(
  'opens what stands on %s wherever it is touched',
  async route => {
    const { page } = phone
    await reach(page, route, '.cover')
    await page.waitForTimeout(500)
    const dead = await page
      .locator('.cover:visible')
      .first()
      .evaluate(cover => {
        // The cover is laid out against this ancestor, so this is the area that it is meant to
        // fill.
        const block = (cover as HTMLElement).offsetParent!
        const { left, top, width, height } = block.getBoundingClientRect()
        // The centres of a grid of 20 by 20 over the block: place 0 lies a fortieth in from the
        // left and top, place 21 one column and one row further.
        const places = Array.from(
          { length: 400 },
          (_, at) =>
            [left + ((at % 20) + 0.5) * (width / 20), top + (Math.floor(at / 20) + 0.5) * (height / 20)] as const,
        )
        const touched = places.map(place => document.elementFromPoint(...place)!)
        // Keeps the places where a touch meets the block but neither a button nor something inside
        // one. Their class names are returned so that a failure tells which part is in the way.
        return touched.filter(part => block.contains(part) && !part.closest('button')).map(part => part.className)
      })
    expect(dead).toEqual([])
  },
)

/** Lets parts move, as late as on an old phone; gives what ends that. */
async function slowDown(style: string) {
  const { page } = phone
  const slow = await page.addStyleTag({ content: style })
  // The phone runs with reduced motion, under which the slower style might show nothing, so motion
  // is allowed until the returned function is called.
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  return async () => {
    await page.emulateMedia({ reducedMotion: 'reduce' })
    await slow.evaluate(tag => (tag as Element).remove())
  }
}
const fadeSlowly = () =>
  slowDown('.van-overlay { animation-duration: 5s !important } .keypad, .keys { transition-duration: 5s !important }')

it('types a digit while the ground of a question still fades, but taps nothing on the page', async () => {
  const { page } = phone
  const spot = await ask()
  // Slowed before the answer is given, so the ground is still fading during the taps that follow.
  const hurry = await fadeSlowly()
  await page.touchscreen.tap(spot.x, spot.y)
  await page.waitForTimeout(400)
  // Where the back arrow is: if the touch got through the fading ground, the route would change.
  await page.touchscreen.tap(24, 24)
  await page.waitForTimeout(400)
  expect(page.url()).toContain('#/usrAddress')
  await askApp(page, app => app.verifyPayPassword(12))
  // The limit of 3 seconds is shorter than the fade of 5, so a keypad that can't be touched before
  // the fade ends fails here.
  await page.locator('.keys').getByRole('button', { name: '4' }).tap({ timeout: 3000 })
  await expect.poll(() => page.locator('.keypad').getByText('●').count()).toBe(1)
  await hurry()
  await page.evaluate('phoneStandIn.back()')
})

it('sends a message also while a notice comes in', async () => {
  const { page } = phone
  await reach(page, 'messageList', '.conversation')
  await page.getByText('周师傅').first().tap()
  const field = page.getByLabel('消息')
  for (const text of ['图纸收到', '明天开料']) {
    await field.fill(text)
    await page.waitForTimeout(500)
    // Shown right before the button is pressed, so the notice is coming in while the message is
    // sent. The emptied field tells that it went out.
    await askApp(page, app => app.phone.notifications.show('您有一条新消息', '', { title: '周师傅' }))
    await phone.press('发送')
    await expect.poll(() => field.inputValue()).toBe('')
  }
})

/** Taps a part, and once more while what it stands in goes, as late as on an old phone. */
async function tapImpatiently(part: Locator, left: string) {
  const { page } = phone
  // Holds the leaving part in place for a second before it moves, which leaves room for the second
  // tap.
  const hurry = await slowDown('.host, .sheet { transition-delay: 1s !important }')
  const { x, y } = (await part.boundingBox())!
  await page.touchscreen.tap(x + 20, y + 20)
  // Vue puts this class on a part while it leaves, so its presence shows that the first tap has
  // taken effect.
  const leaving = page.locator(`${left}[class*="-leave-active"]`).first()
  await leaving.waitFor()
  // 400 ms is still within the delay of one second, so the old part hasn't begun to move when it
  // is tapped again.
  await page.waitForTimeout(400)
  await page.touchscreen.tap(x + 20, y + 20)
  await leaving.waitFor({ state: 'hidden' })
  await hurry()
}

it('keeps a sheet for a finger that is ahead of it, and taps on its ground', async () => {
  const { page } = phone
  await reach(page, 'pCreateSupply', '.row')
  // Slowed before the sheet opens, so that its ground is still fading in when it is touched.
  const hurry = await fadeSlowly()
  await tap(page.getByText('请选择所属行业'))
  await page.locator('.van-overlay:visible').waitFor()
  await page.waitForTimeout(400)
  await page.touchscreen.tap(200, 100)
  await hurry()
  await page.waitForTimeout(500)
  expect(await page.locator('.sheet').getByText('模具', { exact: true }).isVisible()).toBe(true)
  // The same touch closes the sheet once the fade is over, which shows that the earlier one was
  // ignored for its time and not for its place.
  await page.touchscreen.tap(200, 100)
  await page.locator('.sheet').waitFor({ state: 'hidden' })
})

it('opens a screen once, however slowly the one before gives way to it', async () => {
  const { page } = phone
  await reach(page, 'messageList', '.conversation')
  const steps = await page.evaluate(() => history.length)
  await tapImpatiently(page.locator('.conversation').first(), '.host')
  // One more entry means one screen opened; a second tap that counted would add another.
  expect(await page.evaluate(() => history.length)).toBe(steps + 1)
})

it('puts goods into the cart once, however slowly their sheet closes', async () => {
  const { page } = phone
  await reach(page, 'mallCenterThreeMain', '.goods-card')
  await tap(page.getByRole('button', { name: 'BT40-ER32' }))
  await phone.press('加入购物车')
  await phone.press('ER25')
  const added: string[] = []
  page.on('request', request => request.url().endsWith('/addUserOrder') && added.push(request.url()))
  // The second tap meets the confirm button while its sheet is still closing, so a repeated order
  // would show as another request.
  await tapImpatiently(page.locator('.sheet').getByRole('button', { name: '确定' }), '.sheet')
  expect(added).toHaveLength(1)
})

// The first number delays the answer, the second keeps the page busy before it can paint. Both put
// some 900 ms between the tap and the moment when the question is seen.
it.each([
  ['a slow answer brings up', 900, 0],
  ['a slow phone shows late', 0, 900],
])('lets a question that %s be seen before it takes an impatient tap', async (_, answer, painting) => {
  const { page } = phone
  const spot = await ask()
  await page.touchscreen.tap(spot.x, spot.y)
  await page.waitForTimeout(700)
  // Not awaited yet, because it resolves only after the tap below; it then gives the time at which
  // the question could be painted.
  const asked = page.evaluate(
    ([answer, painting]) =>
      new Promise<number>(resolve => {
        function paint() {
          // Blocks the page inside a frame's callback, so nothing new is drawn until the time is
          // over.
          for (const start = Date.now(); Date.now() - start < painting!;);
          resolve(Date.now())
        }
        addEventListener('answered', () => requestAnimationFrame(paint), { once: true })
        addEventListener('click', () => setTimeout(() => dispatchEvent(new Event('answered')), answer), { once: true })
      }),
    [answer, painting],
  )
  await askApp(page, app => addEventListener('answered', () => void app.tell('第二条'), { once: true }))
  await page.touchscreen.tap(spot.x, spot.y)
  // Counted from the painting, not from the answer: on the slow phone the touch comes about 1350
  // ms after the answer, yet only 450 after something could be seen.
  const timestamp = (await asked) / 1000 + 0.45
  const risen = page.getByText('第二条')
  await risen.waitFor()
  await touchAt(spot, timestamp)
  await page.waitForTimeout(700)
  expect(await risen.isVisible()).toBe(true)
  await page.touchscreen.tap(spot.x, spot.y)
  await risen.waitFor({ state: 'hidden' })
})

it('keeps a question from a finger that was impatient beside the button that it had tapped', async () => {
  const { page } = phone
  const spot = await ask()
  await page.touchscreen.tap(spot.x, spot.y)
  await page.waitForTimeout(700)
  await askApp(page, app => {
    // Stays pending until the test sends `saved`, so the mask remains up for as long as the test
    // wants.
    const save = () => new Promise(resolve => addEventListener('saved', resolve, { once: true }))
    addEventListener('click', () => void app.withMask('', save).then(() => app.tell('第二条')), { once: true })
  })
  // 40 pixels beside the middle of the button, so the click that starts the saving and the later
  // touches aren't at quite the same spot.
  await page.touchscreen.tap(spot.x - 40, spot.y)
  await page.waitForTimeout(500)
  // This impatient tap falls on the mask while the saving is still going on.
  await page.touchscreen.tap(spot.x, spot.y)
  await page.waitForTimeout(500)
  await page.evaluate(() => dispatchEvent(new Event('saved')))
  // Taken right after the saving ended: the touch is stamped 200 ms later, when the question has
  // hardly come up.
  const timestamp = Date.now() / 1000 + 0.2
  const risen = page.getByText('第二条')
  await risen.waitFor()
  await touchAt(spot, timestamp)
  await page.waitForTimeout(700)
  expect(await risen.isVisible()).toBe(true)
  await page.touchscreen.tap(spot.x, spot.y)
  await risen.waitFor({ state: 'hidden' })
})

it('keeps what a slow answer has ticked when its impatient second tap comes right after', async () => {
  const { page } = phone
  await reach(page, 'transportMode', '[role=checkbox]')
  await page.waitForTimeout(500)
  const offer = page.getByRole('checkbox', { name: '商家配送' })
  const before = await offer.getAttribute('aria-checked')
  const { x, y } = (await offer.boundingBox())!
  // Asks the local platform to answer the change of the post mode 900 ms late.
  await page.evaluate(() => fetch('/local/late?path=/usrShop/updatePostMode&ms=900'))
  // Watching must begin before the tap. The promise gives the page's own time of the change, on
  // which the next touch is based.
  const changed = offer.evaluate(
    tick =>
      new Promise<number>(resolve =>
        new MutationObserver(() => resolve(Date.now())).observe(tick, { attributes: true }),
      ),
  )
  await page.touchscreen.tap(x + 20, y + 20)
  const timestamp = (await changed) / 1000 + 0.15
  await touchAt({ x: x + 20, y: y + 20 }, timestamp)
  await page.waitForTimeout(500)
  // A second tap that counted would have switched the box back to its state before.
  expect(await offer.getAttribute('aria-checked')).not.toBe(before)
})

it('leaves the keyboard to a reply whose button is tapped once more', async () => {
  const { page } = phone
  await askApp(page, app => app.open('commentReplyList', { EntityName: 'portalNews', Id: '902' }))
  const button = page.getByRole('button', { name: '回复', exact: true }).first()
  await button.tap()
  await page.waitForTimeout(700)
  await button.tap()
  // The second tap on the button must not take the focus away from the field that the first one
  // opened.
  expect(await page.getByLabel('评论内容').evaluate(field => field === document.activeElement)).toBe(true)
})

/** Slides a row aside at a time in seconds, from a spot at its right edge. */
async function swipeAt({ x, y }: Spot, timestamp: number) {
  const devtools = await phone.context.newCDPSession(phone.page)
  // Distances are given as pixels to the left of the start. With none given there are no points,
  // which is how the finger is lifted.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', after: number, ...left: number[]) =>
    devtools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: left.map(way => ({ x: x - way, y })),
      timestamp: timestamp + after / 1000,
    })
  await touch('touchStart', 0, 0)
  // Moves by 40, 80, 120 and 160 pixels at 12, 24, 36 and 48 ms; the finger lifts at 60, so this
  // is a quick flick.
  for (const step of [1, 2, 3, 4]) await touch('touchMove', 12 * step, 40 * step)
  await touch('touchEnd', 60)
}

it('takes the tap that follows a quick swipe at once', async () => {
  const { page } = phone
  await reach(page, 'usrAddress', '.slide')
  await page.waitForTimeout(500)
  const { x, y, width, height } = (await page.locator('.slide').first().boundingBox())!
  const spot = { x: x + width - 20, y: y + height / 2 }
  const start = Date.now() / 1000
  await swipeAt(spot, start)
  await page.waitForTimeout(250)
  // The swipe ended at 60 ms, so this tap comes 140 ms after it, as close as the second half of a
  // double tap. It still has to count, as it is the first tap.
  await touchAt(spot, start + 0.2)
  await page.getByText('你确定要删除吗').waitFor({ timeout: 3000 })
})

it('slides the next row aside right after one was deleted there', async () => {
  const { page } = phone
  await reach(page, 'myCollection', '.slide')
  await page.waitForTimeout(500)
  const rows = page.locator('.slide')
  const count = await rows.count()
  const { x, y, width, height } = (await rows.first().boundingBox())!
  const spot = { x: x + width - 20, y: y + height / 2 }
  await swipeAt(spot, Date.now() / 1000)
  await page.waitForTimeout(500)
  const deleted = Date.now() / 1000
  await touchAt(spot, deleted)
  await expect.poll(() => rows.count()).toBe(count - 1)
  // 310 ms after the tap that deleted, at the same spot, where the next row has moved up by then.
  await swipeAt(spot, deleted + 0.31)
  // The strip of buttons behind a row is inert while the row is closed, so one without that
  // attribute means that a row has slid open.
  await page.locator('.strip:not([inert])').waitFor({ timeout: 3000 })
})

it('keeps its screen when a finger goes across a list', async () => {
  const { page, context } = phone
  await reach(page, 'chainNewsList', '.news-row')
  await askApp(page, app => app.push('usrAddress'))
  await page.locator('.slide').first().waitFor()
  await page.waitForTimeout(500)
  // Going back first leaves a screen on which rows can be slid, and a way forward in the history,
  // before the finger crosses the list.
  await askApp(page, app => app.back())
  await page.waitForURL(/chainNewsList/)
  await page.waitForTimeout(500)
  const devtools = await context.newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...x: number[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: x.map(at => ({ x: at, y: 300 })) })
  await touch('touchStart', 300)
  // Goes from 300 to 80 in steps of 20, across more than half of a phone that is 390 wide.
  for (let x = 280; x > 60; x -= 20) await touch('touchMove', x)
  await touch('touchEnd')
  await page.waitForTimeout(800)
  expect(page.url()).toContain('chainNewsList')
})

it('leads back one screen when the back key is pressed twice at a time', async () => {
  const { page } = phone
  await reach(page, 'usrAddress', '.address')
  await askApp(page, app => app.push('helpCenter'))
  await page.waitForURL('**/#/helpCenter')
  // Both presses are made in one script, so the second comes before the page can have dealt with
  // the first.
  await page.evaluate('phoneStandIn.back(), phoneStandIn.back()')
  await page.waitForURL('**/#/usrAddress')
  // Leaves time for a second step back, which would show only after the first has arrived.
  await page.waitForTimeout(300)
  expect(page.url()).toContain('#/usrAddress')
})

it.each([
  ['a new', false],
  ['an old', true],
])('leads back in %s browser from a page of others in which links were followed', async (_, isOld) => {
  const { page } = phone
  if (isOld) {
    // Without this object the app has to find its way back as in a browser that lacks the
    // Navigation API. The reload afterwards brings it back.
    await page.evaluate(() => Reflect.deleteProperty(globalThis, 'navigation'))
    onTestFinished(() => page.reload().then(() => {}))
  }
  // The three pages link in a circle, so the last click ends at the address where the frame began,
  // although it has gone three steps further.
  const links: Record<string, string> = { '/': '/one', '/one': '/two', '/two': '/' }
  await page.route('https://others.example/**', (route, request) =>
    route.fulfill({ contentType: 'text/html', body: `<a href="${links[new URL(request.url()).pathname]}">more</a>` }),
  )
  await reach(page, 'usrAddress', '.address')
  await reach(page, 'helpCenter', '.screen')
  await askApp(page, app => app.openNewPageModel('https://others.example/'))
  for (const next of ['/one', '/two', '/']) await page.frameLocator('iframe').locator(`[href="${next}"]`).click()
  await phone.press('关闭')
  // Steps taken inside a frame also count in the history of the page. Closing must pass them, so
  // that one press here leads from helpCenter to usrAddress.
  await phone.press('返回')
  await page.waitForURL('**/#/usrAddress')
})

it('stays on a reloaded screen when the back key is pressed before it has come', async () => {
  const { page } = phone
  await reach(page, 'helpCenter', '.screen')
  await askApp(page, app => app.push('usrAddress'))
  await page.locator('.address').first().waitFor()
  const files = '**/orders-*.js'
  let come = () => {}
  const isPressed = new Promise<void>(resolve => (come = resolve))
  // Holds back the files of the screen until `come` is called, so the keys are pressed while it
  // can't be shown yet.
  await page.route(files, route => isPressed.then(() => route.continue()))
  onTestFinished(() => page.unroute(files))
  await page.evaluate(() => localStorage.removeItem('appInit'))
  await page.reload()
  // The key is removed before the reload, so this value shows that the new run has got as far as
  // listening for the presses.
  await page.waitForFunction(() => localStorage.getItem('appInit') === '0')
  await page.evaluate('phoneStandIn.back()')
  await page.waitForTimeout(200)
  await page.evaluate('phoneStandIn.back()')
  await page.waitForTimeout(200)
  come()
  await page.locator('.address').first().waitFor()
  // The two early presses must have been dropped: this one, with the screen in place, takes the
  // single step to helpCenter.
  await page.evaluate('phoneStandIn.back()')
  await page.waitForURL('**/#/helpCenter')
})

it('opens the hall from an address that was typed, not the screen beneath', async () => {
  const { page } = phone
  await reach(page, 'pAndSMain', 'h1[aria-label=首页]')
  await askApp(page, app => app.push('usrAddress'))
  await page.locator('.address').first().waitFor()
  // Sets the address directly, with usrAddress beneath. The tab pressed next must open pAndSMain
  // and not simply go a step back.
  await reach(page, 'pAndSOrderMy', 'h1[aria-label=我的]')
  await phone.press('首页')
  await page.waitForURL('**/#/pAndSMain')
})

it('moves a short talk out from under the red envelope of its post', async () => {
  const { page } = phone
  const size = page.viewportSize()!
  // A window of 1600 pixels is taller than the short talk, so any way to scroll comes from room
  // added for the envelope.
  await page.setViewportSize({ ...size, height: 1600 })
  onTestFinished(() => page.setViewportSize(size))
  await reach(page, 'circlesCenter', '.post-card')
  await page.getByText('遥控器外壳模').first().tap()
  const envelope = page.locator('.envelopes button')
  await envelope.waitFor()
  await page.getByText('陈志远').waitFor()
  const way = await page
    .locator('.screen:has(> .envelopes) > main')
    .evaluate(({ scrollHeight, clientHeight }) => scrollHeight - clientHeight)
  // The content must scroll by more than the envelope's height, or its end would stay covered.
  expect(way).toBeGreaterThan((await envelope.boundingBox())!.height)
})

it.each([
  ['notifyCenter', '[role=switch]'],
  ['innovateRecordDetail/869/', '.link'],
])('takes touches a little beside the small controls of %s', async (route, control) => {
  const { page } = phone
  await reach(page, route, control)
  await page.waitForTimeout(500)
  const isTouched = await page
    .locator(control)
    .first()
    .evaluate(part => {
      const { x, y, width, height } = part.getBoundingClientRect()
      // Asks what is touched 20 pixels above and below the middle of the control; both places must
      // still belong to it.
      return [-20, 20].map(away => part.contains(document.elementFromPoint(x + width / 2, y + height / 2 + away)))
    })
  expect(isTouched).toEqual([true, true])
})

it('names the kinds of files for a lesson on one line of a narrow phone', async () => {
  const { page } = phone
  const usual = page.viewportSize()!
  onTestFinished(() => page.setViewportSize(usual))
  await page.setViewportSize({ ...usual, width: 360 })
  await reach(page, 'coursesCreate', '.endings')
  // The matches come in the order of the page. The second is a row whose prompt serves as the
  // measure: equal heights mean that the longer prompt hasn't wrapped.
  const [lesson, sample] = await page
    .locator('.endings .prompt, .row:has-text("试看课程") .prompt')
    .evaluateAll(prompts => prompts.map(prompt => prompt.getClientRects()[0]!.height))
  expect(lesson).toBe(sample)
})

it('keeps a box with its buttons above a keyboard that lies over the page', async () => {
  const { page } = phone
  const seen = 260
  await page.evaluate(height => {
    const area = Object.assign(new EventTarget(), { scale: 1, offsetTop: 0, height })
    Object.defineProperty(window, 'visualViewport', { value: area, configurable: true })
  }, seen)
  onTestFinished(() => page.reload().then(() => {}))
  await askApp(page, app => void app.textareaShowAction({ title: '备注', value: '', maxLength: 200 }))
  const box = page.getByRole('dialog', { name: '备注' })
  await box.getByRole('textbox').waitFor()
  const [title, button] = await Promise.all(
    [box.getByText('备注', { exact: true }), box.getByRole('button', { name: '确定' })].map(part => part.boundingBox()),
  )
  expect(title!.y).toBeGreaterThanOrEqual(0)
  // The lower edge of the button must lie within those 260 pixels, and the title above must not
  // leave the top.
  expect(button!.y + button!.height).toBeLessThanOrEqual(seen)
})

it('takes both digits from two thumbs whose touches overlap', async () => {
  const { page, context } = phone
  await reach(page, 'helpCenter', '.screen')
  await askApp(page, app => app.verifyPayPassword(12))
  const keys = page.locator('.keys').getByRole('button', { name: /[24]/ })
  await keys.last().waitFor()
  await page.waitForTimeout(700)
  // The ids tell the two fingers apart, so the second touch isn't taken for a move of the first.
  const [first, second] = await keys.evaluateAll(keys =>
    keys.map((key, id) => ({ x: key.getBoundingClientRect().x + 20, y: key.getBoundingClientRect().y + 20, id })),
  )
  const devtools = await context.newCDPSession(page)
  await devtools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [first!] })
  // Lists both points, since the first finger is still down when the second one lands; the empty
  // list below lifts both.
  await devtools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [first!, second!] })
  await devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await expect.poll(() => page.locator('.keypad').getByText('●').count()).toBe(2)
  await page.evaluate('phoneStandIn.back()')
})

it('types nothing where the keys for a password are scrolled on a turned phone', async () => {
  const { page, context } = phone
  const usual = page.viewportSize()!
  onTestFinished(() => page.setViewportSize(usual))
  await page.setViewportSize({ width: 740, height: 330 })
  await reach(page, 'helpCenter', '.screen')
  await askApp(page, app => app.verifyPayPassword(12))
  const keypad = page.locator('.keypad')
  await keypad.getByRole('button', { name: '4' }).waitFor()
  await page.waitForTimeout(700)
  const devtools = await context.newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...y: number[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: y.map(at => ({ x: 100, y: at })) })
  await touch('touchStart', 300)
  // Drags from 300 up to 120 over the keys, on a window just 330 high, so the keypad has to
  // scroll.
  for (let y = 280; y > 100; y -= 20) await touch('touchMove', y)
  await touch('touchEnd')
  await expect.poll(() => keypad.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(50)
  // The finger came down on the keys, but a touch that turned into scrolling must leave no digit
  // behind.
  expect(await keypad.getByText('●').count()).toBe(0)
  await page.evaluate('phoneStandIn.back()')
})
