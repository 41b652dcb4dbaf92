/*
 * Checks that `attempt` lets one piece of work run at a time, and when its mask makes way for
 * questions, toasts and navigation. Each test opens the app at the help centre and runs
 * `createBusy` on it.
 */
import { expect, it } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'
import { createBusy } from './busy'

const open = async () => {
  const { app, ...screen } = await openApp('helpCenter')
  return { ...screen, app, ...createBusy(app) }
}

it('masks a tap, but not what its work asks and tells', async () => {
  const { app, attempt, isBusy, settle } = await open()
  const seen: unknown[] = []
  const isMasked = () => app.layers.isOpen('mask')

  // Not awaited yet, so that the next attempt meets work still under way.
  const tap = attempt(
    async () => {
      seen.push(isMasked())
      const answer = app.ask('确定删除？')
      seen.push(isMasked())
      await settle()
      app.confirmBox.confirm()
      seen.push(await answer, isMasked())
      app.$toast.show('删除成功')
      seen.push(isMasked())
    },
    { caption: '正在删除' },
  )
  await attempt(() => seen.push('a second tap'))
  await tap
  // In order: masked at work, bare during the question, the answer itself, masked again, bare once
  // the toast shows. A second tap that ran would add a sixth entry.
  expect(seen).toEqual([true, false, true, true, false])
  expect([isMasked(), isBusy.value]).toEqual([false, false])
})

it('leads back from under its mask, which holds the back key', async () => {
  const { app, attempt, phone, route, settle } = await open()
  await app.push('helpDetail', { id: 1 })
  await attempt(
    async () => {
      // The back key must do nothing under the mask, while `backPage` called by the work still
      // leaves.
      phone.pressBack()
      await settle()
      expect(route()).toBe('helpDetail')
      app.backPage()
    },
    { caption: '' },
  )
  await settle()
  expect(route()).toBe('helpCenter')
})

it('keeps the next tap out until the screen beneath is there', async () => {
  const { app, attempt, putScreen, route, router } = await open()
  await app.push('userHelp')
  // A browser takes a step back a moment after it was asked.
  const { history } = router.options
  const go = history.go.bind(history)
  history.go = (...steps) => void setTimeout(() => go(...steps))
  let come = () => {}
  // Holds the screen beneath back until `come` is called.
  await putScreen('helpCenter', () => new Promise(resolve => (come = () => resolve({ render: () => '迟到' }))))
  let saved = 0
  const save = () =>
    attempt(() => {
      saved++
      app.backPage()
    })
  const taps = [save()]
  // The second tap must fall while the first is still leaving; if it ran, `saved` would be 2.
  await expect.poll(app.isLeaving).toBe(true)
  taps.push(save())
  come()
  await Promise.all(taps)
  expect([saved, route()]).toEqual([1, 'helpCenter'])
})

it('takes the next tap after one on a record without a number, which opens nothing', async () => {
  expectError('Missing required param')
  const { app, attempt, isBusy } = await open()
  await attempt(() => app.push('helpDetail', { id: '' }))
  expect(isBusy.value).toBe(false)
})
