/*
 * Renames the fields of an article for lists of news, where `createDate` gets the date of the last
 * update; nothing is converted or filled in.
 */
import type { NewsRecord } from '@/chain/calls'
import type { ArticleRecord } from './calls'

type Shown = Pick<ArticleRecord, 'id' | 'title' | 'images' | 'updateDate' | 'browseQty' | 'commentNum' | 'usrThumbsNum'>

/** An article as lists of news show it. */
export const newsOf = ({ id, title, images, updateDate, browseQty, ...counts }: Shown): NewsRecord => ({
  newsId: id,
  title,
  imgTitle: images,
  createDate: updateDate,
  brows: browseQty,
  commentNum: counts.commentNum,
  usrThumbsNum: counts.usrThumbsNum,
})
