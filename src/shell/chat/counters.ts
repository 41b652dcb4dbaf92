/*
 * Keeps the unread counters in `app.caches.mNum` and mirrors their sum on the app's icon. Writes
 * go through `setCount`, which makes a usable number of what it is given; a watcher on the sum
 * then schedules the badge. `getOffLineNum` walks the `steps` table, posts one request after
 * another and stores the figures picked from the answers, so they reach the badge the same way.
 */
import { watch } from 'vue'
import type { App } from '../app'
import { unreadSum, type Caches } from '../caches'
import type { Fields } from '../request'
import { isDone, type Reply } from '../reply'

export type Counter = keyof Caches['mNum']
type Counts = Partial<Record<Counter, unknown>>

interface Step {
  path: string
  fields(app: App): Fields
  // eslint-disable-next-line @typescript-eslint/no-explicit-any
  counts(answer: any): Counts
}

/**
 * The sale type is fixed while the table is built, but `ownNo` is read only when the step runs.
 */
const shopOrders = (saleType: number) => (app: App) => ({
  fromUserNo: app.me.ownNo,
  saleType,
  sourceName: 'usrShopGoods',
})

const badgeDelay = 100

/** The server's figures, asked one after another. */
const steps: Step[] = [
  {
    path: '/adbFriends/queryFriendsApply',
    fields: ({ me }) => ({ status: 0, firendId: me.ownNo }),
    counts: ({ rows }) => ({ num2: rows?.length }),
  },
  {
    path: '/usrInvestItem/queryViewStateNum',
    fields: ({ me }) => me.owner('companyNo', 'craftsmanId'),
    counts: ({ size }) => ({ num17: size }),
  },
  {
    path: '/userOrder/queryOrderStateNum',
    fields: shopOrders(2),
    counts: ({ data }) => ({ num13: data?.factoryNum }),
  },
  {
    path: '/userOrder/queryOrderStateNum',
    fields: shopOrders(1),
    // One answer fills six counters; a figure it lacks is passed on as undefined and sets its
    // counter to 0.
    counts: ({ data }) => ({
      num19: data?.deliveredNum,
      num18: data?.paymentNum,
      num20: data?.receiptNum,
      num14: data?.refundNum,
      num15: data?.returnNum,
      num16: data?.exchangeNum,
    }),
  },
  {
    path: '/usrInnovate/queryViewStateNum',
    fields: ({ me }) => me.owner('companyNo', 'usrNo'),
    counts: ({ size }) => ({ num10: size }),
  },
  {
    path: '/userPurchaseOrderItem/queryOrderItemUnreadNum',
    fields: ({ me }) => me.owner('companyNo', 'craftsmanId'),
    counts: ({ size }) => ({ num8: size }),
  },
]

export interface CounterServices {
  /** Changes an unread counter; it never falls below 0. */
  addCount(counter: Counter, change: number): void
  setCount(counter: Counter, count: unknown): void
  /** Shows the sum of all counters on the app's icon; follows them by itself. */
  setBadgeNumber(): void
  /** Asks the server for the counters that it keeps. */
  getOffLineNum(): Promise<void>
}

export function createCounters(app: App): CounterServices {
  const { mNum } = app.caches
  const sum = () => unreadSum(app.caches)
  // '7' gives 7, 3.9 gives 3 and -2 gives 0. Undefined becomes NaN, which `Math.max` passes
  // through, so `|| 0` has to stand outside it.
  const setCount = (counter: Counter, count: unknown) =>
    void (mNum[counter][0].num = Math.max(0, Math.trunc(Number(count)) || 0))

  function setBadgeNumber() {
    app.phone.notifications.setBadge(sum(), '你有信息！', `您有${sum()}条未读消息`)
  }
  // The phone needn't hear of each single message.
  let isDue = false
  // The first change starts the timer, and later ones ride on it, because the sum is read afresh
  // when it fires. A steady stream of messages therefore can't put the badge off: it is updated
  // about every 100 ms.
  watch(sum, () => {
    if (isDue) return
    isDue = true
    setTimeout(() => {
      isDue = false
      setBadgeNumber()
    }, badgeDelay)
  })

  return {
    setCount,
    // With 1 unread, a change of -3 computes -2 and stores 0.
    addCount: (counter, change) => setCount(counter, mNum[counter][0].num + change),
    setBadgeNumber,
    async getOffLineNum() {
      try {
        // A failed step ends the run: counters of earlier steps keep their new figures, those of
        // later steps their old ones.
        for (const { path, fields, counts } of steps) {
          // Checked before each request, since the user may sign out while an earlier one is under
          // way.
          if (!app.me.isSignedIn) return
          const answer = await app.post<Reply>(path, fields(app))
          if (!isDone(answer)) throw new Error(answer?.msg)
          for (const [counter, count] of Object.entries(counts(answer))) setCount(counter as Counter, count)
        }
      } catch {
        // The error stops here, so the promise resolves even after a failure and callers can't
        // tell from it.
        app.$toast.show('更新统计数据失败')
      }
    },
  }
}
