import type { App } from '@/core/app'
import type { PayRequest } from '@/core/caches'
import type { RouteName } from '@/core/routes'
import { goodsOrderLink } from './goodsOrderLink'
import { leaveFor } from './leaveFor'
import { ordersChanged } from './ordersChanged'

export type PayOutcome = 'balancePaid' | 'notPaid' | 'gatewayDone' | 'gatewayCancelled'

type End = (app: App, payment: PayRequest) => unknown
type Ends = Record<PayOutcome, End>

const stay: End = () => {}
const openOrder: End = (app, { orderNo }) => goodsOrderLink(app, orderNo)
const tellScreen: End = (app, payment) => app.callScreen('payResult', undefined, payment)
/** Leaves for a screen, for which something may be left before. */
const open =
  (target: RouteName, leave?: (app: App) => void): End =>
  app => {
    leave?.(app)
    return leaveFor(app, target)
  }

/** For a screen that mostly lies right beneath: the way back doesn't lead through it twice. */
const returnTo =
  (target: RouteName, leave?: (app: App) => void): End =>
  app => {
    leave?.(app)
    app.storage.set('fromUrl', '')
    app.returnTo(target)
  }

const unpaidTab = 1
const paidTab = 2
/** Without a tab the list keeps its own. Bought from companies or persons: the list shows the side that was paid. */
const openBuyerOrders = (seller: 'company' | 'person', tab?: number) =>
  open('myOrderList', app => {
    ordersChanged(app)
    app.handOver('myOrderList', { Seller: seller === 'company' ? 1 : 0, ...(tab && { Index: tab }) })
  })

/** Orders of a cart: those of the shops' cart have the shop type 0. */
const openCartOrders = (tab?: number): End => {
  const ofShops = openBuyerOrders('person', tab)
  const ofMall = open('mallCenterOneOrderList', app => {
    ordersChanged(app)
    if (tab) app.handOver('mallCenterOneOrderList', { Index: tab })
  })
  return (app, payment) => (payment.shopType === '0' ? ofShops : ofMall)(app, payment)
}

type PaidContact = 'chainPurchasOrderDetail' | 'chainProjectDetail' | 'chainFinanceDetail' | 'jobhuntDetail'
const openContact = (screen: PaidContact, isPaid: 0 | 1) => open(screen, app => app.handOver(screen, { Back: isPaid }))
/** The screen shows the contact when its flag is 1. */
const unlock = (screen: PaidContact) => ({
  balancePaid: openContact(screen, 1),
  gatewayDone: openContact(screen, 1),
  gatewayCancelled: openContact(screen, 0),
})

const openVipCenter = open('vipCenter', app => app.handOver('vipCenter', { Pass: 1 }))
/** Its points are spent already. Why the payment couldn't start has only just been said. */
const leaveExchange = open('integralMallMain', ({ $toast }) =>
  $toast.show([$toast.text.value, '兑换已下单，请到“购物订单”查看或付款'].filter(Boolean).join('。')),
)
const openFeed = returnTo('circlesCenter', app => app.storage.set('circlesCenterUpdate', 1))

/** The lesson that was paid for takes the place of the one that it was picked from. */
function showBought(app: App) {
  app.caches.coursePurchases++
  const { PickedId } = app.handed('userCoursesDetail')
  if (PickedId) app.handOver('userCoursesDetail', { Id: PickedId })
}

const always = (end: End): Ends => ({ balancePaid: end, notPaid: end, gatewayDone: end, gatewayCancelled: end })

/** The user stays where he is, but never on the screen of a gateway. */
const usual: Ends = { balancePaid: stay, notPaid: stay, gatewayDone: open('my'), gatewayCancelled: open('my') }

/** Where a payment leads, by its return tag and outcome, unless it ends as usual. */
export const returnTags = {
  goodsOrderDetail: always(openOrder),
  platformOrder: {
    ...always(openBuyerOrders('company')),
    balancePaid: openBuyerOrders('company', paidTab),
    notPaid: openBuyerOrders('company', unpaidTab),
  },
  mallCenterOnePlatformOrder: {
    ...always(openCartOrders()),
    balancePaid: openCartOrders(paidTab),
    notPaid: openCartOrders(unpaidTab),
  },
  integralMallOrder: {
    ...always(leaveExchange),
    balancePaid: open('integralMallMain'),
    gatewayDone: openBuyerOrders('person'),
  },
  vipCenter: { balancePaid: openVipCenter, gatewayDone: openVipCenter, gatewayCancelled: open('vipCenter') },
  myRightsAndInterests: { ...always(open('myRightsAndInterests')), balancePaid: tellScreen, notPaid: stay },
  submitShopDeposit: { ...always(returnTo('consoleMain')), notPaid: stay },
  chainPurchasOrderDetail: unlock('chainPurchasOrderDetail'),
  chainProjectDetail: unlock('chainProjectDetail'),
  chainFinanceDetail: unlock('chainFinanceDetail'),
  jobhuntDetail: { ...unlock('jobhuntDetail'), balancePaid: tellScreen },
  userCoursesDetail: {
    balancePaid: tellScreen,
    gatewayDone: open('userCoursesDetail', showBought),
    gatewayCancelled: open('userCoursesDetail'),
  },
  redEnvelopesPay: always(openFeed),
  // Transfers are paid from the balance only.
  usrTransfer: {
    balancePaid: (app, payment) => app.callScreen('payResult', 'succ', payment),
    notPaid: (app, payment) => app.callScreen('payResult', 'fail', payment),
  },
} satisfies Record<string, Partial<Ends>>

export type ReturnTag = keyof typeof returnTags

export async function endPayment(app: App, outcome: PayOutcome, payment: PayRequest) {
  const ends = { ...usual, ...returnTags[payment.sign as ReturnTag] }
  await ends[outcome](app, payment)
}
