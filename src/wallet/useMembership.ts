/*
 * Reads how the account's membership of one kind stands and which types are on sale, and pays for
 * the type that is chosen. The two reads are independent: readStanding fills standing and the end
 * date, readTypes fills types. buy makes an order of the chosen type and hands it to the payment,
 * together with readTypes as the way to read the offers again.
 */
import { ref } from 'vue'
import { useApp } from '@/core/app'
import { usePresence } from '@/core/presence'
import { useReading } from '@/core/reading'
import { isDone, Refusal, rowsIn } from '@/core/reply'
import { fmtDate } from '@/helpers/dates'
import { useOrderPayment } from '@/payments/useOrderPayment'
import { ownParty } from '@/services/party'
import type { VipKind, VipType } from './calls'

/**
 * The tag goes to the payment alone; whatever else stands here is spread into the order that is
 * sent.
 */
const orders = {
  1: { tag: 'myRightsAndInterests', sourceName: 'usrVipTypePlatform', goodsName: '会员开通' },
  2: { tag: 'vipCenter', sourceName: 'usrVipType', goodsName: 'VIP开通' },
} as const

/**
 * A membership of the own account: how it stands, and what is on sale.
 * @param noTypes tells the user that nothing is
 */
export function useMembership(kind: VipKind, noTypes: () => unknown) {
  const app = useApp()
  const isHere = usePresence()
  const { me } = app
  const { isBusy, pay } = useOrderPayment()

  /** Unset until it is known. */
  const standing = ref<'runs' | 'ended' | 'none'>()
  const until = ref<number | string>('')

  // Number of the latest read of the standing. When two overlap, the answer to the earlier one
  // finds a higher number and is dropped.
  let newest = 0

  /** After a payment it is read again: what was asked before tells nothing then. */
  async function readStanding() {
    const own = ++newest
    const fields = { ...me.owner('companyNo', 'craftsmanId'), entityType: kind }
    const answer = await app.post('/usrVip/queryUsrVipState', fields)
    if (own !== newest) return
    // A refusal with a code still tells something: 0 means ended, another code none. Without a
    // code nothing is known, so it throws and standing stays as it was.
    if (!isDone(answer)) {
      if (answer.code == null) throw new Refusal(answer.msg)
      return void (standing.value = Number(answer.code) === 0 ? 'ended' : 'none')
    }
    until.value = answer.data.endDate
    standing.value = 'runs'
  }

  const {
    value: types,
    isFailed,
    load: readTypes,
  } = useReading(async () => {
    const version = me.isCompany ? 1 : 0
    const answer = await app.post('/usrVipType/queryUsrVipType', { version, entityType: kind })
    const found = rowsIn(answer, answer.listData)
    if (!found.length && isHere()) noTypes()
    return found
  })

  return {
    isBusy,
    pay,
    standing,
    /** "2027-03-18" */
    until: () => fmtDate(until.value),
    types,
    isFailed,
    readTypes,
    readStanding,
    picture: ownParty(app).picture,
    buy(type: VipType, price: number, goodsNo?: string) {
      const { tag, ...order } = orders[kind]
      app.caches.memberships++
      return pay({
        tag,
        price,
        readAgain: readTypes,
        create: () =>
          app.post('/userOrder/addUserOrder', {
            ...me.owner('companyNo', 'usrNo'),
            ...order,
            txtQty: 1,
            price,
            sourceNo: type.vipTypeId,
            goodsNo,
            fromUserNo: type.fromUsrShop ?? '',
          }),
      })
    },
  }
}
