import type { App } from '@/core/app'
import { inList } from '@/helpers/texts'
import type { ShopsInvoice } from '../calls'

/** What an order asks the shop for; the company's fields belong to the title type 2. */
export interface InvoiceRequest {
  invoiceType: string
  invoiceTitle: string
  /** 1 a person or an institution, 2 a company */
  invoiceTitleType: string
  taxId?: string
  bankName?: string
  bankAccount?: string
  companyAdds?: string
  companyTelephone?: string
}

/** The kinds that a shop issues, from its comma list and in its order. */
export const invoiceKinds = ({ _const }: App, list: string | number | null | undefined) =>
  inList(list).flatMap(value => _const.invoiceList.filter(kind => kind.value === value))

export function invoiceLabel({ _const }: App, request: InvoiceRequest | undefined) {
  if (!request) return '本次不开具发票'
  const kind = _const.invoiceList.find(({ value }) => value === request.invoiceType)?.text ?? ''
  return `${kind}-${request.invoiceTitleType === '2' ? '企业' : '个人'}`
}

/** Long numbers read better so. */
export const inFours = (text: string) => text.replace(/(.{4})(?=.)/g, '$1 ')

/** What a request asks for, by the names of its fields; what wasn't given has no row. */
export function invoiceRows({ _const }: App, request: ShopsInvoice): Record<string, string> {
  const { invoiceTitle, taxId, bankName, bankAccount, companyAdds, companyTelephone } = request
  const isPersons = Number(request.invoiceTitleType) === 1
  const rows = {
    发票类型: _const.invoiceList.find(({ value }) => value === String(request.invoiceType))?.text,
    抬头类型: isPersons ? '个人或事业单位' : '企业',
    发票抬头: invoiceTitle,
    ...(!isPersons && {
      税号: taxId && inFours(taxId),
      开户银行: bankName,
      银行账号: bankAccount && inFours(bankAccount),
      企业地址: companyAdds,
      企业电话: companyTelephone,
    }),
  }
  return Object.fromEntries(Object.entries(rows).flatMap(([name, text]) => (text ? [[name, text]] : [])))
}
