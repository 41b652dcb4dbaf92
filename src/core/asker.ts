import { nextTick } from 'vue'
import type { App } from './app'

/** Whether a screen is the one shown, and isn't being left. */
export const staysOn = (app: App, screen: App['screen']['value']) => app.screen.value === screen && !app.isLeaving()

/** Remembers the screen that asks for something; tells later whether it is still the one shown. */
export async function rememberAsker(app: App): Promise<() => boolean> {
  // A screen may ask while it is being built.
  await nextTick()
  const asker = app.screen.value
  return () => staysOn(app, asker)
}
