/*
 * Runs state and answer through markOf for three lists and compares text with colour. The rows
 * with '1' and '2' as strings hold because standingOf converts both fields with Number; a state
 * without a mark gives undefined.
 */
import { expect, it } from 'vitest'
import type { CvDelivery } from './calls'
import { markOf } from './delivery'

it.each([
  [0, 0, ['未读 red', '未读 red', undefined]],
  ['1', 0, [undefined, undefined, undefined]],
  [2, 1, ['已邀约 green', '已邀请 green', '待接受 blue']],
  [2, '2', ['已邀约 green', '已邀请 green', '待接受 blue']],
  [2, 3, ['已邀约 green', '已邀请 green', '已接受 green']],
  [2, 4, ['已邀约 green', '已邀请 green', '已拒绝 red']],
  [3, 1, [undefined, '已取消 ', '已取消 ']],
])('marks a delivery of state %s with the answer %s in each list', (state, selfState, expected) => {
  const marks = (['centre', 'received', 'invitations'] as const).map(list => {
    const mark = markOf({ state, selfState } as CvDelivery, list)
    return mark && `${mark.text} ${mark.colour}`
  })
  expect(marks).toEqual(expected)
})
