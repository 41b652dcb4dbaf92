import type { Constants } from '@/core/constants'

/** A text of a row. Stored texts may be longer than what can be typed. */
interface Field {
  name: 'productName' | 'remarks'
  title: string
  lines?: boolean
  typed: number
  most?: number
}

interface Kind {
  /** The server's number of the kind. */
  type: number
  fields: Field[]
  /** "one": a row is a picture with texts; "many": a name with a gallery. */
  pictures?: 'one' | 'many'
  maxPictures?: number
  caption?: string
  /** Width ÷ height. */
  ratio?: number
  folder?: keyof Constants & `img_url_${number}`
  hasVideo?: boolean
  maxRows?: number
}

/** The lists of items that a company's site is made of. */
const kinds = {
  intro: {
    type: 6,
    pictures: 'one',
    caption: '行业图片',
    ratio: 23 / 18,
    folder: 'img_url_139',
    maxRows: 3,
    fields: [
      { name: 'productName', title: '图片标题', typed: 7, most: 7 },
      { name: 'remarks', title: '图片描述', lines: true, typed: 50, most: 100 },
    ],
  },
  products: {
    type: 1,
    pictures: 'many',
    maxPictures: 4,
    caption: '产品图片',
    ratio: 6 / 5,
    folder: 'img_url_134',
    fields: [{ name: 'remarks', title: '产品名称', typed: 8 }],
  },
  reasons: {
    type: 3,
    pictures: 'one',
    caption: '标题图片',
    ratio: 5 / 4,
    folder: 'img_url_136',
    maxRows: 10,
    fields: [
      { name: 'productName', title: '图片标题', typed: 8, most: 32 },
      { name: 'remarks', title: '图片描述', lines: true, typed: 70, most: 70 },
    ],
  },
  quality: {
    type: 7,
    pictures: 'many',
    maxPictures: 2,
    caption: '图片',
    ratio: 55 / 38,
    folder: 'img_url_140',
    hasVideo: true,
    maxRows: 5,
    fields: [{ name: 'productName', title: '副标题', typed: 7, most: 32 }],
  },
  cases: {
    type: 5,
    pictures: 'one',
    caption: '标题图片',
    ratio: 17 / 10,
    folder: 'img_url_138',
    maxRows: 3,
    fields: [
      { name: 'productName', title: '客户行业', typed: 7, most: 32 },
      { name: 'remarks', title: '客户反馈', lines: true, typed: 100, most: 100 },
    ],
  },
  news: {
    type: 8,
    fields: [
      { name: 'productName', title: '公司新闻', typed: 16, most: 32 },
      { name: 'remarks', title: '新闻内容', lines: true, typed: 200, most: 2000 },
    ],
  },
  trade: {
    type: 9,
    fields: [
      { name: 'productName', title: '行业新闻', typed: 16, most: 32 },
      { name: 'remarks', title: '新闻内容', lines: true, typed: 200, most: 2000 },
    ],
  },
  about: {
    type: 10,
    maxRows: 1,
    fields: [{ name: 'remarks', title: '公司介绍', lines: true, typed: 500, most: 2000 }],
  },
} satisfies Record<string, Kind>

export type KindName = keyof typeof kinds
export const kindNames = Object.keys(kinds) as KindName[]
export const kindOf = (name: KindName): Kind => kinds[name]

export interface Section {
  title: string
  /** What it is called when it is left unsaved. */
  name: string
  lists: [KindName, ...KindName[]]
  isOptional?: boolean
  /** The record field that repeats the section's own text. */
  textField: 'subtitle' | 'productName'
  /** How that text is asked for; others can't be edited. */
  text?: { label: string; missing: string; max: number }
}

/** What the editor saves at once. */
export const sections: Section[] = [
  {
    title: '公司介绍',
    name: '公司介绍',
    lists: ['intro'],
    textField: 'subtitle',
    text: { label: '公司描述', missing: '请输入描述', max: 50 },
  },
  { title: '产品展示', name: '产品展示', lists: ['products'], textField: 'productName' },
  {
    title: '品牌资质（选择我们的理由）',
    name: '品牌资质（选择我们的理由）',
    lists: ['reasons'],
    textField: 'subtitle',
    text: { label: '理由描述', missing: '请输入描述', max: 130 },
  },
  {
    title: '品牌资质（品质保证）',
    name: '客户案例（品质保证）',
    lists: ['quality'],
    textField: 'subtitle',
    text: { label: '主标题', missing: '请输入主标题', max: 130 },
  },
  {
    title: '客户案例（客户应用案例）',
    name: '客户案例',
    lists: ['cases'],
    textField: 'subtitle',
    text: { label: '应用描述', missing: '请输入描述', max: 130 },
  },
  { title: '新闻动态', name: '新闻动态', lists: ['news', 'trade'], textField: 'subtitle', isOptional: true },
  { title: '关于我们', name: '关于我们', lists: ['about'], textField: 'subtitle' },
]
