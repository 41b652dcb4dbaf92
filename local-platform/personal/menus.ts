/*
 * Answers requests for menus, from fixed lists or, for the entries below a parent menu, from the
 * database. Module type 1 gets the company tab, and any other value that of persons and guests.
 */
import { answering, done, type Area } from '../platform'
import { centreMenus, myMenus, publishMenus } from './homeMenus'

declare module '../platform' {
  interface Db {
    /** What stands above the entries of a parent menu, as markup. */
    menuDescriptions: Record<string, string>
  }
}

export const menus = {
  calls: answering({
    '/sysAppMenu/queryAppMenu': ({ form }) => done({ listData: myMenus[form.moduleType === '1' ? 1 : 0] }),
    '/zarnUsrAppCommon/queryAppUsrPublishMenu': () => publishMenus.person,
    '/durazadCommon/queryAppPublishMenu': () => publishMenus.company,
    '/zarnUsrAppCommon/queryAppUsrUcMenu': () => centreMenus.person,
    '/durazadCommon/queryAppUcMenu': () => centreMenus.company,
    '/sysAppMenu/queryClassAppMenu'({ form, db }) {
      // A missing or empty description makes data null; the entries are listed either way.
      const description = db.menuDescriptions[form.parentMenuNo]
      return done({
        listData: db.menus.filter(({ parentMenuNo }) => parentMenuNo === form.parentMenuNo),
        data: description ? { description } : null,
      })
    },
  }),
} satisfies Area
