/*
 * Checks that numbers and ranges get one ￥, while words stay bare and null shows nothing.
 */
import { expect, it } from 'vitest'
import { createApp } from 'vue'
import Price from './Price.vue'

it.each([
  [12.5, '￥12.5'],
  [0, '￥0'],
  ['1280~5600', '￥1280~5600'],
  ['￥38.50', '￥38.50'],
  ['详谈', '详谈'],
  ['免费', '免费'],
  [null, ''],
])('shows %s as %s', (value, text) => {
  const host = document.createElement('div')
  createApp(Price, { value }).mount(host)
  expect(host.textContent).toBe(text)
})
