/*
 * Drags the cards of a mounted gallery with made-up touch events and reads which card it reports
 * as being in front. A swipe answers with the last report, so it needs a gallery that has reported
 * at least once. The position carries over from swipe to swipe, so the order of the expectations
 * matters.
 */
import { expect, it, vi } from 'vitest'
import { h } from 'vue'
import { mountScreen } from '../../tests/mountScreen'
import SoulImage from './SoulImage.vue'

const cards = ['month', 'season', 'year'].map(images => ({ images }))

function openGallery(list = cards) {
  const reported = vi.fn<(card: (typeof cards)[number]) => void>()
  mountScreen(() => () => h(SoulImage as never, { list, imgurl: '/file/', onDateimg: reported }))
  const gallery = document.querySelector('.soul-image')!
  Object.defineProperty(gallery, 'clientWidth', { value: innerWidth })
  const touch = (type: string, pageX: number) =>
    gallery.dispatchEvent(Object.assign(new Event(type), { touches: [{ pageX }] }))
  return {
    reported,
    /** Moves the finger by a part of the page's width and tells the card then in front. */
    swipe(...path: number[]) {
      touch('touchstart', 500)
      for (const part of path) touch('touchmove', 500 + part * innerWidth)
      // An end far from the start, which must not count: the swipe without moves stays on season.
      touch('touchend', 0)
      return reported.mock.lastCall![0].images
    },
  }
}

it('moves one card for more than half a card, never past the ends, and reports each time', () => {
  const { reported, swipe } = openGallery()
  expect(reported).toHaveBeenCalledExactlyOnceWith(cards[0])
  expect(swipe(-0.4)).toBe('month')
  expect(swipe(-0.5)).toBe('season')
  expect(swipe()).toBe('season')
  expect(swipe(-0.9)).toBe('year')
  expect(swipe(-0.9)).toBe('year')
  // Only the last position counts: 0.6 to the right of the start leads from year back to season.
  expect(swipe(-0.6, 0.6)).toBe('season')
  expect(swipe(0.6)).toBe('month')
  expect(swipe(0.6)).toBe('month')
  // One report on mounting and eight for the swipes, even those that change nothing.
  expect(reported).toHaveBeenCalledTimes(9)
})

it('never moves a single card', () => {
  const { swipe } = openGallery(cards.slice(0, 1))
  expect(swipe(-0.9)).toBe('month')
})

it('shows and reports nothing without cards', () => {
  expect(openGallery([]).reported).not.toHaveBeenCalled()
})
