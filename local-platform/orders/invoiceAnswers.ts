import { sumOf } from '@/helpers/money'
import { finds } from '../finds'
import { shopOf } from '../mall/shops'
import { answering, done, page, refuse, type Area, type Db } from '../platform'
import { askForInvoice, invoiceOf, type Invoice } from './invoices'
import { buyerOf, isParty, linesOf, type Order } from './order'
import { orders } from './orders'

const isElectronic = ({ invoiceType }: Invoice) => invoiceType === '2'

/** A request as its shop reads it. */
function recordOf(db: Db, invoice: Invoice) {
  const userOrderList = linesOf(db, invoice.orderNo)
  const amt = sumOf(...userOrderList.flatMap(line => [line.amt, line.postage]))
  return { ...invoice, amt, userOrderList, usrShop: shopOf(db, userOrderList[0]!.fromUserNo) }
}

type Answer = Partial<Pick<Invoice, 'cause' | 'sellExpressName' | 'sellExpressNumber' | 'updatePdf'>>

/** Answers a request once; false when it lacks what belongs to the answer. */
function answerInvoice(invoice: Invoice | undefined, state: string, answer: Answer) {
  if (!invoice || invoice.state !== 0) return false
  const { cause, sellExpressName, sellExpressNumber, updatePdf } = answer
  const isIssued = isElectronic(invoice) ? updatePdf : sellExpressName && sellExpressNumber
  if (!(state === '5' ? isIssued : state === '10' && cause)) return false
  Object.assign(invoice, state === '5' ? { state: 5, ...answer } : { state: 10, cause })
  return true
}

const parcelOf = ({ orderNo }: Invoice): Answer => ({ sellExpressName: '顺丰速运', sellExpressNumber: `SF${orderNo}` })

const causes = ['发票抬头与营业执照不符，请核对后联系客服重新申请', '订单已超过开票期限', '该订单已退款，无法开票']

/** Kind and title of a request: the electronic ones come from elsewhere on the platform. */
const wishes = [
  { invoiceType: '1', invoiceTitleType: '1' },
  { invoiceType: '3', invoiceTitleType: '2' },
  { invoiceType: '2', invoiceTitleType: '1' },
  { invoiceType: '1', invoiceTitleType: '2' },
  { invoiceType: '2', invoiceTitleType: '2' },
]

function requestOf(db: Db, line: Order, index: number) {
  const { invoiceType, invoiceTitleType } = wishes[index % wishes.length]!
  const buyer = buyerOf(line)
  const company = db.companies.find(({ companyId }) => companyId === buyer) ?? db.companies[index % 8]!
  const isPersons = invoiceTitleType === '1'
  return {
    ...{ invoiceType, invoiceTitleType, companyNo: line.companyNo, usrNo: line.usrNo },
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
function seedRequests(db: Db) {
  for (const owner of ['2001', '1002']) {
    const received = db.orders.filter(
      line => line.fromUserNo === owner && [20, 55].includes(line.state) && !invoiceOf(db, line.orderNo),
    )
    for (const [index, line] of received.slice(0, 30).entries()) {
      askForInvoice(db, line.receivingDate!, line.orderNo, requestOf(db, line, index))
      const invoice = invoiceOf(db, line.orderNo)!
      const issued = isElectronic(invoice) ? { updatePdf: `${line.orderNo}.pdf` } : parcelOf(invoice)
      if (index >= 25) answerInvoice(invoice, '10', { cause: causes[index % 3] })
      else if (index >= 15) answerInvoice(invoice, '5', issued)
    }
  }
}

export const invoiceAnswers = {
  needs: [orders],
  seed: seedRequests,

  calls: answering({
    '/sysInvoice/query'({ form, db }) {
      const { fromUserNo, invoiceType, state, searchText } = form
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
      const issued = invoice && { ...parcelOf(invoice), updatePdf: 'sheet.pdf' }
      return answerInvoice(invoice, cause ? '10' : '5', cause ? { cause } : issued!) ? done() : refuse('没有发票申请')
    },
  },
} satisfies Area
