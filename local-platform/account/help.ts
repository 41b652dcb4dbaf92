/*
 * Serves help texts by category and keeps the feedback that accounts send in. Each document
 * carries its whole category, so documents are filtered by the categoryId inside it. A feedback
 * entry starts as pending with an empty reply, is found by id or by user and state, and goes when
 * its owner deletes it.
 */
import { answering, done, newNumber, page, refuse, type Area } from '../platform'
import { hasAccount } from '../records/account/accounts'

interface Feedback {
  id: string
  userId: string
  title: string
  feedback: string
  images: string
  reply: string
  /** 0 pending, 1 processed */
  state: '0' | '1'
  feedbackDate: number
}

interface HelpDocument {
  id: number
  title: string
  /** Markup. */
  content: string
  sysDescDocCategory: HelpCategory
}

interface HelpCategory {
  id: number
  categoryId: string
  categoryName: string
}

declare module '../platform' {
  interface Db {
    helpCategories: HelpCategory[]
    helpDocuments: HelpDocument[]
    feedback: Feedback[]
  }
}

export const help = {
  calls: answering({
    '/sysDescDocCategory/query': ({ db }) => done({ rows: db.helpCategories }),
    '/sysDescDoc/query': ({ form, db }) =>
      done({
        rows: db.helpDocuments.filter(({ sysDescDocCategory }) => sysDescDocCategory.categoryId === form.docCategoryId),
      }),

    '/sysFeedback/query'({ form, db, caller }) {
      // Ownership is part of the filter, so the id of someone else's entry gives empty rows, not a
      // refusal.
      if (form.id) return done({ rows: db.feedback.filter(({ id, userId }) => id === form.id && caller.owns(userId)) })
      // The state is text, so '0' counts as given and pending entries can be asked for.
      if (!form.userId || !form.state) return refuse('查询失败')
      return page(
        db.feedback.filter(({ userId, state }) => userId === form.userId && state === form.state),
        form,
      )
    },
    '/sysFeedback/insert'({ form, uploads, db, platform }) {
      if (!hasAccount(db, form.userId)) return refuse('请登录')
      if (!form.title || !form.feedback) return refuse('请输入反馈内容')
      // New entries go to the front, and the filters above keep that order.
      db.feedback.unshift({
        id: String(newNumber(db)),
        userId: form.userId,
        title: form.title,
        feedback: form.feedback,
        images: platform.files.save('durazad/feedback/image', uploads('input_image')),
        reply: '',
        state: '0',
        feedbackDate: platform.now(),
      })
      return done()
    },
    '/sysFeedback/delete'({ form, db, caller }) {
      // A missing entry and a foreign one get the same refusal. It must come before splice, which
      // at -1 would remove the last entry.
      const at = db.feedback.findIndex(({ id, userId }) => id === form.id && caller.owns(userId))
      if (at < 0) return refuse('记录不存在')
      db.feedback.splice(at, 1)
      return done()
    },
  }),
} satisfies Area
