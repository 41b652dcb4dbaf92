/*
 * Plays a paged server by hand and checks which rows usePagedList() shows, which pages it asks for
 * and what state it reports. openList() records each load in `asked`; a test answers or fails them
 * in whatever order it wants, so an older request can finish after a newer one. Pages hold ten
 * rows, built by id with rows(from, to): where row 1 is gone from the server, page 1 is rows(2,
 * 11). The tests at the end bring in renewRow() and deleteRow(), the latter with lists that answer
 * by themselves from a stored array.
 */
import { describe, expect, it } from 'vitest'
import { isDone, Refusal } from '@/core/reply'
import { LostAnswer } from '@/core/request'
import { expectError } from '../../../tests/console'
import { openApp } from '../../../tests/openApp'
import { deleteRow } from './deleteRow'
import { renewRow } from './renewRow'
import { usePagedList, type ListLook, type PagedList } from './usePagedList'

interface Row {
  id: number
  name?: string
  isOn?: boolean
}

/** A server whose answers wait until the test gives them out. */
function openList(look: ListLook = {}, form = () => ({}) as object) {
  // Every call of load, in order, also those whose answers no longer count; `form` is what was
  // sent besides the page.
  const asked: {
    page: number
    answer: (rows: Row[] | null) => Promise<void>
    fail: (cause?: Error) => Promise<void>
    form: object
  }[] = []
  const list = usePagedList({
    ...look,
    form,
    load: ({ page, ...rest }) =>
      new Promise<{ rows?: Row[] | null }>((resolve, reject) => {
        // A timer runs only after the pending promise callbacks, so once this resolves the list
        // has taken the answer and has sent any request that follows from it.
        const settled = () => new Promise<void>(done => setTimeout(done))
        asked.push({
          page,
          form: rest,
          answer: rows => (resolve({ rows }), settled()),
          fail(cause = new Error('offline')) {
            expectError(cause.message)
            reject(cause)
            return settled()
          },
        })
      }),
  })
  // Looked up anew at each call: after an answer that makes the list ask again, last() is already
  // the new request.
  const last = () => asked.at(-1)!
  return { list, asked, last, ids: () => list.rows.map(row => row.id), pages: () => asked.map(({ page }) => page) }
}

const rows = (from: number, to: number): Row[] => Array.from({ length: to - from + 1 }, (_, at) => ({ id: from + at }))

it('goes on behind pages of which records are gone', async () => {
  const { list, last, ids } = openList({ endsOn: 'short' })
  void list.reload()
  // Nulls count towards the length of a page but aren't shown: ten entries make a full page,
  // though only nine rows appear.
  await last().answer([null as never, ...rows(1, 9)])
  expect([ids().length, list.goesOn]).toEqual([9, true])
  void list.loadMore()
  // A full page without a single record adds no row, yet more may follow it. Only a page that is
  // full of rows already held stops the list from going on by itself.
  await last().answer(Array(10).fill(null))
  expect([ids().length, list.goesOn]).toEqual([9, true])
})

it('says that nothing is there when the records of all its rows are gone', async () => {
  const { list, last } = openList()
  void list.reload()
  await last().answer(Array(3).fill(null))
  expect(list.loadState).toBe('nodata')
})

it('loads nothing before it is started', async () => {
  const { list, asked } = openList()
  // There is no form to ask with before the first reload(), so the call returns without a request.
  await list.loadMore()
  expect(asked).toEqual([])
})

