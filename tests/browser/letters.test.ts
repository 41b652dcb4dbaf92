/*
 * Checks that no button leaves the sides of a 320 px wide screen when texts are enlarged by 30
 * percent. The enlarged sizes stay in force for both screens, as the second is reached in the same
 * page.
 */
import { expect, it } from 'vitest'
import { reach, tap } from './phone.mjs'
import { useSignedIn } from './useSignedIn'

const phone = useSignedIn()

/** Names of buttons that begin or end beyond the page's sides. */
const buttonsOutside = (selector: string) =>
  phone.page.locator(selector).evaluateAll(buttons =>
    buttons.flatMap(button => {
      const { left, right } = button.getBoundingClientRect()
      // Gives names and not a count, so that a failed test tells which buttons are outside.
      return left < 0 || right > innerWidth ? button.textContent.trim() : []
    }),
  )

it('keeps all buttons on a small phone that enlarges its texts', async () => {
  const { page } = phone
  await page.setViewportSize({ width: 320, height: 510 })
  await reach(page, 'mallCenterThreeMain', '.goods-card')
  // Web views of Android enlarge texts, but no boxes.
  const sizes = [11, 12, 14, 16, 18].map(size => `--f-${size}: ${size * 1.3}px;`)
  // The repeated :root outweighs a plain :root rule of the client, wherever that stands. A size of
  // 16 becomes 20.8px.
  await page.addStyleTag({ content: `:root:root:root { ${sizes.join(' ')} }` })

  await tap(page.locator('.goods-card').first())
  await page.getByText('立即购买', { exact: true }).waitFor()
  expect(await buttonsOutside('footer button')).toEqual([])

  await reach(page, 'printBill', '[role=radio]')
  expect(await buttonsOutside('[role=radio]')).toEqual([])
})
