import type { App } from '@/core/app'
import type { RouteName } from '@/core/routes'

/** Where a user begins: signed in, on the home of the chosen identity. */
export function firstScreen({ me, storage, _const }: App): RouteName {
  if (!me.isSignedIn) return 'loginAndRegister'
  if (!storage.is('accountReadyStatus')) return 'selectIdentifier'
  if (!me.isCompany) return 'pIndex'
  return storage.get('companyModuleNo') === _const.companyModuleList.n2 ? 'eIndexTwo' : 'eIndex'
}

/** A browser's way back leads also to a home from before a change of account: then that of the one in use opens. */
export function leaveOtherHome(app: App, isCompany: boolean) {
  const isOther = app.me.isCompany !== isCompany
  if (isOther) void app.replace(firstScreen(app))
  return isOther
}
