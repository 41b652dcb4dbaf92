import type { App } from '../app'
import type { AppServices } from '../services'

export function createPayments(
  _app: App,
): Pick<AppServices, 'paymentModel' | 'updatePayMessage' | 'showSetPayPasswordPage' | 'verifyPayPassword'> {
  const later = () => {}
  return { paymentModel: later, updatePayMessage: later, showSetPayPasswordPage: later, verifyPayPassword: later }
}
