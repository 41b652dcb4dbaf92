/*
 * Drives a paged list through loading, scrolling, failures and removals, and checks which pages it
 * asks for and what it shows. Most cases use open(), which mounts the list alone with an array as
 * its server; the others open whole screens against the local platform. Heights are mocked for all
 * elements at once, so the number of rendered rows decides whether the list loads on.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { expectError } from '../../../tests/console'
import { mountScreen } from '../../../tests/mountScreen'
import { openApp, type OpenOptions } from '../../../tests/openApp'
import { fakeTimers } from '../../../tests/timers'
import PagedList from './PagedList.vue'
import { usePagedList, type PagedList as List } from './usePagedList'

// The heights are mocked on HTMLElement.prototype and would otherwise carry over into the next
// case.
afterEach(() => vi.restoreAllMocks())

/** A list of rows 40 high on a screen of the given height; a height of 0 is a hidden screen. */
async function open(count: number, height: number, { failures = 0, layout = 'card' as 'card' | 'goods' } = {}) {
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(height)
  // Counted at each reading, so the content grows with every page that is rendered: 10 rows make
  // 400.
  vi.spyOn(HTMLElement.prototype, 'scrollHeight', 'get').mockImplementation(
    () => document.querySelectorAll('article').length * 40,
  )
  const stored = Array.from({ length: count }, (_, id) => ({ id }))
  const pages: number[] = []
  let list!: List<{ id: number }>
  const screen = mountScreen(() => {
    list = usePagedList({
      load: async ({ page }) => {
        // Noted before the failure is thrown, so pages also holds the requests that came to
        // nothing.
        pages.push(page)
        if (pages.length <= failures) throw new Error('offline')
        return stored.slice(page * 10 - 10, page * 10)
      },
    })
    void list.reload()
    return () =>
      h(
        PagedList<{ id: number }>,
        { list, layout },
        { default: ({ row }: { row: { id: number } }) => h('article', row.id) },
      )
  })
  const settle = async () => {
    // Each page that is rendered can make the list ask for another, so a single turn may end
    // between two pages.
    for (let turn = 0; turn < 5; turn++) await screen.settle()
  }
  await settle()
  const scroll = async (top: number) => {
    const area = document.querySelector('.scroll')!
    area.scrollTop = top
    area.dispatchEvent(new Event('scroll'))
    await settle()
  }
  return { app: screen.app, pages, stored, list, scroll, settle }
}

it('says why the server gives no rows', async () => {
  const { texts, settle } = mountScreen(() => {
    const list = usePagedList({ load: async () => ({ code: 0, msg: '请先登录' }) as { rows?: object[] } })
    void list.reload()
    return () => h(PagedList<object>, { list })
  })
  await settle()
  expect(texts('.empty-state')).toEqual(['请先登录'])
})

it.each([
  ['autoSendList', '/sysAutoResponse/queryList'],
  ['coursesClassList', '/zrClassType/queryClassTypeApp'],
  ['coursesDirectoryList', '/zrClassSeries/queryMsgForPageApp'],
] as const)('%s says why the server refuses it', async (route, path) => {
  // The whole screen is opened, since it is the screen's own way of loading that has to pass the
  // server's message on.
  const { text } = await openApp(route, {
    as: 'company',
    seed: (_, { delays }) => void delays.push({ path, answer: { code: 0, msg: '系统繁忙' } }),
  })
  expect(text()).toContain('系统繁忙')
})

it('takes no refusal for an empty page, and asks again', async () => {
  const path = '/userOrder/queryPurchaserOrderList'
  expectError('refused')
  const { platform, sentTo, text, tap, settle } = await openApp('myOrderList', {
    as: 'buyer',
    seed: (_, { delays }) => delays.push({ path, answer: { code: 0 }, times: 1 }),
  })
  await tap('获取数据失败，点击重试')
  // A list without height counts as hidden and doesn't load on, so it gets one before the scroll
  // events are to fetch page 2.
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(900)
  const readOn = () => {
    document.querySelector('.scroll')!.dispatchEvent(new Event('scroll'))
    return settle()
  }
  platform.delays.push({ path, answer: { code: 0, msg: '系统繁忙' }, times: 1 })
  await readOn()
  expect(text()).toContain('系统繁忙')
  // A refused page must not pass for the end of the list, or the next scroll wouldn't ask for page
  // 2 again.
  expect(text()).not.toContain('所有数据已加载完成')
  await readOn()
  expect(sentTo(path).filter(({ page }) => page === '2')).toHaveLength(2)
})

it('loads on by itself until the screen is full, then near the end', async () => {
  // Two pages are 800 high and leave the screen of 900 unfilled; the third makes 1200. Scrolled to
  // 199 there are 101 left below, at 200 there are 100, and that brings page 4.
  const { pages, scroll } = await open(95, 900)
  expect(pages).toEqual([1, 2, 3])
  await scroll(199)
  expect(pages).toEqual([1, 2, 3])
  await scroll(200)
  expect(pages).toEqual([1, 2, 3, 4])
})

