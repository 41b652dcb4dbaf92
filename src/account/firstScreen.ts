import type { App } from '@/core/app'
import type { RouteName } from '@/core/routes'

/** Where a user begins: signed in, on the home of the chosen identity. */
export function firstScreen({ me, storage, _const }: App): RouteName {
  if (!me.isSignedIn) return 'loginAndRegister'
  if (!storage.is('accountReadyStatus')) return 'selectIdentifier'
  if (!me.isCompany) return 'pIndex'
  return storage.get('companyModuleNo') === _const.companyModuleList.n2 ? 'eIndexTwo' : 'eIndex'
}
