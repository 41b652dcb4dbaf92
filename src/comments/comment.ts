import type { App } from '@/core/app'
import type { AnswerOf } from '@/core/calls'
import { rowsIn } from '@/core/reply'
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

/** A page of comments. As the code is their number, only words tell of a refusal, or an answer without any content. */
export const commentsIn = (answer: AnswerOf<'/yUsr1007/queryConment'>) =>
  answer instanceof Object && !answer.msg ? (answer.rows ?? []) : rowsIn(answer)

export function commentOf(app: App, record: CommentRecord, timeOf?: (time: string | number) => string): Comment {
  const party = partyOf(app, record)
  const { id, content, reDate, txShareContentItemList: replies } = record
  return {
    ...party,
    // A reply may come without a number.
    id: String(id ?? [party.name, reDate, content].join(' ')),
    content: content ?? '',
    time: timeOf?.(reDate) ?? '',
    replies: replies?.map(reply => commentOf(app, reply, timeOf)) ?? [],
  }
}
