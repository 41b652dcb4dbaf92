import { expect, it } from 'vitest'
import { createStorage } from './storage'

it('drops a remembered text that cannot be read', () => {
  const storage = createStorage(localStorage)
  storage.set('usrName', '{"a":1}')
  expect(storage.recall('usrName')).toEqual({ a: 1 })
  storage.set('usrName', '{"a":')
  expect(storage.recall('usrName')).toBeUndefined()
  expect(localStorage.getItem('usrName')).toBeNull()
})
