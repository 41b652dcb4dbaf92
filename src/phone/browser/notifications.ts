import type { Notifications } from '../phone'

const duration = 6000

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
    async show(text, _payload, { title, cover }) {
      try {
        if (!document.hidden || (await Notification.requestPermission()) !== 'granted') throw new Error('not allowed')
        const notification = new Notification(title, { body: text, tag: cover ? 'app' : '' })
        notification.onclick = () => focus()
        shown.add(notification)
      } catch {
        if (cover) document.querySelector('.native-notice')?.remove()
        showBanner(title, text)
      }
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
