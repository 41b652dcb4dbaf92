/*
 * Describes the browser as a device, from its user agent, an id kept for the session and a lock on
 * the screen.
 */
import type { Device } from '../phone'

const idKey = 'phone.uuid'

function createId() {
  const id = [...crypto.getRandomValues(new Uint8Array(16))].map(byte => byte.toString(16).padStart(2, '0')).join('')
  sessionStorage.setItem(idKey, id)
  return id
}

export function createBrowserDevice(): Device {
  const os = /iPhone|iPad/.test(navigator.userAgent) ? 'iOS' : 'Android'
  let lock: Promise<WakeLockSentinel | undefined> | undefined

  return {
    os,
    model: /\(([^)]+)\)/.exec(navigator.userAgent)?.[1] ?? os,
    uuid: async () => sessionStorage.getItem(idKey) ?? createId(),
    async keepAwake(on) {
      // Keeps the promise, so a second call while the first is pending makes no second request. A
      // refusal becomes undefined.
      if (on) lock ??= navigator.wakeLock?.request('screen').catch(() => undefined)
      else {
        const held = lock
        // Cleared before the wait, so that switching on meanwhile asks for a new lock.
        lock = undefined
        await (await held)?.release()
      }
    },
    // The browser's page has no status bar to hide.
    setFullScreen() {},
  }
}
