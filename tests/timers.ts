/** Remembers the timers that start from now on and gives the function that ends them. */
export function trackTimers() {
  const { setTimeout, setInterval } = globalThis
  const timers: ReturnType<typeof setTimeout>[] = []
  const remember = <Timer extends typeof setTimeout | typeof setInterval>(start: Timer) =>
    ((...args: Parameters<Timer>) => {
      const timer = (start as (...args: unknown[]) => ReturnType<typeof setTimeout>)(...args)
      timers.push(timer)
      return timer
    }) as Timer

  globalThis.setTimeout = remember(setTimeout)
  globalThis.setInterval = remember(setInterval)
  return () => {
    timers.forEach(clearTimeout)
    Object.assign(globalThis, { setTimeout, setInterval })
  }
}
