/*
 * Holds the goods of the malls as data, from which other seeds fill the shelves. Goods are grouped
 * by mall type and then by class path; each is a tuple, so the place of a value decides what it
 * means. The constants above the tables are spec sets shared between goods, joined by spreading
 * where goods vary in more than one way. The order of values matters, as the cheapest comes first,
 * and so does the first item of each class, whose picture, price and unit `offersFor` takes for
 * further goods.
 */
import type { Goods } from '../../records/mall/goods'

/** Spec values by name, from the cheapest to the dearest. */
type Specs = Record<string, string[]>
/** Picture, name, lowest price, unit, specs, and what else the record should say. */
type Item = [picture: string, name: string, price: number, unit: string, specs: Specs, more?: Partial<Goods>]
/** Goods by their class: the names of its levels, joined by "/". */
export type Catalogue = Record<string, Item[]>

/**
 * Splits at each single space, so 'M6 M8 M10 M12' gives four values. A value can't hold a space
 * itself, and a double space would yield an empty value. The offers seed also takes its short
 * class texts apart with it: 'base 1180 套' becomes picture, price and unit.
 */
export const words = (text: string) => text.split(' ')
/**
 * Used alone or next to another spec. Spread together with `lengths`, it gives the goods two specs
 * with 5 × 4 = 20 pairings.
 */
const diameters = { 直径: words('4mm 6mm 8mm 10mm 12mm') }
/**
 * Already two specs, 5 × 3 = 15 pairings; goods that add `coatings` have a third and reach 45.
 */
const cutter = { 外径: words('8mm 10mm 12mm 16mm 20mm'), 总长: words('75mm 100mm 150mm') }
/**
 * Goods here take this only beside `cutter` or `diameters`. The uncoated kind stands first because
 * the first value is the cheapest.
 */
const coatings = { 涂层: words('无涂层 TiN金色涂层 AlTiN紫黑涂层') }
/**
 * Each mould base in mall 4 has these two specs, which make 4 × 2 = 8 pairings. S50C comes before
 * P20 as the cheaper steel.
 */
const baseSizes = { 规格: words('1515 2020 2530 3035'), 钢材: words('S50C P20') }
/**
 * One screw in mall 3 writes its own 长度 values instead of these. The key is the same, so spreading
 * both would keep only the later list.
 */
const lengths = { 长度: words('100mm 150mm 200mm 250mm') }
/**
 * The same four threads serve a pipe fitting, which has no other spec, and screws, one of which
 * adds its own lengths.
 */
const threads = { 螺纹: words('M6 M8 M10 M12') }
/**
 * Its key is 包装, so it can stand beside `diameters`: the cobalt drill gets 5 × 3 = 15 pairings,
 * with the single piece as the cheapest pack.
 */
const packs = { 包装: words('单支 5支装 10支装') }
/**
 * This shares the key 规格 with `baseSizes`, `sizes` and `one`. Two of them in the same spread would
 * leave just the later one, so combine it with sets of another key, as the plastics do with
 * `colours`.
 */
const weights = { 规格: words('5kg 10kg 25kg') }
/**
 * Plain grades for goods that offer no measures to choose from. Small to large is also the order
 * of price.
 */
const sizes = { 规格: words('小号 中号 大号') }
/**
 * With `weights` it makes 3 × 3 = 9 pairings; the housings use it alone. As with the other sets,
 * the place in the list ranks the price, so the natural colour is the cheapest.
 */
const colours = { 颜色: words('本色 黑色 白色') }
/**
 * Coarse to fine, since a higher number means finer grain; the finest therefore counts as the
 * dearest.
 */
const grits = { 粒度: words('180# 320# 400# 600#') }
/**
 * A single value gives the goods one variant. It stays in an array because `Specs` asks for
 * arrays, even with nothing to choose.
 */
const one = { 规格: ['标准规格'] }
/**
 * Goes in the optional sixth place of an item. The price before it must still be given, since the
 * tuple demands a number. Mind the types: `saleType` is a number, `priceShowType` a string. The
 * items that name it share this one object, so writing to it through one would change the others.
 */
