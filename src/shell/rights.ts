import type { App } from './app'
import type { AppServices } from './services'

export function createRights(_app: App): Pick<AppServices, 'isRightCheck' | 'searchBarcode' | 'getPhone'> {
  const later = () => {}
  return { isRightCheck: later, searchBarcode: later, getPhone: later }
}
