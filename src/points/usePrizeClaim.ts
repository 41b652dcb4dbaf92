/*
 * Settles where a won prize goes, with one sheet that serves for two questions. `chooseAddress` or
 * `choosePoint` puts the prize into `asked` and opens the sheet; whether `points` is there decides
 * what is listed. Confirming runs `claim`, which goes on to `sendTo` or `fetchAt`. Both claim
 * through `app.doOnce` and report back by `delivered`, `fetched` or `refused`. If an earlier claim
 * turns out to have gone through, its place counts and not the one just chosen.
 */
import { computed, h, ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { useToast } from '@/core/presence'
import { useReading } from '@/core/reading'
import { isDone, type Reply } from '@/core/reply'
import { queryAddresses, receiverOf } from '@/orders/addresses/addresses'
import { placeText } from '@/orders/texts'
import ChoiceSheet from '@/ui/ChoiceSheet.vue'
import { useWidget } from '@/ui/pickers/widgets'
import type { PrizePoint, WonPrize } from './calls'
import { findPrize } from './ownPrizes'

type Id = WonPrize['id']

interface Claimed {
  delivered?(id: Id, address: string): void
  fetched?(id: Id, point: PrizePoint, qrCode: string): void
  addressRefused: string
  /** It may have been claimed on another phone. */
  refused?(id: Id): void
}

/**
 * A missing code or address drops out, so no stray blank is left at either end.
 */
export const pointAddress = ({ shopCode, shopAddrs }: PrizePoint) => [shopCode, shopAddrs].filter(Boolean).join(' ')

/** A goods that was won is sent to an address or fetched at a pick-up point: the user chooses where. */
export function usePrizeClaim({ delivered, fetched, addressRefused, refused }: Claimed) {
  const app = useApp()
  const toast = useToast()
  const { attempt } = useBusy()
  const asked = shallowRef<{ id: Id; points?: PrizePoint[] }>()
  const isOpen = ref(false)

  // A failed read gives undefined after its message, which differs from the empty list of a user
  // who isn't signed in.
  const addresses = useReading(async () => {
    if (!app.me.isSignedIn) return []
    const answer = await queryAddresses(app)
    if (isDone(answer)) return answer.listData
    toast('获取信息失败')
  })

  const choices = computed(() => {
    const { points } = asked.value ?? {}
    if (points) return points.map(point => ({ value: point.id, text: point.shopName, sub: pointAddress(point) }))
    // An address is known by its position: "1" is the second one. `sendTo` looks it up in the same
    // list, so the list mustn't be reordered while the sheet is open.
    return (addresses.value.value ?? []).map(receiverOf).map(({ name, phone, address }, at) => ({
      value: String(at),
      text: `${name} ${phone}`,
      sub: placeText(address),
    }))
  })

  function addAddress() {
    isOpen.value = false
    return app.push('usrAddress')
  }

  function claim(value: string) {
    const { id, points } = asked.value!
    // Without a choice the sheet stays open, since it is closed only after this check.
    if (!value) return app.$toast.show(points ? '请选择要自提的门店' : '请选择要配送的地址')
    isOpen.value = false
    const point = points?.find(each => each.id === value)
    return attempt(() => (point ? fetchAt(id, point) : sendTo(id, Number(value))), { caption: '' })
  }

  function refuse(id: Id, text: string) {
    app.$toast.show(text)
    refused?.(id)
  }

  async function sendTo(id: Id, at: number) {
    const { name, phone, address } = receiverOf(addresses.value.value![at]!)
    const text = [name, phone, address].join(' ')
    const answer = await app.doOnce<Reply<{ address?: string }>>({
      name: `prize ${id} to an address`,
      // An answer that is already at hand is taken as it is; the claim is posted only when there
      // is none.
      send: made => made ?? app.post('/sysLuckUserProduct/insertAddress', { address: text, id }),
      // An address on the prize shows that it was claimed before. It is returned in the shape of a
      // successful answer, so the code below handles both cases alike.
      async find() {
        const known = (await findPrize(app, id))?.address
        return known ? { code: 1, address: known } : undefined
      },
    })
    if (!isDone(answer)) return refuse(id, addressRefused)
    // An answer without an address means that the text just sent holds. One that differs from it
    // comes from an earlier claim, and the user is told where the prize really goes.
    const { address: sentTo = text } = answer
    delivered?.(id, sentTo)
    app.$toast.show(sentTo === text ? '领取成功' : `上一次已领取成功，将寄往${sentTo}`)
  }

  async function fetchAt(id: Id, point: PrizePoint) {
    const answer = await app.doOnce<Reply<{ data: { qrCode: string }; point?: PrizePoint }>>({
      name: `prize ${id} at a point`,
      send: made => made ?? app.post('/sysLuckUserProduct/updateSysLuckUserProduct', { id, shopId: point.id }),
      async find() {
        // Both the code and the point are needed here, because the caller gets both; with one of
        // them missing the prize doesn't count as claimed at a point.
        const { qrCode, usrPickupPoint } = (await findPrize(app, id)) ?? {}
        return qrCode && usrPickupPoint ? { code: 1, data: { qrCode }, point: usrPickupPoint } : undefined
      },
    })
    if (!isDone(answer)) return refuse(id, '领取失败，请到"我的礼品"列表，点击对应记录重新进行选择自提点')
    // The answer to a new claim needn't name a point, so the chosen one is the default. A point
    // with another id was settled by an earlier claim.
    const { point: fetchedAt = point } = answer
    fetched?.(id, fetchedAt, answer.data.qrCode)
    app.$toast.show(
      fetchedAt.id === point.id
        ? '领取成功，请再规定时间内到自提点领取'
        : `上一次已领取成功，请到${fetchedAt.shopName}领取`,
    )
  }

  useWidget(() => {
    const isPoint = asked.value?.points !== undefined
    return h(ChoiceSheet, {
      title: isPoint ? '适用门店' : '收货地址',
      hint: isPoint ? '请选择你想要提货核销的门店' : '请选择你的收货地址',
      choices: choices.value,
      flag: 'publicHide',
      onAdd: isPoint ? undefined : addAddress,
      show: isOpen.value,
      'onUpdate:show': open => (isOpen.value = open),
      onConfirm: claim,
    })
  })

  return {
    async chooseAddress(id: Id) {
      const book = await app.withMask('', addresses.need)
      if (book.length) {
        // The missing `points` is what turns the sheet and `claim` to addresses. The object is
        // replaced as a whole, since a shallow ref doesn't notice a change inside it.
        asked.value = { id }
        isOpen.value = true
      } else if (await app.zarnAlertShow({ title: '提示', content: '<div>你尚未填写收货地址，马上添加？</div>' }))
        await addAddress()
    },
    choosePoint(id: Id, points: PrizePoint[]) {
      asked.value = { id, points }
      isOpen.value = true
    },
    addAddress,
  }
}
