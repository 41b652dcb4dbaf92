import { shallowReactive } from 'vue'
import type { App } from '@/core/app'
import { isDone } from '@/core/reply'
import { createFormer } from '@/helpers/former'
import { markWays, numberless, type MarkKind, type MarkSubjects, type MarkWay } from './marks'

/** What a record's own answer tells of a mark. */
interface Told {
  /** The number of the user's own mark, or whether there is one. */
  mark?: string | number | boolean | null
  /** How many users have left one. */
  count?: number | string
}

/** One user's like of one record, or his favourite: the same object wherever the record is shown. */
export interface Mark {
  /** Undefined while unknown. */
  readonly isOn: boolean | undefined
  /** Taken back just now: the server's lists may still hold it. */
  readonly isGivenUp: boolean
  /** Of all users, once a record's answer has told it. */
  readonly count: number | undefined
  /** Takes over what an answer tells, so that nobody needs to ask. */
  know(told: Told): void
  /** Takes over that it was taken back in a list. */
  giveUp(): void
  /** Asks the server. */
  read(): Promise<void>
  /** Leaves the mark or takes it back. `owner`: the account that published the record. */
  toggle(owner?: string): Promise<void>
  /** What a tap on its button does: a double tap is one. */
  tap(event: MouseEvent, owner?: string): unknown
}

interface MarkServices {
  markOf<Kind extends MarkKind>(kind: Kind, subject: MarkSubjects[Kind], id: string): Mark
}

declare module '@/core/app' {
  interface App extends MarkServices {}
}

function numberOf(data: unknown): string {
  if (data instanceof Object) {
    const { recordId, id } = data as { recordId?: unknown; id?: unknown }
    return String(recordId ?? id ?? numberless)
  }
  return data ? String(data === true ? numberless : data) : ''
}

function createMark<Subject extends PropertyKey>(app: App, way: MarkWay<Subject>, subject: Subject, id: string): Mark {
  /** `no` is the mark's number, empty without one; `wanted` stands while a tap is on its way. */
  const state = shallowReactive<{ no?: string; count?: number; wanted?: boolean }>({})
  const { done, failed } = way.own?.[subject] ?? way
  let isInDoubt = false
  let changes = 0
  const formerMarks = createFormer<boolean>()
  const formerCounts = createFormer<number>()

  /** Takes over what a tap has changed. */
  function take(no: string) {
    if (state.no !== undefined && Boolean(no) !== Boolean(state.no)) {
      formerMarks.add(Boolean(state.no))
      if (state.count !== undefined) {
        formerCounts.add(state.count)
        state.count = Math.max(0, state.count + (no ? 1 : -1))
      }
    }
    state.no = no
    isInDoubt = false
  }

  /** Nothing when the server refuses to tell. */
  async function ask() {
    const answer = await way.read(app, subject, id)
    const { data } = answer
    return isDone(answer) ? numberOf(data) : undefined
  }

  /** Gives the server's refusal; undefined once the mark is as wanted. */
  async function change(wanted: boolean, owner?: string) {
    // Where nobody tells, the button works all the same.
    if (state.no === undefined || isInDoubt) take((await ask()) ?? state.no ?? '')
    if (Boolean(state.no) === wanted) return undefined
    // Its answer may get lost, or refuse what was changed on another phone: then the next tap asks first.
    isInDoubt = true
    try {
      const answer = await way.change(app, subject, id, state.no!, owner)
      const { data = numberless } = answer
      if (!isDone(answer)) return answer
      take(wanted ? numberOf(data) : '')
    } catch (error) {
      const no = await ask()
      if (no === undefined || Boolean(no) !== wanted) throw error
      take(no)
    }
  }

  const mark: Mark = {
    get isOn() {
      return state.wanted ?? (state.no === undefined ? undefined : Boolean(state.no))
    },
    get isGivenUp() {
      return mark.isOn === false && (state.wanted !== undefined || formerMarks.has(true))
    },
    get count() {
      const { no, count, wanted } = state
      if (count === undefined || no === undefined || wanted === undefined || wanted === Boolean(no)) return count
      return Math.max(0, count + (wanted ? 1 : -1))
    },
    know({ mark, count }) {
      // An answer from before a tap knows nothing of it.
      if (state.wanted !== undefined) return
      if (mark !== undefined && !formerMarks.has(Boolean(numberOf(mark)))) state.no = numberOf(mark)
      if (count !== undefined && !formerCounts.has(Number(count))) state.count = Number(count)
    },
    giveUp() {
      changes++
      take('')
    },
    async read() {
      const before = changes
      const no = await ask().catch(console.error)
      if (no !== undefined && before === changes) state.no = no
    },
    async toggle(owner) {
      if (!app.me.isSignedIn) return app.linkLogin()
      if (state.wanted !== undefined) {
        const notice = way.hasty?.(subject)
        return notice ? app.$toast.show(notice) : undefined
      }
      const refusal = way.refusal?.(app, subject, id, owner)
      if (refusal) return app.$toast.show(refusal)
      const wanted = !state.no
      state.wanted = wanted
      changes++
      try {
        const refused = await change(wanted, owner)
        const at = wanted ? 0 : 1
        const says = refused ? failed?.[at] || refused.msg || '操作失败' : done[at]
        if (says && (refused || !way.isQuiet?.(subject))) app.$toast.show(says)
      } catch (error) {
        app.sayLost(error)
      } finally {
        state.wanted = undefined
      }
    },
    tap: ({ detail: taps }, owner) => taps < 2 && mark.toggle(owner),
  }
  return mark
}

export function createMarks(app: App): MarkServices {
  const marks = new Map<string, Mark>()
  return {
    markOf(kind, subject, id) {
      const key = JSON.stringify([app.me.ownNo, kind, subject, id])
      const known = marks.get(key) ?? createMark(app, markWays[kind], subject, id)
      marks.set(key, known)
      return known
    },
  }
}
