import { atMost } from '@/ui/forms/checks'
import { useInputPanel } from '@/ui/forms/useInputPanel'

/** Asks for the remark of an order; answers the old one when the panel is left. */
export function useRemark() {
  const askText = useInputPanel()
  return async (remark: string) => {
    const checks = [atMost(100, '订单备注在100个字以内')]
    return (await askText({ title: '订单备注', value: remark, checks })) ?? remark
  }
}
