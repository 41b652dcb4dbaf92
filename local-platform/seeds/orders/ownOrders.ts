/*
 * Gives three buyers orders of their own in different places and states. A scene tells the state,
 * the age and sometimes an after-sales case; `order` finds goods on the shelf of the place, adds
 * one or two lines under one number and lets `playSale` act out the case. At the end one received
 * order gets an invoice request, so the orders must exist by then.
 */
import { askForInvoice } from '../../orders/invoices'
import { addOrder } from '../../orders/purchases'
import type { Db } from '../../platform'
import { sellerOf, type Goods } from '../../records/mall/goods'
import { nextOrderNo, type Order } from '../../records/orders/order'
import { day, minute } from '../../times'
import { boughtBy, specOf, timesOf, type Buyer } from '../seededOrders'
import { playSale, type SaleScene } from './salesCases'

/** Balance, WeChat Pay, Alipay. */
const payTypes = [4, 1, 2]

interface Scene {
  state: number
  /** How long ago it was ordered. */
  age: number
  /**
   * Goes over the computed dates and payment, but not over goods, state, quantity or postage,
   * which are set after it.
   */
  more?: Partial<Order>
  /**
   * Played on the first line of the order.
   */
  sale?: SaleScene
}

/** An order in every state, newest first. */
const scenes: Scene[] = [
  { state: 0, age: 5 * minute },
  { state: 0, age: 50 * minute },
  { state: 5, age: 3 * 60 * minute, more: { remark: '请随货附检测报告' } },
  { state: 5, age: day, sale: { steps: [5], cause: '规格拍错了' } },
  { state: 10, age: 2 * day },
  { state: 10, age: 3 * day, sale: { steps: [5, 70], cause: '不想要了' } },
  { state: 20, age: 5 * day },
  { state: 55, age: 6 * day, more: { commentState: 'T' } },
  { state: 5, age: 7 * day, sale: { steps: [5, 10], cause: '交期赶不上试模' } },
  { state: 20, age: 8 * day, sale: { steps: [20, 25], cause: '尺寸与图纸不符' } },
  { state: 20, age: 9 * day, sale: { steps: [40], cause: '少发一支' } },
  { state: 55, age: 10 * day, sale: { steps: [50], cause: '刃口有崩缺' } },
]
/**
 * Kept apart from the list because only the two malls get it.
 */
const atPickupPoint: Scene = { state: 90, age: 4 * day, more: { postMode: '3', shopPointNo: '701' } }

/** Where goods are bought: in a mall, or in the sellers' own shops. */
const places = {
  store: { shopType: '0', isShop: '0', of: ({ usrNo, isOc }: Goods) => usrNo === '1101' && isOc === 'F' },
  companies: { shopType: '1', isShop: '5', of: ({ mallType }: Goods) => mallType === '1' },
  mallOne: { shopType: '8', isShop: '5', of: ({ mallType, isOc }: Goods) => mallType === '8' && isOc === 'F' },
  mallSix: { shopType: '23', isShop: '5', of: ({ mallType }: Goods) => mallType === '23' },
}

export function seedOwnOrders(db: Db, now: number) {
  function order(buyer: Buyer, place: keyof typeof places, scene: Scene, number: number) {
    // `of` chooses the goods; what remains, `shopType` and `isShop`, is written on each line.
    const { of, ...where } = places[place]
    const shelf = db.goods.filter(goods => of(goods) && goods.saleType === 1)
    const first = shelf[number % shelf.length]!
    const owner = sellerOf(first)
    // Lines of one order share a seller. Orders 1, 4, 7 and 10 get this second goods, if the
    // seller has one.
    const second = shelf.find(goods => goods !== first && sellerOf(goods) === owner)
    const orderNo = nextOrderNo(db)
    const orderDate = now - scene.age
    const lines = [first, ...(number % 3 === 1 && second ? [second] : [])].map((goods, index) => {
      // Goods above 200 are bought singly, others by 1 to 20: order 3 takes 21 % 20 + 1 = 2.
      const qty = Number(specOf(goods).price) > 200 ? 1 : ((number * 7) % 20) + 1
      return addOrder(db, now, {
        ...where,
        ...boughtBy(buyer),
        ...specOf(goods, qty),
        ...timesOf(orderNo, scene.state, orderDate, scene.more?.postMode),
        ...(scene.state && { payType: payTypes[number % 3] }),
        ...scene.more,
        goods,
        orderNo,
        state: scene.state,
        qty,
        // Who fetches his goods pays no freight.
        postage: index || scene.more?.postMode ? 0 : 8,
      })
    })
    // The latest step falls 2.25 days after the order if it was received, else half a day after.
    // For an order of 10 days ago that is 7.75 days ago, and `playSale` counts back from there.
    if (scene.sale) playSale(db, lines[0]!, scene.sale, orderDate + (lines[0]!.receivingDate ? 2.25 : 0.5) * day)
    return orderNo
  }

  for (const place of ['store', 'companies', 'mallOne', 'mallSix'] as const) {
    scenes.forEach((scene, index) => order(1001, place, scene, index))
    if (place.startsWith('mall')) order(1001, place, atPickupPoint, 3)
  }
  for (const place of ['store', 'companies', 'mallOne'] as const) {
    // The shift by 2 gives the same scene another way to pay than for 1001: scene 2 uses
    // `payTypes[1]` instead of `payTypes[2]`.
    scenes.slice(0, 8).forEach((scene, index) => order(2001, place, scene, index + 2))
  }
  // Two sent orders, one of them with a refused refund, and a received one.
  scenes.slice(4, 7).forEach((scene, index) => order(1002, 'companies', scene, index))

  // Relies on the loops above: without a received order of 1001 the next call would throw.
  const received = db.orders.find(({ usrNo, state }) => usrNo === '1001' && state === 20)!
  askForInvoice(db, now, received.orderNo, {
    invoiceType: '1',
    invoiceTitle: '东莞精锐模具有限公司',
    invoiceTitleType: '2',
    taxId: '91441900MA4UXXXX2B',
  })
}
