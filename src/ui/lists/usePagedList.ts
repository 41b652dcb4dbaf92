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

/** What is on its way: page 1, the next page, or, without a page, a look at what has changed. */
interface Reading {
  page?: number
  /** The user has changed rows since, which its answer may not know: it is asked for again. */
  isLate?: boolean
}

interface Status {
  /** Only its answer counts. */
  reading?: Reading
  /** Still to come: "more" is loaded by itself, "unsure" and "failed" once the user scrolls or asks for it. */
  rest: 'more' | 'unsure' | 'none' | 'failed'
  /** Of a server that refuses page 1 where no rows stand. */
  word?: string
  cause?: unknown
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
  /** Looks at page 1 on the way back, or after a change to a row; where it has changed, at all pages that are shown. */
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
  const seen = known.slice(0, screenful)
  const rows = shallowRef<Row[]>(seen)
  function showAllKnown() {
    if (rows.value === seen) rows.value = [...known]
  }
  if (known.length > screenful) void painted().then(showAllKnown)
  const reloads = ref(0)
  const unread = useUnread()
  /** What page 1 was asked for with. Begins with the first reload(). */
  let asked: Form | undefined
  /** The page to ask for next. Page 1 takes the place of all rows. */
  let next = 1
  /** Others may have taken rows out: so that none is skipped, the page before the next one is read again with it. */
  let mayLack = false
  /** A look at page 1 gave way to a later page, or got lost: it follows the next one that comes. */
  let isOutdated = false
  const status = shallowRef<Status>({ rest: 'unsure' })
  const isLoading = computed(() => !!status.value.reading?.page)
  const isRefresh = computed(() => status.value.reading?.page === 1)
  const loadState = computed((): LoadState => {
    if (isLoading.value) return options.loadingState ?? 'loading-img'
    if (status.value.rest === 'none') return rows.value.length ? 'loaded' : 'nodata'
    return status.value.rest === 'failed' ? 'failed' : ''
  })
  const footer = computed(() => ({ ...options.footer, ...(status.value.word && { noDataMsg: status.value.word }) }))

  const ownKeyOf = createKeys()
  const keyOf = (row: Row) =>
    ((row as Record<string, unknown>)[options.key ?? 'id'] ?? ownKeyOf(row as object)) as PropertyKey

  const read = (page: number) => options.load({ ...asked!, page })
  const readPages = (from: number, to: number) =>
    Promise.all(Array.from({ length: to - from + 1 }, (_, at) => read(from + at)))
  const rowsOf = (answer: Answer) => (Array.isArray(answer) ? answer : rowsIn(answer as object)) as Row[]

  /** What a row was about may be gone; it still counts as one of its page. */
  const present = (answered: Row[]) => answered.filter(row => row != null)
  const isLastPage = (answered: Row[]) =>
    options.endsOn === 'first' ||
    (answered.length < pageSize && (options.endsOn === 'short' || !present(answered).length))

  function unique(all: Row[]) {
    const held = new Set<PropertyKey>()
    return all.filter(row => !held.has(keyOf(row)) && held.add(keyOf(row)))
  }

  async function load(page: number) {
    const own: Reading = { page }
    status.value = { ...status.value, reading: own }
    unread.note(loadMore)
    try {
      const from = mayLack ? Math.max(page - 1, 1) : page
      const answers = await readPages(from, page)
      if (status.value.reading !== own) return
      if (own.isLate) return await load(Math.min(page, next))
      take(answers, from)
      if (isOutdated) void revisit()
    } catch (error) {
      if (status.value.reading !== own) return
      const word = error instanceof Refusal ? error.word : ''
      if (!word) console.error(error)
      if (rows.value.length) return void (status.value = { rest: 'unsure', cause: error })
      status.value = { rest: word ? 'none' : 'failed', word }
      unread.note(loadMore, error)
    }
  }

  /** Page 1, with those that follow it, takes the place of all rows; later ones come behind them. */
  function take(answers: Answer[], from: number) {
    const pages = answers.map(rowsOf)
    answers.forEach((answer, at) => options.answered?.(answer, from + at))
    const kept = from === 1 ? [] : rows.value
    const all = unique([...kept, ...pages.flatMap(present)])
    const last = pages.at(-1)!
    const hasMore = last.length >= pageSize && (all.length > kept.length || !present(last).length)
    const rest = hasMore ? 'more' : 'unsure'
    status.value = { rest: isLastPage(last) ? 'none' : rest }
    next = options.endsOn === 'first' ? 1 : from + pages.filter(({ length }) => length).length
    mayLack = false
    if (from === 1) isOutdated = false
    rows.value = all
  }

