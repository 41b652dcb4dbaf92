import type { Database, SqlJsStatic } from 'sql.js'
import type { Databases, SqlRow } from './phone'

/** Where databases last, and files, which may be larger than what a browser takes as bytes. */
export interface ByteStore<Content = Uint8Array> {
  load(path: string): Promise<Content | undefined>
  save(path: string, content: Content): Promise<void>
  remove(path: string): Promise<void>
}

export function createDatabases(bytes: ByteStore, loadSql: () => Promise<SqlJsStatic>): Databases {
  const open = new Map<string, { database: Database; path: string }>()
  let sql: Promise<SqlJsStatic> | undefined

  function get(name: string) {
    const entry = open.get(name)
    if (!entry) throw new Error(`The database ${name} isn't open`)
    return entry
  }

  return {
    async open(name, path) {
      sql ??= loadSql().catch(error => {
        sql = undefined
        throw error
      })
      const [{ Database }, content] = await Promise.all([sql, bytes.load(path)])
      if (!open.has(name)) open.set(name, { database: new Database(content), path })
    },
    async close(name) {
      open.get(name)?.database.close()
      open.delete(name)
    },
    async execute(name, statement, values = []) {
      const { database, path } = get(name)
      database.run(statement, values)
      // A table is kept with its first row: a full phone takes nothing, but what it holds can still be read.
      if (!/^create/i.test(statement)) await bytes.save(path, database.export())
    },
    async select(name, query, values = []) {
      const statement = get(name).database.prepare(query, values)
      const rows: SqlRow[] = []
      while (statement.step()) rows.push(statement.getAsObject() as SqlRow)
      statement.free()
      return rows
    },
  }
}

const storeName = 'files'

function openIndexedDb(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open('phone', 1)
    request.onupgradeneeded = () => request.result.createObjectStore(storeName)
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
}

/** Keeps them in IndexedDB, which outlives a reload and the clearing of local storage. */
export function createBrowserBytes<Content>(): ByteStore<Content> {
  let database: Promise<IDBDatabase> | undefined

  async function run<T>(mode: IDBTransactionMode, work: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
    const begin = async () => (await (database ??= openIndexedDb())).transaction(storeName, mode)
    // Phones close the connection while the page is in the background.
    const transaction = await begin().catch(() => {
      database = undefined
      return begin()
    })
    const request = work(transaction.objectStore(storeName))
    return new Promise((resolve, reject) => {
      transaction.oncomplete = () => resolve(request.result)
      // A full phone only aborts it.
      transaction.onabort = () => reject(transaction.error)
    })
  }

  return {
    load: path => run<Content | undefined>('readonly', store => store.get(path)),
    async save(path, content) {
      const put = (value: unknown) => run('readwrite', store => store.put(value, path))
      try {
        await put(content)
      } catch (error) {
        // Private windows of iPhones keep no file, but its bytes. A full phone takes neither: a film stays out of memory.
        const isFull = error instanceof DOMException && error.name === 'QuotaExceededError'
        if (isFull || !(content instanceof Blob)) throw error
        await put(await content.arrayBuffer())
      }
    },
    remove: path => run('readwrite', store => store.delete(path)),
  }
}
