import './helpers/olderViews'
import { createWebHashHistory } from 'vue-router'
import { send } from '@/core/send'
import { createSettings } from '@/core/settings'
import { createArea, createStorage } from '@/core/storage'
import { createBrowserPhone } from './phone/browser'
import { createStandIn } from './phone/browser/standIn'
import { createClient } from './shell/client'
import { whileAccountLasts } from './shell/whileAccountLasts'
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
  fetch: whileAccountLasts(send),
  WebSocket,
})
// On a desk the mouse is the finger.
if (matchMedia('(hover: hover) and (pointer: fine)').matches) {
  void import('./phone/browser/mouse').then(({ touchByMouse }) => touchByMouse())
}
// In a task of its own, so that a slow phone can take a tap before the page is built.
setTimeout(() => client.vue.mount('#app'))
