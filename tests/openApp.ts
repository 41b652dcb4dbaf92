import { readFileSync } from 'node:fs'
import { onTestFinished } from 'vitest'
import { createMemoryHistory, loadRouteLocation, type RouteComponent } from 'vue-router'
import type { Path } from '@/core/calls'
import { isDone, type Reply } from '@/core/reply'
import { routeRecord, type RouteName } from '@/core/routes'
import { createSettings, type Settings } from '@/core/settings'
import { readText } from '@/core/storage'
import { createClient } from '@/shell/client'
import { createFakePhone, type FakePhoneOptions } from './fakePhone'
// It comes at once when something is asked.
import '@/shell/overlays/MessageBox.vue'
import { createPlatform } from '../local-platform/createPlatform'
import { sessionOf } from '../local-platform/account/session'
import { identityKeys, type Role } from '../local-platform/demo'
import type { Db, Entry, Platform } from '../local-platform/platform'
import { expectError } from './console'
import { loosen, type Looseness } from './loosen'
import { shownText } from './shownText'
import { createPlatformSocket } from './socket'
import { isTimeHeld, trackTimers } from './timers'

export interface OpenOptions {
  /** Who is signed in. */
  as?: Role
  /** Texts that earlier screens left in local storage. */
  keys?: Record<string, string | number>
  phone?: FakePhoneOptions
  settings?: Partial<Settings>
  seed?: (db: Db, platform: Platform) => void
  /** A platform that an earlier client of the same test used. */
  platform?: Platform
  /** How answers travel: late and out of order, all refused, or never. */
  line?: 'late' | 'refusing' | 'lost'
  /** In which ways answers are written otherwise than the platform does. */
  loose?: readonly Looseness[]
  /** True: the app starts afresh instead of being reloaded on the route. */
  freshStart?: boolean
}

interface SentRequest {
  path: string
  form: Record<string, string | File>
  entries: Entry[]
}

const [body] = /<div id="app">.*(?=<script)/s.exec(readFileSync('index.html', 'utf8'))!
const idleTurns = 4
const patience = 20_000
const realNow = Date.now

/** Mounts the whole client on a route, against a local platform of its own. */
export async function openApp(route: RouteName, options: OpenOptions = {}) {
  document.body.innerHTML = body
  const stopTimers = trackTimers()
  const platform = options.platform ?? createPlatform(options.seed)
  const phone = createFakePhone(options.phone)
  const sent: SentRequest[] = []
  const history = createMemoryHistory()
  // As in a browser, the page hears of each step, also of one that the router takes back.
  const go = history.go.bind(history)
  history.go = (...steps) => {
    go(...steps)
    dispatchEvent(new Event('popstate'))
  }
  // A step keeps what it holds when it is written anew.
  const { replace } = history
  history.replace = (to, state) => replace(to, { ...history.state, ...state })
  let pending = 0
  /** How many of the pending requests are told to take their time. */
  let late = 0
  /** How many calls of until() wait for something. */
  let waiting = 0
  const losing: Path[] = []
  const silent: Path[] = []

  // As in a browser, a way back leads out of the app.
  expectError('No match found for location with path "/"')
  history.replace('/')
  history.push(routeRecord(route).path.replace(/:\w+/g, '1'))

  localStorage.clear()
  if (!options.freshStart) localStorage.setItem('appStartDate', String(phone.lifecycle.startTime()))
  const keys = { ...(options.as && identityKeys(platform.db, options.as)), ...options.keys }
  for (const [key, value] of Object.entries(keys)) localStorage.setItem(key, String(value))

  const device = { session: sessionOf(platform.db, String(keys.craftsmanId)) }

  async function travel(path: string, call: ReturnType<Platform['call']>): typeof call {
    const { status, body } = await call
    const isSilent = silent.includes(path as Path) && isDone(body as Reply)
    const answer = { status, body: isSilent ? '' : loosen(body, options.loose ?? []) }
    if (options.line === 'lost' || losing.includes(path as Path)) throw new TypeError('Failed to fetch')
    if (options.line === 'late') await new Promise(resolve => realTimeout(resolve, [8, 2, 0, 5][sent.length % 4]))
    // Calls without a code never refuse.
    const mayRefuse = answer.body instanceof Object && 'code' in answer.body
    return options.line === 'refusing' && mayRefuse ? { status: 200, body: { code: 0, msg: '系统繁忙' } } : answer
  }

  async function send(address: string, init?: RequestInit) {
    const { pathname, search, searchParams } = new URL(address)
    const form = init?.body instanceof FormData ? init.body : []
    const entries = [...searchParams, ...form] as Entry[]
    sent.push({ path: pathname, form: Object.fromEntries(entries), entries })
    pending++
    try {
      const { status, body: answer } = await travel(pathname, platform.call(pathname, entries, device))
      if (status >= 500) expectError(`${pathname}${search}: ${status}`)
      const text = JSON.stringify(answer ?? null)
      return { ok: status < 400, status, json: async () => JSON.parse(text), text: async () => text } as Response
    } finally {
      pending--
    }
  }

  const { app, vue, router } = createClient({
    history,
    phone,
    // A frame would really load its page.
    settings: { ...createSettings({}, 'http://local'), companyAlbum: 'about:blank', ...options.settings },
    fetch: send as typeof fetch,
    WebSocket: createPlatformSocket(platform),
  })

  /** Waits until no request or move is on its way and the page has followed. */
  async function settle() {
    const start = realNow()
    for (let idle = 0, busy = 0; idle < idleTurns; idle++) {
      // What lasts, such as a late answer or a file to load, leaves the processor to others.
      await new Promise(resolve => (busy > 20 ? realTimeout(resolve, 1) : setImmediate(resolve)))
      if (!pending && !app.isLeaving()) continue
      busy++
      if (realNow() - start > patience) throw new Error(`${app.isLeaving() ? 'A move' : 'A request'} never ends`)
      idle = -1
    }
  }

  const { wait } = platform
  /** The time of a late answer begins once all is done that the test does meanwhile, however busy the machine is. */
  platform.wait = async ms => {
    if (!ms || isTimeHeld()) return wait(ms)
    late++
    for (let idle = 0; isOpen && idle < idleTurns; idle++) {
      await new Promise(resolve => realTimeout(resolve, 1))
      if (waiting || pending > late || app.isLeaving()) idle = -1
    }
    await wait(ms)
    late--
  }

  const text = () => shownText(document.body)

  /**
   * Waits for something that no request announces, such as a file that is loaded later. Late answers don't come
   * meanwhile: what these bring, settle() waits for.
   */
  async function until(isTrue: () => unknown, what = isTrue.toString()) {
    waiting++
    try {
      for (let turn = 0; turn < 1500; turn++) {
        if (isTrue()) return
        await new Promise(resolve => setImmediate(resolve))
        if (turn > 100) await new Promise(resolve => realTimeout(resolve, 5))
      }
    } finally {
      waiting--
    }
    throw new Error(`Waited in vain: ${what}\n${text()}`)
  }

  let isOpen = true
  function leave() {
    if (!isOpen) return
    isOpen = false
    vue.unmount()
    stopTimers()
    document.body.innerHTML = ''
    localStorage.clear()
  }
  onTestFinished(() => {
    leave()
    sessionStorage.clear()
    // The runner keeps what a test has left behind, and a world is large.
    for (const table of Object.keys(platform.db)) Reflect.deleteProperty(platform.db, table)
  })

  vue.mount('#app')
  await settle()

  return {
    options,
    leave,
    app,
    phone,
    platform,
    router,
    sent,
    /** The server acts on these, but its answers never arrive. */
    losing,
    /** Calls that answer nothing when all went well. */
    silent,
    /** The platform no longer knows who is signed in. */
    endSession: () => void (device.session = ''),
    settle,
    until,
    text,
    /** Runs a composable as a part of the client. */
    use: <T>(composable: () => T) => vue.runWithContext(composable),
    route: () => router.currentRoute.value.name as RouteName,
    /** Puts another screen, or what loads it, in place of a route's own. */
    async putScreen(name: RouteName, screen: RouteComponent | (() => Promise<RouteComponent>)) {
      app.preload(name)
      const to = await loadRouteLocation(router.resolve({ name }))
      to.matched[0]!.components!.default = screen
    },
    /** Requests of a path, oldest first. */
    sentTo: (path: Path) => sent.filter(request => request.path === path).map(request => request.form),
    /** Taps the last one of that name; in a list whose rows slide, tapRow() tells them apart. */
    async tap(label: string) {
      findTappable(label).click()
      await settle()
    },
    async fill(label: string, value: string) {
      const field = findField(label)
      field.value = value
      field.dispatchEvent(new Event('input', { bubbles: true }))
      field.dispatchEvent(new Event('change', { bubbles: true }))
      await settle()
    },
  }
}

