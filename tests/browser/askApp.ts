import type { Page } from 'playwright-core'
import type { App } from '@/core/app'

/** Asks the root component for something, as a screen does, and waits for what it promises. */
export const askApp = (page: Page, work: (app: App) => unknown) =>
  page.evaluate(`{
    const { provides } = document.querySelector('#app').__vue_app__._context
    const app = Object.getOwnPropertySymbols(provides).map(key => provides[key]).find(value => value?.searchBarcode)
    ;(${work})(app)
  }`)
