/** Texts that screens leave for each other. Absent, empty and "null" all mean unset. */
export interface AppStorage {
  get(key: string): string
  set(key: string, value: unknown): void
  /** Sets several keys, whose names may have a beginning in common. */
  setAll(values: Record<string, unknown>, beginning?: string): void
  remove(...keys: string[]): void
  /** True while a flag is 1. */
  is(key: string): boolean
  clear(): void
}

export function createStorage(area: Storage): AppStorage {
  const set: AppStorage['set'] = (key, value) => area.setItem(key, String(value ?? ''))

  return {
    get(key) {
      const value = area.getItem(key)
      return value === null || value === 'null' ? '' : value
    },
    set,
    setAll(values, beginning = '') {
      for (const [key, value] of Object.entries(values)) set(beginning + key, value)
    },
    remove: (...keys) => keys.forEach(key => area.removeItem(key)),
    is: key => area.getItem(key) === '1',
    clear: () => area.clear(),
  }
}