it('appends the later pages and ends on an empty one', async () => {
  const { list, last, ids, pages } = openList()
  void list.reload()
  expect(list).toMatchObject({ loadState: 'loading-img', isRefresh: true })
  await last().answer(rows(1, 10))
  expect(list).toMatchObject({ loadState: '', isRefresh: false, goesOn: true })
  void list.loadMore()
  // Ignored, as page 2 is on its way. Otherwise page 2 would be asked for twice.
  void list.loadMore()
  expect(list.isRefresh).toBe(false)
  await last().answer(rows(11, 13))
  // Three rows aren't a full page, but under the default `endsOn` only an empty page proves the
  // end. The list is idle and "unsure": it doesn't go on by itself, but loadMore() still asks for
  // page 3.
  expect(list).toMatchObject({ loadState: '', goesOn: false })
  void list.loadMore()
  await last().answer(null)
  expect(ids()).toEqual(rows(1, 13).map(row => row.id))
  expect(list.loadState).toBe('loaded')
  void list.loadMore()
  expect(pages()).toEqual([1, 2, 3])
})

it.each([
  ['empty', 0, 'nodata'],
  ['empty', 3, ''],
  ['short', 3, 'loaded'],
  ['short', 10, ''],
] as const)('ends on an %s page: %i rows make %j', async (endsOn, count, loadState) => {
  const { list, last } = openList({ endsOn })
  void list.reload()
  await last().answer(rows(1, count))
  expect(list.loadState).toBe(loadState)
})

it('asks for what has come since the end was reached', async () => {
  const { list, last, ids, pages } = openList()
  void list.reload()
  // An empty page doesn't move `next` on, so askOn() asks for page 1 again and not for page 2.
  // loadMore() would do nothing here, as the end was reached.
  await last().answer([])
  void list.askOn()
  void list.askOn()
  await last().answer(rows(1, 2))
  expect(ids()).toEqual([1, 2])
  expect(pages()).toEqual([1, 1])
})

it('counts only the answer to the newest load', async () => {
  let filter = 'a'
  const { list, asked, ids } = openList({}, () => ({ filter }))
  void list.reload()
  await asked[0]!.answer(rows(1, 10))
  void list.loadMore()
  filter = 'b'
  void list.reload()
  // The form has changed, so the rows of the old query go at once and not only when the new answer
  // comes.
  expect(ids()).toEqual([])
  // Page 2 of filter "a" comes after the reload for "b". Its reading is no longer the current one,
  // so its rows are dropped and page 1 still counts as on its way.
  await asked[1]!.answer(rows(11, 20))
  expect([ids(), list.isRefresh]).toEqual([[], true])
  await asked[2]!.answer(rows(31, 32))
  expect(ids()).toEqual([31, 32])
})

it('repeats the form of page 1 for the later pages', async () => {
  let searchText = '模'
  const { list, last, asked } = openList({}, () => ({ searchText }))
  void list.reload()
  await last().answer(rows(1, 10))
  searchText = '模具'
  void list.loadMore()
  // The form is read at reload() and kept. Page 2 of another search text would not fit behind page
  // 1 of this one.
  expect(asked.map(({ form }) => form)).toEqual([{ searchText: '模' }, { searchText: '模' }])
})

it('is come back to as it was asked for, and opened for something else anew', async () => {
  let searchText = '模'
  const { list, last, ids } = openList({}, () => ({ searchText }))
  void list.reload()
  await last().answer(rows(1, 10))
  void list.loadMore()
  await last().answer(rows(11, 20))
  searchText = '模具'
  // revisit() keeps to the form that was asked with, whatever stands in the search field by now;
  // open() compares the two and reloads where they differ.
  void list.revisit()
  expect([ids().length, last().form]).toEqual([20, { searchText: '模' }])
  // Row 1 is gone, so page 1 no longer matches and page 2 is read too. open() then overtakes that
  // request.
  await last().answer(rows(2, 11))
  expect(last()).toMatchObject({ page: 2, form: { searchText: '模' } })
  void list.open()
  expect([ids(), last().form]).toEqual([[], { searchText }])
  await last().answer(rows(1, 3))
  void list.open()
  // The form is the same by now, so open() only takes a look: the rows stay and no refresh is
  // shown.
  expect([ids().length, list.isRefresh]).toEqual([3, false])
})

it('keeps the rows of the same query until the new ones come', async () => {
  const { list, last, ids } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  void list.reload()
  expect(ids()).toHaveLength(10)
  await last().answer(rows(5, 6))
  expect(ids()).toEqual([5, 6])
})

