/*
 * Builds the market's listings and a few buyers' orders for them. Two tables of short rows are
 * joined, and each row is widened into a full record whose missing values are worked out from its
 * position. Numbers are given before the list is sorted by time, so they follow the tables and not
 * the display order. The orders refer to listings by those numbers, and people are looked up while
 * the records are built, so they must be in the db beforehand.
 */
import { fmtDate_two } from '@/helpers/dates'
import type { Supply } from '../../chain/supplies'
import type { Seed } from '../../platform'
import { findPerson, mouldPath } from '../../records/account/accounts'
import { hour } from '../../times'
import { acquaintances } from '../messaging/acquaintances'

/**
 * Overrides the default state of 1 when spread last into the record. `as const` keeps the literal
 * 0, which would otherwise widen to number.
 */
const hidden = { state: 0 } as const
type Row = [name: string, pictures: string, path: string, owner: string, price: number, fields?: Partial<Supply>]
const rows: Row[] = [
  ['精密注塑模架 大水口 3天出货', 'base.svg,plate.svg', '配件 模架 标准模架', '2001', 3280],
  ['双色注塑代工 90T到450T', 'works-1.svg,housing.svg', '模具 注模制造 电子类', '2001', 0],
  ['SUJ2导柱导套 现货', 'pillar.svg', '配件 导柱导套 导柱导套', '3024', 36],
  ['紫铜电极 CNC精雕', 'electrode.svg', '材料 铜材 紫铜', '1201', 85],
  ['针阀式热流道系统', 'nozzle.svg', '配件 热流道 热嘴', '3027', 5600],
  ['钨钢铣刀 55度四刃', 'mill.svg', '配件 机床配件', '3031', 28.5],
  ['S136淬火精料 六面磨', 'block.svg', '材料 模具钢 塑胶模具钢', '3021', 92],
  ['镜面抛光 A1到A3', 'stone.svg', '加工 表面处理 抛光', '3035', 0],
  ['氮化顶针 全规格', 'pins.svg', '配件 顶针司筒 顶针', '3025', 2.4],
  ['三坐标检测 当天出报告', 'gauge.svg', '设计 其他设计 检具设计', '3033', 180],
  ['矩形弹簧 蓝色轻载荷', 'spring.svg', '配件 模具弹簧 模具弹簧', '1205', 3.8],
  ['二手慢走丝 带刀库', 'wire.svg', '设备 线切割机 线切割机', '1209', 86_000],
  [
    '汽车门板模 可看厂看样件，含试模与首件全尺寸报告',
    'work-car.svg,works-0.svg',
    '模具 注模制造 汽车类',
    '2001',
    268_000,
  ],
  ['家电面板高光模', 'work-press.svg', '模具 注模制造 家电类', '2001', 145_000],
  ['接线盒成品 阻燃PC', 'box-0.svg,box-1.svg,box-2.svg', '模具 注模制造 电子类', '2001', 6.8],
  ['斜导柱滑块组件', 'slider.svg', '配件 滑块组件 滑块组件', '2001', 210, hidden],
  ['氮气弹簧 标准行程', 'gas.svg', '配件 模具弹簧 模具弹簧', '2001', 480],
  ['旧款定位圈清仓', 'ring.svg', '配件 定位件 定位件', '2001', 12, hidden],
  ['POM齿轮 来样注塑', 'gear.svg', '模具 注模制造 家电类', '2001', 0.9],
  ['冷却水接头 快插', 'fitting.svg', '配件 冷却配件 冷却配件', '2001', 5.5],
  ['型芯镶件 S136', 'insert.svg', '配件 其他配件 其他配件', '2001', 320, { isChain: 0 }],
  ['压铸铝外壳', 'housing.svg', '模具 铸模制造 灯具类', '2001', 38],
  ['医用离心管料筒', 'barrel.svg', '', '2001', 9.9, { industryTypeName: '工业产品 医疗类 ', industryTypeId: 0 }],
  ['模具设计 2D3D出图', 'works-2.svg', '设计 其他设计 检具设计', '1001', 0],
  ['紫铜电极 代画代做', 'electrode.svg,wire.svg', '材料 铜材 紫铜', '1001', 95],
  ['二手台钳 六成新', 'vise.svg', '设备 其他设备 其他设备', '1001', 260, hidden],
]
/** What the halls offer besides. */
const offered: Row[] = [
  ['转让360吨注塑机 2018年出厂', 'work-press.svg,works-0.svg', '设备 注塑机', '3016', 168_000],
  ['慢走丝代工 精度0.005', 'photo-wirecut.svg', '加工 线切割加工 慢走丝', '1208', 35],
  ['大模专车 东莞到宁波 两天到', 'photo-truck.svg', '服务 模具运输', '3045', 2600],
  ['顶针氮化 每周两炉', 'pins.svg,photo-furnace.svg', '加工 热处理', '1210', 1.2],
  ['热流道分流板返修 换加热丝', 'manifold.svg,nozzle.svg', '配件 热流道 分流板', '3027', 850],
  ['注塑试模 90吨到1300吨 带料上门', 'inject.svg,pellets.svg', '服务 其他服务', '3016', 600],
  ['标准模架 一千二百种规格', 'base.svg,base-3.svg', '配件 模架 标准模架', '3024', 1980],
  ['模流分析 两天出报告', 'flow.svg,work-draw.svg', '服务 模流分析', '3004', 800],
  ['手板3D打印 今晚出件', 'proto.svg', '设计 手板打样 3D打印', '1202', 90],
  ['合模机翻模 60吨以内', 'spotting.svg', '设备 合模机', '3049', 450],
  ['旧模维修 补焊加抛光', 'vise.svg,photo-leak.svg', '服务 模具维修', '1204', 0],
  ['冲压加工 110吨开式冲床', 'punch.svg,stamped.svg', '设备 冲压设备', '3010', 0.06],
  ['铝型材工装台 来图定做', 'aluminium.svg,tooling.svg', '材料 铝材', '3026', 1350],
]
/** What suppliers add, by the first word of what they supply. */
const remarksOn: Record<string, string> = {
  模具: '来图来样都可以报价，附排位图和交期。T0样件合格后付清尾款。',
  配件: '常用规格有现货，非标来图定做。下午四点前下单当天发出。',
  材料: '附材质证明，可按尺寸开料，精料另计加工费。',
  加工: '来图先报价，急件请提前一天约机台。',
  服务: '看过图纸或现场再定价，珠三角可以上门。',
  设计: '图纸先签保密协议，三个工作日内出第一版。',
  设备: '设备在厂里通着电，可以看机试机，运费另计。',
}
/** What isn't sold by the piece. */
const isWork = (path: string) => /^(加工|服务|设计)/.test(path)
/** Both kinds come one after the other, the newest first. */
const ageOf = (index: number) => (index < rows.length ? index * 31 : 8 + (index - rows.length) * 26) * hour

