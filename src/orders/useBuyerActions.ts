/*
 * Decides which buttons an order card offers its buyer, and carries them out. The state that
 * stateOf draws from the lines picks the set: unpaid, shipped or received. Deleting and receiving
 * ask first, then call the server, and then remove the row, change it or read it again, so that
 * the card follows without a reload of the list. A new address reloads the whole list instead. The
 * clock comes from the caller and only decides whether paying is still the main button.
 */
import type { Ref } from 'vue'
import { useApp } from '@/core/app'
import type { AlertRequest } from '@/core/questions'
import { renewRow } from '@/ui/lists/renewRow'
import { useChangeAddress } from './addresses/useChangeAddress'
import { applyForRefund } from './afterSale/applyForRefund'
import { refundHindrance } from './afterSale/salesCase'
import { changeOrder, orderChanges, type OrderChange } from './changeOrder'
import { isGiven, isMembership, isOffShelf, type Order } from './orderLine'
import { stateOf } from './states'
import { timeToPay } from './timeToPay'
import type { OrderList } from './useOrderList'
import { usePayAgain } from './usePayAgain'

interface OrderAction {
  text: string
  run(): unknown
  /** The one that is expected next. */
  isMain?: boolean
}

interface BuyersList {
  list: OrderList
  /** Whether orders of every state are shown. */
  showsAll(): boolean
  now: Ref<number>
  isMall: boolean
  open(order: Order): unknown
}

const shipped = 10
const refunding = { waits: '当前订单已经发起退款，请等待商家处理', agreed: '当前订单商家已同意退款，无法重复申请' }

/** What a buyer can do to the orders of a list. */
export function useBuyerActions({ list, showsAll, now, isMall, open }: BuyersList) {
  const app = useApp()

  async function change(orderNo: string, question: AlertRequest, kind: OrderChange) {
    // Nothing is sent unless the buyer confirms.
    if (!(await app.zarnAlertShow(question))) return
    const isChanged = await changeOrder(app, orderNo, kind)
    // The row is looked up only now, as the list may have changed during the question and the
    // request. If it has gone, there is nothing left to update.
    const order = list.rows.find(row => row.orderNo === orderNo)
    if (!order) return
    // The server refused, so the card may be out of date and is read again.
    if (!isChanged) return renewRow(list, order)
    // A received order stays only where all states are shown; under the tab of one state it no
    // longer belongs. A deleted one goes from either.
    if (kind !== orderChanges.receive || !showsAll()) return list.remove(order)
    // Only shipped lines move on: of two lines in states 10 and 5, the first takes the new state
    // and the second stays at 5. Changed lines are copies, so the old ones remain as they were.
    const lines = order.lines.map(line => (Number(line.state) === shipped ? { ...line, state: kind.state } : line))
    list.update(order, { lines })
    // Whether it may be appraised, only the server knows.
    await renewRow(list, order)
  }
  const askToDelete = (orderNo: string) =>
    change(orderNo, { title: '删除订单', content: '<div>确定要删除订单吗?</div>' }, orderChanges.delete)
  const askToReceive = (orderNo: string) => change(orderNo, { content: '<div>确认收货？</div>' }, orderChanges.receive)
  const chooseAddress = useChangeAddress(list.reload)
  const { payAgain } = usePayAgain({
    refused: reason => app.tell(reason),
    takes: [20],
  })

  function changeAddress({ orderNo, lines }: Order) {
    // In a mall only orders sent by express, mode 1, can get another address. The first line
    // speaks for the whole order.
    if (isMall && Number(lines[0]!.postMode) !== 1) {
      return app.$toast.show('当前订单配送方式暂时不支持更换地址操作')
    }
    return chooseAddress(orderNo)
  }

  /** In a mall an order may be asked back once only. */
  async function mayBeRefunded(orderNo: string) {
    if (!isMall) return true
    try {
      const hindrance = await app.withMask('', () => refundHindrance(app, { orderNo }, refunding))
      if (hindrance) app.$toast.show(hindrance)
      return !hindrance
    } catch (error) {
      // A check that fails counts as a no, so no refund is started on an unknown state.
      app.sayLost(error)
      return false
    }
  }

  async function refund(order: Order) {
    if (await mayBeRefunded(order.orderNo)) await applyForRefund(app, order, 10)
  }

  return function actionsOf(order: Order): OrderAction[] {
    const { orderNo, lines } = order
    const { status, sale } = stateOf(lines)
    const [line] = lines
    // An empty list means that the card has no buttons.
    if (Number(line!.saleType) !== 1 || isMembership(line!)) return []

    // A single line off the shelf withholds all three buttons. Paying stays on offer after the
    // time is over but is no longer the main one: 1800 seconds after the order date 0 are left,
    // which is still in time, and at 1801 it is -1 and over.
    if (status === 0 && !sale && !lines.some(isOffShelf)) {
      return [
        { text: '修改地址', run: () => changeAddress(order) },
        { text: '删除', run: () => askToDelete(orderNo) },
        {
          text: '付款',
          async run() {
            // Only an exact false renews the row; a result of undefined leaves it alone.
            if ((await payAgain(orderNo)) === false) await renewRow(list, order)
          },
          isMain: !timeToPay(line!.orderDate, now.value).isOver,
        },
      ]
    }
    if (status === shipped) {
      const asking = { text: '申请退款', run: () => refund(order) }
      const receiving = { text: '确认收货', run: () => askToReceive(orderNo), isMain: true }
      // Without an after-sale case both buttons show, though a given order can't be asked back.
      // With case 70 only the receipt can be confirmed, and with another case neither button is
      // left.
      return [...(sale || isGiven(app, line!) ? [] : [asking]), ...(!sale || sale === 70 ? [receiving] : [])]
    }
    const isReceived = status === 20 || status === 55
    // One line that awaits its appraisal is enough, while the first line alone tells whether the
    // order was given.
    const mayBeAppraised = lines.some(({ commentState }) => commentState === 'F') && !isGiven(app, line!)
    return isReceived && mayBeAppraised ? [{ text: '待评价', run: () => open(order) }] : []
  }
}
