import { ref } from 'vue'
import { useApp, type App } from './app'

interface Tap {
  /** Shows the mask while the work runs, but not over what that asks or tells. Empty: its usual text. */
  caption?: string
  /** Finds out what a lost answer may have changed all the same. */
  readAgain?: () => unknown
}

/** One tap: the next one is kept out until the work is done, and the screen that it leads to is there. */
export function createBusy(app: App) {
  const isBusy = ref(false)

  /** Tells the user of a lost answer. */
  async function attempt(work: () => unknown, { caption, readAgain }: Tap = {}) {
    if (isBusy.value) return
    isBusy.value = true
    try {
      await (caption === undefined ? work() : app.withMask(caption, work))
    } catch (error) {
      app.sayLost(error)
      await readAgain?.()
    } finally {
      await app.arrival()
      isBusy.value = false
    }
  }

  return { isBusy, attempt }
}

export const useBusy = () => createBusy(useApp())
