import { shallowReactive } from 'vue'

/** Something that is read for the user. */
export interface Reading {
  isLoading: boolean
  /** It couldn't be read: the user may ask again. */
  isFailed: boolean
}

const patience = 30_000

/** Without an answer for a while the reading has failed; a late one still mends that. */
export async function readInto(reading: Reading, read: () => Promise<unknown>) {
  const end = (isFailed: boolean) => void Object.assign(reading, { isLoading: false, isFailed })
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
  const reading = shallowReactive({ isLoading: false, isFailed: false, isLoaded: false })
  let running: Promise<void> | undefined
  let isStale = false

  async function run() {
    try {
      do {
        isStale = false
        await read()
        reading.isLoaded = true
      } while (isStale)
    } finally {
      running = undefined
    }
  }

  return {
    reading,
    load() {
      isStale = true
      running ??= run()
      return readInto(reading, () => running!)
    },
  }
}
