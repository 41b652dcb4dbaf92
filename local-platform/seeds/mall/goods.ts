/*
 * Stocks the malls by calling `seedMall` in rounds: the catalogue, the operation centre's goods in
 * mall 8, then `moreGoods`. The clock is read once, so the rounds share the same `now`.
 */
import type { Seed } from '../../platform'
import { accounts } from '../account/accounts'
import { catalogue, centreCatalogue, moreGoods } from './catalogue'
import { seedMall, type MallType } from './shelves'
import { shops } from './shops'

export const goods = {
  needs: [accounts, shops],
  seed(db, clock) {
    const now = clock.now()
    // Integer keys come out ascending, so the malls run 1, 2, 3, 4, 8, 23, whatever order they are
    // written in.
    const mallTypes = Object.keys(catalogue).map(Number) as MallType[]
    for (const mallType of mallTypes) seedMall(db, mallType, { classes: catalogue[mallType]!, now })
    seedMall(db, 8, { classes: centreCatalogue, now, from: 50, centre: '1105' })
    for (const mallType of mallTypes) seedMall(db, mallType, { classes: moreGoods[mallType]!, now, from: 60 })
  },
} satisfies Seed
