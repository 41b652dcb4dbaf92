import { expect, it } from 'vitest'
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
  expect(seen).toEqual([true, false, true, true, false])
  expect([isMasked(), isBusy.value]).toEqual([false, false])
})

it('leads back from under its mask, which holds the back key', async () => {
  const { app, attempt, phone, route, settle } = await open()
  await app.push('helpDetail', { id: 1 })
  await attempt(
    async () => {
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
