/*
 * Scrolls a strip of 6000 items slide by slide and expects that only a few are drawn at first, and
 * that later ones are there once their slide is reached.
 */
import { expect, it } from 'vitest'
import { createApp, h, nextTick } from 'vue'
import TileStrip from './TileStrip.vue'

it('draws thousands of tiles only as far as a swipe may reach', async () => {
  const items = Array.from({ length: 6000 }, (_, at) => `第${at}课`)
  const host = document.createElement('div')
  createApp({ render: () => h(TileStrip, { items }, { default: ({ item }: { item: string }) => item }) }).mount(host)
  expect(host.textContent).toContain('第0课')
  expect(host.querySelectorAll('.slide').length).toBeLessThan(10)
  expect(host.querySelectorAll('i').length).toBeLessThan(40)

  const strip = host.querySelector('.scroll-x')!
  // With a width of 100, a scrollLeft of 300 stands for slide 3, where 第12课 must be drawn.
  Object.defineProperty(strip, 'clientWidth', { value: 100 })
  for (let slide = 1; slide < 20; slide++) {
    strip.scrollLeft = slide * 100
    strip.dispatchEvent(new Event('scroll'))
    await nextTick()
    expect(host.textContent).toContain(`第${(slide + 1) * 3}课`)
  }
})
