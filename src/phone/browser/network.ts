import type { ConnectionType, Network } from '../phone'
import type { StandIn } from './standIn'

export function createBrowserNetwork(standIn: StandIn): Network {
  const { connection } = navigator as Navigator & { connection?: EventTarget & { type?: ConnectionType } }
  function type() {
    if (standIn.network) return standIn.network
    // A browser that is online but doesn't name its connection counts as wifi.
    return navigator.onLine ? (connection?.type ?? 'wifi') : 'none'
  }
  return {
    type,
    onChange(react) {
      let last = type()
      /** Browsers also tell of a line that has only become slower. */
      function compare() {
        if (type() === last) return
        // Noted before reacting, so that several events for one switch react once.
        last = type()
        react()
      }
      addEventListener('online', compare)
      addEventListener('offline', compare)
      connection?.addEventListener('change', compare)
    },
  }
}
