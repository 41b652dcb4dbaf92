/**
 * Loads the large data tables on demand through dynamic imports, and maps a stored path back to
 * its industry. A module is evaluated once, so repeated calls hand out the same object and callers
 * must not alter it.
 */
export const loadRegions = async () => (await import('./chinaCityList')).chinaCityList

export const loadChinaCity = async () => (await import('./chinaCity')).chinaCity

export const loadProjectClass = async () => (await import('./projectClass')).projectClass

export const loadIndustryTypePicker = async () => (await import('./industryTypePicker')).industryTypePicker

/**
 * The keys also make up the Industry type, so a new entry widens it.
 */
const industryTrees = {
  模具: async () => (await import('./industries/voraClass')).voraClass,
  饰品: async () => (await import('./industries/shipinClass')).shipinClass,
  珠宝: async () => (await import('./industries/zhubaoClass')).zhubaoClass,
  纺织: async () => (await import('./industries/fangzhiClass')).fangzhiClass,
  医疗: async () => (await import('./industries/yiliaoClass')).yiliaoClass,
  橡塑: async () => (await import('./industries/xiangsuClass')).xiangsuClass,
}
export type Industry = keyof typeof industryTrees

export const loadIndustryTree = (industry: Industry) => industryTrees[industry]()

/**
 * Each key must equal the first two levels of the picker's path, character by character.
 */
const industries = new Map<string, Industry>([
  ['模具生产 模具类', '模具'],
  ['日用产品 饰品类', '饰品'],
  ['日用产品 珠宝类', '珠宝'],
  ['日用产品 纺织类', '纺织'],
  ['工业产品 医疗类', '医疗'],
  ['塑胶成型 橡塑类', '橡塑'],
])

/** The industry that a path like "日用产品 饰品类 材料" belongs to, if it has a category tree. */
export const industryOf = (path: string) => industries.get(path.split(' ', 2).join(' '))
