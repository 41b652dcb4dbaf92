import { launchChromium } from './chromium.mjs'

const patience = 60_000

/** Waits until the client is built. */
async function ready(address) {
  for (const start = Date.now(); Date.now() - start < patience;) {
    const answer = await fetch(address).catch(() => undefined)
    if (answer?.ok) return
    if (answer) throw new Error(`The client can't be served: ${await answer.text()}`)
    await new Promise(resolve => setTimeout(resolve, 50))
  }
  throw new Error(`${address} doesn't answer`)
}

/** A browser of a phone's size that is touched, for the client at an address; close it when done. */
export async function openPhone(address, options) {
  const [browser] = await Promise.all([launchChromium(), ready(address)])
  const context = await browser.newContext({
    baseURL: address,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    // Two screens stand in the page while they move.
    reducedMotion: 'reduce',
    ...options,
  })
  return { browser, context, page: await context.newPage() }
}

/** The same with somebody signed in. */
export async function openSignedIn(address, role, options) {
  const phone = await openPhone(address, options)
  const { page } = phone
  await page.goto('/#/serviceAgreement')
  await Promise.all([page.waitForEvent('load'), page.evaluate(role => globalThis.phoneStandIn.signIn(role), role)])
  return phone
}

/** Opens a screen and waits for a part of it; the start may still lead elsewhere. */
export const reach = (page, route, part) =>
  page.waitForFunction(`location.hash = '#/${route}', document.querySelector('${part}')`, null, { polling: 300 })

/** Touches a part as a finger does that waits for what has just come up. */
export async function tap(part, options) {
  await part.waitFor()
  await part.page().waitForTimeout(350)
  await part.tap(options)
}