it('stays as it was when it is come back to, unless page 1 has changed', async () => {
  const { list, last, asked, ids, pages } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  void list.loadMore()
  await last().answer(rows(11, 20))
  // Makes 21 rows, of which the server's page 1 holds 0 to 9. The look finds the same ids in the
  // same order, so it only puts the fresher rows in place.
  list.add({ id: 0 })
  void list.revisit()
  await last().answer(rows(0, 9).map(row => ({ ...row, name: '新' })))
  expect([ids().length, list.rows[0], list.reloads, list.goesOn]).toEqual([21, { id: 0, name: '新' }, 1, true])
  void list.loadMore()
  // After a look, later pages may have shifted unnoticed, so page 2 is read again along with page
  // 3. Both requests go out together; at(-2) is page 2.
  await asked.at(-2)!.answer(rows(10, 19))
  await last().answer([])
  expect([ids().length, list.loadState]).toEqual([21, 'loaded'])
  void list.revisit()
  // Row 0 and row 1 are gone. The 21 rows shown span three pages (21 / 10, rounded up), so pages 2
  // and 3 are asked for, and row 21, which both bring, is shown once.
  await last().answer(rows(2, 11))
  for (const [at, page] of [rows(12, 21), rows(21, 25)].entries()) await asked.at(at - 2)!.answer(page)
  expect([ids(), list.reloads]).toEqual([rows(2, 25).map(row => row.id), 1])
  expect(pages()).toEqual([1, 2, 1, 2, 3, 1, 2, 3])
})

// How many pages are read follows from where the first known row stands on the new page 1. With
// row 0 on top it is at index 1, and 20 + 1 rows need three pages; with rows gone or moved it is
// at index 0, and two are enough. Where no known row is found, a whole page is added: 20 + 10
// makes three.
it.each([
  ['come', [rows(0, 9), rows(10, 19), rows(20, 29)]],
  ['gone', [rows(3, 12), rows(13, 22)]],
  ['lost their records', [Array<never>(10).fill(null as never), rows(11, 20), rows(21, 30)]],
  [
    'moved',
    [
      [{ id: 15 }, ...rows(1, 9)],
      [...rows(10, 14), ...rows(16, 20)],
    ],
  ],
])(
  'shows what has become of all its pages when it is come back to and rows of the first one have %s',
  async (_, now) => {
    const { list, asked, last, ids, pages } = openList()
    void list.reload()
    for (const page of [rows(1, 10), rows(11, 20)]) {
      await last().answer(page)
      void list.loadMore()
    }
    // Page 3 is still on its way here. The look takes its place, and goesOn stays true afterwards
    // so that page 3 can be asked for again.
    void list.revisit()
    const before = ids()
    await last().answer(now[0]!)
    // Nothing changes until all pages are there, so the list never shows a new page 1 above old
    // later ones.
    expect(ids()).toEqual(before)
    // Requests 0 to 2 were the first three pages and request 3 the look, so page 2 of the new
    // reading is asked[4].
    for (const [at, page] of now.entries()) if (at) await asked[at + 3]!.answer(page)
    expect([ids(), list.reloads, list.goesOn]).toEqual([now.flat().flatMap(row => row?.id ?? []), 1, true])
    expect(pages()).toEqual([1, 2, 3, ...now.map((_, at) => at + 1)])
  },
)

it('stays as it was when one of its pages gets lost on return', async () => {
  const { list, last, ids } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  void list.loadMore()
  await last().answer(rows(11, 20))
  void list.revisit()
  await last().answer(rows(2, 11))
  // The pages are taken together or not at all: with page 2 lost, the new page 1 is dropped too. A
  // failed look sets no cause, as the old rows are still good to go on from.
  await last().fail()
  expect([ids(), list.goesOn, list.cause]).toEqual([rows(1, 20).map(row => row.id), true, undefined])
})

