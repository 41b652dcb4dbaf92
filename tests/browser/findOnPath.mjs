/*
 * Looks for an installed Chromium in the folders of the PATH.
 */
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

function canRun(file) {
  try {
    accessSync(file, constants.X_OK)
    return true
  } catch {
    return false
  }
}

/** The file of an installed Chromium. */
export function findOnPath() {
  const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
  const folders = (process.env.PATH ?? '').split(delimiter)
  // The order of the folders counts before that of the names; without a match the result is
  // undefined.
  return folders.flatMap(folder => names.map(name => join(folder, name))).find(canRun)
}
