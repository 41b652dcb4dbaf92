import { computed, onActivated, onDeactivated, onScopeDispose, ref } from 'vue'

export type Countdown = ReturnType<typeof useCountdown>

/**
 * Goes on by the clock while its screen is hidden.
 * @param textOf what a button says of the seconds left
 */
export function useCountdown(seconds: number, textOf = (left: number) => `${left}s`) {
  const end = ref(0)
  const now = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined

  const isRunning = computed(() => now.value < end.value)
  const left = computed(() => Math.max(0, Math.ceil((end.value - now.value) / 1000) - 1))

  function tick() {
    now.value = Date.now()
    if (!isRunning.value) rest()
  }
  function run() {
    rest()
    timer = setInterval(tick, 1000)
    tick()
  }
  function rest() {
    clearInterval(timer)
  }

  onActivated(run)
  onDeactivated(rest)
  onScopeDispose(rest)

  return {
    isRunning,
    left,
    text: computed(() => textOf(left.value)),
    start() {
      end.value = Date.now() + seconds * 1000
      run()
    },
    stop() {
      end.value = 0
      rest()
    },
  }
}
