/*
 * Leaves words in composition, as a phone keyboard does before a word is committed, and checks
 * that the pages already act on them. Both tests share one signed-in phone, so the second starts
 * where the first stopped and reaches its own screens.
 */
import { expect, it } from 'vitest'
import { reach } from './phone.mjs'
import { useSignedIn } from './useSignedIn'

const phone = useSignedIn()

async function compose(text: string) {
  const devtools = await phone.context.newCDPSession(phone.page)
  // Sets uncommitted text in whichever element has focus, with the caret at its end, so callers
  // focus a field first.
  await devtools.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })
  await devtools.detach()
}

it('takes also the word that the keyboard still composes', async () => {
  const { page } = phone
  await reach(page, 'messageList', '.conversation')
  await page.getByRole('searchbox').tap()
  await compose('陈敏')
  await page.keyboard.press('Enter')
  await page.locator('.conversation').first().waitFor({ state: 'hidden' })

  await page.getByText('陈敏').filter({ visible: true }).tap()
  const field = page.getByLabel('消息')
  await field.tap()
  for (const [text, send] of [
    ['P20', () => phone.press('发送')],
    ['NAK80', () => page.keyboard.press('Enter')],
  ] as const) {
    await compose(text)
    await send()
    await page.locator('.messages').getByText(text, { exact: true }).waitFor()
    // An emptied field shows that the composed word was not left behind after sending.
    expect(await field.inputValue()).toBe('')
  }
})

it('makes room for a word from its first letter', async () => {
  const { page } = phone
  await reach(page, 'my', '.motto input')
  const motto = page.getByLabel('座右铭')
  await motto.fill('')
  await compose("mo'ju")
  await page.getByText('致最好的自己').waitFor({ state: 'hidden' })

  await reach(page, 'createDynamicContent', 'textarea')
  const post = page.getByLabel('动态内容')
  await post.tap()
  const height = async () => (await post.boundingBox())!.height
  const before = await height()
  // 15 characters times 30 gives 450, all still uncommitted, enough to wrap.
  await compose("jin'tian'shi'mo".repeat(30))
  await expect.poll(height).toBeGreaterThan(before)
})
