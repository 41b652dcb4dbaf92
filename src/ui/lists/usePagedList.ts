import { computed, proxyRefs, ref, shallowRef } from 'vue'
import { Refusal, rowsIn } from '@/core/reply'
import { useDrop } from '@/core/screen'
import { useUnread } from '@/core/unread'
import { createKeys } from '@/helpers/createKeys'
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

/** One page that is asked for. */
interface Reading<Form> {
  form: Form
  page: number
  /** What becomes of its rows: they take the place of all others, are added to them, or only held against them. */
  aim: 'replace' | 'add' | 'compare'
}

interface Status<Form> {
  /** On its way: the answer to any other one doesn't count. */
  reading?: Reading<Form>
  /** Still to come: "more" is loaded by itself, "unsure" and "failed" once the user scrolls or asks for it. */
  rest: 'more' | 'unsure' | 'none' | 'failed'
  /** Of a server that refuses page 1 where no rows stand. */
  word?: string
  cause?: unknown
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
  /** Looks at page 1 on the way back, or after a change to a row: while none of its rows is gone, all stay. */
  revisit(): Promise<void>
  /** One or the other, by whether the form is still the same. */
  open(): Promise<void>
  /** Loads the next page, unless one is on its way or none is left. */
  loadMore(): Promise<void>
  /** Does so also where none was left: more may have come since. */
  askOn(): Promise<void>
  /** Puts a row that the server has by now before all others. */
  add(row: Row): void
  /** Takes out a row that the server no longer has. */
  remove(row: Row): void
  /** Asks the server what it has of a row by now, if it still has it. */
  find(row: Row): Promise<Row | undefined>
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
  function showAllKnown() {
    if (pages.value[0] === seen) pages.value = [{ ...seen, rows: known }]
  }
  if (known.length > screenful) void painted().then(showAllKnown)
  const rows = computed(() => pages.value.flatMap(page => page.rows))
  const reloads = ref(0)
  const unread = useUnread()
  /** What load() asks for, and once more where it has changed until the answer comes. Begins with the first reload(). */
  let wanted: Reading<Form> | undefined
  const status = shallowRef<Status<Form>>({ rest: 'unsure' })
  const isRefresh = computed(() => status.value.reading?.aim === 'replace')
  const isLoading = computed(() => isRefresh.value || status.value.reading?.aim === 'add')
  const loadState = computed((): LoadState => {
    if (isLoading.value) return options.loadingState ?? 'loading-img'
    if (status.value.rest === 'none') return rows.value.length ? 'loaded' : 'nodata'
    return status.value.rest === 'failed' ? 'failed' : ''
  })
  const footer = computed(() => ({ ...options.footer, ...(status.value.word && { noDataMsg: status.value.word }) }))

  const ownKeyOf = createKeys()
  const keyOf = (row: Row) =>
    ((row as Record<string, unknown>)[options.key ?? 'id'] ?? ownKeyOf(row as object)) as PropertyKey

  async function load() {
    const own = wanted!
    status.value = { ...status.value, reading: own }
    unread.note(loadMore)
    try {
      const answer = await options.load({ ...own.form, page: own.page })
      if (status.value.reading !== own) return
      if (wanted !== own) return await load()
      const answered = rowsOf(answer)
      options.answered?.(answer, own.page)
      take(answered, own)
    } catch (error) {
      if (status.value.reading !== own) return
      const word = error instanceof Refusal ? error.word : ''
      if (!word) console.error(error)
      if (rows.value.length) return void (status.value = { rest: 'unsure', cause: error })
      status.value = { rest: word ? 'none' : 'failed', word }
      unread.note(loadMore, error)
    }
  }

  /** Rows have moved: the wanted page could lack one. The answer that is on its way could, too: it is asked for again. */
  function recount() {
    const page = wanted?.aim === 'add' ? Math.floor(rows.value.length / pageSize) + 1 : 1
    wanted = wanted && { ...wanted, page }
  }

  const rowsOf = (answer: Answer) => (Array.isArray(answer) ? answer : rowsIn(answer as object)) as Row[]

  /** What a row was about may be gone; it still counts as one of its page. */
  const present = (answered: Row[]) => answered.filter(row => row != null)
  const isLastPage = (answered: Row[]) =>
    options.endsOn === 'first' ||
    (answered.length < pageSize && (options.endsOn === 'short' || !present(answered).length))

  function take(answered: Row[], { form, page, aim }: Reading<Form>) {
    const kept = aim === 'replace' ? [] : pages.value
    const held = new Set(kept.flatMap(page => page.rows.map(keyOf)))
    const fresh = present(answered).filter(row => !held.has(keyOf(row)) && held.add(keyOf(row)))
    pages.value = fresh.length ? [...kept, { id: kept.length, rows: fresh }] : kept
    wanted = { form, page: answered.length ? page + 1 : page, aim: 'add' }
    const hasMore = answered.length >= pageSize && (fresh.length > 0 || !present(answered).length)
    const rest = hasMore ? 'more' : 'unsure'
    status.value = { rest: isLastPage(answered) ? 'none' : rest }
  }

  const readForm = () => options.form?.() ?? ({} as Form)
  const isAsked = (form = readForm()) => JSON.stringify(form) === JSON.stringify(wanted?.form)
  const reload = () => ask(readForm())

