import { accountNo, done, refuse, type Call } from '../platform'
import { addComment } from '../records/comments/comments'
import { findGoodsByNo, reviewsOf } from '../records/mall/goods'
import { buyerOf, findLine } from '../records/orders/order'

/** Bad, middling, good. */
const grades = ['0', '1', '2']

/** What a buyer says about one received line; it stands with the goods from then on. */
export function appraise({ form, uploads, db, platform }: Call) {
  const line = findLine(db, form.shareId!)
  const { content = '', contentState = '' } = form
  const no = accountNo(form)
  if (line?.commentState !== 'F' || buyerOf(line) !== no) return refuse('该商品无法评价')
  // A form carries each line break as two characters.
  if (!content || content.replaceAll('\r\n', '\n').length > 50) return refuse('评价内容有误')
  if (!grades.includes(contentState)) return refuse('请选择产品评价')
  line.commentState = 'T'
  addComment(db, 'usrShopGoods', {
    shareId: line.goodsNo,
    parentId: '-1',
    no,
    contentState: Number(contentState),
    content,
    contentImage: platform.files.save('durazad/usrShopGoods/comment', uploads('content_image')),
    specType: line.goodsSpesc,
    reDate: platform.now(),
  })
  const goods = findGoodsByNo(db, line.goodsNo)!
  goods.commentnum = reviewsOf(db, goods.goodsNo).length
  return done()
}
