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

  /** Does so for work whose lost answer leaves everything as it is; the user is told. */
  const attempt = (work: () => Promise<unknown>) => run(() => work().catch(app.sayLost))

  return { isBusy, run, attempt }
}

export const useBusy = () => createBusy(useApp())
