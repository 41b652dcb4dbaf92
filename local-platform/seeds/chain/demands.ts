/*
 * Seeds the purchase demands and the packages for buying contacts. Two tables of short rows are
 * joined and widened into full demands: a row gives the name, pictures, class, owner and days
 * left, its position gives the ids, ages and varied choices, and its optional fields override
 * either. Publishers are looked up among the people in db, so those have to be seeded first, or
 * the contacts fall back to invented ones. Times count from a single reading of the clock.
 */
import type { Db, Seed } from '../../platform'
import { findPerson, mouldPath } from '../../records/account/accounts'
import { singleContact, type Package } from '../../records/chain/contacts'
import type { Demand } from '../../records/chain/demands'
import { day } from '../../times'
import { acquaintances } from '../messaging/acquaintances'

/**
 * Each row is price, frequency and setMealUnit, and its position gives ids 1 to 6. The price
 * divided by frequency falls from 9.9 for the single contact to 3.3 for the largest package. The
 * assertions below hold while every row has its three numbers.
 */
const seedPackages = (): Package[] =>
  [
    [1980, 600, 1],
    [680, 150, 2],
    [268, 50, 3],
    [88, 12, 4],
    [18, 2, 5],
    [9.9, 1, singleContact],
  ].map(([price, frequency, setMealUnit], index) => ({
    id: index + 1,
    price: price!,
    frequency: frequency!,
    setMealUnit: setMealUnit!,
  }))

/** What is wanted, its pictures, class, publisher and days until it closes. */
type Row = [name: string, pictures: string, path: string, owner: string, days: number, fields?: Partial<Demand>]

/**
 * Leaves out mouldPath, which seedDemands puts in front of each path.
 */
const injection = '模具 注模制造'
/**
 * The position of a row matters: it sets the id, the age and the varied values, so a row added in
 * the middle changes those after it. Owners are numbers of people or companies, and several
 * pictures are joined by commas. The fields at the end make the exceptions, such as a demand with
 * state F or one with isChain F.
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
  ['大水口标准模架 3035', 'base.svg', '配件 模架 标准模架', '2001', 12],
  ['SKD61顶针一批 直径3到8', 'pins.svg', '配件 顶针司筒 顶针', '2001', 9, { state: 'F' }],
  ['矩形弹簧年度采购', 'spring.svg', '配件 模具弹簧 模具弹簧', '2001', 88, { isChain: 'F' }],
  ['紫铜电极代加工', 'electrode.svg', '材料 铜材 紫铜', '1001', 15],
  ['深腔铣刀杆 防震', 'holder.svg', '配件 机床配件', '1001', 26, { state: 'F' }],
  ['铝合金散热器压铸模', 'alumill.svg', '模具 铸模制造 灯具类', '3009', 33],
  ['导柱导套 非标加长', 'pillar.svg', '配件 导柱导套 导柱导套', '3010', 18],
  ['针阀式热嘴 8点', 'nozzle.svg', '配件 热流道 热嘴', '3013', 45],
  ['P20模具钢板 精料六面磨', 'plate.svg', '材料 模具钢 塑胶模具钢', '3004', 11],
  ['吹塑瓶坯模 1出48', 'preform.svg', '模具 吹模制造 包装类', '3013', 52],
  ['五轴机夹刀盘 试用后批量', 'facemill.svg', '配件 机床配件', '1205', 14],
  ['检具 车灯三坐标用', 'gauge.svg', '设计 其他设计 检具设计', '3012', 23],
  ['轴承座 注塑加嵌件', 'bearing.svg', `${injection} 办公类`, '3016', 37],
  ['镶件 3D打印随形水路', 'insert.svg', '设计 手板打样 3D打印', '3002', 20],
  // Its publisher's account is gone, and its picture too.
  ['旧模具维修 更换滑块', 'default.png', '服务 模具维修 模具维修', '0', 28],
]

/** From 长安 to 余姚: parts, work, transport and machines that the halls are searched for. */
const wanted: Row[] = [
  ['热流道分流板返修 漏胶', 'manifold.svg', '配件 热流道 分流板', '3015', 6],
  ['慢走丝代工 精度0.005', 'photo-wirecut.svg', '加工 线切割加工 慢走丝', '3010', 8],
  ['顶针氮化 每周两炉', 'pins.svg', '配件 顶针司筒 顶针', '1205', 35],
  ['大模专车 东莞到宁波', 'photo-truck.svg', '服务 模具运输', '3003', 4],
  ['饮料瓶盖注塑模 1出24', 'caps.svg', `${injection} 包装类`, '3013', 31],
  ['型芯真空淬火 HRC52', 'photo-furnace.svg', '加工 热处理', '3007', 12],
  ['收二手注塑机 360吨', 'work-press.svg', '设备 注塑机', '3014', 40],
  ['车灯模镜面抛光 A1', 'lamp.svg', '加工 表面处理 抛光', '3012', 10],
  ['非标模架4550 精框', 'base.svg', '配件 模架 非标模架', '3017', 15],
  ['合模面压伤 补焊修平', 'photo-leak.svg', '服务 模具维修', '1201', 5],
  ['散热风扇叶 POM加玻纤', 'fan.svg', `${injection} 家电类`, '1211', 28],
  ['五轴代工 叶轮样件', 'work-mill.svg', '加工 数控加工 五轴加工', '3009', 19],
  ['电机端盖连续冲模', 'stamped.svg', '模具 冲模制造 家电类', '3018', 44],
  ['1.2343ESR锻打圆料', 'bar.svg', '材料 模具钢 热作模具钢', '3007', 13],
  ['针阀热嘴8点 配温控箱', 'nozzle.svg,controller.svg', '配件 热流道 热嘴', '3019', 22],
  ['折叠周转箱模 四点进胶', 'crate.svg', `${injection} 包装类`, '3045', 38],
  ['32吨模具 吊装进厂', 'photo-crane.svg', '服务 模具运输', '3008', 7],
  ['变速箱壳体压铸模', 'cast.svg', '模具 铸模制造 汽车类', '3012', 60],
  ['非标司筒 内孔2.03', 'sleeve.svg', '配件 顶针司筒 司筒', '3008', 9],
  ['门板模晒纹 MT11020', 'photo-mirror.svg', '加工 表面处理 晒纹', '3019', 16],
  ['双色注塑机 租三个月', 'works-0.svg', '设备 注塑机', '3015', 20],
  ['中走丝割斜孔 冲裁件', 'wire.svg', '加工 线切割加工 中走丝', '1208', 11],
  ['旧模移厂后调试试模', 'inject.svg', '服务 模具维修', '3020', 14],
  ['大水口模架2730 五套', 'base-3.svg', '配件 模架 标准模架', '1209', 18],
  ['S136去应力加深冷', 'block-3.svg', '加工 热处理', '3006', 17],
  ['铝散热器压铸 月2万件', 'sink.svg', '模具 铸模制造 灯具类', '3009', 48],
  ['型腔精加工 夜班排机', 'block.svg', '加工 数控加工 三轴加工', '3002', 6],
  ['扁顶针SKH51 两百支', 'pins-3.svg', '配件 顶针司筒 顶针', '3002', 21],
  ['温控箱24点 月底要', 'controller.svg', '配件 热流道 温控箱', '3012', 7],
  ['试模往返 长安到惠州', 'photo-truck.svg', '服务 模具运输', '1207', 30],
  ['端子级进模 铜带0.2', 'stamped-2.svg', '模具 冲模制造 电子类', '3016', 36],
  ['旧模架重磨换导柱', 'base-5.svg', '配件 模架 标准模架', '3026', 25],
  ['滑块镀钛 二十件', 'slider.svg', '加工 表面处理 镀钛', '3016', 8],
  ['冲头渗氮 加急三天', 'photo-furnace.svg', '加工 热处理', '3010', 4],
  ['热流道漏胶 今晚抢修', 'manifold-3.svg', '服务 模具维修', '3017', 3],
  ['650吨二板注塑机', 'work-press.svg', '设备 注塑机', '3020', 50],
  ['异形镶针孔 慢走丝', 'insert.svg', '加工 线切割加工 慢走丝', '3024', 10],
  ['电水壶外壳模 双色手柄', 'product.svg', `${injection} 日用类`, '3004', 33],
  ['粉末冶金齿轮 月5万件', 'powder.svg', '设计 设计粉模 汽车类', '3009', 26],
  ['模框开粗 每天两吨料', 'plate.svg', '加工 数控加工 三轴加工', '3003', 27],
]

