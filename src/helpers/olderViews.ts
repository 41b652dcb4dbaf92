/** Many phones never get a web view that knows these by itself. */
function add(target: object, methods: object) {
  for (const [name, value] of Object.entries(methods)) {
    // A method that the web view has is left alone. Properties defined this way aren't enumerable,
    // so a for...in loop over an array doesn't meet them.
    if (!(name in target)) Object.defineProperty(target, name, { value, writable: true, configurable: true })
  }
}

add(Object, {
  hasOwn: (record: object, name: PropertyKey) => Object.prototype.hasOwnProperty.call(record, name),
})

add(Promise, {
  withResolvers<T>() {
    let resolve!: (value: T | PromiseLike<T>) => void
    let reject!: (reason?: unknown) => void
    // The function runs before the constructor returns, so both variables are set by the time they
    // are handed out.
    const promise = new Promise<T>((done, failed) => ((resolve = done), (reject = failed)))
    return { promise, resolve, reject }
  },
})

const places = {
  at(this: ArrayLike<unknown>, at: number) {
    // Counts from the end below zero: for three rows, -1 reads index 2.
    return this[at < 0 ? this.length + at : at]
  },
}
add(String.prototype, places)
add(Array.prototype, {
  ...places,
  findLast<T>(this: T[], isMeant: (row: T, at: number, all: T[]) => unknown) {
    // Without a match the index is -1, which no array holds, so the answer is undefined.
    return this[this.findLastIndex(isMeant)]
  },
  findLastIndex<T>(this: T[], isMeant: (row: T, at: number, all: T[]) => unknown) {
    let at = this.length - 1
    while (at >= 0 && !isMeant(this[at]!, at, this)) at--
    return at
  },
  toReversed<T>(this: T[]) {
    return [...this].reverse()
  },
  toSorted<T>(this: T[], compare?: (one: T, other: T) => number) {
    return [...this].sort(compare)
  },
  toSpliced<T>(this: T[], ...change: [start: number, count: number, ...rows: T[]]) {
    // The change is made to a copy, as callers go on using the old array; splice itself would
    // return the removed rows.
    const copy = [...this]
    copy.splice(...change)
    return copy
  },
  with<T>(this: T[], at: number, row: T) {
    const copy = [...this]
    // Replaces one row; splice counts a negative place from the end by itself.
    copy.splice(at, 1, row)
    return copy
  },
})
