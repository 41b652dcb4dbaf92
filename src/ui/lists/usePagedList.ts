import { computed, proxyRefs, ref, shallowRef } from 'vue'
import { Refusal, rowsIn } from '@/core/reply'
import { useDrop } from '@/core/screen'
import { useUnread } from '@/core/unread'
import { painted } from '@/helpers/painted'
import type { EmptyDrawing } from '../emptyDrawing'

/** What a list call answers, or the rows that rowsIn() finds there: a refusal is no empty page. */
type Rows = readonly (object | null | undefined)[]
type RowsAnswer = Rows | { rows?: Rows | null }
type RowOf<Answer> = Answer extends readonly (infer Row)[]
  ? NonNullable<Row>
  : Answer extends { rows?: readonly (infer Row)[] | null }
    ? NonNullable<Row>
    : never

/** Empty while idle. "failed": the first page couldn't be read, and nothing else is there to see. */
export type LoadState = '' | 'loading' | 'loading-img' | 'nodata' | 'loaded' | 'failed'

export interface FooterTexts {
  loadingMsg: string
  noDataMsg: string
  loadComplete: string
}

export interface ListLook {
  /** "short": a page that isn't full is the last one; "first": all rows come at once; otherwise only an empty page is. */
  endsOn?: 'empty' | 'short' | 'first'
  /** "loading" shows a text while a page loads, "loading-img" a ring. */
  loadingState?: 'loading' | 'loading-img'
  footer?: Partial<FooterTexts>
  /** Stands in an empty list. */
  drawing?: EmptyDrawing
  /** What stands where rows will come, when these look unlike others of their layout; `posts`: cards with a face, `card`: lines only. */
  frames?: 'covers' | 'faces' | 'comments' | 'posts' | 'card'
  /** How far the list is pulled to load anew, and what a pull says while it still loads. */
  pull?: { offset?: number; msg?: string }
  /** The next page is asked for when no more than this many pixels remain below. */
  loadNum?: number
}

interface PagedListOptions<Form extends object, Answer extends RowsAnswer> extends ListLook {
  /** Read for page 1 and repeated for the later pages. */
  form?: () => Form
  load: (form: Form & { page: number }) => Promise<Answer>
  /** Gets each answer that counts, before its rows are shown. */
  answered?: (answer: Answer, page: number) => void
  /** Stand until page 1 has been read for the first time. */
  known?: readonly RowOf<Answer>[]
  /** The field that tells rows apart, "id" by default. Rows without it all count. */
  key?: string
}

interface Page<Row> {
  id: number
  rows: readonly Row[]
}

export interface PagedList<Row> {
  readonly rows: Row[]
  readonly loadState: LoadState
  /** With the server's word where it refuses the first page. */
  readonly footer: Partial<FooterTexts>
  /** Page 1 is on its way. */
  readonly isRefresh: boolean
  /** Loads page 1 with the form as it is now. */
  reload(): Promise<void>
  /**
   * Does so for a list that is come back to, or of which one row was changed, unless page 1 still holds the same rows:
   * then they stay where they are.
   */
  revisit(): Promise<void>
  /** Loads the next page, unless one is on its way or none is left. */
  loadMore(): Promise<void>
  /** Does so also where none was left: more may have come since. */
  askOn(): Promise<void>
  /** Puts a row that the server has by now before all others. */
  add(row: Row): void
  /** Takes out a row that the server no longer has. */
  remove(row: Row): void
  /** Asks whether the server still has a row. */
  holds(row: Row): Promise<boolean>
  /** Changes fields of a row that is shown. */
  update(row: Row, changes: Partial<Row>): void
  /** Lets go of all but the first pages, which the next look begins with; false when there are no others. */
  shorten(): boolean
  /** Empties the list; it loads nothing until the next reload(). */
  clear(): void

  // What PagedList.vue needs besides
  readonly look: ListLook
  readonly pages: readonly Page<Row>[]
  /** The last page was full and brought new rows. */
  readonly goesOn: boolean
  /** How often page 1 was asked for. */
  readonly reloads: number
  /** Why the last load has failed while rows stood there: nothing in the list itself tells of it. */
  readonly cause: unknown
  keyOf(row: Row): PropertyKey
}

