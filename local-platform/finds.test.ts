/*
 * Holds finds to its rules: word order, case, width and outer blanks don't matter, but one missing
 * word fails.
 */
import { expect, test } from 'vitest'
import { finds } from './finds'

const name = 'SKD61真空热处理顶针 氮化推杆'

test.each([
  [undefined, true],
  [' 顶针 ', true],
  ['skd61 推杆', true],
  ['氮化 顶针', true],
  ['ＳＫＤ６１', true],
  ['顶针 司筒', false],
  ['无', false],
])('finds by %j: %s', (typed, isFound) => expect(finds(typed, name, undefined)).toBe(isFound))
