/*
 * Checks what a field makes of entered text: each row gives its attributes, the text and what the
 * model must hold. The model listens for `input` events, so a corrected value reaches it only if
 * it is announced by another one.
 */
import { expect, it } from 'vitest'
import { openApp } from '../../tests/openApp'

it.each([
  ['tel', '\u202D+86 138 0000-1001\u202C', '13800001001'],
  ['tel', '0769-8123 4567', '0769-81234567'],
  ['tel', '85330001,02', '85330001,02'],
  ['numeric autocomplete=username', '8613 8000 0100 1', '13800001001'],
  ['numeric', '8613 8000 0100 1', '8613800001001'],
  ['numeric', '１２', '12'],
  ['decimal', '12,5', '12.5'],
  ['decimal', '1,000', '1,000'],
  ['text', 'A 1,5', 'A 1,5'],
  ['text', '\u202DSF1234567890\u202C\u200B', 'SF1234567890'],
  ['text', '林工 👨\u200D🔧', '林工 👨\u200D🔧'],
  ['text', '180-1000-2000', '180-1000-2000'],
  ['text autocomplete=tel-national', '\u202D+86 138 0000-1001\u202C', '13800001001'],
  ['text type=search', '138-0000-1001 ', '13800001001'],
  ['text type=search', '15-1234-56789', '15-1234-56789'],
])('a %s field takes %j as %j', async (attributes, entered, taken) => {
  await openApp('loginAndRegister')
  // Unquoted, the value of `inputmode` ends at the first space; the rest of the row's text becomes
  // further attributes.
  document.body.insertAdjacentHTML('beforeend', `<input inputmode=${attributes}>`)
  const input = document.body.lastElementChild as HTMLInputElement
  let model = ''
  input.addEventListener('input', () => (model = input.value))
  input.value = entered
  // `input` brings the raw text into the model first, then `change` sets off the correction.
  for (const type of ['input', 'change']) input.dispatchEvent(new Event(type, { bubbles: true }))
  expect(model).toBe(taken)
})