it('reads all its pages again on return, also those of which most records are gone', async () => {
  const { list, asked, last, ids, pages } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  void list.loadMore()
  await last().answer([{ id: 11 }, ...Array(9).fill(null)])
  void list.loadMore()
  await last().answer([{ id: 21 }, ...Array(9).fill(null)])
  void list.revisit()
  await last().answer(rows(0, 9))
  // Twelve rows and one new on top would fit on two pages, but three were read to get them. The
  // count of pages read wins where it is the greater one.
  expect(pages()).toEqual([1, 2, 3, 1, 2, 3])
  await asked[4]!.answer([{ id: 10 }, { id: 11 }, ...Array(8).fill(null)])
  await asked[5]!.answer([{ id: 21 }, ...Array(9).fill(null)])
  expect(ids()).toEqual([...rows(0, 11).map(({ id }) => id), 21])
})

it('brings nothing back that is taken out, and undoes no change, while it is looked at', async () => {
  const { list, last, ids } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  void list.revisit()
  list.remove({ id: 3 })
  list.update({ id: 4 }, { name: '新' })
  // This answer was on its way when the rows were changed and knows nothing of it. It is dropped
  // and page 1 is asked for again.
  await last().answer(rows(1, 10))
  expect([ids().length, list.rows[2]]).toEqual([9, { id: 4, name: '新' }])
  // Row 11 has moved up to page 1. Nine rows are shown and ten answered, so the page counts as
  // changed and replaces them.
  await last().answer(rows(1, 11).filter(({ id }) => id !== 3))
  expect(ids()).toEqual([1, 2, ...rows(4, 11).map(row => row.id)])
})

it.each([true, false])('skips no row when page 1 could not be looked at (lost: %s)', async isLost => {
  const { list, asked, last, ids } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  void list.revisit()
  if (isLost) await last().fail()
  void list.loadMore()
  // Whether the look was lost or overtaken, page 1 is read again with page 2. Page 2 alone would
  // begin at row 12, and row 11, which has moved up to page 1, would never show.
  await asked.at(-2)!.answer(rows(2, 11))
  await last().answer(rows(12, 21))
  expect(ids()).toEqual(rows(2, 21).map(row => row.id))
})

it.each([true, false])('shows what has come above when the next page follows a look at it (lost: %s)', async isLost => {
  const { list, asked, last, ids, pages } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  void list.loadMore()
  await last().answer(rows(11, 20))
  void list.revisit()
  if (isLost) await last().fail()
  void list.loadMore()
  // Pages 2 and 3 go behind the rows held, and the overlap from 10 to 20 is dropped. Row 0 on page
  // 1 is still unknown then, so a new look follows by itself.
  await asked.at(-2)!.answer(rows(10, 19))
  await last().answer(rows(20, 29))
  expect(ids()).toEqual(rows(1, 29).map(row => row.id))
  await last().answer(rows(0, 9))
  for (const [at, page] of [rows(10, 19), rows(20, 29)].entries()) await asked.at(at - 2)!.answer(page)
  expect(ids()).toEqual(rows(0, 29).map(row => row.id))
  expect(pages()).toEqual([1, 2, 1, 2, 3, 1, 2, 3])
})

it('asks for no other pages when page 1 is looked at once more', async () => {
  const { list, last, pages } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  void list.loadMore()
  await last().answer(rows(11, 20))
  void list.revisit()
  list.remove({ id: 3 })
  await last().answer(rows(1, 10))
  // The second 1 is the repeated look. An answer that a change has made late isn't used to fetch
  // page 2, though it differs from the rows shown.
  expect(pages()).toEqual([1, 2, 1, 1])
})

it('skips no row where others were taken out below page 1 meanwhile', async () => {
  const { list, asked, last, ids } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  void list.loadMore()
  await last().answer(rows(11, 20))
  void list.revisit()
  // Page 1 is unchanged, but a row is gone from page 2, so row 21 has moved up there. Page 3 alone
  // would begin with row 22.
  await last().answer(rows(1, 10))
  void list.loadMore()
  await asked.at(-2)!.answer(rows(12, 21))
  await last().answer(rows(22, 31))
  expect(ids()).toEqual(rows(1, 31).map(row => row.id))
})

