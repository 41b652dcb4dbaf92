import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium } from 'playwright-core'

function canRun(file) {
  try {
    accessSync(file, constants.X_OK)
    return true
  } catch {
    return false
  }
}

function findOnPath() {
  const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
  const folders = (process.env.PATH ?? '').split(delimiter)
  return folders.flatMap(folder => names.map(name => join(folder, name))).find(canRun)
}

/** The file named by the setting CHROMIUM; else what is on the PATH, an installed Chrome or Edge, the driver's own. */
function* browsers() {
  if (process.env.CHROMIUM) return yield { executablePath: process.env.CHROMIUM }
  const executablePath = findOnPath()
  if (executablePath) yield { executablePath }
  yield* [{ channel: 'chrome' }, { channel: 'msedge' }, {}]
}

/** Starts the first Chromium that can. */
export async function launchChromium() {
  const faults = []
  for (const browser of browsers()) {
    try {
      return await chromium.launch({ ...browser, args: ['--disable-gpu', '--disable-background-networking'] })
    } catch (error) {
      faults.push(error.message.split('\n')[0])
    }
  }
  const advice = 'The tests in a browser need Chromium: install it, or name its file in the setting CHROMIUM.'
  throw new Error([advice, ...faults].join('\n'))
}
