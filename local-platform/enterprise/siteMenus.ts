/*
 * Answers with the fixed side menu of a company site, chosen by its template; vazaduz1002 has one
 * entry more, for editing the site.
 */
import { answering, done, type Area } from '../platform'

const everywhere = [
  { name: '我的企业', url: 'my' },
  { name: '企业商城', url: 'mallCenterTwoMain' },
  { name: '采购需求', url: 'purchasList' },
  { name: '招聘中心', url: 'recruitCenterList' },
  { name: '消息中心', url: 'allMessagesList' },
]
const share = { name: '分享主页', url: 'shareAction' }
/** The side menus of the company sites, by template. */
const menus: Record<string, { name: string; url: string }[]> = {
  vazaduz1002: [...everywhere, { name: '编辑官网', url: 'editInfo' }, share],
  durazad1005: [...everywhere, share],
}

/**
 * A template without a menu, or a state other than '1', gets empty rows and no refusal.
 */
export const siteMenus = {
  calls: answering({
    '/sysFunctionModule/queryByChain': ({ form }) =>
      done({ rows: form.state === '1' ? (menus[form.moduleNo] ?? []) : [] }),
  }),
} satisfies Area
