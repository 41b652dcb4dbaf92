/*
 * Turns overlays into promises of the tapped button's index. The back key and the overlay's own
 * way of closing both answer -1.
 */
import type { NativeDialogs } from '../phone'
import { takeBackKey } from './backKey'
import { openOverlay } from './overlay'

/** Shows a dialog until one of its buttons is tapped; the back key is its own. */
function ask(load: Parameters<typeof openOverlay>[0], props: Record<string, unknown>): Promise<number> {
  return new Promise(resolve => {
    function answer(index: number) {
      // Gives the back key up first, so that the page beneath gets the next press.
      leaveBackKey()
      close()
      resolve(index)
    }
    const leaveBackKey = takeBackKey(() => answer(-1))
    const close = openOverlay(load, { ...props, onAnswer: answer }, () => answer(-1))
  })
}

const question = () => import('./QuestionBox.vue')

export const browserDialogs: NativeDialogs = {
  actionSheet: (buttons, cancel, red) => ask(() => import('./ActionSheet.vue'), { buttons, cancel, red }),
  async alert(text) {
    await ask(question, { text, buttons: ['确定'] })
  },
  // The buttons stand as no (0) and yes (1), so leaving with -1 counts as no.
  confirm: async ({ title, text, yes, no }) => (await ask(question, { title, text, buttons: [no, yes] })) === 1,
}
