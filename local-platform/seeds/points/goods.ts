/*
 * Adds goods that are paid with points and gifts for members, each to its own mall. Both go
 * through `add`, which copies an existing goods as a model and replaces what differs. The goods
 * for points also bring their classes and are mixed so that the classes alternate; the gifts
 * follow in the order written. One counter numbers them all, and seller and remark depend on it.
 */
import type { Seed } from '../../platform'
import { giftsMall, pointsMall, type Goods } from '../../records/mall/goods'
import { parcelTemplateOf } from '../../records/shop/freight'
import { offers } from '../mall/offers'

/**
 * They take turns by number: odd ids belong to 1101, even ones to 1105.
 */
const sellers = ['1105', '1101']
const stock = 200

/**
 * Cash is paid on top of the points; without it the goods costs points alone.
 */
type Item = [picture: string, name: string, points: number, cash?: number]

/**
 * The order of the keys numbers the classes, and the first item lends its picture to the class.
 * Moving either changes what is stored.
 */
const forPoints: Record<string, Item[]> = {
  量具: [
    ['reward-caliper', '数显卡尺 0-150mm 不锈钢 带米英制转换', 4600, 12.5],
    ['reward-feeler', '塞尺 0.02-1.00mm 十七片 锰钢可弯折', 600],
    ['reward-ruler', '宽座直角尺 200mm 一级精度', 1800],
    ['reward-tape', '5米钢卷尺 双面刻度 防摔外壳', 500, 2.9],
    ['gauge', '块规校准套装 十件 附检测报告', 22000, 39],
    ['holder', '机械寻边器 10mm柄 防磁', 3200],
  ],
  手工具: [
    ['reward-toolbox', '17寸双层工具箱 加厚带锁扣', 3900, 9.9],
    ['reward-hexkeys', '内六角扳手九件套 加长球头', 900],
    ['vise', '迷你精密万力 磨床铣床通用', 12800, 25],
    ['stone', '油石套装 省模入门八件', 1600],
    ['reward-headlamp', '充电头灯 磁吸底座 修模看深腔', 1200, 5.8],
    ['collet', 'ER20夹头 三支装 3 4 6毫米', 2600],
    ['reward-tape-2', '迷你卷尺钥匙扣 2米 一盒五个', 800],
  ],
  劳保: [
    ['reward-helmet', 'ABS安全帽 V型透气 可印厂名', 1500],
    ['reward-gloves', '丁腈涂层防割手套 五级防护 两双装', 1200],
    ['reward-goggles', '防雾护目镜 可戴眼镜 防铁屑飞溅', 700],
    ['reward-shoes', '轻便劳保鞋 钢头防砸 牛筋底', 8800, 19.9],
    ['reward-earmuffs', '隔音耳罩 冲压车间专用 头带可调', 2200],
    ['reward-gloves-3', '机修手套 掌心防滑 触屏可用', 900],
    ['reward-helmet-2', '夏季轻型防撞帽 透气网孔', 1100],
  ],
  车间生活: [
    ['reward-flask', '316不锈钢保温杯 车间防摔款', 2800],
    ['reward-tea', '高山绿茶 250克 密封罐装', 2400],
    ['reward-towel', '加厚擦机毛巾 吸油不掉毛 六条装', 400],
    ['spray', '免水洗手膏 去油污 橙子味', 600],
    ['reward-flask-2', '大容量吨吨杯 1.5升 夜班够喝', 1900],
    ['reward-gift', '中秋礼盒 工友分享装', 6800, 16],
  ],
  书与资料: [
    ['reward-book', '塑胶模具结构图册 三卷 现场师傅编', 3600],
    ['reward-book-2', '模具钢材选用速查 口袋本', 500],
    ['reward-book-3', '注塑缺陷案例 一百例 彩图', 1700],
    ['reward-book-4', '冲压模设计手册 第四版', 9600],
  ],
}

