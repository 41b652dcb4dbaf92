import { useApp } from '@/core/app'
import { readAddresses, receiverOf } from '../addresses/addresses'
import { useAddressChooser } from '../addresses/useAddressChooser'
import { writeReceiver } from '../texts'
import type { Cart } from './useCart'

/** How companies sell: through the platform, or directly from the factory. */
export const saleTypes: { value: 1 | 2; text: string }[] = [
  { value: 1, text: '平台交易' },
  { value: 2, text: '工厂直购' },
]

/** Orders the chosen lines at the factory, to the address that the buyer then chooses. */
export function useDirectOrder(cart: Cart) {
  const app = useApp()
  const chooseAddress = useAddressChooser()

  return async function orderDirectly() {
    const addresses = await app.withMask('正在获取地址信息', () => readAddresses(app))
    if (addresses?.length) {
      chooseAddress(addresses.map(receiverOf), address => cart.orderDirectly(writeReceiver(address)))
    } else if (addresses && (await app.zarnAlertShow({ content: '<div>没有地址可选择，是否新增</div>' }))) {
      await app.push('usrAddress')
    }
  }
}
