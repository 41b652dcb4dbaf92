/** What the packaging runtime offers; the page never reaches for it in another way. */
export interface Phone {
  lifecycle: Lifecycle
  device: Device
  network: Network
  privacy: Privacy
  database: Databases
  dialogs: NativeDialogs
  clipboard: Clipboard
  notifications: Notifications
  launch: Launch
  sharing: Sharing
  permissions: Permissions
  position: Positioning
  maps: Maps
  scanner: Scanner
  gallery: Gallery
  /** Missing where the phone gives none. */
  camera?: Camera
  /** A smaller copy that holds the picture alone, not where it was taken; rejects where it can't be read. */
  compressPicture(picture: Blob, quality: number): Promise<Blob>
  /** The whole address book; rejects where it can't be read. */
  readContacts(): Promise<PhoneContact[]>
  windows: Windows
  apps: Apps
  files: Files
  downloads: Downloads
  /**
   * Called on each press of the hardware back key, also while a page, a film, a map or the scanner lies over this one.
   * Dialogs, and pages with `onClose`, keep it to themselves.
   */
  onBackKey(press: () => void): void
  /** Whether what the phone shows itself would take a press. */
  holdsBackKey(): boolean
  /** Presses the key for the user: what has asked for its presses hears this one, too. */
  pressBack(): void
  /** The phone's own short notice, outside the page. */
  toast(text: string): void
}

export type LifecycleEvent = 'pause' | 'resume' | 'background' | 'foreground'

export interface Lifecycle {
  /** Runs once the runtime is ready, at once when it already is. */
  ready(start: () => void): void
  /**
   * Start of this run in milliseconds; a reload of the page keeps it. `phone.startTime` in the session storage tells
   * index.html of a reload, which then shows no start picture.
   */
  startTime(): number
  on(event: LifecycleEvent, react: () => void): void
  /** Removes the phone's start picture, and the page's own with the class `starting` of its root element. */
  closeSplashScreen(): void
  quit(): void
  /** Loads the page afresh within the same run. */
  reload(): void
  /** Forgets what servers have left with the page, such as who is signed in. */
  forgetSessions(): Promise<unknown>
  /** Whether all that it needs for that can be had. */
  canReload(): Promise<boolean>
  /** Called for each file of the client that couldn't be loaded when it was wanted. */
  onLostFile(react: (cause: Error) => void): void
  installedVersion(): Promise<string>
}

export interface Device {
  os: 'Android' | 'iOS'
  model: string
  /** Needs the right to read device information. */
  uuid(): Promise<string>
  /** Keeps the screen lit. */
  keepAwake(on: boolean): void
  setFullScreen(on: boolean): void
}

export type ConnectionType = 'unknown' | 'none' | 'ethernet' | 'wifi' | '2g' | '3g' | '4g' | '5g' | 'cellular'

export interface Network {
  type(): ConnectionType
  onChange(react: () => void): void
}

interface Privacy {
  isAgreed(): boolean
  agree(): void
  disagree(): void
}

export interface Notifications {
  /** The number on the app's icon; some phones show it with a title and a text. */
  setBadge(count: number, title: string, text: string): void
  /** A tap starts the app with the payload; `cover` replaces the app's previous notification. */
  show(text: string, payload: string, options: { title: string; cover?: boolean }): void
  /** Removes the app's notifications. */
  clear(): void
}

/**
 * How this run was started, also once its page was loaded anew. A tap on a notification while the app runs only brings
 * it to the front.
 */
export interface Launch {
  launcher: 'default' | 'scheme' | 'push' | 'miniProgram'
  /** The address, or the payload of the notification tapped. */
  argument: string
}

export type SqlValue = string | number | null
export type SqlRow = Record<string, SqlValue>

export interface Databases {
  /** `path` is that of its file, such as `_doc/zarndata.db`. */
  open(name: string, path: string): Promise<void>
  close(name: string): Promise<void>
  /** Values go in by their place holders, never into the statement's text. */
  execute(name: string, sql: string, values?: SqlValue[]): Promise<void>
  select(name: string, sql: string, values?: SqlValue[]): Promise<SqlRow[]>
}

export interface NativeDialogs {
  /** Answers the tapped button's index, -1 for the cancel button and the back key; `red` is the button that destroys. */
  actionSheet(buttons: string[], cancel: string, red?: string): Promise<number>
  alert(text: string): Promise<void>
  confirm(question: { title: string; text: string; yes: string; no: string }): Promise<boolean>
}

export interface Clipboard {
  write(text: string): Promise<void>
}

export interface Sharing {
  services(): Promise<SharingService[]>
}

export interface SharingService {
  id: string
  isAuthorised: boolean
  authorise(): Promise<void>
  send(message: ShareMessage): Promise<void>
}

interface ShareMessage {
  href: string
  title: string
  content: string
  thumbs: string[]
  pictures: string[]
  extra: { scene: string }
}

