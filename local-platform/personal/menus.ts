import { answering, done, type Area } from '../platform'
import { centreMenus, myMenus, publishMenus } from './homeMenus'

interface Menu {
  parentMenuNo: string
  menuNo: string
  menuName: string
  menuImage: string
  description?: string
  url?: string
}

declare module '../platform' {
  interface Db {
    menus: Menu[]
    /** What stands above the entries of a parent menu, as markup. */
    menuDescriptions: Record<string, string>
  }
}

const companyTemplates = 'durazad100'

export const menus = {
  seed(db) {
    db.menus = [
      { menuNo: 'durazad1001', menuName: '工厂名片', menuImage: 'template-1.svg' },
      { menuNo: 'vazaduz1002', menuName: '营销官网', menuImage: 'template-2.svg' },
      { menuNo: 'durazad1005', menuName: '品牌画册', menuImage: 'template-3.svg' },
    ].map(menu => ({ parentMenuNo: companyTemplates, ...menu }))
    db.menuDescriptions = {
      [companyTemplates]: '<p>模板决定企业官网的版式，选定后即可填写内容。点击图片可以查看大图。</p>',
    }
  },
  calls: answering({
    '/sysAppMenu/queryAppMenu': ({ form }) => done({ listData: myMenus[form.moduleType === '1' ? 1 : 0] }),
    '/zarnUsrAppCommon/queryAppUsrPublishMenu': () => publishMenus.person,
    '/durazadCommon/queryAppPublishMenu': () => publishMenus.company,
    '/zarnUsrAppCommon/queryAppUsrUcMenu': () => centreMenus.person,
    '/durazadCommon/queryAppUcMenu': () => centreMenus.company,
    '/sysAppMenu/queryClassAppMenu'({ form, db }) {
      const description = db.menuDescriptions[form.parentMenuNo]
      return done({
        listData: db.menus.filter(({ parentMenuNo }) => parentMenuNo === form.parentMenuNo),
        data: description ? { description } : null,
      })
    },
  }),
} satisfies Area
