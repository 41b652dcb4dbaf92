import './helpers/olderViews'
import { createWebHashHistory } from 'vue-router'
import { send } from '@/core/send'
import { createSettings } from '@/core/settings'
import { createArea, createStorage } from '@/core/storage'
import { createBrowserPhone } from './phone/browser'
import { createStandIn } from './phone/browser/standIn'
import { createClient } from './shell/client'
import './ui/base.css'
import './ui/start.css'
import './ui/tokens.css'

const client = createClient({
  history: createWebHashHistory(),
  phone: createBrowserPhone(
    import.meta.env.DEV || import.meta.env.MODE === 'demo'
      ? createStandIn(createStorage(createArea(localStorage)).clear)
      : {},
  ),
  settings: createSettings(import.meta.env, location.origin),
  fetch: send,
  WebSocket,
})
// Tabs of a browser share the account: once another one has changed it and started anew, so does this page, which would
// else pay and write in the new one's name.
const { me } = client.app
const { ownNo } = me
const followAccount = () => me.ownNo !== ownNo && location.reload()
addEventListener('storage', () => setTimeout(followAccount, 3000))
// A page that the browser has kept hears of no change.
addEventListener('pageshow', followAccount)
// On a desk the mouse is the finger.
if (matchMedia('(hover: hover) and (pointer: fine)').matches) {
  void import('./phone/browser/mouse').then(({ touchByMouse }) => touchByMouse())
}
// In a task of its own, so that a slow phone can take a tap before the page is built.
setTimeout(() => client.vue.mount('#app'))
