/*
 * Serves the directory of companies, along with the class names that lead into it. The calls go
 * through listedBelow, which takes companies that have a browerQty and a class below the given
 * path. Class menus are derived from the companies listed, so a class without a company does not
 * appear.
 */
import { finds } from '../finds'
import { isBelow, isNear } from '../places'
import { answering, done, page, refuse, type Area, type Db } from '../platform'
import { findCompanies, mouldPath, type Company } from '../records/account/accounts'

/**
 * Serves both as the class path to search below and as the parentName in the answer.
 */
export const guaranteeGroup = '模具保障'

/** Those that the directory lists below a path of classes. */
const listedBelow = (db: Db, path: string) =>
  findCompanies(db, ({ browerQty, industryTypeName }) => browerQty !== undefined && isBelow(industryTypeName, path))
/** The lowest classes of those below a path. */
const classNamesBelow = (db: Db, path: string) => [
  ...new Set(listedBelow(db, path).map(({ industryTypeName }) => industryTypeName.split(' ').at(-1)!)),
]

/**
 * Gives optional fields a definite value for the answer. The assertion on browerQty holds because
 * listedBelow has dropped companies without one; a count of 0 stays listed.
 */
const withPlace = (company: Company) => ({
  ...company,
  cityName: company.cityName ?? '',
  auditState: company.auditState ?? '',
  browerQty: company.browerQty!,
})

/** The directory of the trade: its companies, by class and place. */
export const companies = {
  calls: answering({
    '/chinaType/category'({ form: { parentId }, db }) {
      const menu = db.portalMenu.find(({ menuNo }) => menuNo === parentId)
      if (!menu) return refuse('分类不存在')
      // The last word of each path becomes the name, so a path ending in '注模制造 汽车类' yields '汽车类',
      // once however many companies share it.
      const names = classNamesBelow(db, `${mouldPath}${menu.menuName}`)
      return done({ listData: names.map(industryName => ({ industryName, industryTypeFiveList: null })) })
    },
    '/chinaType/selectServiceGuarantee': ({ db }) =>
      done({
        listData: classNamesBelow(db, guaranteeGroup).map(industryName => ({
          industryName,
          parentName: guaranteeGroup,
        })),
      }),
    '/chinaTypeDatails/query'({ form, db }) {
      const rows = listedBelow(db, form.industryTypeName).filter(
        company =>
          isBelow(company.cityName ?? '', form.cityName) &&
          isNear(company, form) &&
          finds(form.searchText1, company.companyNameCn),
      )
      return page(rows.map(withPlace), form)
    },
  }),
} satisfies Area