/** Both kinds come one after the other, the newest first. */
const ageOf = (index: number) => (index < rows.length ? index * 0.7 : 0.5 + (index - rows.length) * 0.45)

/**
 * This table has 23 rows in front of the wanted ones, so its last row, index 22, gets id 523 and
 * is 15.4 days old, while the first wanted row gets 524 and is half a day old. The result is
 * therefore not in order of date as a whole, and a list that shows the newest first has to sort
 * it.
 */
const seedDemands = (db: Db, now: number) =>
  [...rows, ...wanted].map(([materialName, purchaseImage, path, owner, days, fields], index): Demand => {
    // At 15:00 a row with 3 days is first set to 15:00 three days on.
    const end = new Date(now + days * day)
    // Moves the end back to the start of that day in local time, so the row from above closes
    // after 2 days and 9 hours. A row with 0 days would already be over.
    end.setHours(0, 0, 0, 0)
    // Finds people only, so an owner that is a company number or the missing account 0 can leave
    // this undefined; the name and phone below then come from the row's position.
    const person = findPerson(db, owner)
    // For the third row, index 2, the position gives quantity 200, 132 views, soldBefore 2 and an
    // age of 1.4 days; its own fields then set the quantity to 80000. That works because fields is
    // spread last. Views lie between 27 and 326, as the remainder is at most 299. The invented
    // phone numbers keep their length while 31207 plus 113 times the index has five digits, which
    // holds up to index 608.
    return {
      id: 501 + index,
      owner,
      contactPerson: person?.usrName ?? ['陈经理', '林工', '王小姐', '刘厂长'][index % 4]!,
      contactNumber: person?.usrTel ?? `138260${String(31_207 + index * 113)}`,
      materialName,
      materailQty: String([2, 1, 200, 6][index % 4]),
      productDescription: `<div>${materialName}，有图纸和样品。</div><div>请报含税价，写明材料、交期和付款方式。</div>`,
      industryTypeName: mouldPath + path,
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
      createDate: now - ageOf(index) * day,
      state: 'T',
      browseQty: 326 - ((index * 97) % 300),
      soldBefore: index % 5,
      pdf: '',
      ...fields,
    }
  })

/**
 * The people must be in db before this runs, because names and phone numbers are copied into the
 * demands; a later change to a person doesn't reach them.
 */
export const demands = {
  needs: [acquaintances],
  seed(db, clock) {
    // Replaces the whole list, so demands added before this seed would be lost.
    db.demands = seedDemands(db, clock.now())
    db.contactPackages = seedPackages()
  },
} satisfies Seed
