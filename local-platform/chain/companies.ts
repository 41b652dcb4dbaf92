import { finds } from '../finds'
import { isBelow, isNear } from '../places'
import { answering, done, page, refuse, type Area } from '../platform'
import { findCompanies, type Company } from '../records/account/accounts'

/** The entries of the home's menu, their classes and the companies there. */
export const directory: Record<string, Record<string, string[]>> = {
  模具厂: {
    注塑模具: [
      '东莞晟阔模具',
      '深圳合隙精密模具',
      '宁波海曙精工模塑',
      '苏州砺芯模具科技',
      '中山匀塑精密模具',
      '青岛海拓模具',
    ],
    压铸模具: ['佛山鼎铸模具', '惠州恒固压铸模具', '上海铸岳模具技术'],
    冲压模具: ['东莞锐冲五金模具', '苏州方冲精密模具', '广州车身冲压模具制造'],
    吹塑模具: ['中山瓶坯模具', '佛山中空吹塑模具'],
  },
  注塑厂: {
    精密注塑: ['深圳匀塑智能终端', '东莞双色注塑', '苏州洁净医疗注塑'],
    大型注塑: ['佛山白电外壳注塑', '广州保险杠注塑', '青岛家电注塑'],
  },
  模具钢: { 塑胶模具钢: ['东莞钢仓模具钢材', '宁波特钢贸易'], 热作模具钢: ['上海热作钢材'] },
  标准件: { 导向件: ['东莞导柱导套标准件'], 顶出件: ['深圳顶针司筒标准件', '宁波顶出标准件'] },
  热流道: { 针阀式: ['深圳恒咀热流道'], 开放式: ['苏州畅流热流道', '宁波热嘴科技'] },
  刀具: { 铣刀: ['苏州锋刃刀具', '东莞钨钢刀具'], 钻头: ['上海深孔钻具'] },
  检测: { 三坐标: ['东莞毫厘检测'], 探伤: ['上海无损检测'] },
  表面处理: { 抛光: ['东莞镜面抛光', '深圳省模抛光'], 咬花: ['苏州蚀纹科技'] },
  塑胶原料: { 通用料: ['东莞塑源原料', '宁波聚合塑胶'], 工程料: ['上海尼龙工程塑料', '深圳阻燃新材料'] },
  机床设备: { 加工中心: ['东莞高速机床', '苏州五轴装备'], 注塑机: ['宁波海锁注塑机'] },
}

export const guaranteeGroup = '模具保障'
export const guarantees: Record<string, string[]> = {
  货物运输: ['东莞模运通物流', '宁波重件运输'],
  质量鉴定: ['上海模具质量鉴定中心', '深圳公正检验'],
  设备维修: ['东莞机床维修', '苏州注塑机维修服务'],
  法律顾问: ['深圳制造业律师事务所'],
}

/** Companies of the trade, with their places. */
export const companies = {
  calls: answering({
    '/chinaType/category'({ form: { parentId }, db }) {
      const menu = db.portalMenu.find(({ menuNo }) => menuNo === parentId)
      if (!menu) return refuse('分类不存在')
      const classes = Object.keys(directory[menu.menuName] ?? {})
      return done({ listData: classes.map(industryName => ({ industryName, industryTypeFiveList: null })) })
    },
    '/chinaType/selectServiceGuarantee': () =>
      done({
        listData: Object.keys(guarantees).map(industryName => ({ industryName, parentName: guaranteeGroup })),
      }),
    '/chinaTypeDatails/query'({ form, db }) {
      const rows = findCompanies(
        db,
        company =>
          company.browerQty !== undefined &&
          isBelow(company.industryTypeName, form.industryTypeName) &&
          isBelow(company.cityName ?? '', form.cityName) &&
          isNear(company, form) &&
          finds(form.searchText1, company.companyNameCn),
      )
      return page(rows.map(withPlace), form)
    },
  }),
} satisfies Area

const withPlace = (company: Company) => ({
  ...company,
  cityName: company.cityName ?? '',
  auditState: company.auditState ?? '',
  browerQty: company.browerQty!,
})
