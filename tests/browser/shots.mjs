/*
 * Saves a screenshot of one route after another, for the role and width given on the command line.
 * An argument such as `my|a=1` first stores `a` as 1, then opens `my`; stored values stay for the
 * routes that follow.
 */
import { openSignedIn, openPhone } from '/work/steady/tests/browser/phone.mjs'
const address = 'http://localhost:5190/'
const [,, role, width, ...routes] = process.argv
const { browser, page } = await openSignedIn(address, role, { viewport: { width: Number(width), height: 800 }, deviceScaleFactor: 1.5 })
page.on('pageerror', e => console.log('E', e.message))
for (const spec of routes) {
  const [route, ...keys] = spec.split('|')
  for (const k of keys) { const i = k.indexOf('='); await page.evaluate(([a,b]) => localStorage.setItem(a,b), [k.slice(0,i), k.slice(i+1)]) }
  await page.evaluate(r => (location.hash = '#/' + r), route)
  await page.waitForTimeout(1300)
  await page.screenshot({ path: `/tmp/shots/${route.replaceAll('/','_')}-${width}.png` })
}
await browser.close()
