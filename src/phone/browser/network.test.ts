/*
 * Sends two change events: the first with the type still wifi, which must stay unheard, the second
 * after the switch to cellular, which must be told once.
 */
import { expect, it, vi } from 'vitest'
import { createBrowserNetwork } from './network'

it('tells of another network, not of the same one that has become slower', () => {
  const connection = Object.assign(new EventTarget(), { type: 'wifi' })
  vi.stubGlobal('navigator', { onLine: true, connection })
  const react = vi.fn()
  createBrowserNetwork({} as never).onChange(react)
  connection.dispatchEvent(new Event('change'))
  expect(react).not.toHaveBeenCalled()
  connection.type = 'cellular'
  connection.dispatchEvent(new Event('change'))
  expect(react).toHaveBeenCalledOnce()
})
