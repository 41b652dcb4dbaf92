import { shopOf } from '../mall/shops'
import { answering, done, refuse, type Area, type Db } from '../platform'

/** The record sysInvoice: what a buyer asks a shop for. */
interface Invoice {
  id: number
  orderNo: string
  /** 1 ordinary, 3 VAT */
  invoiceType: string
  invoiceTitle: string
  /** 1 a person, 2 a company */
  invoiceTitleType: string
  /** 0 asked for, 5 issued, 10 refused */
  state: 0 | 5 | 10
  cause?: string
  sellExpressName?: string
  sellExpressNumber?: string
  updatePdf?: string
  [field: string]: unknown
}

declare module '../platform' {
  interface Db {
    invoices: Invoice[]
  }
}

const fields = ['invoiceType', 'invoiceTitle', 'invoiceTitleType', 'userAddress', 'companyNo', 'usrNo'] as const
const companyFields = ['taxId', 'bankName', 'bankAccount', 'companyAdds', 'companyTelephone'] as const

export const invoiceOf = (db: Db, orderNo: string) => db.invoices.find(invoice => invoice.orderNo === orderNo)

/** Why a request can't be taken, if it can't. */
export function invoiceFault(form: Record<string, string | undefined>, kinds: string) {
  if (!kinds.split(',').includes(form.invoiceType ?? '')) return '店铺不提供该类型的发票'
  if (!form.invoiceTitle || (form.invoiceTitleType === '2' && !form.taxId)) return '发票信息有误'
  return undefined
}

export function askForInvoice(db: Db, orderNo: string, form: Record<string, string | undefined>) {
  const names = form.invoiceTitleType === '2' ? [...fields, ...companyFields] : fields
  const request = Object.fromEntries(names.map(name => [name, form[name] ?? '']))
  db.invoices.push({ id: 401 + db.invoices.length, ...request, orderNo, state: 0 } as Invoice)
}

export const invoices = {
  seed(db) {
    db.invoices = []
  },

  calls: answering({
    '/sysInvoice/selectSysInvoice': ({ form, db }) => done({ data: invoiceOf(db, form.orderNo) ?? null }),

    '/sysInvoice/insert'({ form, db }) {
      const line = db.orders.find(({ orderNo }) => orderNo === form.orderNo)
      const isOwn = line && (line.companyNo || line.usrNo) === (form.companyNo || form.usrNo)
      if (!isOwn || invoiceOf(db, form.orderNo)) return refuse('该订单无法申请开票')
      const fault = invoiceFault(form, shopOf(db, line.fromUserNo)?.invoiceType ?? '')
      if (fault) return refuse(fault)
      askForInvoice(db, form.orderNo, form)
      return done()
    },
  }),

  pages: {
    /** Answers a request as the shop would: refuses it when there is a cause, else posts a paper invoice. */
    '/local/invoice'({ form, db }) {
      const invoice = invoiceOf(db, form.orderNo!)
      if (!invoice) return refuse('没有发票申请')
      if (form.cause) Object.assign(invoice, { state: 10, cause: form.cause })
      else Object.assign(invoice, { state: 5, sellExpressName: '顺丰速运', sellExpressNumber: `SF${form.orderNo}` })
      return done()
    },
  },
} satisfies Area
