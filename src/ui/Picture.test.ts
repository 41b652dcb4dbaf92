/*
 * Checks that a picture that failed to load gets its address back on return.
 */
import { expect, it } from 'vitest'
import { openApp } from '../../tests/openApp'

it('asks once more for what got lost when its screen is come back to', async () => {
  const { app, phone, settle } = await openApp('chainProjectList', { as: 'friend' })
  const picture = document.querySelector<HTMLImageElement>('main .picture')!
  const { src } = picture
  picture.dispatchEvent(new Event('error'))
  await settle()
  expect(picture.src).not.toBe(src)
  await app.push('helpCenter')
  await settle()
  phone.pressBack()
  await settle()
  // It must be the same element, or a newly built one would pass the next check without a retry.
  expect(picture.isConnected).toBe(true)
  expect(picture.src).toBe(src)
})
