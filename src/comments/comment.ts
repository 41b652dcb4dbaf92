import type { App } from '@/core/app'
import { partyOf, type Party } from '@/services/party'
import type { CommentRecord } from './calls'

/** A comment or a reply as lists show it, with its author. */
export interface Comment extends Party {
  id: string
  content: string
  /** Empty where none is shown. */
  time: string
  replies: Comment[]
}

export const commentOf = (app: App, record: CommentRecord, timeOf?: (time: string | number) => string): Comment => ({
  ...partyOf(app, record),
  id: String(record.id),
  content: record.content ?? '',
  time: timeOf?.(record.reDate) ?? '',
  replies: record.txShareContentItemList?.map(reply => commentOf(app, reply, timeOf)) ?? [],
})
