/*
 * Signs in somebody else in a second tab and checks that the first one drops its app, sends no
 * request for the old user, and comes back as the new one.
 */
import { expect, it } from 'vitest'
import { askApp } from './askApp'
import { reach } from './phone.mjs'
import { useSignedIn } from './useSignedIn'

const phone = useSignedIn()

it('asks for nothing more once another tab has signed in somebody else, and goes on as that one', async () => {
  const { context, page } = phone
  await reach(page, 'my', '.scroll')
  await page.getByText('林工', { exact: true }).waitFor()
  // Kept on `window` so that it can still be called after its screen has gone.
  await askApp(page, app => Object.assign(window, { app }))
  const other = await context.newPage()
  await other.goto('/')
  await other.evaluate("phoneStandIn.signIn('friend')")
  await page.locator('#app').waitFor({ state: 'detached' })
  const asked: string[] = []
  page.on('request', request => asked.push(request.url()))
  await page.evaluate('void app.getMallList()')
  await page.waitForTimeout(300)
  expect(asked).toEqual([])
  await page.getByText('陈敏', { exact: true }).waitFor()
})
