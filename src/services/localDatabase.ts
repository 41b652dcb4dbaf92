/*
 * Runs work on the phone's database one piece at a time, each between its own open and close.
 * Every useTable call is chained behind the one before, runs its table's create statement from the
 * settings, and hands the work functions bound to that database.
 */
import type { App } from '@/core/app'
import type { SqlRow, SqlValue } from '@/phone/phone'

interface LocalTable {
  execute(sql: string, values?: SqlValue[]): Promise<void>
  select(sql: string, values?: SqlValue[]): Promise<SqlRow[]>
}

type TableName = App['settings']['tableList'][number]['name']

interface LocalDatabaseServices {
  /**
   * Works on a table of the phone's database. Nobody else opens or closes it: whoever comes later waits until the work
   * is done.
   */
  useTable<T>(name: TableName, work: (table: LocalTable) => Promise<T>): Promise<T>
}

declare module '@/core/app' {
  interface App extends LocalDatabaseServices {}
}

export function createLocalDatabase({ phone: { database }, settings }: App): LocalDatabaseServices {
  const [{ name, url }] = settings.databaseList
  let last: Promise<unknown> = Promise.resolve()

  return {
    useTable(table, work) {
      const { create } = settings.tableList.find(each => each.name === table)!
      async function use() {
        await database.open(name, url)
        try {
          await database.execute(name, create)
          return await work({
            execute: (sql, values) => database.execute(name, sql, values),
            select: (sql, values) => database.select(name, sql, values),
          })
        } finally {
          await database.close(name)
        }
      }
      // Work that awaits another useTable call would never end, as that call starts only after
      // this work.
      const own = last.then(use)
      // Swallows a failure for the queue alone, so the next work still starts; the caller gets it
      // through own.
      last = own.catch(() => {})
      return own
    },
  }
}
