import type { RouteLocationNormalized, Router } from 'vue-router'
import type { App } from '@/core/app'
import { LostAnswer } from '@/core/request'

declare module '@/core/storage' {
  interface StorageKeys {
    /** When the page last started anew for a screen. */
    startedAnew: number
  }
}

/** Within this time another start would help no more than the last one. */
const pause = 10_000

/**
 * The files of a screen couldn't be loaded. A browser doesn't ask for them again, and those of an older build are gone:
 * the page starts anew on that screen, as soon as it can.
 */
export function createLostScreen(app: App, router: Router) {
  const { storage, phone } = app

  async function mayStartAnew() {
    // What the user has entered would go with the page.
    if (app.isHeld() || Date.now() - Number(storage.get('startedAnew')) < pause) return false
    return app.withMask('', phone.lifecycle.canReload)
  }

  return async function openAnew(cause: unknown, to: Pick<RouteLocationNormalized, 'fullPath'>) {
    if (!(await mayStartAnew())) {
      // Without a first screen there is nothing to tap.
      if (!app.screen.value) setTimeout(() => void openAnew(cause, to), pause)
      return app.sayLost(new LostAnswer('screen', { cause }))
    }
    const { fullPath } = to
    storage.set('startedAnew', Date.now())
    if (router.options.history.location !== fullPath) router.options.history.push(fullPath)
    phone.lifecycle.reload()
  }
}
