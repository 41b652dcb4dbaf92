/*
 * Builds a phone in memory for tests. What the app asks it to show or do is mostly written to
 * `log` as text, while `emit`, `pressBack` and `setNetwork` play the phone's side and call the
 * reactions the app has registered. The databases run on real SQL and save into the `files` map.
 */
import { readFileSync } from 'node:fs'
import initSqlJs from 'sql.js'
import { createDatabases } from './database'
import type { ConnectionType, Launch, LifecycleEvent, Phone } from './phone'

/**
 * The path is relative to the working directory, so tests have to run from the project's root.
 */
const loadSql = () => initSqlJs({ wasmBinary: readFileSync('node_modules/sql.js/dist/sql-wasm.wasm').buffer })

export interface FakePhone extends Phone {
  /** What the phone was asked to show or do. */
  log: string[]
  emit(event: LifecycleEvent): void
  pressBack(): void
  setNetwork(type: ConnectionType): void
  /** Content of the phone's storage by path; hand it to the next phone to keep it. */
  files: Map<string, Uint8Array>
}

export interface FakePhoneOptions {
  network?: ConnectionType
  startTime?: number
  version?: string
  os?: 'Android' | 'iOS'
  /**
   * Used as it is, not copied: two phones given the same map see each other's saved files.
   */
  files?: Map<string, Uint8Array>
  launch?: Launch
}

export function createFakePhone(options: FakePhoneOptions = {}): FakePhone {
  const { startTime = 1, version = '1.0.0', os = 'Android', files = new Map<string, Uint8Array>() } = options
  const log: string[] = []
  const reactions = new Map<LifecycleEvent, (() => void)[]>()
  let network = options.network ?? 'wifi'
  let networkChanged = () => {}
  // Does nothing until `onBackKey` is called; a later reaction replaces the earlier one.
  let press = () => {}
  let agreed = false

  return {
    log,
    files,
    emit: event => reactions.get(event)?.forEach(react => react()),
    pressBack: () => press(),
    // The type changes before the reaction runs, so `network.type()` already gives the new one
    // there.
    setNetwork(type) {
      network = type
      networkChanged()
    },

    lifecycle: {
      // Starts in a microtask, after the code that is running now, even though the phone is ready
      // from the beginning.
      ready: start => void Promise.resolve().then(start),
      startTime: () => startTime,
      // Reactions to one event add up and run in the order they came. The list is made anew each
      // time, so one added during an `emit` waits for the next.
      on: (event, react) => void reactions.set(event, [...(reactions.get(event) ?? []), react]),
      closeSplashScreen: () => void log.push('splash screen closed'),
      quit: () => void log.push('quit'),
      reload: () => void log.push('reload'),
      installedVersion: async () => version,
    },
    device: { os, model: 'Test phone', uuid: async () => 'test-device' },
    network: { type: () => network, onChange: react => (networkChanged = react) },
    privacy: { isAgreed: () => agreed, agree: () => (agreed = true), disagree: () => (agreed = false) },
    database: createDatabases(
      { load: async path => files.get(path), save: async (path, bytes) => void files.set(path, bytes) },
      loadSql,
    ),
    notifications: {
      setBadge: count => void log.push(`badge: ${count}`),
      show: (text, payload, { title }) => void log.push(`notification: ${title} | ${text} | ${payload}`),
      clear: () => void log.push('notifications cleared'),
    },
    launch: options.launch ?? { launcher: 'default', argument: '' },
    onBackKey: react => (press = react),
    toast: text => void log.push(`toast: ${text}`),
  }
}