// Runs once with a second page and once without. With 19 rows left, the first ten match the answer
// and stay. With nine left, the answer has one more, so page 1 takes their place, with row 11 at
// its end.
it.each([[rows(11, 20)], []])('stays when it is come back to after a row was taken out of it', async (...later) => {
  const { list, last, ids } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  for (const page of later) {
    void list.loadMore()
    await last().answer(page)
  }
  list.remove({ id: 5 })
  const before = ids()
  void list.revisit()
  await last().answer([...rows(1, 4), ...rows(6, 11)])
  expect([ids().slice(0, before.length), list.reloads]).toEqual([before, 1])
  void list.loadMore()
  await last().answer([...rows(1, 4), ...rows(6, 11)])
  expect(ids()).toContain(11)
})

// An answer that has all rows must match the whole list, not just its beginning: rows 1 to 7 also
// begin a list of eight, and the missing eighth would go unnoticed. In the last case the count
// stays at eight, and only the ids tell the difference.
it.each([
  ['first', 12, []],
  ['short', 8, []],
  ['empty', 8, [{ id: 31 }]],
] as const)(
  'misses the last row when it is come back to: a list that ends on a %s page, of %i, before which came %j',
  async (endsOn, count, come) => {
    const { list, last, ids } = openList({ endsOn })
    void list.reload()
    await last().answer(rows(1, count))
    void list.revisit()
    const left = [...come, ...rows(1, count - 1)]
    await last().answer(left)
    await last().answer(left)
    expect(ids()).toEqual(left.map(row => row.id))
  },
)

it('reads page 1 once more when it is come back to before that was there', async () => {
  const { list, last, ids } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  void list.reload()
  const before = last()
  // The answer that is on its way may be older than what the user did on the other screen, so page
  // 1 is asked for anew and the earlier request no longer counts.
  void list.revisit()
  await before.answer(rows(1, 10))
  await last().answer(rows(2, 11))
  expect([ids(), list.isRefresh]).toEqual([rows(2, 11).map(row => row.id), false])

  // A failed look leaves what is still to come as it was, so the list can go on.
  void list.revisit()
  await last().fail()
  expect(list.goesOn).toBe(true)
})

it('keeps its first pages when nobody comes back to it, and goes on from there', async () => {
  const { list, last, ids, pages } = openList()
  void list.reload()
  // After the loop 70 rows are held and page 8 is on its way.
  for (let page = 0; page < 7; page++) {
    await last().answer(rows(10 * page + 1, 10 * page + 10))
    void list.loadMore()
  }
  expect(list.shorten()).toBe(true)
  // shorten() has dropped the reading of page 8, so its rows don't end up behind row 50.
  await last().answer(rows(71, 80))
  expect(ids()).toHaveLength(50)
  void list.loadMore()
  // Five pages are kept, so the next one is page 6.
  await last().answer(rows(51, 60))
  expect([pages().at(-1), ids().at(-1)]).toEqual([6, 60])
})

it('skips rows that it already holds', async () => {
  const { list, last, ids, pages } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  void list.loadMore()
  await last().answer(rows(10, 19))
  expect(ids()).toEqual(rows(1, 19).map(row => row.id))
  void list.loadMore()
  // A full page that brings nothing new: a server that repeats its last page would otherwise be
  // asked on and on. The list waits for the user, who can still ask for page 4.
  await last().answer(rows(10, 19))
  expect(list).toMatchObject({ loadState: '', goesOn: false })
  void list.loadMore()
  expect(pages()).toEqual([1, 2, 3, 4])
})

