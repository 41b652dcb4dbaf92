/*
 * Builds the one-step form with which a person applies to be listed as an investor. The person's
 * own account is read first, and anyone without a brief or with an identity check that is absent
 * or still running is led elsewhere. Otherwise the stored profile fills the form and the card
 * frame. On submit, the entered values, a newly chosen card and the new cases go out together
 * through the shared investor profile, which also leaves the screen on success.
 */
import { useApp } from '@/core/app'
import { usePresence } from '@/core/presence'
import { readOwnPerson } from '@/services/ownAccount'
import { atMost } from '@/ui/forms/checks'
import { regionRow } from '@/ui/forms/regionRow'
import { useRowForm } from '@/ui/forms/useRowForm'
import cardDrawing from './art/card-front.svg'
import { fixed, typed } from './rows'
import { useInvestorProfile } from './useInvestorProfile'
import { usePapers } from './usePapers'

/** A person asks to be listed as an investor. */
export function useInvestor() {
  const app = useApp()
  const isHere = usePresence()
  const { craftsmanId } = app.me
  const investor = useInvestorProfile({ craftsmanId, organType: 0 }, '你选择的时间不能大于当前时间')
  const { profile, state } = investor

  const card = usePapers([{ field: 'input_image', caption: '上传名片', drawing: cardDrawing, missing: '请选择名片' }])
  const form = useRowForm([
    {
      rows: [
        fixed('姓名', 'usrName'),
        typed('公司全称', 'companyName', [atMost(20, '公司名称在20个字以内')]),
        typed('所在职位', 'position', [atMost(15, '职位名称在15个字以内')]),
        regionRow('所在城市', 'address', '请选择'),
        typed('投资领域', 'speciality', [atMost(50, '投资领域在50个字以内')]),
      ],
    },
  ])

  /** Somebody without a brief or a real name can't apply yet. */
  async function turnAway(remarks: unknown, auditState: unknown) {
    if (!isHere()) return
    // The caller gets here with a brief and a non-null state only when that state is 0, so this
    // means that the identity check is still running.
    const isReviewed = Boolean(remarks) && auditState != null
    const lack = remarks
      ? '你尚未完成实名认证，无法认证投资人，是否立即跳转该页认证？'
      : '你尚未填写个人简介，无法认证投资人，是否立即跳转该页填写？'
    const goOn = await app.ask(isReviewed ? '你提交认证信息正在审核中，审核通过后再进行投资人认证' : lack)
    // Undefined means that neither answer was given, so nothing happens.
    if (goOn === undefined) return
    // While the check runs there is nothing to fill in, so either answer leads back.
    if (!goOn || isReviewed) app.back()
    else if (remarks) await app.replace('pAttestation')
    else await app.open('pInfo', { TrueName: Number(auditState) === 1 ? 1 : 0 }, { replace: true })
  }

  void form.read(async () => {
    const person = await readOwnPerson(app)
    if (!person) return undefined
    const { remarks, auditState, realName } = person
    // The null test is needed beside the comparison because Number(undefined) is NaN, which
    // doesn't equal 0. A state of "0" is caught as well as 0.
    if (!remarks || auditState == null || Number(auditState) === 0) {
      void turnAway(remarks, auditState)
      return {}
    }
    const stored = await investor.read()
    if (stored) card.stored.set('input_image', app._const.img_url_133 + (stored.cardImage ?? ''))
    return {
      usrName: realName ?? '',
      companyName: stored?.companyName ?? '',
      position: stored?.position ?? '',
      address: stored?.address ? { text: stored.address } : undefined,
      speciality: stored?.speciality ?? '',
    }
  })

  async function submit() {
    const entered = form.collect()
    if (!entered) return
    // Asks only in state 10, an approved application, since submitting starts the certification
    // anew. No answer counts as a refusal here.
    const isSure = state.value !== 10 || (await app.ask('你提交认证信息已经审核通过，提交会重新认证，是否提交？'))
    if (!isSure) return
    const { usrName, companyName, position, address, speciality } = entered
    // On a first application there is no profile, so both come out undefined.
    const { id, authenticationState } = profile.value ?? {}
    await investor.submit({
      usrCaseStr: investor.newCases(),
      id,
      authenticationState,
      ...card.chosen(),
      usrName,
      companyName,
      position,
      address,
      speciality,
      organType: 0,
      craftsmanId,
    })
  }

  return {
    title: '投资人认证',
    isWaiting: investor.isWaiting,
    cases: investor.cases,
    members: undefined,
    steps: [
      {
        form,
        papers: card,
        needs: undefined,
        isComplete: () => card.areComplete() && !!form.collect(),
      },
    ],
    submit,
  } as const
}
