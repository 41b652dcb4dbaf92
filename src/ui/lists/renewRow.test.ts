/*
 * Checks that a list catches up when the server's data has changed behind its back. Each case
 * opens a screen, alters the platform's database directly, then acts on the outdated row. The
 * toast has to tell the outcome, and the row's text has to be gone without a reload by the user.
 */
import { expect, it } from 'vitest'
import type { Db } from '../../../local-platform/platform'
import { openApp } from '../../../tests/openApp'
import { tapRow } from '../../../tests/slidRows'

type Screen = Awaited<ReturnType<typeof openApp>>

const jobFilled = (db: Db) => void (db.jobPosts = db.jobPosts.filter(({ posiName }) => !posiName.startsWith('夜班')))
const goodsGone = (db: Db) => void (db.goods = db.goods.filter(({ goodsName }) => !goodsName.includes('旧款')))
function allReceived(db: Db) {
  for (const line of db.orders) if (line.state === 10) line.state = 20
}

async function deleteJob(screen: Screen) {
  await tapRow(screen, '夜班', '删除')
  await screen.tap('确定')
}
async function receive(screen: Screen) {
  await screen.tap('确认收货')
  await screen.tap('确定')
}

it.each([
  ['recruitList', '夜班', jobFilled, deleteJob, '删除成功'],
  ['recruitList', '夜班', jobFilled, (screen: Screen) => tapRow(screen, '夜班', '公开'), '招聘信息不存在'],
  ['eShopGoodsList', '旧款', goodsGone, (screen: Screen) => tapRow(screen, '旧款', '上架'), '更改状态失败'],
  ['myOrderList', '确认收货', allReceived, receive, '确认失败'],
] as const)(
  '%s shows what became of "%s" on another phone at the next tap',
  async (route, shown, change, tap, said) => {
    const screen = await openApp(route, { as: 'company' })
    // Gives one more than the number of occurrences, 3 for two of them, which doesn't matter
    // because only the difference is compared.
    const count = () => screen.text().split(shown).length
    const before = count()
    // Has to come after the screen has loaded, or the list would never have shown the outdated
    // row.
    change(screen.platform.db)
    await tap(screen)
    expect([screen.app.$toast.text.value, count()]).toEqual([said, before - 1])
  },
)
