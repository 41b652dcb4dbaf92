import type { App } from '@/core/app'
import type { FormOf } from '@/core/calls'
import { isRefused, type Reply } from '@/core/reply'
import { plainNumber } from '@/core/request'
import type { Topic } from './calls'

/** What a user can leave on a record once, and take back, with what tells the record's kind. */
export interface MarkSubjects {
  like: Topic
  favourite: FormOf<'/usrCollection/insert'>['collectionType']
  /** Of a person (0) or a company (1) that teaches. */
  follow: 0 | 1
  /** A lesson to learn. */
  plan: 'zrClassCourse'
}
export type MarkKind = keyof MarkSubjects

type Answer = Promise<Reply & { data?: unknown }>

/** What the user is told. */
interface MarkTexts {
  /** When it was left, and taken back; empty when the button says enough. */
  done: [left: string, taken: string]
  /** When it was refused, in place of the server's word. */
  failed?: [leaving: string, taking: string]
}

export interface MarkWay<Subject> extends MarkTexts {
  read(app: App, subject: Subject, id: string): Answer
  /** `no` is the number of the mark that is taken back; empty to leave one. `owner`: as in `refusal`. */
  change(app: App, subject: Subject, id: string, no: string, owner?: string): Answer
  /** Texts of a subject that has its own. */
  own?: Partial<Record<PropertyKey, MarkTexts>>
  /** Subjects whose marks change without a toast. */
  isQuiet?(subject: Subject): boolean
  /** What the next tap is answered with while one is on its way; without it nothing. */
  hasty?(subject: Subject): string | undefined
  /** What speaks against it; `owner` is the account that published the record. */
  refusal?(app: App, subject: Subject, id: string, owner?: string): string | undefined
}

/** Stands for the number of a mark that has none, or whose number nobody has told. */
export const numberless = 'T'

/** Likes of these name the user by one field, whether a person or a company. */
const proposals: Topic[] = ['userProject', 'usrInnovate']

const likeOf = (app: App, typeId: Topic, fromId: string) => ({
  fromId,
  ...(proposals.includes(typeId) ? { userNo: app.me.ownNo } : app.me.owner('companyNo', 'userNo')),
  typeId,
})
const favouriteOf = (app: App, collectionType: MarkSubjects['favourite'], msgId: string) => ({
  collectionType,
  msgId,
  contentType: '' as const,
  ...app.me.owner('companyNo', 'usrNo'),
})

const ownFavourites: Partial<Record<MarkSubjects['favourite'], string>> = {
  usrShopGoods: '无法收藏自己的商品',
  zrClassCourse: '无法收藏自己发布的课程',
}

/** Companies collect ads, and persons posts. */
function jobRefusal({ me }: App, subject: MarkSubjects['favourite']) {
  if (subject === 'usrJobWanted' && !me.isCompany) return '你不是企业身份无法收藏'
  return subject === 'compRecruit' && me.isCompany ? '你不是个人身份无法收藏' : undefined
}

export const markWays: { [Kind in MarkKind]: MarkWay<MarkSubjects[Kind]> } = {
  like: {
    async read(app, subject, id) {
      if (subject !== 'adbArticle') return app.post('/usrThumbsRecord/isThumbs', likeOf(app, subject, id))
      const answer = await app.post('/adbArticle/isThumbs', likeOf(app, subject, id))
      return { code: isRefused(answer) ? 0 : 1, data: answer?.recordId }
    },
    change(app, subject, id, no) {
      const path = subject === 'adbArticle' ? '/adbArticle/thumbs' : '/usrThumbsRecord/thumbs'
      return app.post(path, { ...likeOf(app, subject, id), ...(no && { recordId: no }) })
    },
    done: ['点赞成功', '取消成功'],
    isQuiet: subject => subject === 'adbArticle',
    hasty: subject => (subject === 'adbArticle' ? '你点的太快了' : undefined),
  },
  favourite: {
    read: (app, subject, id) => app.post('/usrCollection/queryCollection', favouriteOf(app, subject, id)),
    change(app, subject, id, no, owner) {
      const favourite = favouriteOf(app, subject, id)
      if (no) return app.post('/usrCollection/deleteCollection', favourite)
      return app.post('/usrCollection/insert', {
        ...favourite,
        ...(subject === 'zrClassCourse' && { fromUsrNo: owner }),
      })
    },
    done: ['收藏成功', '取消成功'],
    failed: ['操作失败', '操作失败'],
    own: {
      usrShop: { done: ['收藏成功', '已取消收藏'] },
      zrClassCourse: { done: ['', ''], failed: ['取消失败', '取消失败'] },
    },
    refusal: (app, subject, _id, owner) =>
      jobRefusal(app, subject) ??
      (owner && [app.me.craftsmanId, app.me.companyNo].includes(owner) ? ownFavourites[subject] : undefined),
  },
  follow: {
    read: (app, isCompany, id) =>
      app.post('/zrClassFans/selectIsAttention', {
        fansNo: app.me.ownNo,
        ...(isCompany ? { companyNo: id } : { usrNo: id }),
      }),
    change(app, isCompany, id, no) {
      if (no === numberless) {
        return app.post('/zrClassFans/deleteFansApp', { ...app.me.owner('companyNo', 'craftsmanId'), fansNo: id })
      }
      if (no) return app.post('/zrClassFans/deleteZrClassFansApp', { id: no })
      const followed = isCompany
        ? ({ companyNo: id, userState: 1 } as const)
        : ({ craftsmanId: id, userState: 0 } as const)
      return app.post('/zrClassFans/insertZrClassFansApp', { fansNo: app.me.ownNo, ...followed })
    },
    done: ['', ''],
    failed: ['关注失败', '取消失败'],
    refusal: ({ me }, _subject, id) => (id === me.ownNo ? '自己不能关注自己' : undefined),
  },
  plan: {
    read: (app, _subject, courseId) =>
      app.post('/zrClassCouseItem/selectZrClassCouseItem', { ...app.me.owner('companyNo', 'craftsmanId'), courseId }),
    change(app, _subject, courseId, no) {
      const couseItem = JSON.stringify([{ id: plainNumber(no) }])
      if (no) return app.post('/zrClassCouseItem/deleteZrClassCouseItemApp', { couseItem })
      const owner = app.me.owner('companyNo', 'craftsmanId')
      return app.post('/zrClassCouseItem/insertZrClassCouseItemApp', { ...owner, courseId, isPlan: 'T' })
    },
    done: ['', ''],
    failed: ['加入失败', '取消失败'],
    refusal: ({ me }, _subject, _id, owner) =>
      owner && [me.craftsmanId, me.companyNo].includes(owner) ? '自己发布的课程无法加入学习计划' : undefined,
  },
}
