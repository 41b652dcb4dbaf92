import { openSignedIn } from '../browser/phone.mjs'

const count = 140

export async function measure(address) {
  const { browser, context, page } = await openSignedIn(address, 'buyer')
  const opened = await page.evaluate(async count => {
    const { $router: router } = document.querySelector('#app').__vue_app__.config.globalProperties
    const kept = router.getRoutes().filter(route => route.meta.keepAlive)
    for (const { name, path } of kept.slice(0, count)) {
      const params = Object.fromEntries([...path.matchAll(/:(\w+)/g)].map(([, param]) => [param, '0']))
      await router.push({ name, params })
      await new Promise(resolve => setTimeout(resolve, 50))
    }
    return Math.min(count, kept.length)
  }, count)
  const devtools = await context.newCDPSession(page)
  await devtools.send('HeapProfiler.collectGarbage')
  await devtools.send('Performance.enable')
  const { metrics } = await devtools.send('Performance.getMetrics')
  await browser.close()
  const { value } = metrics.find(({ name }) => name === 'JSHeapUsedSize')
  return { [`Script memory with ${opened} kept-alive screens`]: `${(value / 2 ** 20).toFixed()} MB` }
}
