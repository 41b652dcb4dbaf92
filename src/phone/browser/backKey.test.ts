import { expect, it, vi } from 'vitest'
import { onBackKey } from './backKey'

it.each<[name: string, other: KeyboardEventInit]>([
  ['that gives up a word of a Chinese keyboard', { keyCode: 229 }],
  ['that is still held down', { repeat: true }],
])('takes no Escape %s for the back key', (_name, other) => {
  const press = vi.fn<() => void>()
  onBackKey(press)
  for (const options of [other, {}]) dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', ...options }))
  expect(press).toHaveBeenCalledOnce()
})
