import { watch } from 'vue'
import type { App } from '@/core/app'
import { unreadSum, type Caches } from '@/core/caches'

export type Counter = keyof Caches['mNum']
type Counts = Partial<Record<Counter, unknown>>

const badgeDelay = 100

const readShopOrders = ({ post, me }: App, saleType: 1 | 2) =>
  post('/userOrder/queryOrderStateNum', { fromUserNo: me.ownNo, saleType, sourceName: 'usrShopGoods' })

type Step = (app: App) => Promise<Counts>

const shopSteps: Step[] = [
  async app => {
    const { data } = await readShopOrders(app, 2)
    return { num13: data?.factoryNum }
  },
  async app => {
    const { data } = await readShopOrders(app, 1)
    return {
      num19: data?.deliveredNum,
      num18: data?.paymentNum,
      num20: data?.receiptNum,
      num14: data?.refundNum,
      num15: data?.returnNum,
      num16: data?.exchangeNum,
    }
  },
]

/** The server's figures, asked one after another; one that an answer lacks stays as it is. */
const steps: Step[] = [
  async ({ post, me }) => {
    const { rows } = await post('/adbFriends/queryFriendsApply', { status: 0, firendId: me.ownNo })
    // Nobody can answer an account that is gone.
    return { num2: rows?.filter(({ usrCompany, usrCraftsman }) => (me.isCompany ? usrCompany : usrCraftsman)).length }
  },
  async ({ post, me }) => {
    const { size } = await post('/usrInvestItem/queryViewStateNum', me.owner('companyNo', 'craftsmanId'))
    return { num17: size }
  },
  ...shopSteps,
  async ({ post, me }) => {
    const { size } = await post('/usrInnovate/queryViewStateNum', me.owner('companyNo', 'usrNo'))
    return { num10: size }
  },
  async ({ post, me }) => {
    const fields = me.owner('companyNo', 'craftsmanId')
    const { size } = await post('/userPurchaseOrderItem/queryOrderItemUnreadNum', fields)
    return { num8: size }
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
  /** The same after the line was down. It may soon be down again: the user isn't told. */
  recount(): Promise<void>
  /** Whether the server didn't tell them when it was last asked. */
  lacksCounts(): boolean
  /** Those of the own shop's orders alone, which others may have handled. */
  readShopCounts(): Promise<void>
}

export function createCounters(app: App): CounterServices {
  const { mNum } = app.caches
  const sum = () => unreadSum(app.caches)

  /** How often each counter has been set. */
  const changes: Partial<Record<Counter, number>> = {}
  function setCount(counter: Counter, count: unknown) {
    changes[counter] = (changes[counter] ?? 0) + 1
    mNum[counter][0].num = Math.max(0, Math.trunc(Number(count)) || 0)
  }

  function setBadgeNumber() {
    app.phone.notifications.setBadge(sum(), '你有信息！', `您有${sum()}条未读消息`)
  }
  // The phone needn't hear of each single message.
  let isDue = false
  watch(sum, () => {
    if (isDue) return
    isDue = true
    setTimeout(() => {
      isDue = false
      setBadgeNumber()
    }, badgeDelay)
  })

  /** A figure that has changed since it was asked for is asked for again. */
  async function newest(read: Step): Promise<Counts> {
    const before = { ...changes }
    const counts = await read(app)
    const isOld = (Object.keys(counts) as Counter[]).some(counter => changes[counter] !== before[counter])
    return isOld ? newest(read) : counts
  }

  async function count(from: Step[]) {
    for (const read of from) {
      if (!app.me.isSignedIn) return
      for (const [counter, number] of Object.entries(await newest(read))) {
        if (number !== undefined) setCount(counter as Counter, number)
      }
    }
  }

  let hasFailed = false
  async function recount() {
    try {
      await count(steps)
      hasFailed = false
      // What a former run or account has left on the icon changes with no counter.
      setBadgeNumber()
    } catch {
      hasFailed = true
    }
  }

  async function getOffLineNum() {
    await recount()
    if (hasFailed) app.$toast.show('更新统计数据失败')
  }

  return {
    setCount,
    addCount: (counter, change) => setCount(counter, mNum[counter][0].num + change),
    setBadgeNumber,
    getOffLineNum,
    recount,
    lacksCounts: () => hasFailed,
    readShopCounts: () => count(shopSteps),
  }
}
