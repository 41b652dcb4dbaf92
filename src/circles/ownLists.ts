/*
 * Ties each route of the user's own lists to its title, to whether the posts are the user's own,
 * and to a `read` that takes the same form and gives rows.
 */
import type { App } from '@/core/app'
import type { FormOf } from '@/core/calls'
import { rowsIn } from '@/core/reply'

type Form = FormOf<'/adbArticle/queryMyLike'>

/** The posts that the user has written, talked about or liked, by route. */
export const ownLists = {
  myActionOne: {
    title: '我的动态',
    isOwn: true,
    async read(app: App, form: Form) {
      const answer = await app.post('/yUsr1002/socialExt', form)
      // The rows lie inside a page object here, so they are handed over; a missing page gives
      // undefined.
      return rowsIn(answer, answer.mainPageList?.records)
    },
  },
  myActionTwo: {
    title: '我的评论',
    isOwn: false,
    read: async (app: App, form: Form) => rowsIn(await app.post('/adbArticle/queryMyComment', form)),
  },
  myActionThree: {
    title: '我的点赞',
    isOwn: false,
    read: async (app: App, form: Form) => rowsIn(await app.post('/adbArticle/queryMyLike', form)),
  },
}
