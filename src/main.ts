import { createWebHashHistory } from 'vue-router'
import { createBrowserPhone } from './phone/browser'
import { createStandIn } from './phone/browser/standIn'
import { createClient } from './shell/client'
import { createSettings } from './shell/settings'
import './ui/tokens.css'
import './ui/base.css'

const client = createClient({
  history: createWebHashHistory(),
  phone: createBrowserPhone(import.meta.env.MODE === 'production' ? {} : createStandIn()),
  settings: createSettings(import.meta.env, location.origin),
  fetch: (...request) => fetch(...request),
  WebSocket,
})
client.vue.mount('#app')
