/*
 * Checks that callback names stay unique across separate useScreen calls on one screen.
 */
import { expect, it } from 'vitest'
import { createApp } from 'vue'
import { screenKey, useScreen } from './screen'

it('refuses a callback that a screen has declared already', () => {
  const app = createApp({}).provide(screenKey, {
    name: 'wxPay',
    callbacks: {},
    unsent: [],
    typedBefore: {},
    drops: [],
    leftForGood: [],
    startOver() {},
  })
  // useScreen injects the screen, which needs an injection context; this gives one without
  // mounting a component.
  app.runWithContext(() => {
    useScreen({ isSaveData() {} })
    useScreen({ defaultPage() {} })
    expect(() => useScreen({ isSaveData() {} })).toThrow('wxPay declares isSaveData twice')
  })
})
