import type { App } from './app'
import type { AppServices } from './services'

export interface RightsServices extends Pick<AppServices, 'isRightCheck' | 'searchBarcode' | 'getPhone'> {
  /** What the permission prompt runs: the app's permission settings, or the refusal. */
  openRightsWindown(): void
  cancelsRightsAction(): void
}

export function createRights(_app: App): RightsServices {
  const later = () => {}
  return {
    isRightCheck: later,
    searchBarcode: later,
    getPhone: later,
    openRightsWindown: later,
    cancelsRightsAction: later,
  }
}
