import type { App } from './app'
import type { AppServices } from './services'

export function createWindows(
  _app: App,
): Pick<AppServices, 'openWordWindown' | 'openNewPageModel' | 'openVideoWD' | 'openVideoWebView'> {
  // One empty function serves all four names, so a call returns undefined and `_app` is never
  // read.
  const later = () => {}
  return { openWordWindown: later, openNewPageModel: later, openVideoWD: later, openVideoWebView: later }
}
