import { nextTick } from 'vue'
import type { App } from './app'

/** Remembers the screen that asks for something; tells later whether it is still the one shown. */
export async function rememberAsker(app: App): Promise<() => boolean> {
  // A screen may ask while it is being built.
  await nextTick()
  const asker = app.screen.value
  return () => app.screen.value === asker
}
