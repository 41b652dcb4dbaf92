import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  replyDetail: ['oneReplyDetail'],
  commentReplyDetail: ['oneReplyDetail'],
  chainProjectDetailReplyDetail: ['oneReplyDetail'],
  chainInnovateDetailReplyDetail: ['oneReplyDetail'],
}
