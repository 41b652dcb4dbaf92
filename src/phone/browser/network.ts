import type { ConnectionType, Network } from '../phone'
import type { StandIn } from './standIn'

export function createBrowserNetwork(standIn: StandIn): Network {
  const { connection } = navigator as Navigator & { connection?: EventTarget & { type?: ConnectionType } }
  return {
    type() {
      if (standIn.network) return standIn.network
      return navigator.onLine ? (connection?.type ?? 'wifi') : 'none'
    },
    onChange(react) {
      addEventListener('online', react)
      addEventListener('offline', react)
      connection?.addEventListener('change', react)
    },
  }
}
