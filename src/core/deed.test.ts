/*
 * Checks that a deed whose answer was lost is neither done twice nor forgotten. Arrays stand for
 * the server's records: typically a first try rejects with LostAnswer, the line comes back, a
 * later try follows, and then what is stored or how often something was sent is compared. The
 * doubts live in the app's deed services, so the tries of one test share one app, save where a
 * reload is played.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { openApp, type OpenOptions } from '../../tests/openApp'
import { newIn } from './deed'
import { Refusal } from './reply'
import { LostAnswer } from './request'

/** A list of the server's, and a line to it that may lose answers, also those of what was stored. */
async function openList(
  rows: { id: number; title: string; qty: number; time: number }[] = [],
  options: OpenOptions = {},
) {
  const { app, ...client } = await openApp('helpCenter', { as: 'buyer', ...options })
  // With isDead, send() still stores, but its answer is lost and find() fails, too, so the deed
  // stays in doubt. Without stores nothing arrives at all. As for correction, 'refused' leaves the
  // rows alone, while 'lost' stores first and then throws.
  const line = { isDead: false, stores: true, correction: '' as '' | 'lost' | 'refused' }
  const answer = <Answer>(value: Answer) => {
    if (line.isDead) throw new LostAnswer()
    return value
  }
  const publish = (title: string, qty: number, more: { entry?: object; isMoney?: boolean } = {}) =>
    app.doOnce({
      name: `demand ${title}`,
      ...more,
      find: async since => answer(rows.find(row => row.title === title && row.time >= since)),
      async send(made) {
        if (line.correction === 'refused') return { title, code: 0 }
        if (line.stores) {
          // Changes the row in place: it keeps its time, by which a later try finds it.
          if (made) Object.assign(made, { title, qty })
          else rows.push({ id: rows.length, title, qty, time: client.platform.now() })
        }
        if (line.correction) throw new LostAnswer()
        return answer({ title })
      },
    })
  return { app, ...client, rows, line, publish, shown: () => rows.map(({ title, qty }) => `${title} ${qty}`) }
}

it('adds nothing twice, and takes what is corrected', async () => {
  const { line, publish, shown } = await openList()
  const entry = {}
  line.isDead = true
  await expect(publish('bolts', 2, { entry })).rejects.toThrow(LostAnswer)
  line.isDead = false
  // The new title matches no doubt, but the entry does. The search is the first try's own, which
  // still looks for bolts; the row found is renamed to nuts.
  expect(await publish('nuts', 500, { entry })).toMatchObject({ title: 'nuts' })
  expect(shown()).toEqual(['nuts 500'])

  // Nothing is in doubt any more: another one of the same form is new.
  await publish('nuts', 3, { entry })
  expect(shown()).toEqual(['nuts 500', 'nuts 3'])
})

it.each(['lost', 'refused'] as const)('keeps to one record when its correction is %s', async fault => {
  const { line, publish, shown } = await openList()
  const clock = vi.spyOn(Date, 'now')
  onTestFinished(() => clock.mockRestore())
  const entry = {}
  line.isDead = true
  await expect(publish('bolts', 2, { entry })).rejects.toThrow(LostAnswer)
  // Five seconds pass between the tries. The second doubt has to keep the first try's time: from
  // its own time on, the row would seem too old after a lost correction, and the third try would
  // add another.
  clock.mockReturnValue(Date.now() + 5000)
  Object.assign(line, { isDead: false, correction: fault })
  await publish('nuts', 2, { entry }).catch(() => {})
  line.correction = ''
  // After a lost correction the row is called nuts, so the second doubt finds it; after a refused
  // one it is still bolts, and the first doubt does.
  await publish('screws', 2, { entry })
  expect(shown()).toEqual(['screws 2'])
})

it.each(['', { code: 0 }])(
  'finds the record of a lost try, and no older one, after the clock was answered with %j',
  async answer => {
    // The old row stands first with time 1: a search that began too early would take it and leave
    // 'bolts 2' twice.
    const { platform, line, publish, shown } = await openList([{ id: 0, title: 'bolts', qty: 1, time: 1 }])
    // As a number, '' is 0 and the object is NaN. byServer() rejects on both, so the first try
    // stays in doubt.
    platform.delays.push({ path: '/userOrder/queryCurrentTime', answer, times: 1 })
    line.isDead = true
    await expect(publish('bolts', 2)).rejects.toThrow(LostAnswer)
    line.isDead = false
    await publish('bolts', 2)
    expect(shown()).toEqual(['bolts 1', 'bolts 2'])
  },
)

