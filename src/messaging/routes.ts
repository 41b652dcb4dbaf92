/*
 * Lets several route names share the screens shopChat and shopChatList, each name fixing the
 * `side` its screen is given.
 */
import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  shopChatToS: ['shopChat', { side: 'customer' }],
  shopChatToC: ['shopChat', { side: 'seller' }],
  shopToCList: ['shopChatList', { side: 'customer' }],
  shopToSList: ['shopChatList', { side: 'seller' }],
  jobHuntChatList: ['shopChatList', { side: 'seeker' }],
  recruitChatList: ['shopChatList', { side: 'recruiter' }],
}
