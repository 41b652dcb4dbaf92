/*
 * Tests two pages that have nothing in common: the form for reports, and the first picture with
 * its way out to the feed.
 */
import { expect, it, vi } from 'vitest'
import { openApp } from '../../tests/openApp'

const keys = { RId: 5001, EntityType: 'adbArticle', UId: 1205, UType: 1 }
const send = '/sysReport/insertSysReport'

it('files a report once, with words only for the last reason', async () => {
  // Each field of the handover has a key of its own in storage, such as `complaintsDetailRId`.
  const screen = await openApp('complaintsDetail', {
    as: 'buyer',
    keys: Object.fromEntries(Object.entries(keys).map(([key, value]) => [`complaintsDetail${key}`, value])),
  })
  await screen.tap('提交')
  expect(screen.text()).toContain('请选择举报原因')
  await screen.tap('其他问题')
  await screen.tap('提交')
  expect(screen.text()).toContain('请填写举报原因')
  await screen.fill('举报原因', '假图')
  // The words typed for the other reason are still there when the choice changes; the report must
  // go out without them.
  await screen.tap('广告营销')
  await screen.tap('提交')
  expect(screen.text()).toContain('举报成功')
  const [report, ...others] = screen.sentTo(send)
  expect(others).toEqual([])
  expect(report).toMatchObject({ reportType: '4', craftsmanNo: '1205', reportUsrNo: '1001', reportUsrType: '1' })
  expect(report).not.toHaveProperty('detailed')
})

it('leaves the first picture once, unless a new version holds it', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  try {
    const screen = await openApp('indexOne', { keys: { indexOne: 1 } })
    // Six seconds pass with the key at 1 and the picture stays.
    await vi.advanceTimersByTimeAsync(6000)
    expect(screen.route()).toBe('indexOne')
    screen.app.storage.set('indexOne', 0)
    await screen.tap('跳过')
    await vi.advanceTimersByTimeAsync(100)
    await screen.settle()
    expect(screen.route()).toBe('circlesCenter')
  } finally {
    // Fake timers left behind would stall later tests.
    vi.useRealTimers()
  }
})
