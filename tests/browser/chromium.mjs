import { chromium } from 'playwright-core'
import { findOnPath } from './findOnPath.mjs'

/** The file named by the setting CHROMIUM; else what is on the PATH, an installed Chrome or Edge, the driver's own. */
function* browsers() {
  if (process.env.CHROMIUM) return yield { executablePath: process.env.CHROMIUM }
  const executablePath = findOnPath()
  if (executablePath) yield { executablePath }
  yield* [{ channel: 'chrome' }, { channel: 'msedge' }, {}]
}

/**
 * Starts the first Chromium that can.
 * @template Started
 * @param {(browser: import('playwright-core').LaunchOptions) => Promise<Started>} start
 */
async function startFirst(start) {
  const faults = []
  for (const browser of browsers()) {
    try {
      return await start({ ...browser, args: ['--disable-gpu', '--disable-background-networking'] })
    } catch (error) {
      faults.push(error.message.split('\n')[0])
    }
  }
  const advice = 'The tests in a browser need Chromium: install it, or name its file in the setting CHROMIUM.'
  throw new Error([advice, ...faults].join('\n'))
}

export const launchChromium = () => startFirst(browser => chromium.launch(browser))

const wsPath = '/tests'
/** One for all who connect to its port. */
export const serveChromium = port => startFirst(browser => chromium.launchServer({ ...browser, port, wsPath }))
export const connectChromium = port => chromium.connect(`ws://localhost:${port}${wsPath}`)
