import { expect, it } from 'vitest'
import { openApp } from './openApp'

const settings = { startPageDate: { date: 0 } }

it('asks for consent at the first start only', async () => {
  const first = await openApp('voraBootPage', { freshStart: true, settings })
  await first.until(() => first.text().includes('服务协议与隐私政策'))
  expect(first.text()).toContain('全网智能营销云平台')
  await first.tap('同意')
  expect(first.route()).toBe('loginAndRegister')
  await first.until(() => first.phone.files.size)

  const second = await openApp('voraBootPage', { freshStart: true, settings, phone: { files: first.phone.files } })
  await second.until(() => second.route() === 'loginAndRegister')
})
