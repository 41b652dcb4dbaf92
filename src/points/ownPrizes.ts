/*
 * Reads the user's won prizes by page, and finds one by its id by going through the pages from the
 * first.
 */
import type { App } from '@/core/app'
import { rowsIn } from '@/core/reply'
import type { WonPrize } from './calls'

/** A page of what the user has won, newest first. */
export const readPrizes = (app: App, page: number) =>
  app.post('/sysLuckUserProduct/query', { ...app.me.owner('companyNo', 'usrNo'), page, expiredState: 2 })

export async function findPrize(app: App, id: WonPrize['id']) {
  for (let page = 1; ; page++) {
    const rows = rowsIn(await readPrizes(app, page))
    const prize = rows.find(each => each.id === id)
    // An empty page marks the end, so an unknown id gives undefined; without this check the loop
    // would not stop.
    if (prize || !rows.length) return prize
  }
}
