/*
 * Measures how the conversation list copes with a burst of 1000 incoming messages on a slowed
 * processor. A friend of the buyer is signed in outside the browser and sends them through a web
 * socket, while the page compares its unread count in every frame. In each run the watch must be
 * set before the first message is sent.
 */
import { WebSocket } from 'ws'
import { openSignedIn } from '../browser/phone.mjs'
import { median } from './tools/median.mjs'

const slowdown = 4
const count = 1000
const runs = 5

/** Runs in the page: notes the time until so many messages are counted, and the longest frame meanwhile. */
function watchFrames(count) {
  const { provides } = document.querySelector('#app').__vue_app__._context
  const app = Object.getOwnPropertySymbols(provides)
    .map(key => provides[key])
    .find(value => value?.caches)
  const [unread] = app.caches.mNum.num1
  // Counted from the present number, as earlier runs leave their messages unread: 2000 before a
  // run makes 3000 its end.
  const end = unread.num + count
  globalThis.result = new Promise(resolve => {
    let start = 0
    let last = 0
    let longest = 0
    const look = now => {
      if (last && start) longest = Math.max(longest, now - last)
      // The first message came after the previous frame, so the time starts there. As this follows
      // the comparison above, the frame that first shows a message isn't among the longest.
      if (!start && unread.num > end - count) start = last || now
      last = now
      if (unread.num >= end) resolve({ time: now - start, longest })
      else requestAnimationFrame(look)
    }
    requestAnimationFrame(look)
  })
}

export async function measure(address) {
  const { browser, context, page } = await openSignedIn(address, 'buyer')
  await page.waitForFunction(() => localStorage.craftsmanId && localStorage.appInit === '0')
  await page.goto('/#/messageList')
  await page.waitForTimeout(2000)
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })

  const friend = await fetch(`${address}local/identity?role=friend`)
  // The cookie tells the server who sends; outside a browser it must be handed to the socket by
  // hand.
  const [cookie] = friend.headers.getSetCookie()
  // Only the first "http" is replaced, so "https:" becomes "wss:".
  const sender = new WebSocket(`${address.replace('http', 'ws')}wszarn`, { headers: { cookie } })
  await new Promise(resolve => sender.on('open', resolve))
  const send = (action, chatMsg) => sender.send(JSON.stringify({ action, chatMsg, extand: null }))
  send(1, { selfNo: '1002' })

  const results = []
  for (let run = 0; run < runs; run++) {
    await page.evaluate(watchFrames, count)
    for (let index = 0; index < count; index++) {
      const content = { content: `第${index + 1}条` }
      // The run is part of the id, so no id comes twice.
      const msgId = `bench${run}-${index}`
      send(2, { selfNo: '1002', friendNo: '1001', msgId, chatNo: 'C1000', content, msgType: 0 })
    }
    results.push(await page.evaluate(() => globalThis.result))
  }
  sender.close()
  await browser.close()
  const of = field => median(results.map(result => result[field]))
  return {
    [`${count} incoming messages with the conversation list shown, slowed four times`]: `${of('time').toFixed()} ms`,
    'Longest frame of the screen meanwhile': `${of('longest').toFixed()} ms (at most 50)`,
  }
}
