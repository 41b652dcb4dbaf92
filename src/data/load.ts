export const loadRegions = async () => (await import('./chinaCityList')).chinaCityList

export const loadChinaCity = async () => (await import('./chinaCity')).chinaCity

export const loadProjectClass = async () => (await import('./projectClass')).projectClass

export const loadIndustryTypePicker = async () => (await import('./industryTypePicker')).industryTypePicker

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