/** What stands under a whole key in storage; empty when it is unset. */
export const stored = (key: string) => readText(localStorage, key)

/** The code in the newest SMS. */
export const lastCode = ({ platform }: { platform: Platform }) => /码(\d+)/.exec(platform.db.sms[0]!.text)![1]!

/** The client as it comes up after a reload of the page. */
export function reloadApp({ route, options, platform, phone, leave }: Awaited<ReturnType<typeof openApp>>) {
  const name = route()
  const keys = Object.fromEntries(Object.entries(localStorage))
  leave()
  const sameDevice = { ...options.phone, stored: phone.stored }
  return openApp(name, { ...options, as: undefined, keys, platform, phone: sameDevice, freshStart: false })
}

const realTimeout = globalThis.setTimeout
const isShown = (element: HTMLElement) =>
  !element.closest('[hidden]') && !closestHidden(element) && !(element as HTMLButtonElement).disabled

function closestHidden(element: HTMLElement | null): boolean {
  for (let at = element; at; at = at.parentElement) if (at.style.display === 'none') return true
  return false
}

const clean = (text: string | null) => (text ?? '').replace(/\s+/g, ' ').trim()

/** What a finger would hit: the last shown element of that name, a control before a mere text. */
function findTappable(label: string): HTMLElement {
  const all = [...document.querySelectorAll<HTMLElement>('body *')].reverse()
  const isControl = (element: HTMLElement) => element.matches('button, a, label, input, [role]')
  function last(isMeant: (element: HTMLElement) => boolean) {
    const meant = all.filter(element => isMeant(element) && isShown(element))
    return meant.find(isControl) ?? meant[0]
  }
  const found =
    last(element => element.getAttribute('aria-label') === label || clean(element.textContent) === label) ??
    last(element => clean(element.textContent).includes(label))
  if (!found) throw new Error(`Nothing to tap is called ${label}:\n${document.body.textContent}`)
  return found
}

type Field = HTMLInputElement | HTMLTextAreaElement

function findField(label: string): Field {
  const fields = [...document.querySelectorAll<Field>('input, textarea')].filter(isShown)
  const found =
    fields.findLast(field => field.placeholder === label || field.getAttribute('aria-label') === label) ??
    fields.findLast(field => clean(field.closest('label, .van-field, .row')?.textContent ?? '').startsWith(label))
  if (!found) throw new Error(`No field is called ${label}`)
  return found
}
