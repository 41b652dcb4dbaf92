/*
 * Checks that screens come back at the scroll position where they were left, and that fields and
 * long texts stay visible and usable. Positions are measured on screen before leaving and compared
 * after the return, with polling where the screen may still be settling. The tests share one
 * signed-in page, and some begin on the screen where the one before ended.
 */
import { expect, it, onTestFinished } from 'vitest'
import { reach, tap } from './phone.mjs'
import { useSignedIn } from './useSignedIn'

const phone = useSignedIn()
const { press } = phone
/**
 * Measures the first card against the window rather than its list, so the number changes as soon
 * as something scrolls.
 */
const inList = () => phone.page.evaluate<number>(`document.querySelector('.goods-card').getBoundingClientRect().top`)

it('leads from a mall to the cart, to the checkout and back to the same goods', async () => {
  const { page } = phone
  await reach(page, 'mallCenterThreeMain', '.goods-card')

  await page.getByRole('button', { name: 'BT40-ER32' }).scrollIntoViewIfNeeded()
  // Has to be measured after the scrolling and before the tap: this is the position that the way
  // back must restore.
  const place = await inList()
  await tap(page.getByRole('button', { name: 'BT40-ER32' }))
  await page.waitForURL('**/#/mallThreeGoodsDetail')
  await press('加入购物车')
  await press('ER25')
  await press('确定')
  await page.getByText('加入购物车成功！').waitFor()
  await press('立即购买')
  await press('确定')
  await page.waitForURL('**/#/confirmOrderMessageOne')

  await page.goBack()
  await page.getByRole('heading', { name: 'BT40-ER32' }).waitFor()
  await page.goBack()
  await page.waitForURL('**/#/mallCenterThreeMain')
  await expect.poll(inList).toBe(place)
})

it('finds the themes where they were, also after a look at the goods of a class', async () => {
  const { page } = phone
  // Starts in the mall to which the test before has returned, and takes that scroll position as
  // its own.
  const place = await inList()
  await press('铣刀')
  await tap(page.getByRole('button', { name: '65度高硬铣刀' }).last())
  await page.waitForURL('**/#/mallThreeGoodsDetail')
  await page.goBack()
  await press('精选')
  await expect.poll(inList).toBe(place)
})

it('leaves the orders in sight where they are when another one has come above them', async () => {
  const { page } = phone
  await reach(page, 'myOrderList', '.order-card')
  const cards = page.locator('.order-card')
  // A handle stays with this very element, whereas `cards.nth(5)` would mean a different order
  // once a new one stands above. Should the app replace the element, its box is null and `place`
  // gives undefined.
  const card = await cards.nth(5).elementHandle()
  await card.scrollIntoViewIfNeeded()
  const place = async () => (await card.boundingBox())?.y
  const left = await place()

  const path = '**/queryPurchaserOrderList'
  await page.route(path, async route => {
    const response = await route.fetch()
    const answer = await response.json()
    const [orders] = answer.resList
    const [line] = Object.values<object[]>(orders)[0]!
    // Puts a copy of the first order's first line on top under a number of its own, so the list
    // grows when it is fetched again.
    answer.resList = [{ newest: [{ ...line, orderNo: 'newest' }], ...orders }]
    await route.fulfill({ response, json: answer })
  })
  onTestFinished(() => page.unrouteAll({ behavior: 'ignoreErrors' }))
  const count = await cards.count()
  await press('售后')
  await page.waitForURL('**/#/myPostSaleServiceList')
  await page.goBack()
  // The new card must be there before the position is compared; otherwise the check could pass on
  // the list as it was.
  await expect.poll(() => cards.count()).toBeGreaterThan(count)
  await expect.poll(place).toBe(left)
})

it('returns to the place in a chat that was left', async () => {
  const { page } = phone
  await reach(page, 'messageList', '.conversation')
  await tap(page.getByText('周师傅').first())
  const area = page.locator('.messages')
  const place = () => area.evaluate(({ scrollTop }) => Math.round(scrollTop))
  await page.getByText('好的，我这就安排开料。').waitFor()
  expect(await place()).toBe(0)

  const card = page.getByText('东莞恒立标准件有限公司')
  await card.scrollIntoViewIfNeeded()
  await area.evaluate(part => part.scrollBy(0, -60))
  const left = await place()
  // The newest message is at 0 and older ones lie at negative positions, so a place further up is
  // below zero.
  expect(left).toBeLessThan(0)
  await tap(card)
  await area.waitFor({ state: 'detached' })
  await page.goBack()
  await area.waitFor()
  expect(await place()).toBe(left)
})

it('lets a long post be unfolded also when it came while the other feed was shown', async () => {
  const { page } = phone
  const path = '**/adbfriends/searchFriendsArticles'
  let answer = () => {}
  // The promise runs its function at once, so `answer` already resolves it when the route is set
  // up. The posts are held back until then.
  const isHidden = new Promise<void>(resolve => (answer = resolve))
  await page.route(path, async route => {
    const response = await route.fetch()
    await isHidden
    // Eight breaks with text stand for each one in the answer, which makes the posts long enough
    // to be folded.
    await route.fulfill({ response, body: (await response.text()).replaceAll('<br>', '<br>一行'.repeat(8)) })
  })
  onTestFinished(() => page.unrouteAll({ behavior: 'ignoreErrors' }))
  await reach(page, 'circlesCenter', '.post-card')
  await press('动态')
  await press('发现')
  // Released while the other feed is in front, so the posts arrive in a hidden list, where they
  // have no height to measure.
  answer()
  await page.getByText('一行').first().waitFor({ state: 'attached' })
  await press('动态')
  await page.getByText('展开').first().waitFor()
})

it('shows the line that is written in a long text', async () => {
  const { page } = phone
  await reach(page, 'createCollege/0', '[contenteditable]')
  await tap(page.locator('[contenteditable]'))
  for (let line = 0; line < 40; line++) await page.keyboard.press('Enter')
  const { y } = (await page.locator('[contenteditable] p').last().boundingBox())!
  // 844 is the height of the window: the last of the new paragraphs must begin above its lower
  // edge.
  expect(y).toBeLessThan(844)
})

it('shows how many goods are bought also where the keyboard of a turned phone leaves little room', async () => {
  const { page } = phone
  const usual = page.viewportSize()!
  onTestFinished(() => page.setViewportSize(usual))
  await reach(page, 'mallCenterThreeMain', '.goods-card')
  await tap(page.getByRole('button', { name: 'BT40-ER32' }))
  await press('加入购物车')
  // Leaves 190 pixels of height, as when a keyboard covers the rest of a turned phone.
  await page.setViewportSize({ width: usual.height, height: 190 })
  const field = page.locator('.van-stepper__input')
  await field.scrollIntoViewIfNeeded()
  const isWhole = await field.evaluate(input => {
    const { x, top, bottom } = input.getBoundingClientRect()
    // Asks what lies 2 pixels inside the upper and the lower edge. If something covers or cuts off
    // the field there, another element answers.
    return [top + 2, bottom - 2].every(y => document.elementFromPoint(x + 9, y) === input)
  })
  expect(isWhole).toBe(true)
})

it('writes on behind a line break', async () => {
  const { page } = phone
  await reach(page, 'createCollege/0', '[contenteditable]')
  const field = page.locator('[contenteditable]')
  await tap(field)
  await page.keyboard.insertText('甲')
  await page.keyboard.press('Shift+Enter')
  await page.keyboard.insertText('乙')
  // The second character must land on the new line; without a lasting break the text would read as
  // one line.
  expect(await field.innerText()).toContain('甲\n乙')
})
