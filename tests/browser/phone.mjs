import { connectChromium, launchChromium } from './chromium.mjs'

const patience = 60_000

/** Waits until a server has started. */
async function ready(address) {
  for (const start = Date.now(); Date.now() - start < patience;) {
    const answer = await fetch(address).catch(() => undefined)
    if (answer?.ok) return
    if (answer) throw new Error(`${address} can't be served: ${await answer.text()}`)
    await new Promise(resolve => setTimeout(resolve, 50))
  }
  throw new Error(`${address} doesn't answer`)
}

async function connect(port) {
  await ready(`http://localhost:${port}/`)
  return connectChromium(port)
}

/**
 * A browser of a phone's size that is touched, for the client at an address; close it when done. `chromium`: the port
 * of one that runs already.
 */
export async function openPhone(address, { chromium, ...options } = {}) {
  const [browser] = await Promise.all([chromium ? connect(chromium) : launchChromium(), ready(address)])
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
  await context.addInitScript(growOld)
  return { browser, context, page: await context.newPage() }
}

/** Many phones have a web view of 2021. */
export function growOld() {
  for (const name of ['at', 'findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced', 'with']) {
    delete Array.prototype[name]
  }
  delete String.prototype.at
  delete Object.hasOwn
  delete Promise.withResolvers
  delete globalThis.structuredClone
  delete AbortSignal.timeout
  delete AbortSignal.prototype.reason
}

/** The same with somebody signed in. */
export async function openSignedIn(address, role, options) {
  const phone = await openPhone(address, options)
  const { page } = phone
  await page.goto('/#/serviceAgreement')
  // The page may be gone before it could answer.
  const signIn = page.evaluate(role => void globalThis.phoneStandIn.signIn(role), role)
  await Promise.all([page.waitForEvent('load'), signIn])
  return phone
}

/** Opens a screen and waits for a part of it; the start may still lead elsewhere, and the one before has like parts. */
export const reach = (page, route, part) =>
  page.waitForFunction(
    ([path, part]) => {
      location.hash = `#${path}`
      const client = document.querySelector('#app').__vue_app__
      return client?.config.globalProperties.$route.path === path && document.querySelector(part)
    },
    [`/${route}`, part],
    { polling: 300 },
  )

/** Where each page was touched last. */
const touches = new WeakMap()

/** Touches a part as a finger does: the same spot again only a moment after the part has come up there. */
export async function tap(part, options) {
  const page = part.page()
  await part.waitFor()
  await part.scrollIntoViewIfNeeded()
  const { x, y, width, height } = await part.boundingBox()
  const spot = [x + width / 2, y + height / 2]
  const last = touches.get(page)
  if (last && Math.hypot(spot[0] - last[0], spot[1] - last[1]) < 60) await page.waitForTimeout(650)
  await part.tap(options)
  touches.set(page, spot)
}
