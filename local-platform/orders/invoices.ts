/*
 * Takes and keeps the invoice requests of buyers in db.invoices. A request for an existing order
 * passes through insert, which checks that the caller bought it, that it has no request yet and
 * that the shop offers the type. askForInvoice checks nothing itself, so whoever calls it has to
 * run invoiceFault first.
 */
import { answering, done, refuse, type Area, type Db } from '../platform'
import { boughtLines } from '../records/orders/order'
import { shopOf } from '../records/shop/shops'

/** The record sysInvoice: what a buyer asks a shop for. */
export interface Invoice {
  id: number
  orderNo: string
  createDate: number
  /** 1 ordinary, 2 electronic, 3 VAT */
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
/**
 * These are stored only when the title type is "2", so company details sent with a personal
 * request are left out.
 */
const companyFields = ['taxId', 'bankName', 'bankAccount', 'companyAdds', 'companyTelephone'] as const

export const invoiceOf = (db: Db, orderNo: string) => db.invoices.find(invoice => invoice.orderNo === orderNo)

/** Why a request can't be taken, if it can't. */
export function invoiceFault(form: Record<string, string | undefined>, kinds: string) {
  // Kinds is a comma-separated list that is compared entry by entry: with "1,3" a request for "2"
  // is turned down.
  if (!kinds.split(',').includes(form.invoiceType ?? '')) return '店铺不提供该类型的发票'
  if (!form.invoiceTitle || (form.invoiceTitleType === '2' && !form.taxId)) return '发票信息有误'
  return undefined
}

export function askForInvoice(db: Db, createDate: number, orderNo: string, form: Record<string, string | undefined>) {
  const names = form.invoiceTitleType === '2' ? [...fields, ...companyFields] : fields
  // Only the listed names are copied from the form; those it lacks become empty texts.
  const request = Object.fromEntries(names.map(name => [name, form[name] ?? '']))
  // Ids follow from the length of the list, 401, 402 and so on, so they stay unique only as long
  // as no request is removed.
  db.invoices.push({ id: 401 + db.invoices.length, ...request, orderNo, createDate, state: 0 } as Invoice)
}

export const invoices = {
  calls: answering({
    '/sysInvoice/selectSysInvoice'({ form, db, caller }) {
      const isOwn = boughtLines({ db, caller }, form.orderNo).length > 0
      // Null tells the buyer that there is no request yet, while a refusal means the order isn't
      // his.
      return isOwn ? done({ data: invoiceOf(db, form.orderNo) ?? null }) : refuse('订单不存在')
    },
    '/sysInvoice/insert'({ form, db, platform, caller }) {
      const [line] = boughtLines({ db, caller }, form.orderNo)
      if (!line || invoiceOf(db, form.orderNo)) return refuse('该订单无法申请开票')
      const fault = invoiceFault(form, shopOf(db, line.fromUserNo)?.invoiceType ?? '')
      if (fault) return refuse(fault)
      askForInvoice(db, platform.now(), form.orderNo, form)
      return done()
    },
  }),
} satisfies Area
