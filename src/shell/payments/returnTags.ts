import type { App } from '../app'
import type { PayRequest } from '../callbacks'
import type { RouteName } from '../routes'
import { goodsOrderLink } from './goodsOrderLink'
import { leaveFor } from './leaveFor'

export type PayOutcome = 'balancePaid' | 'notPaid' | 'gatewayDone' | 'gatewayCancelled'

type End = (app: App, payment: PayRequest) => unknown
type Ends = [balancePaid: End, notPaid: End, gatewayDone: End, gatewayCancelled: End]
const columns: PayOutcome[] = ['balancePaid', 'notPaid', 'gatewayDone', 'gatewayCancelled']

const stay: End = () => {}
const openOrder: End = (app, { orderNo }) => goodsOrderLink(app, orderNo)
const tellScreen: End = app => app.callScreen('payResult')
const open =
  (target: RouteName, keys?: Record<string, number>): End =>
  app =>
    leaveFor(app, target, keys)

const unpaidTab = 1
const paidTab = 2
/** Without a tab the list keeps its own. Bought from companies or persons: the list shows the side that was paid. */
const openBuyerOrders = (seller: 'company' | 'person', tab?: number) =>
  open('myOrderList', {
    updateIsMyOrderList: 1,
    myOrderListSeller: seller === 'company' ? 1 : 0,
    ...(tab && { myOrderListIndex: tab }),
  })

/** Orders of a cart: those of the shops' cart have the shop type 0. */
const openCartOrders = (tab?: number): End => {
  const ofShops = openBuyerOrders('person', tab)
  const ofMall = open('mallCenterOneOrderList', {
    updateIsMyOrderList: 1,
    ...(tab && { mallCenterOneOrderListIndex: tab }),
  })
  return (app, payment) => (payment.shopType === '0' ? ofShops : ofMall)(app, payment)
}

/** The screen shows the contact when its flag is 1. */
const unlock = (screen: RouteName, balancePaid = open(screen, { [`${screen}Back`]: 1 })): Ends => [
  balancePaid,
  stay,
  open(screen, { [`${screen}Back`]: 1 }),
  open(screen, { [`${screen}Back`]: 0 }),
]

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
  vipCenter: [
    open('vipCenter', { vipCenterPass: 1 }),
    stay,
    open('vipCenter', { vipCenterPass: 1 }),
    open('vipCenter'),
  ],
  myRightsAndInterests: [tellScreen, stay, open('myRightsAndInterests'), open('myRightsAndInterests')],
  submitShopDeposit: [open('consoleMain'), stay, open('consoleMain'), open('consoleMain')],
  chainPurchasOrderDetail: unlock('chainPurchasOrderDetail'),
  chainProjectDetail: unlock('chainProjectDetail'),
  chainFinanceDetail: unlock('chainFinanceDetail'),
  jobhuntDetail: unlock('jobhuntDetail', tellScreen),
  userCoursesDetail: [tellScreen, stay, open('userCoursesDetail'), open('userCoursesDetail')],
  redEnvelopesPay: [
    open('circlesCenter', { circlesCenterUpdate: 1 }),
    open('circlesCenter', { circlesCenterUpdate: 1 }),
    open('circlesCenter', { circlesCenterUpdate: 1 }),
    open('circlesCenter', { circlesCenterUpdate: 1 }),
  ],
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