const negotiable = { saleType: 2, priceShowType: '1' }
/**
 * The same `saleType` as `negotiable`, but it says nothing of `priceShowType`; items without a
 * sixth place say neither.
 */
const factory = { saleType: 2 }

/** By mall type. Malls One (8) and Six (23) sell persons' goods, the others companies'. */
export const catalogue: Record<number, Catalogue> = {
  4: {
    '模架/标准模架/大水口模架': [
      ['base', '标准模架 大水口 S50C 两板模 支持精框开粗', 1280, '套', baseSizes],
      ['base', '大水口模架 CI型 加硬导柱导套 48小时发货', 1460, '套', baseSizes],
    ],
    '模架/标准模架/细水口模架': [
      ['base', '细水口模架 DCI三板模 带拉杆 开框到数', 1980, '套', baseSizes, factory],
      ['block', '简化型细水口模架 FAI 前后模框精加工', 2260, '套', baseSizes],
    ],
    '模架/非标模架': [
      ['block', '非标模架来图定制 大型汽车件模架 开精框', 8600, '套', baseSizes, negotiable],
      ['base', '双色模模架 转盘定位 整体热处理', 12800, '套', baseSizes, negotiable],
    ],
    '标准件/导向件/导柱导套': [
      ['pillar', '模具导柱导套 SUJ2轴承钢 高频淬火 内外精磨', 12.5, '套', { ...diameters, ...lengths }],
      ['pillar', '石墨铜套 自润滑无油衬套 耐磨导套', 16.8, '个', diameters],
    ],
    '标准件/顶出件/顶针': [
      ['pins', 'SKD61真空热处理顶针 氮化推杆 全硬托针 T型扁顶针', 1.9, '支', { ...diameters, ...lengths }],
      ['sleeve', 'SKD61司筒 推管 带司筒针 内孔研磨', 22, '套', { ...diameters, ...lengths }],
    ],
    '标准件/弹性件/模具弹簧': [
      ['spring', '模具矩形弹簧 蓝色轻载荷 ISO10243 外径10-50', 2.6, '个', { 外径: words('10 16 20 30 50') }],
      ['gas', '氮气弹簧 冲压模具氮气缸 免维护一年质保', 168, '支', sizes],
    ],
    '标准件/定位件': [
      ['ring', '定位圈 浇口定位环 S45C 标准LRA LRB', 8.5, '个', sizes],
      ['stamp', '模具日期章 年份月份章 可换芯 黄铜不锈钢', 14, '个', { 外径: words('6mm 8mm 10mm 12mm') }],
      ['slider', '滑块导轨压条 斜导柱抽芯机构 标准行位组件', 86, '套', sizes],
    ],
    '热流道/热嘴': [
      ['nozzle', '热流道针阀式热嘴 大水口开放式 精密温控', 680, '套', sizes],
      ['heater', '热嘴发热圈 铜加热圈 陶瓷电热圈 220V', 36, '个', sizes],
    ],
  },

  1: {
    '铣刀/平底铣刀': [
      [
        'mill',
        '55度钨钢铣刀 四刃平底 涂层不锈钢专用立铣刀 CNC数控刀具',
        18.5,
        '支',
        { ...cutter, ...coatings },
        { remarks: '含税含运费，当天下单次日发出', salesQty: '12800' },
      ],
      ['hardmill', '65度高硬铣刀 淬火钢专用 四刃加长', 36, '支', cutter],
      ['alumill', '铝用三刃铣刀 高光镜面 U型大排屑槽', 15.8, '支', cutter],
    ],
    '铣刀/球头铣刀': [
      ['ballmill', '钨钢球头铣刀 两刃R角 模具曲面精加工', 19.5, '支', { ...cutter, ...coatings }],
      ['ballmill', '深沟球头铣刀 避空颈 模具清角小径铣刀', 28, '支', diameters],
    ],
    '铣刀/铣刀盘': [
      ['facemill', '面铣刀盘 BAP400R 直角飞刀盘 铣平面开粗', 128, '个', { 盘径: words('50mm 63mm 80mm') }],
    ],
    '钻头/钨钢钻头': [
      [
        'drill',
        '整体钨钢钻头 定柄麻花钻 3倍径5倍径 内冷孔',
        13.5,
        '支',
        { ...diameters, ...coatings },
        { goodsVides: 'drill.mp4' },
      ],
      ['drill', '含钴直柄麻花钻 不锈钢专用钻头 M35高速钢', 3.2, '支', { ...diameters, ...packs }],
    ],
    '车刀/车刀片': [
      ['insert', '数控车刀片 WNMG080408 钢件不锈钢铸铁通用', 7.8, '片', { 材料: words('钢件 不锈钢 铸铁') }],
      ['insert', 'APMT1604铣刀片 飞刀粒 淬火料开粗', 6.5, '片', { 牌号: words('通用 高硬 铝用') }],
      ['turning', '外圆车刀杆 MWLNR2020K08 95度机夹刀杆', 42, '支', { 方柄: words('16mm 20mm 25mm') }],
    ],
    '刀柄夹具/刀柄': [
      ['holder', 'BT40-ER32动平衡刀柄 0.002精度 CNC刀柄', 96, '支', { 型号: words('ER20 ER25 ER32') }],
      ['collet', 'ER弹簧夹头 ER32筒夹 AA级 0.008精度', 9.8, '个', diameters],
    ],
    '刀柄夹具/虎钳': [
      ['vise', '精密角固式虎钳 CNC加工中心平口钳 6寸', 1180, '台', { 开口: words('5寸 6寸 8寸') }, factory],
    ],
    '磨具/砂轮': [
      ['wheel', '白刚玉砂轮 平面磨床专用 180×13×31.75', 24, '片', grits],
      ['wheel', '树脂金刚石砂轮 碗型杯型 钨钢磨刀机专用', 88, '片', grits],
    ],
    磨具: [['stone', '油石条 模具抛光油石 省模打磨 粗细套装', 3.5, '条', grits]],
  },

  2: {
    '模具钢/塑胶模具钢': [
      ['plate', 'P20模具钢板 预硬塑胶模具钢 精光板切割零售', 9.8, '公斤', { 厚度: words('20mm 30mm 50mm 80mm') }],
      ['plate', '718H预硬钢 镜面抛光模具钢 双面精铣', 17.5, '公斤', { 厚度: words('20mm 30mm 50mm') }],
      ['bar', 'S136耐腐蚀镜面模具钢 圆棒 光棒零切', 38, '公斤', diameters],
    ],
    '模具钢/冷作模具钢': [
      ['plate', 'Cr12MoV冷作钢 冲压模具钢 精板光板', 13.6, '公斤', { 厚度: words('10mm 20mm 30mm') }],
      ['bar', 'SKD11圆钢 高耐磨冲头料 调质圆棒', 22, '公斤', diameters],
    ],
    '有色金属/紫铜': [
      ['electrode', '紫铜电极 石墨电极 CNC精雕代加工 来图定制', 60, '件', one, negotiable],
      ['copper', 'T2紫铜棒 电极铜棒 高导电 火花机专用', 68, '公斤', diameters],
    ],
    '有色金属/铝材': [['plate', '6061铝板 T6航空铝 7075超硬铝板零切', 26, '公斤', { 厚度: words('5mm 10mm 20mm') }]],
    '塑胶原料/工程塑料': [
      ['pellets', 'ABS塑胶原料 高抗冲注塑级 电子外壳料', 11.8, '公斤', { ...colours, ...weights }],
      ['pellets', 'PC/ABS合金料 阻燃V0级 耐热120度', 21.5, '公斤', { ...colours, ...weights }],
      ['pellets', 'PA66加纤30% 尼龙增强料 高刚性耐磨', 19.8, '公斤', { ...colours, ...weights }],
    ],
    '塑胶原料/透明料': [['pellets', 'PMMA亚克力粒子 高透光导光级 车灯料', 18.6, '公斤', weights]],
    '模具加工/来图加工': [
      ['block', '模仁加工 CNC精雕 线割放电一站式 3天交样', 880, '件', one, negotiable],
      ['housing', '塑胶外壳开模注塑 小批量打样 来图报价', 3600, '套', one, negotiable],
      ['gear', '精密塑胶齿轮开模 POM静音齿轮注塑', 0.85, '个', sizes, factory],
    ],
    '线切割耗材/铜丝': [
      ['wire', '慢走丝黄铜丝 0.25mm 硬丝 不断丝 5公斤轴', 365, '轴', { 线径: words('0.20mm 0.25mm 0.30mm') }],
    ],
  },

  3: {
    '传动/直线传动': [
      ['rail', '直线导轨滑块 HGH20CA 重载高精度 国产替代', 68, '套', { 型号: words('15 20 25 30') }],
      ['ballscrew', '滚珠丝杆 SFU1605 C7级 送螺母 端部加工', 86, '支', lengths],
    ],
    '传动/轴承': [
      ['bearing', '深沟球轴承 6204ZZ 高速静音 电机轴承', 4.8, '个', { 型号: words('6202 6204 6206 6208') }],
      ['bearing', '机床主轴角接触轴承 7014C 成对配组 P4级', 268, '对', { 型号: words('7010 7012 7014') }],
    ],
    '传动/齿轮': [['gear', '尼龙齿轮 MC浇铸传动齿轮 来图定做', 12, '个', sizes]],
    '液压气动/油缸': [
      ['cylinder', '模具油缸 MOB薄型抽芯油缸 耐高温160度', 238, '支', { 缸径: words('32 40 50 63') }],
      ['gas', '气动顶出缸 SDA薄型气缸 铝合金', 46, '支', { 缸径: words('20 25 32') }],
    ],
    '液压气动/接头': [
      ['fitting', '模具水嘴 快速接头 黄铜加长水咀 PT1/4', 1.6, '个', { 牙口: words('1/8 1/4 3/8') }],
      ['fitting', '不锈钢高压油管接头 卡套式直通', 6.8, '个', threads],
    ],
    '温控/温控箱': [
      ['controller', '热流道温控箱 12点智能温控器 插卡式', 1280, '台', { 点数: words('4点 8点 12点 24点') }],
      ['controller', '模温机 水式油式9KW 注塑机恒温', 4800, '台', { 功率: words('6KW 9KW 12KW') }, factory],
    ],
    '温控/加热': [
      ['rod', '单头电热管 模具加热棒 不锈钢304 干烧型', 8.5, '支', { ...diameters, ...lengths }],
      ['heater', '料筒加热圈 注塑机陶瓷电热圈 节能', 58, '个', sizes],
    ],
    '油品/液压油': [
      ['barrel', '46号抗磨液压油 注塑机专用 200升大桶', 1680, '桶', { 容量: words('18升 200升') }],
      ['barrel', '水溶性切削液 全合成 防锈不发臭 CNC专用', 198, '桶', { 容量: words('18升 200升') }],
    ],
    紧固件: [['screw', '12.9级内六角螺丝 高强度杯头螺栓 整盒', 0.35, '个', { ...threads, 长度: words('20 30 50 80') }]],
  },

  8: {
    '清洁润滑/脱模清洗': [
      [
        'spray',
        '模具清洗剂 强力去污去胶 整箱24瓶',
        9.9,
        '瓶',
        { 规格: words('单瓶 6瓶装 24瓶装') },
        { salesQty: '8620' },
      ],
      ['spray', '干性脱模剂 不影响喷漆电镀 透明件专用', 12, '瓶', { 规格: words('单瓶 6瓶装') }],
      ['spray', '绿色长期防锈剂 模具防锈油 一年不生锈', 11.5, '瓶', one],
    ],
    '清洁润滑/润滑': [
      ['barrel', '顶针油脂 耐高温300度 白色食品级', 38, '罐', weights],
      ['barrel', '导轨油 68号 机床润滑油 小桶装', 88, '桶', one],
    ],
    '抛光省模/油石': [
      ['stone', '进口油石 省模师傅推荐 不易崩角', 4.2, '条', grits],
      ['stone', '纤维油石 细小骨位抛光 彩色陶瓷条', 16, '条', grits],
    ],
    '抛光省模/砂轮': [['wheel', '羊毛抛光轮 镜面打磨头 电磨配件', 2.8, '个', sizes]],
    '五金紧固/螺丝': [
      ['screw', '内六角螺丝混装盒 440件 常用规格齐全', 35, '盒', one],
      ['fitting', '水管快插接头 免工具 一包10个', 12.8, '包', sizes],
    ],
    '五金紧固/弹簧': [['spring', '弹簧套装 模具维修常备 30支混装', 49, '盒', one]],
    '小工具/量具': [
      ['gauge', '块规 47件套 0级 模具车间校对量块', 680, '套', { 等级: words('1级 0级') }],
      ['vise', '迷你手动虎钳 精密万力 磨床用', 168, '台', sizes],
    ],
  },

  23: {
    '塑胶成品/外壳': [
      ['housing', '仪表塑胶外壳 现模生产 可丝印logo', 3.6, '个', colours],
      ['housing', '接线盒防水盒 IP65 ABS阻燃 库存清仓', 2.2, '个', sizes],
      ['housing', '手持设备外壳 上下盖 送硅胶按键', 6.8, '套', colours],
    ],
    '塑胶成品/齿轮': [
      ['gear', 'POM塑胶齿轮 现货多齿数 玩具电机齿轮', 0.12, '个', { 齿数: words('12齿 16齿 24齿 36齿') }],
      ['gear', '尼龙同步轮 3D打印机配件 自家注塑', 1.5, '个', sizes],
    ],
    '闲置设备/刀具': [
      ['mill', '九成新钨钢铣刀 处理库存 混装10支', 66, '包', one],
      ['holder', '二手BT40刀柄 拆机件 精度已校', 38, '支', one],
      ['drill', '库存麻花钻 一公斤散装 规格随机', 45, '公斤', one],
    ],
    '闲置设备/配件': [
      ['controller', '二手温控箱 8点 成色好 包测试', 420, '台', one],
      ['bearing', '库存轴承清仓 未拆封 型号看规格', 3, '个', { 型号: words('608 6001 6201') }],
      ['cylinder', '闲置模具油缸 做模多买了 便宜出', 120, '支', one],
    ],
    '师傅手作/加工': [
      ['electrode', '铜公加工 老师傅精雕 当天出件', 35, '件', sizes],
      ['block', '小模仁线割加工 急件可夜班', 150, '件', sizes],
      ['turning', '自磨非标车刀 白钢刀 按样定磨', 18, '支', sizes],
    ],
  },
}

/** What the operation centre sells in mall One, with member prices. */
export const centreCatalogue: Catalogue = {
  '清洁润滑/脱模清洗': [
    ['spray', '运营中心自营 模具清洗剂 会员专享价', 10, '瓶', { 规格: words('单瓶 6瓶装 24瓶装') }],
    ['spray', '自营顶针油 高温不滴油 自提更优惠', 15, '瓶', one],
  ],
  '小工具/量具': [
    ['gauge', '自营数显量块套装 送校准证书', 760, '套', one],
    ['collet', '自营ER夹头套装 11件套 车间备货', 98, '套', { 型号: words('ER16 ER20 ER25') }],
  ],
  '五金紧固/螺丝': [
    ['screw', '自营12.9级螺丝 按斤称 量大从优', 18, '公斤', threads],
    ['pins', '自营顶针 常用规格现货 一小时送达', 2.5, '支', diameters],
  ],
  '清洁润滑/润滑': [['barrel', '自营液压油 送货上门 旧桶可回收', 198, '桶', { 容量: words('18升 200升') }]],
  '抛光省模/油石': [['stone', '自营油石套装 省模入门八件', 32, '套', one]],
}