const pageSize = 10
/** Pages that a list keeps when nobody comes back to it. */
const firstPages = 5
/** Of the known rows, no more stand on the first screen: the others follow its first picture. */
const screenful = 4

/** A list that the server gives out in pages of ten. The first reload() starts it. */
export function usePagedList<Answer extends RowsAnswer, Form extends object = object>(
  options: PagedListOptions<Form, Answer>,
): PagedList<RowOf<Answer>> {
  type Row = RowOf<Answer>

  const { known = [] } = options
  const seen: Page<Row> = { id: 0, rows: known.slice(0, screenful) }
  const pages = shallowRef(known.length ? [seen] : [])
  async function showAllKnown() {
    await painted()
    if (pages.value[0] === seen) pages.value = [{ ...seen, rows: known }]
  }
  if (known.length > screenful) void showAllKnown()
  const rows = computed(() => pages.value.flatMap(page => page.rows))
  const loadState = ref<LoadState>('')
  const refusal = ref('')
  const footer = computed(() => ({ ...options.footer, ...(refusal.value && { noDataMsg: refusal.value }) }))
  const isRefresh = ref(false)
  const goesOn = ref(false)
  const reloads = ref(0)
  const cause = shallowRef<unknown>()

  const unread = useUnread()
  let form: Form | undefined
  let newestRequest = 0
  let nextPage = 1
  let replaces = false
  let hasShifted = false

  const { key = 'id' } = options
  const keysOfNameless = new WeakMap<object, symbol>()

  function keyOf(row: Row) {
    const value = (row as Record<string, unknown>)[key]
    if (value != null) return value as PropertyKey
    const own = keysOfNameless.get(row as object) ?? Symbol()
    keysOfNameless.set(row as object, own)
    return own
  }

  async function load() {
    const request = ++newestRequest
    if (hasShifted && !replaces) nextPage = Math.floor(rows.value.length / pageSize) + 1
    hasShifted = false
    goesOn.value = false
    loadState.value = options.loadingState ?? 'loading-img'
    unread.note(loadMore)
    try {
      const answer = await options.load({ ...form!, page: nextPage })
      if (request !== newestRequest) return
      // Rows have moved meanwhile: this page may lack one, or hold one twice.
      if (hasShifted) return await load()
      const answered = rowsOf(answer)
      options.answered?.(answer, nextPage)
      refusal.value = ''
      take(answered)
    } catch (error) {
      if (request !== newestRequest) return
      const word = error instanceof Refusal ? error.word : ''
      if (!word) console.error(error)
      if (rows.value.length) {
        loadState.value = ''
        cause.value = error
      } else {
        refusal.value = word
        loadState.value = word ? 'nodata' : 'failed'
        unread.note(loadMore, error)
      }
    }
    isRefresh.value = false
  }

  const rowsOf = (answer: Answer) => (Array.isArray(answer) ? answer : rowsIn(answer as object)) as Row[]

  /** What a row was about may be gone; it still counts as one of its page. */
  const present = (answered: Row[]) => answered.filter(row => row != null)
  const isLastPage = ({ length }: Row[]) =>
    !length || options.endsOn === 'first' || (options.endsOn === 'short' && length < pageSize)

  function take(answered: Row[]) {
    const kept = replaces ? [] : pages.value
    const held = new Set(kept.flatMap(page => page.rows.map(keyOf)))
    const fresh = present(answered).filter(row => !held.has(keyOf(row)) && held.add(keyOf(row)))
    pages.value = fresh.length ? [...kept, { id: kept.length, rows: fresh }] : kept
    replaces = false
    if (answered.length) nextPage++
    const isLast = isLastPage(answered)
    goesOn.value = (fresh.length > 0 || !present(answered).length) && answered.length >= pageSize && !isLast
    const end = rows.value.length ? 'loaded' : 'nodata'
    loadState.value = isLast ? end : ''
  }

  const readForm = () => options.form?.() ?? ({} as Form)
  const isAsked = (other: Form) => JSON.stringify(other) === JSON.stringify(form)

  async function reload() {
    const asked = readForm()
    // Rows of the same query stay until the new ones come.
    if (form && !isAsked(asked)) pages.value = []
    form = asked
    nextPage = 1
    replaces = true
    hasShifted = false
    isRefresh.value = true
    reloads.value++
    unread.looks.value++
    await load()
  }

  async function revisit() {
    const [first] = pages.value
    if (!first || !isAsked(readForm())) return reload()
    // Page 1 is on its way, but may be older than what the user has changed meanwhile: it will be read once more.
    if (isRefresh.value) return void (hasShifted = true)
    const request = ++newestRequest
    // A page that was on its way is asked for again.
    const isLoading = loadState.value.startsWith('loading')
    const wentOn = goesOn.value || isLoading
    goesOn.value = false
    if (isLoading) loadState.value = ''
    hasShifted = true
    try {
      const answered = present(rowsOf(await options.load({ ...form!, page: 1 })))
      if (request !== newestRequest) return
      // Where rows were taken out, later ones have come up to page 1, maybe some that aren't shown yet.
      const shown = rows.value.slice(0, answered.length)
      const isWhole =
        answered.length >= Math.min(first.rows.length, pageSize) && (wentOn || answered.length === shown.length)
      if (!isWhole || !shown.every((row, at) => keyOf(row) === keyOf(answered[at]!))) return await reload()
      for (const row of answered) exchange(row, [row])
    } catch (error) {
      console.error(error)
    }
    if (request === newestRequest) goesOn.value = wentOn
  }

  async function loadMore() {
    if (form && (!loadState.value || loadState.value === 'failed')) await load()
  }

  async function askOn() {
    if (form && !loadState.value.startsWith('loading')) await load()
  }

  function exchange(row: Row, successors: Row[]) {
    const isMeant = (held: Row) => keyOf(held) === keyOf(row)
    pages.value = pages.value.map(page =>
      page.rows.some(isMeant)
        ? { ...page, rows: page.rows.flatMap(held => (isMeant(held) ? successors : [held])) }
        : page,
    )
  }

  function add(row: Row) {
    const [{ id, rows: others } = { id: 0, rows: [] }, ...later] = pages.value
    pages.value = [{ id, rows: [row, ...others] }, ...later]
    hasShifted = true
    if (loadState.value === 'nodata') loadState.value = 'loaded'
  }

  function remove(row: Row) {
    exchange(row, [])
    hasShifted = true
    if (rows.value.length || loadState.value.startsWith('loading')) return
    if (goesOn.value) void loadMore()
    else loadState.value = 'nodata'
  }

  async function holds(row: Row) {
    for (let page = 1; ; page++) {
      const answered = rowsOf(await options.load({ ...form!, page }))
      if (present(answered).some(other => keyOf(other) === keyOf(row))) return true
      if (isLastPage(answered)) return false
    }
  }

  useDrop(id => {
    const gone = rows.value.find(row => String(keyOf(row)) === id)
    if (gone) remove(gone)
  })

  function shorten() {
    if (isRefresh.value || pages.value.length <= firstPages) return false
    newestRequest++
    pages.value = pages.value.slice(0, firstPages)
    hasShifted = true
    loadState.value = ''
    goesOn.value = true
    return true
  }

  function clear() {
    newestRequest++
    form = undefined
    unread.note(loadMore)
    pages.value = []
    loadState.value = ''
    isRefresh.value = goesOn.value = false
  }

  return proxyRefs({
    rows,
    loadState,
    footer,
    isRefresh,
    reload,
    revisit,
    loadMore,
    askOn,
    add,
    remove,
    holds,
    update: (row: Row, changes: Partial<Row>) => exchange(row, [{ ...row, ...changes }]),
    shorten,
    clear,
    look: options,
    pages,
    goesOn,
    reloads,
    cause,
    keyOf,
  })
}
