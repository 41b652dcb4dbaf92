import { within } from '@/helpers/within'
import { version } from '../../../package.json'
import type { Lifecycle, LifecycleEvent } from '../phone'
import { hasFile } from './hasFile'
import { reload } from './reload'
import type { StandIn } from './standIn'

export const startKey = 'phone.startTime'

const patience = 10_000

/** Whether the page and the files that it names, which the browser keeps, are there. */
async function hasStart() {
  const page = await fetch(location.pathname, { cache: 'no-cache' })
  const text = await page.text()
  // A network's sign-in page may stand in its place.
  if (!text.includes('id="app"')) throw new Error('The client is out of reach')
  const files = text.matchAll(/<(?:script|link)[^>]+(?:src|href)="(\.\/[^"]+)"/g)
  const found = await Promise.all(Array.from(files, ([, file]) => hasFile(file!)))
  return page.ok && found.every(Boolean)
}

/** In the browser a run lasts as long as its tab. As tabs share what is stored, a reload joins the latest run. */
function readStartTime() {
  const ownStart = sessionStorage.getItem(startKey)
  const startTime = Number(ownStart && (localStorage.getItem(startKey) ?? ownStart)) || Date.now()
  for (const area of [sessionStorage, localStorage]) area.setItem(startKey, String(startTime))
  return startTime
}

export function createBrowserLifecycle({ forgetSessions }: StandIn = {}): Lifecycle {
  const startTime = readStartTime()

  return {
    ready: start => void Promise.resolve().then(start),
    startTime: () => startTime,
    on(event: LifecycleEvent, react) {
      if (event === 'pause' || event === 'resume') return
      document.addEventListener('visibilitychange', () => {
        if (document.hidden === (event === 'background')) react()
      })
    },
    closeSplashScreen: () => document.documentElement.classList.remove('starting'),
    quit() {
      sessionStorage.removeItem(startKey)
      location.replace('about:blank')
    },
    reload,
    forgetSessions: async () => forgetSessions?.(),
    canReload: () => within(patience, hasStart()).catch(() => false),
    onLostFile: react =>
      addEventListener('vite:preloadError', event => react((event as Event & { payload: Error }).payload)),
    installedVersion: async () => version,
  }
}
