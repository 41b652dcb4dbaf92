/*
 * Runs the downloads screen through whole user journeys on a simulated phone, where the tests
 * themselves decide when a transfer progresses or ends. A lesson found in the platform's data is
 * handed over by `keepLesson`, then taps and the text on screen show what became of it. Reloading
 * the app from an earlier screen shows what outlasts a new start, so there the order counts: keep,
 * end or delete, settle, then reload.
 */
import { expect, it } from 'vitest'
import { openApp, reloadApp } from '../../../tests/openApp'
import type { LessonDetail } from '../calls'
import { keepLesson } from './copies'

type Screen = Awaited<ReturnType<typeof openApp>>
/**
 * Document order, from top to bottom, which the comparisons with the reversed names rely on.
 */
const shown = () => [...document.querySelectorAll('.lesson-row .cover')].map(row => row.textContent)

/**
 * Takes the names one after another and returns only when a further transfer has begun for the
 * last of them, so it can't be used while something holds transfers back.
 */
async function keep(screen: Screen, ...names: string[]) {
  const { app, platform, settle, until } = screen
  for (const name of names) {
    const lesson = platform.db.lessons.find(({ courseName }) => courseName === name)!
    const series = platform.db.series.find(({ seriesId }) => seriesId === lesson.seriesId)
    await app.push('platformCourseMy')
    await settle()
    // Counted before the handover: a transfer that begins at once would otherwise be missed and
    // the wait would not end.
    const before = screen.phone.downloads.all.length
    // Later spreads win, so fields that both have come from the directory. A lesson without one
    // spreads undefined, which adds nothing.
    await keepLesson(app, { ...lesson, ...series, price: 0, craftsmanId: lesson.owner } as unknown as LessonDetail)
    await until(() => screen.phone.downloads.all.length > before)
    await settle()
  }
}

const names = ['型腔刀路怎么排', '等高与环绕 选哪个', '随形水路 从布置到打印']

it('has after a new start what was complete, and fetches the others once the line is back', async () => {
  const first = await openApp('platformCourseMy', { as: 'friend' })
  await keep(first, ...names)
  expect(shown()).toEqual(names.toReversed())
  // Index 2 is the lesson kept first, `names[0]`: it is the one that plays from its directory at
  // the end.
  first.phone.downloads.all[2]!.end(200)
  await first.until(() => first.text().includes('下载成功'))
  await first.tap('已缓存')
  expect(first.text()).toMatch(/CNC编程进阶\s*共1节/)
  await first.settle()

  const second = await reloadApp(first)
  await second.until(() => second.phone.downloads.all.length === 2)
  // Goes through a copy, as ended transfers leave the list: two end here, one is begun again by
  // the tap, and the count is then 1.
  for (const { end } of [...second.phone.downloads.all]) end(0)
  await second.until(() => second.text().includes('已暂停'))
  await second.tap(names[1]!)
  expect(second.phone.downloads.all).toHaveLength(1)
  await second.tap('已缓存')
  await second.tap('CNC编程进阶')
  await second.tap(names[0]!)
  expect(second.phone.log.join()).toMatch(/video: phone:_doc\/download\/\d+\.mp4/)
})

it('forgets a download that is deleted while it starts', async () => {
  const screen = await openApp('platformCourseMy', { as: 'friend' })
  const { tap, phone, text, until, platform, app } = screen
  await keep(screen, names[0]!)
  // Held from before the deletion, which empties the list, so that it can still report afterwards.
  const [load] = phone.downloads.all
  await tap('管理')
  await tap('删除')
  expect(text()).toContain('请选择要删除的任务')
  await tap(names[0]!)
  expect(text()).toContain('全选(1)')
  await tap('删除')
  await tap('确定')
  await until(() => text().includes('暂无下载任务'))
  expect(phone.downloads.all).toEqual([])
  await tap('完成')
  await keep(screen, names[0]!)
  // A late report from the deleted transfer, while the same lesson is waiting anew: the new entry
  // must still say that it is preparing.
  load!.progress(1, 2)
  await screen.settle()
  expect([text().includes('准备下载'), platform.db.lessons.length > 0, app.$toast.text.value]).toEqual([true, true, ''])
})

