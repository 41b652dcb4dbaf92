import type { LayerFlag } from './layers'
import type { RouteName } from './routes'

/** Anything but 0: the kept screen of that name loads anew when it is shown next. */
type ReloadFlags = { [Route in RouteName as `${Route}Update`]: 0 | 1 }

/**
 * Texts that outlive a screen, and often the page. Each area adds its keys here; what an opener leaves for a screen
 * stands in Handovers.
 */
export interface StorageKeys extends Record<LayerFlag, 0 | 1>, ReloadFlags {
  // the account that is signed in
  craftsmanId: string
  usrName: string
  usrTel: string
  /** File name of the head picture. */
  headImg: string
  /** 1 while the user acts for a company. */
  Version: 0 | 1
  companyNo: string
  companyNameCn: string
  companyLogo: string
}

/** What may be written for a text: its own type, or nothing. */
export type Unset<Value> = Value | null | undefined | ''

/** Absent, empty and "null" all mean unset. */
export interface AppStorage {
  get(key: keyof StorageKeys): string
  set<Key extends keyof StorageKeys>(key: Key, value: Unset<StorageKeys[Key]>): void
  setAll(values: { [Key in keyof StorageKeys]?: Unset<StorageKeys[Key]> }): void
  remove(...keys: (keyof StorageKeys)[]): void
  /** What was kept as JSON text; a text that can't be read is dropped. */
  recall<Value>(key: keyof StorageKeys): Value | undefined
  /** True while a flag is 1. */
  is(key: keyof StorageKeys): boolean
  /** Forgets all but what waits for an account until it is back, such as unseen messages and payments in doubt. */
  clear(): void
}

/** Where the texts lie. */
export interface Area extends Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> {
  keys(): string[]
}

export const readText = (area: Pick<Storage, 'getItem'>, key: string) => {
  const value = area.getItem(key)
  return value === null || value === 'null' ? '' : value
}
export const writeText = (area: Area, key: string, value: unknown) => area.setItem(key, String(value ?? ''))

/** What useLastVisit() keeps: read anew when it is missing. */
const isSpare = (key: string) => /^mallShown|Sections$/.test(key)

type Entry = [key: string, text: string]
const larger = (one: Entry, other: Entry) => (other[1].length > one[1].length ? other : one)

/**
 * Once the phone has no room left, the largest text lasts only until the page is left: who is signed in, and which
 * payments are in doubt, is known for good.
 */
export function createArea(lasting: Storage): Area {
  const passing = new Map<string, string>()

  function fits(key: string, value: string) {
    try {
      lasting.setItem(key, value)
      return true
    } catch {
      return false
    }
  }

  const keep = (key: string, value: string) => void (fits(key, value) || passing.set(key, value))

  function removeItem(key: string) {
    passing.delete(key)
    lasting.removeItem(key)
  }

  return {
    getItem: key => passing.get(key) ?? lasting.getItem(key),
    setItem(key, value) {
      passing.delete(key)
      if (fits(key, value)) return
      Object.keys(lasting).filter(isSpare).forEach(removeItem)
      if (fits(key, value)) return
      removeItem(key)
      const [largest, text] = Object.entries<string>(lasting).reduce(larger, [key, value])
      lasting.removeItem(largest)
      keep(key, value)
      keep(largest, text)
    },
    removeItem,
    keys: () => [...Object.keys(lasting), ...passing.keys()],
  }
}

/** How the keys begin of what waits for an account until it is back. */
const waiting: string[] = [
  'chatOutbox',
  'chatDrafts',
  'chatUnseen',
  'paymentsInDoubt',
  'deedsInDoubt',
  'settledCartLines',
] satisfies (keyof StorageKeys)[]

export const createStorage = (area: Area): AppStorage => ({
  get: key => readText(area, key),
  set: (key, value) => writeText(area, key, value),
  setAll(values) {
    for (const [key, value] of Object.entries(values)) writeText(area, key, value)
  },
  remove: (...keys) => keys.forEach(key => area.removeItem(key)),
  recall(key) {
    try {
      return JSON.parse(readText(area, key) || 'null') ?? undefined
    } catch {
      area.removeItem(key)
      return undefined
    }
  },
  is: key => area.getItem(key) === '1',
  clear() {
    for (const key of area.keys()) if (!waiting.some(start => key.startsWith(start))) area.removeItem(key)
  },
})
