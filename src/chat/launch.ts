import { watch } from 'vue'
import type { App } from '@/core/app'
import type { RouteName } from '@/core/routes'
import { readJson } from '@/helpers/readJson'

/** Where a tap on a notification leads. */
const targets: Record<string, RouteName | undefined> = {
  friend: 'messageList',
  adbFriends: 'relationshipsNet',
  shopToS: 'shopToSList',
  shopToC: 'shopToCList',
  rToJ: 'jobHuntChatList',
  jToR: 'recruitChatList',
  usrResume: 'recruitCenterList',
  usrCvDelivery: 'jobhuntInterviewInviteList',
  usrSupply: 'supplyRecordList',
  usrInnovate: 'innovateRecordList',
  goodsPlatform: 'shopsOrderList',
  goodsFactories: 'shopsFactoriesOrderList',
  saleRefundService: 'postSaleServiceList',
  saleReturnsRefundService: 'postSaleServiceList',
  saleExchangeGoodsService: 'postSaleServiceList',
}

function openNotification(app: App, payload: string) {
  const { mType = '' } = readJson<{ mType?: string }>(payload) ?? {}
  const target = Object.hasOwn(targets, mType) && targets[mType]
  if (!target) return
  if (!app.me.isSignedIn) return app.linkLogin()
  if (mType === 'usrCvDelivery') {
    app.handOver('jobhuntInterviewInviteList', { updateJobhuntInterviewInviteList: 1 })
  }
  void app.push(target)
}

function openLink(app: App, address: string) {
  const [page, id, source, publisher] = (address.split('://')[1] ?? '').split('/')
  if (page !== 'purchasPageA') return
  if (!app.me.isSignedIn) return app.linkLogin()
  const UserType = publisher === '1' ? 1 : 0
  void app.open('chainPurchasOrderDetail', { PurchasId: id, PurchasSource: source, UserType })
}

/** What stands after the boot page. */
const homes: RouteName[] = ['pIndex', 'eIndex', 'eIndexTwo', 'eIndexThree', 'shiPinIndex']
const signInScreens: RouteName[] = ['loginAndRegister', 'login']

/** Opens once in each run what the app was started for; a guest has to sign in first, which loads the page anew. */
export function createLaunch(app: App) {
  const { storage, me, phone } = app
  let isDone = false

  function checkArguments() {
    const hasWaited = me.isSignedIn && storage.is('launchWaits')
    if (isDone || !(app.isFreshRun || hasWaited)) return
    isDone = true
    storage.set('launchWaits', me.isSignedIn ? 0 : 1)
    const { launcher, argument } = phone.launch
    if (launcher === 'push') openNotification(app, argument)
    else if (launcher === 'scheme' || launcher === 'miniProgram') openLink(app, argument)
  }

  watch(app.screen, () => app.isShown(...(me.isSignedIn ? homes : signInScreens)) && checkArguments())
  return { checkArguments }
}
