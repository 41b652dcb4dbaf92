/*
 * Shows invoice requests to those concerned and settles them. Both the shop's call and the local
 * page end in answerInvoice, which moves a request from state 0 to issued (5) or refused (10).
 * Readers get the request joined with its order lines, total and shop by recordOf, which works
 * these out at each reading and stores nothing.
 */
import { sumOf } from '@/helpers/money'
import { finds } from '../finds'
import { answering, done, page, refuse, type Area, type Db } from '../platform'
import { isParty, linesOf } from '../records/orders/order'
import { shopOf } from '../records/shop/shops'
import { invoiceOf, type Invoice } from './invoices'

export const isElectronic = ({ invoiceType }: Invoice) => invoiceType === '2'

/** A request as its shop reads it. */
function recordOf(db: Db, invoice: Invoice) {
  const userOrderList = linesOf(db, invoice.orderNo)
  // The total covers goods and freight of all lines: 20 with 5 postage and 10 with none make 35.
  const amt = sumOf(...userOrderList.flatMap(line => [line.amt, line.postage]))
  // The shop is taken from the first line, so an invoice needs an order with at least one line.
  return { ...invoice, amt, userOrderList, usrShop: shopOf(db, userOrderList[0]!.fromUserNo) }
}

type Answer = Partial<Pick<Invoice, 'cause' | 'sellExpressName' | 'sellExpressNumber' | 'updatePdf'>>

/** Answers a request once; false when it lacks what belongs to the answer. */
export function answerInvoice(invoice: Invoice | undefined, state: string, answer: Answer) {
  if (!invoice || invoice.state !== 0) return false
  const { cause, sellExpressName, sellExpressNumber, updatePdf } = answer
  // An electronic invoice is issued with its file, the other types with both the name and the
  // number of an express parcel.
  const isIssued = isElectronic(invoice) ? updatePdf : sellExpressName && sellExpressNumber
  // Any state but "5" and "10" ends here as well, as does a refusal without a cause.
  if (!(state === '5' ? isIssued : state === '10' && cause)) return false
  // A refusal stores its cause alone, so parcel or file fields sent along with it are dropped.
  Object.assign(invoice, state === '5' ? { state: 5, ...answer } : { state: 10, cause })
  return true
}

export const invoiceParcel = ({ orderNo }: Invoice): Answer => ({
  sellExpressName: '顺丰速运',
  sellExpressNumber: `SF${orderNo}`,
})

export const invoiceAnswers = {
  calls: answering({
    '/sysInvoice/query'({ form, db }) {
      const { fromUserNo, invoiceType, state, searchText } = form
      // Requests are filtered by their own fields before the costlier join with orders; the shop
      // and the search text need the joined record. An empty invoiceType lets all types through.
      const rows = db.invoices
        .filter(
          invoice => String(invoice.state) === state && (!invoiceType || String(invoice.invoiceType) === invoiceType),
        )
        .map(invoice => recordOf(db, invoice))
        .filter(
          ({ usrShop, orderNo, invoiceTitle, userOrderList }) =>
            usrShop?.shopId === fromUserNo && finds(searchText, orderNo, invoiceTitle, userOrderList[0]!.goodsName),
        )
        .toSorted((one, other) => other.createDate - one.createDate)
      return page(rows, form)
    },
    '/sysInvoice/selectSysInvoiceDetails'({ form, db, caller }) {
      const invoice = db.invoices.find(({ id }) => String(id) === form.id)
      // A request that doesn't exist and one of a stranger's order get the same answer.
      return invoice && linesOf(db, invoice.orderNo).some(line => isParty({ db, caller }, line))
        ? done({ data: recordOf(db, invoice) })
        : refuse('没有发票申请')
    },
    '/sysInvoice/updateState'({ form, db, platform, caller, uploads }) {
      const { id, state, cause, sellExpressName, sellExpressNumber } = form
      const invoice = db.invoices.find(each => String(each.id) === id)
      if (!invoice || !caller.owns(linesOf(db, invoice.orderNo)[0]!.fromUserNo)) return refuse('操作失败')
      const updatePdf = platform.files.save('durazad/invoice/file', uploads('update_pdf'))
      const answer = { cause, sellExpressName, sellExpressNumber, updatePdf }
      return answerInvoice(invoice, state, answer) ? done() : refuse('操作失败')
    },
  }),

  pages: {
    /** Answers a request as the shop would: refuses it when there is a cause. */
    '/local/invoice'({ form, db }) {
      const invoice = invoiceOf(db, form.orderNo!)
      const { cause } = form
      // Parcel and file are both supplied, so the answer is complete for either kind of invoice.
      const issued = invoice && { ...invoiceParcel(invoice), updatePdf: 'sheet.pdf' }
      return answerInvoice(invoice, cause ? '10' : '5', cause ? { cause } : issued!) ? done() : refuse('没有发票申请')
    },
  },
} satisfies Area
