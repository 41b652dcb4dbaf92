import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { useToast } from '@/core/presence'
import { isDone } from '@/core/reply'
import { amountOf, sumOf } from '@/helpers/money'
import type { OrderDraft } from '@/mall/draft'
import { useOrderPayment } from '@/payments/useOrderPayment'
import { useDeliveryAddress } from '../addresses/useDeliveryAddress'
import type { GoodsPurchase } from '../calls'
import { useInvoices } from '../invoices/useInvoices'
import { writeReceiver, type Receiver } from '../texts'
import { placeOrder } from './placeOrder'
import { useGoodsFreight } from './useFreight'
import { usePlacedOrder } from './usePlacedOrder'
import { useRemark } from './useRemark'

interface BuyNowOptions {
  /** What takes a saved invoice back, besides the form itself. */
  cancelsInvoice: 'arrow' | 'arrowAndKey'
  noAddress(): void
  refused?(reason: string): void
  /** False while the order isn't sent by express: then the freight doesn't count. */
  isExpress?: () => boolean
  /** False refuses the order; the function tells the user why. */
  mayOrder?: () => boolean
  /** Fields of the checkout itself; they stand first. */
  fields?: () => Pick<GoodsPurchase, 'postMode' | 'shopPointNo'>
  /** Another address was chosen than the default one. */
  changedAddress?(): void
}

/** One goods that is bought at once: address, freight, invoice, remark, and the order with its payment. */
export function useBuyNow(draft: OrderDraft | undefined, options: BuyNowOptions) {
  const app = useApp()
  const toast = useToast()
  const goods = draft?.goods[0]
  const { isBusy, attempt } = useBusy()
  const { pay } = useOrderPayment()
  const placed = usePlacedOrder('goodsOrderDetail')
  const askRemark = useRemark()
  const invoices = useInvoices(options.cancelsInvoice)
  /** Nothing until they are known. */
  const invoiceKinds = ref<string>()
  let lacksKinds = false
  const remark = ref('')

  const freight = useGoodsFreight(draft)
  const { address, prompt, load, isKnown, change } = useDeliveryAddress('alert', (receiver, isPreset) => {
    if (!isPreset) options.changedAddress?.()
    if (draft) void freight.query(receiver.address)
  })

  const amount = amountOf(goods?.gPrice, goods?.gCount ?? 0)
  const shownPostage = computed(() => {
    if (options.isExpress?.() === false) return 0
    return freight.isRead.value ? freight.postage.value : undefined
  })
  const total = computed(() => (shownPostage.value === undefined ? undefined : sumOf(amount, shownPostage.value)))

  async function readInvoiceKinds() {
    lacksKinds = false
    const fields = { shopId: draft!.goodsUser }
    try {
      const answer = await app.post('/usrShop/queryInvoiceType', fields)
      invoiceKinds.value = (isDone(answer) && answer.data?.invoiceType) || ''
      if (!isDone(answer)) toast('获取店铺失败')
    } catch (error) {
      console.error(error)
      invoiceKinds.value = ''
      lacksKinds = true
    }
  }
  const isOver = placed.leave()
  if (draft && !isOver) void readInvoiceKinds()

  const orderFields = (receiver: Receiver): GoodsPurchase => ({
    ...options.fields?.(),
    remark: remark.value || undefined,
    sourceName: 'usrShopGoods',
    isShop: draft!.isShop,
    saleType: draft!.saleType,
    goodsNo: draft!.goodsNo,
    goodsSpesc: typeof goods!.gSpec === 'string' ? goods!.gSpec : JSON.stringify(goods!.gSpec),
    txtQty: goods!.gCount,
    price: goods!.gPrice,
    postage: shownPostage.value ?? 0,
    address: writeReceiver(receiver),
    isType: draft!.isType,
    shopType: draft!.shopType,
    ...app.me.owner('companyNo', 'usrNo'),
    ...invoices.requests.get(''),
  })

  async function order() {
    if (placed.leave()) return
    if (!(await isKnown())) return
    if (!address.value) return options.noAddress()
    // What doesn't go by express can do without it.
    if (!(await freight.isKnown(options.isExpress?.() !== false))) return
    if (!freight.isDelivered.value) {
      return app.$toast.show('商家暂时不支持配送当前所选地址，请重新选择收货地址')
    }
    if (options.mayOrder?.() === false) return
    const fields = orderFields(address.value)
    await pay({
      create: () => placeOrder(app, fields),
      caption: '正在提交',
      tag: 'goodsOrderDetail',
      price: total.value!,
      refused: options.refused,
      created(orderNo) {
        placed.remember(orderNo)
        // Where the payment leads when the order can't be read.
        app.handOver('myOrderList', { Seller: draft!.isType })
      },
    })
  }

  return {
    /** This checkout has placed its order already, and leads to that. */
    isOver,
    goods,
    amount,
    total,
    postage: shownPostage,
    address,
    prompt,
    loadAddresses: load,
    /** After a lost answer this reads the address again, and what else was lost with it. */
    changeAddress() {
      if (lacksKinds) void readInvoiceKinds()
      return change()
    },
    queryFreight: () => address.value && freight.query(address.value.address),
    invoiceKinds,
    invoiceLabel: computed(() => invoices.labelOf()),
    openInvoice: () => invoiceKinds.value && invoices.open(invoiceKinds.value),
    remark,
    enterRemark: async () => (remark.value = await askRemark(remark.value)),
    isBusy,
    order: () => attempt(order),
  }
}

export type BuyNow = ReturnType<typeof useBuyNow>
