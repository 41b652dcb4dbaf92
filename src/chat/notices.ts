import type { App } from '@/core/app'
import type { Counter } from './counters'

export interface Notice {
  action?: undefined
  chatMsg?: undefined
  mType: string
  content?: string | null
  sendUserName?: string | null
  chatNo?: string | number
  selfNo?: string | number
  friendNo?: string | number
}

interface KindOfNotice {
  counter: Counter
  /** What the phone shows while the app is in the background. */
  title?: string
  text?: string
  /** The sender isn't named. */
  isAnonymous?: boolean
  /** Names the kind in the notification's payload, if not itself. */
  payload?: string
}

const afterSale = { title: '商品售后服务', text: '向您申请商品售后服务，请及时查看' }

const kinds: Record<string, KindOfNotice> = {
  usrResume: { counter: 'num11', title: '简历投递', text: '向您投递了简历投递' },
  adbFriends: { counter: 'num2', title: '好友申请', text: '向您申请加为好友' },
  rToJ: { counter: 'num3' },
  jToR: { counter: 'num4' },
  shopToC: { counter: 'num6' },
  shopToS: { counter: 'num5' },
  usrCvDelivery: { counter: 'num7', title: '面试邀请', text: '向您发出面试邀请，请及时查看' },
  usrSupply: { counter: 'num8', title: '供应下单信息', text: '向您下了供应订单，请及时查看' },
  usrPurchas: { counter: 'num9' },
  usrInnovate: {
    counter: 'num10',
    title: '研发项目投递',
    text: '有人向您研发项目投递了信息，请及时查看',
    isAnonymous: true,
  },
  goodsPlatform: { counter: 'num19', title: '购物订单', text: '向您下了购物订单，请及时查看' },
  goodsFactories: { counter: 'num13', title: '工厂直购订单', text: '向您下了工厂直购订单，请及时查看' },
  saleRefundService: { counter: 'num14', ...afterSale },
  saleReturnsRefundService: { counter: 'num15', ...afterSale },
  saleReturnsNoRefundService: { counter: 'num15', ...afterSale, payload: 'saleReturnsRefundService' },
  saleExchangeGoodsService: { counter: 'num16', ...afterSale },
  usrInvestItem: { counter: 'num17', title: '项目BP信息', text: '向您投递了项目BP信息，请及时查看' },
}

/** Counts a notice, and shows it to a user who is elsewhere. */
export function takeNotice(app: App, { mType, content, sendUserName }: Notice) {
  const kind = Object.hasOwn(kinds, mType) && kinds[mType]
  if (!kind) return
  app.addCount(kind.counter, 1)
  if (!kind.title || !app.isBackground) return
  const uName = kind.isAnonymous ? '' : (sendUserName ?? '')
  const text = (uName && `${uName}：`) + kind.text + (content ?? '')
  const payload = JSON.stringify({ mType: kind.payload ?? mType, uName })
  app.phone.notifications.show(text, payload, { title: kind.title, cover: true })
}
