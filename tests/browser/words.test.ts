import { expect, it } from 'vitest'
import { reach } from './phone.mjs'
import { useSignedIn } from './useSignedIn'

const phone = useSignedIn()

it('takes also the word that the keyboard still composes', async () => {
  const { page } = phone
  const devtools = await phone.context.newCDPSession(page)
  const compose = (text: string) =>
    devtools.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })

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
    expect(await field.inputValue()).toBe('')
  }
})
