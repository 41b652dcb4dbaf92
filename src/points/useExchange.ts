/*
 * Turns the draft left by the goods page into an order, either without any payment or with a cash
 * part that is paid first. Setup takes the draft, works out amount, freight and total, and loads
 * the delivery address unless the goods is a vip one. `order` is the way in: without an amount it
 * runs `finish`, which places the order directly, and with one it runs `pay`, which hands `place`
 * to the payment as its creating step. Both ways therefore send the same `purchase` and treat an
 * earlier exchange alike.
 */
import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { usePresence } from '@/core/presence'
import { isDone, told, type Reply } from '@/core/reply'
import { amountOf, sumOf } from '@/helpers/money'
import { takeDraft } from '@/mall/draft'
import { useDeliveryAddress } from '@/orders/addresses/useDeliveryAddress'
import type { GivenPurchase } from '@/orders/calls'
import { exchangedBefore, placeGivenOrder } from '@/orders/checkout/placeOrder'
import { useGoodsFreight } from '@/orders/checkout/useFreight'
import { usePlacedOrder } from '@/orders/checkout/usePlacedOrder'
import { useRemark } from '@/orders/checkout/useRemark'
import { writeReceiver } from '@/orders/texts'
import { useOrderPayment } from '@/payments/useOrderPayment'

interface ExchangeOptions {
  /** Fields of the order itself. */
  fields(): Partial<GivenPurchase>
  /** Says no to a new order, once it is sure that the last one wasn't placed. */
  check?(): Promise<Reply | undefined>
}

/** The order of one piece from the malls of points and gifts; only a cash part is paid and costs freight. */
export function useExchange(
  checkout: 'integralMallconfirmOrder' | 'giftsMallMainconfirmOrder',
  { fields, check }: ExchangeOptions,
) {
  const app = useApp()
  const draft = takeDraft(app, checkout)
  const goods = draft?.goods[0]
  const isVip = draft?.gType === 'vip'
  const { isBusy, attempt } = useBusy()
  const payment = useOrderPayment()
  const placed = usePlacedOrder('integralMallOrder')
  const askRemark = useRemark()
  const isHere = usePresence()
  const remark = ref('')
  const amount = amountOf(goods?.gPrice, goods?.gCount ?? 0)

  const freight = useGoodsFreight(draft)
  // Undefined means that the freight isn't read yet, and `total` then stays undefined too instead
  // of showing too low a sum. With an amount of 20 and a postage of 5 the total is 25; without an
  // amount the postage is 0 at once.
  const postage = computed(() => {
    if (!amount) return 0
    return freight.isRead.value ? freight.postage.value : undefined
  })
  const total = computed(() => (postage.value === undefined ? undefined : sumOf(amount, postage.value)))
  const { address, prompt, load, isKnown, change } = useDeliveryAddress('alert', receiver => {
    if (amount) void freight.query(receiver.address)
  })

  // The draft travels in memory: a reload of the page loses it.
  if (!placed.leave()) {
    // A vip goods is ordered with an empty address, so the address isn't loaded for it.
    if (draft && !isVip) void load()
    else if (!draft) {
      app.$toast.show('获取商品信息失败')
      app.back()
    }
  }

  // Built at the moment of ordering, so it carries the address, postage and remark as they are
  // then. `fields()` can override what comes from the draft, and the owner's numbers come last and
  // win over both. It needs a draft with a goods in it.
  const purchase = (): GivenPurchase => ({
    sourceName: 'usrShopGoods',
    isShop: draft!.isShop,
    saleType: draft!.saleType,
    goodsSpesc: String(goods!.gSpec),
    txtQty: goods!.gCount,
    price: goods!.gPrice,
    postage: postage.value ?? 0,
    address: address.value && !isVip ? writeReceiver(address.value) : '',
    isType: draft!.isType,
    shopType: draft!.shopType,
    remark: remark.value || undefined,
    ...fields(),
    ...app.me.owner('companyNo', 'usrNo'),
  })
  async function place() {
    const answer = await placeGivenOrder(app, purchase(), goods!.gName, check)
    // An impatient tap would order a second piece here.
    if (answer === exchangedBefore && isHere()) app.back()
    // The answer goes on even after the page was left, because `finish` or the payment still has
    // to know how the order ended.
    return answer
  }

  async function finish() {
    const answer = await place()
    if (!isDone(answer)) return answer !== told && app.$toast.show(answer.msg)
    app.$toast.show('兑换成功')
    if (isHere()) app.back()
  }

  async function pay() {
    // The postage has to be read before the payment starts: `total.value!` below relies on it.
    if (!(await freight.isKnown())) return
    if (!freight.isDelivered.value) {
      return app.$toast.show('商家暂时不支持配送当前所选地址，请重新选择收货地址')
    }
    await payment.pay({
      create: place,
      caption: '正在提交',
      tag: 'integralMallOrder',
      price: total.value!,
      created: placed.remember,
    })
  }

  return {
    draft,
    isVip,
    goods,
    amount,
    total,
    postage,
    address,
    prompt,
    changeAddress: change,
    /** False when there's none, or when the book can't be read. */
    hasAddress: async () => isVip || ((await isKnown()) && address.value !== undefined),
    remark,
    enterRemark: async () => (remark.value = await askRemark(remark.value)),
    isBusy: computed(() => isBusy.value || payment.isBusy.value),
    // `attempt` covers just the order without payment; the payment has a busy state of its own,
    // and `isBusy` above joins the two.
    order: () => (amount ? pay() : attempt(finish, { caption: '正在提交' })),
  }
}
