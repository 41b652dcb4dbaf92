import { createWebHashHistory } from 'vue-router'
import { sendWatched } from '@/core/sendWatched'
import { createSettings } from '@/core/settings'
import { createBrowserPhone } from './phone/browser'
import { createStandIn } from './phone/browser/standIn'
import { createClient } from './shell/client'
import './ui/base.css'
import './ui/tokens.css'

const client = createClient({
  history: createWebHashHistory(),
  phone: createBrowserPhone(import.meta.env.MODE === 'production' ? {} : createStandIn()),
  settings: createSettings(import.meta.env, location.origin),
  fetch: sendWatched,
  WebSocket,
})
client.vue.mount('#app')
