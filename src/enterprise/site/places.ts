import type { KindName } from './kinds'

/** Where a site can be scrolled to. */
export type SitePlace = 'top' | KindName

/** The cases follow the proofs of quality, to which their link leads. */
export const siteLinks: { text: string; value: SitePlace }[] = [
  { text: '首 页', value: 'top' },
  { text: '公司介绍', value: 'intro' },
  { text: '产品展示', value: 'products' },
  { text: '品牌资质', value: 'reasons' },
  { text: '客户案例', value: 'quality' },
  { text: '新闻动态', value: 'news' },
  { text: '关于我们', value: 'about' },
]
