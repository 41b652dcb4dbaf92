import { chromium } from 'playwright-core'
import { findChromium } from './chromium.mjs'

const patience = 60_000

async function answers(address) {
  for (const start = Date.now(); Date.now() - start < patience;) {
    if (
      await fetch(address).then(
        ({ ok }) => ok,
        () => false,
      )
    )
      return
    await new Promise(resolve => setTimeout(resolve, 50))
  }
  throw new Error(`${address} doesn't answer: was the client built?`)
}

/** A browser of a phone's size that is touched, for the client at an address; close it when done. */
export async function openPhone(address) {
  const executablePath = findChromium()
  if (!executablePath)
    throw new Error('This test needs Chromium: install it, or name its file in the setting CHROMIUM.')
  const [browser] = await Promise.all([
    chromium.launch({ executablePath, args: ['--disable-gpu', '--disable-background-networking'] }),
    answers(address),
  ])
  const context = await browser.newContext({
    baseURL: address,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
  })
  return { browser, context, page: await context.newPage() }
}
