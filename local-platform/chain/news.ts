/*
 * Serves the news classes, the filtered list of articles and single articles. The class list is
 * built once on loading, and its ids are what the list call compares with typeId and lowerTypeId.
 */
import { finds } from '../finds'
import { answering, done, page, type Area } from '../platform'
import { findCompany } from '../records/account/accounts'
import { findNews, newsRow } from '../records/chain/news'

const types: Record<string, string[]> = {
  行业: ['行情', '政策', '展会'],
  技术: ['设计', '加工', '注塑'],
  设备: [],
  企业: ['专访', '招标'],
}
/**
 * Ids follow the position: '行业' is '1' and its lower classes are '11' to '13', so reordering the
 * names changes them. A class without lower ones gets null, not an empty list.
 */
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

export const news = {
  calls: answering({
    '/newstype/queryNewsType': () => done({ listData: typeList }),
    '/portalNews/query': ({ form, db }) =>
      page(
        db.news
          .filter(
            ({ typeId, lowerTypeId, title }) =>
              (!form.typeId || typeId === form.typeId) &&
              (!form.lowerTypeId || lowerTypeId === form.lowerTypeId) &&
              finds(form.searchText, title),
          )
          .map(item => newsRow(db, item)),
        form,
      ),
    '/portalNews/queryPortalNewsById'({ form, db }) {
      const item = findNews(db, form.newsId)
      if (!item) return null
      // Counted before the copy is made, so the answer includes this reading.
      item.brows++
      return { ...item, usrCompany: findCompany(db, item.author) }
    },
  }),
} satisfies Area
