/*
 * Measures how soon the client shows its first screen and how much script it loads until the boot
 * picture. measure first agrees to the terms, so that the later pages of the same browser context
 * start without that question. Each start then opens a new page, where watchStart notes its times
 * in globalThis.seen for startOnce to collect. The limits are only printed beside the results;
 * exceeding one stops nothing.
 */
import { gzipSync } from 'node:zlib'
import { openPhone } from '../browser/phone.mjs'
import { median } from './tools/median.mjs'

const slowdown = 4
const startPicture = 2000
const runs = 5

/** Runs in the page before its own scripts: notes when the client was mounted and what stood when. */
function watchStart() {
  const seen = (globalThis.seen = {})
  const { setItem } = Storage.prototype
  Storage.prototype.setItem = function (key, value) {
    if (key === 'appInit') seen.mounted ??= performance.now()
    setItem.call(this, key, value)
  }
  const look = () => {
    const picture = document.querySelector('.boot img')
    // Each mark keeps its first time. The screen counts as shown once the picture has been seen
    // and is gone, as it is also absent before it appears.
    if (picture?.complete) seen.picture ??= performance.now()
    if (seen.picture && !picture) seen.screen ??= performance.now()
    requestAnimationFrame(look)
  }
  requestAnimationFrame(look)
}

async function startOnce(context) {
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  await devtools.send('Network.setCacheDisabled', { cacheDisabled: true })
  const scripts = []
  page.on('response', response => response.request().resourceType() === 'script' && scripts.push(response.body()))
  await page.addInitScript(watchStart)
  await page.goto('/')
  await page.waitForFunction(() => globalThis.seen.picture)
  // Taken when the picture stands, so scripts requested later don't count.
  const sizes = (await Promise.all(scripts)).map(body => gzipSync(body).length)
  await page.waitForFunction(() => globalThis.seen.screen)
  const { picture, screen, mounted } = await page.evaluate(() => globalThis.seen)
  await page.close()
  // Leaves out the picture's 2000 ms: mounted at 900 and screen at 3100 give 200.
  return { size: sizes.reduce((sum, size) => sum + size, 0), picture, screen: screen - mounted - startPicture }
}

export async function measure(address) {
  const { browser, context, page } = await openPhone(address)
  await page.goto('/')
  await page.getByText('同意', { exact: true }).tap()
  await page.waitForURL('**/#/loginAndRegister')
  // The answer is stored a moment later.
  await page.waitForTimeout(1000)
  await page.close()

  const starts = []
  for (let run = 0; run < runs; run++) starts.push(await startOnce(context))
  await browser.close()
  const of = field => median(starts.map(start => start[field])).toFixed()
  return {
    'Scripts of the first load, gzipped': `${(starts[0].size / 1024).toFixed()} KB (at most 180)`,
    'Navigation to the boot picture, slowed four times': `${of('picture')} ms (at most 1000)`,
    'End of the boot picture to the first screen, slowed four times': `${of('screen')} ms (at most 300)`,
  }
}
