/*
 * Keeps a small form for sending a business plan to one investor, with its open state and a busy
 * flag. start opens it for signed-in users and sends others to the login; deliver collects the
 * entries and posts them through app.doOnce. As the sender can't look up whether a plan arrived, a
 * repeated try is settled by asking the user.
 */
import { ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { isDone, type Reply } from '@/core/reply'
import { checkMobile } from '@/helpers/validators'
import { atMost, must } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'

const wrongNumber = '您输入手机号码格式有误！'

/** Hands an investor a business plan. What is entered stays until he has it. */
export function usePlanDelivery(investor: string) {
  const app = useApp()
  const { isBusy, attempt } = useBusy()
  const isOpen = ref(false)
  const form = useRowForm([
    {
      rows: [
        {
          kind: 'text',
          title: '联系人',
          field: 'contacts',
          required: true,
          prompt: '请输入联系人',
          checks: [atMost(5, '联系人在5个字以内')],
        },
        {
          kind: 'text',
          title: '手机号码',
          field: 'telephone',
          required: true,
          keyboard: 'tel',
          prompt: '请输入手机号码',
          missing: wrongNumber,
          checks: [must(checkMobile, wrongNumber)],
        },
        {
          kind: 'file',
          title: '选择BP',
          field: 'plan',
          upload: 'upd_file_Bp',
          required: true,
          prompt: '点击此处选择BP',
          missing: '请选择BP文件',
          suffixes: '.pdf',
          refusal: '你选择的不是PDF文件',
        },
      ],
    },
  ])

  // The form is closed and cleared only after success or when the user declines to send again; a
  // failure leaves it open with its entries.
  async function deliver() {
    const entered = form.collect()
    if (!entered) return
    const plan = {
      incestId: investor,
      ...app.me.owner('companyNo', 'craftsmanId'),
      upd_file_Bp: entered.upd_file_Bp as File,
      telephone: entered.telephone,
      contacts: entered.contacts,
    }
    const answer = await app.doOnce<Reply | 'left', 'left'>({
      name: `plan for ${investor}`,
      // Only the investor sees what has arrived.
      find: async () => undefined,
      // Agreeing gives undefined, so send goes on to post; declining gives 'left', which send
      // returns without posting.
      ask: async () => ((await app.ask('上次投递未收到回复，对方可能已收到。是否再次投递？')) ? undefined : 'left'),
      send: left => left ?? app.post('/usrInvestItem/insert', plan),
    })
    if (answer !== 'left' && !isDone(answer)) return void app.tell('投递失败，请稍后再试')
    isOpen.value = false
    form.clear()
    // Declining closes the form without a message of success, as nothing was sent this time.
    if (answer !== 'left') void app.tell('投递成功')
  }

  return {
    form,
    isOpen,
    isBusy,
    start() {
      if (app.me.isSignedIn) isOpen.value = true
      else app.linkLogin()
    },
    // Runs through attempt of useBusy, which also supplies isBusy.
    deliver: () => attempt(deliver, { caption: '' }),
  }
}
