import type { Notifications } from '../phone'

const duration = 6000

/** Browsers on Android have the permission, but not the constructor. */
const canNotify = () => globalThis.Notification?.permission === 'granted' && !/Android/.test(navigator.userAgent)

/** Stands at the head of the page where the browser can't show a notification of its own. */
function showBanner(title: string, text: string) {
  const banner = document.createElement('div')
  banner.className = 'native-notice'
  banner.append(Object.assign(document.createElement('b'), { textContent: title }), text)
  document.body.append(banner)
  setTimeout(() => banner.remove(), duration)
}

export function createBrowserNotifications(): Notifications {
  const appName = document.title
  const shown = new Set<Notification>()

  return {
    show(text, _payload, { title, cover }) {
      if (!document.hidden || !canNotify()) {
        if (cover) document.querySelector('.native-notice')?.remove()
        showBanner(title, text)
        // The next one may stand outside the page.
        void globalThis.Notification?.requestPermission()
        return
      }
      const notification = new Notification(title, { body: text, tag: cover ? 'app' : '' })
      notification.onclick = () => focus()
      shown.add(notification)
    },
    clear() {
      shown.forEach(notification => notification.close())
      shown.clear()
      document.querySelectorAll('.native-notice').forEach(banner => banner.remove())
    },
    setBadge(count) {
      document.title = count > 0 ? `(${count}) ${appName}` : appName
    },
  }
}
