import { useApp } from '@/core/app'
import { useRouteName } from '@/core/screen'
import { endPayment, type ReturnTag } from '@/payments/returnTags'

/**
 * What a checkout has ordered. When it is shown again, after a reload or a payment that couldn't start, it leads there
 * and orders nothing more.
 */
export function usePlacedOrder(tag: ReturnTag, shopType: number | string = '') {
  const app = useApp()
  const screen = useRouteName()

  return {
    remember: (orderNo: string) => app.storage.set('placedOrder', `${screen} ${orderNo}`),
    /** False when nothing was ordered yet. */
    leave() {
      const [owner, orderNo] = app.storage.get('placedOrder').split(' ')
      if (owner !== screen || !orderNo) return false
      void endPayment(app, 'notPaid', {
        orderNo,
        payOrderNo: orderNo,
        price: 0,
        entityName: '',
        pageName: screen,
        sign: tag,
        shopType: String(shopType),
        mallType: '',
      })
      return true
    },
  }
}
