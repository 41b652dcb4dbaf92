/*
 * Loads one invoice request and sends the shop's answer to it: parcel details, a PDF file or a
 * refusal. The reading fetches the request and, for types other than 2, starts the search for an
 * address beside it. All three answers go through `send`, which masks the screen, reports the
 * outcome in a toast and then either keeps the result in `answered` or loads the request again.
 */
import { ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { useReading } from '@/core/reading'
import { isDone } from '@/core/reply'
import { useUnread } from '@/core/unread'
import { chooseFiles } from '@/helpers/chooseFiles'
import { checkInputFile } from '@/helpers/files'
import { useInputPanel } from '@/ui/forms/useInputPanel'
import type { InvoiceAnswer, ShopsInvoice } from '../calls'

/** An invoice request, and what its shop makes of it; each step is done once. */
export function useInvoiceAnswer(id: string) {
  const app = useApp()
  const { isBusy, attempt } = useBusy()
  const askText = useInputPanel('zarnInput')
  const address = ref<string>()
  const refusal = ref('')
  const answered = shallowRef<Partial<ShopsInvoice>>({})

  async function read() {
    const answer = await app.post('/sysInvoice/selectSysInvoiceDetails', { id })
    return isDone(answer) ? answer.data : undefined
  }

  /** Requests that were made with their order have no address of their own. */
  async function readAddress({ userAddress, userOrderList, orderNo }: ShopsInvoice) {
    // An empty text counts as no address, so the first entry of the order list is tried next, and
    // the server only after that.
    address.value = userAddress || userOrderList?.[0]?.address || undefined
    if (address.value) return
    const { listData } = await app.post('/userOrder/queryDetails', { orderNo })
    address.value = listData?.[0]?.address || undefined
  }

  const { tryRead } = useUnread()
  const {
    value: request,
    isFailed,
    load,
  } = useReading(async () => {
    const found = await read()
    // Not awaited, so the request is shown without waiting for its address.
    if (found && Number(found.invoiceType) !== 2) void tryRead(() => readAddress(found))
    return found
  })

  async function send(answer: InvoiceAnswer, texts = { done: '操作成功', failed: '操作失败' }) {
    const form = 'update_pdf' in answer ? { update_pdf: answer.update_pdf, id, state: answer.state } : { id, ...answer }
    const reply = await app.withMask('', () =>
      app.makeSure({
        name: `invoice ${id} to ${answer.state}`,
        content: form,
        async isSo() {
          const found = await read()
          // Gives the record itself when the server already holds the wanted state. A failed read
          // makes NaN here, which equals no state.
          return Number(found?.state) === answer.state && found
        },
        send: () => app.post('/sysInvoice/updateState', form),
      }),
    )
    app.$toast.show(isDone(reply) ? texts.done : texts.failed)
    // The record found on the server goes before the fields that were sent.
    if (isDone(reply)) answered.value = reply.found ?? answer
    // Another phone of the shop may have been faster.
    else void load()
    return isDone(reply)
  }

  async function sendFile() {
    const [file] = await chooseFiles('application/pdf')
    if (!file) return
    if (!checkInputFile(file, '.pdf')!.isSuffix) return app.$toast.show('你选择的文件不支持，支持.pdf文件')
    await send({ update_pdf: file, state: 5 }, { done: '上传成功', failed: '上传失败' })
  }

  async function refuse() {
    // The last cause is offered again, so a refusal that failed needn't be typed anew.
    const cause = await askText({ title: '拒绝原因', value: refusal.value })
    if (!cause) return
    refusal.value = cause
    await send({ state: 10, cause })
  }

  return {
    request,
    isFailed,
    load,
    address,
    /** What was answered on this visit. */
    answered,
    isBusy,
    sendParcel: (parcel: { sellExpressName: string; sellExpressNumber: string }) => send({ state: 5, ...parcel }),
    sendFile: () => attempt(sendFile),
    refuse: () => attempt(refuse),
  }
}
