/*
 * Holds what a buyer enters for a request, checks it and sends it once. Depending on the kind, the
 * goods, the amount and the request's fields come from refundOfOrder or requestForLine, which
 * offer the same members, so the rest hardly asks which it is. On submitting, makeSure is given
 * the check, the sending and a way to find out whether the request already exists. Only a reply
 * that isDone accepts leads to leaving the screen.
 */
import { computed, ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { isDone, Refusal, type Reply } from '@/core/reply'
import { useUnsent } from '@/core/screen'
import { must } from '@/ui/forms/checks'
import { useInputPanel } from '@/ui/forms/useInputPanel'
import { casesChanged, readCase, type CaseKind } from './salesCase'
import { refundOfOrder, requestForLine, salesRequests } from './salesRequests'

/** A buyer's request, filled in and sent; the refund of an order, or something for one of its lines. */
export function useSalesRequest(kind: CaseKind) {
  const app = useApp()
  const texts = salesRequests[kind]
  const about = kind === 5 ? refundOfOrder(app) : requestForLine(app, kind)
  const causePrompt = `请输入${texts.cause}`

  const cause = ref('')
  /** All that was bought, until the buyer enters less. */
  const quantity = ref(about.bought)
  const pictures = shallowRef<readonly (string | Blob)[]>([])
  // Read by the condition below. It has to be true before submit leaves the screen, or the entries
  // would still count as unsent.
  let isSent = false
  const isEntered = () => cause.value !== '' || quantity.value !== about.bought || pictures.value.length > 0
  useUnsent(() => !isSent && isEntered(), { cause, quantity })

  const askText = useInputPanel('zarnInput')
  async function enterCause() {
    // An answer of null or undefined keeps the former cause, while an empty string replaces it.
    cause.value = (await askText({ title: texts.cause, value: cause.value })) ?? cause.value
  }
  async function enterQuantity() {
    const title = texts.quantity!
    const text = await askText({
      title,
      value: String(quantity.value),
      keyboard: 'numeric',
      checks: [
        must(typed => /^\d+$/.test(typed), '你输入的不是整数'),
        must(typed => Number(typed) <= about.bought, `${title}不能大于已购买数量`),
        must(typed => Number(typed) > 0, `${title}不能是0`),
      ],
    })
    // An empty or missing answer keeps the former quantity. A text that passed the checks is a
    // whole number from 1 to what was bought.
    if (text) quantity.value = Number(text)
  }

  /** Asked before the request is sent; the server's word comes first. */
  async function refusal(): Promise<Reply | undefined> {
    // A cause that merely equals the prompt counts as not entered.
    const isTold = cause.value && cause.value !== causePrompt
    const fault = (await about.hindrance()) || (isTold ? '' : causePrompt)
    return fault ? { code: 0, msg: fault } : undefined
  }

  function send() {
    const name = kind === 5 ? 'myOrderOutImg.png' : 'myOrderOutTwoImg.png'
    const files = pictures.value.map(picture => new File([picture], name, { type: 'image/png' }))
    const request = about.request({ voucher_img: files, cause: cause.value }, quantity.value)
    return app.post('/sysOrderSales/insert', { ...request, chainTypeId: app.settings.chainTypeId })
  }

  async function submit() {
    const name = `request ${kind} for ${JSON.stringify(about.order)}`
    // readCase gives null when there is no such case and undefined when it could not find out. The
    // latter must not pass for a "no", so it is thrown.
    async function isSo() {
      const found = await readCase(app, kind, about.order)
      if (found === undefined) throw new Refusal()
      return found
    }
    const content = { cause: cause.value, quantity: quantity.value, pictures: pictures.value }
    const answer = await app.withMask('', () => app.makeSure({ name, content, check: refusal, isSo, send }))
    // A refused request leaves the screen and its entries as they are, so the buyer can submit
    // again.
    if (!isDone(answer)) return app.$toast.show(answer.msg || '操作失败')
    isSent = true
    casesChanged(app)
    app.$toast.show('操作成功')
    app.backPage()
  }

  return {
    texts,
    goods: about.goods,
    amount: computed(() => about.amountOf(quantity.value)),
    cause,
    causePrompt,
    quantity,
    pictures,
    enterCause,
    enterQuantity,
    submit,
  }
}
