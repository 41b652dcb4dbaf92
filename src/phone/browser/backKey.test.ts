import { expect, it, vi } from 'vitest'
import { onBackKey } from './backKey'

it('leaves to a Chinese keyboard the Escape that gives up a word', () => {
  const press = vi.fn<() => void>()
  onBackKey(press)
  for (const isComposing of [true, false]) dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', isComposing }))
  expect(press).toHaveBeenCalledOnce()
})
