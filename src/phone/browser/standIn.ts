import type { Refusals } from '../permissions'
import type { ConnectionType, GeoPoint, Launch, PageWindow, PhoneContact, PositionError } from '../phone'
import { pressBack, takeBackKey } from './backKey'
import { contacts } from './contacts'
import { startKey } from './lifecycle'
import { showNativeToast } from './nativeToast'
import { browserWindows } from './windows'

/** What a phone would do and a browser can't: steered through `phoneStandIn` in local builds, empty in all others. */
export interface StandIn {
  /** In place of the browser's own position; "silent" never answers. */
  position?: GeoPoint | PositionError['reason'] | 'silent'
  /** Where the phone is when the browser doesn't know. */
  home?: GeoPoint
  refusals?: Refusals
  /** What the scanner reads. */
  code?: string
  network?: ConnectionType
  launch?: Launch
  contacts?: PhoneContact[]
  forgetSessions?(): Promise<unknown>
}

const stateKey = 'phone.standIn'
const home = { lng: 113.791451, lat: 22.809441 }

/**
 * Gives the page's console a phone to steer; what it is told lasts as long as the tab. `forget` clears what the app
 * forgets when somebody signs out.
 */
export function createStandIn(forget: () => void): StandIn {
  const standIn: StandIn = { home, contacts, ...JSON.parse(sessionStorage.getItem(stateKey) ?? '{}') }
  standIn.forgetSessions = () => fetch('/local/forgetSession')
  let chosen: File[] | undefined
  let otherApp: PageWindow | undefined
  let leaveBackKey = () => {}

  function set(changes: StandIn) {
    Object.assign(standIn, changes)
    sessionStorage.setItem(stateKey, JSON.stringify(standIn))
    if (changes.network) dispatchEvent(new Event('online'))
  }

  function showHidden() {
    Object.defineProperty(document, 'hidden', { configurable: true, value: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }

  function showAgain() {
    Reflect.deleteProperty(document, 'hidden')
    document.dispatchEvent(new Event('visibilitychange'))
  }

  function leaveApp() {
    leaveBackKey()
    otherApp?.close()
    showAgain()
  }

  function restart(keys: Record<string, string>) {
    forget()
    localStorage.setItem('appStartDate', sessionStorage.getItem(startKey) ?? '')
    for (const [key, value] of Object.entries(keys)) localStorage.setItem(key, value)
    location.reload()
  }

  document.addEventListener(
    'click',
    event => {
      const field = event.target
      if (!chosen || !(field instanceof HTMLInputElement) || field.type !== 'file') return
      event.preventDefault()
      const files = new DataTransfer()
      chosen.forEach(file => files.items.add(file))
      chosen = undefined
      field.files = files.files
      field.dispatchEvent(new Event('change', { bubbles: true }))
    },
    true,
  )

  Object.assign(window, {
    phoneStandIn: {
      set,
      async signIn(role: string) {
        const answer = await fetch(`/local/identity?role=${role}`).then(reply => reply.json())
        if (Number(answer.code) === 1) restart(answer.data)
        else showNativeToast(answer.msg)
      },
      signOut: () => restart({}),
      /** Starts the app afresh, as a tap on a notification or a link does. */
      start(launch?: Launch) {
        set({ launch })
        sessionStorage.removeItem(startKey)
        location.reload()
      },
      files: (...files: File[]) => (chosen = files),
      back: pressBack,
      /** Puts another application in front of this one. */
      openApp(address: string) {
        otherApp = browserWindows.openPage({ id: 'otherApp', address, bare: true })
        leaveBackKey = takeBackKey(leaveApp)
        showHidden()
      },
      leaveApp,
      background: showHidden,
      foreground: showAgain,
    },
  })
  return standIn
}
