/*
 * Serves nine routes with four screens: each route names its screen and the fixed parameter that
 * sets it apart from the others there. userCoursesFansList, for instance, is courseAccounts with
 * side 'fans'.
 */
import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  platformClassCourseList: ['platformCourses', { by: 'class' }],
  platformSearchCourseList: ['platformCourses', { by: 'word' }],
  platformOtherCourseList: ['platformCourses', { by: 'theme' }],
  userCoursesCollectList: ['learnerLessons', { kind: 'collected' }],
  userCoursesAttentionList: ['courseAccounts', { side: 'followed' }],
  userCoursesFansList: ['courseAccounts', { side: 'fans' }],
  userCoursesPurchaseList: ['learnerLessons', { kind: 'bought' }],
  salesPromotionalPackageUsageDetails: ['courseHolders', { of: 'package' }],
  salesPrivilegeCardUsageDetails: ['courseHolders', { of: 'card' }],
}
