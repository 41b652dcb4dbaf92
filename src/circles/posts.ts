import { commentCount } from '@/comments/count'
import type { App } from '@/core/app'
import { isRefused, unlessRefused } from '@/core/reply'
import { fmtDate_two } from '@/helpers/dates'
import { filesIn } from '@/helpers/storedFiles'
import { plainText } from '@/helpers/markup'
import { kindredPartyOf, type Party } from '@/services/party'
import type { PostRecord } from './calls'

export interface Post {
  id: string
  author: Party
  isCertified: boolean
  text: string
  /** Addresses. */
  pictures: string[]
  /** "2026-12-23 18:42:10" */
  time: string
  /** The number of its red envelope. */
  envelopeId?: string
}

const likeOf = (app: App, id: string) => app.markOf('like', 'adbArticle', id)
const factsOf = ({ caches }: App, id: string) => (caches.posts[id] ??= {})

/** Takes over what a record tells; likes, comments and envelopes are the same wherever the post is shown. */
export function takePost(app: App, record: PostRecord): Post {
  const { id } = record
  likeOf(app, id).know({ count: Number(record.usrThumbsNum) || 0 })
  if (app.me.isSignedIn) void likeOf(app, id).read()
  commentCount(app, 'adbArticle', id).value = Number(record.commentNum) || 0
  factsOf(app, id).envelope = record.redPackageState ?? ''

  const author = kindredPartyOf(app, record)
  return {
    id,
    author: { ...author, name: record.nickname || author.name },
    isCertified: Number(record.auditState) === 1,
    text: plainText(record.content),
    pictures: filesIn(app._const.img_url_100, record.images),
    time: fmtDate_two(record.publishDate),
    envelopeId: record.usrRedEnvelope?.id,
  }
}

/** "T": there is a red envelope to open; "F": it is empty. */
export const envelopeOf = ({ caches }: App, id: string) => caches.posts[id]?.envelope

export const isGone = ({ caches }: App, id: string) => caches.posts[id]?.isGone ?? false

/** The server gives nothing for a post that was deleted. */
export async function readPost(app: App, id: string) {
  const record = unlessRefused(await app.post('/adbfriends/searchFriendsArticlesDetails', { id }))
  return record && 'publishDate' in Object(record) ? { ...record, id } : undefined
}

/** Deletes an own post, which then leaves all lists; tells whether it is gone. */
export async function deletePost(app: App, id: string) {
  if (!(await app.ask('确认删除？', { confirmButton: '是', cancelsButton: '否' }))) return false
  const answer = await app.withMask('正在删除...', () =>
    app.deleteRecord({
      name: `post ${id}`,
      isThere: () => readPost(app, id),
      send: () => app.post('/adbArticle/delete', { id }),
    }),
  )
  if (isRefused(answer)) {
    app.$toast.show('删除失败')
    return false
  }
  app.$toast.show('已删除')
  factsOf(app, id).isGone = true
  app.storage.set('circlesCenterUpdate', 1)
  return true
}
