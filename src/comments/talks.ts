import { fmtDate_four, fmtDate_two } from '@/helpers/dates'
import type { FooterTexts } from '@/ui/lists/usePagedList'
import type { Topic } from './calls'
import type { ThreadRoute } from './threads'

export interface TalkRules {
  /** The longest text, and that of a reply where all replies to a comment are shown. */
  longest: number
  longestInThread?: number
  /** How the pages after the first one come; "all": until an empty one. */
  pages: 'all' | 'scroll' | 'pull' | 'none'
  /** The field of the list's answer that counts all comments; without one the record tells. */
  counts?: 'code' | 'records'
  /** Whether replies count as comments. */
  countsReplies: boolean
  /** What a reply names as its kind: that of its own author, of the one who is answered where that is told, or none. */
  replyKind: 'own' | 'answered' | 'none'
  time?: (time: string | number) => string
  /** Only members get to the field. */
  isGuarded?: boolean
  /** The field goes away with each comment. */
  isBrief?: boolean
  /** Shows one comment with all its replies. */
  threadRoute: ThreadRoute
  footer?: Partial<FooterTexts>
}

const articles = { pages: 'pull', counts: 'code', replyKind: 'answered', threadRoute: 'oneReplyDetail' } as const
const proposals = {
  longest: 250,
  longestInThread: 450,
  pages: 'scroll',
  counts: 'code',
  replyKind: 'none',
  isGuarded: true,
  isBrief: true,
  footer: { noDataMsg: '暂无相关数据', loadComplete: '我是有底线的' },
} as const

/** How each kind of record is talked about. */
export const talks: Record<Topic, TalkRules> = {
  portalNews: { ...articles, longest: 450, longestInThread: 449, countsReplies: true },
  adbCollege: { ...articles, longest: 449, countsReplies: false },
  adbArticle: {
    longest: 449,
    pages: 'none',
    countsReplies: true,
    replyKind: 'own',
    time: fmtDate_four,
    threadRoute: 'replyDetail',
    footer: { noDataMsg: '暂无相关数据', loadComplete: '到底啦' },
  },
  zrClassCourse: {
    longest: 449,
    pages: 'none',
    counts: 'records',
    countsReplies: true,
    replyKind: 'own',
    time: fmtDate_two,
    isGuarded: true,
    threadRoute: 'commentReplyDetail',
    footer: { noDataMsg: '没有相关数据', loadComplete: '到底啦' },
  },
  userProject: { ...proposals, countsReplies: false, threadRoute: 'chainProjectDetailReplyDetail' },
  usrInnovate: { ...proposals, countsReplies: true, threadRoute: 'chainInnovateDetailReplyDetail' },
}
