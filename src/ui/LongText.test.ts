/*
 * Checks that splitting a long text loses no character.
 */
import { expect, it } from 'vitest'
import { createApp } from 'vue'
import LongText from './LongText.vue'

// The long text has 3000 × 4 = 12000 characters in 6 parts; the endless one has no line break to
// split at.
it.each([
  ['short', '模具\n\n报价', 0],
  ['long', '第一行\n'.repeat(3000), 6],
  ['endless', '🔧'.repeat(5000), 3],
])('shows the whole of a %s text, in parts that a browser can lay out', (_, text, count) => {
  const host = document.createElement('div')
  createApp(LongText, { text }).mount(host)
  expect(host.textContent).toBe(text)
  expect(host.children).toHaveLength(count)
})
