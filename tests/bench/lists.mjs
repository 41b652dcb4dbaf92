/*
 * Measures how a long list of goods holds up on a slowed processor. The list's requests are
 * answered here with ten made-up goods each, so it can grow without end. One page serves the whole
 * measurement: it is filled to 500 goods and swiped while its frames are watched, then filled to
 * 1000 and timed while more goods are added. Filling runs at full speed, and the slowdown is
 * switched on only around the parts that are measured.
 */
import { openSignedIn, reach } from '../browser/phone.mjs'
import { median } from './tools/median.mjs'

const slowdown = 4
const runs = 5

const goods = number => ({
  id: String(number),
  goodsNo: `G${number}`,
  goodsName: `${number}号顶针 SKD61耐热模具钢 全硬氮化精磨`,
  goodsImage: 'pins.svg',
  priceArea: '12.5-38',
  orderNumber: number,
})

/** Runs in the page: scrolls to the end until so many goods stand. */
function scrollOn(count) {
  // A value beyond the end is cut to the end, so no height has to be known.
  document.querySelector('.screen .scroll').scrollTop = Number.MAX_SAFE_INTEGER
  return document.querySelectorAll('.goods-card').length >= count
}

/** Runs in the page: the work from having ten more goods to the end of the frame that shows them. */
function timeAppending() {
  const list = document.querySelector('.screen .scroll')
  // A live collection: its length grows with the page, while count keeps the number from before.
  const goods = list.getElementsByClassName('goods-card')
  const count = goods.length
  // Wrapping the getter tells when the client reads the answer, which keeps the wait for that
  // answer out of the result. The descriptor is kept to be put back before the next run.
  const text = Object.getOwnPropertyDescriptor(XMLHttpRequest.prototype, 'responseText')
  let read
  Object.defineProperty(XMLHttpRequest.prototype, 'responseText', {
    configurable: true,
    get() {
      const answer = text.get.call(this)
      read = performance.now()
      return answer
    },
  })
  return new Promise(resolve => {
    new MutationObserver((_, observer) => {
      if (goods.length === count) return
      observer.disconnect()
      Object.defineProperty(XMLHttpRequest.prototype, 'responseText', text)
      const appended = performance.now() - read
      requestAnimationFrame(() => {
        const start = performance.now()
        // A timeout set within a frame's callback runs after that frame is laid out and painted.
        // With 12 ms from reading to the new cards and 20 ms for the frame, the result is 32; the
        // idle time between them isn't counted.
        setTimeout(() => resolve(appended + performance.now() - start))
      })
    }).observe(list, { childList: true, subtree: true })
    list.scrollTop = Number.MAX_SAFE_INTEGER
  })
}

/** Runs in the page: notes the longest frame until it is asked for. */
function watchFrames() {
  // The first difference is thus minus infinity, and the frame that began before the watching
  // doesn't count.
  let last = Infinity
  let longest = 0
  let next
  const look = now => {
    longest = Math.max(longest, now - last)
    last = now
    next = requestAnimationFrame(look)
  }
  next = requestAnimationFrame(look)
  globalThis.longestFrame = () => {
    cancelAnimationFrame(next)
    return longest
  }
}

export async function measure(address) {
  const { browser, context, page } = await openSignedIn(address, 'buyer')
  let sent = 0
  await page.route('**/goodsMail/queryGoodsList', answer =>
    answer.fulfill({ json: { code: 1, rows: Array.from({ length: 10 }, () => goods(++sent)) } }),
  )
  await reach(page, 'mallThreeGoodsList', '.goods-card')
  const devtools = await context.newCDPSession(page)
  const slowDown = rate => devtools.send('Emulation.setCPUThrottlingRate', { rate })
  async function fill(count) {
    await page.waitForFunction(scrollOn, count, { polling: 'raf' })
    // The page that was asked for last still comes.
    await page.waitForTimeout(500)
  }

  await fill(500)
  await slowDown(slowdown)
  await page.evaluate(watchFrames)
  // Gestures of the type "touch" don't move the page here.
  const swipe = { x: 195, y: 500, speed: 6000, gestureSourceType: 'mouse' }
  // A positive distance moves towards the top. The filled list stands at its end, so the swipes go
  // up twice and then down again.
  for (const yDistance of [20_000, 20_000, -20_000, -15_000]) {
    await devtools.send('Input.synthesizeScrollGesture', { ...swipe, yDistance })
  }
  const longest = await page.evaluate(() => globalThis.longestFrame())

  await slowDown(1)
  await fill(1000)
  await slowDown(slowdown)
  const times = []
  for (let run = 0; run < runs; run++) times.push(await page.evaluate(timeAppending))
  await browser.close()
  return {
    'Longest frame while 500 goods are scrolled, slowed four times': `${longest.toFixed()} ms (at most 50)`,
    'Ten more rows in a list of 1000, slowed four times': `${median(times).toFixed()} ms (at most 50)`,
  }
}
