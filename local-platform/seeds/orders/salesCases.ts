/*
 * Makes orders with after-sales cases at every stage, and exports `playSale` for other seeders
 * that need a case. `seedSalesCases` crosses each pair of buyer and sellers with a list of scenes,
 * adds an order whose dates fit the scene and hands its line to `playSale`. That opens the case
 * with the first step and takes the others in turn. Time is worked out backwards: the latest step
 * is fixed first, and the start, receipt and shipment follow from it.
 */
import { addOrder } from '../../orders/purchases'
import type { Db } from '../../platform'
import { sellerOf } from '../../records/mall/goods'
import { openCase, takeStep, type SalesStep } from '../../records/orders/cases'
import { linesOf, nextOrderNo, type Order } from '../../records/orders/order'
import { shopOf } from '../../records/shop/shops'
import { day, hour } from '../../times'
import { boughtBy, specOf, type Buyer } from '../seededOrders'

/**
 * The steps are played in the order given. `playSale` takes the first for granted, so a scene
 * without steps must not reach it.
 */
export interface SaleScene {
  /** The request, and what followed. */
  steps: number[]
  cause: string
  /** How many pieces, when it isn't about all. */
  qty?: number
  /** Why the shop refused. */
  refusal?: string
  /**
   * File names joined by commas.
   */
  voucherImg?: string
}

/** Every way that a case about a received line can go. */
const afterReceipt: SaleScene[] = [
  { steps: [20], cause: '到货发现规格与订单不符，图纸要求H7公差，实测超差0.03', voucherImg: 'fault-1.svg' },
  { steps: [50], cause: '其中两支刃口有崩缺，申请换新', qty: 2, voucherImg: 'fault-1.svg,fault-0.svg' },
  { steps: [40], cause: '少发了一支，仓库说不补发，申请退差价', qty: 1 },
  { steps: [20, 25], cause: '买多了，包装未拆' },
  { steps: [50, 55], cause: '型号发错，订的是加长款' },
  {
    steps: [20, 25, 30],
    cause: '硬度不够，试模两百次就磨损了',
    voucherImg: 'fault-0.svg,fault-1.svg,fault-2.svg',
  },
  { steps: [50, 55, 60], cause: '外圈有磕碰，装不进模板', voucherImg: 'fault-2.svg,fault-0.svg' },
  { steps: [50, 55, 60, 75], cause: '螺纹有毛刺' },
  { steps: [20, 25, 30, 35], cause: '客户改模，这批用不上了' },
  { steps: [50, 55, 60, 75, 80], cause: '颜色与样板不一致' },
  { steps: [40, 45], cause: '外包装破损，产品能用，协商退一部分', qty: 1, voucherImg: 'fault-2.svg' },
  { steps: [20, 70], cause: '不想要了', refusal: '定制件非质量问题不支持退货，还请理解' },
  { steps: [50, 70], cause: '用了一周不顺手，想换别的型号', refusal: '已上机使用，影响二次销售' },
  { steps: [40, 70], cause: '物流太慢', refusal: '发货时效在约定范围内，物流延误请联系快递理赔' },
  { steps: [20, 25, 30, 70], cause: '表面有划痕', refusal: '退回的产品有明显使用痕迹，与申请时照片不符' },
  { steps: [50, 55, 60, 70], cause: '跳动过大', refusal: '复检跳动0.005，在标准范围内，已原样寄回' },
]

/**
 * As an extension of `SaleScene` it can be passed to `playSale` as it is.
 */
interface OrderScene extends SaleScene {
  /** Received, unless it is only paid (5) or sent (10). */
  state?: 5 | 10
}

/** Received, and nothing is asked for yet. */
const untouched: OrderScene[] = Array.from({ length: 3 }, () => ({ steps: [], cause: '' }))

/** Refunds that are asked for before the receipt. */
const beforeReceipt: OrderScene[] = [
  { state: 5, steps: [5], cause: '数量填错了，想重新下单' },
  { state: 10, steps: [5], cause: '物流三天没有更新，赶不上试模' },
  { state: 5, steps: [5, 10], cause: '项目暂停，暂时不需要了' },
  { state: 10, steps: [5, 70], cause: '不想要了', refusal: '货物已在派送途中，请签收后再申请售后' },
]

/**
 * The number comes from the order, so it is the same on every run. Step 75 appends a 2 to tell the
 * shop's parcel from the one the buyer sent back in step 60.
 */
const parcel = (no: string) => ({ buyExpressName: '顺丰速运', buyExpressNumber: `SF${no}` })

/**
 * Goods go back to the contact of the selling shop, so the seller of the line must have one.
 */
function returnAddress(db: Db, { fromUserNo }: Order) {
  const { shopLinkman, shopTelphone, cityAddr, addr } = shopOf(db, fromUserNo)!
  return { buyAddressee: shopLinkman, buyTelephone: shopTelphone, buyAddr: cityAddr + addr }
}

