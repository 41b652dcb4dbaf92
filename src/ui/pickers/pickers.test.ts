/*
 * Drives the tree picker, the date picker and the image editor through a mounted screen, as a user
 * would: by tapping texts and reading what is shown. Each `open` helper takes the pick function
 * during setup, calls it and records its answer in a mock, so a test can tell "not answered yet"
 * from "answered with undefined". The screen has to settle after a call before there are options
 * to tap.
 */
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { defineComponent, h, KeepAlive, ref } from 'vue'
import { expectError } from '../../../tests/console'
import { mountScreen } from '../../../tests/mountScreen'
import ImageEditor from './ImageEditor.vue'
import { useDataPicker, type DataPickerOptions, type PickerNode } from './useDataPicker'
import { useDatePicker, type DatePickerOptions } from './useDatePicker'

/**
 * The branches differ in depth: the first has its leaf on the third level, the second on the
 * second.
 */
const regions = [
  { value: '44', text: '广东省', son: [{ value: '4419', text: '东莞市', son: [{ value: '441900', text: '长安镇' }] }] },
  { value: '33', text: '浙江省', son: [{ value: '3302', text: '宁波市' }] },
]

describe('tree picker', () => {
  async function open(tree: PickerNode[], options?: Partial<DataPickerOptions<PickerNode>>) {
    let pickData!: ReturnType<typeof useDataPicker>
    const screen = mountScreen(() => {
      pickData = useDataPicker()
      return () => null
    })
    const answered = vi.fn()
    // The promise isn't awaited, since it settles only once the user has chosen or closed.
    void pickData(tree, { title: '', ...options }).then(answered)
    await screen.settle()
    // Gives undefined both before an answer and for a closed picker, but an empty array when
    // nothing was chosen and confirmed.
    const path = () => answered.mock.lastCall?.[0]?.map(({ text }: PickerNode) => text)
    return { ...screen, answered, path, tabs: () => screen.texts('nav button'), options: () => screen.texts('.option') }
  }

  it('goes down to a leaf, and back up to another branch', async () => {
    const before = JSON.stringify(regions)
    const { tap, tabs, options, path, answered } = await open(regions)
    await tap('广东省')
    await tap('东莞市')
    expect([tabs(), options()]).toEqual([['广东省', '东莞市', '请选择'], ['长安镇']])
    // This is the tab by now, as the options are those of the third level. Choosing another
    // province then drops the city below the old one.
    await tap('广东省')
    await tap('浙江省')
    expect([tabs(), options()]).toEqual([['浙江省', '请选择'], ['宁波市']])
    expect(answered).not.toHaveBeenCalled()
    await tap('宁波市')
    expect(path()).toEqual(['浙江省', '宁波市'])
    // The answered nodes come without their children, yet the tree passed in must stay as it was,
    // so the picker may not empty `son` on the caller's own nodes.
    expect(answered.mock.lastCall![0][0].son).toEqual([])
    expect(JSON.stringify(regions)).toBe(before)
  })

  it('confirms above a leaf, or nothing at all', async () => {
    const one = await open(regions, { confirm: true })
    // With `confirm` the choice is answered by the button, so it may end above a leaf.
    await one.tap('广东省')
    await one.tap('确定')
    expect(one.path()).toEqual(['广东省'])
    const none = await open(regions, { confirm: true })
    await none.tap('确定')
    expect(none.path()).toEqual([])
  })

  it('opens on the present choice, which can be taken back', async () => {
    // `start` holds the texts of the path, parted by spaces. The picker shows the level of the
    // last one, with a further tab for what can still be chosen below it.
    const { tap, tabs, texts, path } = await open(regions, { confirm: true, start: '广东省 东莞市' })
    expect([tabs(), texts('[aria-pressed=true]')]).toEqual([['广东省', '东莞市', '请选择'], ['东莞市']])
    await tap('清除')
    expect([tabs(), texts('[aria-pressed=true]')]).toEqual([['请选择'], []])
    await tap('确定')
    expect(path()).toEqual([])
  })

  it.each([
    ['a filter that narrows nothing', '', ['不限']],
    ['a field without a value', undefined, []],
  ])('marks "不限" only for %s', async (_, start, marked) => {
    // An empty string is a value here and matches the option whose value is ''; undefined matches
    // none. In neither case is there anything to clear.
    const { texts } = await open([{ value: '', text: '不限' }, ...regions], { confirm: true, start })
    expect(texts('[aria-pressed=true]')).toEqual(marked)
    expect(texts('button')).not.toContain('清除')
  })

  it('stays open while the choice is refused', async () => {
    const { tap, app, answered, path } = await open(
      [
        { value: 1, text: '男' },
        { value: 0, text: '女' },
      ],
      {
        // A refused choice neither closes the picker nor answers, so the user can choose again at
        // once.
        accept: ([sex]) => sex!.text === '女',
      },
    )
    await tap('男')
    expect(app.caches.index.dataPickerPage).toBe(true)
    expect(answered).not.toHaveBeenCalled()
    await tap('女')
    expect(app.caches.index.dataPickerPage).toBe(false)
    expect(path()).toEqual(['女'])
  })

  it.each([
    ['the back key', ({ app }: Awaited<ReturnType<typeof open>>) => app.layers.close('dataPicker')],
    [
      'the store',
      ({ app }: Awaited<ReturnType<typeof open>>) => app.caches.index.updateDataPickerPage({ type: false }),
    ],
    ['its cross', ({ tap }: Awaited<ReturnType<typeof open>>) => tap('关闭')],
  ])('answers nothing when closed by %s', async (_, close) => {
    const picker = await open(regions)
    await close(picker)
    await picker.settle()
    // Exactly once matters: closing passes through the layer and the store, and neither may answer
    // a second time.
    expect(picker.answered).toHaveBeenCalledExactlyOnceWith(undefined)
    expect(picker.app.layers.isOpen('dataPicker')).toBe(false)
  })

  it('stays closed when its screen was left before there was something to choose from', async () => {
    const isLeft = ref(false)
    let pickData!: ReturnType<typeof useDataPicker>
    const Kept = defineComponent(() => {
      pickData = useDataPicker()
      return () => null
    })
    const { app, settle } = mountScreen(() => () => h(KeepAlive, null, () => h(isLeft.value ? 'i' : Kept)))
    // The screen is kept alive rather than unmounted, so its `pickData` can still be called after
    // the user has left, as when data arrives late.
    isLeft.value = true
    await settle()
    void pickData(regions, { title: '' })
    await settle()
    expect(app.layers.isOpen('dataPicker')).toBe(false)
  })

  it('leaves the user what he chooses from when more comes late', async () => {
    const pickers: ReturnType<typeof useDataPicker>[] = []
    const { app, settle, texts, tap } = mountScreen(() => {
      pickers.push(useDataPicker(), useDataPicker())
      return () => null
    })
    const [pickRegion, pickClass] = pickers as [(typeof pickers)[0], (typeof pickers)[0]]
    const region = pickRegion(regions, { title: '地区' })
    await settle()
    // One late call comes from another picker and one from the very picker that is open. Both get
    // undefined, while the first keeps its options and its pending answer.
    const others = [pickClass, pickRegion].map(pick => pick([{ value: 1, text: '注塑' }], { title: '领域' }))
    await settle()
    expect(texts('.option')).toEqual(['广东省', '浙江省'])
    await tap('浙江省')
    await tap('宁波市')
    expect((await region)?.at(-1)?.text).toBe('宁波市')
    expect([await Promise.all(others), app.layers.isOpen('dataPicker')]).toEqual([[undefined, undefined], false])
  })

  it('says that there is nothing to choose from', async () => {
    // An empty tree is answered without opening, so the caller isn't left waiting.
    const { app, answered } = await open([])
    expect(app.$toast.text.value).toBe('没有数据可以选择')
    expect(answered).toHaveBeenCalledWith(undefined)
    expect(app.caches.index.dataPickerPage).toBe(false)
  })
})

