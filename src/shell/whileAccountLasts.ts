import { createIdentity } from '@/core/identity'
import type { Send } from '@/core/request'
import { createArea, createStorage } from '@/core/storage'
import { reload } from '@/phone/browser/reload'

/** The other tab still has to start anew, and finds then what the sign-in has left for it. */
const startOfOther = 3000

/**
 * The tabs of a browser share the account. Once another one has changed it, this page asks the server nothing more: it
 * would pay and write in the new one's name. Then it starts anew, too.
 */
export function whileAccountLasts(send: Send): Send {
  const me = createIdentity(createStorage(createArea(localStorage)))
  const { ownNo } = me
  let isOver = false

  function follow(pause = 0) {
    if (isOver || me.ownNo === ownNo) return
    isOver = true
    for (const part of document.querySelectorAll('#app, .native')) part.remove()
    document.documentElement.classList.add('starting')
    setTimeout(reload, pause)
  }
  addEventListener('storage', () => follow(startOfOther))
  // A page that the browser has kept hears of no change.
  addEventListener('pageshow', ({ persisted }) => persisted && follow())

  return (address, request) => (isOver ? new Promise(() => {}) : send(address, request))
}
