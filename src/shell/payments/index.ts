import type { App } from '../app'
import type { AppServices } from '../services'

export interface PaymentServices extends Pick<
  AppServices,
  'paymentModel' | 'updatePayMessage' | 'showSetPayPasswordPage' | 'verifyPayPassword'
> {
  /** After a wrong pay password: asks again for the same amount, or opens the pay settings. */
  rePayAction(): void
  linkForgettPayPasswordPage(): void
}

export function createPayments(_app: App): PaymentServices {
  const later = () => {}
  return {
    paymentModel: later,
    updatePayMessage: later,
    showSetPayPasswordPage: later,
    verifyPayPassword: later,
    rePayAction: later,
    linkForgettPayPasswordPage: later,
  }
}
