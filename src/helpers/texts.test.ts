/*
 * Pins down the text helpers with small tables: hiding, stripping markup, shortening, random
 * digits and taking app addresses apart.
 */
import { expect, it } from 'vitest'
import { getUrlSchemes, randomString, replaceHtmlContent, startOf, tuomin } from './texts'

// Four stars stand there however short the text is; "13812" has nothing left to show behind them.
it.each([
  ['13812345678', '138****5678'],
  ['13812', '138****'],
  ['1', '1****'],
  [undefined, undefined],
])('hides the middle of %j', (text, hidden) => expect(tuomin(text, 3, 7)).toBe(hidden))

it.each([
  ['一\r\n二\n三', '一<br/>二<br/>三'],
  ['a\tb\u3000c\u00a0d\re', 'a b c d e'],
  ['a<b>c</b><> 1 < 2', 'ac<> 1 < 2'],
  [null, ''],
])('takes the markup out of %j', (text, plain) => expect(replaceHtmlContent(text)).toBe(plain))

// "CNC 加工" has six characters and still fits into five, so some of them count for less than one.
it.each([
  ['模具钢材', '模具钢材'],
  ['注塑机螺杆料筒', '注塑机螺杆'],
  ['CNC 加工', 'CNC 加工'],
  ['CNC 加工中心刀具', 'CNC 加工'],
])('gives %s the room of five characters', (name, shown) => expect(startOf(name, 5)).toBe(shown))

it('draws ten digits', () => {
  const [one, other] = [randomString(), randomString()]
  expect(one).toMatch(/^\d{10}$/)
  expect(other).not.toBe(one)
})

// A part without an equals sign has a name but no value, and a trailing & gives an entry with an
// empty name.
it.each([
  [
    'derezozav://goodsLink?gId=47&shopType=0',
    [
      { name: 'gId', value: '47' },
      { name: 'shopType', value: '0' },
    ],
  ],
  ['derezozav://goodsLink?gId&', [{ name: 'gId' }, { name: '' }]],
  ['derezozav://goodsLink', []],
])('takes %s apart', (address, data) => {
  expect(getUrlSchemes(address)).toEqual({ linkType: 'derezozav', actionType: 'goodsLink', data })
})
