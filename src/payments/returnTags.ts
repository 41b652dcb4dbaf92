import type { App } from '@/core/app'
import type { PayRequest } from '@/core/caches'
import type { RouteName } from '@/core/routes'
import { goodsOrderLink } from './goodsOrderLink'
import { leaveFor } from './leaveFor'
import { ordersChanged } from './ordersChanged'

export type PayOutcome = 'balancePaid' | 'notPaid' | 'gatewayDone' | 'gatewayCancelled'

type End = (app: App, payment: PayRequest) => unknown
type Ends = [balancePaid: End, notPaid: End, gatewayDone: End, gatewayCancelled: End]
const columns: PayOutcome[] = ['balancePaid', 'notPaid', 'gatewayDone', 'gatewayCancelled']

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
const unlock = (screen: PaidContact, balancePaid = openContact(screen, 1)): Ends => [
  balancePaid,
  stay,
  openContact(screen, 1),
  openContact(screen, 0),
]

const openVipCenter = open('vipCenter', app => app.handOver('vipCenter', { Pass: 1 }))
const openFeed = open('circlesCenter', app => app.storage.set('circlesCenterUpdate', 1))

/** The lesson that was paid for takes the place of the one that it was picked from. */
function showBought(app: App) {
  app.caches.coursePurchases++
  // The lesson looks the same when a package was bought.
  app.$toast.show('支付成功')
  const { PickedId } = app.handed('userCoursesDetail')
  if (PickedId) app.handOver('userCoursesDetail', { Id: PickedId })
}

/** Where a payment leads, by its return tag and outcome. */
export const returnTags = {
  goodsOrderDetail: [openOrder, openOrder, openOrder, openOrder],
  platformOrder: [
    openBuyerOrders('company', paidTab),
    openBuyerOrders('company', unpaidTab),
    openBuyerOrders('company'),
    openBuyerOrders('company'),
  ],
  mallCenterOnePlatformOrder: [openCartOrders(paidTab), openCartOrders(unpaidTab), openCartOrders(), openCartOrders()],
  integralMallOrder: [
    open('integralMallMain'),
    open('integralMallMain'),
    openBuyerOrders('person'),
    open('integralMallMain'),
  ],
  vipCenter: [openVipCenter, stay, openVipCenter, open('vipCenter')],
  myRightsAndInterests: [tellScreen, stay, open('myRightsAndInterests'), open('myRightsAndInterests')],
  submitShopDeposit: [open('consoleMain'), stay, open('consoleMain'), open('consoleMain')],
  chainPurchasOrderDetail: unlock('chainPurchasOrderDetail'),
  chainProjectDetail: unlock('chainProjectDetail'),
  chainFinanceDetail: unlock('chainFinanceDetail'),
  jobhuntDetail: unlock('jobhuntDetail', tellScreen),
  userCoursesDetail: [tellScreen, stay, open('userCoursesDetail', showBought), open('userCoursesDetail')],
  redEnvelopesPay: [openFeed, openFeed, openFeed, openFeed],
  // Transfers are paid from the balance only.
  usrTransfer: [
    (app, payment) => app.callScreen('payResult', 'succ', payment),
    (app, payment) => app.callScreen('payResult', 'fail', payment),
    open('my'),
    open('my'),
  ],
} satisfies Record<string, Ends>

export type ReturnTag = keyof typeof returnTags

/** A payment without a known tag leads nowhere, but never leaves the user on a hand-off screen. */
const unknown: Ends = [stay, stay, open('my'), open('my')]

export async function endPayment(app: App, outcome: PayOutcome, payment: PayRequest) {
  const ends = Object.hasOwn(returnTags, payment.sign) ? returnTags[payment.sign as ReturnTag] : unknown
  await ends[columns.indexOf(outcome)]!(app, payment)
}
