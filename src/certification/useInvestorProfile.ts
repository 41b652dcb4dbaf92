/*
 * Holds what person and company applications share: the stored profile, the list of investment
 * cases and the submission. read has to run first, as it fills both profile and cases; forget then
 * keeps the profile in step with deletions. Callers add newCases to their fields and pass them to
 * submit, which compares the server's record with the profile held here to learn whether the
 * submission arrived.
 */
import { computed, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import type { FormOf } from '@/core/calls'
import { isDone, sure } from '@/core/reply'
import { fmtDay } from '@/helpers/dates'
import { atMost } from '@/ui/forms/checks'
import { useSubRows } from '@/ui/forms/useSubRows'
import type { InvestorProfile } from './calls'
import { pastDay, typed } from './rows'

/**
 * A person comes with craftsmanId and organType 0, a company with companyNo and organType 1.
 */
interface Owner {
  organType: 0 | 1
  craftsmanId?: string
  companyNo?: string
}

/** What the server changes only when it takes a submission. */
const traceOf = (profile?: InvestorProfile) =>
  JSON.stringify(profile, (key, value) => (key === 'usrCompany' || key === 'usrCraftsman' ? undefined : value))

/** The stored profile of an investor, and the investments that it names. */
export function useInvestorProfile(owner: Owner, tooLate: string) {
  const app = useApp()
  /** Nothing as long as nobody has applied. */
  const profile = shallowRef<InvestorProfile>()
  const rounds = app._const.financingCount

  const query = () => app.post('/usrInvestType/queryIncestDetails', owner)

  async function ask() {
    const answer = await query()
    // A failed reply and an empty record both become undefined.
    return (isDone(answer) && answer.data) || undefined
  }

  /** Takes a row out of the stored profile; it may be gone already, when an earlier answer was lost. */
  async function forget(list: 'listCase' | 'listTeam', id: string) {
    const path = list === 'listCase' ? '/usrCase/delete' : '/usrInvestTeam/delete'
    const answer = await app.deleteRecord({
      name: `${list} ${id}`,
      async isThere() {
        const stored = await ask()
        // If the profile can't be had, the row counts as still there, so a failed query is never
        // taken for a finished deletion.
        return !stored || stored[list]?.some(row => row.id === id)
      },
      send: () => app.post(path, { id }),
    })
    if (!isDone(answer)) return false
    const rows = profile.value![list] as { id: string }[]
    // A new object is needed because a shallowRef doesn't notice changes inside its value. The
    // spread keeps the order of the keys, on which the JSON comparison in submit depends.
    profile.value = { ...profile.value!, [list]: rows.filter(row => row.id !== id) }
    return true
  }

  const cases = useSubRows(
    [
      {
        rows: [
          typed('项目名称', 'project', [atMost(20, '项目名称在20个字以内')]),
          {
            kind: 'choice',
            title: '投资轮次',
            field: 'stockNum',
            required: true,
            prompt: '请选择',
            choices: () => rounds,
          },
          typed('投资领域', 'speciality', [atMost(20, '投资领域在20个字以内')]),
          pastDay('投资时间', 'investTime', tooLate),
        ],
      },
    ],
    { name: '案例', forget: id => forget('listCase', id) },
  )

  async function read() {
    profile.value = await ask()
    cases.rows.value = (profile.value?.listCase ?? []).map(({ id, project, stockNum, speciality, investTime }) => {
      // Values of rounds are compared as text, so a stored 3 matches "3". A round that is no
      // longer offered keeps its value with an empty label.
      const round = rounds.find(({ value }) => value === String(stockNum)) ?? { text: '', value: String(stockNum) }
      return { id, values: { project, stockNum: round, speciality, investTime: fmtDay(investTime) } }
    })
    return profile.value
  }

  /** JSON of the cases that aren't stored yet; nothing without any case. */
  function newCases() {
    // Differs from having stored cases only, which gives "[]".
    if (!cases.rows.value.length) return undefined
    const added = cases.rows.value.filter(({ id }) => id === undefined)
    return JSON.stringify(
      added.map(({ values: { project, stockNum, speciality, investTime } }) => ({
        project,
        stockNum: stockNum!.value,
        stockText: stockNum!.text,
        speciality,
        investTime,
        fId: 0,
        craftsmanId: owner.craftsmanId ?? '',
        companyNo: owner.companyNo ?? '',
      })),
    )
  }

  async function submit(fields: FormOf<'/usrInvestType/insert'>) {
    // Taken before sending, as the state to compare with. On a first application it is undefined,
    // so any record found afterwards counts as a change.
    const before = traceOf(profile.value)
    const answer = await app.withMask('', () =>
      app.makeSure({
        name: 'investor profile',
        content: fields,
        async isSo() {
          const { data } = sure(await query())
          return !!data && traceOf(data) !== before
        },
        send: () => app.post('/usrInvestType/insert', fields),
      }),
    )
    if (isDone(answer)) app.back()
    else app.$toast.show('提交失败')
  }

  // Undefined without a profile. A state that is no number becomes NaN, which matches neither 5
  // nor 10.
  const state = computed(() => profile.value && Number(profile.value.authenticationState))

  return { profile, state, isWaiting: computed(() => state.value === 5), cases, read, forget, newCases, submit }
}
