import { computed, reactive, ref, shallowReactive, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import type { FormOf } from '@/core/calls'
import { isDone, Refusal, rowsIn } from '@/core/reply'
import { sumOf } from '@/helpers/money'
import { firstPicture } from '@/helpers/storedFiles'
import type { ReturnTag } from '@/payments/returnTags'
import { useOrderPayment } from '@/payments/useOrderPayment'
import { forgetSettled } from '@/services/settledCart'
import { useDeliveryAddress } from '../addresses/useDeliveryAddress'
import type { CartRecord } from '../cart/cartLine'
import { useInvoices } from '../invoices/useInvoices'
import type { OrderShop } from '../orderLine'
import { specTexts, writeReceiver } from '../texts'
import { express, type DeliveringShop, type Delivery } from './delivery'
import { placeCartOrders, readCartOrders } from './placeOrder'
import { useFreight } from './useFreight'
import { usePlacedOrder } from './usePlacedOrder'
import { useRemark } from './useRemark'

type Line = Omit<CartRecord, 'usrShopGoods'> & { usrShopGoods?: { goodsImage: string } }
type Shop = OrderShop & DeliveringShop

/** What one shop sends; it becomes an order of its own. */
export interface ShopOrder {
  orderNo: string
  shop: Shop
  logo: string
  lines: { id: string; record: Line; picture: string; specs: string[] }[]
}

interface CartCheckoutOptions {
  cartOrderNo: string
  tag: ReturnTag
  /** Narrows the settled lines down. */
  filter: Pick<FormOf<'/yUsr1010/queryUsrShoppingcar'>, 'companyNo' | 'userNo' | 'shopType'>
  /** Mall type of the cart, where the payment has to know it. */
  shopType?: number
  fields: (orders: ShopOrder[]) => Partial<FormOf<'/userOrder/addShopOrder'>>
  /** False refuses the order; the function tells the user why. */
  mayOrder?: () => boolean
  created?: () => void
}

/** The settled lines of a cart: one address for all, and an order with remark and invoice for each shop. */
export function useCartCheckout(options: CartCheckoutOptions) {
  const app = useApp()
  const { _const, storage, $toast } = app
  const { cartOrderNo } = options
  const { isBusy, attempt } = useBusy()
  const { pay } = useOrderPayment()
  const placed = usePlacedOrder(options.tag, options.shopType)
  const askRemark = useRemark()
  const invoices = useInvoices()
  const orders = shallowRef<ShopOrder[]>([])

  // By the numbers of the shops' orders: they outlive a reload of the lines.
  const remarks = reactive<Record<string, string>>({})
  const deliveries = shallowReactive<Record<string, Delivery>>({})
  const deliveryOf = ({ orderNo }: ShopOrder) => deliveries[orderNo] ?? express

  /** Numbers of the goods that aren't sent to the address. */
  const refused = ref<string[]>([])
  const freight = useFreight(
    async addr => {
      const answer = await app.post('/usrFareTemplate/orderUsrFareTemplate', { payOrderNo: cartOrderNo, addr })
      const reasons = Object.entries(answer.map ?? {})
      // What isn't sent there is named; else nothing is known.
      if (!isDone(answer) && !reasons.length) throw new Refusal(answer.msg)
      return { isDelivered: isDone(answer), reason: reasons.at(-1)?.[1], refused: reasons.map(([goodsNo]) => goodsNo) }
    },
    async answer => {
      refused.value = answer.isDelivered ? [] : answer.refused
      // The server has written the freight into the lines.
      return !answer.isDelivered || readLines()
    },
  )
  const { address, prompt, load, isKnown, change } = useDeliveryAddress('confirm', receiver => {
    for (const orderNo of Object.keys(deliveries)) delete deliveries[orderNo]
    void freight.query(receiver.address)
  })

  const toOrder = ({ usrShop: shop = {}, list }: { usrShop: Shop; list: Line[] }): ShopOrder => ({
    orderNo: list[0]!.orderNo,
    shop,
    logo: firstPicture(_const.img_url_148, shop.shopLogo),
    lines: list.map(record => ({
      id: record.orderId,
      record,
      picture: firstPicture(_const.img_url_149, record.usrShopGoods?.goodsImage),
      specs: specTexts(record.goodsSpesc),
    })),
  })

  /** False when the server gives none. */
  async function readLines() {
    const fields = { payOrderNo: cartOrderNo, ...options.filter, state: 0 as const }
    try {
      const answer = await app.post('/yUsr1010/queryUsrShoppingcar', fields)
      const settled = rowsIn(answer, answer.list)
      // An order whose answer was lost has emptied the cart: its lines stay as shown, or are read from the order.
      if (settled.length) orders.value = settled.map(toOrder)
      else if (!orders.value.length) orders.value = (await readCartOrders(app, cartOrderNo)).map(toOrder)
      return true
    } catch (error) {
      console.error(error)
      return false
    }
  }

  const isFailed = ref(false)
  const isReading = ref(true)
  async function start() {
    isReading.value = true
    storage.set('carOrderNo', cartOrderNo)
    isFailed.value = !(await readLines())
    isReading.value = false
    if (isFailed.value) return
    if (orders.value.length) return load()
    // The cart was ordered by a try whose answer was lost, and has been paid since.
    remember(cartOrderNo)
    placed.leave()
  }
  if (!placed.leave()) void start()

  const isSent = (order: ShopOrder) => deliveryOf(order).mode === express.mode
  const amountsOf = (order: ShopOrder) =>
    order.lines.flatMap(({ record }) => [record.amt, isSent(order) ? record.postage : undefined])
  /** What goes by express has no sum before its freight is known. */
  const sum = (...some: ShopOrder[]) =>
    freight.isRead.value || !some.some(isSent) ? sumOf(...some.flatMap(amountsOf)) : undefined
  const total = computed(() => sum(...orders.value))

  /** Keeps in mind what was ordered: its lines don't go back into the cart. */
  function remember(orderNo: string) {
    placed.remember(orderNo)
    forgetSettled(app)
    options.created?.()
  }

  /** What an earlier try has ordered may cost another freight to the address that was chosen since. */
  async function showEarlier() {
    const shown = total.value
    const unpaid = await readCartOrders(app, cartOrderNo)
    if (unpaid.length) orders.value = unpaid.map(toOrder)
    if (total.value !== shown) $toast.show('运费已按收货地址更新')
  }

  async function place(fields: FormOf<'/userOrder/addShopOrder'>) {
    const purchases = orders.value.map(shopOrder => {
      const { orderNo } = shopOrder
      const { mode: postMode, pointNo: shopPointNo } = deliveryOf(shopOrder)
      return { ...invoices.requests.get(orderNo), orderNo, remark: remarks[orderNo], postMode, shopPointNo }
    })
    const answer = await placeCartOrders(app, fields, purchases)
    if (answer.isKept) {
      remember(fields.orderNo)
      placed.leave()
    }
    if (answer.isEarlier) await showEarlier()
    return answer
  }

  async function order() {
    if (placed.leave()) return
    if (!(await isKnown())) return
    if (!address.value) return $toast.show('请选择收货地址')
    // What doesn't go by express can do without it.
    if (!(await freight.isKnown(orders.value.some(isSent)))) return
    if (!freight.isDelivered.value) return $toast.show('你选择的订单中有不配送当前地址的商品，请确认')
    if (options.mayOrder?.() === false) return
    const invoiceRequests = [...invoices.requests].map(([orderNo, request]) => ({ ...request, orderNo }))
    const fields = {
      ...options.fields(orders.value),
      remarkStr: JSON.stringify(orders.value.map(({ orderNo }) => ({ remark: remarks[orderNo] ?? '' }))),
      sysInvoiceStr: JSON.stringify(invoiceRequests),
      orderNo: cartOrderNo,
      address: writeReceiver(address.value),
    }
    await pay({
      create: () => place(fields),
      caption: '正在提交',
      tag: options.tag,
      // Orders of an earlier try may cost another one than shown.
      get price() {
        return total.value!
      },
      shopType: options.shopType,
      created: remember,
    })
  }

  return {
    orders,
    isFailed,
    start,
    isReading,
    address,
    prompt,
    changeAddress: change,
    total,
    subtotalOf: (shopOrder: ShopOrder) => sum(shopOrder),
    postageOf(shopOrder: ShopOrder, { postage }: Line) {
      if (!isSent(shopOrder)) return '0.00'
      return freight.isRead.value ? Number(postage) || '0.00' : '--'
    },
    isRefused: ({ goodsNo }: Line) => refused.value.includes(goodsNo),
    deliveryOf,
    deliver: ({ orderNo }: ShopOrder, delivery: Delivery) => (deliveries[orderNo] = delivery),
    remarks,
    enterRemark: async ({ orderNo }: ShopOrder) => (remarks[orderNo] = await askRemark(remarks[orderNo] ?? '')),
    invoiceLabel: ({ orderNo }: ShopOrder) => invoices.labelOf(orderNo),
    openInvoice: ({ orderNo, shop }: ShopOrder) => invoices.open(shop.invoiceType, orderNo),
    isBusy,
    order: () => attempt(order),
  }
}
