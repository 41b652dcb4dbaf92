/*
 * Reports how much script memory the page uses after up to 140 kept-alive screens were opened in
 * it one after another. The paths come from the client's own routes, loaded through Vite.
 */
import { runnerImport } from 'vite'
import { openSignedIn } from '../browser/phone.mjs'

const count = 140

export async function measure(address) {
  const { browser, context, page } = await openSignedIn(address, 'buyer')
  const { module } = await runnerImport('./src/core/routes.ts', { configFile: false })
  const kept = module.routeNames.map(module.routeRecord).filter(({ meta }) => meta.keepAlive)
  // Each parameter becomes 0: "/goods/:id" is opened as "/goods/0".
  const opened = kept.slice(0, count).map(({ path }) => path.replace(/:\w+/g, '0'))
  await page.evaluate(async paths => {
    for (const path of paths) {
      location.hash = `#${path}`
      await new Promise(resolve => setTimeout(resolve, 50))
    }
  }, opened)
  const devtools = await context.newCDPSession(page)
  // Without this, garbage not yet collected would count as memory of the screens.
  await devtools.send('HeapProfiler.collectGarbage')
  await devtools.send('Performance.enable')
  const { metrics } = await devtools.send('Performance.getMetrics')
  await browser.close()
  const { value } = metrics.find(({ name }) => name === 'JSHeapUsedSize')
  return { [`Script memory with ${opened.length} kept-alive screens`]: `${(value / 2 ** 20).toFixed()} MB` }
}
