/*
 * Registers one chooser widget and returns the function that opens it with a list and a callback.
 * The widget reads the refs when it renders, so setting them is enough to show it.
 */
import { h, ref, shallowRef } from 'vue'
import { useWidget } from '@/ui/pickers/widgets'
import type { Receiver } from '../texts'
import AddressChooser from './AddressChooser.vue'

/** Lets the user choose one of several addresses; `chosen` runs for the one tapped. */
export function useAddressChooser<Address extends Receiver>() {
  const show = ref(false)
  const addresses = shallowRef<Address[]>([])
  let choose = (_address: Address) => {}

  useWidget(() =>
    h(AddressChooser, {
      addresses: addresses.value,
      show: show.value,
      'onUpdate:show': open => (show.value = open),
      // The cast holds because the widget is given only the addresses of the latest call.
      onChoose: address => choose(address as Address),
    }),
  )

  return function chooseAddress(from: Address[], chosen: (address: Address) => void) {
    addresses.value = from
    // List and callback change together, so a tap can't reach the callback of an earlier call.
    choose = chosen
    show.value = true
  }
}
