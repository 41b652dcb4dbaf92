import type { App } from './app'
import type { AppServices } from './services'

export function createAccount(
  _app: App,
): Pick<AppServices, 'linkLogin' | 'linkLoginPage' | 'isLoginAction' | 'initAccount' | 'loginOut'> {
  const later = () => {}
  return { linkLogin: later, linkLoginPage: later, isLoginAction: later, initAccount: later, loginOut: later }
}