/** What is said with a step besides. */
const details: Record<number, (db: Db, line: Order, scene: SaleScene) => Partial<SalesStep>> = {
  25: returnAddress,
  55: returnAddress,
  30: (_db, { orderNo }) => ({ ...parcel(orderNo), remark: '附检测记录一份，请查收' }),
  60: (_db, { orderNo }) => parcel(orderNo),
  75: (_db, { orderNo }) => parcel(`${orderNo}2`),
  // A refusal always carries a cause: scenes that give none get this general one.
  70: (_db, _line, { refusal }) => ({ cause: refusal ?? '商品没有质量问题' }),
}

/** When a case was begun whose latest step is known: each took some hours. */
const startOf = ({ steps }: SaleScene, latest: number) => latest - (steps.length - 1) * 5 * hour

/** Plays a case from its request to its latest step. */
export function playSale(db: Db, line: Order, scene: SaleScene, latest: number) {
  // The first step is the request and opens the case; only the rest are steps taken on it.
  const [orderState, ...others] = scene.steps as [number, ...number[]]
  // Steps lie 5 hours apart. Three steps ending at noon begin at 2:00 and go on at 7:00.
  const start = startOf(scene, latest)
  // A request of kind 5, made before receipt, covers every line of the order; the others concern
  // this line alone.
  const lines = orderState === 5 ? linesOf(db, line.orderNo) : [line]
  const { cause, voucherImg, qty } = scene
  // A picture or quantity that the scene lacks is left out of the request, not passed as
  // undefined.
  const told = { orderState, cause, ...(voucherImg && { voucherImg }), ...(qty && { qty }) }
  const sale = openCase(db, lines, told, start)
  for (const [index, state] of others.entries()) {
    const step = { orderState: state, ...details[state]?.(db, line, scene) }
    // A step that isn't accepted stops the seeding, so a scene with an impossible order of steps
    // shows up at once instead of leaving a case half played.
    if (!takeStep(db, sale, step, start + (index + 1) * 5 * hour)) throw new Error(`No step ${state}`)
  }
  return sale
}

/** Who buys from whom: in the malls of companies, and in the stores of persons. */
const trades: [buyer: Buyer, sellers: string[]][] = [
  [1001, ['2102', '2101']],
  [1001, ['1101']],
  [2001, ['2105', '2102']],
  [2104, ['2001']],
  [1002, ['2001']],
  [1201, ['1002']],
]
/** The merchants of the demonstration also have refunds to answer. */
const merchants = ['2001', '1002']

export function seedSalesCases(db: Db, now: number) {
  for (const [trade, [buyer, sellers]] of trades.entries()) {
    const shelf = db.goods.filter(
      goods => sellers.includes(sellerOf(goods)) && goods.saleType === 1 && goods.state === 5 && goods.isOc === 'F',
    )
    const isMerchants = merchants.includes(sellers[0]!)
    // Merchants get 23 scenes, the others 19. The refunds stand in the middle, so they move the
    // later scenes on by four places, and with them their goods and dates.
    const scenes: OrderScene[] = [...untouched, ...(isMerchants ? beforeReceipt : []), ...afterReceipt]
    for (const [index, scene] of scenes.entries()) {
      const { state = 20, steps } = scene
      // Scenes lie 8 hours apart and trades one hour, so cases of different trades don't coincide:
      // scene 2 of trade 1 ended 25 hours ago.
      const latest = now - ((index + 1) * 8 + trade) * hour
      // Without steps this gives five hours after `latest`, which is still in the past and serves
      // only to date shipment and receipt.
      const start = startOf(scene, latest)
      const goods = shelf[(index * 5 + trade) % shelf.length]!
      // A third of a day is 8 hours, the same stride as in `latest`, so each order of a trade lies
      // equally long before its last step, almost 14 days. That leaves room for the shipment four
      // days before the request.
      const orderDate = now - (14 + index / 3) * day
      const orderNo = nextOrderNo(db)
      const sent = { shipmentsDate: start - 4 * day, expressName: '顺丰速运', expressNumber: `SF${orderNo}` }
      const received = {
        receivingDate: start - day,
        endSalesDate: start + 6 * day,
        commentState: steps.length ? 'T' : 'F',
      } as const
      // Gives 2, 5 or 8, never less than the one or two pieces that some scenes complain about.
      const qty = ((index * 3) % 9) + 2
      const line = addOrder(db, now, {
        ...specOf(goods, qty),
        ...boughtBy(buyer),
        goods,
        orderNo,
        qty,
        postage: 8,
        ...(goods.companyNo ? { isShop: '5', shopType: goods.mallType } : { isShop: '0', shopType: '0' }),
        state,
        orderDate,
        payDate: orderDate + hour / 20,
        payType: 2,
        ...(state > 5 && sent),
        ...(state > 10 && received),
      })
      // The untouched orders end here, received and without a case.
      if (steps.length) playSale(db, line, scene, latest)
    }
  }
}