describe('after a failure', () => {
  it('stays idle and asks for the same page again when told to', async () => {
    const { list, last, ids, pages } = openList()
    void list.reload()
    await last().fail()
    // "failed" is shown only where no rows stand. After the failure of page 2 below, the state is
    // empty and the rows stay.
    expect(list).toMatchObject({ loadState: 'failed', isRefresh: false, goesOn: false })
    void list.loadMore()
    await last().answer(rows(1, 10))
    void list.loadMore()
    await last().fail()
    expect(list).toMatchObject({ loadState: '', goesOn: false })
    void list.loadMore()
    await last().answer(rows(11, 11))
    expect(pages()).toEqual([1, 1, 2, 2])
    expect(ids()).toHaveLength(11)
  })

  it('keeps the rows of a failed reload, and goes on behind them', async () => {
    const { list, last, ids, pages } = openList()
    void list.reload()
    await last().answer(rows(1, 10))
    void list.loadMore()
    await last().answer(rows(11, 20))
    void list.reload()
    await last().fail()
    // Only an answer that is taken moves `next`, so the failed reload has left it at 3.
    void list.loadMore()
    await last().answer(rows(21, 30))
    expect([pages(), ids()]).toEqual([[1, 2, 1, 3], rows(1, 30).map(row => row.id)])
  })

  it('asks anew for a list that comes at once', async () => {
    const { list, last, ids } = openList({ endsOn: 'first' })
    void list.reload()
    await last().answer(rows(1, 3))
    void list.reload()
    await last().fail()
    // All rows come at once here, so `next` stays 1 and loadMore() means reading the whole list
    // again, though it had ended before the reload failed.
    void list.loadMore()
    await last().answer(rows(0, 3))
    expect(ids()).toEqual([0, 1, 2, 3])
  })
})

// A lost answer leaves the list "failed", while a refusal with a word ends it. Where a row stands,
// an ended list reads "loaded", not "nodata".
it.each([
  [new Error('offline'), 'failed', 'failed'],
  [new Refusal('系统繁忙'), 'nodata', 'loaded'],
] as const)('still says that page 1 could not be read when a row is added: %o', async (cause, before, after) => {
  const { list, last, pages } = openList()
  void list.reload()
  await last().fail(cause)
  expect(list.loadState).toBe(before)
  list.add({ id: 1 })
  expect(list.loadState).toBe(after)
  // loadMore() would do nothing after the refusal; askOn() asks for page 1 in both cases, as none
  // was ever taken.
  void list.askOn()
  await last().answer(rows(1, 3))
  expect([list.rows.length, pages()]).toEqual([3, [1, 1]])
})

it.each<[string, (list: PagedList<Row>) => unknown, number[]]>([
  ['loads on', list => list.loadMore(), [1, 2]],
  ['comes back once more', list => list.revisit(), [1]],
])('leaves the comparison of a way back for whoever %s', async (_, go, wanted) => {
  const { list, asked, last, ids, pages } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  void list.revisit()
  // A look has no page number, so it isn't shown as loading.
  expect(list.loadState).toBe('')
  const compared = last()
  void go(list)
  // Differs from the rows shown, but its reading was replaced. It changes nothing and asks for no
  // further pages.
  await compared.answer(rows(2, 11))
  expect(ids()).toEqual(rows(1, 10).map(row => row.id))
  for (const { answer } of asked.slice(2)) await answer(rows(1, 10))
  expect([pages(), list.loadState]).toEqual([[1, 1, ...wanted], ''])
})

it('takes no answer after it was emptied', async () => {
  const { list, asked, last, ids } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  void list.loadMore()
  list.clear()
  // clear() has replaced the status, so page 2 finds its reading gone. The form is gone too, and
  // loadMore() stays silent until the next reload().
  await last().answer(rows(11, 20))
  void list.loadMore()
  expect([ids(), list.loadState, asked.length]).toEqual([[], '', 2])
})

