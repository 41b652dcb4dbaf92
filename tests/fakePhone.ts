/*
 * Plays the phone in memory for a client under test. One object has two sides: the client calls
 * what Phone declares, while the test drives the rest through tap, emit, fix, scan and the
 * download handles. Both meet in the variables of createFakePhone: dialogs, maps, the scanner,
 * pages and the player fill one set of buttons that tap presses, and many requests leave a line in
 * log for the test to read. Files and databases live in the stored map, which can outlast the
 * phone.
 */
import { readFileSync } from 'node:fs'
import initSqlJs from 'sql.js'
import { createDatabases } from '@/phone/database'
import { answerPermissions, type Refusals } from '@/phone/permissions'
import {
  PositionError,
  type ConnectionType,
  type Downloads,
  type GeoPoint,
  type Launch,
  type LifecycleEvent,
  type MapMarker,
  type MapView,
  type PageWindowOptions,
  type Phone,
  type PhoneContact,
  type Place,
  type PositionState,
} from '@/phone/phone'

/**
 * The path is relative to the working directory, so the tests have to run from the project's root.
 */
const loadSql = () => initSqlJs({ wasmBinary: readFileSync('node_modules/sql.js/dist/sql-wasm.wasm').buffer })

/**
 * The test's end of a download: nothing arrives until the test calls progress or end.
 */
interface FakeDownload {
  address: string
  path: string
  /** The first bytes come, and then more. */
  progress(received: number, total: number): void
  /**
   * Status 200 leaves an empty file at the path; with another status nothing is stored, and the
   * client just learns the number.
   */
  end(status: number): void
}

interface FakePhone extends Phone {
  /** What the phone was asked to show or do. */
  log: string[]
  /** The number on the client's icon, which changes a moment after what it counts. */
  badge?: number
  emit(event: LifecycleEvent): void
  /** A part of the client can't be loaded. */
  loseFile(cause: Error): void
  /** Presses a button that the phone itself shows: of a sheet, a question, a map, the scanner, a player. */
  tap(button: string): void
  setNetwork(type: ConnectionType): void
  /** Answers a position that is waited for. */
  fix(point: GeoPoint): void
  /** Holds a code before the open scanner. */
  scan(code: string): void
  /** What the user picks next in the gallery, or takes with the camera. */
  pictures: File[]
  /** The map shown. */
  map?: MapView & { markers: MapMarker[]; user?: GeoPoint }
  /** The page laid over the client. */
  page?: PageWindowOptions & { shown: boolean; depth: number }
  /** The downloads under way, the latest first. */
  downloads: Downloads & { all: FakeDownload[] }
  /** Content of the phone's storage by path; hand it to the next phone to keep it. */
  stored: Map<string, Uint8Array>
}

export interface FakePhoneOptions {
  network?: ConnectionType
  startTime?: number
  version?: string
  os?: 'Android' | 'iOS'
  /**
   * Used as it is, not copied, so two phones given the same map see each other's files.
   */
  stored?: Map<string, Uint8Array>
  launch?: Launch
  refusals?: Refusals
  /** Where the phone is; "silent" never answers. */
  position?: GeoPoint | PositionError['reason'] | 'silent'
  /**
   * Only reported by state(); take() answers by position alone, whatever stands here.
   */
  positionState?: PositionState
  /**
   * Serve the search, the geocoder and the reverse geocoder alike.
   */
  places?: Place[]
  /** Packages of the map applications installed. */
  apps?: string[]
  hasNoCamera?: boolean
  /** The client's own files can't be had. */
  isCutOff?: boolean
  /** The address book. */
  contacts?: PhoneContact[] | 'unreadable'
  /**
   * Authorised unless it says false. With refuses, asking for authorisation is logged first and
   * then throws.
   */
  shareServices?: { id: string; isAuthorised?: boolean; refuses?: boolean }[]
}

const shanghai = { lng: 121.47, lat: 31.23 }

