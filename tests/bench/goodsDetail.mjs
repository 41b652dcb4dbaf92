import { openSignedIn, reach } from '../browser/phone.mjs'
import { median } from './tools/median.mjs'

const slowdown = 4
const runs = 5
const name = '55度钨钢铣刀'

/** Runs in the page: the time from the next tap to the frame that shows the goods, without the waits for answers. */
function watchOpening() {
  const seen = (globalThis.opening = {})
  performance.clearResourceTimings()
  const look = () => {
    if (!document.querySelector('.info h1')?.textContent.includes('55度')) return requestAnimationFrame(look)
    const answers = performance
      .getEntriesByType('resource')
      .filter(({ initiatorType }) => initiatorType === 'xmlhttprequest')
    const read = answers.filter(({ name }) => name.endsWith('getUsrShopDetails'))
    seen.time = performance.now() - seen.start - read.reduce((sum, { duration }) => sum + duration, 0)
  }
  const tapped = () => {
    seen.start = performance.now()
    requestAnimationFrame(look)
  }
  addEventListener('click', tapped, { capture: true, once: true })
}

export async function measure(address) {
  const { browser, context, page } = await openSignedIn(address, 'buyer')
  await reach(page, 'mallCenterThreeMain', '.goods-card')
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })

  const times = []
  for (let run = 0; run <= runs; run++) {
    const goods = page.getByRole('button', { name }).first()
    await goods.scrollIntoViewIfNeeded()
    await page.evaluate(watchOpening)
    await goods.tap()
    await page.waitForFunction(() => globalThis.opening.time)
    times.push(await page.evaluate(() => globalThis.opening.time))
    await page.goBack()
    await page.waitForURL('**/#/mallCenterThreeMain')
    // A quicker tap at the same spot would count as the second half of a double tap.
    await page.waitForTimeout(500)
  }
  await browser.close()
  const [first, ...later] = times
  return {
    'Tap on a goods to its detail, without the network, slowed four times': `${median(later).toFixed()} ms (at most 300; ${first.toFixed()} ms the first time)`,
  }
}
