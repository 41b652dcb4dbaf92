import type { App } from '@/core/app'
import type { Topic } from './calls'
import type { Comment } from './comment'

const common = ['ShareId', 'RId', 'ReplyUId', 'ReplyUName', 'ReplyUImg'] as const

/**
 * The routes that show one comment with all its replies: how their keys begin, and which they have besides the common
 * ones. `topic`: what the comment is about when no key says so.
 */
const threads = {
  replyDetail: { prefix: '', more: ['ReplyDate'], topic: 'adbArticle' },
  oneReplyDetail: { prefix: 'one', more: ['UType', 'EntityName'], topic: 'adbCollege' },
  commentReplyDetail: { prefix: 'commentReplyDetail', more: ['EntityName'], topic: 'zrClassCourse' },
  chainProjectDetailReplyDetail: { prefix: 'chainProjectDetail', more: [], topic: 'userProject' },
  chainInnovateDetailReplyDetail: { prefix: 'chainInnovateDetail', more: [], topic: 'usrInnovate' },
} as const satisfies Record<string, { prefix: string; more: readonly string[]; topic: Topic }>

export type ThreadRoute = keyof typeof threads
type Field<Route extends ThreadRoute> = (typeof common)[number] | (typeof threads)[Route]['more'][number]
type ThreadHandovers = {
  [Route in ThreadRoute]: Record<Uncapitalize<`${(typeof threads)[Route]['prefix']}${Field<Route>}`>, string>
}

declare module '@/core/handover' {
  interface Handovers extends ThreadHandovers {}
}

/** A comment on a record, on its way to the screen that shows all replies. */
export interface Thread {
  topic: Topic
  shareId: string
  /** Not all screens are told the kind of its author. */
  comment: Pick<Comment, 'id' | 'no' | 'name' | 'picture' | 'time'> & { kind?: Comment['kind'] }
}

function keyOf(route: ThreadRoute, field: string) {
  const key = threads[route].prefix + field
  return key.charAt(0).toLowerCase() + key.slice(1)
}

export function openThread(app: App, route: ThreadRoute, { topic, shareId, comment }: Thread) {
  const values = {
    ShareId: shareId,
    RId: comment.id,
    ReplyUId: comment.no,
    ReplyUName: comment.name,
    ReplyUImg: comment.picture,
    ReplyDate: comment.time,
    UType: comment.kind,
    EntityName: topic,
  }
  const fields = [...common, ...threads[route].more].map(field => [keyOf(route, field), values[field]])
  return app.open(route, Object.fromEntries(fields))
}

export function handedThread(app: App, route: ThreadRoute): Thread {
  const handed: Record<string, string> = app.handed(route)
  const more: readonly string[] = threads[route].more
  const read = (field: string) => handed[keyOf(route, field)] ?? ''
  const kind = read('UType') === '1' ? 1 : 0
  return {
    topic: ((more.includes('EntityName') && read('EntityName')) || threads[route].topic) as Topic,
    shareId: read('ShareId'),
    comment: {
      id: read('RId'),
      no: read('ReplyUId'),
      name: read('ReplyUName'),
      picture: read('ReplyUImg'),
      kind: more.includes('UType') ? kind : undefined,
      time: more.includes('ReplyDate') ? read('ReplyDate') : '',
    },
  }
}
