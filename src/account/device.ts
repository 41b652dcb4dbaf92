import type { App } from '@/core/app'

/** Tells the server where an account is used from; what the phone doesn't tell is left out. */
export function deviceFields({ caches }: App) {
  const [{ uuid, model }] = caches.deviceData
  return {
    macAddress: uuid || undefined,
    terminalModel: model || undefined,
    internetType: 1,
    craftsmanFrom: 1,
  }
}
