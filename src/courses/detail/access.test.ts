/*
 * Tests the rules of access without a page: where a wish leads, and whose standing lets him use a
 * lesson.
 */
import { expect, it } from 'vitest'
import { mayUse, purposeOf } from './access'

// Without a preview "start" is looked up as "extra", so both rows end in an offer.
it.each([
  ['buy', true, [undefined, 'offer']],
  ['start', true, ['start', 'preview']],
  ['start', false, ['start', 'offer']],
  ['extra', true, ['start', 'offer']],
  ['download', true, ['download', 'offer']],
] as const)('leads from %s (preview: %s) to %j', (wish, hasPreview, ends) => {
  const { then, otherwise } = purposeOf(wish, hasPreview)
  expect([then, otherwise]).toEqual(ends)
})

it('lets those use a lesson who have it, and all a free one', () => {
  const closed = { isOpen: false, isFree: false, isOwn: false }
  const standings = [closed, { ...closed, isOpen: true }, { ...closed, isFree: true }, { ...closed, isOwn: true }]
  expect(standings.map(mayUse)).toEqual([false, true, true, true])
})
