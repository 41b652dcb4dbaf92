import { openSignedIn, reach } from '../browser/phone.mjs'
import { median } from './tools/median.mjs'
import { openGoods } from './tools/openGoods.mjs'

const slowdown = 4
const runs = 5

/** Runs in the page: the time from its start until a goods stands. */
const toFirstGoods = () =>
  new Promise(resolve => {
    const look = () =>
      document.querySelector('.goods-card')?.textContent.match(/[\u4e00-\u9fff]{2}/)
        ? resolve(performance.now())
        : requestAnimationFrame(look)
    look()
  })

export async function measure(address) {
  const { browser, context, page } = await openSignedIn(address, 'buyer')
  await reach(page, 'mallCenterThreeMain', '.goods-card')
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })

  const homes = []
  const details = []
  for (let run = 0; run < runs; run++) {
    await page.reload({ waitUntil: 'commit' })
    homes.push(await page.evaluate(toFirstGoods))
    // Time to look at the goods, as everybody takes.
    await page.waitForTimeout(3000)
    const { time } = await openGoods(page, page.locator('.goods-card .cover').first())
    details.push(time)
  }
  await browser.close()
  return {
    'Reload of a mall to its first goods, slowed four times': `${median(homes).toFixed()} ms (at most 350)`,
    'First tap on a goods to its detail, answers included, slowed four times': `${median(details).toFixed()} ms (at most 75)`,
  }
}