it('deletes a download that is complete by the time the user agrees', async () => {
  const screen = await openApp('platformCourseMy', { as: 'friend' })
  const { tap, phone, text, until } = screen
  await keep(screen, names[0]!)
  await tap('管理')
  await tap(names[0]!)
  await tap('删除')
  // Ends between the question and the consent, so the entry has moved to the kept lessons by the
  // time it is to be deleted.
  phone.downloads.all[0]!.end(200)
  await until(() => text().includes('下载成功'))
  await tap('确定')
  await tap('已缓存')
  expect(text()).toContain('暂无缓存记录')
})

it('shows on a full phone what it keeps, and deletes it for good', async () => {
  const first = await openApp('platformCourseMy', { as: 'friend' })
  await keep(first, names[0]!)
  first.phone.downloads.all[0]!.end(200)
  await first.until(() => first.text().includes('下载成功'))
  await first.settle()
  const { stored } = first.phone
  const { size } = stored
  const write = stored.set.bind(stored)
  stored.set = (path, bytes) => {
    // Full means as many entries as at the start of the simulation: even overwriting fails until
    // something is removed, which makes room again.
    if (stored.size === size) throw new Error('QuotaExceededError')
    return write(path, bytes)
  }
  const second = await reloadApp(first)
  await second.tap('已缓存')
  await second.tap('管理')
  await second.tap('CNC编程进阶')
  await second.tap('删除')
  await second.tap('确定')
  await second.until(() => second.text().includes('暂无缓存记录'))
  await second.settle()
  // Only another start shows that the deletion was stored and not just taken off the screen.
  const third = await reloadApp(second)
  await third.tap('已缓存')
  expect(third.text()).toContain('暂无缓存记录')
})

it('tells names with commas apart after a new start', async () => {
  const first = await openApp('platformCourseMy', {
    as: 'friend',
    seed: ({ lessons }) => void (lessons.find(({ courseName }) => courseName === names[0])!.courseName = '粗,中,精'),
  })
  await keep(first, '粗,中,精')
  const second = await reloadApp(first)
  await second.until(() => second.phone.downloads.all.length)
  // The stored name is `粗，中，精,CNC编程进阶`, whose single plain comma splits it into lesson and
  // directory. With plain commas throughout, the lesson would read back as 粗 and its directory as
  // 中.
  expect(second.text()).toMatch(/粗，中，精\s*CNC编程进阶/)
})

it('begins each download once, also for users who come and go before the table of downloads has come', async () => {
  const first = await openApp('platformCourseMy', { as: 'friend' })
  await keep(first, names[0]!)
  first.app.backPage()
  await first.settle()
  const screen = await reloadApp(first)
  const { app, phone, platform, settle, until } = screen
  const { open } = phone.database
  let come = () => {}
  const isThere = new Promise<void>(resolve => (come = resolve))
  // Opening the table waits until `come` is called, so the lessons below are handed over and their
  // screens left before it answers.
  phone.database.open = (...which) => isThere.then(() => open(...which))
  for (const name of names.slice(1)) {
    const lesson = platform.db.lessons.find(({ courseName }) => courseName === name)!
    await keepLesson(app, { ...lesson, craftsmanId: lesson.owner } as unknown as LessonDetail)
    await settle()
    app.backPage()
    await settle()
  }
  come()
  await until(() => phone.downloads.all.length > 2)
  await app.push('userCoursesDownloadList')
  await settle()
  expect(shown()).toEqual(names.toReversed())
  // Checked after the screen is opened once more, since that must not begin a second transfer for
  // a lesson already under way.
  expect(phone.downloads.all).toHaveLength(names.length)
})
