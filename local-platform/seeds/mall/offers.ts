/*
 * Tops up the classes of each mall so that their lists aren't nearly empty. `offersFor` gathers
 * the classes that already hold goods together with those of `moreClasses`, then makes up goods
 * from a class's picture, price and unit and from a set of phrases picked by its top level. The
 * result has the form of a catalogue, so `seedMall` can shelve it like the others. Existing goods
 * are counted in the catalogue tables, not in `db`.
 */
import type { Seed } from '../../platform'
import { merchantGoods } from '../shop/merchantGoods'
import { specNames } from '../shop/specNames'
import { catalogue, moreGoods, words, type Catalogue } from './catalogue'
import { goods } from './goods'
import { malls, seedMall, type MallType } from './shelves'
import { storeOf1001 } from './storeOf1001'

/**
 * The number of goods a class should reach. Each `says` list has four phrases, one for each of
 * them; a shorter list would leave a class below this number.
 */
const enough = 4

interface Offer {
  /** What other sellers of the same say of theirs. */
  says: string[]
  /** From the cheapest to the dearest. */
  kinds: string[]
}
/**
 * The general set: used in malls 1 to 4 when `offersOf` has no entry for the top level, as with
 * 标准件.
 */
const parts = {
  says: ['厂家直供 支持来图定制', '现货当天发 可开专票', '高精度长寿命 送检测报告', '经济款 批量更优惠'],
  kinds: ['常规', '加大', '定制'],
}
const stock = {
  says: ['现货零切 附材质证明', '按图开料 当天发货', '整料出库 量大另议', '炉号可查 可开专票'],
  kinds: ['整料', '零切', '精料'],
}
const fluids = {
  says: ['原装正品 附检测报告', '现货当天发 可开专票', '老厂都在用 量大另议', '小包装 先试再订'],
  kinds: ['通用型', '耐用型', '进口'],
}
const service = {
  says: ['来图报价 三天交货', '急件可加班 准时交', '首件全检 附报告', '批量另议 长期合作'],
  kinds: ['普通件', '精密件', '急件'],
}
/**
 * Takes the place of `parts` in malls 8 and 23, where persons sell; the kinds are the same, the
 * phrases differ.
 */
const ofPersons = {
  says: ['车间自用款 多备了几件', '老师傅推荐 用过都说好', '整盒更划算 同城可自提', '小批量试用装 先试再买'],
  kinds: ['常规', '加大', '定制'],
}
const used = {
  says: ['换了新的 低价转让', '九成新 可上门看货', '一直有保养 附照片', '厂里腾地方 同城自提'],
  kinds: ['八成新', '九成新', '几乎全新'],
}
const leftovers = {
  says: ['尺寸齐全 按斤算', '开料剩下 干净无锈', '库存清理 量大更便宜', '同城自提 可先看料'],
  kinds: ['碎料', '小块', '整块'],
}
/** By the first level of their class; what isn't here are parts or tools. */
const offersOf: Record<string, Offer> = {
  模具钢: stock,
  有色金属: stock,
  塑胶原料: fluids,
  油品: fluids,
  模具加工: service,
  闲置设备: used,
  师傅手作: service,
  余料处理: leftovers,
}

