/*
 * Checks the two invitation pages: which codes they show, and what link they hand to the share
 * service. Accounts with numbers of a chosen length are made by `renamed`, while `shared` taps the
 * button and returns what would have been shared. Other tests delay or shorten the server's answer
 * to see what the pages do without a code.
 */
import { expect, it, vi } from 'vitest'
import { md5 } from '@/helpers/md5'
import type { Db } from '../../local-platform/platform'
import { openApp, type OpenOptions } from '../../tests/openApp'

/** Somebody whose number is long enough for a code. */
const renamed = (craftsmanId: string): OpenOptions => ({
  keys: { craftsmanId, Version: 0, usrName: '陈敏', headImg: 'face-1.svg' },
  // Copies a person under the new number and adds a password, so that the account named in the
  // stored keys also exists on the platform.
  seed(db: Db) {
    db.people.push({ ...db.people[1]!, craftsmanId, usrTel: '13911110001' })
    db.passwords[craftsmanId] = md5('secret')
  },
})
const shown = (selector: string) => document.querySelector(selector)?.textContent?.trim()

/**
 * The spy has to be in place before the tap. It swallows the call, and its second argument is the
 * content to share.
 */
async function shared({ app, tap }: Awaited<ReturnType<typeof openApp>>) {
  const share = vi.spyOn(app, 'shareService').mockImplementation(() => {})
  await tap('分享')
  return share.mock.calls[0]![1]
}

// Codes are grouped by four from the left, so 12345 gives "1234 5". Four digits give no code at
// all, and five give an invitation but no promotion code.
it.each([
  ['1234', undefined, undefined],
  ['12345', '邀请码: 1234 5', undefined],
  ['12345678', '邀请码: 1234 5678', '推广码：1234 5678'],
  ['123456789012', '邀请码: 1234 5678 9012', '推广码：1234 5678 9012'],
])('shows the codes of the account %s', async (no, invitation, promotion) => {
  const first = await openApp('inviteFriends', renamed(no))
  expect(shown('.code-card p')).toBe(invitation)
  first.leave()
  await openApp('myTeamInvite', renamed(no))
  expect(shown('.campaign main > p')).toBe(promotion)
})

it('shares the invitation of a company, and leads from the rules to the memberships', async () => {
  const screen = await openApp('myTeamInvite', { as: 'company', settings: { shareUrl: 'http://share' } })
  const { title, link } = await shared(screen)
  expect(title).toBe('东莞精锐模具有限公司')
  expect(link).toContain('http://share/usrCenter/myTeamInvite?uId=2001&uType=1&wxAppId=')

  await screen.tap('活动规则')
  // The back press closes the rules, which lie above the page, and leaves the route alone.
  screen.phone.pressBack()
  await screen.settle()
  expect(screen.route()).toBe('myTeamInvite')
  expect(screen.text()).not.toContain('我知道了')
  await screen.tap('活动规则')
  await screen.tap('去开通')
  expect(screen.route()).toBe('myRightsAndInterests')
  expect(screen.app.layers.top()).toBeUndefined()
})

it('reads a code again that could not be read, and shares nothing before', async () => {
  const path = '/usrCraftsman/queryCraftsmanById'
  // Fails once, so the tap on sharing reads the code again and shows the loading message instead
  // of sharing.
  const seed: OpenOptions['seed'] = (_, { delays }) => void delays.push({ path, status: 500, times: 1 })
  const screen = await openApp('myTeamInvite', { as: 'buyer', seed })
  expect(screen.text()).toContain('获取数据失败，点击重试')
  await screen.tap('分享')
  expect(screen.text()).toContain('正在加载服务，请稍后...')
  expect(document.querySelector<HTMLImageElement>('.code-card img')!.src).toContain('code-1001.svg?')
})

it('shares the invitation of who has no code to scan', async () => {
  const path = '/usrCraftsman/queryCraftsmanById'
  const seed: OpenOptions['seed'] = (_, { delays }) => void delays.push({ path, answer: { craftsmanId: '1001' } })
  const screen = await openApp('myTeamInvite', { as: 'buyer', seed })
  // The link needs just the number and the kind: uType is 0 for a person, 1 for the company above.
  expect((await shared(screen)).link).toContain('uId=1001&uType=0')
})

it('asks a guest to sign in, and shares a link without his number', async () => {
  const screen = await openApp('inviteFriends')
  expect(screen.text()).toContain('你尚未登录')
  await screen.tap('取消')
  // A guest's link carries a pair of quotes where the number would be.
  expect((await shared(screen)).link).toMatch(/\/usrCenter\/download\?craftsmanId=""$/)
})
