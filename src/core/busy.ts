import { ref } from 'vue'
import { useApp, type App } from './app'

/** Keeps a second tap out until the first one has its own answer, and the screen that it leads to. */
export function createBusy(app: App) {
  const isBusy = ref(false)

  async function run(work: () => Promise<unknown>) {
    if (isBusy.value) return
    isBusy.value = true
    try {
      await work()
      await app.arrival()
    } finally {
      isBusy.value = false
    }
  }

  /** Tells the user of a lost answer. What it may have changed all the same, `readAgain` finds out. */
  const attempt = (work: () => Promise<unknown>, readAgain?: () => unknown) =>
    run(() =>
      work().catch(error => {
        app.sayLost(error)
        return readAgain?.()
      }),
    )

  return { isBusy, run, attempt }
}

export const useBusy = () => createBusy(useApp())