  async function ask(form: Form) {
    const before = isAsked(form) ? wanted : undefined
    // Rows of the same query stay until the new ones come.
    if (wanted && !before) pages.value = []
    wanted = { form, page: 1, aim: 'replace' }
    reloads.value++
    unread.looks.value++
    await load()
    // When these get lost, the list goes on behind those that stand.
    if (before?.aim !== 'add' || status.value.reading || !status.value.cause) return
    wanted = before
    recount()
  }

  const heldOf = (row: Row) => rows.value.find(held => keyOf(held) === keyOf(row))
  const isHeld = (row: Row) => heldOf(row) !== undefined

  /** Whether page 1 still begins with the rows that stand here, whatever has come between them. */
  function isStanding(page: Row[], hasMore: boolean) {
    const first = pages.value.find(shown => shown.rows.length)!.rows
    const answered = present(page)
    const known = answered.filter(isHeld)
    const isAll = known.length === rows.value.length
    const isInOrder = known.length > 0 && known.every((row, at) => keyOf(row) === keyOf(rows.value[at]!))
    // New rows push others off page 1 only when it is full.
    const left = page.length < pageSize ? known : answered
    const isWhole = isLastPage(page) ? isAll : left.length >= Math.min(first.length, pageSize)
    // Where rows were taken out, later ones have come up to page 1, maybe some that aren't shown yet.
    return isInOrder && isWhole && (known.at(-1) === answered.at(-1) || (isAll && hasMore))
  }

  /** New rows come in with the known one behind them. */
  function takeIn(answered: Row[]) {
    const come: Row[] = []
    for (const row of answered) {
      come.push(row)
      if (isHeld(row)) exchange(row, come.splice(0))
    }
  }

  async function revisit() {
    if (!rows.value.length || !wanted) return reload()
    recount()
    // Page 1 is on its way, but its answer may be older than what the user has changed.
    if (isRefresh.value) return
    // Another page that was on its way still has to come.
    const rest = isLoading.value ? 'more' : status.value.rest
    const before = wanted
    const own: Reading<Form> = { ...wanted, page: 1, aim: 'compare' }
    status.value = { ...status.value, reading: own, rest }
    try {
      const answer = await options.load({ ...own.form, page: 1 })
      if (status.value.reading !== own) return
      // The answer may still name a row that was taken out meanwhile.
      if (wanted !== before) return await revisit()
      const page = rowsOf(answer)
      if (!isStanding(page, rest === 'more')) return await ask(own.form)
      options.answered?.(answer, 1)
      takeIn(present(page))
      wanted = { ...own, aim: 'add' }
      recount()
    } catch (error) {
      console.error(error)
    }
    if (status.value.reading === own) status.value = { ...status.value, reading: undefined }
  }

  async function loadMore() {
    if (wanted && !isLoading.value && status.value.rest !== 'none') await load()
  }

  async function askOn() {
    if (wanted && !isLoading.value) await load()
  }

  function exchange(row: Row, successors: Row[]) {
    const isMeant = (held: Row) => keyOf(held) === keyOf(row)
    const changed = (held: readonly Row[]) => held.flatMap(row => (isMeant(row) ? successors : [row]))
    pages.value = pages.value.map(page => (page.rows.some(isMeant) ? { ...page, rows: changed(page.rows) } : page))
  }

  function add(row: Row) {
    if (isHeld(row)) return
    const [{ id, rows: others } = { id: 0, rows: [] }, ...later] = pages.value
    pages.value = [{ id, rows: [row, ...others] }, ...later]
    recount()
  }

  function remove(row: Row) {
    exchange(row, [])
    recount()
    if (rows.value.length || isLoading.value) return
    if (status.value.rest === 'more' || status.value.cause) void loadMore()
    else status.value = { ...status.value, rest: 'none' }
  }

  async function find(row: Row) {
    for (let page = 1; ; page++) {
      const answered = rowsOf(await options.load({ ...wanted!.form, page }))
      const found = present(answered).find(other => keyOf(other) === keyOf(row))
      if (found || isLastPage(answered)) return found
    }
  }

  useDrop(id => rows.value.filter(row => String(keyOf(row)) === id).forEach(remove))

  function shorten() {
    if (isRefresh.value || pages.value.length <= firstPages) return false
    pages.value = pages.value.slice(0, firstPages)
    recount()
    status.value = { rest: 'more' }
    return true
  }

  function clear() {
    wanted = undefined
    pages.value = []
    status.value = { rest: 'unsure' }
    unread.note(loadMore)
  }

  return proxyRefs({
    rows,
    loadState,
    footer,
    isRefresh,
    reload,
    revisit,
    open: () => (isAsked() ? revisit() : reload()),
    loadMore,
    askOn,
    add,
    remove,
    find,
    update: (row: Row, changes: Partial<Row>) => exchange(row, [{ ...row, ...heldOf(row), ...changes }]),
    shorten,
    clear,
    look: options,
    pages,
    goesOn: computed(() => !status.value.reading && status.value.rest === 'more'),
    reloads,
    cause: computed(() => status.value.cause),
    keyOf,
  })
}
