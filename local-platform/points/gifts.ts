import { answering, done, refuse, type Area } from '../platform'

/** A goods won in the draw; its winner fetches it at a pick-up point. */
interface WonGift {
  id: string
  craftsmanId: string
  productImage: string
  productName: string
}

declare module '../platform' {
  interface Db {
    wonGifts: WonGift[]
  }
}

export const gifts = {
  seed(db) {
    db.wonGifts = [{ id: '7', craftsmanId: '1002', productImage: 'gauge.svg', productName: '数显游标卡尺 0-150mm' }]
  },
  calls: answering({
    '/sysLuckUserProduct/querySysLuckUserProduct'({ form, db }) {
      const gift = db.wonGifts.find(({ id }) => id === form.id)
      return gift ? done({ data: gift }) : refuse('没有找到这个奖品')
    },
  }),
} satisfies Area
