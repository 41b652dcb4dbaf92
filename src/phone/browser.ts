import { createBrowserBytes, createDatabases } from './database'
import { createBrowserLifecycle } from './lifecycle'
import { showNativeToast } from './nativeToast'
import type { ConnectionType, Network, Notifications, Phone } from './phone'

type ConnectionInfo = EventTarget & { type?: string; effectiveType?: string }
const connection = (navigator as Navigator & { connection?: ConnectionInfo }).connection

const browserNetwork: Network = {
  type(): ConnectionType {
    if (!navigator.onLine) return 'none'
    return (connection?.type as ConnectionType | undefined) ?? 'wifi'
  },
  onChange(react) {
    addEventListener('online', react)
    addEventListener('offline', react)
    connection?.addEventListener('change', react)
  },
}

async function loadSql() {
  const [{ default: initSqlJs }, { default: wasm }] = await Promise.all([
    import('sql.js'),
    import('sql.js/dist/sql-wasm-browser.wasm?url'),
  ])
  return initSqlJs({ locateFile: () => wasm })
}

const shown = new Set<Notification>()
const browserNotifications: Notifications = {
  setBadge: count => void navigator.setAppBadge?.(count).catch(() => {}),
  show(text, _payload, { title, cover }) {
    if (!('Notification' in window) || Notification.permission !== 'granted') return
    if (cover) browserNotifications.clear()
    shown.add(new Notification(title, { body: text }))
  },
  clear() {
    for (const notification of shown) notification.close()
    shown.clear()
  },
}

const agreedKey = 'phone.privacyAgreed'
const idKey = 'phone.uuid'

/** The phone as far as a plain browser can be one. */
export function createBrowserPhone(): Phone {
  const os = /iPhone|iPad/.test(navigator.userAgent) ? 'iOS' : 'Android'
  return {
    lifecycle: createBrowserLifecycle(),
    device: {
      os,
      model: /\(([^)]+)\)/.exec(navigator.userAgent)?.[1] ?? os,
      async uuid() {
        const id = sessionStorage.getItem(idKey) ?? crypto.randomUUID()
        sessionStorage.setItem(idKey, id)
        return id
      },
    },
    network: browserNetwork,
    privacy: {
      isAgreed: () => sessionStorage.getItem(agreedKey) === '1',
      agree: () => sessionStorage.setItem(agreedKey, '1'),
      disagree: () => sessionStorage.removeItem(agreedKey),
    },
    database: createDatabases(createBrowserBytes(), loadSql),
    notifications: browserNotifications,
    launch: { launcher: 'default', argument: '' },
    onBackKey(press) {
      addEventListener('keydown', event => event.key === 'Escape' && press())
    },
    toast: showNativeToast,
  }
}
