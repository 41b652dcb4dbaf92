/*
 * Confirms one question three times with Enter: twice in a row before the storing can end, and
 * once after the panel has answered.
 */
import { expect, it, vi } from 'vitest'
import { mountScreen } from '../../../tests/mountScreen'
import { useInputPanel } from './useInputPanel'

it('stores a text once, however often the keyboard confirms it', async () => {
  let askText!: ReturnType<typeof useInputPanel>
  const { settle } = mountScreen(() => {
    askText = useInputPanel()
    return () => null
  })
  // Answers undefined, which counts as stored; only false or a failure would keep the panel open.
  const store = vi.fn(async () => {})
  const answer = askText({ title: '名称', value: '油石', store })
  await settle()
  const enter = () => document.querySelector('input')!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }))
  enter()
  enter()
  expect(await answer).toBe('油石')
  await settle()
  enter()
  expect(store).toHaveBeenCalledTimes(1)
})