describe('date picker', () => {
  async function open(options: Partial<DatePickerOptions> = {}) {
    let pickDate!: ReturnType<typeof useDatePicker>
    const screen = mountScreen(() => {
      pickDate = useDatePicker()
      return () => null
    })
    const answered = vi.fn()
    // The fixed `endYear` keeps 2100 on offer for the leap year cases, whatever the current year
    // is.
    void pickDate({ title: '', endYear: 2100, ...options }).then(answered)
    await screen.settle()
    const choose = async (...names: string[]) => {
      // Taps go one after another, as each choice brings up the options of the next part.
      for (const name of names) await screen.tap(name)
    }
    return { ...screen, answered, choose, options: () => screen.texts('.option') }
  }

  it.each([
    [{ type: 'date' }, ['2024', '05', '09'], '2024-05-09'],
    [{ type: 'month' }, ['2024', '05'], '2024-05'],
    [{ type: 'Y' }, ['2024'], '2024'],
    [{ type: 'M' }, ['05'], '05'],
    [{ type: 'date hh:mm' }, ['2024', '05', '09', '08', '30'], '2024-05-09 08:30'],
    [{ type: 'hh:mm' }, ['08', '30'], '08:30'],
  ] as const)('%j', async (options, values, text) => {
    const { choose, answered } = await open(options)
    await choose(...values, '确定')
    // Entries of `list` may carry further fields, but their number and order must match.
    expect(answered.mock.lastCall![0]).toMatchObject({ text, list: values.map(value => ({ value })) })
  })

  // Years divisible by 100 are leap years only if 400 divides them too: 2000 has a 29 February,
  // 1900 and 2100 don't.
  it.each([
    ['2000', '02', 29],
    ['1900', '02', 28],
    ['2100', '02', 28],
    ['2024', '02', 29],
    ['2023', '02', 28],
    ['2023', '12', 31],
    ['2023', '11', 30],
  ])('%s-%s has %i days', async (year, month, days) => {
    const { choose, options } = await open({ beginYear: 1900 })
    await choose(year, month)
    expect(options().at(-1)).toBe(String(days))
  })

  it('offers 29 days in February before a year is chosen, and drops a day that a month lacks', async () => {
    const { choose, options, texts, app } = await open()
    // The month is reached through its tab, leaving the year open.
    await choose('月', '02')
    expect(options()).toHaveLength(29)
    // "2024年" is the tab of the chosen year. Changing it to 2023 leaves 28 days, so the 29 is
    // dropped while the month stays, and confirming is refused for want of a day.
    await choose('年', '2024', '02', '29', '2024年', '2023')
    expect(texts('nav button')).toEqual(['2023年', '02月', '日'])
    await choose('确定')
    expect(app.$toast.text.value).toBe('数据未选择完毕')
  })

  it('confirms by itself, once all is chosen and accepted', async () => {
    const { choose, answered, texts } = await open({
      confrim: 'y',
      type: 'month',
      // Refusing May shows that the picker stays on the months: June is tapped straight
      // afterwards, without choosing the year again.
      accept: date => date.text !== '2024-05',
    })
    expect(texts('header button')).toEqual([''])
    await choose('2024', '05')
    expect(answered).not.toHaveBeenCalled()
    await choose('06')
    expect(answered.mock.lastCall![0].text).toBe('2024-06')
  })

  it('lists the latest year first, or nothing for a span without years', async () => {
    expect((await open({ beginYear: 1974, endYear: 2024, sortY: 'a' })).options()[0]).toBe('2024')
    // Must come before the picker opens, which is when the error is logged. An equal begin and end
    // already count as a span without years.
    expectError('结束年份必须大于开始年份')
    const { options, choose, answered } = await open({ beginYear: 2024, endYear: 2024 })
    expect(options()).toEqual([])
    await choose('确定')
    expect(answered).toHaveBeenCalledWith({ text: '', list: [] })
  })
})

it('lets go of the user when the files that cut a picture never come', async () => {
  // `doMock` isn't hoisted and acts only on imports made after it. Its promise never settles, so
  // the load neither succeeds nor fails.
  vi.doMock('cropperjs', () => new Promise(() => {}))
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const close = vi.fn()
  const { app } = mountScreen(() => () => h(ImageEditor, { file: new File([], 'a.png'), format: {}, onClose: close }))
  document.querySelector('.image-editor img')!.dispatchEvent(new Event('load'))
  // The mask still holds the user at 29 s; at 30 s the editor gives up, lifts it and closes once.
  await vi.advanceTimersByTimeAsync(29_000)
  expect([app.layers.isOpen('mask'), close.mock.calls.length]).toEqual([true, 0])
  await vi.advanceTimersByTimeAsync(1000)
  expect([app.layers.isOpen('mask'), close.mock.calls.length]).toEqual([false, 1])
  expect(app.$toast.text.value).toBe('图片加载失败')
})
