import { useApp } from '@/core/app'
import { useOrderPayment } from '@/payments/useOrderPayment'

/** The screens with a paid contact: what they sell, and where they keep whose contact is being paid for. */
const contacts = {
  chainProjectDetail: {
    order: { sourceName: 'userProject', goodsName: '项目增值服务' },
    paidKey: 'chainProjectDetailPayProjectId',
  },
  chainFinanceDetail: {
    order: { sourceName: 'investment', goodsName: '找投资增值服务' },
    paidKey: 'chainFinanceDetailPayUId',
  },
  chainPurchasOrderDetail: {
    order: { sourceName: 'userPurchaseOrders', goodsName: '采购增值服务' },
    paidKey: 'chainPurchasOrderDetailPayPId',
  },
  jobhuntDetail: {
    order: { sourceName: 'usrCvDelivery', goodsName: '求职增值服务' },
    paidKey: 'JobhuntDetailPayJobhuntId',
  },
} as const

export interface ContactOffer {
  price: number
  /** The row of the price list. */
  goodsNo?: string | number
  /** Whose contact it is, 1 a company's; 2 where that makes no difference. */
  isType?: 0 | 1 | 2
}

export interface ContactSubject {
  /** The record whose contact is sold. */
  id: () => string | number
  /** The contact comes with the record, once that is read by somebody who has paid. */
  show(): unknown
}

/** Sells contacts, and shows the one that was paid for when the screen is back. */
export function useContactPayment(screen: keyof typeof contacts, { id, show }: ContactSubject) {
  const { me, storage, post, handed, handOver } = useApp()
  const { order, paidKey } = contacts[screen]
  const { isBusy, pay } = useOrderPayment()

  return {
    isBusy,

    /** A package holds several contacts: none of them is shown after its payment. */
    buy({ price, goodsNo, isType = 2 }: ContactOffer, isPackage = false) {
      storage.set(paidKey, isPackage ? '' : String(id()))
      const fields = {
        ...me.owner('companyNo', 'usrNo'),
        ...order,
        ...(isPackage ? { goodsName: '套餐服务' } : { sourceNo: id() }),
        ...{ txtQty: 1, fromUserNo: 'zarn', goodsNo, isType, price },
      }
      return pay({ tag: screen, price, create: () => post('/userOrder/addUserOrder', fields) })
    },

    /** To be called after each reading of the record. */
    takePaid() {
      const isPaid = handed(screen).Back === '1' && storage.get(paidKey) === String(id())
      handOver(screen, { Back: 0 })
      storage.set(paidKey, '')
      if (isPaid) show()
    },
  }
}
