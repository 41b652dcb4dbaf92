import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  userCoursesCollectList: ['learnerLessons', { kind: 'collected' }],
  userCoursesPurchaseList: ['learnerLessons', { kind: 'bought' }],
}
