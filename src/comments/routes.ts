/*
 * Ties six reply routes to two others: `replyList` for the lists, `oneReplyDetail` for the
 * details.
 */
import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  oneReplyList: ['replyList'],
  commentReplyList: ['replyList'],
  replyDetail: ['oneReplyDetail'],
  commentReplyDetail: ['oneReplyDetail'],
  chainProjectDetailReplyDetail: ['oneReplyDetail'],
  chainInnovateDetailReplyDetail: ['oneReplyDetail'],
}
