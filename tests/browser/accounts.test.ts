/*
 * Checks that the client ends up with the right account when the change is disturbed: by going
 * back during the reload, and by another tab that signs in somebody else. Both tests use the same
 * signed-in phone.
 */
import { expect, it } from 'vitest'
import { askApp } from './askApp'
import { reach, tap } from './phone.mjs'
import { useSignedIn } from './useSignedIn'

const phone = useSignedIn()

it('changes the account also when the user goes back while the page is loaded anew', async () => {
  const { page } = phone
  await reach(page, 'selectIdentifier', '.company')
  await page.route(
    ({ pathname }) => pathname === '/',
    async route => {
      // Holds back only the document itself, so that the step back, 300 ms after leaving begins,
      // falls into the loading.
      if (route.request().isNavigationRequest()) await page.waitForTimeout(1000)
      await route.continue()
    },
  )
  await page.evaluate(() =>
    addEventListener('beforeunload', () => setTimeout(() => history.back(), 300), { once: true }),
  )
  await Promise.all([page.waitForEvent('load'), tap(page.getByText('个人版'))])
  await page.waitForURL('**/#/pIndex')
  await page.unrouteAll()
})

it('asks for nothing more once another tab has signed in somebody else, and goes on as that one', async () => {
  const { context, page } = phone
  await reach(page, 'my', '.scroll')
  await page.getByText('林工', { exact: true }).waitFor()
  // Kept on the window because the root element, through which it is found, is gone later.
  await askApp(page, app => Object.assign(window, { app }))
  const other = await context.newPage()
  await other.goto('/')
  await other.evaluate("void phoneStandIn.signIn('friend')")
  await page.locator('#app').waitFor({ state: 'detached' })
  const asked: string[] = []
  // The client's own files may still come.
  page.on('request', request => request.method() === 'POST' && asked.push(request.url()))
  // With void the call isn't waited for, as its answer may never come.
  await page.evaluate('void app.getMallList()')
  await page.waitForTimeout(300)
  expect(asked).toEqual([])
  await page.getByText('陈敏', { exact: true }).waitFor()
})
