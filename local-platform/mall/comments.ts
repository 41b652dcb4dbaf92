import { commentOnNews, queryNewsComments } from '../chain/newsComments'
import { buyerOf } from '../orders/orders'
import { answering, done, page, refuse, type Area, type Call } from '../platform'
import { findGoods, reviewsOf } from './goods'

/** Bad, middling, good. */
const grades = ['0', '1', '2']

/** What a buyer says about one received line; it stands with the goods from then on. */
function appraise({ form, uploads, db, platform }: Call) {
  const line = db.orders.find(({ orderId }) => orderId === form.shareId)
  const { companyNo = '', userNo: usrNo = '', content = '', contentState = '' } = form
  if (line?.commentState !== 'F' || buyerOf(line) !== (companyNo || usrNo)) return refuse('该商品无法评价')
  // A form carries each line break as two characters.
  if (!content || content.replaceAll('\r\n', '\n').length > 50) return refuse('评价内容有误')
  if (!grades.includes(contentState)) return refuse('请选择产品评价')
  line.commentState = 'T'
  db.reviews.unshift({
    id: `${line.orderId}P`,
    goodsNo: line.goodsNo,
    companyNo,
    usrNo,
    contentState: Number(contentState),
    content,
    contentImage: platform.files.save('durazad/usrShopGoods/comment', uploads('content_image')),
    specType: line.goodsSpesc,
    reDate: platform.now(),
  })
  const goods = findGoods(db, '', line.goodsNo)!
  goods.commentnum = reviewsOf(db, goods.goodsNo).length
  return done()
}

/** Comments by the entity that they are about. */
export const comments = {
  calls: answering({
    '/yUsr1007/articleContentItemSave'(call) {
      if (call.form.entityName === 'portalNews') return commentOnNews(call)
      return call.form.entityName === 'usrShopGoods' ? appraise(call) : refuse('评论对象不存在')
    },
    '/yUsr1007/queryConment'({ form, db }) {
      if (form.entityName === 'portalNews') return queryNewsComments(db, form)
      return findGoods(db, '', form.shareId) ? page(reviewsOf(db, form.shareId), form) : refuse('评论对象不存在')
    },
  }),
} satisfies Area
