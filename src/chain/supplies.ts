/*
 * Holds the titles, routes, texts and query fields by which one pair of screens manages the
 * supplies of a company or of a person. Screens pick their entry by route name.
 */
import type { App } from '@/core/app'

const company = {
  title: '企业供应管理',
  editor: 'eCreateSupply',
  list: 'eSupplyList',
  owner: ({ me }: App) => ({ companyNo: me.companyNo }),
  /** What the list asks for. */
  listed: ({ me }: App) => ({ companyNo: me.companyNo }),
  notDeleted: '删除失败！',
} as const

const person = {
  title: '个人供应管理',
  editor: 'pCreateSupply',
  list: 'pSupplyList',
  owner: ({ me }: App) => ({ craftsmanId: me.craftsmanId }),
  // The list of a person also sends companyNo 0, which owner leaves out.
  listed: ({ me }: App) => ({ craftsmanId: me.craftsmanId, companyNo: 0 as const }),
  notDeleted: '删除失败',
} as const

/** Whose supply listings a screen manages. */
export const supplyOwners = { eSupplyList: company, eCreateSupply: company, pSupplyList: person, pCreateSupply: person }
export type SupplyRoute = keyof typeof supplyOwners
