import type { Reply } from '@/core/reply'

export interface Name {
  id: string | number
  name: string
}

export interface TopName extends Name {
  below: Name[]
}

/** Names on two levels that their owner keeps, and how the server is asked about them. */
export interface NameBook {
  longest: number
  /** How many names of the second level can be entered at once. */
  mostAtOnce: number
  /** What a name that is still needed is answered with when it is to go. */
  inUse: string
  list(): Promise<TopName[] | undefined>
  /** The name of the first level whose detail is shown. */
  read(): Promise<TopName | undefined>
  /** What is entered again in the same `entry` corrects what a lost try has made. */
  create(name: string, below: string[], entry: object): Promise<Reply>
  rename(name: Name, text: string): Promise<Reply>
  /** Answers the new name's id. */
  add(top: TopName, text: string, entry: object): Promise<Reply<{ id: Name['id'] }>>
  remove(name: Name): Promise<Reply>
  openNew(): unknown
  openDetail(top: TopName): unknown
}
