/*
 * Requests invoices for up to thirty received orders of each of two sellers and answers half of
 * them. The first fifteen stay open, the next ten are issued and the last five are refused with a
 * cause. Requests and answers go through the same functions that the order code exports, so
 * `requestOf` only has to make up what a buyer would enter.
 */
import { answerInvoice, invoiceParcel, isElectronic } from '../../orders/invoiceAnswers'
import { askForInvoice, invoiceOf } from '../../orders/invoices'
import type { Db, Seed } from '../../platform'
import { buyerOf, type Order } from '../../records/orders/order'
import { orders } from './orders'

const causes = ['发票抬头与营业执照不符，请核对后联系客服重新申请', '订单已超过开票期限', '该订单已退款，无法开票']

/** Kind and title of a request: the electronic ones come from elsewhere on the platform. */
const wishes = [
  { invoiceType: '1', invoiceTitleType: '1' },
  { invoiceType: '3', invoiceTitleType: '2' },
  { invoiceType: '2', invoiceTitleType: '1' },
  { invoiceType: '1', invoiceTitleType: '2' },
  { invoiceType: '2', invoiceTitleType: '2' },
]

/**
 * The index picks the kind and title in turn, so request 7 takes the third of the five wishes.
 */
function requestOf(db: Db, line: Order, index: number) {
  const { invoiceType, invoiceTitleType } = wishes[index % wishes.length]!
  const buyer = buyerOf(line)
  // A buyer who is no company borrows one of the first eight, so at least eight must exist.
  const company = db.companies.find(({ companyId }) => companyId === buyer) ?? db.companies[index % 8]!
  const isPersons = invoiceTitleType === '1'
  return {
    invoiceType,
    invoiceTitleType,
    companyNo: line.companyNo,
    usrNo: line.usrNo,
    invoiceTitle: isPersons ? line.address.split(',')[0]! : company.companyNameCn,
    // Requests made with their order have none.
    userAddress: invoiceType !== '2' && index % 4 ? line.address : '',
    ...(!isPersons && {
      taxId: `91441900MA4U${String(7301 + index * 37)}2B`,
      bankName: index % 3 ? '中国工商银行东莞长安支行' : '',
      bankAccount: index % 3 ? `201002200920${String(4012345 + index)}` : '',
      companyAdds: '广东省东莞市长安镇振安中路320号精密模具产业园A栋5楼',
      companyTelephone: index % 2 ? '0769-85310086' : '',
    }),
  }
}

/** Requests of each kind and in each state for the merchants of the demonstration; most still wait. */
export const invoiceAnswers = {
  needs: [orders],
  seed(db) {
    for (const owner of ['2001', '1002']) {
      // Orders that already have an invoice are left out, so none is asked for twice.
      const received = db.orders.filter(
        line => line.fromUserNo === owner && [20, 55].includes(line.state) && !invoiceOf(db, line.orderNo),
      )
      // An order of several lines counts once: the map keeps its last line, in the place of its
      // first.
      const lineOfEach = new Map(received.map(line => [line.orderNo, line]))
      for (const [index, line] of [...lineOfEach.values()].slice(0, 30).entries()) {
        askForInvoice(db, line.receivingDate!, line.orderNo, requestOf(db, line, index))
        const invoice = invoiceOf(db, line.orderNo)!
        const issued = isElectronic(invoice) ? { updatePdf: `${line.orderNo}.pdf` } : invoiceParcel(invoice)
        // The higher bound is tested first; the other way round, 25 to 29 would be issued as well.
        if (index >= 25) answerInvoice(invoice, '10', { cause: causes[index % 3] })
        else if (index >= 15) answerInvoice(invoice, '5', issued)
      }
    }
  },
} satisfies Seed
