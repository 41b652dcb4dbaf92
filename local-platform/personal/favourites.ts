/*
 * Keeps the favourites of persons and companies in one table, each row pointing to a record by
 * collection type and id. Reading for an account the caller doesn't own gives nothing, while
 * adding or removing is refused. Lists come newest first, with each record looked up anew and put
 * under its collection type as the key.
 */
import { accountNo, answering, done, page, refuse, type Area, type Db } from '../platform'
import { recordOf } from '../records/personal/collected'
import { favouritesOf } from '../records/personal/favourites'

/**
 * All five fields must agree, so the same record can be collected once by a person and again by a
 * company.
 */
const findFavourite = (db: Db, form: Record<string, string>) =>
  db.favourites.find(row =>
    (['collectionType', 'msgId', 'contentType', 'companyNo', 'usrNo'] as const).every(
      field => row[field] === form[field],
    ),
  )

/** What users have collected. */
export const favourites = {
  calls: answering({
    '/usrCollection/queryCollection': ({ form, db, caller }) =>
      done({ data: (caller.owns(accountNo(form)) && findFavourite(db, form)) || null }),
    '/usrCollection/insert'({ form, db, platform, caller }) {
      const { collectionType = '', msgId = '', contentType = '', companyNo = '', usrNo = '' } = form
      if (!caller.owns(accountNo(form))) return refuse('请先登录')
      if (!recordOf(db, collectionType, msgId)) return refuse('收藏对象不存在')
      // Collecting something twice adds no second row, but still succeeds.
      if (!findFavourite(db, form)) {
        db.favourites.push({ collectionType, msgId, contentType, companyNo, usrNo, createDate: platform.now() })
      }
      return done()
    },
    '/usrCollection/deleteCollection'({ form, db, caller }) {
      const favourite = findFavourite(db, form)
      if (!favourite || !caller.owns(accountNo(form))) return refuse('没有收藏记录')
      db.favourites.splice(db.favourites.indexOf(favourite), 1)
      return done()
    },
    '/usrCollection/queryCollectionPage': ({ form, db, caller }) =>
      page(
        (caller.owns(accountNo(form)) ? favouritesOf(db, accountNo(form), form.collectionType) : [])
          .toSorted((one, other) => other.createDate - one.createDate)
          .map(({ msgId, collectionType }) => ({ msgId, [collectionType]: recordOf(db, collectionType, msgId) })),
        form,
      ),
  }),
} satisfies Area
