import type { App } from '@/core/app'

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
export const invoiceKinds = ({ _const }: App, list: string | null | undefined) =>
  (list ?? '').split(',').flatMap(value => _const.invoiceList.filter(kind => kind.value === value))

export function invoiceLabel({ _const }: App, request: InvoiceRequest | undefined) {
  if (!request) return '本次不开具发票'
  const kind = _const.invoiceList.find(({ value }) => value === request.invoiceType)?.text ?? ''
  return `${kind}-${request.invoiceTitleType === '2' ? '企业' : '个人'}`
}
