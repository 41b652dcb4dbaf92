import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  userCoursesCollectList: ['learnerLessons', { kind: 'collected' }],
  userCoursesAttentionList: ['courseAccounts', { side: 'followed' }],
  userCoursesFansList: ['courseAccounts', { side: 'fans' }],
  userCoursesPurchaseList: ['learnerLessons', { kind: 'bought' }],
}
