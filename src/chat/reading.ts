import { shallowReactive } from 'vue'

/** Something that is read for the user. */
export interface Reading {
  isLoading: boolean
  /** It couldn't be read: the user may ask again. */
  hasFailed: boolean
}

const patience = 30_000

/** Without an answer for a while the reading has failed; a late one still mends that. */
export async function attempt(reading: Reading, read: () => Promise<unknown>) {
  const end = (hasFailed: boolean) => void Object.assign(reading, { isLoading: false, hasFailed })
  reading.isLoading = true
  const timer = setTimeout(end, patience, true)
  try {
    await read()
    end(false)
  } catch (error) {
    console.error('The messages cannot be read:', error)
    end(true)
  }
  clearTimeout(timer)
}

/** A list that is read once at a time, and once more when it was asked for meanwhile. */
export function createReader(read: () => Promise<unknown>) {
  const reading = shallowReactive({ isLoading: false, hasFailed: false, isLoaded: false })
  let running: Promise<void> | undefined
  let isStale = false

  async function run() {
    do {
      isStale = false
      await read()
      reading.isLoaded = true
    } while (isStale)
  }

  return {
    reading,
    load() {
      isStale = true
      running ??= run().finally(() => (running = undefined))
      return attempt(reading, () => running!)
    },
  }
}
