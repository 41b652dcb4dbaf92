import { onTestFinished, vi } from 'vitest'

/** Toasts close by themselves after this: on a busy machine also before a test has read them. */
const longWait = 2000

/** Whether the test says how long waits last; with only the date set, they last as long as ever. */
export const isTimeHeld = () => 'clock' in setTimeout

/**
 * Remembers the timers that start from now on and gives the function that ends them. Unless time is fake, none ends a
 * long wait: a test would pass or fail by the speed of the machine.
 */
export function trackTimers() {
  const { setTimeout, setInterval } = globalThis
  const timers: ReturnType<typeof setTimeout>[] = []
  // Fake timers know by their own marks what to put back.
  const remember = <Timer extends typeof setTimeout | typeof setInterval>(start: Timer) =>
    Object.assign((...args: Parameters<Timer>) => {
      const timer = (start as (...args: unknown[]) => ReturnType<typeof setTimeout>)(...args)
      timers.push(timer)
      if (start === setTimeout && (args[1] ?? 0) >= longWait && !isTimeHeld()) clearTimeout(timer)
      return timer
    }, start) as Timer

  const own = { setTimeout: remember(setTimeout), setInterval: remember(setInterval) }
  Object.assign(globalThis, own)
  return () => {
    timers.forEach(clearTimeout)
    // A test with fake timers may have put the real ones back already.
    if (globalThis.setTimeout === own.setTimeout) Object.assign(globalThis, { setTimeout, setInterval })
  }
}

/** For the rest of the test time stands still; answers and moves still come. Call it before openApp(). */
export function fakeTimers() {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] })
  onTestFinished(() => void vi.useRealTimers())
}

/** From now on the waits of a screen last as long as the test says. */
export function holdTime() {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
}

/** Pulls a list down until it loads anew. */
export function pullDown(list: Element) {
  holdTime()
  for (const [type, pageY] of Object.entries({ touchstart: 0, touchmove: 300, touchend: 300 })) {
    const touches = [{ pageX: 0, pageY }]
    list.dispatchEvent(Object.assign(new Event(type, { cancelable: true }), { touches, changedTouches: touches }))
  }
  vi.advanceTimersByTime(1200)
}
