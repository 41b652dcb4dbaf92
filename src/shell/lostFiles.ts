import type { Router } from 'vue-router'
import type { App } from '@/core/app'
import { LostAnswer } from '@/core/request'
import { wasAhead } from '@/helpers/ahead'

declare module '@/core/storage' {
  interface StorageKeys {
    /** When the page last started anew for a lost file. */
    startedAnew: number
  }
}

/** Within this time another start would help no more than the last one. */
const pause = 10_000

/**
 * A file of the client couldn't be loaded: that of a screen, or of a part that comes when it is first used. A browser
 * doesn't ask for it again, and those of an older build are gone: the page starts anew, on the screen that was wanted.
 */
export function createLostFiles(app: App, { onError, options: { history } }: Router) {
  const { storage, phone } = app
  const ofScreens = new WeakSet<object>()

  /** The page is about to start anew: a file that is missing meanwhile asks for no second start. */
  let isStarting = false

  async function startAnew(cause: unknown, path = history.location) {
    isStarting = true
    await tryStart(cause, path)
    isStarting = false
  }

  async function tryStart(cause: unknown, path: string) {
    const isRecent = Date.now() - Number(storage.get('startedAnew')) < pause
    if (isRecent || !(await app.withMask('', phone.lifecycle.canReload))) {
      // Without a first screen there is nothing to tap.
      if (!app.screen.value) setTimeout(() => void startAnew(cause, path), pause)
      return app.sayLost(new LostAnswer('file', { cause }))
    }
    if (app.isHeld() && !(await app.ask('应用已更新，是否重新加载？填写的内容不会保留。'))) return
    storage.set('startedAnew', Date.now())
    if (history.location !== path) history.push(path)
    phone.lifecycle.reload()
  }

  onError((cause, { fullPath }) => {
    ofScreens.add(cause)
    void startAnew(cause, fullPath)
  })
  phone.lifecycle.onLostFile(async cause => {
    if (isStarting) return
    // Whoever wanted it hears of it first, and takes away what was to show it.
    await new Promise(resolve => setTimeout(resolve))
    if (!ofScreens.has(cause) && !wasAhead(cause)) void startAnew(cause)
  })
}