  const readForm = () => options.form?.() ?? ({} as Form)
  const isAsked = (form = readForm()) => JSON.stringify(form) === JSON.stringify(asked)

  async function reload() {
    const form = readForm()
    // Rows of the same query stay until the new ones come.
    if (asked && !isAsked(form)) clear()
    asked = form
    reloads.value++
    unread.looks.value++
    await load(1)
  }

  /** Whether the list still begins with these rows; a page that isn't full has all of them. */
  function isStanding(page: Row[]) {
    const answered = present(page)
    const isAll = page.length < pageSize || isLastPage(page)
    const shown = rows.value.slice(0, isAll ? undefined : answered.length)
    return (
      shown.length > 0 &&
      shown.length === answered.length &&
      shown.every((row, at) => keyOf(row) === keyOf(answered[at]!))
    )
  }

  /** The last page that holds rows which are shown, now that page 1 has changed. */
  function lastShown(page: Row[]) {
    if (isLastPage(page)) return 1
    // New rows on top have moved the others down.
    const added = present(page).findIndex(row => rows.value.some(isMeant(row)))
    const count = rows.value.length + (added < 0 ? pageSize : added)
    return Math.max(next - 1, Math.ceil(count / pageSize))
  }

  async function revisit() {
    if (!rows.value.length || !asked) return reload()
    // Page 1 is on its way, but its answer may be older than what the user has changed.
    if (isRefresh.value) return load(1)
    mayLack = isOutdated = true
    const own: Reading = {}
    // A page that was on its way is asked for again.
    const rest = isLoading.value ? 'more' : status.value.rest
    status.value = { ...status.value, reading: own, rest }
    try {
      const first = await read(1)
      const page = rowsOf(first)
      const isSame = isStanding(page)
      const isWanted = status.value.reading === own && !own.isLate
      const others = isSame || !isWanted ? [] : await readPages(2, lastShown(page))
      if (status.value.reading !== own) return
      if (own.isLate) return await revisit()
      if (!isSame) return take([first, ...others], 1)
      options.answered?.(first, 1)
      rows.value = unique([...present(page), ...rows.value])
      mayLack = next > 2
      isOutdated = false
    } catch (error) {
      console.error(error)
    }
    if (status.value.reading === own) status.value = { ...status.value, reading: undefined }
  }

  async function loadMore() {
    if (status.value.rest !== 'none') await askOn()
  }

  async function askOn() {
    if (asked && !isLoading.value) await load(next)
  }

  /** What the user has changed: an answer on its way doesn't know of it. */
  function change(changed: Row[]) {
    rows.value = changed
    if (status.value.reading) status.value.reading.isLate = true
  }

  const isMeant = (row: Row) => (held: Row) => keyOf(held) === keyOf(row)
  const add = (row: Row) => change(unique([row, ...rows.value]))

  function update(row: Row, changes: Partial<Row>) {
    change(rows.value.map(held => (isMeant(row)(held) ? { ...held, ...changes } : held)))
  }

  function remove(row: Row) {
    change(rows.value.filter(held => !isMeant(row)(held)))
    // The next page would lack one.
    next = Math.min(next, Math.floor(rows.value.length / pageSize) + 1)
    if (rows.value.length || isLoading.value) return
    if (status.value.rest === 'more' || status.value.cause) void loadMore()
    else status.value = { ...status.value, rest: 'none' }
  }

  async function find(row: Row) {
    let before: Row | undefined
    for (let page = 1; ; page++) {
      const answered = rowsOf(await read(page))
      const found = present(answered).find(isMeant(row))
      const [first] = present(answered)
      // A server may give the same rows for each page.
      const isRepeated = first && before && isMeant(first)(before)
      if (found || isLastPage(answered) || isRepeated) return found
      before = first
    }
  }

  useDrop(id => rows.value.filter(row => String(keyOf(row)) === id).forEach(remove))

  function shorten() {
    if (isRefresh.value || next <= firstPages + 1) return false
    rows.value = rows.value.slice(0, firstPages * pageSize)
    next = firstPages + 1
    status.value = { rest: 'more' }
    return true
  }

  function clear() {
    asked = undefined
    next = 1
    rows.value = []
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
    update,
    shorten,
    clear,
    look: options,
    goesOn: computed(() => !status.value.reading && status.value.rest === 'more'),
    reloads,
    cause: computed(() => status.value.cause),
    keyOf,
  })
}