it('does not load on after a short page, nor while it is hidden', async () => {
  expect((await open(3, 900)).pages).toEqual([1])
  expect((await open(95, 0)).pages).toEqual([1])
})

it('asks again for a first page that failed, however little is scrolled', async () => {
  expectError('offline')
  const { pages, scroll } = await open(3, 900, { failures: 1 })
  expect(pages).toEqual([1])
  // With 2000 there are 1099 left below after the scroll, far from the end, so it is the failure
  // alone that makes the list ask again.
  vi.spyOn(HTMLElement.prototype, 'scrollHeight', 'get').mockReturnValue(2000)
  await scroll(1)
  expect(pages).toEqual([1, 1])
})

it('tells of a page that got lost below others, and of rows that could not be read anew', async () => {
  expectError('offline')
  const { app, stored, list, scroll, settle } = await open(95, 900)
  const said = vi.spyOn(app, 'sayLost')
  // load() reads through this very array, so from here on both the next page and the reload fail.
  // The 30 rows that were there have to outlast both.
  vi.spyOn(stored, 'slice').mockImplementation(() => {
    throw new Error('offline')
  })
  await scroll(200)
  expect(said).toHaveBeenCalledTimes(1)
  await list.reload()
  await settle()
  expect(said).toHaveBeenCalledTimes(2)
  expect(list.rows).toHaveLength(30)
})

it.each([
  ['comes', [2]],
  ['gets lost', [1, 2]],
])('goes on with a page that was on its way when page 1 %s on return', async (outcome, wanted) => {
  const { list, pages, stored, scroll, settle } = await open(35, 200)
  // Not awaited, so that page 2 is still on its way when revisit() asks for page 1. The first page
  // is 400 high on a screen of 200, which is why only the scroll asks for the second.
  void scroll(250)
  if (outcome === 'gets lost') {
    expectError('offline')
    // Fails one reading only, that of page 1 on return. The list then asks for page 1 once more
    // before it goes on to page 2, hence 1, 2 instead of 2.
    vi.spyOn(stored, 'slice').mockImplementationOnce(() => {
      throw new Error('offline')
    })
  }
  void list.revisit()
  await settle()
  expect([pages, list.rows.length]).toEqual([[1, 2, 1, ...wanted], 20])
})

it('fills up after rows were removed, and skips none', async () => {
  const { pages, stored, list, settle } = await open(95, 900)
  // 18 rows are left, 720 high, so the list has to load on. The server's rows have moved up by 12
  // as well, and page 4 would skip some; page 2 overlaps with 8 known rows and adds 2, and page 3
  // brings the list back to 30.
  list.rows.slice(0, 12).forEach(list.remove)
  stored.splice(0, 12)
  await settle()
  expect(pages).toEqual([1, 2, 3, 2, 3])
  expect(list.rows).toEqual(stored.slice(0, 30))
})

it('divides goods among grids that have no hole', async () => {
  const { list, settle } = await open(95, 9000, { layout: 'goods' })
  const counts = () => [...document.querySelectorAll('.goods-grid')].map(grid => grid.childElementCount)
  expect(counts()).toEqual([50, 45])
  // A new object with the same id is enough to remove the row. The first grid is filled up from
  // the second, so only the last one gets shorter.
  list.remove({ id: 3 })
  await settle()
  expect(counts()).toEqual([50, 44])
})

it('stands whole while a way back leads to its screen, and keeps its first pages after that', async () => {
  const seed: OpenOptions['seed'] = ({ goods }) => {
    const one = goods.find(({ mallType }) => mallType === '4')!
    goods.push(...Array.from({ length: 70 }, (_, at) => ({ ...one, id: `many${at}`, goodsNo: `many${at}` })))
  }
  fakeTimers()
  const { app, platform, settle } = await openApp('my', { seed })
  // The last of the goods is one of the copies, so its midType leads to a list with at least 71:
  // the 70 copies and their model.
  const { midType } = platform.db.goods.at(-1)!
  const open = () => app.open('mallTwoGoodsList', { ClassId: midType, ClassName: '模架', ClassNumber: 2 })
  const goods = () => document.querySelectorAll('.goods-card').length
  // Timers are fake here, so what a change of screen leaves to them runs only when the clock is
  // moved on.
  async function go(move: () => unknown) {
    await move()
    await settle()
    vi.advanceTimersByTime(1000)
    await settle()
  }
  // Without an end to be seen, the list loads all.
  const height = vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(700)
  await go(open)
  height.mockRestore()
  const all = goods()
  expect(all).toBeGreaterThan(70)
  await go(() => app.push('helpCenter'))
  await go(app.back)
  expect(goods()).toBe(all)
  // This leaves the list by going back, so no way back leads to it any more and only 50 goods are
  // kept for the next opening.
  await go(app.back)
  await go(open)
  expect(goods()).toBe(50)
})
