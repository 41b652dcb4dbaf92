/*
 * Turns the order that useOrderDetail loads into what the buyer's detail screen shows: a head,
 * rows of facts, a parcel and the contact button. When the first line arrives, a watcher starts
 * two reads on the side, the server's time for an unpaid order and the identity of the seller for
 * the chat. The head is computed from the lines and the running clock, so its countdown moves
 * without another load. Contacting the seller and changing the order go through the same attempt
 * and share one isBusy.
 */
import { computed, watch } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { isDone } from '@/core/reply'
import { useUnread } from '@/core/unread'
import type { TimeValue } from '@/helpers/dates'
import { firstPicture } from '@/helpers/storedFiles'
import { openShopChat } from '@/messaging/open'
import { ordersChanged } from '@/payments/ordersChanged'
import { partyOf } from '@/services/party'
import { changeOrder, type OrderChange } from './changeOrder'
import type { GoodsOrderLine } from './orderLine'
import { numberRows, rowOf, type OrderRow } from './orderRows'
import { standingOf } from './timeToPay'
import { useOrderDetail } from './useOrderDetail'
import { useServerTime } from './useServerTime'

interface BoughtOrderOptions {
  /** Times of the order, by their names. */
  times: (line: GoodsOrderLine) => Record<string, TimeValue>
  /** Straight from the factory: no delivery, remark or invoice. */
  isBrief?: boolean
  /**
   * Left out, it hides the kind of invoice just as false does.
   */
  showsInvoice?: boolean
}

/** An order as its buyer sees it, with the way to the seller. */
export function useBoughtOrder({ times, isBrief = false, showsInvoice }: BoughtOrderOptions) {
  const app = useApp()
  const detail = useOrderDetail({ showsDelivery: !isBrief })
  const { orderNo, line, lines, shop } = detail
  const serverTime = useServerTime()
  const { tryRead, note } = useUnread()
  let seller: { userId: string; userType: '0' | '1' } | undefined

  // Without a line the state becomes NaN and matches nothing. State 0 is the unpaid one, whose
  // countdown needs the server's clock. Later loads of the order read the seller again only as
  // long as he is still unknown.
  watch(line, line => {
    if (Number(line?.state) === 0) void serverTime.ask()
    if (line && !seller) void tryRead(readSeller)
  })

  async function readSeller() {
    // Both callers check that a line is there before they get here, which the assertion relies on.
    const answer = await app.post('/userOrder/queryShopGoods', { goodsNo: line.value!.goodsNo })
    // A tap may have read it after a failure.
    note(readSeller)
    // Leaving early keeps seller undefined, so that the next tap on the contact button reads it
    // again.
    if (!isDone(answer)) return
    const { no, kind } = partyOf(app, answer.data)
    if (no) seller = { userId: no, userType: kind ? '1' : '0' }
  }

  const shopLogo = () => firstPicture(app._const.img_url_148, shop.value.shopLogo)

  const { isBusy, attempt } = useBusy()

  const contactSeller = () =>
    attempt(async () => {
      // The watcher has usually read the seller by now; if not, this tap does it under the mask.
      // When he is still unknown after that, no chat opens.
      if (!seller && line.value) await app.withMask('', readSeller)
      if (!seller) return
      await openShopChat(app, { owner: { ...seller, uName: shop.value.shopName ?? '', userImg: shopLogo() } })
    })

  function invoiceKind({ sysInvoice }: GoodsOrderLine) {
    if (!showsInvoice) return undefined
    // The type is compared as text because the list keeps its values as strings. A type that the
    // list doesn't hold gives undefined.
    return app._const.invoiceList.find(({ value }) => value === String(sysInvoice?.invoiceType))?.text
  }

  function rowsOf(line: GoodsOrderLine): OrderRow[] {
    const numbers = numberRows(orderNo, times(line))
    // A brief order ends here with its number and times; the delivery was not asked for in
    // useOrderDetail either.
    if (isBrief) return numbers
    return [
      { name: '配送方式', text: detail.delivery.value?.text ?? '' },
      ...rowOf('自提点地址', detail.pointAddress.value, {
        link: { text: '地图查看', open: detail.showPoint, isBelow: true },
      }),
      ...rowOf('提货地址', detail.shopAddress.value),
      ...rowOf('发票信息', invoiceKind(line)),
      { name: '订单备注', text: line.remark || '无' },
      ...numbers,
    ]
  }

  /** Leaves the order once the server has changed it. */
  const changeAndLeave = (change: OrderChange) =>
    attempt(async () => {
      // If this throws, nothing below runs: the lists are not told and the screen stays. A plain
      // false still tells the lists.
      const isChanged = await changeOrder(app, orderNo, change)
      // If not by this phone, then by another one, or its answer got lost.
      ordersChanged(app)
      // After a refusal the order is read anew in place, so that the screen shows the state it
      // really has.
      if (isChanged) app.backPage()
      else void detail.load()
    })

  return {
    ...detail,
    now: serverTime.now,
    head: computed(() => ({
      shop: shop.value.shopName ?? '',
      logo: shopLogo() || undefined,
      ...standingOf(lines.value, serverTime.now.value),
    })),
    rows: computed(() => (line.value ? rowsOf(line.value) : [])),
    parcel: computed(() => {
      // The empty object lets this run before the order is loaded. A number without a company name
      // shows no parcel.
      const { expressName, expressNumber } = line.value ?? {}
      return expressName && !isBrief ? { name: expressName, number: expressNumber ?? '' } : undefined
    }),
    contact: { text: '联系商家', open: contactSeller },
    isBusy,
    changeAndLeave,
  }
}
