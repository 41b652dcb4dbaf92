import { expect, it, vi } from 'vitest'
import type { Path } from '@/core/calls'
import { openApp, type OpenOptions, stored } from '../../tests/openApp'
import { invitationCode } from './useInvitation'

const refuses =
  (path: Path, answer: unknown): OpenOptions['seed'] =>
  (_, platform) =>
    platform.delays.push({ path, answer, times: 1 })

it('shows guests the menu, and asks them to sign in where an account is needed', async () => {
  const { text, tap, route } = await openApp('my')
  expect(text()).toContain('点击登录')
  expect(text()).not.toContain('退出登录')
  expect(text()).not.toContain('创建官网')
  await tap('我的收藏')
  expect(text()).toContain('你尚未登录，是否跳转到登录页？')
  await tap('取消')
  await tap('帮助中心')
  expect(route()).toBe('helpCenter')
})

it('opens every entry of the menu', async () => {
  const { app, tap, route, settle } = await openApp('my', { as: 'buyer' })
  for (const [entry, target] of [
    ['编辑资料', 'pInfo'],
    ['认证管理', 'attestationManagement'],
    ['账户资金', 'accountCapital'],
    ['我的门店', 'consoleMain'],
    ['我的求职', 'jobhuntList'],
    ['投递记录', 'myDeliveryList'],
    ['面试邀请', 'jobhuntInterviewInviteList'],
    ['招聘网站', 'recruitAndJobs'],
    ['产业链', 'chainIndex'],
    ['切换身份', 'selectIdentifier'],
  ] as const) {
    await app.replace('my')
    await settle()
    await tap(entry)
    expect(route()).toBe(target)
  }
  expect(stored('pInfoTrueName')).toBe('1')
  expect(stored('accountCapitalIsShopShow')).toBe('1')
})

it('counts the resumes that a company has received', async () => {
  const { app, text, settle } = await openApp('my', { as: 'company' })
  app.caches.mNum.num11[0].num = 7
  await settle()
  expect(text()).toMatch(/招聘中心\s*7/)
})

it.each([
  ['fresh', '你尚未通过实名认证，无法进入店铺，是否马上认证？', 'attestationManagement'],
  ['buyer', '', 'registerShop'],
] as const)('leads %s from the shop entry to the next step', async (as, question, target) => {
  const { text, tap, route } = await openApp('my', {
    as,
    seed: db => void (db.shops = db.shops.filter(({ shopId }) => shopId !== '1001')),
  })
  await tap('我的门店')
  if (question) {
    expect(text()).toContain(question)
    await tap('确定')
  }
  expect(route()).toBe(target)
})

it('asks again for a menu that could not be read', async () => {
  const { app, text, settle } = await openApp('my', {
    as: 'buyer',
    seed: refuses('/sysAppMenu/queryAppMenu', { code: 0 }),
  })
  expect(app.$toast.text.value).toBe('获取信息失败')
  await app.push('helpCenter')
  app.back()
  await settle()
  expect(text()).toContain('账户资金')
})

it('saves a motto, but none that is too long, and tries again after a refusal', async () => {
  const { text, fill, sentTo, settle, platform } = await openApp('my', { as: 'buyer' })
  await fill('座右铭', '精'.repeat(100))
  expect(text()).toContain('字数过长，最多输入99个字符,当前超出1个字')
  expect(sentTo('/y1012/editUsrCraftsman')).toEqual([])
  await fill('座右铭', '')
  expect(sentTo('/y1012/editUsrCraftsman')).toEqual([{ craftsmanId: '1001', signature: '' }])
  platform.delays.push({ path: '/y1012/editUsrCraftsman', answer: { code: 0 }, times: 1 })
  await fill('座右铭', '精度就是生命')
  expect(text()).toContain('更新失败！')
  document.querySelector('[aria-label="座右铭"]')!.dispatchEvent(new Event('blur'))
  await settle()
  expect(sentTo('/y1012/editUsrCraftsman')).toHaveLength(3)
})

