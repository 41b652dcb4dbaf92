import { ref } from 'vue'

/** Keeps a second tap out until the first one has its own answer. */
export function useBusy() {
  const isBusy = ref(false)

  async function run(work: () => Promise<unknown>) {
    if (isBusy.value) return
    isBusy.value = true
    try {
      await work()
    } finally {
      isBusy.value = false
    }
  }

  /** Does so for work whose lost answer leaves everything as it is. */
  const attempt = (work: () => Promise<unknown>) => run(() => work().catch(console.error))

  return { isBusy, run, attempt }
}
