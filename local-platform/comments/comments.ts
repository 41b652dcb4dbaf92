/*
 * Reads and writes comments and likes kept in db. Saving a comment goes to appraise for goods and
 * to remark for other records, and reading gives comments together with their replies. The calls
 * that write here first check that the caller owns the account and that the record exists, so a
 * refusal leaves db as it was.
 */
import { accountNo, answering, done, page, refuse, type Area, type Call, type Db } from '../platform'
import {
  addComment,
  addLike,
  commentRecord,
  commentsOn,
  countComments,
  findLike,
  removeLike,
} from '../records/comments/comments'
import { findGoodsByNo } from '../records/mall/goods'
import { recordOf } from '../records/personal/collected'
import { appraise } from './appraisals'

const longest = 450

const allComments = (db: Db) => Object.values(db.comments).flat()
const repliesTo = (db: Db, id: string) =>
  allComments(db)
    .filter(({ parentId }) => parentId === id)
    .map(reply => commentRecord(db, reply))

/** A page of the comments on a record, with the replies to them. */
function readComments(db: Db, form: Record<'entityName' | 'shareId' | 'page', string>) {
  const { rows } = page(commentsOn(db, form.entityName, form.shareId), form)
  const count = countComments(db, form.entityName, form.shareId)
  return {
    code: count,
    records: count,
    msg: '',
    rows: rows.map(comment => ({ ...commentRecord(db, comment), txShareContentItemList: repliesTo(db, comment.id) })),
  }
}

function remark({ form, db, platform, caller }: Call) {
  const { content = '', entityName = '', shareId = '', parentId = '' } = form
  const no = accountNo(form)
  // '-1' stands for a comment on the record itself. Another parentId has to be among the comments
  // of this same record, so a reply cannot hang on a comment made elsewhere.
  const isKnown = parentId === '-1' || commentsOn(db, entityName, shareId).some(({ id }) => id === parentId)
  if (!caller.owns(no) || !recordOf(db, entityName, shareId) || !isKnown) {
    return refuse('评论对象不存在')
  }
  // A line break sent as \r\n counts once: 449 letters and one such break make 450 and pass,
  // though the raw text has 451 characters.
  if (!content || content.replaceAll('\r\n', '\n').length > longest) return refuse('评论内容有误')
  return done({ msg: addComment(db, entityName, { shareId, parentId, no, content, reDate: platform.now() }) })
}

/** What users write on records, and like. */
export const comments = {
  calls: answering({
    '/yUsr1007/articleContentItemSave': call => (call.form.entityName === 'usrShopGoods' ? appraise : remark)(call),
    '/yUsr1007/queryConment'({ form, db }) {
      const isGoods = form.entityName === 'usrShopGoods'
      const isKnown = isGoods ? findGoodsByNo(db, form.shareId) : recordOf(db, form.entityName, form.shareId)
      return isKnown ? readComments(db, form) : { code: 0, msg: '评论对象不存在' }
    },
    '/yUsr1007/selectTxShareContentItem'({ form, db }) {
      const comment = allComments(db).find(({ id }) => id === form.id)
      if (!comment) return refuse('评论不存在')
      return { ...page(repliesTo(db, form.id), form), txShareContentItem: commentRecord(db, comment) }
    },

    '/usrThumbsRecord/isThumbs': ({ form, db }) =>
      done({ data: findLike(db, form.typeId, form.fromId, accountNo(form)) ?? null }),
    '/usrThumbsRecord/thumbs'({ form, db, caller }) {
      const { typeId, fromId, recordId } = form
      const no = accountNo(form)
      if (!caller.owns(no) || !recordOf(db, typeId, fromId)) return refuse('操作失败')
      // One path serves both directions: without a recordId a like is added, with one that like is
      // taken back.
      if (!recordId) return done({ data: addLike(db, typeId, fromId, no) })
      // The like is looked up by account, so the recordId of somebody else's like is refused
      // before removeLike runs.
      if (findLike(db, typeId, fromId, no)?.recordId !== recordId) return refuse('点赞记录不存在')
      removeLike(db, typeId, recordId, no)
      return done({ data: null })
    },
  }),
} satisfies Area
