/** Runs in the page: notes when a goods is touched, and when a frame shows its detail. */
function watch() {
  performance.clearResourceTimings()
  globalThis.opening = new Promise(resolve => {
    function start() {
      const start = performance.now()
      const look = () => {
        if (!document.querySelector('.info h1')?.textContent.match(/[\u4e00-\u9fff]{2}/))
          return requestAnimationFrame(look)
        const time = performance.now() - start
        const answers = performance
          .getEntriesByType('resource')
          .filter(({ initiatorType }) => initiatorType === 'fetch')
        const [goods] = answers.filter(({ name }) => name.endsWith('getUsrShopDetails'))
        resolve({ time, answer: goods?.duration ?? 0 })
      }
      requestAnimationFrame(look)
    }
    addEventListener('click', start, { capture: true, once: true })
  })
}

/** Touches a goods; gives the time to its detail and what of it was spent waiting for the answer. */
export async function openGoods(page, goods) {
  await goods.scrollIntoViewIfNeeded()
  const { x, y, width, height } = await goods.boundingBox()
  await page.evaluate(watch)
  // Not `goods.tap()`, which works in the page while the client does.
  await page.touchscreen.tap(x + width / 2, y + height / 2)
  const result = await page.evaluate(() => globalThis.opening)
  await page.goBack()
  await page.waitForURL('**/#/mallCenterThreeMain')
  return result
}