it('finds what a lost try has made after the phone has set its clock right', async () => {
  const { platform, line, publish, shown } = await openList()
  const now = Date.now
  onTestFinished(() => void vi.restoreAllMocks())
  platform.now = () => now()
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => now() - 5000)
  for (const title of ['bolts', 'nuts']) {
    line.isDead = true
    await expect(publish(title, 2)).rejects.toThrow(LostAnswer)
    line.isDead = false
    await publish(title, 2)
    // From here on the phone's clock is right. A difference of 5000 ms kept from the first round
    // would start the search for nuts five seconds too late, and nuts would be stored twice.
    clock.mockImplementation(now)
  }
  expect(shown()).toEqual(['bolts 2', 'nuts 2'])
})

it('finds a record that tells no time under each name that it was given', async () => {
  const { app } = await openApp('helpCenter', { as: 'buyer' })
  const rows = [{ id: '1', name: 'nuts' }]
  const entry = {}
  let isDead = false
  function answer<Answer>(value: Answer) {
    if (isDead) throw new LostAnswer()
    return value
  }
  const save = (name: string) =>
    app.saveRecord({
      name,
      entry,
      ...newIn(async () => answer(rows.filter(row => row.name === name)), 'id'),
      async write(id) {
        if (id) rows.find(row => row.id === id)!.name = name
        else rows.push({ id: '2', name })
        isDead = name !== 'pins'
        return answer({ code: 1 })
      },
    })
  // Row 2 is made as bolts and renamed at each turn. In the turn of nuts, check() notes id 1
  // before the renaming, so the turn of screws passes over row 1 and finds row 2. Each doubt looks
  // under its own name, and only the latest still fits.
  for (const name of ['bolts', 'nuts', 'screws']) {
    await expect(save(name)).rejects.toThrow(LostAnswer)
    isDead = false
  }
  await save('pins')
  expect(rows.map(({ name }) => name)).toEqual(['nuts', 'pins'])
})

it('lets the first record be made where the server refuses an empty list', async () => {
  const { check } = newIn(() => Promise.reject(new Refusal('没有数据')), 'id')
  await expect(check()).resolves.toBeUndefined()
})

it.each([
  [false, '确定', 2],
  [true, '取消', 1],
] as const)(
  'asks before it sends a first record again where the server refuses an empty list (stored: %s)',
  async (isStored, button, sent) => {
    const { app, tap, settle } = await openApp('helpCenter', { as: 'buyer' })
    const rows: { id: string }[] = []
    async function read() {
      if (!rows.length) throw new Refusal('没有数据')
      return rows
    }
    const write = vi.fn(async () => ({ code: 1 }))
    write.mockImplementationOnce(async () => {
      if (isStored) rows.push({ id: '1' })
      throw new LostAnswer()
    })
    const save = () => app.saveRecord({ name: 'nuts', ...newIn(read, 'id'), write })
    // Both cases leave find() with a refusal: either the list is still empty, or it has a row, but
    // check() could note nothing to compare it with.
    await expect(save()).rejects.toThrow(LostAnswer)
    const later = save().catch(error => error)
    await settle()
    await tap(button)
    expect(await later).toEqual(button === '确定' ? { code: 1 } : expect.any(Refusal))
    expect(write).toHaveBeenCalledTimes(sent)
  },
)

it('tells a later deed from the one in doubt, but for the same name', async () => {
  const { line, publish, shown } = await openList()
  line.isDead = true
  await expect(publish('bolts', 2, { entry: {} })).rejects.toThrow(LostAnswer)
  line.isDead = false
  // Each {} is an object of its own, so nuts matches neither by name nor by entry. The later bolts
  // match by name and change the first row.
  await publish('nuts', 1, { entry: {} })
  await publish('bolts', 5, { entry: {} })
  expect(shown()).toEqual(['bolts 5', 'nuts 1'])
})

it('keeps a deed in doubt when another one fails that began before', async () => {
  const { app, line, publish, shown } = await openList()
  let fail!: (cause: Error) => void
  const send = () => new Promise<never>((_, reject) => (fail = reject))
  const other = app.doOnce({ name: 'order', find: async () => undefined, send })
  line.isDead = true
  await expect(publish('bolts', 2)).rejects.toThrow(LostAnswer)
  // This is no lost answer, so the order leaves the doubts. Only that one may go: putting back the
  // list from before it began would drop bolts, which would then be stored twice.
  fail(new Error('Signed out'))
  await expect(other).rejects.toThrow('Signed out')
  line.isDead = false
  await publish('bolts', 2)
  expect(shown()).toEqual(['bolts 2'])
})

