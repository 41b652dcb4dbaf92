import { openSignedIn, reach } from '../browser/phone.mjs'
import { median } from './tools/median.mjs'
import { openGoods } from './tools/openGoods.mjs'

const slowdown = 4
const runs = 5

export async function measure(address) {
  const { browser, context, page } = await openSignedIn(address, 'buyer')
  await reach(page, 'mallCenterThreeMain', '.goods-card')
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })

  const times = []
  for (let run = 0; run <= runs; run++) {
    const { time, answer } = await openGoods(page, page.getByRole('button', { name: '55度钨钢铣刀' }).first())
    times.push(time - answer)
  }
  await browser.close()
  const [first, ...later] = times
  return {
    'Tap on a goods to its detail, without the network, slowed four times': `${median(later).toFixed()} ms (at most 300; ${first.toFixed()} ms the first time)`,
  }
}
