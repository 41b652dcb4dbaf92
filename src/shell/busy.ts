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

  return { isBusy, run }
}
