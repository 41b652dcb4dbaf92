/*
 * Feeds markup to the component and compares what is left of it in the page. One group of tests
 * pins what must survive, the others what has to be removed or rewritten.
 */
import { expect, it } from 'vitest'
import { createApp } from 'vue'
import SafeHtml from './SafeHtml.vue'

/**
 * Returns the markup inside the component's root element, as the browser writes it out after
 * parsing.
 */
function show(html: string) {
  const host = document.createElement('div')
  createApp(SafeHtml, { html }).mount(host)
  return host.firstElementChild!.innerHTML
}

it('keeps formatted text, tables and pictures', () => {
  const html =
    '<h3>参数</h3><p style="color: red;">硬度 <b>HRC55</b></p><table><tbody><tr><td colspan="2">刃径</td></tr></tbody></table>'
  // The sample is already in the form a browser writes, with tbody and a closing semicolon, so it
  // can be compared whole.
  expect(show(html)).toBe(html)
  expect(show('<img src="https://files.example/a.png" alt="铣刀">')).toContain('src="https://files.example/a.png"')
})

// What is left differs by case: a script goes with its content, while a link or form goes but
// leaves its text.
it.each([
  ['scripts', '<p>a<script>alert(1)</script></p>', '<p>a</p>'],
  ['event attributes', '<p onclick="alert(1)" id="app">a</p>', '<p>a</p>'],
  ['script addresses', '<a href="javascript:alert(1)">a</a>', 'a'],
  ['frames and forms', '<iframe srcdoc="<b>b</b>"></iframe><form>a<input name="b"></form>', 'a'],
  ['style sheets', '<style>body { display: none }</style>a', 'a'],
  ['drawings', 'a<svg><a href="javascript:alert(1)"><text>b</text></a></svg>', 'a'],
  ['pictures that have stayed on another machine', '<p>a<img src="file:///C:/Temp/image001.png"></p>', '<p>a</p>'],
])('leaves out %s', (_, html, left) => expect(show(html)).toBe(left))

it('keeps text in its place', () => {
  expect(show('<p style="position: fixed; inset: 0; text-align: center;">a</p>')).toBe(
    '<p style="text-align: center;">a</p>',
  )
})

// A margin of 36pt with an indent of -36pt loses both, and the colour stays. A positive indent is
// kept.
it('begins the points of an office program inside the page', () => {
  const point = '<p style="margin-left: 36pt; text-indent: -36pt; color: red;">1. 铣削</p>'
  expect(show(point)).toBe('<p style="color: red;">1. 铣削</p>')
  expect(show('<p style="padding:0;text-indent:-2em">a</p>')).not.toContain('-2em')
  expect(show('<p style="text-indent: 21pt;">a</p>')).toContain('21pt')
})

// The last pattern allows pre-wrap, which still breaks lines, but not plain pre.
it.each([
  ['white-space:nowrap', /nowrap/],
  ['text-wrap:nowrap', /nowrap/],
  ['white-space:pre', /pre(?!-wrap)/],
])('breaks lines that %s would keep whole', (style, fault) => {
  expect(show(`<p style="${style}">a</p>`)).not.toMatch(fault)
})

// An HTML parser reopens unclosed formats in the next paragraph. The sizes differ because it keeps
// at most three identical ones. Carried on through three paragraphs, the 100 formats would become
// 300; 100 means that they ended with the first.
it('ends formats that nobody has closed with their paragraph, in place of a page that stands still', () => {
  const formats = Array.from({ length: 100 }, (_, size) => `<b size="${size}">`).join('')
  expect(show(`<p>${formats}<p>a<p>b`).match(/<b /g)).toHaveLength(100)
})

it('disarms pictures', () => {
  const markup = show('<img src="x" onerror="alert(1)"><img src="javascript:alert(1)">')
  expect(markup).not.toMatch(/onerror|javascript/)
})
