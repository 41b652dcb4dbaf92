import { h, ref, shallowReactive, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import type { OptionRow } from '@/core/constants'
import { useWidget } from '@/ui/pickers/widgets'
import { invoiceKinds, invoiceLabel, type InvoiceRequest } from './invoice'
import InvoicePage from './InvoicePage.vue'
import { useInvoiceForm } from './useInvoiceForm'

/** Ways to leave the form without saving that also take the invoice back. */
type Cancels = 'arrow' | 'arrowAndKey' | 'none'

/**
 * The invoices that a checkout asks for, by the number of the shop's order; a checkout of one order needs no number.
 * Only what was saved with "完成" counts.
 */
export function useInvoices(cancels: Cancels = 'none') {
  const app = useApp()
  const kinds = shallowRef<readonly OptionRow[]>([])
  const { form, collect } = useInvoiceForm(() => kinds.value)
  const requests = shallowReactive(new Map<string, InvoiceRequest>())
  const show = ref(false)
  let orderNo = ''

  function cancel() {
    show.value = false
    requests.delete(orderNo)
    app.$toast.show('已取消开具发票')
  }

  function save() {
    const request = collect()
    if (!request) return
    requests.delete(orderNo)
    requests.set(orderNo, request)
    show.value = false
  }

  useWidget(() =>
    h(InvoicePage, {
      form,
      onBack: cancels === 'arrow' ? cancel : undefined,
      onSave: save,
      onClose: cancels === 'arrowAndKey' ? cancel : undefined,
      show: show.value,
      'onUpdate:show': (open: boolean) => (show.value = open),
    }),
  )

  return {
    requests,
    labelOf: (no = '') => invoiceLabel(app, requests.get(no)),
    /** Opens the form with the kinds of the shop. */
    open(shopKinds: string | null | undefined, no = '') {
      kinds.value = invoiceKinds(app, shopKinds)
      // A kind that was picked for another shop goes.
      if (no !== orderNo) form.fill({ invoiceType: undefined })
      orderNo = no
      const request = requests.get(no)
      const invoiceType = kinds.value.find(({ value }) => value === request?.invoiceType)
      if (request) form.fill({ ...request, invoiceType })
      show.value = true
    },
  }
}
