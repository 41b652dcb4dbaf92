import type { Page, Reply } from '@/core/reply'
import type { StorageKeys } from '@/core/storage'
import type { ListLook } from './usePagedList'

/** Records that their owner publishes, hides, edits and deletes. */
export interface Managed<Row> {
  load(form: { searchText: string; page: number }): Promise<Page<Row>>
  /** The field that tells them apart, "id" by default. */
  key?: keyof Row
  isPublic(row: Row): boolean
  setPublic(row: Row, isPublic: boolean): Promise<Reply>
  /** Opens the editor; without a row for a new one. */
  edit(row?: Row): unknown
  remove(row: Row): Promise<Reply>
  /** For these a public one has to be hidden first. */
  hiddenFor?: readonly ('编辑' | '删除')[]
  /** Deletes only after a question, and tells that it is done: "删除成功！", or this. */
  asks?: boolean | string
  endsOn?: ListLook['endsOn']
  /** 1 asks for a reload; without it that is the screen's name + "Update". */
  flag?: keyof StorageKeys
  /** What is told when the server refuses. */
  notChanged?: (answer: Reply) => string
  notDeleted?: string
}
