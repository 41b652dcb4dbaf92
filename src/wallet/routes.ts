/*
 * Builds the record that gives each bill route named in the array the same list of one shared
 * screen, monthBills.
 */
import type { RouteName, SharedScreens } from '@/core/routes'

const monthBills: RouteName[] = [
  'mallOneBillList',
  'mallSixBillList',
  'shoppingBillList',
  'otherMallBillList',
  'shopBillList',
  'coursesBillList',
  'pAndSMyBillList',
  'transferBillList',
  'redEnvelopeBillList',
  'rightsAndInterestsBillList',
  'depositBillList',
  'projectBillList',
  'investBillList',
  'jubhuntBillList',
]

export const sharedScreens: SharedScreens = Object.fromEntries(monthBills.map(name => [name, ['monthBills']]))
