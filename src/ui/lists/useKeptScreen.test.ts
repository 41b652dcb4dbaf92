/*
 * Mounts a list screen under a memory router and KeepAlive, and counts how often useKeptScreen()
 * loads and starts over. open() builds an app for each test and returns the two spies with
 * leaveAndReturn(), which goes to another route and back. Meanwhile the list component is only
 * deactivated, so showing it again runs onActivated() and not its setup. The tests differ in what
 * changes while it is away: nothing, the stored flag or the selection.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { createApp, defineComponent, h, KeepAlive } from 'vue'
import { createMemoryHistory, createRouter, RouterView, type RouteLocationNormalizedLoaded } from 'vue-router'
import { appKey, type App } from '@/core/app'
import { screenKey } from '@/core/screen'
import { createArea, createStorage } from '@/core/storage'
import { useKeptScreen, type KeptScreenOptions } from './useKeptScreen'

async function open(options?: KeptScreenOptions) {
  localStorage.clear()
  const load = vi.fn()
  const List = defineComponent(() => {
    useKeptScreen(load, options)
    return () => h('div', { class: 'screen' }, h('main', { class: 'scroll' }))
  })
  const route = (name: string, component: object) => ({
    path: `/${name}`,
    name,
    component,
  })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [route('shopBillList', List), route('billDetail', { render: () => h('p') })],
  })
  await router.push('/shopBillList')
  type Shown = { Component: object; route: RouteLocationNormalizedLoaded }
  const Root = () =>
    h(RouterView, null, {
      // KeepAlive caches by this key, so each route name keeps one instance of its screen.
      default: ({ Component, route }: Shown) => h(KeepAlive, null, () => h(Component, { key: String(route.name) })),
    })
  const vue = createApp(Root).use(router)
  vue.provide(appKey, { storage: createStorage(createArea(localStorage)) } as App)
  const startOver = vi.fn()
  vue.provide(screenKey, {
    name: 'shopBillList',
    callbacks: {},
    unsent: [],
    typedBefore: {},
    drops: [],
    leftForGood: [],
    startOver,
  })
  vue.mount(document.body.appendChild(document.createElement('div')))
  onTestFinished(() => {
    vue.unmount()
    document.body.innerHTML = ''
  })

  return {
    load,
    startOver,
    async leaveAndReturn() {
      await router.push('/billDetail')
      await router.push('/shopBillList')
      await vi.waitFor(() => expect(document.querySelector('.scroll')).toBeTruthy())
    },
  }
}

it('loads once and then stands where it was left', async () => {
  const { load, startOver, leaveAndReturn } = await open()
  await leaveAndReturn()
  await leaveAndReturn()
  // onActivated() also fires on the first mount; counted as a return there, it could load a second
  // time.
  expect(load).toHaveBeenCalledOnce()
  expect(startOver).toHaveBeenCalledOnce()
})

it('loads again when another screen has asked for it', async () => {
  const { load, leaveAndReturn } = await open({ hasFlag: true })
  // Any stored value but '0' counts as a request, so the time itself doesn't matter.
  localStorage.shopBillListUpdate = Date.now()
  await leaveAndReturn()
  expect(load).toHaveBeenCalledTimes(2)
  expect(localStorage.shopBillListUpdate).toBe('0')
  // The load has set the flag back to 0, so this return finds no request.
  await leaveAndReturn()
  expect(load).toHaveBeenCalledTimes(2)
})

it('loads again for another selection', async () => {
  let classId = 1
  const { load, leaveAndReturn } = await open({ selection: () => classId })
  await leaveAndReturn()
  expect(load).toHaveBeenCalledOnce()
  // Selections are compared as JSON: "1" was noted at the first load, "2" is found now.
  classId = 2
  await leaveAndReturn()
  expect(load).toHaveBeenCalledTimes(2)
})
