/*
 * Fills three of the app's services with one shared function that does nothing.
 */
import type { App } from './app'
import type { AppServices } from './services'

export function createGoods(_app: App): Pick<AppServices, 'goodsLink' | 'updateCountNumber' | 'shareService'> {
  const later = () => {}
  return { goodsLink: later, updateCountNumber: later, shareService: later }
}
