/*
 * Keeps the comments on news articles, answers them page by page with their replies, and takes new
 * ones. All sit in one table, where parentId tells a comment on the article from a reply. Queries
 * keep the table's order and commentOnNews adds at the front, so the latest addition comes first.
 */
import { findCompany, findPerson, hasAccount } from '../account/accounts'
import { done, pageSize, refuse, type Call, type Db, type Platform } from '../platform'

interface NewsComment {
  id: string
  shareId: string
  /** -1: on the article, else the comment that it replies to. */
  parentId: string
  /**
   * Number of the author's account, a company's or a person's; readable swaps it for the account's
   * data.
   */
  no: string
  content: string
  reDate: number
}

declare module '../platform' {
  interface Db {
    newsComments: NewsComment[]
  }
}

const longest = 450

/** Article, author, the comment replied to and its text. */
type Row = [shareId: string, no: string, parentId: string, content: string]
/**
 * A reply names its parent by the row's position counted from 1: '8' is the eighth row, the
 * question about printed inserts. A row added in the middle would shift the later positions and
 * break those links.
 */
const rows: Row[] = [
  ['902', '1201', '-1', '我们去年上了两套，最怕水垢。现在每周用弱酸循环一遍，没有再堵过。'],
  ['902', '1210', '1', '弱酸浓度配多少？'],
  ['902', '1201', '1', '百分之三，循环二十分钟，再用清水冲干净'],
  ['902', '1208', '1', '这个办法好，记下了'],
  ['902', '1205', '1', '我们用的是除垢剂，一个月一次'],
  ['902', '1206', '1', '铝件要小心，会发黑'],
  ['902', '3002', '-1', '齿轮模也试过，圆度从0.05做到了0.02。'],
  ['902', '1209', '-1', '打印镶件的寿命能到多少模次？有没有做过百万模的？'],
  ['902', '3004', '8', '目前最多的一副做到了六十万模，还在生产'],
  ...Array.from({ length: 11 }, (_, index): Row => [
    '902',
    String(1201 + index),
    '-1',
    ['学习了', '图纸能分享一下吗？', '讲得很清楚'][index % 3]!,
  ]),
  ['903', '1203', '-1', '去年带了一件切开的型芯，三天收了六十多张名片。'],
  ['905', '1207', '-1', '等热透再打，这一条能省一半的热嘴。'],
  ['905', '3028', '-1', '补充一点：停机超过半小时，先降到保温温度，料不会碳化。'],
  ['906', '1204', '-1', '表已经贴在机床上了。骨位多留0.05，亲测好用。'],
  ['906', '1202', '24', '多深的骨位开始加？'],
  ['906', '1204', '24', '深过宽的八倍就加'],
  ['907', '1211', '-1', '我们去年算过，开机不到三千小时就别买。'],
  ['909', '1206', '-1', '那家标准件店我也常去，老板娘记性真好。'],
  ['912', '1208', '-1', '换了树脂，今天一次没断。'],
]

/**
 * Each row is 900,000 ms, or 15 minutes, older than the one before.
 */
export const seedNewsComments = (now: number): NewsComment[] =>
  rows.map(([shareId, no, parentId, content], index) => ({
    id: String(index + 1),
    shareId,
    parentId,
    no,
    content,
    reDate: now - index * 900_000,
  }))

/**
 * The author appears either as usrCompany or as usrCraftsman; the company is looked up first.
 */
function readable(db: Db, { no, ...comment }: NewsComment) {
  const usrCompany = findCompany(db, no)
  return {
    ...comment,
    ...(usrCompany ? { usrCompany } : { usrCraftsman: findPerson(db, no) }),
    contentState: null,
    specType: null,
    contentImage: null,
  }
}

/** The code of this answer is how many comments there are. */
export function queryNewsComments(db: Db, form: Record<'shareId' | 'page', string>) {
  const all = db.newsComments.filter(({ shareId }) => shareId === form.shareId)
  const first = all.filter(({ parentId }) => parentId === '-1')
  // Pages count from 1, and 0 or less is read as the first page.
  const start = (Math.max(1, Number(form.page)) - 1) * pageSize
  // Only comments on the article are paged; each brings its replies along in full.
  const rows = first.slice(start, start + pageSize).map(comment => ({
    ...readable(db, comment),
    txShareContentItemList: all.filter(({ parentId }) => parentId === comment.id).map(reply => readable(db, reply)),
  }))
  // Replies are in the count: the seeded article '902' gives 20, of which 14 are comments on the
  // article itself.
  return { code: all.length, msg: '', rows }
}

export function commentOnNews({ form, db, platform }: Call & { platform: Platform }) {
  const { companyNo = '', userNo = '', content = '', shareId = '', parentId = '' } = form
  // '-1' needs no parent; any other value must be the id of a stored comment.
  const isKnown = parentId === '-1' || db.newsComments.some(({ id }) => id === parentId)
  if (!hasAccount(db, companyNo || userNo) || !db.news.some(({ newsId }) => newsId === shareId) || !isKnown) {
    return refuse('评论对象不存在')
  }
  // Forms send a line break as two characters, so it is reduced to one before the length is
  // measured.
  if (!content || content.replaceAll('\r\n', '\n').length > longest) return refuse('评论内容有误')
  // Counting on from the table's size keeps ids unique as long as no comment is taken out.
  const id = String(db.newsComments.length + 1)
  db.newsComments.unshift({ id, shareId, parentId, no: companyNo || userNo, content, reDate: platform.now() })
  return done({ msg: id })
}
