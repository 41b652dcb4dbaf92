export class TimeoutError extends Error {}

/** Rejects with a TimeoutError when the work takes longer; the work itself goes on. */
export function within<T>(milliseconds: number, work: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new TimeoutError(`No answer within ${milliseconds} ms`)), milliseconds)
    work.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}

/** A time after which `end` rejects, unless it is renewed. */
export function createPatience(milliseconds: number) {
  let timer: ReturnType<typeof setTimeout>
  let fail: (error: Error) => void
  const end = new Promise<never>((_, reject) => (fail = reject))
  const stop = () => clearTimeout(timer)
  function renew() {
    stop()
    timer = setTimeout(() => fail(new TimeoutError(`No answer within ${milliseconds} ms`)), milliseconds)
  }
  renew()
  return { end, renew, stop }
}
