/*
 * Publishes, lists, likes and deletes posts. The lists share one helper, which keeps the posts
 * that the viewer may read and that also pass a test given by the call, such as being his own, a
 * friend's, or one he has liked. Calls that change something check that the caller owns the
 * account concerned. Deleting a post also closes its envelope, which is how unopened money gets
 * back.
 */
import { accountNo, answering, done, newNumber, page, refuse, type Area, type Db } from '../platform'
import { findCompany } from '../records/account/accounts'
import { findPost, postRecord, postTopic, type Post } from '../records/circles/posts'
import { addLike, findLike, hasCommented, removeLike } from '../records/comments/comments'
import { findLink, mayRead } from '../records/messaging/friends'
import { closeEnvelope } from './envelopes'

const folder = 'durazad/adbArticles/image'

type ViewerForm = Record<'companyNo' | 'craftsmanId' | 'page', string>

/** A page of the posts that a viewer may see. */
function pageOfPosts(db: Db, form: ViewerForm, isMeant: (post: Post) => boolean) {
  const viewer = accountNo(form)
  // Both tests run before paging, so pages are cut from what the viewer can see.
  return page(
    db.posts.filter(post => mayRead(db, viewer, post.no) && isMeant(post)).map(post => postRecord(db, post)),
    form,
  )
}

/** What users post, like and talk about. */
export const posts = {
  calls: answering({
    '/adbexplore/searchExploreArticles': ({ form, db }) =>
      pageOfPosts(db, form, ({ no }) => Boolean(findCompany(db, no)) === Boolean(form.companyNo)),
    '/adbfriends/searchFriendsArticles'({ form, db }) {
      const viewer = accountNo(form)
      // The viewer's own posts belong here too; others need a link with status 1.
      const answer = pageOfPosts(db, form, ({ no }) => no === viewer || findLink(db, viewer, no)?.status === 1)
      // The lookup can't miss, because the rows were made from stored posts within this same call.
      // His own posts, or friends without a nickname, get an empty text.
      const nicknameOf = (id: string) => findLink(db, viewer, findPost(db, id)!.no)?.nickname ?? ''
      return { ...answer, rows: answer.rows.map(row => ({ ...row, nickname: nicknameOf(row.id) })) }
    },
    '/adbfriends/searchFriendsArticlesDetails'({ form, db }) {
      const post = findPost(db, form.id)
      return post ? postRecord(db, post) : null
    },
    '/yUsr1002/socialExt'({ form, db }) {
      // The rows are handed on under the name records, without the other paging values.
      const { rows: records } = pageOfPosts(db, form, ({ no }) => no === accountNo(form))
      return done({ mainPageList: { records } })
    },
    '/adbArticle/queryMyComment': ({ form, db }) =>
      pageOfPosts(db, form, ({ id }) => hasCommented(db, postTopic, id, accountNo(form))),
    '/adbArticle/queryMyLike': ({ form, db }) =>
      pageOfPosts(db, form, ({ id }) => findLike(db, postTopic, id, accountNo(form)) !== undefined),

    '/yUsr1003/publishInsert'({ form, uploads, db, platform, caller }) {
      const { divContent } = form
      const no = accountNo(form)
      const pictures = uploads('image')
      if (!caller.owns(no) || pictures.length > 9) return refuse('发布失败')
      // Tags are stripped before looking for text, so '<p> </p>' counts as empty. A post with
      // pictures needs no text.
      if (!pictures.length && !divContent.replace(/<[^>]*>/g, '').trim()) return refuse('请输入内容')
      const id = String(newNumber(db))
      const images = platform.files.save(folder, pictures)
      db.posts.unshift({ id, no, content: divContent, images, publishDate: platform.now() })
      return done({ data: { id } })
    },
    '/adbArticle/delete'({ form, db, platform, caller }) {
      const post = findPost(db, form.id)
      if (!post || !caller.owns(post.no)) return refuse('删除失败')
      // Done together with the removal, or the envelope would outlive its post with the unopened
      // money still in it.
      closeEnvelope(platform, post.id)
      db.posts.splice(db.posts.indexOf(post), 1)
      return done()
    },

    '/adbArticle/isThumbs': ({ form, db }) => findLike(db, postTopic, form.fromId, accountNo(form)) ?? null,
    '/adbArticle/thumbs'({ form, db, caller }) {
      const { fromId, recordId } = form
      const no = accountNo(form)
      if (!caller.owns(no) || !findPost(db, fromId)) return refuse('操作失败')
      // Without a recordId the call adds a like and returns it; with one it takes that like away
      // and answers null.
      if (!recordId) return done({ data: addLike(db, postTopic, fromId, no) })
      removeLike(db, postTopic, recordId, no)
      return done({ data: null })
    },
  }),
} satisfies Area
