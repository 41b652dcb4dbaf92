import type { App } from '@/core/app'
import { isDone, type Reply } from '@/core/reply'
import type { StorageKeys } from '@/core/storage'
import { offerOf, onceIn, type PackageOffer } from './contactOffer'

export interface ContactOffer {
  price: number
  /** The row of the price list. */
  goodsNo?: string
}

interface Held {
  /** The contact was paid for, once and for good. */
  isPaid: boolean
  /** The viewer's package, with the uses left. */
  pack?: { id: string; frequency: number } | null
}

export interface ContactSale {
  order: { sourceName: string; goodsName: string; companyNo?: ''; usrNo?: '' }
  /** Where it stands whose contact is being paid for. */
  paidKey: keyof StorageKeys
  /** What the viewer has by now. */
  readHeld(app: App, id: string): Promise<Held>
  /** Nothing when the price can't be told. */
  readOffer(app: App): Promise<(ContactOffer & Partial<PackageOffer>) | undefined>
  /** Where several contacts are sold together, too. */
  packages?: {
    question: string
    /** Takes one use of a package. */
    spend(app: App, packId: string, id: string): Promise<Reply>
  }
}

const atFixedPrice = (sourceName: 'userProject' | 'investment') => ({
  async readHeld({ me, post }: App, sourceNo: string) {
    const answer = await post('/userOrder/queryToPay', { ...me.owner('companyNo', 'userNo'), sourceName, sourceNo })
    return { isPaid: Boolean(answer.data) }
  },
  readOffer: async ({ settings }: App) => ({ price: settings.contactPrice }),
})

/** The screens with a contact that is sold. */
export const contactSales = {
  chainProjectDetail: {
    order: { sourceName: 'userProject', goodsName: '项目增值服务' },
    paidKey: 'chainProjectDetailPayProjectId',
    ...atFixedPrice('userProject'),
  },
  chainFinanceDetail: {
    // Here the server wants both kinds of buyers, the other one empty.
    order: { sourceName: 'investment', goodsName: '找投资增值服务', companyNo: '', usrNo: '' },
    paidKey: 'chainFinanceDetailPayUId',
    ...atFixedPrice('investment'),
  },
  jobhuntDetail: {
    order: { sourceName: 'usrCvDelivery', goodsName: '求职增值服务' },
    paidKey: 'JobhuntDetailPayJobhuntId',
    async readHeld({ me, post }, entityId) {
      const fields = { ...me.owner('companyNo', 'craftsmanId'), entityId }
      return { isPaid: isDone(await post('/sysVipPackageItem/selectJobWantedDetails', fields)) }
    },
    async readOffer({ post }) {
      const answer = await post('/sysVipPackage/selectSysVipPackage', { entity: 'usrCvDelivery', isPlatform: 'T' })
      const row = isDone(answer) && onceIn(answer.listData)
      return row ? { price: Number(row.price), goodsNo: row.id } : undefined
    },
  },
  chainPurchasOrderDetail: {
    order: { sourceName: 'userPurchaseOrders', goodsName: '采购增值服务' },
    paidKey: 'chainPurchasOrderDetailPayPId',
    async readHeld({ me, post }, entityId) {
      const fields = { entityId, ...me.owner('companyNo', 'craftsmanId') }
      const { size, data } = await post('/sysVipPackageItem/selectSetMealSituation', fields)
      return { isPaid: Number(size) === 1, pack: data }
    },
    async readOffer({ post }) {
      const answer = await post('/sysVipPackage/selectSysVipPackage', { entity: 'userPurchaseOrders', isPlatform: 'T' })
      return isDone(answer) && answer.listData.length ? offerOf(answer.listData) : undefined
    },
    packages: {
      question: '是否购买该采购订单信息,将消耗1次套餐内的余量，是否购买',
      spend: ({ post }, id, entityId) => post('/sysVipPackageItem/insertUserPurchaseOrders', { id, entityId }),
    },
  },
} satisfies Record<string, ContactSale>
