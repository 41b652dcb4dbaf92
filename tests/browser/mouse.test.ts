/*
 * Checks what a mouse does on a desk-sized page without touch: dragging rows and slides, long
 * presses, clicks by an unsteady hand and the selection of text. Each test opens a browser of its
 * own, and real mouse events are sent at positions taken from the parts' boxes.
 */
import type { Locator } from 'playwright-core'
import { expect, inject, it, onTestFinished } from 'vitest'
import { openSignedIn, reach } from './phone.mjs'

async function openDesk() {
  const desk = { viewport: { width: 1280, height: 800 }, hasTouch: false, isMobile: false }
  const { page, browser } = await openSignedIn(inject('address'), 'buyer', { chromium: inject('chromium'), ...desk })
  // Registered at once, so that the browser is closed also when the test fails.
  onTestFinished(() => browser.close())
  return page
}

it('swipes rows and slides with the mouse, but not from under the menu of the browser', async () => {
  const page = await openDesk()
  // Drags from 80 to 40 percent of the width, 240 to 120 px in a part 300 px wide. The result is
  // how far the part itself has moved to the left, so 0 means that it stayed.
  async function swipe(part: Locator, button: 'left' | 'right') {
    const { x, y, width, height } = (await part.boundingBox())!
    await page.mouse.move(x + width * 0.8, y + height / 2)
    await page.mouse.down({ button })
    await page.mouse.move(x + width * 0.4, y + height / 2, { steps: 5 })
    await page.mouse.up({ button })
    // It may still glide there.
    await page.waitForTimeout(300)
    return x - (await part.boundingBox())!.x
  }

  await reach(page, 'messageList', '.slide')
  const rows = page.locator('.slide')
  // The page learns of the mouse a moment after its start.
  await expect.poll(() => swipe(rows.first(), 'left')).toBeGreaterThan(0)
  // The second row is taken, as the first has already been moved.
  expect(await swipe(rows.nth(1), 'right')).toBe(0)

  await reach(page, 'platformCourseMain', '.tile-strip')
  const slides = page.locator('.tile-strip .scroll-x').first()
  await swipe(slides, 'left')
  // Exactly 1 means that the strip has come to rest one full width further, and not between two
  // slides.
  await expect.poll(() => slides.evaluate(strip => strip.scrollLeft / strip.clientWidth)).toBe(1)
  expect(page.url()).toContain('platformCourseMain')

  await reach(page, 'userHelpList', '.sliding-rows li')
  const row = page.locator('.sliding-rows li').first()
  await swipe(row, 'left')
  await expect.poll(() => row.getAttribute('style')).toContain('translateX')
  // The click that closes the row opens nothing.
  await row.click({ position: { x: 200, y: 20 } })
  await expect.poll(() => row.getAttribute('style')).toBeFalsy()
  expect(page.url()).toContain('userHelpList')

  // No hand holds a mouse quite still.
  await row.hover()
  const { x, y } = (await row.boundingBox())!
  await page.mouse.move(x + 100, y + 20)
  await page.mouse.down()
  // A move of 2 and 3 px between press and release must still count as a click.
  await page.mouse.move(x + 102, y + 23)
  await page.mouse.up()
  await page.waitForURL('**/userHelpDetail/**')

  // In a field it selects text.
  await reach(page, 'createGoods', '.spec-strip')
  await page.getByText('添加', { exact: true }).click()
  const specs = page.locator('.spec-strip .scroll-x')
  await expect.poll(() => specs.evaluate(strip => strip.scrollLeft)).toBeGreaterThan(0)
  // Adding a group has scrolled the strip; back at its start, the first field is in reach and any
  // later scrolling shows.
  await specs.evaluate(strip => strip.scrollTo(0, 0))
  const field = page.getByLabel('第1组规格名称')
  await field.fill('不锈钢'.repeat(8))
  await swipe(field, 'left')
  expect(await specs.evaluate(strip => strip.scrollLeft)).toBe(0)
  expect(await page.evaluate(() => String(getSelection()))).not.toBe('')
})

it('takes a press that stands still for a long one, and no drag', async () => {
  const page = await openDesk()
  await reach(page, 'messageList', '.conversation')
  await page.getByText('陈敏').click()
  const bubble = page.locator('.bubble').first()
  await bubble.waitFor()
  const { x, y } = (await bubble.boundingBox())!
  const menu = page.getByText('复制', { exact: true })
  // How far the mouse moves before it rests, and how many menus must be open then: 80 px is a drag
  // and opens none, 2 px still passes for a long press. The drag comes first, so no menu is open
  // before either try.
  for (const [way, opened] of [
    [80, 0],
    [2, 1],
  ] as const) {
    await page.mouse.move(x + 20, y + 20)
    await page.mouse.down()
    await page.mouse.move(x + 20 + way, y + 20)
    await page.waitForTimeout(500)
    await page.mouse.up()
    await page.waitForTimeout(100)
    expect(await menu.count()).toBe(opened)
  }
})

it('selects text by a double click until the next click', async () => {
  const page = await openDesk()
  await reach(page, 'pIndex', '.brief')
  const text = page.locator('.brief')
  const selected = () => page.evaluate(() => String(getSelection()))
  await text.dblclick()
  expect(await selected()).not.toBe('')
  await text.click()
  expect(await selected()).toBe('')
})
