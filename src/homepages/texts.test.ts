/*
 * Pins down how paths and markup are shortened for a home page, and the order of its pictures.
 */
import { expect, it } from 'vitest'
import { composeBrief, industryText, orderPictures, regionText } from './texts'

// In the longest path the levels after the first are 乙, 丙, 丁 and 戊; the third of them, 丁, is
// taken, so a fifth level never shows.
it.each([
  [undefined, '所属地区无', '所属行业无'],
  ['甲', '甲', '甲'],
  ['甲 乙', '乙', '甲 乙'],
  ['甲 乙 丙', '乙', '甲 丙'],
  ['甲 乙 丙 丁 戊', '乙', '甲 丁'],
])('shortens the path %s', (path, region, industry) => {
  expect(regionText(path)).toBe(region)
  expect(industryText(path)).toBe(industry)
})

it.each([
  ['<br>', ''],
  ['<p></p><p><br /></p>', ''],
  ['钳工\n二十年', '钳工<br/>二十年'],
  ['<p class="a">精密 <b>模具</b></p>', '精密 <b>模具</b><br/>'],
])('takes %s for the brief %s', (remarks, markup) => {
  expect(composeBrief({ remarks }).markup).toBe(markup)
})

it('names the business of a company below its brief, and shares the brief alone', () => {
  const { markup, shared } = composeBrief({
    remarks: '<p>一&nbsp;二</p>',
    mainBusiness: '<p><br></p>',
    subBusiness: '改模',
  })
  // One break stands for the closed paragraph, the other joins the parts. The main business holds
  // nothing but a break, so its heading is dropped.
  expect(markup).toBe('一&nbsp;二<br/><br/><b>次营业务：</b>改模')
  expect(shared).toBe('一二')
})

it('puts linked pictures first, for others only the last of them', () => {
  // Pictures 0 and 2 are linked.
  const pictures = [2, 1, 2, 1].map((isType, index) => ({ picPath: `${index}`, isType }))
  const paths = (showsAll: boolean) => orderPictures(pictures, showsAll).map(({ picPath }) => picPath)
  expect(paths(false)).toEqual(['2', '1', '3'])
  expect(paths(true)).toEqual(['0', '2', '1', '3'])
})
