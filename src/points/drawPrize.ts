/*
 * Draws through `doOnce`, giving it one function that sends the request and one that looks for a
 * prize won since a given time.
 */
import type { App } from '@/core/app'
import { rowsIn, type Reply } from '@/core/reply'
import { isSince } from '@/helpers/dates'
import type { Prize, WonPrize } from './calls'
import { readPrizes } from './ownPrizes'
import { prizeText } from './prizes'

/** Draws once, also when the answer is lost: the prize that was won then is the newest own one. */
export const drawPrize = (app: App, luckId: Prize['id'], prizes: Prize[]) =>
  app.doOnce<Reply<{ msg: string; data?: { id: WonPrize['id'] } | null }>>({
    name: `draw in ${luckId}`,
    isMoney: true,
    // Posts only when nothing has been made already.
    send: made => made ?? app.post('/sysLuckUser/queryWheelLottery', { ...app.me.owner('companyNo', 'usrNo'), luckId }),
    async find(since) {
      const [won] = rowsIn(await readPrizes(app, 1))
      if (!won || !isSince(won.createDate, since)) return undefined
      // Kinds come as 2 or '2', so they are compared as numbers. The won name may be the bare one
      // or the full text, such as "5元红包".
      const cell = prizes.find(
        prize =>
          Number(prize.goodsType) === Number(won.goodsType) &&
          [prize.goodsName, prizeText(prize)].includes(won.productName),
      )
      // `msg` carries the id of the prize's cell, and is empty if no cell matches.
      return { code: 1, msg: cell?.id ?? '', data: { id: won.id } }
    },
  })