/** Classes that only these goods fill: picture, price and unit. */
const moreClasses: Record<MallType, Record<string, string>> = {
  4: {
    '模架/标准模架/简化型模架': 'base 1180 套',
    '模架/标准模架/双色模架': 'base 6800 套',
    '标准件/导向件/滚珠导套': 'sleeve 46 个',
    '标准件/导向件/直导套': 'pillar 9.5 个',
    '标准件/顶出件/扁顶针': 'pins 4.8 支',
    '标准件/顶出件/司筒': 'sleeve 24 套',
    '标准件/弹性件/氮气弹簧': 'gas 158 支',
    '标准件/弹性件/扁线弹簧': 'spring 3.2 个',
    '热流道/发热圈': 'heater 32 个',
    '热流道/感温线': 'rod 12 支',
    '冲压配件/卸料螺丝': 'screw 1.6 个',
    '冲压配件/等高套': 'ring 5.5 个',
    '冷却系统/隔水片': 'plate 2.4 片',
    '冷却系统/堵头': 'fitting 0.8 个',
    '行位抽芯/行位油缸': 'cylinder 260 支',
    '行位抽芯/导轨': 'rail 68 套',
    '模架/精框模架': 'base 2960 套',
    '模架/压铸模架': 'block 6800 套',
    '模架/模架配件': 'pillar 138 套',
    '标准件/拉杆螺丝': 'screw 3.6 支',
    '标准件/支撑柱': 'bar 12 支',
    '热流道/针阀气缸': 'cylinder 260 套',
    '冲压配件/矩形弹簧': 'spring 3.8 个',
    '冲压配件/浮升销': 'pins 9.5 支',
    '冷却系统/密封圈': 'ring 0.6 个',
    '冷却系统/喷管': 'rod 8.8 支',
    '行位抽芯/滑块弹簧': 'spring 2.8 个',
    '行位抽芯/斜顶座': 'block 65 套',
  },
  1: {
    '铣刀/圆鼻铣刀': 'hardmill 22 支',
    '铣刀/铝用铣刀': 'alumill 16 支',
    '钻头/枪钻': 'rod 280 支',
    '车刀/螺纹刀片': 'insert 8.5 片',
    '车刀/镗刀': 'turning 56 支',
    '刀柄夹具/拉钉': 'screw 6 个',
    '磨具/磨头': 'wheel 3.8 个',
    '丝锥铰刀/挤压丝锥': 'drill 18 支',
    '量具对刀/塞规': 'pins 26 支',
    '铣刀/T型刀': 'mill 68 支',
    '钻头/U钻': 'turning 158 支',
    '钻头/扩孔钻': 'ballscrew 36 支',
    '车刀/镗刀杆': 'rod 45 支',
    '车刀/白钢刀': 'bar 6.5 支',
    '刀柄夹具/热缩刀柄': 'holder 460 支',
    '刀柄夹具/磁盘': 'plate 680 台',
    '磨具/砂纸': 'plate 0.8 张',
    '丝锥铰刀/板牙': 'ring 5.5 个',
    '丝锥铰刀/丝锥扳手': 'turning 18 把',
    '量具对刀/百分表': 'gauge 138 套',
    '量具对刀/角度块': 'block 220 套',
  },
  2: {
    '模具钢/高速钢': 'bar 58 公斤',
    '模具钢/不锈钢': 'plate 24 公斤',
    '有色金属/铍铜': 'copper 260 公斤',
    '塑胶原料/弹性体': 'pellets 22 公斤',
    '模具加工/线切割': 'block 45 件',
    '线切割耗材/工作液': 'barrel 86 桶',
    '电极材料/电极夹头': 'vise 180 个',
    '模具钢/碳素钢': 'plate 7.6 公斤',
    '模具钢/粉末钢': 'block 210 公斤',
    '有色金属/不锈钢': 'bar 22 公斤',
    '有色金属/锌合金': 'ring 24 公斤',
    '塑胶原料/助剂': 'barrel 35 公斤',
    '模具加工/深孔钻': 'drill 180 孔',
    '模具加工/激光焊': 'rod 120 处',
    '线切割耗材/过滤芯': 'heater 145 支',
    '线切割耗材/导电块': 'block 28 块',
    '电极材料/银钨': 'electrode 3.2 克',
    '电极材料/电极夹具': 'holder 158 个',
    '电极材料/铜管': 'copper 1.2 支',
  },
  3: {
    '传动/联轴器': 'sleeve 28 个',
    '传动/同步轮': 'gear 16 个',
    '液压气动/调压阀': 'controller 65 个',
    '温控/冷水机': 'controller 5200 台',
    '油品/防锈剂': 'spray 12 瓶',
    '紧固件/吊环': 'ring 8 个',
    '传动/同步带': 'ring 18 米',
    '传动/减速机': 'controller 860 台',
    '液压气动/电磁阀': 'controller 48 个',
    '液压气动/油泵': 'barrel 980 台',
    '液压气动/压力表': 'gauge 32 个',
    '温控/加热板': 'plate 160 块',
    '温控/继电器': 'block 22 个',
    '油品/火花油': 'spray 480 桶',
    '油品/主轴油': 'barrel 68 桶',
    '油品/清洗剂': 'spray 19 瓶',
    '紧固件/弹簧销': 'spring 8 包',
    '注塑周边/水分仪': 'gauge 1580 台',
    '注塑周边/碎料机': 'gear 4200 台',
  },
  8: {
    '清洁润滑/机油': 'barrel 35 桶',
    '抛光省模/磨头': 'wheel 1.5 个',
    '五金紧固/水嘴': 'fitting 2.2 个',
    '五金紧固/定位销': 'pins 0.8 支',
    '小工具/虎钳': 'vise 128 台',
    '刀具耗材/夹头': 'collet 11 个',
    '电热配件/热电偶': 'rod 9 支',
    '清洁润滑/顶针油': 'barrel 15 瓶',
    '清洁润滑/擦机布': 'reward-towel 48 包',
    '清洁润滑/除锈剂': 'spray 13.5 瓶',
    '抛光省模/砂纸': 'paper 12 包',
    '抛光省模/打磨机': 'turning 168 台',
    '抛光省模/铜丝轮': 'wheel 9.9 包',
    '五金紧固/垫片': 'ring 18 盒',
    '五金紧固/密封件': 'bearing 25 盒',
    '五金紧固/扎带': 'wire 11 包',
    '小工具/手电': 'rod 39 支',
    '小工具/吸笔': 'pins 6.8 支',
    '小工具/刻字笔': 'turning 58 支',
    '刀具耗材/丝锥': 'ballscrew 22 套',
    '刀具耗材/锯条': 'turning 4.5 条',
    '电热配件/感温线': 'wire 12 支',
    '电热配件/高温线': 'copper 3.5 米',
    '电热配件/插头': 'block 45 套',
  },
  23: {
    '塑胶成品/旋钮': 'gear 0.6 个',
    '闲置设备/虎钳': 'vise 320 台',
    '师傅手作/电极': 'electrode 48 件',
    '余料处理/胶料': 'pellets 5 公斤',
    '模具配件/水嘴': 'fitting 1 个',
    '模具配件/螺丝': 'screw 0.2 个',
    '塑胶成品/按键': 'stamp 0.5 个',
    '塑胶成品/支架': 'housing 3 个',
    '塑胶成品/瓶盖': 'ring 0.08 个',
    '闲置设备/机床': 'facemill 680 台',
    '闲置设备/模具': 'base 3800 套',
    '闲置设备/夹具': 'vise 420 台',
    '师傅手作/抛光': 'stone 120 件',
    '师傅手作/刻字': 'stamp 30 处',
    '师傅手作/样件': 'gear 90 件',
    '余料处理/铝料': 'plate 18 公斤',
    '余料处理/塑料': 'pellets 5.5 公斤',
    '余料处理/石墨': 'graphite 20 公斤',
    '模具配件/司筒': 'sleeve 15 支',
    '模具配件/热嘴': 'nozzle 180 支',
  },
}

