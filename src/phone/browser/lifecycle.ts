import type { Lifecycle, LifecycleEvent } from '../phone'

export const startKey = 'phone.startTime'

/** In the browser a run lasts as long as its tab. */
export function createBrowserLifecycle(): Lifecycle {
  const startTime = Number(sessionStorage.getItem(startKey)) || Date.now()
  sessionStorage.setItem(startKey, String(startTime))

  return {
    ready: start => void Promise.resolve().then(start),
    startTime: () => startTime,
    on(event: LifecycleEvent, react) {
      if (event === 'pause' || event === 'resume') return
      document.addEventListener('visibilitychange', () => {
        if (document.hidden === (event === 'background')) react()
      })
    },
    closeSplashScreen() {},
    quit() {
      sessionStorage.removeItem(startKey)
      location.replace('about:blank')
    },
    reload: () => location.reload(),
    installedVersion: async () => '1.0.0',
  }
}