export function createFakePhone(options: FakePhoneOptions = {}): FakePhone {
  const { startTime = 1, version = '1.0.0', os = 'Android', stored = new Map<string, Uint8Array>() } = options
  const { position = shanghai, positionState = 'on', places = [], refusals, apps = [] } = options
  const log: string[] = []
  const note = (text: string) => void log.push(text)
  const reactions = new Map<LifecycleEvent, (() => void)[]>()
  // Those who asked for a position while it is "silent"; fix() answers them.
  const waiting: ((point: GeoPoint) => void)[] = []
  // Holds the buttons of whatever opened last: the next one to open replaces the whole set, so a
  // test must tap before something else opens.
  let buttons: Record<string, () => void> = {}
  let network = options.network ?? 'wifi'
  // Keeps one listener, as do press and scanned; a later registration takes the place of the
  // former.
  let networkChanged = () => {}
  let press = () => {}
  let closeDialog: (() => void) | undefined
  let scanned: (code: string) => void = () => {}
  // Not part of stored, so the next phone starts without consent even if it gets the same storage.
  let agreed = false

  /** An open dialog takes the back key, which answers like its last button. */
  function ask<Answer>(choices: [button: string, answer: Answer][]): Promise<Answer> {
    // The promise stays open until a button is pressed, by tap() or through the back key. Answers
    // are found by the button's text, so two choices with the same text would leave only the later
    // one.
    return new Promise(resolve => {
      buttons = {}
      for (const [button, answer] of choices) {
        buttons[button] = () => {
          closeDialog = undefined
          resolve(answer)
        }
      }
      // The order of choices matters: the last must be the one that declines. An empty list would
      // fail here.
      closeDialog = buttons[choices.at(-1)![0]]
    })
  }

  const phone: FakePhone = {
    log,
    stored,
    loseFile() {},
    emit: event => reactions.get(event)?.forEach(react => react()),
    pressBack() {
      // An open dialog comes first. A page with onClose keeps the key from the client, and its
      // onClose runs only by a tap on 关闭.
      if (closeDialog) closeDialog()
      else if (!phone.page?.onClose) press()
    },
    tap(button) {
      if (!buttons[button]) throw new Error(`The phone shows no button ${button}, only ${Object.keys(buttons)}`)
      buttons[button]()
    },
    setNetwork(type) {
      network = type
      networkChanged()
    },
    pictures: [],
    // The list is emptied before anyone is answered, so a position asked for by one of the answers
    // waits for the next fix().
    fix: point => waiting.splice(0).forEach(answer => answer(point)),
    scan: code => scanned(code),

    lifecycle: {
      // Starts in a microtask, after the code that registers it has run to its end, never in the
      // midst of it.
      ready: start => void Promise.resolve().then(start),
      startTime: () => startTime,
      on: (event, react) => void reactions.set(event, [...(reactions.get(event) ?? []), react]),
      closeSplashScreen: () => note('splash screen closed'),
      quit: () => note('quit'),
      reload: () => note('reload'),
      forgetSessions: async () => note('sessions forgotten'),
      canReload: async () => !options.isCutOff,
      // Puts the client's reaction in place of the empty loseFile, so a loss reported before this
      // goes unnoticed.
      onLostFile: react => (phone.loseFile = react),
      installedVersion: async () => version,
    },
    device: {
      os,
      model: 'Test phone',
      uuid: async () => 'test-device',
      keepAwake: on => note(on ? 'kept awake' : 'may sleep'),
      setFullScreen: on => note(on ? 'full screen' : 'full screen left'),
    },
    network: { type: () => network, onChange: react => (networkChanged = react) },
    privacy: { isAgreed: () => agreed, agree: () => (agreed = true), disagree: () => (agreed = false) },
    database: createDatabases(
      {
        load: async path => stored.get(path),
        save: async (path, bytes) => void stored.set(path, bytes),
        remove: async path => void stored.delete(path),
      },
      loadSql,
    ),
    launch: options.launch ?? { launcher: 'default', argument: '' },

    dialogs: {
      actionSheet(texts, cancel) {
        note(`sheet: ${[...texts, cancel].join(', ')}`)
        // Answers are positions in texts: for texts A and B, A gives 0, B gives 1, and cancel or
        // the back key gives -1.
        return ask([...texts.map((text, index): [string, number] => [text, index]), [cancel, -1]])
      },
      async alert(text) {
        note(`alert: ${text}`)
      },
      confirm({ title, text, yes, no }) {
        note(`question: ${title} ${text}`)
        return ask([
          [yes, true],
          [no, false],
        ])
      },
    },
    clipboard: {
      async write(text) {
        note(`copied: ${text}`)
      },
    },
    notifications: {
      show: (text, payload, { title }) => note(`notification: ${title} | ${text} | ${payload}`),
      clear: () => note('notifications cleared'),
      setBadge: count => void (phone.badge = count),
    },
    sharing: {
      services: async () =>
        (options.shareServices ?? []).map(({ id, isAuthorised = true, refuses }) => ({
          id,
          isAuthorised,
          async authorise() {
            note(`asked to share through ${id}`)
            if (refuses) throw new Error('refused')
          },
          send: async message => note(`shared through ${id}: ${JSON.stringify(message)}`),
        })),
    },
    permissions: {
      async request(names) {
        // Only the last part of a name is logged: android.permission.CAMERA becomes CAMERA.
        note(`permissions: ${names.map(name => name.split('.').pop()).join(', ')}`)
        return answerPermissions(names, refusals)
      },
    },
    position: {
      state: async () => positionState,
      async take() {
        note('position taken')
        // Has to come before the next line, which takes any other text for the reason of a
        // failure.
        if (position === 'silent') return new Promise(resolve => waiting.push(resolve))
        if (typeof position === 'string') throw new PositionError(position)
        return position
      },
    },
    maps: {
      open(view) {
        // A new object, so later changes show in phone.map and leave the caller's view alone.
        // Markers given in the view win over the empty list.
        const map = (phone.map = { markers: [], ...view } as NonNullable<FakePhone['map']>)
        // The third button exists only if the view names an action, and onAction must then be
        // given too.
        buttons = { 返回: view.onBack, 定位: view.onLocate, ...(view.action && { [view.action]: view.onAction! }) }
        return {
          // Without a zoom, the map keeps the one it has.
          show: (centre, zoom = map.zoom) => void Object.assign(map, { centre, zoom }),
          mark: markers => void (map.markers = markers),
          showUser: point => void (map.user = point),
          close: () => void (phone.map = undefined),
        }
      },
      // A place must have the text in its name, and its city must fit if one is given; any other
      // kind of where narrows nothing.
      search: async (text, where) =>
        places.filter(({ name, city }) => name.includes(text) && (!('city' in where) || city.includes(where.city))),
      async geocode(address) {
        // Compares with the city alone and takes the first that contains the whole text, so a
        // street address finds nothing and throws.
        const place = places.find(({ city }) => city.includes(address))
        if (!place) throw new Error('No such address')
        return { lng: place.lng, lat: place.lat }
      },
      // Both coordinates must be exactly equal; a point merely close to a place gives an empty
      // text.
      reverseGeocode: async ({ lng, lat }) => places.find(at => at.lng === lng && at.lat === lat)?.address ?? '',
    },
    scanner: {
      open(on) {
        note('scanner opened')
        scanned = on.code
        buttons = { 取消: on.cancel, 故障: on.error }
        return () => note('scanner closed')
      },
    },
    gallery: {
      async choose(most, tooMany) {
        // With five pictures and a most of 3, tooMany runs, the first three are returned, and all
        // five are gone from the gallery.
        if (phone.pictures.length > most) tooMany()
        return phone.pictures.splice(0).slice(0, most)
      },
    },
    camera: options.hasNoCamera ? undefined : { take: async () => phone.pictures.shift() },
    async compressPicture(picture, quality) {
      note(`compressed to ${quality}`)
      // Cuts instead of compressing: 1500 bytes become 1000, and a smaller file keeps its size.
      // The result is no readable picture, only one with the type of a JPEG.
      return picture.slice(0, 1000, 'image/jpeg')
    },
    async readContacts() {
      if (options.contacts === 'unreadable') throw new Error('No address book')
      return options.contacts ?? []
    },
    windows: {
      openPage(page) {
        // The same object as phone.page, so the test sees at once what show, hide and back change.
        const shown = (phone.page = { ...page, shown: !page.hidden, depth: 0 })
        if (page.onClose) buttons = { 关闭: page.onClose }
        return {
          show: () => void (shown.shown = true),
          hide: () => void (shown.shown = false),
          close: () => void (phone.page = undefined),
          // True if there was a page to go back to: from depth 1 it gives true and leaves 0, from
          // 0 it gives false and stays there. The test sets the depth.
          back: () => shown.depth > 0 && shown.depth-- > 0,
        }
      },
      playVideo(address, onBack, start = 0) {
        note(`video: ${address}`)
        buttons = { 返回: onBack }
        return () => {
          note('video closed')
          // Closing returns the position the video began at, as if no time had been played.
          return start
        }
      },
    },
    apps: {
      isInstalled: ({ packageName }) => apps.includes(packageName),
      open: (address, fileName) => note(`opened: ${[address, fileName].filter(Boolean).join(' as ')}`),
      dial: number => note(`dialled: ${number}`),
      writeSms: (number, text) => note(`SMS to ${number}: ${text}`),
      openSettings: page => note(`settings: ${page}`),
      install: file => note(`installed: ${file}`),
    },
    files: {
      addressOf: async path => (stored.has(path) ? `phone:${path}` : undefined),
      remove: async path => void stored.delete(path),
    },
    downloads: {
      all: [],
      start(address, path, { onProgress, onChange } = {}) {
        const { all } = phone.downloads
        const leave = () => void all.splice(all.indexOf(load), 1)
        // Replaced at once by the promise's own resolve, as the executor runs synchronously. After
        // an abort nobody calls it, and ended stays open.
        let end = (_status: number) => {}
        const ended = new Promise<number>(resolve => (end = resolve))
        const load: FakeDownload = {
          address,
          path,
          progress(received, total) {
            // The state is reported before the bytes, so a listener hears that the download runs
            // before it hears how far it is.
            onChange?.('running')
            onProgress?.(received, total)
          },
          end(status) {
            leave()
            // Stored before ended resolves, so whoever waits for it already finds the file through
            // addressOf.
            if (status === 200) stored.set(path, new Uint8Array())
            // Means the variable above, not this method, whose name is not in scope in its own
            // body.
            end(status)
          },
        }
        all.unshift(load)
        return { pause: () => onChange?.('paused'), resume: () => onChange?.('running'), abort: leave, ended }
      },
    },
    onBackKey: react => (press = react),
    holdsBackKey: () => Boolean(closeDialog ?? phone.page?.onClose),
    toast: text => note(`toast: ${text}`),
  }
  return phone
}
