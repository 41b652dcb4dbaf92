/*
 * Opens the app on home pages as a person, a company or a guest, and checks the texts shown, the
 * routes that taps lead to and the values stored on the way. Each test opens its own app and seeds
 * the records or delays it depends on.
 */
import { expect, it } from 'vitest'
import { findCompany, findPerson } from '../../local-platform/records/account/accounts'
import { openApp, stored } from '../../tests/openApp'

it('shows a person the own page, and leads to visitors, goods and courses', async () => {
  const { text, tap, route, phone, settle } = await openApp('pIndex', { as: 'buyer' })
  for (const part of [
    '林工',
    '东莞市 模具生产 设计注模',
    '13800001001',
    '个人简介',
    '林工模具工作室',
    '￥12.5',
    '模具结构入门',
  ]) {
    expect(text()).toContain(part)
  }
  expect(text()).not.toContain('企业环境')

  await tap('历史访客 84')
  expect([route(), stored('browseDetailsType')]).toEqual(['browseDetails', '2'])
  // Each of these taps leaves the home page, so the test has to go back and let it settle before
  // the next entry can be tapped.
  phone.pressBack()
  await settle()
  await tap('￥12.5')
  expect([route(), stored('shopGoodsNo')]).toEqual(['shopGoodsDetail', 'SP902'])
  phone.pressBack()
  await settle()
  await tap('热流道选型')
  expect([route(), stored('userCoursesDetailUserType')]).toEqual(['userCoursesDetail', '0'])
})

it('shows a company its own page with formatted texts that run nothing', async () => {
  const { app, text, tap, route } = await openApp('eIndex', {
    as: 'company',
    seed(db) {
      // Shown as it stands, this picture would fail to load and run its handler. The bold text has
      // to survive while the handler is gone.
      findCompany(db, '2001')!.remarks = '<p><b>精密</b><img src="x" onerror="document.title = \'run\'"></p>'
    },
  })
  expect(text()).toContain('产品展示')
  expect(document.querySelector('.brief b')?.textContent).toBe('精密')
  expect(document.querySelector('.brief [onerror]')).toBeNull()
  document.querySelector<HTMLElement>('.carousel .picture')!.click()
  await tap('企业简介')
  expect(route()).toBe('purchasList')
  // Only the first two words of the industry path are stored, each with a blank after it, hence
  // the blank at the end.
  expect(app.storage.get('userClass')).toBe('模具生产 模具类 ')
})

it("leads to the own home in place of one that isn't in use, and doesn't take over its industry", async () => {
  const { app, route } = await openApp('pIndex', {
    as: 'company',
    // Had the person's page stored its industry, the value would be "日用产品 饰品类 ".
    seed: db => void (findPerson(db, '1001')!.mainBusiness = '日用产品 饰品类 项链'),
  })
  expect(route()).toBe('eIndex')
  expect(app.storage.get('userClass')).toBe('模具生产 模具类 ')
})

it.each(['eIndex', 'eIndexTwo', 'eIndexThree'] as const)('leads a person home from %s', async home => {
  expect((await openApp(home, { as: 'buyer' })).route()).toBe('pIndex')
})

it('shares only when card and brief have answered, and sends guests to the sign-in', async () => {
  const path = '/y1001Usr/queryEnterpriseContact'
  const { app, tap, text, platform } = await openApp('pIndex', {
    as: 'buyer',
    // Card and brief ask the same path, so two failures lose both.
    seed: (_, { delays }) => delays.push({ path, status: 500, times: 2 }),
  })
  // On the retry the card asks first and gets its answer after 1 ms; the brief, asking second, is
  // lost once more.
  platform.delays.push({ path, ms: 1, times: 1 }, { path, status: 500, times: 1 })
  await tap('获取数据失败，点击重试')
  expect(text()).toContain('林工')
  // The first tap finds a title but no content, so it only reads the brief again; the second finds
  // both.
  await tap('分享')
  expect(app.$toast.text.value).toBe('正在加载服务，请稍后...')
  await tap('分享')
  expect(app.shareSheet.request).toBeDefined()
  expect(text()).not.toContain('获取数据失败')

  const guest = await openApp('pIndex')
  expect(guest.route()).toBe('loginAndRegister')
})