it('sends again what has never arrived', async () => {
  const { line, publish, shown } = await openList()
  Object.assign(line, { isDead: true, stores: false })
  await expect(publish('bolts', 2)).rejects.toThrow(LostAnswer)
  // Fails while it looks for the first try, before send() runs; the doubt stays.
  await expect(publish('bolts', 2)).rejects.toThrow(LostAnswer)
  Object.assign(line, { isDead: false, stores: true })
  await publish('bolts', 2)
  expect(shown()).toEqual(['bolts 2'])
})

it('asks for hindrances only before it sends something new', async () => {
  const { app } = await openList()
  const check = vi.fn(async () => undefined as string | undefined)
  const find = vi.fn(async (): Promise<string | undefined> => 'found')
  const post = vi.fn(async () => 'sent')
  const act = () => app.doOnce({ name: 'order', check, find, send: made => made ?? post() })
  post.mockRejectedValueOnce(new LostAnswer())
  find.mockRejectedValueOnce(new LostAnswer())
  await expect(act()).rejects.toThrow(LostAnswer)
  // The first find() was lost as well; this one gives the result, so neither check() nor post()
  // runs again.
  expect(await act()).toBe('found')
  expect(check).toHaveBeenCalledTimes(1)
  check.mockResolvedValueOnce('refused')
  expect(await act()).toBe('refused')
  expect(post).toHaveBeenCalledTimes(1)
})

it('asks the user what nobody can look up before each later try, never right after a lost answer', async () => {
  const { app } = await openList()
  const ask = vi.fn(async (): Promise<'left' | undefined> => undefined)
  const post = vi.fn(async () => {
    throw new LostAnswer()
  })
  const act = () => app.doOnce({ name: 'plan', find: async () => undefined, ask, send: left => left ?? post() })
  // The count runs on over both tries: the first has no earlier one to ask about, the second asks
  // once, gets undefined and sends again.
  for (const questions of [0, 1]) {
    await expect(act()).rejects.toThrow(LostAnswer)
    expect(ask).toHaveBeenCalledTimes(questions)
  }
  ask.mockResolvedValueOnce('left')
  expect(await act()).toBe('left')
  expect(post).toHaveBeenCalledTimes(2)
})

it.each([
  [true, ['Lin', 'Ling'], false],
  [false, ['Lin'], true],
])(
  'sends a corrected application once more only where the server takes it (%s)',
  async (takesCorrections, sent, isTold) => {
    const { app, text, tap, settle } = await openApp('helpCenter', { as: 'buyer' })
    const names: string[] = []
    let isDead = true
    const apply = (name: string) =>
      app.makeSure({
        name: 'application',
        content: { name },
        takesCorrections,
        async isSo() {
          if (isDead) throw new LostAnswer()
          return names.length
        },
        async send() {
          names.push(name)
          if (isDead) throw new LostAnswer()
          return { code: 1 }
        },
      })
    await expect(apply('Lin')).rejects.toThrow(LostAnswer)
    isDead = false
    // Not awaited yet: where corrections aren't taken, it waits until the user closes the notice.
    // The deed's name is the same, but the content has changed from Lin to Ling.
    const answer = apply('Ling')
    await settle()
    expect(text().includes('之后的修改未生效')).toBe(isTold)
    if (isTold) await tap('确定')
    expect(await answer).toMatchObject({ code: 1 })
    expect(names).toEqual(sent)
  },
)

it('knows after a reload what money depends on, for the account that did it', async () => {
  const first = await openList()
  first.line.isDead = true
  await expect(first.publish('bolts', 2, { isMoney: true })).rejects.toThrow(LostAnswer)
  await expect(first.publish('nuts', 2)).rejects.toThrow(LostAnswer)
  const { deedsInDoubt } = localStorage
  const again = async (options: OpenOptions) => {
    const { publish, shown } = await openList([...first.rows], options)
    for (const title of ['bolts', 'nuts']) await publish(title, 2)
    return shown()
  }
  const keys = { deedsInDoubt }
  // Only bolts were written out, and without their find(), as JSON keeps no functions: the new
  // deed's own one looks for them. Nothing is known of nuts, so they are added again.
  expect(await again({ keys })).toEqual(['bolts 2', 'nuts 2', 'nuts 2'])
  // The doubt belongs to the buyer's account, so the company adds both anew.
  expect(await again({ keys, as: 'company' })).toEqual(['bolts 2', 'nuts 2', 'bolts 2', 'nuts 2'])
})