export const supplies = {
  needs: [acquaintances],
  seed(db, clock) {
    const now = clock.now()
    // The quantity is null for every fourth row and for work; equipment gets '1', the rest 50
    // times their place, so the third row has '150'. Every third row has no remark, nor has one
    // with an empty path, which finds no key in `remarksOn`. `fields` is spread last so that it
    // beats any default, even the industry name.
    const listed = [...rows, ...offered].map(([materialName, materialImg, path, owner, price, fields], index) => ({
      id: 301 + index,
      state: 1 as const,
      isChain: 1 as const,
      owner,
      materialName,
      materialImg,
      price,
      materailQty: index % 4 === 3 || isWork(path) ? null : String(path.startsWith('设备') ? 1 : 50 * (index + 1)),
      remarks: (index % 3 !== 2 && remarksOn[path.split(' ')[0]!]) || '',
      contacts: findPerson(db, owner)?.usrName ?? ['王海', '陈工', '刘小姐'][index % 3]!,
      phone: findPerson(db, owner)?.usrTel ?? `139260${31_207 + index * 113}`,
      industryTypeName: mouldPath + path,
      industryTypeId: 10_200 + index,
      createTime: fmtDate_two(now - ageOf(index)),
      browseQty: 40 + ((index * 83) % 500),
      ...fields,
    }))
    // Compares the formatted times as text, so the newest comes first only while `fmtDate_two`
    // writes the larger units before the smaller ones.
    db.supplies = listed.toSorted((one, other) => other.createTime.localeCompare(one.createTime))
    // The buyer must exist, or reading the name throws. Orders older than 48 hours count as read:
    // of the four below, those aged 5 and 20 are unread, those aged 90 and 130 are read.
    const order = (id: number, purchaseId: number, craftsmanId: string, companyNo: string, age: number) => ({
      id,
      purchaseId,
      craftsmanId,
      companyNo,
      usrName: findPerson(db, craftsmanId)!.usrName,
      iphone: findPerson(db, craftsmanId)!.usrTel,
      email: `buyer${id}@mould.example`,
      createTime: fmtDate_two(now - age * hour),
      isRead: age > 48,
    })
    db.supplyOrders = [
      order(1, 301, '1103', '3002', 5),
      order(2, 301, '1201', '', 20),
      order(3, 301, '1209', '', 90),
      order(4, 302, '1002', '', 130),
    ]
  },
} satisfies Seed
