import { expect, it, vi } from 'vitest'
import { createArea, createStorage } from './storage'

it('drops a remembered text that cannot be read', () => {
  const storage = createStorage(createArea(localStorage))
  storage.set('usrName', '{"a":1}')
  expect(storage.recall('usrName')).toEqual({ a: 1 })
  storage.set('usrName', '{"a":')
  expect(storage.recall('usrName')).toBeUndefined()
  expect(localStorage.getItem('usrName')).toBeNull()
})

it('holds what finds no room any more, but gives up first what can be read anew', () => {
  localStorage.setItem('mallShownOne', '[]')
  const storage = createStorage(createArea(localStorage))
  const full = vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new Error('QuotaExceededError')
  })
  storage.set('usrName', '林工')
  full.mockRestore()
  expect([storage.get('usrName'), localStorage.getItem('mallShownOne')]).toEqual(['林工', null])
  storage.clear()
  expect(storage.get('usrName')).toBe('')
})