interface Permissions {
  /** One system request for the whole group; the names are Android's, such as `android.permission.CAMERA`. */
  request(names: string[]): Promise<PermissionAnswer>
}

/** Names of permissions by outcome; the system won't ask again for those that are refused for good. */
export interface PermissionAnswer {
  granted: string[]
  refused: string[]
  refusedForGood: string[]
}

/** A point in GCJ-02, as all maps of the country use it. */
export interface GeoPoint {
  lng: number
  lat: number
}

export interface Positioning {
  state(): Promise<PositionState>
  /** May stay without an answer; rejects with a PositionError. */
  take(): Promise<GeoPoint>
}

/** "restricted": the service is on, but not for this app. "notAsked": taking a position makes the system ask. */
export type PositionState = 'on' | 'off' | 'restricted' | 'notAsked'

export class PositionError extends Error {
  constructor(readonly reason: 'off' | 'refused' | 'weak' | 'unknown') {
    super(`No position: ${reason}`)
  }
}

export interface Maps {
  /** Lays a full-screen map over the page. */
  open(view: MapView): MapWindow
  search(text: string, where: { city: string } | { near: GeoPoint; within: number }): Promise<Place[]>
  /** The point of an address; rejects when there is none. */
  geocode(address: string): Promise<GeoPoint>
  /** The address at a point, empty where there is none. */
  reverseGeocode(point: GeoPoint): Promise<string>
}

export interface Place extends GeoPoint {
  name: string
  address: string
  city: string
}

export interface MapMarker extends GeoPoint {
  /** Stands in a bubble over the marker. */
  text?: string
  tap?(): void
}

export interface MapView {
  centre?: GeoPoint
  zoom: number
  markers?: MapMarker[]
  /** Text of the main button. */
  action?: string
  search?: string
  onBack(): void
  onLocate(): void
  onAction?(): void
  onSearch?(text: string): void
  onTap?(point: GeoPoint): void
}

export interface MapWindow {
  show(centre: GeoPoint, zoom?: number): void
  /** Takes the place of all earlier markers. */
  mark(markers: MapMarker[]): void
  showUser(point: GeoPoint): void
  close(): void
}

export interface Scanner {
  /** Lays a scanner for QR codes over the page; gives the function that closes it. */
  open(on: { code(text: string): void; cancel(): void; error(): void }): () => void
}

export interface Gallery {
  /** Pictures that the user picks, none when it is left; `tooMany` runs when more than `most` are picked. */
  choose(most: number, tooMany: () => void): Promise<File[]>
}

export interface Camera {
  /** Takes one JPEG; nothing when it is left. */
  take(): Promise<File | undefined>
}

export interface PhoneContact {
  name?: string | null
  numbers: string[]
}

export interface Windows {
  /**
   * Lays another page over this one. The client's own come with an address relative to it, such as
   * `static/pay/aliPay.html`, and read its local storage.
   */
  openPage(options: PageWindowOptions): PageWindow
  /** Plays over the whole page, from a second on; gives the function that closes the player and tells where it stood. */
  playVideo(address: string, onBack: () => void, start?: number): () => number
}

export interface PageWindowOptions {
  id: string
  address: string
  hidden?: boolean
  /** Fills the whole height and leads out by itself. */
  bare?: boolean
  /** Shows a floating button to close it. */
  onClose?(): void
  /** Gets every address that the page wants to open; none is opened. */
  intercept?(address: string): void
  /** Runs for each page loaded, with its address where it can be known. */
  onLoad?(address: string): void
}

export interface PageWindow {
  show(): void
  hide(): void
  close(): void
  /** Steps back in the page's own history; false when there is nowhere to go. */
  back(): boolean
}

/** Other applications and the system's own pages. */
export interface Apps {
  /** Android asks by the package, iOS by the scheme. */
  isInstalled(app: { packageName: string; scheme: string }): boolean
  /** Hands an address to the application that its scheme belongs to, or a file of the phone to one that reads it. */
  open(address: string, fileName?: string): void
  dial(number: string): void
  /** Opens the composer for an SMS, which the user sends or not. */
  writeSms(number: string, text: string): void
  openSettings(page: 'app' | 'position'): void
  /** Starts the system's installer for a file of the phone. */
  install(address: string): void
}

/** Files of the app's own on the phone, by their path. */
export interface Files {
  /** Where the page finds a file in this run; nothing when it is missing. */
  addressOf(path: string): Promise<string | undefined>
  remove(path: string): Promise<void>
}

interface DownloadEvents {
  onProgress?(received: number, total: number): void
  /** The first bytes are coming, or no more for now. */
  onChange?(state: 'running' | 'paused'): void
}

export interface Download {
  pause(): void
  resume(): void
  /** Ends it for good; what has come is dropped. */
  abort(): void
  /**
   * The status once the file is complete or has failed, 0 when the connection was lost, 507 when the phone has no room
   * for it; silent after an abort.
   */
  ended: Promise<number>
}

export interface Downloads {
  start(address: string, path: string, events?: DownloadEvents): Download
}
