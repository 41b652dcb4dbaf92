/*
 * Checks on the sign-in screen which keys get past the keyboard's own handling, and that an
 * unfinished word doesn't draw the focus back.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { openApp } from '../../tests/openApp'

it('keeps to the keyboard the keys that only end a word or give it up', async () => {
  await openApp('loginAndRegister')
  const reached = vi.fn<(event: KeyboardEvent) => void>()
  document.addEventListener('keydown', reached, true)
  onTestFinished(() => document.removeEventListener('keydown', reached, true))
  const input = document.querySelector('input')!
  // 229 marks a key that an input method is handling, so only the 13 may reach the listener on the
  // document.
  for (const keyCode of [229, 13]) {
    input.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', keyCode, bubbles: true }))
  }
  expect(reached.mock.calls.map(([{ keyCode }]) => keyCode)).toEqual([13])
})

it('leaves a field alone whose screen was left with a word that was still composed', async () => {
  await openApp('loginAndRegister')
  const input = document.querySelector('input')!
  input.focus()
  input.dispatchEvent(new CompositionEvent('compositionstart', { bubbles: true }))
  // No `compositionend` follows, so the word still counts as composed when the click comes.
  input.blur()
  document.body.click()
  expect(document.activeElement).not.toBe(input)
})
