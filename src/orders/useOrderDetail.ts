/*
 * Loads one order and derives from it what the detail screens of buyer and shop have in common.
 * The number comes from what was handed over under the current route; load fills lines and head,
 * and the shop, total, receiver and addresses are computed from these. An order for a pick-up
 * point starts a second request of its own, with its own failure flag, so the order shows without
 * waiting for the point.
 */
import { computed, ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { useToast } from '@/core/presence'
import { useReading } from '@/core/reading'
import { isDone } from '@/core/reply'
import { useRouteName } from '@/core/screen'
import { givenDetailOf } from '@/services/goods'
import type { PickupPoint } from './calls'
import { isOffShelf, orderTotal, type GoodsOrderLine, type OrderShop } from './orderLine'
import { readReceiver } from './texts'

/** What the lines of an order have in common. */
interface OrderHead {
  postMode?: string | null
  shopPointNo?: string | null
  usrShop?: OrderShop | null
}

/**
 * The routes under which an order number is handed over; the route name is cast to this, so a new
 * screen that uses the order has to be added.
 */
type OrderDetailRoute =
  | `myOrderDetail${'One' | 'Two' | 'Three' | 'Four' | 'Five'}`
  | `shopsOrderDetail${'One' | 'Two' | 'Three' | 'Four'}`
  | 'shopsFactoriesOrderDetail'

/**
 * The order that the opener has left under the screen's name; all is empty until it is read.
 * @param showsDelivery also reads the pick-up point that the order goes to
 */
export function useOrderDetail({ showsDelivery = true } = {}) {
  const app = useApp()
  const toast = useToast()
  const route = useRouteName() as OrderDetailRoute
  const orderNo = app.handed(route).OrderNo
  const lines = shallowRef<GoodsOrderLine[]>([])
  const head = shallowRef<OrderHead>({})
  const point = shallowRef<PickupPoint>()

  const line = computed(() => lines.value[0])
  // The shop in the head goes before the one on the first line. The empty object lets readers take
  // fields from it before anything is loaded.
  const shop = computed(() => head.value.usrShop ?? line.value?.usrShop ?? {})
  // Undefined until the head is read, and also when no setting has the order's mode.
  const delivery = computed(() => app.settings.shopSendList.find(({ value }) => value === String(head.value.postMode)))

  const isPointFailed = ref(false)
  async function readPoint() {
    isPointFailed.value = false
    const fields = { id: head.value.shopPointNo ?? '' }
    // A lost request is only logged and leaves answer undefined, so the toast below is kept for an
    // answer that refuses.
    const answer = await app.post('/usrPickupPoint/selectGoodsShopPointDetails', fields).catch(console.error)
    if (answer && isDone(answer)) point.value = answer.data
    else if (answer) toast('获取自提点信息失败')
    // A point from an earlier read is kept, so a failed repeat doesn't count as a failure while
    // one is there.
    isPointFailed.value = !point.value
  }

  const { isFailed, load } = useReading(async () => {
    const answer = app.takeFoundOrder(orderNo) ?? (await app.post('/userOrder/queryDetails', { orderNo }))
    // Lines from an earlier load stay untouched when the new answer is refused or empty.
    if (!isDone(answer) || !answer.listData.length) return undefined
    lines.value = answer.listData
    head.value = answer.data ?? {}
    // The head has to be set before this, since delivery is computed from it. Mode 3 is the
    // pick-up point.
    if (showsDelivery && delivery.value?.value === '3') void readPoint()
    return line.value
  })

  return {
    orderNo,
    lines,
    /** The first line, which also tells what belongs to the whole order. */
    line,
    isFailed,
    load,
    shop,
    total: computed(() => orderTotal(lines.value)),
    receiver: computed(() => readReceiver(line.value?.address)),
    delivery,
    /** Where the buyer fetches the goods in the shop. */
    shopAddress: computed(() => {
      // Mode 2 is fetching in the shop; for the others the text is empty. City and street are
      // joined without a blank, and a missing part is left out.
      if (delivery.value?.value !== '2') return ''
      return [shop.value.cityAddr, shop.value.addr].filter(Boolean).join('')
    }),
    /** Where the buyer fetches them elsewhere. */
    pointAddress: computed(() => [point.value?.shopCode, point.value?.shopAddrs].filter(Boolean).join(' ')),
    isPointFailed,
    readPoint,
    showPoint() {
      // Needs a point that has been read; before that the assertion fails at run time.
      const { shopName: name, lat, lng } = point.value!
      app.openMapNavigation({ name, lat: Number(lat), lng: Number(lng) })
    },
    openGoods(tapped: GoodsOrderLine) {
      if (isOffShelf(tapped)) return app.$toast.show('该商品已下架！')
      // A line without its goods record still opens by its own goodsNo, with an empty id.
      const { id: gId, goodsNo: gNo } = tapped.usrShopGoods ?? { id: '', goodsNo: tapped.goodsNo }
      const detail = givenDetailOf(app, tapped.shopType)
      // Goods that givenDetailOf knows open in the detail it names; the rest go through the common
      // link.
      if (detail) return app.openGoods({ id: gId, goodsNo: gNo }, { detail })
      app.goodsLink({ goodsData: { gId, gNo, isShop: tapped.isShop, isType: tapped.isType } })
    },
  }
}

export type OrderDetail = ReturnType<typeof useOrderDetail>
