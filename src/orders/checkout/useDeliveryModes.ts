/*
 * Runs a buyer's choice of delivery for one shop at a time, across two sheets: one for the mode,
 * one for the pick-up point. A caller hands over the shop and a callback; both are kept until the
 * next call replaces them, and the modes on offer are derived from that shop. Most modes reach the
 * callback straight from the first sheet, while mode 3 first takes the position, queries the
 * points near it and waits for a second choice. Where a check fails or no point is found, the
 * callback isn't called.
 */
import { computed, h, ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import type { FormOf } from '@/core/calls'
import { isDone } from '@/core/reply'
import ChoiceSheet from '@/ui/ChoiceSheet.vue'
import { useWidget } from '@/ui/pickers/widgets'
import type { PickupPoint } from '../calls'
import type { Receiver } from '../texts'
import { deliveryModes, isInShopCity, type DeliveringShop, type Delivery } from './delivery'

const addressOf = ({ shopCode, shopAddrs }: PickupPoint) => `${shopCode} ${shopAddrs}`

/**
 * Lets the buyer choose how a shop delivers, and the pick-up point where there is one to choose.
 * @param receiver whom the order is for
 * @param pointFields what else the query of the points sends
 */
export function useDeliveryModes(receiver: () => Receiver | undefined, pointFields: { state?: 'T' } = {}) {
  const app = useApp()
  // Shallow, so that the very object of the caller comes back: a deep ref would wrap it in a
  // proxy, and takeShop would see another shop each time.
  const shop = shallowRef<DeliveringShop>({})
  const modes = computed(() => deliveryModes(app, shop.value))
  const points = shallowRef<PickupPoint[]>([])
  const ticked = ref('')
  const showModes = ref(false)
  const showPoints = ref(false)
  let apply = (_delivery: Delivery) => {}

  // The one way out for a finished choice, whichever sheet it came from; both are closed before
  // the caller hears of it.
  function take(delivery: Delivery) {
    showModes.value = false
    showPoints.value = false
    apply(delivery)
  }

  function confirmMode(mode: string) {
    const text = modes.value.find(({ value }) => value === mode)?.text
    if (!text) return app.$toast.show('请选择一种配送方式')
    ticked.value = mode
    const { cityAddr, addr } = shop.value
    // Nothing is applied yet: the delivery is complete only when confirmPoint adds the number of
    // the point.
    if (mode === '3') {
      showModes.value = false
      void findPoints()
    } else if (mode === '4') {
      if (!receiver()) return app.tell('请先选择收货地址')
      if (isInShopCity(app, shop.value, receiver())) take({ mode, text })
    } else if (mode === '2') {
      // Empty parts and the literal text 'null' are left out: 'null' and 'Road 8' give 'Road 8',
      // without a leading space.
      const address = [cityAddr, addr].filter(part => part && part !== 'null').join(' ')
      take({ mode, text, place: { title: '提货地址', address } })
    } else take({ mode, text })
  }

  async function findPoints() {
    const asking = shop.value
    const shopCode = asking.cityAddr
    if (!shopCode) return
    await app.takePosition({
      caption: '正在获取位置信息',
      asksPermission: true,
      found({ lng, lat }) {
        // A weak signal may bring it when the buyer is choosing for another shop.
        if (shop.value === asking) void queryPoints({ lng, lat, shopCode, ...pointFields })
      },
    })
  }

  async function queryPoints(fields: FormOf<'/usrPickupPoint/selectGoodsShopPoint'>) {
    try {
      const answer = await app.withMask('正在查询自提点信息', () =>
        app.post('/usrPickupPoint/selectGoodsShopPoint', fields),
      )
      points.value = isDone(answer) ? answer.listData : []
      showPoints.value = points.value.length > 0
      if (showPoints.value) return
      // Without a point mode 3 wasn't chosen after all, so it mustn't stand ticked when the sheet
      // is opened again.
      ticked.value = ''
      app.$toast.show(isDone(answer) ? '当前位置没有自提点可供选择' : '当前位置不支持自提点服务')
    } catch (error) {
      app.sayLost(error)
    }
  }

  function confirmPoint(id: string) {
    const point = points.value.find(row => String(row.id) === id)
    if (!point) return app.$toast.show('请选择一个自提点')
    take({ mode: '3', text: '自提点', place: { title: '自提点', address: addressOf(point) }, pointNo: id })
  }

  function view(id: string) {
    const places = points.value.map(({ lng, lat, shopName: name }) => ({ lng: Number(lng), lat: Number(lat), name }))
    // The places keep the order of the points, so an index found in one list fits the other.
    const centre = places[points.value.findIndex(row => String(row.id) === id)]!
    app.openMapPoints({ points: places, centre, zoom: 12 })
  }

  useWidget(() =>
    h(ChoiceSheet, {
      title: '配送方式',
      hint: '请选择你想要的配送方式',
      flag: 'publicHide',
      choices: modes.value,
      ticked: ticked.value,
      onConfirm: confirmMode,
      show: showModes.value,
      'onUpdate:show': open => (showModes.value = open),
    }),
  )
  useWidget(() =>
    h(ChoiceSheet, {
      title: '自提点',
      hint: '请选择你想要的自提点',
      flag: 'none',
      choices: points.value.map(point => ({ value: String(point.id), text: point.shopName, sub: addressOf(point) })),
      onConfirm: confirmPoint,
      onView: view,
      show: showPoints.value,
      'onUpdate:show': open => (showPoints.value = open),
    }),
  )

  function takeShop(other: DeliveringShop, chosen: typeof apply) {
    // Compared before the shop is replaced; afterwards the two would be equal and an old tick
    // would pass to another shop.
    if (shop.value !== other) ticked.value = ''
    shop.value = other
    apply = chosen
  }

  return {
    /** Opens the sheet; the last choice stays ticked for the same shop. */
    choose(forShop: DeliveringShop, chosen: typeof apply) {
      takeShop(forShop, chosen)
      showModes.value = true
    },
    /** Takes the first mode that a shop offers, as if it were confirmed in the sheet. */
    chooseFirst(forShop: DeliveringShop, chosen: typeof apply) {
      // Must come first, for the modes are computed from the shop set here. The first mode then
      // passes the same checks as a tapped one, so mode 3 still opens the points.
      takeShop(forShop, chosen)
      const [first] = modes.value
      if (first) void confirmMode(first.value)
    },
  }
}
