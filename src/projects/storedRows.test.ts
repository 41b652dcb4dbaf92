/*
 * Checks how compareRows pairs entered rows with stored ones and what withoutSizes cuts from
 * markup.
 */
import { expect, it } from 'vitest'
import { withoutSizes } from './rows'
import { compareRows } from './storedRows'

// Columns after the title: entered, stored, missing, others. A stored row answers for one entered
// row, so the second "a" stays missing.
it.each([
  ['nothing stored yet', ['a', 'b'], [], ['a', 'b'], []],
  ['all stored', ['a', 'b'], ['b', 'a'], [], []],
  ['the same row twice', ['a', 'a'], ['a'], ['a'], []],
  ['one corrected since', ['a', 'c'], ['a', 'b'], ['c'], ['b']],
])('compares rows with the stored ones: %s', (_, entered, stored, missing, others) => {
  const rows = (texts: string[]) => texts.map(text => ({ text }))
  expect(compareRows(rows(entered), rows(stored), ({ text }) => text)).toEqual({
    missing: rows(missing),
    others: rows(others),
  })
})

// Only a number with a unit of two or more letters is cut; percentages and words stay.
it.each([
  ['<p style="font-size: 16px; color: red">a</p>', '<p style=" color: red">a</p>'],
  ['<b style="FONT-SIZE:0.7rem;">a</b>', '<b style="">a</b>'],
  ['<b style="font-size: 120%;">a</b>', '<b style="font-size: 120%;">a</b>'],
  ['<b style="font-size: large;">a</b>', '<b style="font-size: large;">a</b>'],
])('leaves sizes of letters out of %s', (markup, plain) => {
  expect(withoutSizes(markup)).toBe(plain)
})
