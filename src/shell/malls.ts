/*
 * Fills the mall services with one shared function that does nothing, so a call opens no menu and
 * returns undefined.
 */
import type { App } from './app'
import type { AppServices } from './services'

export interface MallServices extends Pick<AppServices, 'buttonListAction'> {
  getMallList(): void
  getMallState(): void
  getAllMallList(): void
}

export function createMalls(_app: App): MallServices {
  const later = () => {}
  return { buttonListAction: later, getMallList: later, getMallState: later, getAllMallList: later }
}
