/*
 * Runs the storage over the real localStorage, whose setItem is replaced where a full phone is
 * needed, and checks what is dropped, kept in memory or kept for good.
 */
import { expect, it, vi } from 'vitest'
import { createArea, createStorage } from './storage'

it('drops a remembered text that cannot be read', () => {
  const storage = createStorage(createArea(localStorage))
  storage.set('usrName', '{"a":1}')
  expect(storage.recall('usrName')).toEqual({ a: 1 })
  storage.set('usrName', '{"a":')
  expect(storage.recall('usrName')).toBeUndefined()
  // Asks localStorage itself, since get() gives '' for a missing key as well as for an empty text.
  expect(localStorage.getItem('usrName')).toBeNull()
})

it('lets the largest text go with the page, not what is small, such as a payment in doubt', () => {
  localStorage.clear()
  // Bound before the spy is set, or the mock would call itself.
  const write = localStorage.setItem.bind(localStorage)
  const full = vi.spyOn(localStorage, 'setItem').mockImplementation((key, value) => {
    const others = Object.entries(localStorage).filter(([name]) => name !== key)
    // Each entry joins as "key,value": the first two take 16 + 416 = 432 characters, and the
    // third's 120 make 552, over the limit.
    if ([...others, [key, value]].join('').length > 500) throw new Error('QuotaExceededError')
    write(key, value)
  })
  const storage = createStorage(createArea(localStorage))
  storage.set('craftsmanId', '1001')
  storage.set('pagePayDataList', 'x'.repeat(400))
  storage.set('paymentsInDoubt1001', 'y'.repeat(100))
  expect(storage.get('pagePayDataList')).toHaveLength(400)

  // A new area starts with nothing in memory, as after a reload, so only what reached localStorage
  // is left.
  const reloaded = createStorage(createArea(localStorage))
  expect(reloaded.get('craftsmanId')).toBe('1001')
  expect(reloaded.get('paymentsInDoubt1001')).toHaveLength(100)
  expect(reloaded.get('pagePayDataList')).toBe('')
  full.mockRestore()
  localStorage.clear()
})

it('holds what finds no room any more, but gives up first what can be read anew', () => {
  localStorage.setItem('mallShownOne', '[]')
  const storage = createStorage(createArea(localStorage))
  // Every write fails here, even once the spare key is gone, so the name can only stay in memory.
  const full = vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new Error('QuotaExceededError')
  })
  storage.set('usrName', '林工')
  full.mockRestore()
  expect([storage.get('usrName'), localStorage.getItem('mallShownOne')]).toEqual(['林工', null])
  storage.set('chatUnseen1001', '{"7":2}')
  storage.clear()
  // clear() empties memory too, but spares keys that begin with a waiting name, whatever account
  // number follows.
  expect([storage.get('usrName'), storage.get('chatUnseen1001')]).toEqual(['', '{"7":2}'])
})
