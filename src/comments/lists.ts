/*
 * Opens the screen that lists all comments on a record and, once there, turns the handed values
 * back into topic and number. `openComments` and `subjectOf` mirror each other, so a change of
 * route or key in one needs its counterpart in the other.
 */
import type { App } from '@/core/app'
import type { Topic } from './calls'
import type { TalkRules } from './talks'

declare module '@/core/handover' {
  interface Handovers {
    // All comments on a record: a post, an article, any other one
    replyList: { shareId: string }
    oneReplyList: { oneShareId: string }
    commentReplyList: { EntityName: string; Id: string }
  }
}

/** The routes that list all comments, with what differs there from a record's own screen. */
const lists = {
  replyList: {},
  oneReplyList: {},
  commentReplyList: { longest: 449, replyKind: 'own', threadRoute: 'commentReplyDetail' },
} as const satisfies Record<string, Partial<TalkRules>>

export type ListRoute = keyof typeof lists

export function openComments(app: App, topic: Topic, shareId: string) {
  if (topic === 'adbArticle') return app.open('replyList', { shareId })
  if (topic === 'adbCollege') return app.open('oneReplyList', { oneShareId: shareId })
  return app.open('commentReplyList', { EntityName: topic, Id: shareId })
}

function subjectOf(app: App, route: ListRoute): { entityName: Topic; shareId: string } {
  if (route === 'replyList') return { entityName: 'adbArticle', shareId: app.handed(route).shareId }
  if (route === 'oneReplyList') return { entityName: 'adbCollege', shareId: app.handed(route).oneShareId }
  // Topics without a route of their own travel by name; an empty name counts as news.
  const { EntityName, Id } = app.handed(route)
  return { entityName: (EntityName || 'portalNews') as Topic, shareId: Id }
}

/**
 * Adds the route's own rules to the subject; the first two routes have none.
 */
export const handedComments = (app: App, route: ListRoute) => ({ ...subjectOf(app, route), ...lists[route] })
