/*
 * Builds the stations of three companies from short tables: the full site of 2002, a small one for
 * 2004 and the display rows of 2001. Small functions turn the site rows into records without an
 * owner; `seed` then adds company and template, joins the three lists and numbers the result. The
 * list is assigned, not appended to, so stations seeded earlier are lost and seeds that add more
 * must run afterwards.
 */
import { firstTemplate } from '../../enterprise/displays'
import { editableTemplate } from '../../enterprise/sections'
import type { Seed } from '../../platform'

/**
 * These four lines are subtitles. Each is stored again in every record of its group, so the
 * wording is kept once here and can't differ between records.
 */
const intro = '从图纸到量产，都在自己的厂里完成。'
const reasons = '六成订单来自老客户介绍，他们最常提到这几点。'
const quality = '每副模具出厂前过四道关，全程留有录像。'
const cases = '从手机中框到采血管，交付过四百多个项目。'

/**
 * With no picture name the `&&` leaves `imgName` empty; 'draw' becomes 'work-draw.svg'. Without
 * the test, the rows of types 8, 9 and 10 would point to 'work-.svg'.
 */
const item = (stationType: number, subtitle: string, productName: string, remarks: string, imgName = '') => ({
  stationType,
  subtitle,
  productName,
  remarks,
  imgName: imgName && `work-${imgName}.svg`,
})
/**
 * Several pictures go into one string with commas: 'gear' alone gives 'gear.svg', 'work-plug' and
 * 'insert' give 'work-plug.svg,insert.svg'. A name must hold no comma. Unlike `item`, it adds no
 * 'work-' prefix. The subtitle is the text 'null', not a null value.
 */
const product = (remarks: string, ...pictures: string[]) => ({
  stationType: 1,
  subtitle: 'null',
  productName: '',
  remarks,
  imgName: pictures.map(name => `${name}.svg`).join(),
})
/**
 * Here the prefix is added: 'press' and 'plug' give 'work-press.svg,work-plug.svg'.
 */
const proof = (productName: string, productVideo: string, ...pictures: string[]) => ({
  stationType: 7,
  subtitle: quality,
  productName,
  remarks: 'null',
  imgName: pictures.map(name => `work-${name}.svg`).join(),
  productVideo,
})

/** The web site of a mould maker, with every kind of section. */
const siteOf2002 = [
  item(6, intro, '模具设计', '十二人的设计组，三天出结构方案，模流分析随图交付。', 'draw'),
  item(6, intro, '精密加工', '五轴与慢走丝同车间，电极和镶件不外发，公差±0.005。', 'mill'),
  item(6, intro, '全检出货', '恒温检测室，三坐标逐穴测量，报告跟着样件一起走。', 'measure'),
  product('精密模具', 'base', 'block', 'pillar', 'nozzle'),
  product('塑胶齿轮', 'gear'),
  product('连接器', 'work-plug', 'insert'),
  product('手机结构件', 'work-phone', 'housing', 'plate'),
  product('医疗耗材', 'work-clinic'),
  product('电极镶件', 'electrode', 'insert', 'pins'),
  item(3, reasons, '35天交付首样', '开模、试模不外发，进度每天发到您手机上。', 'press'),
  item(3, reasons, '一模一档', '钢材、热处理和修模都有记录，五年后照样能补件。', 'draw'),
  item(3, reasons, '百万模次质保', '质保期内，型腔磨损免费修复，备件当天发出。', 'measure'),
  item(3, reasons, '小批量也接', '五百件起做，注塑和组装一起交货，不用再找第二家。', 'plug'),
  proof('试模验证', 'film-moulding.mp4', 'press', 'plug'),
  proof('尺寸检测', 'drill.mp4', 'measure', 'clinic'),
  proof('钢材入库', 'film-cutting.mp4', 'mill'),
  item(5, cases, '3C电子', '中框模具一次试模合格，段差在0.03以内，量产八个月没有停过线。', 'phone'),
  item(5, cases, '汽车', '空调面板双色模，软硬胶接缝看不出，装车三万台没有一例投诉。', 'car'),
  item(5, cases, '医疗', '采血管32穴模具，洁净车间试模，单穴重量差不到百分之一。', 'clinic'),
  item(8, '', '第三台五轴加工中心投产', '车灯模仁能整体加工，本月接单。'),
  item(8, '', '通过医疗器械体系复审', '审核两天，零不符合项。'),
  item(8, '', '春节放假与交期安排', '二月三日停工，二月十二日开工；一月十五日前下单的模具节前试模。'),
  item(8, '', '深圳机械展 8号馆见', '展位8C32，带图纸来，当场报价。'),
  item(9, '', '模具钢价格连续三周回落', '预硬钢每吨比上月低约三百元。'),
  item(9, '', '新版注塑件尺寸公差标准', '自动化测量的要求单列一章，明年一月实施。'),
  item(9, '', '东莞补贴设备更新', '五轴与慢走丝设备可申报，截止本月底。'),
  item(9, '', '热流道交期缩短到两周', '国产热嘴供货充足，进口品牌仍要五周。'),
  item(
    10,
    '',
    'null',
    '恒拓精密在深圳光明，厂房六千平方米，员工一百四十人。我们只做精密注塑模具和配套的小批量生产，客户来自电子、汽车和医疗行业。欢迎带着图纸来厂里坐坐。',
  ),
]

/** 2004 has only begun. */
const siteOf2004 = [
  ...siteOf2002.filter(({ stationType }) => stationType === 6),
  item(10, '', 'null', '澄川精密在苏州工业园区，做电子和医疗行业的精密注塑模具，员工六十人。欢迎带着图纸来厂里坐坐。'),
]

/** What 2001 shows on its first template: name, picture, kind, and whether it is hidden (0); old records don't say. */
const displays: [productName: string, picture: string, stationType: 1 | 4, state?: 0 | 1][] = [
  ['加工车间', 'photo-hall', 4],
  ['检测室', 'photo-measure', 4],
  ['两板模架', 'base', 1],
  ['精密齿轮件', 'gear', 1],
  ['镶件', 'insert', 1],
  ['电极', 'electrode', 1],
  ['汽车门板注塑模，一模两腔，带顺序阀热流道', 'work-car', 1, 1],
  ['家电面板', 'housing', 1, 1],
  ['双色按键', 'photo-shells', 1, 1],
  ['滑块组件', 'slider', 1, 1],
  ['接线盒', 'box-0', 1, 1],
  ['医用离心管', 'work-clinic', 1, 1],
  ['高压护套', 'work-plug', 1, 1],
  ['旧款定位圈', 'ring', 1, 0],
  ['试制中的连接器外壳', 'box-2', 1, 0],
  ['数控车间', 'scene-cell', 4, 1],
  ['三坐标测量室', 'work-measure', 4, 1],
  ['旧厂房', 'scene-hall', 4, 0],
]

export const sections = {
  seed(db) {
    // Numbers run through the joined list: 2002 has 1 to 28, 2004 has 29 to 32 and 2001 has 33 to
    // 50. Rows of 2001 that name no state keep `state` as undefined.
    db.stations = [
      ...siteOf2002.map(station => ({ companyNo: '2002', moduleNo: editableTemplate, ...station })),
      ...siteOf2004.map(station => ({ companyNo: '2004', moduleNo: editableTemplate, ...station })),
      ...displays.map(([productName, picture, stationType, state]) => ({
        companyNo: '2001',
        moduleNo: firstTemplate,
        stationType,
        productName,
        imgName: `${picture}.svg`,
        state,
      })),
    ].map((station, index) => ({ stationId: String(index + 1), ...station }))
  },
} satisfies Seed
