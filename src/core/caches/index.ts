import { reactive, shallowReactive } from 'vue'
import { createFormer } from '@/helpers/former'
import { overlays } from './overlays'
import { user } from './user'

export type { KeypadData, PayRequest } from './overlays'

/** A conversation as the lists show it. */
export interface ChatListRow {
  /** The conversation's record. */
  cId: string | number
  /** Tells conversations apart. */
  chatNo: string
  /** The other party. */
  userId: string
  uName: string
  userImg: string
  /** Time of the last message in milliseconds, its label and its preview. */
  sendTime: number
  timeStr: string
  content: string
  /** The other party's kind: "1" a company. */
  userType: string
  /** Unread messages. */
  num: number
}

export interface Mall {
  name: string
  mallId: number
}

type Row = Record<string, unknown>

/** One goods of an order whose refund is asked for. */
interface RefundLine {
  gName: string
  /** Address of its first picture. */
  gImg: string
  gSpesc: { name: string; value: string }[]
  gPrice: number | string
}

/** These stand in a list of their own. */
const single = <Value>(value: Value): [Value] => [value]
const counter = (title: string) => single({ title, num: 0 })
const openChat = () => single({ name: '' })

const pageManager = () => ({
  chainIndex: { switchPage: false },
  /** True: the home tab opens the industry home in place of the own home page. */
  updateData({ name, data }: { name: string; type?: string; data: { switchPage: boolean } }) {
    if (name === 'chainIndex') this.chainIndex.switchPage = data.switchPage
  },
})

function initialCaches() {
  return {
    index: overlays(),
    user: user(),
    pageManager: pageManager(),

    deviceData: single({ uuid: '', model: '' }),
    webSocket: single(shallowReactive({ webSocket: null as WebSocket | null, isOpen: false })),
    /** Unread counters. */
    mNum: {
      num1: counter('消息'),
      num2: counter('待处理请求'),
      num3: counter('求职'),
      num4: counter('招聘'),
      num5: counter('店铺'),
      num6: counter('买家'),
      num7: counter('面试邀请'),
      num8: counter('供应下单'),
      num9: counter('采购下单'),
      num10: counter('研发投递'),
      num11: counter('招聘中心'),
      num12: counter('...'),
      num13: counter('工厂直购'),
      num14: counter('商家订单-退款'),
      num15: counter('商家订单-退货退款'),
      num16: counter('商家订单-换货'),
      num17: counter('投资投递BP'),
      num18: counter('商家订单-待付款'),
      num19: counter('商家订单-待发货'),
      num20: counter('商家订单-待收货'),
      num21: counter('商家订单-待评价'),
    },

    mallList: [] as (Mall & { isShow: boolean })[],
    /** 1 once the malls are loaded. */
    mallStatus: single({ state: 0 }),
    allMallList: [] as Mall[],
    /** -1 not yet known, 1 the server knows mall One, 2 it doesn't */
    mallTypeSixState: single({ state: -1 }),

    /** The last position taken; good for `timeed` milliseconds after `date`. */
    userPosition: { lat: '' as number | '', lng: '' as number | '', date: 0, timeed: 60_000 },
    /** The buy-now draft on its way from a goods detail to the checkout. */
    goodsDetailOrder: [] as Row[],
    /** Order lines on their way to the request for a refund. */
    myOrderOutOneCache: [] as RefundLine[],

    /** Conversations; the chat store keeps them. */
    chatObjList: [] as ChatListRow[],
    shopToCChatList: [] as ChatListRow[],
    shopToSChatList: [] as ChatListRow[],
    recruitChatList: [] as ChatListRow[],
    jobHuntChatList: [] as ChatListRow[],

    // The partner's number, written just before a chat screen is opened.
    chatMessage: openChat(),
    shopToCChat: openChat(),
    shopToSChat: openChat(),
    recruitChat: openChat(),
    jobHuntChat: openChat(),

    /** What accounts are to the user, by their numbers, as far as it is known: 1 for asked, 2 for friends. */
    friendFlags: {} as Record<string, 0 | 1 | 2>,

    /** Comments and replies on a record, by its kind and number. */
    commentCounts: {} as Record<string, number>,
    /** Such a record with the number that it had before the user's own comment. */
    formerCommentCounts: createFormer<string>(),
    /** How often the user has commented since the page was loaded. */
    ownComments: 0,
    /** What is typed for a comment, and whom it answers, by the visit to its screen and the record's number. */
    typedComments: {} as Record<string, { text: string; to?: object }>,
    /** What is known of a post, by its number: its red envelope, and that it was deleted. */
    posts: {} as Record<string, { envelope?: string; isGone?: boolean }>,
    /** How often the user has paid for a course since the page was loaded. */
    coursePurchases: 0,
    /** Where the user has left a lesson's film or sound, in seconds, by its number. */
    lessonPlaces: {} as Record<string, number>,
    /** How often the user has ordered a membership since the page was loaded. */
    memberships: 0,
    /** The payment that a gateway was opened for since the page was loaded. */
    gatewayPayment: '',
  }
}

export type Caches = ReturnType<typeof initialCaches>

/** The sum of the unread counters, without those named. */
export const unreadSum = ({ mNum }: Caches, ...without: (keyof Caches['mNum'])[]) =>
  Object.entries(mNum).reduce((sum, [name, [{ num }]]) => (without.some(each => each === name) ? sum : sum + num), 0)

/** What screens and the root component share until the page is reloaded: change it in place. */
export const createCaches = () => reactive(initialCaches()) as Caches
