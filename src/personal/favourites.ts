/*
 * Turns the records that a user has collected into rows of one shape, whatever their kind. A list
 * picks an entry of `favouriteKinds`, whose `collectionType` is also the name of the field that
 * its `read` takes from the row. `read` returns the texts and picture to show, and an `open` that
 * already holds the ids its target screen needs. Where `read` gives no `msgId`, the caller has to
 * supply it, as `Favourite` requires one.
 */
import type { NewsRecord } from '@/chain/calls'
import { cityText } from '@/chain/texts'
import { newsOf } from '@/circles/newsOf'
import type { App } from '@/core/app'
import type { Owned } from '@/core/reply'
import { openLesson } from '@/courses/open'
import { fmtDate, type TimeValue } from '@/helpers/dates'
import { firstPicture } from '@/helpers/storedFiles'
import { goodsItem } from '@/mall/goodsItem'
import { openInnovation, openProject } from '@/projects/open'
import { partyOf } from '@/services/party'
import type { CollectedRecord } from './calls'

/** A favourite as its list shows it: an article, or a record with up to two texts a line. */
export interface Favourite {
  /** By this number it is given up. */
  msgId: string
  /**
   * Set for articles, which leave out the name, picture and lines below.
   */
  news?: NewsRecord
  /** What the article is, if not of the news. */
  topic?: 'adbCollege'
  name?: string
  picture?: string
  lines?: [left: string, right?: string][]
  /**
   * A goods has either this or `forPoints`, not both.
   */
  price?: string | number
  /** Of a goods for points: these, and what is paid besides. */
  forPoints?: { points: string | number; cash?: string | number | null }
  open: () => unknown
}

/**
 * The craftsman's address stands in only when the company or its city is null or undefined; an
 * empty city name is kept as it is.
 */
const publisherOf = (app: App, record: Owned) => ({
  ...partyOf(app, record),
  city: cityText(record.usrCompany?.cityName ?? record.usrCraftsman?.address),
})

/** A project's or an R&D demand's. */
const noticeLines = (
  { name, city }: ReturnType<typeof publisherOf>,
  kind: string,
  created: TimeValue,
): [string, string][] => [
  [kind, city],
  [name, fmtDate(created)],
]

interface Kind {
  text: string
  collectionType: 'portalNews' | 'adbCollege' | 'usrShopGoods' | 'zrClassCourse' | 'userProject' | 'usrInnovate' | '-1'
  /**
   * Call it only with a row that holds the record of this kind: the fields are asserted, so a null
   * one throws as soon as it is read.
   */
  read?: (app: App, row: CollectedRecord) => Omit<Favourite, 'msgId'> & { msgId?: string }
}

/** What can be collected. The last two have nothing to show yet. */
export const favouriteKinds: Kind[] = [
  {
    text: '资讯',
    collectionType: 'portalNews',
    read(app, { portalNews: news }) {
      const open = () => app.open('chainNewsDetail', { Id: news!.newsId })
      return { msgId: news!.newsId, news: news!, open }
    },
  },
  {
    text: '看点',
    collectionType: 'adbCollege',
    read(app, { adbCollege }) {
      const { id } = adbCollege!
      const news = newsOf(adbCollege!)
      return { msgId: id, news, topic: 'adbCollege', open: () => app.open('collegeDetail', { Id: id }) }
    },
  },
  {
    text: '商品',
    collectionType: 'usrShopGoods',
    read(app, { usrShopGoods: goods }) {
      // Goods of a company count as 1, others as 0. The choice decides which price field
      // `goodsItem` starts from and is passed on to `goodsLink`.
      const isType = goods!.usrCompany ? 1 : 0
      const {
        id: gId,
        goodsNo: gNo,
        card,
      } = goodsItem(app, goods!, { from: isType ? 'shopPriceArea' : 'shopSpecType' })
      const shown = { name: card.name, picture: card.picture, lines: [[card.buyers] as [string]] }
      // Points may come as a string, hence `Number` below: `'0'`, null and undefined all lead to
      // the ordinary goods, while `'120'` leads to the exchange screen. There `price` is no longer
      // the price but the cash paid on top.
      const { integralQty: points, price: cash } = goods!
      // It stands on no shelf of a shop.
      if (Number(points)) {
        const open = () => app.openGoods({ id: gId, goodsNo: gNo }, { detail: 'integralGoodsDetail' })
        return { ...shown, forPoints: { points: points!, cash }, open }
      }
      const open = () => app.goodsLink({ goodsData: { gId, gNo, isShop: '0', isType } })
      return { ...shown, price: card.price, open }
    },
  },
  {
    text: '课程',
    collectionType: 'zrClassCourse',
    read(app, { zrClassCourse }) {
      const course = zrClassCourse!
      // A name counts only if its id is set. With a series but no chapter the line is the series
      // name alone; with neither it is empty, and the filter below drops it, so that the date
      // moves up to the first line.
      const series = [course.seriesId && course.seriesName, course.chapteId && course.chapterName].filter(Boolean)
      return {
        name: course.courseName,
        picture: app._const.img_url_164 + course.imagesFile,
        lines: [series.join(' '), fmtDate(course.publishDate)].filter(Boolean).map((text): [string] => [text]),
        price: course.price ?? 0,
        open: () => openLesson(app, course),
      }
    },
  },
  {
    text: '项目',
    collectionType: 'userProject',
    read(app, { userProject }) {
      const { id, projectName: name, projectImg, industryTypeName, createTime } = userProject!
      const picture = firstPicture(app._const.img_url_117, projectImg)
      const publisher = publisherOf(app, userProject!)
      return {
        name,
        picture,
        lines: noticeLines(publisher, industryTypeName, createTime),
        // The publisher's number and kind go along with the id, so the project's screen is handed
        // its owner too.
        open: () => openProject(app, id, publisher.no, publisher.kind),
      }
    },
  },
  {
    text: '研发',
    collectionType: 'usrInnovate',
    read(app, { usrInnovate }) {
      const { innovateId, innovateTitle: name, innovateCoverImg, patentTypeName, createTime } = usrInnovate!
      const picture = firstPicture(app._const.img_url_156, innovateCoverImg)
      const publisher = publisherOf(app, usrInnovate!)
      return {
        name,
        picture,
        lines: noticeLines(publisher, patentTypeName, createTime),
        open: () => openInnovation(app, innovateId, publisher.no, publisher.kind),
      }
    },
  },
  { text: '投资', collectionType: '-1' },
  { text: '企业', collectionType: '-1' },
]
