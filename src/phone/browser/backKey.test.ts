/*
 * A held key sends repeated keydowns: of one repeat and one fresh Escape, only the fresh one may
 * count.
 */
import { expect, it, vi } from 'vitest'
import { onBackKey } from './backKey'

it('takes an Escape that is still held down for no other back key', () => {
  const press = vi.fn<() => void>()
  onBackKey(press)
  for (const options of [{ repeat: true }, {}])
    dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', ...options }))
  expect(press).toHaveBeenCalledOnce()
})
