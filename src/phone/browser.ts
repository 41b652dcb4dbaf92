import { browserClipboard, createBrowserApps, createBrowserSharing } from './browser/apps'
import { holdsBackKey, onBackKey, pressBack } from './browser/backKey'
import { createBrowserDevice } from './browser/device'
import { browserDialogs } from './browser/dialogs'
import { createBrowserDownloads, createBrowserFiles } from './browser/downloads'
import { createBrowserLifecycle } from './browser/lifecycle'
import { browserMaps } from './browser/maps'
import { showNativeToast } from './browser/nativeToast'
import { createBrowserNetwork } from './browser/network'
import { createBrowserNotifications } from './browser/notifications'
import { browserCamera, browserGallery, compressPicture } from './browser/pictures'
import { createBrowserPosition } from './browser/position'
import { createBrowserScanner } from './browser/scanner'
import type { StandIn } from './browser/standIn'
import { browserWindows } from './browser/windows'
import { createBrowserBytes, createDatabases } from './database'
import { answerPermissions } from './permissions'
import type { Phone } from './phone'

async function loadSql() {
  // Both parts load side by side, and not before this function is called.
  const [{ default: initSqlJs }, { default: wasm }] = await Promise.all([
    import('sql.js'),
    import('sql.js/dist/sql-wasm-browser.wasm?url'),
  ])
  // Whatever file sql.js asks for, it gets the address that the bundler gave the wasm.
  return initSqlJs({ locateFile: () => wasm })
}

const agreedKey = 'phone.privacyAgreed'

/** The phone as far as a plain browser can be one. */
export function createBrowserPhone(standIn: StandIn = {}): Phone {
  const files = createBrowserBytes<Blob>()
  return {
    lifecycle: createBrowserLifecycle(standIn),
    device: createBrowserDevice(),
    network: createBrowserNetwork(standIn),
    privacy: {
      // The session's storage outlasts a reload but not the tab. Anything but '1', a missing entry
      // included, counts as not agreed.
      isAgreed: () => sessionStorage.getItem(agreedKey) === '1',
      agree: () => sessionStorage.setItem(agreedKey, '1'),
      disagree: () => sessionStorage.removeItem(agreedKey),
    },
    database: createDatabases(createBrowserBytes(), loadSql),
    dialogs: browserDialogs,
    clipboard: browserClipboard,
    notifications: createBrowserNotifications(),
    launch: standIn.launch ?? { launcher: 'default', argument: '' },
    sharing: createBrowserSharing(browserDialogs),
    permissions: { request: async names => answerPermissions(names, standIn.refusals) },
    position: createBrowserPosition(standIn),
    maps: browserMaps,
    scanner: createBrowserScanner(standIn),
    gallery: browserGallery,
    camera: browserCamera,
    compressPicture,
    async readContacts() {
      // An empty list is still an address book and is returned; only a missing one fails.
      if (!standIn.contacts) throw new Error('A browser has no address book')
      return standIn.contacts
    },
    windows: browserWindows,
    apps: createBrowserApps(browserDialogs),
    files: createBrowserFiles(files),
    downloads: createBrowserDownloads(files),
    onBackKey,
    holdsBackKey,
    pressBack,
    toast: showNativeToast,
  }
}
