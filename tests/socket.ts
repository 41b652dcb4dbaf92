/*
 * Stands in for the browser's WebSocket and passes text straight to a platform object, with no
 * network between. A socket connects one microtask after it is made, hands on text only while
 * open, and closes once, whichever end begins. Events reach the on… properties alone; nothing is
 * dispatched to added listeners.
 */
import type { Platform } from '../local-platform/platform'

/** A WebSocket whose other end is the local platform in this process. */
export function createPlatformSocket(platform: Platform) {
  // The platform is held by the closure because callers construct the class with a url only, as
  // they would a real WebSocket.
  return class PlatformSocket extends EventTarget {
    static readonly CONNECTING = 0
    static readonly OPEN = 1
    static readonly CLOSING = 2
    static readonly CLOSED = 3

    readyState = PlatformSocket.CONNECTING
    onopen?: (event: Event) => void
    onmessage?: (event: MessageEvent) => void
    onclose?: (event: Event) => void
    private connection?: ReturnType<Platform['connect']>

    constructor(readonly url: string) {
      super()
      // The caller sets onopen and the other handlers after the constructor returns, so opening
      // must wait until then.
      queueMicrotask(() => {
        // close() may have been called in the meantime; then no connection is made at all.
        if (this.readyState !== PlatformSocket.CONNECTING) return
        // Texts are queued, so one that the platform sends while connect() still runs arrives
        // after onopen, not before it.
        this.connection = platform.connect(
          text => queueMicrotask(() => this.onmessage?.(new MessageEvent('message', { data: text }))),
          () => this.close(),
        )
        // A dead line neither opens nor refuses.
        if (!this.connection) return
        this.readyState = PlatformSocket.OPEN
        this.onopen?.(new Event('open'))
      })
    }

    send(text: string) {
      // Text sent before opening or after closing is dropped without an error.
      if (this.readyState === PlatformSocket.OPEN) this.connection?.receive(text)
    }

    close() {
      if (this.readyState === PlatformSocket.CLOSED) return
      // Set before the connection is closed: should that call back into close(), the check above
      // ends it, and onclose runs once.
      this.readyState = PlatformSocket.CLOSED
      this.connection?.close()
      this.onclose?.(new Event('close'))
    }
  } as unknown as typeof WebSocket
}
