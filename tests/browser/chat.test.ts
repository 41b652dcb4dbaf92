/*
 * Checks that a chat, left through a card in it, opens again at the same scroll position.
 */
import { expect, it } from 'vitest'
import { reach, tap } from './phone.mjs'
import { useSignedIn } from './useSignedIn'

const phone = useSignedIn()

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
  // The extra 60 px give a place that scrolling the card into view wouldn't reach by itself.
  await area.evaluate(part => part.scrollBy(0, -60))
  const left = await place()
  // The newest message is at 0, and older ones have negative positions.
  expect(left).toBeLessThan(0)
  await tap(card)
  await area.waitFor({ state: 'detached' })
  await page.goBack()
  await area.waitFor()
  expect(await place()).toBe(left)
})
