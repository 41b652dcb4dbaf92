import { accounts, findCompany, findPerson, mould, seededCompany, type Company } from '../account/accounts'
import { finds } from '../finds'
import { homes } from '../homepages/homes'
import { people } from '../messaging/acquaintances'
import { visits } from '../messaging/visits'
import { answering, done, page, refuse, type Area, type Db } from '../platform'
import { isBelow, isNear } from './filters'

/** Region, latitude and longitude. */
const towns: Record<string, [cityName: string, lat: number, lng: number]> = {
  东莞: ['广东省 东莞市 长安镇', 22.8021, 113.8022],
  深圳: ['广东省 深圳市 宝安区', 22.7533, 113.8531],
  广州: ['广东省 广州市 番禺区', 22.9376, 113.3841],
  惠州: ['广东省 惠州市 惠城区', 23.0842, 114.3826],
  中山: ['广东省 中山市 小榄镇', 22.6671, 113.2443],
  佛山: ['广东省 佛山市 顺德区', 22.8054, 113.2932],
  苏州: ['江苏省 苏州市 昆山市', 31.3856, 120.9809],
  宁波: ['浙江省 宁波市 余姚市', 30.0372, 121.1545],
  上海: ['上海市 上海市 嘉定区', 31.3756, 121.2655],
  青岛: ['山东省 青岛市 城阳区', 36.3073, 120.3963],
}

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

const guaranteeGroup = '模具保障'
const guarantees: Record<string, string[]> = {
  货物运输: ['东莞模运通物流', '宁波重件运输'],
  质量鉴定: ['上海模具质量鉴定中心', '深圳公正检验'],
  设备维修: ['东莞机床维修', '苏州注塑机维修服务'],
  法律顾问: ['深圳制造业律师事务所'],
}

const briefs = [
  '专做…十二年，设计、加工、检测都在自己厂里，样件三周内寄到。',
  '…出身的老师傅合伙开的厂，小批量也接，图纸当天回复。',
  '给汽车和家电客户配套…，每批附检测报告，出了问题上门处理。',
  '三千平方米车间，两班倒，…急件四十八小时内安排上机。',
]

const classesOf = (names: Record<string, string[]>) =>
  Object.entries(names).flatMap(([industryName, firms]) => firms.map(firm => ({ industryName, firm })))

/** Companies of the trade, with their places. */
export const companies = {
  needs: [accounts, homes, people, visits],
  seed(db) {
    const firms = [
      ...Object.entries(directory).flatMap(([menu, classes]) =>
        classesOf(classes).map(({ industryName, firm }) => ({ path: `${mould}${menu} ${industryName}`, firm })),
      ),
      ...classesOf(guarantees).map(({ industryName, firm }) => ({ path: `${guaranteeGroup} ${industryName}`, firm })),
    ]
    for (const [index, { path, firm }] of firms.entries()) {
      const [cityName, lat, lng] = towns[firm.slice(0, 2)]!
      const no = String(3001 + index)
      const about = {
        industryTypeName: path,
        auditState: index % 3 ? '1' : '0',
        cityName,
        addr: `工业${'一二三四五六'[index % 6]}路${8 + index * 3}号`,
        browerQty: 90 + ((index * 379) % 4200),
        remarks: `<p>${briefs[index % briefs.length]!.replace('…', path.split(' ').at(-1)!)}</p>`,
        // Some don't want to be phoned.
        ...(index % 9 !== 8 && { phone: `1380000${no}` }),
        // Some never marked their place on the map.
        ...(index % 7 !== 5 && { lat: lat + (index % 5) * 0.012, lng: lng + (index % 3) * 0.017 }),
      } as const
      db.companies.push(seededCompany(no, `${firm}有限公司`, `mark-${index % 14}`, about))
    }
    Object.assign(findCompany(db, '2001')!, {
      cityName: '广东省 东莞市 长安镇',
      addr: '振安路88号模具城A区',
      lat: 22.8134,
      lng: 113.7945,
    })
    for (const [no, address] of [
      ['1002', '广东省 深圳市 龙岗区'],
      ['1201', '广东省 东莞市 长安镇'],
      ['1204', '广东省 东莞市 长安镇'],
      ['1205', '广东省 东莞市 长安镇'],
      ['1207', '广东省 东莞市 虎门镇'],
      ['1208', '广东省 东莞市 长安镇'],
      ['1209', '广东省 中山市 小榄镇'],
      ['1210', '浙江省 宁波市 余姚市'],
      ['1211', '广东省 深圳市 宝安区'],
    ] as const) {
      findPerson(db, no)!.address = address
    }
  },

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
      const rows = db.companies.filter(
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

/** Who published a notice, as readers find it in the record; an account that is gone is missing. */
export function publisherOf(db: Db, no: string) {
  const company = findCompany(db, no)
  if (company) {
    const { companyId, companyNameCn, cityName = '', addr = '', lat = '', lng = '' } = company
    return { companyNo: no, usrCompany: { companyId, companyNameCn, cityName, addr, lat, lng } }
  }
  const person = findPerson(db, no)
  if (!person) return { companyNo: '' }
  const { craftsmanId, usrName, address = '' } = person
  return { companyNo: '', usrCraftsman: { craftsmanId, usrName, address } }
}

/** A notice's filters by place: its publisher's region and distance. */
export function isPublishedNear(
  db: Db,
  no: string,
  form: { address: string; lat: string; lng: string; distance: string },
) {
  const company = findCompany(db, no)
  const region = company ? company.cityName : findPerson(db, no)?.address
  return isBelow(region ?? '', form.address) && isNear(company ?? {}, form)
}
