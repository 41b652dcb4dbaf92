/*
 * Builds the form for applying as a salesman and sends it. The account decides between the
 * company's and the person's variant; each returns its form and a `collect` that adds `fields`,
 * the part of the request in which the two differ. `submit` adds what they share and sends it
 * through `makeSure`.
 */
import { fixed, typed } from '@/certification/rows'
import { useApp } from '@/core/app'
import { escapeHtml } from '@/helpers/escapeHtml'
import { checkMobile, verifyEmail } from '@/helpers/validators'
import { atMost, must } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'
import { hasApplied } from './salesman'

const mobile = typed('联系手机', 'phoneNumber', [must(checkMobile, '你输入的手机号码格式有不正确，请重新确认！')], {
  keyboard: 'tel',
})
const advantage = {
  rows: [
    {
      kind: 'lines',
      title: '我的优势',
      field: 'advantage',
      required: true,
      prompt: '请输入内容',
      missing: '请输入我的优势',
      inPlace: true,
    },
  ],
} as const

function useCompanyForm(companyName: string, companyNo: string) {
  const linker = typed('联系人', 'realName', [atMost(8, '联系人名称过长，最多8个字')])
  const form = useRowForm([
    { rows: [{ ...fixed('企业名称', 'companyName'), missing: '请输入企业名称' }, linker, mobile] },
    advantage,
  ])
  form.fill({ companyName })
  // `realName` is the contact typed in here, whereas the person's variant sends the name handed
  // over. The company's name and number come from the arguments, not from the rows.
  function collect() {
    const sent = form.collect()
    return sent && { ...sent, fields: { realName: sent.realName, companyName, companyNo } }
  }
  return { form, collect }
}

function usePersonForm(realName: string, craftsmanNo: string) {
  const email = typed('邮箱号码', 'mailboxNumber', [must(verifyEmail, '你输入的邮箱格式有不正确，请重新确认！')], {
    keyboard: 'email',
  })
  const form = useRowForm(
    [{ rows: [{ ...fixed('真实姓名', 'realName'), missing: '请输入真实姓名' }, mobile, email] }, advantage],
    { checkFirst: ['realName', 'mailboxNumber'] },
  )
  form.fill({ realName })
  function collect() {
    const sent = form.collect()
    // Nothing collected is passed on as it is, which lets `submit` stop.
    return sent && { ...sent, fields: { realName, mailboxNumber: sent.mailboxNumber, craftsmanNo } }
  }
  return { form, collect }
}

/** What somebody tells who wants to become a salesman; his name is the certified one. */
export function useSalesmanForm() {
  const app = useApp()
  const { isCompany, ownNo } = app.me
  const { UserName } = app.handed('pAndSRegistrationEmployees')
  // `ownNo` goes out as `companyNo` or `craftsmanNo`, depending on the variant.
  const { form, collect } = (isCompany ? useCompanyForm : usePersonForm)(UserName, ownNo)

  /** Nothing while something is missing. */
  function submit() {
    const sent = collect()
    if (!sent) return undefined
    // Each line of the advantage is escaped before the lines are joined by break tags; escaping
    // afterwards would turn the breaks into visible text.
    return app.makeSure({
      name: 'application as salesman',
      entry: form,
      content: sent,
      // Matches the `state: 1` sent below, which `salesmanState` reads as 'waits'; an approved
      // application wouldn't count as arrived here.
      isSo: () => hasApplied(app),
      send: () =>
        app.post('/sysMember/insert', {
          ...sent.fields,
          entityName: 'userPurchaseOrders',
          parentTypeId: -1,
          state: 1,
          phoneNumber: sent.phoneNumber,
          advantage: sent.advantage.split(/\r?\n/).map(escapeHtml).join('<br/>'),
        }),
    })
  }

  return { form, submit }
}
