import type { App } from '@/core/app'
import type { PayRequest } from '@/core/caches'

declare module '@/core/storage' {
  interface StorageKeys {
    /** JSON text of an account's payments whose end isn't known yet. */
    [payments: `paymentsInDoubt${string}`]: string
  }
}

/**
 * Payments from the moment that they are sent from the balance, or that a gateway is opened for them, until their end is
 * known, also after a reload.
 */
export function createPaymentDoubts({ storage, me }: App) {
  const key = () => `paymentsInDoubt${me.ownNo}` as const
  const all = () => storage.recall<PayRequest[]>(key()) ?? []

  function keep(payments: PayRequest[]) {
    if (payments.length) storage.set(key(), JSON.stringify(payments))
    else storage.remove(key())
  }
  /** Each try to pay an order may have a number of its own, but only one gets through. */
  const without = ({ orderNo }: Pick<PayRequest, 'orderNo'>) => all().filter(payment => payment.orderNo !== orderNo)

  return {
    all,
    add: (payment: PayRequest) => keep([...without(payment), payment]),
    /** False when it is no longer there: somebody else has ended it. */
    remove(payment: Pick<PayRequest, 'orderNo'>) {
      const others = without(payment)
      const wasThere = others.length < all().length
      keep(others)
      return wasThere
    },
  }
}
