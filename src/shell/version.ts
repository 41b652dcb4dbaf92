/*
 * Leaves the version check empty and `updateVersioning` false; `selectVersion` opens the first
 * screen for 1 and does nothing for 0.
 */
import type { App } from './app'
import type { AppServices } from './services'

export interface VersionServices extends Pick<AppServices, 'sonPagecheckVersion'> {
  /** True from the offer of a newer version on. */
  readonly updateVersioning: boolean
  selectVersion(firstStart: 0 | 1): void
}

export function createVersion(app: App): VersionServices {
  return {
    updateVersioning: false,
    sonPagecheckVersion() {},
    selectVersion: firstStart => firstStart && void app.openFirstScreen(),
  }
}
