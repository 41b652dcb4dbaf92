/** What the packaging runtime offers; the page never reaches for it in another way. */
export interface Phone {
  lifecycle: Lifecycle
  device: Device
  network: Network
  privacy: Privacy
  database: Databases
  notifications: Notifications
  launch: Launch
  /** Called on each press of the hardware back key. */
  onBackKey(press: () => void): void
  /** The phone's own short notice, outside the page. */
  toast(text: string): void
}

export type LifecycleEvent = 'pause' | 'resume' | 'background' | 'foreground'

export interface Lifecycle {
  /** Runs once the runtime is ready, at once when it already is. */
  ready(start: () => void): void
  /** Start of this run in milliseconds; a reload of the page keeps it. */
  startTime(): number
  on(event: LifecycleEvent, react: () => void): void
  closeSplashScreen(): void
  quit(): void
  /** Loads the page afresh within the same run. */
  reload(): void
  installedVersion(): Promise<string>
}

export interface Device {
  os: 'Android' | 'iOS'
  model: string
  /** Needs the right to read device information. */
  uuid(): Promise<string>
}

export type ConnectionType = 'unknown' | 'none' | 'ethernet' | 'wifi' | '2g' | '3g' | '4g' | '5g' | 'cellular'

export interface Network {
  type(): ConnectionType
  onChange(react: () => void): void
}

export interface Privacy {
  isAgreed(): boolean
  agree(): void
  disagree(): void
}

export interface Notifications {
  /** The number on the app's icon; some phones show it with a title and a text. */
  setBadge(count: number, title: string, text: string): void
  /** A tap starts the app with the payload; `cover` replaces the app's previous notification. */
  show(text: string, payload: string, options: { title: string; cover: boolean }): void
  /** Removes the app's notifications. */
  clear(): void
}

/** How this run was started. */
export interface Launch {
  launcher: 'default' | 'scheme' | 'push' | 'miniProgram'
  /** The address, or the payload of the notification tapped. */
  argument: string
}

export type SqlValue = string | number | null
export type SqlRow = Record<string, SqlValue>

export interface Databases {
  isOpen(name: string): boolean
  open(name: string, path: string): Promise<void>
  close(name: string): Promise<void>
  /** Values go in by their place holders, never into the statement's text. */
  execute(name: string, sql: string, values?: SqlValue[]): Promise<void>
  select(name: string, sql: string, values?: SqlValue[]): Promise<SqlRow[]>
}
