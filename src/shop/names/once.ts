/*
 * Wraps the plain calls of a name book so that a repeated try does not repeat its effect. Each
 * deed gets a name made of the book's kind and its content, and a way to look up in the lists
 * whether it has already happened. `create` and `add` may also be handed what an earlier try of
 * the same entry has made, and then correct that instead of adding a second one.
 */
import type { App } from '@/core/app'
import { contentOf, newIn, type ListFlag } from '@/core/deed'
import { isDone, type Reply } from '@/core/reply'
import type { Name, NameBook, NewName, TopName } from './book'

interface NameCalls extends Pick<NameBook, 'list' | 'read' | 'rename'> {
  /** Tells the deeds of one book from those of another. */
  kind: string
  insert(name: string, below: NewName[], price: string): Promise<Reply>
  insertBelow(top: TopName, name: string): Promise<Reply<{ id: Name['id'] }>>
  delete(name: Name): Promise<Reply>
}

/** Adds, changes and deletes the names of a book, each once, also when an answer is lost. */
export function createOnce(app: App, calls: NameCalls): Pick<NameBook, 'create' | 'add' | 'rename' | 'remove'> {
  const { kind, list, read, rename, insert, insertBelow } = calls

  // Both levels in one list, so that a name is found by its id wherever it stands.
  const readNames = async () => (await list()).flatMap(top => [top, ...top.below])

  const remove = (name: Name) =>
    app.deleteRecord({
      name: `${kind} ${name.id}`,
      isThere: async () => (await readNames()).some(({ id }) => id === name.id),
      send: () => calls.delete(name),
    })

  return {
    remove,
    rename: (former, text, top) =>
      app.makeSure({
        name: `${kind} ${former.id} to ${text}`,
        // Id and text must both fit: another name with the same text does not prove this change.
        isSo: async () => (await readNames()).some(({ id, name }) => id === former.id && name === text),
        send: () => rename(former, text, top),
      }),
    create(name, below, entry, price) {
      const added = newIn(async () => (await list()).filter(top => top.name === name), 'id')
      return app.doOnce<Reply, TopName>({
        name: `${kind} ${contentOf({ name, below, price })}`,
        entry,
        ...added,
        async send(made) {
          if (!made) return insert(name, below, price)
          // Order counts here: the same lines below in another order make a different entry.
          const namesOf = (top: string, lines: NewName[]) => [top, ...lines.map(line => line.name)].join()
          // Prices are compared as numbers, so "12.50" equals 12.5, and an empty one equals 0.
          const isSame =
            namesOf(made.name, made.below) === namesOf(name, below) && Number(made.price ?? 0) === Number(price || 0)
          // What was made is already right, so success is answered without a request.
          if (isSame) return { code: 1 }
          // A differing one is removed as a whole and inserted anew, as its lines and price may
          // differ too.
          await remove(made)
          await added.check()
          return insert(name, below, price)
        },
      })
    },
    add: (top, text, entry) =>
      app.doOnce<Reply<{ id: Name['id'] }>, Name>({
        name: `${kind} ${text} below ${top.id}`,
        entry,
        ...newIn(async () => (await read()).below.filter(({ name }) => name === text), 'id'),
        async send(made) {
          if (!made) return insertBelow(top, text)
          // A single name below needs only its text changed and keeps its id, which the answer has
          // to carry as an insert's would.
          const answer = await rename(made, text, top)
          return isDone(answer) ? { code: 1, id: made.id } : { code: answer.code, msg: answer.msg }
        },
      }),
  }
}

/** Has lists read anew when they are shown again: also a request whose answer is lost may change something. */
export const createChanging =
  (app: App, ...flags: ListFlag[]) =>
  <Answer extends Reply>(request: Promise<Answer>) => {
    for (const flag of flags) app.storage.set(flag, 1)
    return request
  }