describe('after rows were removed', () => {
  it('asks from the page after the last full ten rows held', async () => {
    const { list, last, ids, pages } = openList()
    void list.reload()
    await last().answer(rows(1, 10))
    void list.loadMore()
    await last().answer(rows(11, 20))
    list.remove({ id: 3 })
    list.remove({ id: 12 })
    // 18 rows make one full page, so page 2 comes next and not page 3. The server's rows have
    // moved up: its page 2 now holds 13 to 22, of which 21 and 22 are new here.
    void list.loadMore()
    await last().answer(rows(13, 22))
    expect(ids()).toEqual(
      rows(1, 22)
        .map(row => row.id)
        .filter(id => id !== 3 && id !== 12),
    )
    void list.loadMore()
    expect(pages()).toEqual([1, 2, 2, 3])
  })

  it('asks again for a page that was on its way', async () => {
    const { list, last, ids, pages } = openList()
    void list.reload()
    await last().answer(rows(1, 10))
    void list.loadMore()
    // Nine rows are left, so `next` falls back to 1. The answer for page 2 is dropped as late, and
    // page 1 is asked for in its place, as row 11 now stands there.
    list.remove({ id: 3 })
    await last().answer(rows(12, 21))
    expect(pages()).toEqual([1, 2, 1])
    await last().answer(rows(1, 11).filter(({ id }) => id !== 3))
    expect(ids()).toContain(11)

    void list.reload()
    list.remove({ id: 4 })
    // Still holds row 4, as it was read before the removal; taking it would bring the row back.
    await last().answer(rows(1, 10))
    await last().answer(rows(5, 10))
    expect(ids()).not.toContain(4)
  })

  it('says that nothing is left, or looks whether something is', async () => {
    const { list, last, pages } = openList()
    void list.reload()
    await last().answer(rows(1, 1))
    list.remove({ id: 1 })
    // One row was a short page and nothing had failed, so no request is needed to call the list
    // empty.
    expect(list.loadState).toBe('nodata')

    void list.reload()
    await last().answer(rows(1, 10))
    // Page 1 was full, so more may be there: taking out the last row asks for page 1 again.
    rows(1, 10).forEach(list.remove)
    expect(pages()).toEqual([1, 1, 1])
  })

  it('calls no list empty of which a page got lost', async () => {
    const { list, last, ids, pages } = openList()
    void list.reload()
    await last().answer(rows(1, 10))
    void list.loadMore()
    await last().fail()
    // Page 2 is known to have failed, so rows may be left on the server. The list asks again and
    // doesn't say "nodata".
    rows(1, 10).forEach(list.remove)
    expect(pages()).toEqual([1, 2, 1])
    await last().answer(rows(11, 15))
    expect(ids()).toEqual([11, 12, 13, 14, 15])
  })
})

it('changes a row in its place and leaves the others alone', async () => {
  const { list, last } = openList()
  void list.reload()
  await last().answer(rows(1, 10))
  void list.loadMore()
  await last().answer(rows(11, 12))
  const [first] = list.rows
  list.update({ id: 11 }, { name: '新' })
  expect(list.rows[10]).toEqual({ id: 11, name: '新' })
  // toBe() checks identity: update() makes a new object only for the row it changes.
  expect(list.rows[0]).toBe(first)
})

it('changes a row as it stands by now, not as it was when its change began', async () => {
  const { list, last } = openList()
  void list.reload()
  await last().answer(rows(1, 3))
  const [row] = list.rows
  list.update(row!, { name: '新' })
  // `row` is the object from before the first update. Only its key is used, and the changes go
  // onto the row now held, so the new name stays.
  list.update(row!, { isOn: true })
  expect(list.rows[0]).toEqual({ id: 1, name: '新', isOn: true })
})

it('shows a new row once, also when page 1 has brought it before it is added', async () => {
  const { list, last, ids } = openList()
  void list.reload()
  await last().answer(rows(1, 3))
  list.add({ id: 1 })
  expect(ids()).toEqual([1, 2, 3])
})

