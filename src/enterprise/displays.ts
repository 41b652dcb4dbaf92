/*
 * Holds what differs between the two kinds of display, products and office environment, as data. A
 * list and its editor look up one record under their route names, so texts, folder and station
 * type can't drift apart between them.
 */
import type { Constants } from '@/core/constants'

/** What a company shows on its home page with a picture each. */
interface DisplayKind {
  list: 'productsList' | 'officeEnvList'
  editor: 'eCreateProducts' | 'eCreateOfficeEnv'
  listTitle: string
  title: string
  /**
   * Tells the two kinds apart among a company's stored records.
   */
  stationType: 1 | 4
  folder: keyof Constants & `img_url_${number}`
  nameTitle: string
  prompt: string
  noPicture: string
  noName: string
}

const products: DisplayKind = {
  list: 'productsList',
  editor: 'eCreateProducts',
  listTitle: '产品展示管理',
  title: '产品展示',
  stationType: 1,
  folder: 'img_url_134',
  nameTitle: '产品名称',
  prompt: '请输入产品名称(30个字以内)',
  noPicture: '请选择产品图片',
  noName: '请输入产品名称',
}
const environment: DisplayKind = {
  list: 'officeEnvList',
  editor: 'eCreateOfficeEnv',
  listTitle: '企业环境管理',
  title: '企业环境',
  stationType: 4,
  folder: 'img_url_137',
  nameTitle: '企业环境名称',
  prompt: '请输入企业环境名称(30个字以内)',
  noPicture: '请选择企业环境图片',
  noName: '请选择企业环境',
}

/**
 * No annotation stands here, as DisplayRoute takes its four names from the inferred keys.
 */
export const displayKinds = {
  productsList: products,
  eCreateProducts: products,
  officeEnvList: environment,
  eCreateOfficeEnv: environment,
}
export type DisplayRoute = keyof typeof displayKinds

/** The template whose home page shows them. */
export const displayPage = 'durazad1001'
