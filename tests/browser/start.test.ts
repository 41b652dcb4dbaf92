import { afterAll, beforeAll, expect, inject, it } from 'vitest'
import { askApp } from './askApp'
import { openPhone, tap } from './phone.mjs'

let phone: Awaited<ReturnType<typeof openPhone>>
beforeAll(async () => {
  phone = await openPhone(inject('address'), { chromium: inject('chromium') })
})
afterAll(() => phone?.browser.close())

it('starts with consent once, then with the sign-in, and reopens the shown route after a reload', async () => {
  const { context, page } = phone
  await page.goto('/')
  await page.getByText('全网智能营销云平台').waitFor()
  await tap(page.getByText('同意', { exact: true }))
  await page.waitForURL('**/#/loginAndRegister')
  // The phone may still be storing the answer.
  await askApp(page, app => app.hasConsent())

  await page.evaluate(() => localStorage.setItem('appRulesMeasures', '1'))
  await page.goto('/#/serviceAgreement')
  await page.evaluate(() => localStorage.removeItem('appInit'))
  await page.reload()
  await page.waitForFunction(() => localStorage.getItem('appInit') === '0')
  expect(page.url()).toContain('#/serviceAgreement')

  // A new tab is a new run of the app; the answer outlives even the clearing of local storage.
  await page.evaluate(() => localStorage.clear())
  const next = await context.newPage()
  await next.goto('/')
  await next.getByText('全网智能营销云平台').waitFor()
  await next.waitForURL('**/#/loginAndRegister')
})
