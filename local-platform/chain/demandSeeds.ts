/*
 * Builds the sample purchase demands from a compact table. Each row gives what sets a demand
 * apart, and seedDemands fills in the rest with values that vary by the row's index, so the same
 * time gives the same demands. Dates are counted from the time passed in, which keeps closing
 * dates ahead of it and creation dates at or before it.
 */
import { mould } from '../account/accounts'
import type { Demand } from './demands'

const day = 86_400_000

/** What is wanted, its pictures, class, publisher and days until it closes. */
type Row = [name: string, pictures: string, path: string, owner: string, days: number, fields?: Partial<Demand>]

/**
 * Shared start of many class paths; the levels of a path are parted by spaces, and the mould
 * prefix is put in front later.
 */
const injection = '模具 注模制造'
/**
 * Order matters: the index decides id, age, contact and view count, so a row put in the middle
 * shifts these for the rows after it. New rows disturb least at the end.
 */
const rows: Row[] = [
  [
    '防水接线盒注塑模 1出2',
    'box-2.svg,box-0.svg,box-1.svg',
    `${injection} 电子类`,
    '3002',
    24,
    {
      annex: '860KB_17052_接线盒_装配图.docx',
      pdf: '1240KB_接线盒_3D图.pdf,86KB_技术要求.pdf',
      processingTechnology: '模仁S136淬火，热流道转冷流道，抛光到A3',
      acceptanceCriteria: '连续生产500模无毛边，尺寸全检合格',
      soldBefore: 12,
      productDescription:
        '<div>产品：户外接线盒，上盖加底壳，长182宽122高78，壁厚2.5，材料PC+GF10，阻燃V0。</div><div>要开一副1出2的注塑模，热流道转冷流道，顶出位置不能留在外观面。</div><div>模仁用S136淬火，模架用标准大水口。寿命要求50万模次。</div><div>T0样件10套，附全尺寸报告。请报价时写清模具钢材、热流道品牌和交期。</div><div>可以先看样品，工厂在宝安，地铁直达。</div>',
    },
  ],
  ['手机中框双色模 1出2', 'work-phone.svg', `${injection} 通讯类`, '3015', 17],
  ['POM行星齿轮 开模加注塑', 'gear.svg', `${injection} 家电类`, '1201', 29, { materailQty: '80000' }],
  ['汽车中控面板 高光免喷涂带皮纹', 'work-car.svg', `${injection} 汽车类`, '3012', 42],
  ['采血管热流道模 1出32', 'work-clinic.svg', `${injection} 医疗类`, '3017', 40],
  ['高压连接器护套模具', 'work-plug.svg', `${injection} 汽车类`, '3008', 21],
  ['家用电表外壳 年用8万套', 'housing.svg', `${injection} 电子类`, '1209', 34, { materailQty: '80000' }],
  ['接线盒上盖注塑模 一模两腔', 'box-0.svg', `${injection} 电子类`, '2001', 30, { soldBefore: 4 }],
  ['大水口标准模架 3035', 'base.svg', '材料 模具钢 塑胶模具钢', '2001', 12],
  ['SKD61顶针一批 直径3到8', 'pins.svg', '模具 冲模制造 汽车类', '2001', 9, { state: 'F' }],
  ['矩形弹簧年度采购', 'spring.svg', '模具 压模制造 家电类', '2001', 88, { isChain: 'F' }],
  ['紫铜电极代加工', 'electrode.svg', '材料 铜材 紫铜', '1001', 15],
  ['深腔铣刀杆 防震', 'holder.svg', '模具 注模制造 综合类', '1001', 26, { state: 'F' }],
  ['铝合金散热器压铸模', 'alumill.svg', '模具 铸模制造 灯具类', '3009', 33],
  ['导柱导套 非标加长', 'pillar.svg', '模具 冲模制造 综合类', '3010', 18],
  ['针阀式热嘴 8点', 'nozzle.svg', `${injection} 汽车类`, '3013', 45],
  ['P20模具钢板 精料六面磨', 'plate.svg', '材料 模具钢 塑胶模具钢', '3004', 11],
  ['吹塑瓶坯模 1出48', 'barrel.svg', '模具 吹模制造 包装类', '3013', 52],
  ['五轴机夹刀盘 试用后批量', 'facemill.svg', `${injection} 综合类`, '1205', 14],
  ['检具 车灯三坐标用', 'gauge.svg', '设计 其他设计 检具设计', '3012', 23],
  ['轴承座 注塑加嵌件', 'bearing.svg', `${injection} 办公类`, '3016', 37],
  ['镶件 3D打印随形水路', 'insert.svg', '设计 手板打样 3D打印', '3002', 20],
  // Its publisher's account is gone, and its picture too.
  ['旧模具维修 更换滑块', 'default.png', `${injection} 玩具类`, '0', 28],
]

export const seedDemands = (now: number) =>
  rows.map(([materialName, purchaseImage, path, owner, days, fields], index): Demand => {
    // The closing time is cut back to local midnight, so a demand closes at the start of its last
    // day, not at the hour of seeding.
    const end = new Date(now + days * day)
    end.setHours(0, 0, 0, 0)
    // Defaults come first and the row's own fields last, so a row can override any of them: the
    // first row would get soldBefore 0 from its index but states 12. Views stay between 27 and
    // 326; index 4 gives 326 - 388 % 300 = 238. Each row is 0.7 days older than the one before, so
    // index 10 was created 7 days ago and the table runs from newest to oldest.
    return {
      id: 501 + index,
      owner,
      contactPerson: ['陈经理', '林工', '王小姐', '刘厂长'][index % 4]!,
      contactNumber: `138260${String(31_207 + index * 113)}`,
      materialName,
      materailQty: String([2, 1, 200, 6][index % 4]),
      productDescription: `<div>${materialName}，有图纸和样品。</div><div>请报含税价，写明材料、交期和付款方式。</div>`,
      industryTypeName: mould + path,
      industryTypeId: '10181',
      receiptCode: '广东省 东莞市 长安镇',
      annex: '',
      processingTechnology: '',
      acceptanceCriteria: '',
      quotationRequest: index % 3 ? '1' : '2',
      contractingRequirements: index % 2 ? '2' : '1',
      sampleNeeds: index % 4 ? '1' : '2',
      shippingRequirements: '1',
      purchaseImage,
      isChain: 'T',
      endDate: end.getTime(),
      createDate: now - index * 0.7 * day,
      state: 'T',
      browseQty: 326 - ((index * 97) % 300),
      soldBefore: index % 5,
      pdf: '',
      ...fields,
    }
  })
