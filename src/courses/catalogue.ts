import type { App } from '@/core/app'
import type { SortChoice } from '@/mall/SortBar.vue'
import type { LessonQuery, PlatformView } from './calls'
import type { Theme } from './keys'

/** How a list of the platform is sorted: overall, by date, by views. The columns follow from what is shown. */
export type Sorting = 1 | 2 | 3
export const sortings = ['综合排序', '最近更新', '播放最多'].map((text, at): SortChoice => ({
  text,
  sidx: String(at + 1),
  sord: 'DESC',
}))

/** What finds only lessons that everybody may see. */
export const published = { isChain: 'T', auditState: 1, platformAuditState: 1 } as const

type Column = NonNullable<LessonQuery['sidxTwo']>
const date = 'a.publish_date'
const sales = 'a.buy_qty'
const favourites = 'a.collection_qty'
const price = 'a.price'

/** By theme: its own column, and that of each sorting. */
const themeColumns: Record<Theme, [own: Column, ...sortings: [Column, Column, Column]]> = {
  1: [favourites, price, date, sales],
  2: [sales, price, date, favourites],
  3: [date, price, sales, favourites],
  4: [sales, date, price, favourites],
  5: [sales, date, price, favourites],
}

const sortFields = {
  1: {},
  2: { sidx: date, sord: 'desc' },
  3: { sidx: sales, sord: 'desc' },
} as const

/** What a list was opened for. */
export type Selection = { title: string; userType: PlatformView } & (
  { lowerId: string } | { word: string } | { theme: Theme; classId?: string }
)

export function queryOf(selection: Selection, sorting: Sorting): LessonQuery {
  const query = { state: 'T', ...published, userType: selection.userType } as const
  if ('lowerId' in selection) return { adLowerTypeId: selection.lowerId, ...query, ...sortFields[sorting] }
  if ('word' in selection) return { ...query, searchText: selection.word, ...sortFields[sorting] }
  const { theme, classId } = selection
  const columns = themeColumns[theme]
  return {
    sidxTwo: columns[sorting],
    ...(classId && { adClassTypeId: classId }),
    ...(theme === 5 && { isPrice: 'T' }),
    sidxFirst: columns[0],
    sord: 'desc,',
    sordFirst: 'desc',
    ...query,
  }
}

export const viewOf = (text: string): PlatformView => (text === '1' ? 1 : 0)

/** What the opener of each list has left for it. */
export const selections = {
  class(app: App): Selection {
    const { CId, CList, IsVersion } = app.handed('platformClassCourseList')
    return { title: CList, lowerId: CId, userType: viewOf(IsVersion) }
  },
  word(app: App): Selection {
    const { SearchText, IsVersion } = app.handed('platformSearchCourseList')
    return { title: SearchText, word: SearchText, userType: viewOf(IsVersion) }
  },
  theme(app: App): Selection {
    const { PageType, TypeName, TypeId, IsVersion } = app.handed('platformOtherCourseList')
    const theme = (Number(PageType) || 3) as Theme
    return { title: TypeName, theme, ...(theme > 3 && { classId: TypeId }), userType: viewOf(IsVersion) }
  },
}
