import type { Caches } from '@/core/caches'
import type { Page, Reply } from '@/core/reply'
import type { StorageKeys } from '@/core/storage'
import type { Choices } from '../choices'
import type { ListLook } from './usePagedList'

export type ManagedButton = '公开' | '禁用' | '编辑' | '删除'

/** Records that their owner publishes, hides, edits and deletes. */
export interface Managed<Row> {
  load(form: { searchText: string; page: number }, tab: string): Promise<Page<Row>>
  /** The lists in which they stand; the first one is shown. */
  tabs?: Choices<string>
  /** Which of its buttons a row has; all by default. */
  mayBe?(row: Row, button: ManagedButton): boolean
  /** The field that tells them apart, "id" by default. */
  key?: keyof Row
  isPublic(row: Row): boolean
  setPublic(row: Row, isPublic: boolean): Promise<Reply>
  /** Opens the editor; without a row for a new one. */
  edit(row?: Row): unknown
  remove(row: Row): Promise<Reply>
  /** Counts what others have sent to them and the owner hasn't read; a deleted one takes that along. */
  counter?: keyof Caches['mNum']
  /** For these a public one has to be hidden first. */
  hiddenFor?: readonly ('编辑' | '删除')[]
  /** Deletes only after a question, and tells that it is done: "删除成功！", or this. */
  asks?: boolean | string
  endsOn?: ListLook['endsOn']
  /** What stands where rows will come; they have a picture by default. */
  frames?: ListLook['frames']
  /** 1 asks for a reload; without it that is the screen's name + "Update". */
  flag?: keyof StorageKeys
  /** What is told when the server refuses. */
  notChanged?: (answer: Reply) => string
  notDeleted?: string
  /** What is told when a public one is to be deleted, in place of an alert. */
  hideFirst?: string
}
