import type { App } from './app'
import { ignoreRefusal, isDone, isRefused, Refusal, type Reply } from './reply'
import { LostAnswer } from './request'
import type { StorageKeys } from './storage'

/** Has a kept list load anew when it is shown again. */
export type ListFlag = Extract<keyof StorageKeys, `${string}Update` | `${string}UpdateData`>

export interface Deed<Result, Made extends Result = Result> {
  /** What is done, with all that tells it from another one: by this name a later try knows the earlier one. */
  name: string
  /** What the user enters it in, such as a form: another try from there is the same one, corrected. */
  entry?: object
  /** Money is at stake: what is in doubt is still known after a reload. */
  isMoney?: boolean
  /** Has the kept list of such records load anew, also when no answer tells whether something was done. */
  list?: ListFlag
  /** What speaks against it, asked before each try that sends something new; it may reject, since nothing was sent yet. */
  check?(): Promise<NoInfer<Result> | undefined>
  /**
   * Looks for what this try has made since then, by the server's clock, and gives the answer that was lost, with what a
   * later try needs; undefined when there is nothing. A refusal says neither: it rejects, as rowsIn() does. It may run
   * when the user has typed something else already.
   */
  find(since: number): Promise<Made | undefined>
  /** For what nobody can look up: asks the user before a later try. His answer counts as if it had been found. */
  ask?(): Promise<Made | undefined>
  /** Brings up to date what an earlier try has made, or leaves it as it is: `made ?? app.post(…)`. */
  send(made: Made | undefined): Result | Promise<Result>
}

interface EnteredRecord<Result> extends Pick<Deed<Result>, 'name' | 'entry' | 'check' | 'list'> {
  /** The number of the stored record; a new one has none. */
  id?: string
  /** Looks for the new record that a lost try has made since then. */
  find(since: number): Promise<(NoInfer<Result> & { id: string }) | undefined>
  write(id?: string): Promise<Result>
}

interface Change<Found> extends Pick<Deed<Reply>, 'name' | 'entry' | 'check' | 'isMoney'> {
  /** What the user has entered: he may correct it after a lost answer. */
  content?: object
  /** The server takes the same once more, in place of the former; else the user is told that the former one stands. */
  takesCorrections?: boolean
  /** Gives what it has found, or anything else that tells yes from no. */
  isSo(since: number): Promise<Found | false | undefined>
  send(): Promise<Reply>
}

interface DeedServices {
  /**
   * For what the server may do only once: orders, payments, publications. A lost answer isn't "nothing happened": what
   * it has made is looked for before the same can be sent again. It rejects when nothing was done, or when nobody knows
   * yet; then the next try looks first, also from another screen, and asks the user when the server refuses to tell.
   */
  doOnce<Result, Made extends Result = Result>(deed: Deed<Result, Made>): Promise<Result>
  /** Changes a stored record, or adds a new one: that only once. */
  saveRecord<Result>(record: EnteredRecord<Result>): Promise<Result>
  /** Has the server do what it answers with yes or no; after a lost answer `isSo` tells whether it has. */
  makeSure<Found>(change: Change<Found>): Promise<Reply<{ found?: Found }>>
  /**
   * Deletes a record; after a lost answer it finds out whether that is still there, and after a refusal, too: another
   * phone may have been faster.
   */
  deleteRecord(record: { name: string; isThere(): Promise<unknown>; send(): Promise<Reply> }): Promise<Reply>
}

declare module './app' {
  interface App extends DeedServices {}
}

declare module './storage' {
  interface StorageKeys {
    /** JSON text of the deeds in doubt that money depends on. */
    deedsInDoubt: string
  }
}

interface Doubt extends Pick<Deed<unknown>, 'name' | 'entry' | 'isMoney'> {
  account: string
  /** By the phone's clock. */
  since: number
  /** Gone after a reload. */
  find?: Deed<unknown>['find']
}

const unsure = '上次提交未收到回复，暂时无法确认是否成功。是否再次提交？'

