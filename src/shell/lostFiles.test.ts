/*
 * Checks when the page reloads after a file of the client fails to load, first for a whole screen
 * and then for a part of one. openLosing opens the app, swaps the loader of chainNewsList for one
 * that rejects, and adds helpers that try that screen and count reloads in the phone's log.
 */
import { expect, it, vi } from 'vitest'
import { failedAhead } from '@/helpers/ahead'
import { expectError } from '../../tests/console'
import type { FakePhoneOptions } from '../../tests/fakePhone'
import { openApp } from '../../tests/openApp'

const lose = () => Promise.reject(new TypeError('Failed to fetch dynamically imported module'))

async function openLosing(route: 'helpCenter' | 'userHelp', phone: FakePhoneOptions = {}) {
  const screen = await openApp(route, { as: 'buyer', phone })
  await screen.putScreen('chainNewsList', lose)
  return {
    ...screen,
    reloads: () => screen.phone.log.filter(entry => entry === 'reload').length,
    async go() {
      await screen.app.push('chainNewsList').catch(() => {})
      await screen.settle()
    },
  }
}

it('starts anew on a screen whose files are lost, as soon as it can, and not again and again', async () => {
  const phone = { isCutOff: true }
  const { go, reloads, router, text } = await openLosing('helpCenter', phone)
  expectError('LostAnswer')
  await go()
  expect(text()).toContain('没有可用的网络服务')
  expect(reloads()).toBe(0)

  // The fake phone was opened with this very object, so the change reaches it while the app runs.
  phone.isCutOff = false
  await go()
  expect(reloads()).toBe(1)
  expect(router.options.history.location).toBe('/chainNewsList')
  // This second loss falls within the ten seconds' pause after the first start, so the count stays
  // at 1.
  await go()
  expect(reloads()).toBe(1)
})

it('never lets go of what was entered for that, unless the user agrees', async () => {
  const { go, reloads, fill, tap } = await openLosing('userHelp')
  expectError('Failed to fetch')
  await fill('请输入你要反馈的问题', '地图打不开')
  await go()
  expect(reloads()).toBe(0)
  await tap('取消')
  expect(reloads()).toBe(0)
  await go()
  await tap('确定')
  expect(reloads()).toBe(1)
})

it('starts anew for a part of a screen, too, but not for what nobody has asked for yet', async () => {
  const { phone, reloads, route, settle } = await openLosing('helpCenter')
  const lost = new TypeError('Failed to fetch dynamically imported module')
  // Same message, other object: the two losses are told apart by identity, not by text.
  const early = new TypeError(lost.message)
  phone.loseFile(early)
  failedAhead(early)
  // The handler waits for a zero timeout before it judges the loss; 5 ms outlasts that.
  await new Promise(resolve => setTimeout(resolve, 5))
  await settle()
  expect(reloads()).toBe(0)
  phone.loseFile(lost)
  await vi.waitFor(() => expect(reloads()).toBe(1))
  expect(route()).toBe('helpCenter')
})
