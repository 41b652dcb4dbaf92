import { onTestFinished, vi } from 'vitest'

/** On the first of a month, nobody may have paid or earned anything in it yet; at midnight, nobody has on that day. */
export function goToMidMonth() {
  onTestFinished(() => void vi.useRealTimers())
  vi.useFakeTimers({ now: new Date(2026, 4, 15, 12), toFake: ['Date'] })
}
