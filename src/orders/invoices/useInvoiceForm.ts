/*
 * Describes the rows of the invoice form and turns what is entered into a request. The title type
 * steers both halves: it decides which company rows are visible, and whether `collect` adds their
 * fields. The caller supplies the invoice kinds through a function, fills the form through `form`,
 * and calls `collect` when the user saves.
 */
import { useApp } from '@/core/app'
import type { OptionRow } from '@/core/constants'
import { atMost, must } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'
import { inFours, type InvoiceRequest } from './invoice'

/**
 * The patterns must stay without the `g` flag, since `test` would then remember its position from
 * one call to the next.
 */
const matches = (pattern: RegExp) => (text: string) => pattern.test(text)
/**
 * Compares with the text '2', so a title type filled in as a number would keep the company rows
 * hidden.
 */
const isCompany = ({ invoiceTitleType }: { invoiceTitleType?: unknown }) => invoiceTitleType === '2'

type Kinds = readonly OptionRow[]

/** The form for an invoice; `kinds` gives those that the shop issues. */
export function useInvoiceForm(kinds: () => Kinds | Promise<Kinds>) {
  const app = useApp()

  const form = useRowForm([
    {
      rows: [
        {
          kind: 'choice',
          title: '发票类型',
          field: 'invoiceType',
          required: true,
          prompt: '请选择发票类型',
          choices: kinds,
        },
        {
          kind: 'options',
          title: '抬头类型',
          field: 'invoiceTitleType',
          choices: [
            { value: '1', text: '个人或事业单位' },
            { value: '2', text: '企业' },
          ],
        },
        {
          kind: 'text',
          title: '发票抬头',
          field: 'invoiceTitle',
          required: true,
          prompt: '抬头名称',
          missing: '请输入抬头名称',
          panelTitle: '抬头名称',
          panel: '请输入抬头名称',
          checks: [atMost(50, '抬头名称不超过50个字')],
        },
        {
          kind: 'text',
          title: '税号',
          field: 'taxId',
          required: true,
          prompt: '纳税人识别号',
          missing: '请输入纳税人识别号',
          panelTitle: '纳税人识别号',
          panel: '请输入纳税人识别号',
          visible: isCompany,
          format: inFours,
          checks: [atMost(25, '税号在25个字以内'), must(matches(/^[A-Za-z\d,]{10,25}$/), '税号格式错误')],
        },
        {
          kind: 'text',
          title: '开户银行',
          field: 'bankName',
          prompt: '选填',
          panel: '请输入开户银行',
          visible: isCompany,
          checks: [atMost(25, '开户银行在25个字以内')],
        },
        {
          kind: 'text',
          title: '银行账号',
          field: 'bankAccount',
          prompt: '选填',
          panel: '请输入银行账号',
          keyboard: 'numeric',
          visible: isCompany,
          format: inFours,
          checks: [atMost(20, '银行账号在20个字以内'), must(matches(/^\d{10,20}$/), '银行账号格式错误')],
        },
        {
          kind: 'text',
          title: '企业地址',
          field: 'companyAdds',
          prompt: '选填',
          panel: '请输入企业地址',
          visible: isCompany,
          checks: [atMost(50, '企业地址在50个字以内')],
        },
        {
          kind: 'text',
          title: '企业电话',
          field: 'companyTelephone',
          prompt: '选填',
          panel: '请输入企业电话',
          keyboard: 'tel',
          visible: isCompany,
          checks: [must(matches(/^[\d,-]{5,20}$/), '企业电话格式错误')],
        },
        {
          kind: 'other',
          title: '发票内容',
          field: 'content',
          prompt: '商品明细',
          // Nothing is entered in this row; it only opens an explanation.
          send: () => ({}),
          open: () =>
            app.zarnHintShow({
              title: '发票内容说明',
              content: '<div>发票内容将显示详细商品名称与价格信息</div>',
            }),
        },
      ],
    },
  ])
  // Starts with a person, which keeps the company rows out of sight until '2' is chosen.
  form.fill({ invoiceTitleType: '1' })

  /** A copy of what is entered, or nothing when a check has failed, which the user is told. */
  function collect(): InvoiceRequest | undefined {
    // Has to come first: the assertions below rely on the kind and the title having passed as
    // required.
    if (!form.collect()) return undefined
    const { invoiceType, invoiceTitle, invoiceTitleType, taxId, bankName, bankAccount, companyAdds, companyTelephone } =
      form.values
    // The form holds the whole option that was picked as the kind, while the request carries only
    // its value as text.
    const request = {
      invoiceType: String(invoiceType!.value),
      invoiceTitle: invoiceTitle!,
      invoiceTitleType: String(invoiceTitleType),
    }
    // Company fields may still be filled from an earlier choice of '2'; a person's request leaves
    // them out.
    if (request.invoiceTitleType !== '2') return request
    const company = { taxId, bankName, bankAccount, companyAdds, companyTelephone }
    // Fields left open become empty texts, so a tax number alone still gives all five keys, with
    // '' for the bank, the account, the address and the telephone.
    return { ...request, ...Object.fromEntries(Object.entries(company).map(([field, value]) => [field, value ?? ''])) }
  }

  return { form, collect }
}
