/*
 * Lets a signed-in user apply to invest in an R&D demand or to help develop it. start picks the
 * way and opens the form; apply posts the contact details, then updates the shown demand and asks
 * for a notice to its owner. The chosen way is kept in state between the two, so start has to come
 * before apply.
 */
import { computed, ref, type Ref } from 'vue'
import { useApp } from '@/core/app'
import { recordIn } from '@/core/record'
import { isDone } from '@/core/reply'
import { checkMobile, verifyEmail } from '@/helpers/validators'
import { partyOf } from '@/services/party'
import { atMost, must } from '@/ui/forms/checks'
import type { InnovationDetail } from './calls'
import { viewerOf } from './viewer'

const smsNotice = 2
const wrongNumber = '您输入手机号格式有误！'

/** The ways to take part in an R&D demand, by the value that an application names. */
const ways = [
  { title: '投资入股', own: 'invest', count: 'investNum', again: '你已参加过投资，无需再次操作' },
  { title: '参与研发', own: 'development', count: 'developmentNum', again: '你已参与研发，无需再次操作' },
] as const

/**
 * The same message serves a missing and a malformed mobile number.
 */
export const applicationFields = [
  { name: 'investor', label: '联系人', checks: [atMost(10, '联系人在10个字以内')] },
  {
    name: 'inIphone',
    label: '手机号',
    keyboard: 'tel',
    missing: wrongNumber,
    checks: [must(checkMobile, wrongNumber)],
  },
  {
    name: 'email',
    label: '邮箱号',
    keyboard: 'email',
    missing: false,
    checks: [must(verifyEmail, '您输入邮箱号格式有误！')],
  },
] as const

/** Offers money for an R&D demand, or to do the work; each once. */
export function useApplying(id: string, demand: Ref<InnovationDetail | undefined>) {
  const app = useApp()
  const { me, post } = app
  const { UId } = app.handed('chainInnovateDetail')
  const state = ref<0 | 1>(0)
  const isOpen = ref(false)

  function start(chosen: 0 | 1) {
    if (!me.isSignedIn) return app.linkLogin()
    const { own, again } = ways[chosen]
    // The demand must be loaded by now; a nonzero flag means that this way is already taken.
    if (Number(demand.value![own])) return void app.tell(again)
    state.value = chosen
    isOpen.value = true
  }

  /** Answers true once the application is stored. */
  async function apply(contact: { investor: string; inIphone: string; email: string }) {
    const { own, count } = ways[state.value]
    const form = {
      id,
      inIphone: contact.inIphone,
      investor: contact.investor,
      email: contact.email,
      state: state.value,
      ...me.owner('companyNo', 'craftsmanId'),
      investorClassify: me.isCompany ? (2 as const) : (1 as const),
    }
    const answer = await app.withMask('', () =>
      app.makeSure({
        name: `application ${id} ${own}`,
        content: form,
        // Asks the server afresh, as the flag in the shown demand may be older than a try whose
        // answer was lost.
        isSo: async () => Number(recordIn(await post('/usrInnovate/queryUsrInnovate', { id, ...viewerOf(app) }))[own]),
        send: () => post('/userProjectItem/insert', form),
      }),
    )
    if (!isDone(answer)) return void app.tell('申请失败！')
    void app.tell('申请成功！')
    const known = demand.value!
    // Setting the flag makes start turn down a second application without reloading. Number keeps
    // the count an addition even if it is text: "4" becomes 5, not "41".
    demand.value = { ...known, [own]: 1, [count]: Number(known[count]) + 1 }
    const { kind: userType, no } = partyOf(app, known)
    // UId, handed to the page, stands in when the demand yields no number for its party.
    app.getPhone({ type: smsNotice, userType, userNo: no || UId })
    return true
  }

  return { isOpen, title: computed(() => ways[state.value].title), start, apply }
}
