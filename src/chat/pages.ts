/**
 * The pages of a server's list, newest entries first. Once all of them are known, only those are read again that may
 * hold news.
 */
export function createPages(size: number, readPage: (page: number) => Promise<string[]>) {
  /** All entries, as the server has last told them. */
  let known: string[] = []
  const pageOf = (index: number) => Math.floor(index / size) + 1

  /** Gives what a page has besides the entries that belong there; nothing when it lacks one of them. */
  async function readAdded(entries: string[], page: number) {
    const told = await readPage(page)
    const isWhole = entries.slice((page - 1) * size, page * size).every(entry => told.includes(entry))
    return isWhole ? told.filter(entry => !entries.includes(entry)) : undefined
  }

  /**
   * Behind the pages that were read, news stand where an entry may change in its place, and at the end: an entry without
   * a message begins there, and one that is gone lets the others move up. False when they don't stand as they should.
   */
  async function readRest(entries: string[], read: number, mayChange: (entry: string) => boolean) {
    const last = Math.max(pageOf(entries.length - 1), read + 1)
    const changing = new Set(entries.flatMap((entry, index) => (mayChange(entry) ? pageOf(index) : [])))
    for (const page of changing) {
      if (page > read && page < last && !(await readAdded(entries, page))) return false
    }
    for (let page = last; page <= pageOf(entries.length); page++) {
      const added = await readAdded(entries, page)
      if (!added) return false
      entries.push(...added)
    }
    return true
  }

  return {
    /** Gives all entries if every page had to be read. */
    async read(mayChange: (entry: string) => boolean): Promise<ReadonlySet<string> | undefined> {
      const told = new Set<string>()
      const untold = () => known.filter(entry => !told.has(entry))
      let maySkip = known.length > 0
      for (let page = 1; ; page++) {
        const expected = untold().slice(0, size)
        const count = told.size
        const entries = await readPage(page)
        for (const entry of entries) told.add(entry)
        if (entries.length < size || told.size === count) break
        if (!maySkip || !expected.every(entry => told.has(entry))) continue
        const all = [...told, ...untold()]
        maySkip = await readRest(all, page, mayChange)
        if (!maySkip) continue
        known = all
        return undefined
      }
      known = [...told]
      return told
    },
    /** An entry was deleted from here. */
    forget: (entry: string) => void (known = known.filter(each => each !== entry)),
  }
}
