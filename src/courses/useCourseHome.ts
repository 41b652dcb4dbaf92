/*
 * Gathers the sections of the courses' home, the class channels and the paged list of newest
 * lessons into one object for the page. They share one visit store, from which they can begin with
 * what was known before, while their loaders ask the server anew. Refreshing and retrying run over
 * the sections as a group; the channels and the list are handled beside them because they load
 * differently.
 */
import { reactive, ref } from 'vue'
import { useApp } from '@/core/app'
import { useLastVisit } from '@/core/lastVisit'
import { rowsIn, unlessRefused } from '@/core/reply'
import { useDrop } from '@/core/screen'
import { usePagedList } from '@/ui/lists/usePagedList'
import type { LessonRecord } from './calls'
import { published } from './catalogue'
import { lessonList } from './lesson'
import { useChannels } from './useChannels'

/** What the home of the courses shows. Each section keeps what it has until its own new answer comes. */
export function useCourseHome() {
  const app = useApp()

  // The channels use this store too, so the names under which things are read and kept here must
  // differ from one another.
  const visit = useLastVisit('courseSections')
  const pictures = (moduleNo: 'appUsr0082' | 'appUsr0084') =>
    reactive(
      visit.read(
        moduleNo,
        async () => unlessRefused(await app.post('/durazadCommon/queryPicList', { moduleNo })) || [],
      ),
    )
  const popular = (sidx: 'collection_qty' | 'buy_qty') =>
    reactive(
      visit.read(sidx, async () => {
        const answer = await app.post('/zrClassCourse/selectClassPopular', { sidx, userType: 0, ...published })
        return rowsIn(answer, answer.listData)
      }),
    )
  const banner = pictures('appUsr0082')
  const strip = pictures('appUsr0084')
  const popularOnes = popular('collection_qty')
  const selectedOnes = popular('buy_qty')

  // A section without an answer yet stays undefined here instead of turning into an empty list.
  useDrop(id => {
    for (const section of [popularOnes, selectedOnes]) {
      section.value = section.value?.filter(({ courseId }) => courseId !== id)
    }
  })

  const usualCity = '北京'
  const city = ref(usualCity)
  const teachers = reactive(
    visit.read(
      'teachers',
      async () => {
        const form = { usrType: app.me.isCompany ? 1 : 0, cityName: city.value } as const
        const { rows } = await app.post('/zrClassFans/queryMsgForPageTeacher', form)
        // Somebody may have been recommended who doesn't teach any more.
        return rows?.flatMap(({ zrClassCertification: teacher }) => (teacher?.usrCraftsman ? teacher : []))
      },
      () => city.value === usualCity,
    ),
  )
  const sections = { popularOnes, selectedOnes, teachers, banner, strip }
  const all = Object.values(sections)

  const channels = useChannels(visit)
  const list = usePagedList({
    ...lessonList,
    known: visit.recall<LessonRecord[]>('newest'),
    load: ({ page }) =>
      app.post('/zrClassCourse/queryMsgForPageApp', {
        auditState: 1,
        platformAuditState: 1,
        state: 'T',
        sidx: 'publish_date',
        sord: 'desc',
        userType: 0,
        page,
      }),
    // Later pages aren't kept, so the next visit starts from the first page alone.
    answered: ({ rows }, page) => page === 1 && visit.keep('newest', rows),
  })
  // The first reading of the list waits until the visit reports itself shown.
  void visit.isShown.then(list.reload)

  // Even a refresh reads the channels again just when their last reading failed.
  const loadChannels = () => channels.isFailed.value && void channels.load()
  function refresh() {
    all.forEach(({ load }) => void load())
    loadChannels()
    return list.reload()
  }
  /** All that couldn't be read comes with one tap. */
  function loadMissing() {
    all.forEach(({ isFailed, load }) => isFailed && void load())
    loadChannels()
    // A list that already has rows is left as it stands.
    if (!list.rows.length) void list.loadMore()
  }

  function chooseCity(name: string) {
    if (name === city.value) return
    // The city must be set before the renewal, since the teachers' loader reads it when it builds
    // its form.
    city.value = name
    void teachers.renew()
  }

  return { ...sections, channels, list, city, chooseCity, refresh, loadMissing }
}
