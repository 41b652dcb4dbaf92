import { computed, ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { usePresence } from '@/core/presence'
import type { Receiver } from '../texts'
import { isDefault, readAddresses, receiverOf } from './addresses'
import { useAddressChooser } from './useAddressChooser'

/**
 * Where a checkout sends the goods: the default address at first.
 * @param question how it offers a new address when there is no other to choose
 * @param chosen runs for each address that is chosen, the default one included
 */
export function useDeliveryAddress(
  question: 'alert' | 'confirm',
  chosen: (address: Receiver, isPreset: boolean) => void = () => {},
) {
  const app = useApp()
  const isHere = usePresence()
  const chooseAddress = useAddressChooser()
  const address = shallowRef<Receiver>()
  const others = shallowRef<Receiver[]>()
  const isFailed = ref(false)
  const prompt = computed(() => {
    if (!others.value) return isFailed.value ? '获取数据失败，点击重试' : ''
    return others.value.length ? '点击选择收货地址' : '点击新增收货地址'
  })

  function take(receiver: Receiver, isPreset = false) {
    const rest = others.value!.filter(other => other !== receiver)
    others.value = address.value ? [...rest, address.value] : rest
    address.value = receiver
    chosen(receiver, isPreset)
  }

  async function read() {
    isFailed.value = false
    const records = await readAddresses(app, isHere)
    isFailed.value = !records
    if (!records) return false
    const receivers = records.map(receiverOf)
    others.value = receivers
    const preset = records.findIndex(isDefault)
    if (preset >= 0) take(receivers[preset]!, true)
    return true
  }

  let reading: Promise<boolean> | undefined
  /** True when the book could be read. */
  const load = () => (reading ??= read().finally(() => (reading = undefined)))

  /** Waits for the book; after a failure it is read once more. */
  async function isKnown() {
    if (others.value) return true
    const isRead = await app.withMask('正在获取地址信息', load)
    if (!isRead) app.$toast.show('获取收货地址失败')
    return isRead
  }

  async function change() {
    const isRetry = isFailed.value
    if (!(await isKnown()) || isRetry) return
    if (others.value?.length) return chooseAddress(others.value, take)
    const buttons = question === 'confirm' ? { cancelsButton: '否', confirmButton: '是' } : {}
    if (await app.ask('是否新增地址？', buttons)) await app.push('usrAddress')
  }

  return { address, prompt, load, isKnown, change }
}