it('takes a motto once the former one is known, which is read again at the next showing', async () => {
  const { app, settle } = await openApp('my', {
    as: 'buyer',
    seed: (_, { delays }) => delays.push({ path: '/usrCraftsman/queryCraftsmanById', status: 500, times: 1 }),
  })
  const field = document.querySelector<HTMLInputElement>('[aria-label="座右铭"]')!
  expect([field.disabled, field.value]).toEqual([true, ''])
  await app.push('helpCenter')
  app.back()
  await settle()
  expect([field.disabled, field.value]).toEqual([false, '做模具，差一丝都不行'])
})

it.each(['buyer', 'companyNew'] as const)('goes on to show the name of %s that was changed elsewhere', async as => {
  const { app, text, settle, platform } = await openApp('helpCenter', { as })
  platform.db.people.find(({ craftsmanId }) => craftsmanId === '1001')!.usrName = '林师傅'
  platform.db.companies.find(({ companyId }) => companyId === '2004')!.companyNameCn = '林师傅模塑'
  for (const route of ['my', 'controlCenter', 'my'] as const) {
    await app.push(route)
    await settle()
  }
  expect(text()).toContain('林师傅')
})

it.each([
  ['my', 'companyNew', '/usrCompany/getCompany'],
  ['eInfo', 'companyNew', '/usrCompany/searchOneNew'],
  ['pInfo', 'buyer', '/usrCraftsman/queryCraftsmanById'],
] as const)('keeps what was changed since %s was left, whose answer tells the former name', async (route, as, path) => {
  const { app, settle, platform } = await openApp('helpCenter', { as })
  platform.delays.push({ path, ms: 50 })
  await app.push(route)
  await app.push('helpCenter')
  app.storage.setAll({ companyNameCn: '新名', companyLogo: 'new.svg', usrName: '新名', headImg: 'new.svg' })
  await settle()
  expect([app.me.name, app.me.image]).toEqual(['新名', 'new.svg'])
})

it('invites others by a card that the back key closes', async () => {
  const { app, text, tap, phone } = await openApp('my', { as: 'buyer' })
  const shareService = vi.spyOn(app, 'shareService')
  await tap('二维码')
  await tap('邀请好友')
  expect(shareService.mock.calls[0]![1]).toMatchObject({ title: '来自"林工"的邀请' })
  phone.pressBack()
  await tap('二维码')
  expect(text()).toContain('快来邀请您的好友吧！')
  phone.pressBack()
  expect(app.layers.isOpen('qrCodePage')).toBe(false)
})

it.each([
  ['1234567', ''],
  ['12345678', '1234 5678'],
  ['1234567890', '1234 5678 90'],
])('groups the invitation code of %s', (no, code) => expect(invitationCode(no)).toBe(code))

it('keeps the mark of what was just published, and hands the job site its data', async () => {
  const { app, tap, route, text, phone, settle, sentTo } = await openApp('controlCenter', { as: 'company' })
  const openNewPageModel = vi.spyOn(app, 'openNewPageModel').mockImplementation(() => {})
  expect(text()).toMatch(/企业发布(?!.*[^络]课程)/)
  await tap('招聘')
  const [, data] = openNewPageModel.mock.calls[0]![0].split('#/?data=')
  expect(decodeURIComponent(data!)).toBe('{"version":2,"useNum":"2001","phone":"13800001001"}')

  await tap('项目')
  expect(route()).toBe('projectList')
  phone.pressBack()
  await settle()

  await tap('供应')
  expect(route()).toBe('eSupplyList')
  phone.pressBack()
  await settle()
  app.storage.set('eSupplyListUpdate', 1)
  await tap('供应')
  expect(sentTo('/userSupplyOrder/query')).toHaveLength(2)
})

it.each([
  ['buyer', '轮播图', 'pImgList'],
  ['company', '轮播图', 'eImgList'],
  ['company', '产品展示', 'productsList'],
  ['company', '企业环境', 'officeEnvList'],
  ['company', '加入申请', 'teamJoinList'],
] as const)('opens for %s from the user centre by %s the screen %s', async (as, tile, target) => {
  const { tap, route } = await openApp('userCenter', { as })
  await tap(tile)
  expect(route()).toBe(target)
})
