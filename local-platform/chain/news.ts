import { findCompany, hasAccount } from '../account/accounts'
import { answering, done, page, refuse, type Area } from '../platform'
import { companies } from './companies'
import { seedNewsComments } from './newsComments'

interface NewsItem {
  newsId: string
  typeId: string
  lowerTypeId: string
  title: string
  content: string
  imgTitle: string
  brows: number
  createDate: number
  videos: string
  audios: string
  /** The company that published it; empty: the platform. */
  author: string
}

interface Like {
  recordId: string
  fromId: string
  no: string
}

declare module '../platform' {
  interface Db {
    news: NewsItem[]
    likes: Like[]
  }
}

const types: Record<string, string[]> = {
  行业: ['行情', '政策', '展会'],
  技术: ['设计', '加工', '注塑'],
  设备: [],
  企业: ['专访', '招标'],
}
const typeList = Object.entries(types).map(([typeName, lower], index) => {
  const typeId = String(index + 1)
  return {
    parentTypeId: '0',
    typeId,
    typeName,
    newsTypeList: lower.length
      ? lower.map((name, at) => ({ parentTypeId: typeId, typeId: `${typeId}${at + 1}`, typeName: name }))
      : null,
  }
})

const article = `<p>一副汽车灯罩模，原来每模要等42秒。换上带随形水路的镶件，29秒就能开模，产品也不再翘曲。</p>
<h3>热量卡在哪里</h3><p>直孔水路只能从侧面打进去，碰到深腔和圆角就够不着。型芯顶部比四周高18度，整副模都得等。</p>
<p><img src="/file/durazad/userPurchaseOrder/image/cooling.svg"></p><p>左边是直孔，右边的水绕着型芯走。</p>
<h3>做之前先想好三件事</h3><p>水路直径不要小于6毫米，进出水各留一个快插。水要过滤，否则三个月就会堵。镶件打印后先退火，再精加工型面。</p>`

type Row = [title: string, typeId: string, pictures: string, hours: number, author?: string]
const rows: Row[] = [
  ['塑胶模具钢本周报价平稳，S136现货充足', '11', 'plate.svg', 0.3],
  ['随形水路让注塑周期缩短三成', '22', 'cooling.svg', 4, '3004'],
  ['明年三月上海模具展开始报名，标准展位还剩四成', '13', 'works-0.svg,works-1.svg,works-2.svg', 9],
  ['模具出口退税新办法下月施行，三类单据要提前备齐', '12', '', 23],
  ['热流道漏胶怎么查：先看温度，再看压紧量', '23', 'nozzle.svg', 30, '3025'],
  ['电极放电间隙怎么留，老师傅给了一张表', '22', 'electrode.svg,wire.svg', 55],
  ['五轴机床进模具厂，先算清这四笔账', '3', 'works-3.svg', 78],
  ['铜价连涨两周，紫铜电极要不要改石墨', '11', 'electrode.svg', 100],
  ['走进长安：一条街配齐一副模', '41', 'feature-0.svg,base.svg,pillar.svg', 130, '2001'],
  ['双色模排位，先定转轴还是先定胶口', '21', 'box-1.svg', 170],
  ['家电龙头公开招标12副面板模具', '42', 'housing.svg', 200, '3017'],
  ['慢走丝断丝多，八成是水的问题', '3', 'wire.svg', 260],
  ['冲压模具刃口崩裂的五种样子', '22', '', 320],
]

/** News of the trade. */
export const news = {
  needs: [companies],
  seed(db, clock) {
    db.news = rows.map(([title, type, imgTitle, hours, author = ''], index) => ({
      newsId: String(901 + index),
      typeId: type[0]!,
      lowerTypeId: type.length > 1 ? type : '',
      title,
      content: article,
      imgTitle,
      brows: 2860 - index * 173,
      createDate: clock.now() - hours * 3_600_000,
      videos: index % 5 === 1 ? 'mill.mp4' : '',
      audios: index % 5 === 1 ? 'mill.mp4' : '',
      author,
    }))
    db.newsComments = seedNewsComments(clock.now())
    db.likes = ['1201', '1205', '1209'].map((no, index) => ({ recordId: String(index + 1), fromId: '902', no }))
  },

  calls: answering({
    '/newstype/queryNewsType': () => done({ listData: typeList }),
    '/portalNews/query': ({ form, db }) =>
      page(
        db.news
          .filter(
            ({ typeId, lowerTypeId, title }) =>
              (!form.typeId || typeId === form.typeId) &&
              (!form.lowerTypeId || lowerTypeId === form.lowerTypeId) &&
              title.includes(form.searchText),
          )
          .map(item => ({
            ...item,
            usrThumbsNum: db.likes.filter(({ fromId }) => fromId === item.newsId).length,
            commentNum: db.newsComments.filter(({ shareId }) => shareId === item.newsId).length,
          })),
        form,
      ),
    '/portalNews/queryPortalNewsById'({ form, db }) {
      const item = db.news.find(({ newsId }) => newsId === form.newsId)
      if (!item) return null
      item.brows++
      return { ...item, usrCompany: findCompany(db, item.author) }
    },
    '/usrThumbsRecord/isThumbs': ({ form, db }) => {
      const no = form.companyNo || form.userNo
      return done({ data: db.likes.find(like => like.fromId === form.fromId && like.no === no) ?? null })
    },
    '/usrThumbsRecord/thumbs'({ form, db }) {
      const no = form.companyNo || form.userNo
      if (!hasAccount(db, no) || !db.news.some(({ newsId }) => newsId === form.fromId)) return refuse('操作失败')
      const at = db.likes.findIndex(like => like.fromId === form.fromId && like.no === no)
      if (form.recordId) {
        if (db.likes[at]?.recordId !== form.recordId) return refuse('点赞记录不存在')
        db.likes.splice(at, 1)
        return done({ data: null })
      }
      if (at < 0) db.likes.push({ recordId: String(Date.now()), fromId: form.fromId, no })
      return done({ data: db.likes.find(like => like.fromId === form.fromId && like.no === no)! })
    },
  }),
} satisfies Area
