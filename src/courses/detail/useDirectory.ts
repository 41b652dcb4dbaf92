import { computed, proxyRefs, shallowReactive } from 'vue'
import { useApp } from '@/core/app'
import { useToast } from '@/core/presence'
import { isDone } from '@/core/reply'
import type { LessonDetail, SeriesRecord } from '../calls'
import { isSet } from '../lesson'
import { isPaidFor } from './rights'

/** The directory in which the lesson shown stands. It outlasts a change to another lesson in it. */
export function useDirectory() {
  const app = useApp()
  const toast = useToast()
  const state = shallowReactive<{ id?: string; record?: SeriesRecord; isPaid?: boolean; isFailed?: boolean }>({})
  const chapters = computed(() => state.record?.zrClassChapterList ?? [])
  const alone = computed(() => state.record?.zrClassCourseList ?? [])
  const lessons = computed(() => [
    ...alone.value,
    ...chapters.value.flatMap(({ zrClassCourseList }) => zrClassCourseList ?? []),
  ])

  async function read() {
    const { id } = state
    if (!id) return
    state.isFailed = false
    const viewer = app.me.isSignedIn ? app.me.owner('companyNo', 'usrNo') : {}
    const answer = await app
      .post('/zrClassSeries/selectZrClassSeriesClass', { ...viewer, seriesId: id })
      .catch(error => void console.error(error))
    if (id !== state.id) return
    if (answer && isDone(answer)) state.record = answer.data
    else {
      state.isFailed = !state.record
      if (answer) toast('获取目录失败')
    }
  }

  return proxyRefs({
    alone,
    chapters,
    lessons,
    price: computed(() => state.record?.price ?? 0),
    isFailed: computed(() => state.isFailed),
    isKnown: computed(() => state.record !== undefined),
    /** As a whole; undefined while nobody knows. */
    isPaid: computed(() => state.isPaid),
    /** The user may open all of it, for whatever reason. */
    isBought: computed(
      () => state.isPaid || (lessons.value.length > 0 && lessons.value.every(({ buyState }) => buyState === 'T')),
    ),
    read,
    /** Turns to that of a lesson. */
    follow({ seriesId }: LessonDetail) {
      const id = isSet(seriesId) ? seriesId! : ''
      if (id !== state.id) Object.assign(state, { id, record: undefined, isPaid: undefined, isFailed: false })
      return read()
    },
    /** Finds out whether it is paid. */
    async readPaid() {
      if (state.id && !state.isPaid) state.isPaid = await isPaidFor(app, state.id, toast)
      return state.id ? state.isPaid : false
    },
    /** All of it opens at once. */
    open() {
      state.isPaid = true
      return read()
    },
  })
}

export type Directory = ReturnType<typeof useDirectory>
