/*
 * Builds one form from rows of mixed kinds and then uses its values, so that the compiler has to
 * work out each field's type from the descriptions.
 */
import { useRowForm } from './useRowForm'
import { atMost, must } from './checks'
import { checkMobile } from '@/helpers/validators'
const form = useRowForm([
  { title: '基本信息', rows: [
    { kind: 'text', title: '联系人', field: 'contactPerson', required: true, panel: '请输入联系人姓名', checks: [atMost(10, '联系人姓名过长,最多10个字')] },
    { kind: 'text', title: '联系电话', field: 'contactNumber', required: true, checks: [must(checkMobile, '电话格式不对，请重新输入！')] },
    { kind: 'choice', title: '收货地址', field: 'receiptCode', required: true, choices: () => [], send: city => ({ receiptCode: city?.text }) },
    { kind: 'date', title: '截止日期', field: 'endDate', required: true, checks: [date => date.length > 3 && '截止日期要大于当前时间'] },
    { kind: 'switch', title: '进入到产业链', field: 'isChain', visible: values => values.contactPerson === 'a', send: on => ({ isChain: on ? 'T' : 'F' }) },
    { kind: 'pictures', title: '图片', field: 'purchaseImage', upload: 'upd', folder: '', max: 6, full: '', format: {} },
  ] },
])
form.values.contactPerson = 'x'
form.values.isChain = true
// What fill() puts in is remembered as filled, so isUnsaved() doesn't count these two fields,
// unlike the two values that are assigned directly above.
form.fill({ receiptCode: { text: 'a' }, purchaseImage: ['a.png'] })
export const a: string | undefined = form.values.endDate
// @ts-expect-error unknown
form.values.nothing = 1
