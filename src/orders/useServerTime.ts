import { onActivated, onDeactivated, onMounted, onScopeDispose, ref } from 'vue'
import { useApp } from '@/core/app'

/** The server's clock, which goes on by itself while the screen is shown; until the server has told it, the phone's. */
export function useServerTime() {
  const app = useApp()
  const now = ref(Date.now())
  let ahead = 0
  let timer: ReturnType<typeof setInterval> | undefined

  // By the phone's clock: timers stand still while the phone sleeps.
  const tick = () => (now.value = Date.now() + ahead)
  const rest = () => clearInterval(timer)
  function run() {
    rest()
    tick()
    timer = setInterval(tick, 1000)
  }
  // Not every screen is kept alive.
  onMounted(run)
  onActivated(run)
  onDeactivated(rest)
  onScopeDispose(rest)

  async function ask() {
    try {
      const sent = Date.now()
      const told = Number(await app.post('/userOrder/queryCurrentTime'))
      // The server looked at its clock on half of the way.
      if (told) ahead = told - (sent + Date.now()) / 2
      tick()
    } catch (error) {
      console.error(error)
    }
  }

  return { now, ask }
}
