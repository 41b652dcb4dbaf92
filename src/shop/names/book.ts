import type { Reply } from '@/core/reply'
import type { NameWords } from './words'

export interface Name {
  id: string
  name: string
}

/** A name of the second level as it is entered with that of the first one. */
export interface NewName {
  name: string
  /** It was entered in the first line of the form. */
  isFirst?: boolean
}

export interface TopName extends Name {
  below: Name[]
  price?: string
}

/** Names on two levels that their owner keeps, and how the server is asked about them. */
export interface NameBook {
  words: NameWords
  longest: number
  /** How many names of the second level can be entered at once. */
  mostAtOnce: number
  /** Lines left empty count as names, so that a second one is refused as a repetition. */
  countsEmpty?: boolean
  /** What a name that is still needed is answered with when it is to go; else the server's own words. */
  inUse?: string
  /** Names are only added below one that has some. */
  needsFirst?: boolean
  /** Its list shows the names below one at a time. */
  isFolded?: boolean
  /** Its list stands as it was left until something changes. */
  isKept?: boolean
  list(): Promise<TopName[]>
  /** The name of the first level whose detail is shown. */
  read(): Promise<TopName>
  /** What is entered again in the same `entry` corrects what a lost try has made. */
  create(name: string, below: NewName[], entry: object, price: string): Promise<Reply>
  rename(name: Name, text: string, top: TopName): Promise<Reply>
  /** Names of the first level that have a price. */
  setPrice?(top: TopName, price: string): Promise<Reply>
  /** Answers the new name's id. */
  add(top: TopName, text: string, entry: object): Promise<Reply<{ id: Name['id'] }>>
  remove(name: Name): Promise<Reply>
  openNew(): unknown
  openDetail(top: TopName): unknown
}
