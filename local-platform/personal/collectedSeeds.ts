/**
 * Builds sample projects and innovations from short rows, deriving ids and creation times from
 * each row's position.
 */
const day = 86_400_000
const written = 1_790_000_000_000

/** Projects and R&D demands that users have collected. */
export const projects = [
  ['新能源汽车充电枪壳体量产线合伙', 'work-plug', '模具生产 模具类 模具 注模制造 汽车类', '2001'],
  ['可降解餐盒模具工厂扩产', 'work-clinic', '模具生产 模具类 模具 注模制造 日用类', '1201'],
  ['随形水路打印服务中心', 'cooling', '模具生产 模具类 设计 其他设计 检具设计', '3004'],
].map(([projectName, picture, industryTypeName, owner], index) => ({
  id: 801 + index,
  projectName: projectName!,
  projectImg: `${picture}.svg`,
  industryTypeName: industryTypeName!,
  createTime: written - index * 16 * day,
  owner: owner!,
}))

/**
 * The month comes from the index: row 0 gets 2026-11-18, row 1 gets 2026-10-18. A third row would
 * make no valid date.
 */
export const innovations = [
  ['求薄壁件翘曲的在线补偿方案', 'work-measure', '发明专利', '3002'],
  ['求顶针断裂预警装置', 'pins', '实用新型', '1205'],
].map(([innovateTitle, picture, patentTypeName, owner], index) => ({
  innovateId: 851 + index,
  innovateTitle: innovateTitle!,
  innovateCoverImg: `${picture}.svg`,
  patentTypeName: patentTypeName!,
  createTime: `2026-1${1 - index}-18 10:24:00`,
  owner: owner!,
}))
