import type { Page, Reply } from '@/core/reply'
import type { ReloadFlag } from './useKeptScreen'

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
  /** Deletes only after a question, and tells that it is done. */
  asks?: boolean
  /** All come at once. */
  endsOn?: 'first'
  /** Where the editor asks for a reload, when not by the screen's name + "Update". */
  flag?: ReloadFlag
  /** What is told of a deletion, and when the server refuses. */
  deleted?: string
  notChanged?: (answer: Reply) => string
  notDeleted?: string
}
