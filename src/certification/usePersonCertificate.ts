/*
 * Lets a person submit both sides of an identity card with its number and name for the real-name
 * check. Reading the account decides how the form starts: after a refusal the reasons are shown
 * and the earlier number is offered again. It also records whether papers were already in review,
 * which submit needs to judge if a new submission arrived.
 */
import { useApp } from '@/core/app'
import { isDone } from '@/core/reply'
import { checkIdentity } from '@/helpers/validators'
import { readOwnPerson } from '@/services/ownAccount'
import { must } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'
import { identityCard } from './identityCard'
import { fixed, realName, typed } from './rows'
import { usePapers } from './usePapers'
import { useReasons } from './useReasons'

/** A person shows the own identity card. */
export function usePersonCertificate() {
  const app = useApp()
  const tellReasons = useReasons()
  const { craftsmanId } = app.me

  // Nothing is ever put into stored here, so both sides have to be chosen anew on each visit.
  const card = usePapers(identityCard(['upd_file_IDCard_front', 'upd_file_IDCard_verso'], '身份证'))
  const form = useRowForm([
    {
      rows: [
        fixed('证件类型', 'cardKind'),
        typed('证件号码', 'userCardid', [must(checkIdentity, '请输入正确的18位身份证号码')]),
        typed('姓名', 'realName', [realName('姓名在5个字以内')]),
      ],
    },
  ])

  // Null is excluded first because Number(null) is 0 and would pass for a running review.
  const isInReview = (state: unknown) => state != null && Number(state) === 0
  /** Earlier papers are in review: then the state tells nothing of new ones. */
  let wasInReview = false

  void form.read(async () => {
    const record = await readOwnPerson(app)
    if (!record) return undefined
    wasInReview = isInReview(record.auditState)
    const isRefused = Number(record.auditState) === 2
    if (isRefused) tellReasons(record.reason)
    return { cardKind: '居民身份证', userCardid: (isRefused && record.userCardid) || '' }
  }, '获取个人信息失败')

  async function submit() {
    const entered = form.collect()
    if (!entered) return
    const { userCardid, realName } = entered
    const fields = { userCardid, realName, ...card.chosen(), craftsmanId }
    const answer = await app.withMask('', () =>
      app.makeSure({
        name: 'identity of a person',
        content: fields,
        takesCorrections: true,
        async isSo() {
          const { data } = await app.post('/usrCraftsman/queryAuditState', { craftsmanId })
          // A state of 0 proves arrival only if it wasn't 0 before. With earlier papers in review
          // this is false whatever the server says.
          return !wasInReview && isInReview(data?.auditState)
        },
        // This call answers with bare text, so it is turned into a reply with a code, 1 for
        // "success" and 0 for anything else, which isDone can judge below.
        send: async () => ({ code: (await app.post('/y1022/fileBatchUploadPublish', fields)) === 'success' ? 1 : 0 }),
      }),
    )
    if (isDone(answer)) app.backPage()
    else app.$toast.show('提交失败')
  }

  return {
    title: '实名认证',
    steps: [
      {
        form,
        papers: card,
        needs: ['身份证图片要求：', '大陆公民持有的本人有效二代身份证；', '拍摄时确保身份证'],
        isComplete: () => card.areComplete() && !!form.collect(),
      },
    ],
    submit,
  } as const
}