/** As many goods in each class that a list of it is worth opening. */
function offersFor(mallType: MallType): Catalogue {
  // Each class here needs at least one item: the first is read without a check, and an empty list
  // would throw. Its name is skipped, since a new one is made below.
  const known = Object.entries({ ...catalogue[mallType], ...moreGoods[mallType] }).map(([path, items]) => {
    const [picture, , price, unit] = items[0]!
    return { path, picture, price, unit, count: items.length }
  })
  const fresh = Object.entries(moreClasses[mallType]).map(([path, text]) => {
    // 'base 1180 套' gives picture 'base', price 1180 and unit '套'. The count 0 leads to all four
    // goods being made.
    const [picture = '', price, unit = ''] = words(text)
    return { path, picture, price: Number(price), unit, count: 0 }
  })
  const others = mallType === 8 || mallType === 23 ? ofPersons : parts
  return Object.fromEntries(
    [...known, ...fresh].map(({ path, picture, price, unit, count }, at) => {
      const names = path.split('/')
      const [top = ''] = names
      // Electrode material sold by the kilogram counts as raw stock; by the piece or gram it takes
      // the default set.
      const { says, kinds } = unit === '公斤' && top === '电极材料' ? stock : (offersOf[top] ?? others)
      // The slice only sets how many are missing: a class with one item gets three more, one with
      // four or more gets none.
      const offers = says.slice(Math.min(count, enough)).map((_, index) => {
        // Starting at the class's own place keeps neighbours that share a set from opening with
        // the same phrase. For the class at place 5, the phrases 1, 2, 3 and 0 follow; four steps
        // through four phrases repeat none.
        const name = `${names.at(-1)} ${says[(at + index) % says.length]}`
        // The factors go 0.85, 1.05, 1.25, 1.45: from 1180 that makes about 1003, 1239, 1475 and
        // 1711. `index` restarts at 0 for each class, so the first new goods cost less than the
        // price they start from.
        return [picture, name, price * (0.85 + index * 0.2), unit, { 规格: kinds }]
      })
      return [path, offers as Catalogue[string]]
    }),
  )
}

/** Seeded last, since others pick goods from the shelves by their places. */
export const offers = {
  needs: [goods, storeOf1001, merchantGoods, specNames],
  seed(db, clock) {
    for (const mallType of Object.keys(malls).map(Number) as MallType[]) {
      // `from` grows with the mall's digit: 1 gives 9900 and 2 gives 19800, far above the 50 and
      // 60 passed in the goods seed.
      seedMall(db, mallType, { classes: offersFor(mallType), now: clock.now(), from: malls[mallType].digit * 9900 })
    }
  },
} satisfies Seed
