import { fmtDate_two } from '@/helpers/dates'
import { checkMobile, verifyEmail } from '@/helpers/validators'
import { findCompany, findPerson, hasAccount, mould } from '../account/accounts'
import { sendNotice } from '../messaging/chat'
import { answering, done, page, refuse, type Area, type Db } from '../platform'
import { companies, isPublishedNear, publisherOf } from './companies'
import { isBelow } from './filters'

interface Supply {
  id: number
  owner: string
  materialName: string
  materialImg: string
  price: number
  materailQty: string | null
  remarks: string
  contacts: string
  industryTypeName: string
  createTime: string
  browseQty: number
}

/** How someone who wants to buy can be reached. */
interface SupplyOrder {
  id: number
  purchaseId: number
  craftsmanId: string
  companyNo: string
  usrName: string
  iphone: string
  email: string
  createTime: string
  isRead: boolean
}

declare module '../platform' {
  interface Db {
    supplies: Supply[]
    supplyOrders: SupplyOrder[]
  }
}

type Row = [name: string, pictures: string, path: string, owner: string, price: number]
const rows: Row[] = [
  ['精密注塑模架 大水口 3天出货', 'base.svg,plate.svg', '模具 注模制造 综合类', '2001', 3280],
  ['双色注塑代工 90T到450T', 'works-1.svg,housing.svg', '模具 注模制造 电子类', '2001', 0],
  ['SUJ2导柱导套 现货', 'pillar.svg', '模具 冲模制造 综合类', '3021', 36],
  ['紫铜电极 CNC精雕', 'electrode.svg', '材料 铜材 紫铜', '1201', 85],
  ['针阀式热流道系统', 'nozzle.svg', '模具 注模制造 汽车类', '3025', 5600],
  ['钨钢铣刀 55度四刃', 'mill.svg', '模具 注模制造 综合类', '3028', 28.5],
  ['S136淬火精料 六面磨', 'block.svg', '材料 模具钢 塑胶模具钢', '3018', 92],
  ['镜面抛光 A1到A3', 'stone.svg', '模具 注模制造 家电类', '3034', 0],
  ['氮化顶针 全规格', 'pins.svg', '模具 冲模制造 家电类', '3022', 2.4],
  ['三坐标检测 当天出报告', 'gauge.svg', '设计 其他设计 检具设计', '3032', 180],
  ['矩形弹簧 蓝色轻载荷', 'spring.svg', '模具 压模制造 家电类', '1205', 3.8],
  ['二手慢走丝 带刀库', 'wire.svg', '模具 注模制造 综合类', '1209', 86_000],
]
const hour = 3_600_000

const ownerOf = (form: { companyNo: string; craftsmanId: string }) => form.companyNo || form.craftsmanId
const find = (db: Db, id: string) => db.supplies.find(supply => String(supply.id) === id)
const rowOf = (db: Db, { owner, ...supply }: Supply) => ({ ...supply, ...publisherOf(db, owner) })

function unreadOf(db: Db, owner: string) {
  const own = new Set(db.supplies.filter(supply => supply.owner === owner).map(({ id }) => id))
  return db.supplyOrders.filter(({ purchaseId, isRead }) => own.has(purchaseId) && !isRead)
}

/** Supply listings, and the orders that they get. */
export const supplies = {
  needs: [companies],
  seed(db, clock) {
    const now = clock.now()
    db.supplies = rows.map(([materialName, materialImg, path, owner, price], index) => ({
      id: 301 + index,
      owner,
      materialName,
      materialImg,
      price,
      materailQty: index % 4 === 3 ? null : String(50 * (index + 1)),
      remarks: index % 3 === 2 ? '' : `${materialName}，可来图定制。珠三角当天送货，其他地区走物流。`,
      contacts: ['王海', '陈工', '刘小姐'][index % 3]!,
      industryTypeName: mould + path,
      createTime: fmtDate_two(now - index * 31 * hour),
      browseQty: 40 + ((index * 83) % 500),
    }))
    const order = (id: number, purchaseId: number, craftsmanId: string, companyNo: string, age: number) => ({
      id,
      purchaseId,
      craftsmanId,
      companyNo,
      usrName: findPerson(db, craftsmanId)!.usrName,
      iphone: findPerson(db, craftsmanId)!.usrTel,
      email: `buyer${id}@mould.example`,
      createTime: fmtDate_two(now - age * hour),
      isRead: age > 48,
    })
    db.supplyOrders = [
      order(1, 301, '1103', '3002', 5),
      order(2, 301, '1201', '', 20),
      order(3, 301, '1209', '', 90),
      order(4, 302, '1002', '', 130),
    ]
  },

  calls: answering({
    '/userSupplyOrder/querySearch'({ form, db }) {
      const found = db.supplies.filter(
        supply =>
          isBelow(supply.industryTypeName, form.industryNameRest) &&
          isPublishedNear(db, supply.owner, form) &&
          supply.materialName.includes(form.searchText),
      )
      if (form.sidx === 'browse_qty') found.sort((one, other) => other.browseQty - one.browseQty)
      return page(
        found.map(supply => rowOf(db, supply)),
        form,
      )
    },
    '/userSupplyOrder/querySendSearch': ({ form, db }) =>
      page(
        db.supplies
          .filter(({ owner, materialName }) => owner === ownerOf(form) && materialName.includes(form.searchText))
          .map(supply => rowOf(db, supply)),
        form,
      ),
    '/userSupplyOrder/queryUserSupplyOrderById'({ form, db }) {
      const supply = find(db, form.id)
      return supply ? done({ data: rowOf(db, supply) }) : refuse('供应信息不存在')
    },

    '/userPurchaseOrderItem/insert'({ form, db, platform }) {
      const supply = find(db, form.purchaseId)
      const { craftsmanId, companyNo, usrName, iphone, email } = form
      if (!supply || !findPerson(db, craftsmanId) || (companyNo && !findCompany(db, companyNo))) {
        return refuse('下单信息有误')
      }
      if (!usrName || !checkMobile(iphone) || !verifyEmail(email)) return refuse('联系信息有误')
      db.supplyOrders.unshift({
        id: db.supplyOrders.length + 1,
        purchaseId: supply.id,
        craftsmanId,
        companyNo,
        usrName,
        iphone,
        email,
        createTime: fmtDate_two(platform.now()),
        isRead: false,
      })
      sendNotice(platform, supply.owner, 'usrSupply', companyNo || craftsmanId)
      return done()
    },
    '/userPurchaseOrderItem/query': ({ form, db }) =>
      page(
        db.supplyOrders
          .filter(({ purchaseId }) => String(purchaseId) === form.purchaseId)
          .map(order => ({
            ...order,
            usrCompany: findCompany(db, order.companyNo),
            usrCraftsman: findPerson(db, order.craftsmanId),
          })),
        form,
      ),
    '/userPurchaseOrderItem/updateOrderItem'({ form, db }) {
      const unread = db.supplyOrders.filter(order => String(order.purchaseId) === form.id && !order.isRead)
      for (const order of unread) order.isRead = true
      return done({ size: unread.length })
    },
    '/userPurchaseOrderItem/queryOrderItemUnreadNum': ({ form, db }) =>
      hasAccount(db, ownerOf(form)) ? done({ size: unreadOf(db, ownerOf(form)).length }) : refuse('账户不存在'),
  }),
} satisfies Area
