/*
 * Times a mall's first goods after a reload and the detail of a goods after a tap, both on a
 * slowed processor. The page keeps the time itself: one call plants a promise there, and a later
 * one waits for it. Each run reloads the page, so its tap is the first one there.
 */
import { openSignedIn, reach } from '../browser/phone.mjs'
import { median } from './tools/median.mjs'

const slowdown = 4
const runs = 5

/** Runs in the page: the time until a part stands, from the next tap or from the start of the page. */
function timeTo([part, isTapped]) {
  // Kept in a global instead of returned, as evaluate would wait for a returned promise and the
  // tap could never follow.
  globalThis.standing = new Promise(resolve => {
    // Zero is the start of the page, from which performance.now() counts.
    let start = 0
    const look = () =>
      document.querySelector(part)?.textContent.match(/[\u4e00-\u9fff]{2}/)
        ? resolve(performance.now() - start)
        : requestAnimationFrame(look)
    if (!isTapped) return look()
    const tapped = () => {
      start = performance.now()
      look()
    }
    // Capturing on the window comes before handlers on the goods, so their work is counted too.
    addEventListener('click', tapped, { capture: true, once: true })
  })
}
const standing = () => globalThis.standing

export async function measure(address) {
  const { browser, context, page } = await openSignedIn(address, 'buyer')
  await reach(page, 'mallCenterThreeMain', '.goods-card')
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })

  const homes = []
  const details = []
  for (let run = 0; run < runs; run++) {
    // Goes on as soon as the new document begins, so that the watch is set early.
    await page.reload({ waitUntil: 'commit' })
    await page.evaluate(timeTo, ['.goods-card'])
    homes.push(await page.evaluate(standing))
    // Time to look at the goods, as everybody takes.
    await page.waitForTimeout(3000)
    await page.evaluate(timeTo, ['.info h1', true])
    await page.locator('.goods-card .cover').first().tap()
    details.push(await page.evaluate(standing))
    await page.goBack()
    await page.waitForURL('**/#/mallCenterThreeMain')
  }
  await browser.close()
  return {
    'Reload of a mall to its first goods, slowed four times': `${median(homes).toFixed()} ms (at most 350)`,
    'First tap on a goods to its detail, answers included, slowed four times': `${median(details).toFixed()} ms (at most 75)`,
  }
}