export function createDeedServices(app: App): DeedServices {
  const { storage, me } = app
  let doubts = storage.recall<Doubt[]>('deedsInDoubt') ?? []

  function keep(changed: Doubt[]) {
    doubts = changed
    const kept = doubts.filter(({ isMoney }) => isMoney)
    if (kept.length) storage.set('deedsInDoubt', JSON.stringify(kept.map(({ entry: _, ...doubt }) => doubt)))
    else storage.remove('deedsInDoubt')
  }

  /** Asked each time: phones set their clocks right now and then. */
  async function byServer(time: number) {
    const now = Number(await app.post('/userOrder/queryCurrentTime'))
    if (!now) throw new LostAnswer('The server has not told its time')
    // The answer took a while, so this is rather too early than too late; and some records tell no more than the second.
    return Math.floor((time + now - Date.now()) / 1000) * 1000
  }

  /** What each change has brought to the server, if that has got it. */
  const contents = new Map<string, string>()
  const ownDoubts = () => doubts.filter(({ account }) => account === me.ownNo)

  /** What a try in doubt has made, if the server tells. */
  const look = async <Made>({ find, since }: Doubt, { find: ownFind }: Pick<Deed<unknown, Made>, 'find'>) =>
    (await (find ?? ownFind)(await byServer(since))) as Made | undefined

  /** What earlier tries have made, as the server or else the user tells. */
  async function findEarlier<Result, Made extends Result>(earlier: Doubt[], deed: Deed<Result, Made>) {
    if (!earlier.length) return undefined
    let made: Made | undefined
    try {
      for (const doubt of earlier) made ??= await look(doubt, deed)
    } catch (error) {
      // Some servers refuse a list because it is empty: nobody but the user can end that doubt.
      if (!(error instanceof Refusal) || !(await app.ask(unsure))) throw error
    }
    return made ?? deed.ask?.()
  }

  const services: DeedServices = {
    async doOnce<Result, Made extends Result>(deed: Deed<Result, Made>) {
      const { name, entry, isMoney, list, check, find, send } = deed
      if (list) storage.set(list, 1)
      const earlier = ownDoubts().filter(doubt => doubt.name === name || (entry && doubt.entry === entry))
      let made = await findEarlier(earlier, deed)
      const refusal = made === undefined ? await check?.() : undefined
      if (refusal !== undefined) return refusal

      const known = earlier.find(doubt => doubt.name === name)
      // A correction concerns the record of the first try, so the search begins at that time.
      const since = made === undefined ? Date.now() : Math.min(...earlier.map(each => each.since))
      const doubt: Doubt = { find, since, ...known, name, entry, isMoney, account: me.ownNo }
      keep([...doubts.filter(other => other !== known), doubt])
      /** Takes this try out of the doubts, as if it had never been. */
      const forget = () => keep([...doubts.filter(other => other !== doubt), ...(known ? [known] : [])])
      let result: Result
      try {
        result = await send(made)
      } catch (error) {
        const isLost = error instanceof LostAnswer
        if (!isLost) forget()
        if (!isLost || made !== undefined) throw error
        made = await look(doubt, deed).catch(ignoreRefusal)
        // A slow server may still do it, and a refusal tells nothing: then the next try looks again.
        if (made === undefined) throw error
        result = known ? await send(made) : made
      }
      // The correction was refused, but the record that it was about is there: the next try has to find it.
      const isStanding = entry && made !== undefined && isRefused(result)
      if (isStanding) forget()
      else keep(doubts.filter(other => other !== doubt && !earlier.includes(other)))
      return result
    },

    saveRecord({ id, write, ...deed }) {
      if (id) {
        if (deed.list) storage.set(deed.list, 1)
        return write(id)
      }
      return services.doOnce({
        ...deed,
        async send(made) {
          // Should this answer be lost, too, find() looks under the corrected name: check() notes who has that already.
          if (made) await deed.check?.()
          return write(made?.id)
        },
      })
    },

    makeSure<Found>({ isSo, send, content = {}, takesCorrections, ...deed }: Change<Found>) {
      const entered = contentOf(content)
      return services.doOnce<Reply<{ found?: Found }>>({
        ...deed,
        async find(since) {
          const found = await isSo(since)
          return found ? { code: 1, found } : undefined
        },
        async send(made) {
          const isSame = (contents.get(deed.name) ?? entered) === entered
          if (!made) contents.set(deed.name, entered)
          if (!made || (takesCorrections && !isSame)) return send()
          if (!isSame) await app.tell('上一次已提交成功，之后的修改未生效')
          return made
        },
      })
    },

    deleteRecord: ({ name, isThere, send }) =>
      services.makeSure({
        name: `deletion of ${name}`,
        isSo: async () => !(await isThere()),
        async send() {
          const answer = await send()
          if (isDone(answer)) return answer
          return (await isThere().catch(() => true)) ? answer : { code: 1 }
        },
      }),
  }
  return services
}

/** All that is sent, for a deed's name; a file is known by its size. */
export const contentOf = (fields: object) =>
  JSON.stringify(fields, (_, value) => (value instanceof Blob ? value.size : value))

/**
 * For records that don't say when they were made: looks for what has come to a list since the first try. One that is
 * refused before that stops nobody, as some servers refuse a list because it is empty; but later nobody can tell what
 * is new there.
 */
export function newIn<Row>(read: () => Promise<readonly Row[]>, key: keyof Row) {
  let known: unknown[] | undefined
  return {
    async check(): Promise<undefined> {
      const rows = await read().catch(ignoreRefusal)
      known = rows?.map(row => row[key])
    },
    async find() {
      const added = (await read()).find(row => !known?.includes(row[key]))
      if (added && !known) throw new Refusal()
      return added && { ...added, code: 1 }
    },
  }
}
