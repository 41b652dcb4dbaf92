/*
 * Runs a table of validators over texts that they must take and texts that they must refuse. The
 * keys of the table are names of exports, so renaming a validator means renaming its key. Amounts
 * have a test of their own, because two checks share them out.
 */
import { expect, it } from 'vitest'
import * as validators from './validators'

const { checkNum, checkNum2 } = validators
const cases = {
  verifyEmail: { yes: ['a@b.c', 'a.b-c_d@e-f.com'], no: ['a@b', 'a..b@c.d', 'a+b@c.d', 'a@b_c.d', 'a@b.c-', '张@b.c'] },
  verifyPrice: { yes: [12, '12.5', '12.50'], no: ['12.', '.5', '12.345', '-1', ''] },
  verifyInteger: { yes: ['0', '007'], no: ['', '1.0', '１'] },
  verifyLetterNumber: { yes: ['aZ9'], no: ['a b', 'a-b', ''] },
  verifySpecialChar: { yes: ['张 三', 'a-b', '张，三', 'a\\b', 'a]'], no: ['张三', 'Anna', "a,b.c'(/|)\t：", ''] },
  checkMobile: { yes: ['13812345678', 19912345678], no: ['12812345678', '1381234567', '138123456789', ' 13812345678'] },
  checkIdentity: {
    yes: ['11010119900307123x', '110101199012311234'],
    no: ['110101199013011234', '110101199001321234', '110101199001001234', '11010119900101123', '010101199001011234'],
  },
  checkWord: { yes: ['ab张1'], no: ['ab1', ''] },
}

it.each(Object.entries(cases))('%s', (name, { yes, no }) => {
  const accepts = validators[name as keyof typeof cases]
  // Keeping only the texts that went wrong makes a failure name them: were "张三" refused as an
  // identity or "12." taken as a price, it would stand in the printed list.
  expect(yes.filter(text => !accepts(text))).toEqual([])
  expect(no.filter(text => accepts(text))).toEqual([])
})

it('splits amounts between checkNum and checkNum2', () => {
  // The last four pass neither check: three decimals, a leading zero, no digit after the point, a
  // sign.
  const amounts = ['', '12', '0.5', '12.25', '12.345', '01.5', '12.', '-3']
  expect(amounts.filter(checkNum)).toEqual(['', '12'])
  expect(amounts.filter(checkNum2)).toEqual(['0.5', '12.25'])
})
