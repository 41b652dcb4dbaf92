import { afterAll, beforeAll, inject } from 'vitest'
import { openSignedIn, tap } from './phone.mjs'

/** The tests of a file share a phone on which the buyer is signed in. */
export function useSignedIn() {
  let phone: Awaited<ReturnType<typeof openSignedIn>>
  beforeAll(async () => {
    phone = await openSignedIn(inject('address'), 'buyer', { chromium: inject('chromium') })
  })
  afterAll(() => phone?.browser.close())

  return {
    get page() {
      return phone.page
    },
    get context() {
      return phone.context
    },
    press: (name: string) => tap(phone.page.getByRole('button', { name, exact: true }).last()),
  }
}