/** Their specs, with what each is worth. */
const gifts: [picture: string, name: string, specs: [title: string, worth: number][]][] = [
  ['reward-gift', '年度会员礼盒 保温杯加毛巾', [['标准装', 128]]],
  [
    'reward-flask',
    '会员定制保温杯 刻名字',
    [
      ['蓝色 500ml', 88],
      ['黑色 500ml', 88],
      ['白色 750ml', 108],
    ],
  ],
  ['reward-caliper', '数显卡尺 0-150mm 会员专享', [['标准规格', 128]]],
  [
    'reward-toolbox',
    '加厚工具箱 带分隔盘',
    [
      ['14寸', 69],
      ['17寸', 89],
      ['19寸', 119],
    ],
  ],
  [
    'reward-shoes',
    '劳保鞋 钢头防砸 透气款',
    [
      ['40码', 139],
      ['41码', 139],
      ['42码', 139],
      ['43码', 139],
    ],
  ],
  ['reward-headlamp', '充电头灯 两档亮度', [['标准规格', 59.9]]],
  [
    'reward-tea',
    '高山绿茶 伴手礼',
    [
      ['125克', 58],
      ['250克', 98],
    ],
  ],
  ['reward-book', '塑胶模具结构图册 精装', [['三卷全套', 186]]],
  [
    'reward-gloves',
    '防割手套 五级防护 五双装',
    [
      ['M码', 65],
      ['L码', 65],
    ],
  ],
  ['reward-hexkeys', '内六角扳手九件套 会员刻字款', [['标准规格', 45.5]]],
  ['reward-goggles', '防雾护目镜 三副装', [['透明', 66]]],
  [
    'reward-helmet',
    '安全帽 印公司标志',
    [
      ['黄色', 49],
      ['蓝色', 49],
      ['白色', 52],
    ],
  ],
]

/**
 * Takes a picture's name without its ending.
 */
const describe = (picture: string) =>
  '<p><b>现货</b>，兑换后三个工作日内寄出。</p><p>收到后请当面验货，有破损可联系客服补发。</p>' +
  `<p><img src="/file/durazad/usrShopGoods/detailImage/${picture}.svg"></p>`

/** They come after all that is made of the shops' goods. */
export const pointsGoods = {
  needs: [offers],
  seed(db) {
    // Fields that `add` doesn't set keep this one's values, so it has to be a plain goods that
    // already exists.
    const model = db.goods.find(({ usrNo, isOc }) => usrNo === '1101' && isOc === 'F')!
    // Raised before use, so the first goods is 1101 with the number SP1101.
    let number = 1100

    // Every third goods gets the remark about invoices. `fields` is spread last and wins over all
    // that is set here.
    function add(mallType: string, typeId: string, picture: string, goodsName: string, fields: Partial<Goods>) {
      const id = String(++number)
      const usrNo = sellers[number % sellers.length]!
      // Drops a variant's digit, as the further pictures are named after the basic one:
      // `reward-gloves-3` also shows `reward-gloves-6` and `reward-gloves-5`.
      const plain = picture.replace(/-\d$/, '')
      db.goods.push({
        ...model,
        id,
        goodsNo: `SP${id}`,
        usrNo,
        mallType,
        goodsName,
        goodsVides: '',
        detailsImages: '',
        topType: typeId,
        midType: '',
        typeId,
        typeName: '',
        topTypeCom: '',
        midTypeCom: '',
        typeIdCom: '',
        typeNameCom: '',
        goodsImage: [picture, `${plain}-6`, `${plain}-5`].map(name => `${name}.svg`).join(','),
        goodsDescribe: describe(`${plain}-3`),
        remarks: number % 3 ? '' : '附发票请在备注里写明抬头',
        // The seller's own shop doesn't offer it.
        shopState: 0,
        shopSpecType: '',
        state: 5,
        commentnum: 0,
        isOc: 'F',
        templateId: parcelTemplateOf(usrNo),
        ...fields,
      })
    }

    // Goods of all classes take turns.
    const turns = Object.entries(forPoints).flatMap(([typeName, items], index) => {
      // The four classes become 8801 to 8804.
      const typeId = String(8801 + index)
      const imgPath = `${items[0]![0]}.svg`
      db.goodsClasses.push({ typeId, typeName, parentTypeId: '0', level: 1, mallType: pointsMall, imgPath })
      // `turn` is the place within the class, by which the items are mixed below.
      return items.map((item, turn) => ({ turn, typeId, item }))
    })
    // Sorting by turn alone keeps the classes in order within a turn, as the sort is stable:
    // caliper, toolbox, helmet, flask, book, then the second of each. Classes that run out drop
    // from the later turns.
    for (const { typeId, item } of turns.sort((one, other) => one.turn - other.turn)) {
      const [picture, name, integralQty, cash = 0] = item
      // Title, stock and cash joined by commas, as in `标准规格,200,12.5`. Without cash the last part
      // is 0, while the price below is left empty.
      const specType = `标准规格,${stock},${cash}`
      add(pointsMall, typeId, picture, name, { integralQty, price: cash ? String(cash) : '', specType })
    }
    for (const [picture, name, specs] of gifts) {
      // Specs are joined by semicolons, so a title may contain neither sign. Stock grows by 15
      // from 40: the three flasks have 40, 55 and 70.
      const specType = specs.map(([title, worth], at) => [title, 40 + at * 15, worth].join(',')).join(';')
      // Gifts have no class and no points; their worth stands only in the specs.
      add(giftsMall, '', picture, name, { price: '', specType })
    }
  },
} satisfies Seed