it('finds out what has become of a row, whatever is typed meanwhile, and leaves the others', async () => {
  let searchText = ''
  const { list, last, ids, asked } = openList({}, () => ({ searchText }))
  void list.reload()
  await last().answer(rows(1, 10))
  void list.loadMore()
  await last().answer(rows(11, 20))
  searchText = '半'
  const renewed = rows(11, 20).map(row => ({ ...row, name: '新' }))
  void renewRow(list, list.rows[14]!)
  // The search goes page by page from page 1 with the form of the last reload, so it takes two
  // answers to reach row 15 and ignores the half-typed text.
  for (const page of [rows(1, 10), renewed]) await last().answer(page)
  expect([list.rows[14], last().form]).toEqual([{ id: 15, name: '新' }, { searchText: '' }])

  // What the user has changed since counts more than an older answer.
  void renewRow(list, list.rows[15]!)
  list.update({ id: 16 }, { name: '改' })
  for (const page of [rows(1, 10), renewed]) await last().answer(page)
  expect(list.rows[15]).toEqual({ id: 16, name: '改' })

  void renewRow(list, list.rows[11]!)
  // Nine rows on page 2 don't prove the end, so the search goes on to the empty page 3 before row
  // 12 counts as gone.
  for (const page of [rows(1, 10), rows(13, 21), []]) await last().answer(page)
  expect([ids().length, ids().includes(12), list.reloads, asked.length]).toEqual([19, false, 1, 9])

  // While its answer was awaited, a look at page 1 has brought the row anew.
  const [changed] = list.rows
  void list.revisit()
  await last().answer(rows(1, 10))
  // `changed` is no longer the object in the list, but renewRow() finds its row by key before it
  // asks, so the answer still counts.
  void renewRow(list, changed!)
  await last().answer([{ id: 1, name: '新' }])
  expect(list.rows[0]).toEqual({ id: 1, name: '新' })
})

it('ends the search for a row where each page brings the same ones', async () => {
  const { list, last, ids, pages } = openList()
  void list.reload()
  await last().answer(rows(1, 3))
  void renewRow(list, { id: 2 })
  // No page here is ever empty. The search stops at page 2 since that begins with the same row as
  // page 1, and row 2 counts as gone.
  for (let page = 1; page <= 2; page++) await last().answer([{ id: 1 }, { id: 3 }])
  expect([ids(), pages()]).toEqual([
    [1, 3],
    [1, 1, 2],
  ])
})

it('finds a row deleted whose answer was lost, and sends no second deletion', async () => {
  const { app } = await openApp('helpCenter')
  const stored = rows(1, 12)
  let isCut = false
  let sent = 0
  const list = usePagedList({
    async load({ page }) {
      if (isCut) throw new LostAnswer()
      return { rows: stored.slice((page - 1) * 10, page * 10) }
    },
  })
  await list.reload()
  await list.loadMore()
  const last = list.rows.at(-1)!
  const remove = () =>
    deleteRow(app, list, last, async () => {
      sent++
      stored.pop()
      throw new LostAnswer()
    })
  // The server deletes the row but its answer is lost, and the list can't be read either: nothing
  // tells what became of the row, so it stays.
  isCut = true
  await expect(remove()).rejects.toThrow(LostAnswer)
  expect(list.rows).toHaveLength(12)
  isCut = false
  // The list can be read again and no longer has the row. That counts as done, and `sent` stays at
  // 1.
  expect(await remove()).toMatchObject({ code: 1 })
  expect([sent, list.rows.length]).toEqual([1, 11])
})

it.each([
  ['takes a row out that another phone has deleted', true],
  ['keeps a row that the server refuses to delete', false],
])('%s', async (_, isGone) => {
  const { app } = await openApp('helpCenter')
  const stored = rows(1, 3)
  const list = usePagedList({ load: async () => ({ rows: [...stored] }) })
  await list.reload()
  if (isGone) stored.pop()
  // The server gives the same refusal in both cases; only whether the row is still stored decides
  // if it counts as deleted.
  const answer = await deleteRow(app, list, list.rows[2]!, async () => ({ code: 0, msg: '删除失败' }))
  expect([isDone(answer), list.rows.length]).toEqual(isGone ? [true, 2] : [false, 3])
})
