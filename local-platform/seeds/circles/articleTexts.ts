/*
 * Holds the texts of the college's articles as plain data, with ages instead of dates so that they
 * stay recent whenever the db is seeded. The general articles come first, and the demo accounts'
 * own ones are made by pairing each account with the same drafts. The seed in articles.ts joins
 * both lists in this order and numbers them from 701, so the fifteen general ones get 701 to 715
 * and the own ones 716 to 721. Adding a general article therefore renumbers all the own ones.
 */
import { auditStates, type AuditState } from '../../reviews'
/** An article as `markupOf()` reads its text. */
export interface ArticleSeed {
  title: string
  /**
   * The name shown with the article. It is free text and isn't looked up, unlike `owner`, which
   * decides whether a company or a person published it.
   */
  author: string
  /** The account that published it. */
  owner: string
  /** Names of the class and of the one below it. */
  type: string
  /**
   * Must be spelled as in `articleClasses`, below the class named by `type`. An unknown or absent
   * name leaves the lower class empty without an error, while an unknown `type` makes the seeding
   * throw.
   */
  lower?: string
  /**
   * One file name without its ending; the seed adds '.svg'.
   */
  picture: string
  /**
   * Age at the time of seeding, taken off the current time: 1.5 * day is 36 hours ago. It sets
   * both the publishing and the updating date, and the list is sorted by it in the end.
   */
  hours: number
  /**
   * A full file name with its ending, unlike `picture`, as it is stored unchanged.
   */
  video?: string
  /**
   * Only a switch: each article that sets it gets the same recording.
   */
  audio?: boolean
  /**
   * Line breaks matter, since headings, list items and table rows are told by how a line begins.
   * The long texts open with a line break because their template literal starts on the next line.
   */
  text: string
}

const day = 24

/** The first three are known by their numbers: they have been collected. */
export const articleSeeds: ArticleSeed[] = [
  {
    title: '模具报价怎么拆，一张表讲清楚',
    author: '林建国',
    owner: '2001',
    type: '经营管理',
    picture: 'works-2',
    hours: 1.5 * day,
    text: `
客户问“为什么比别家贵两万”，报价单上却只有一个总数，这笔生意就很难谈下去。把价格拆开，贵在哪里、省在哪里，一眼就看得见。
# 五个部分
| 项目 | 占总价 | 怎么算
| 材料 | 15%至25% | 净重乘单价，另加两成余量
| 加工 | 35%至45% | 各机台工时乘时价
| 标准件与热流道 | 10%至30% | 按采购价列明品牌
| 设计与试模 | 8%至12% | 含三次试模
| 管理与利润 | 15%左右 | 不要藏在别处
# 三个容易漏的地方
- 试模用的料和来回运费。
- 皮纹、镜面这类要外发的表面。
- 改模：写明几次以内不收费，超过怎么算。
报价有效期写三十天。钢价一动，旧报价就是亏钱的承诺。`,
  },
  {
    title: '试模十问：从短射到飞边',
    author: '黄工',
    owner: '1306',
    type: '注塑成型',
    lower: '缺陷',
    picture: 'insert',
    hours: 4 * day,
    audio: true,
    text: `
试模那天人最多，话也最多。先别急着改参数，照着这十个问题走一遍，七成的毛病自己就露出来了。
# 打不满
- 料筒里真的有料吗？止逆环是不是磨了？
- 最后走满的地方有没有排气？
- 浇口是不是被冷料堵住？
# 有飞边
- 锁模力按投影面积算过吗？
- 分型面上有没有铝屑？
- 保压切换是不是太晚？
# 有缩水
- 保压时间到了浇口凝固没有？
- 骨位厚度有没有超过壁厚的六成？
# 粘模
- 斜度够不够，抛光方向对不对？
- 顶出之前真的冷透了吗？
每次只动一个参数，打五模再看。一次动三个，好了也不知道是哪一个好的。`,
  },
  {
    title: '高光免喷涂对型腔抛光有什么要求',
    author: '唐国华',
    owner: '1204',
    type: '加工工艺',
    lower: '抛光',
    picture: 'work-press',
    hours: 9 * day,
    text: `
高光件不喷漆，型腔上的每一道纹都会留在产品上。抛光不是最后一道工序，而是从选钢料那天就开始了。
# 钢料
用S136H或NAK80，硬度至少38HRC，要求供应商附夹杂物评级。有砂眼的料，抛得越久洞越大。
# 工序
| 步骤 | 磨料 | 方向
| 粗抛 | 油石320至800 | 每道换45度
| 精抛 | 砂纸1000至2000 | 直线
| 镜面 | 钻石膏6、3、1微米 | 小圈
# 常见的坑
- 换号不洗手，粗砂粒留在棉上。
- 抛过头，出现橘皮。退回2000号重来，不要硬顶。
- 用手摸。指纹里的盐，一夜就能咬出印子。`,
  },
  {
    title: '分型面放在哪里，先问产品怎么用',
    author: '欧阳晓岚',
    owner: '1302',
    type: '模具设计',
    lower: '分型与结构',
    picture: 'photo-insert',
    hours: 3,
    video: 'film-design.mp4',
    text: `
同一个外壳，分型线放在棱边上，看不见；放在手握的地方，客户三天就退货。先弄清楚哪一面朝人、哪一面朝墙，再去找最大轮廓。
# 三条原则
- 外观面上不留线，留就留在转角。
- 能用平面就不用曲面，配模省一半时间。
- 有密封要求的地方，两半模的错位不能超过0.02。
# 画图之前
拿一个3D打印件在手里转一转。手指停在哪里，哪里就不该有线。`,
  },
  {
    title: '热流道还是冷流道，算一笔三年的账',
    author: '热泉热流道',
    owner: '2313',
    type: '模具设计',
    lower: '热流道',
    picture: 'nozzle',
    hours: 8,
    text: `
热流道贵在开头，冷流道贵在后面。把三年的水口料、周期和人工放在一起，答案常常和感觉不一样。
| 项目 | 冷流道 | 四点热流道
| 模具加价 | 0 | 28000元
| 水口料 每模 | 18克 | 0
| 周期 | 32秒 | 26秒
| 三年总成本（百万模） | 高约11万 | 低
# 不该用的时候
- 订单不到十万模。
- 常换颜色，清料要两小时。
- 料里有玻纤又没有耐磨嘴头。`,
  },
  {
    title: '模流报告只看这四张图',
    author: '傅明远',
    owner: '1306',
    type: '模具设计',
    lower: '模流分析',
    picture: 'photo-measure',
    hours: 20,
    text: `
一份报告六十页，真正要做决定的只有四张：充填时间、熔接线、体积收缩、翘曲总量。
# 怎么看
- 充填时间：各个末端应在同一种颜色里。
- 熔接线：别落在螺丝柱和卡扣上。
- 体积收缩：差值大于百分之二，外观面就会缩。
- 翘曲：先看方向，再看大小。方向错了，参数救不回来。
剩下的五十六页，等这四张都对了再看。`,
  },
  {
    title: '背压、螺杆转速和一杯茶的时间',
    author: '曾凡平',
    owner: '1301',
    type: '注塑成型',
    lower: '调机',
    picture: 'photo-press',
    hours: 1.2 * day,
    audio: true,
    text: `
调机最难的是等。料筒温度改了五度，要过八到十模才稳定，刚好喝一杯茶。急着改第二个参数的人，永远在追自己的尾巴。
# 背压
先用五公斤。有银纹往上加，每次两公斤；冷却时间到了还在加料，就是太高了。
# 转速
按直径算线速度，PC和PVC不要超过每秒0.2米。
# 记下来
每次改动写在机台的本子上：时间、改了什么、结果。三个月以后，这本子比师傅值钱。`,
  },
  {
    title: '718H、NAK80、S136，到底差在哪里',
    author: '法铭模具钢',
    owner: '2307',
    type: '材料与热处理',
    lower: '模具钢',
    picture: 'plate',
    hours: 2 * day,
    text: `
| 钢号 | 硬度 | 适合 | 不适合
| 718H | 33至38HRC | 大件、一般外观 | 镜面
| NAK80 | 37至43HRC | 镜面、放电面 | 腐蚀性料
| S136 | 淬火后48至52HRC | 透明件、医疗、PVC | 急单
# 一句话
要快用718H，要亮用NAK80，要久用S136。
# 买料的时候
要材质证明，也要探伤报告。省下的两百块，抵不上一块型腔抛到一半露出来的砂眼。`,
  },
  {
    title: '真空淬火之后，尺寸为什么会变',
    author: '郑海峰',
    owner: '1210',
    type: '材料与热处理',
    lower: '热处理',
    picture: 'photo-furnace',
    hours: 3.1 * day,
    text: `
组织变了，体积就会变，这不是炉子的错。能做的是让它变得均匀，并且提前把余量留出来。
# 留多少
- 精加工面单边留0.3至0.5。
- 长条件每100毫米加0.1。
- 薄壁和厚壁相差三倍以上的，先分开做。
# 送料之前
- 粗加工后去应力一次，六百度保温两小时。
- 棱角倒圆，盲孔塞石棉。
- 图上写明要求的硬度范围，不要只写一个数。`,
  },
  {
    title: '铣深腔：刀具伸出多长还能站得住',
    author: '阿强',
    owner: '1309',
    type: '加工工艺',
    lower: '铣削',
    picture: 'photo-chips',
    hours: 5 * day,
    video: 'film-cutting.mp4',
    text: `
伸出长度是直径的四倍以内，照样本切；六倍，切深减半；八倍以上，换热缩刀柄，每刀0.05慢慢磨。
# 听声音
尖叫是转速高，闷响是切深大。先降转速一成，再减切深。
# 看铁屑
银白色，卷得均匀，就对了。发蓝说明热量留在刀上。`,
  },
  {
    title: '放电间隙给多少：一张贴在机床上的表',
    author: '何永年',
    owner: '1208',
    type: '加工工艺',
    lower: '放电与线割',
    picture: 'photo-copper',
    hours: 6.5 * day,
    text: `
| 用途 | 单边间隙 | 表面
| 粗公 | 0.20至0.30 | VDI 33
| 中公 | 0.10至0.15 | VDI 27
| 精公 | 0.05至0.08 | VDI 21
# 注意
- 电极上刻好间隙，别靠记性。
- 深骨位要抬刀，冲油从一边来、另一边走。
- 精公做两支，第二支留到最后十分钟。`,
  },
  {
    title: '三坐标报告上的红字，不一定是废品',
    author: '环度测控',
    owner: '2306',
    type: '质量检测',
    picture: 'photo-measure',
    hours: 8 * day,
    text: `
红字只说明超出了图纸公差。先问三件事：基准找对了吗？工件恒温了吗？这个尺寸装配时真的用得上吗？
# 基准
图上用的是底面和两个孔，测的时候却用了三个边，结果当然不一样。
# 温度
钢件每米每度变11微米。从车间拿进来，至少放两小时。
# 装配
和设计一起看。放宽一个不重要的公差，比返工一块型芯便宜得多。`,
  },
  {
    title: '小厂怎么留住一个好钳工',
    author: '刘志强',
    owner: '1205',
    type: '经营管理',
    picture: 'photo-bench',
    hours: 11 * day,
    text: `
工资当然要给够。可是走的人里，一半不是因为钱。
# 他们说过的话
- “图纸改了没人告诉我，我装了两天。”
- “工具要自己买，买了又被人借走。”
- “徒弟出师就走，带了也白带。”
# 我们做的三件事
- 每天早上十分钟，设计站到钳工台前讲图。
- 每人一套刻了名字的工具，厂里出钱。
- 带出一个徒弟，师傅连拿三年奖金。
两年了，走了一个，又回来了。`,
  },
  {
    title: '修模记录表：别让同一个毛病修三次',
    author: '林工',
    owner: '1001',
    type: '质量检测',
    picture: 'photo-insert',
    hours: 2.5 * day,
    text: `
一副模具修了三次飞边，三个人修，三种办法，没有一个人知道别人做过什么。后来我们在每副模具上挂了一张表。
# 表上只有五栏
日期、现象、原因、动了哪里、动了多少。
# 规矩
- 没写表，不许合模。
- 动过的面，拍一张照片存进文件夹。
- 同一栏出现第三次，叫设计来。
三个月后，返修少了一半。`,
  },
  {
    title: '一套模具从合同到交付的四十五天',
    author: '林建国',
    owner: '2001',
    type: '经营管理',
    picture: 'photo-hall',
    hours: 13 * day,
    text: `
| 天数 | 做什么 | 谁来定
| 1至5 | 评审、出结构图 | 客户签字
| 6至10 | 订料、订热流道 | 采购
| 11至30 | 加工 | 生产
| 31至36 | 装配、配模 | 钳工
| 37 | T0 | 大家
| 38至45 | 修改、T1、包装 | 项目
# 最容易拖的一段
不是加工，是第三天到第五天的签字。把图讲清楚，比多开一台机有用。`,
  },
]

/** What the demo accounts have besides: the state of its review, why it was refused, and whether it is public. */
export interface OwnSeed extends ArticleSeed {
  /**
   * Only a passed article gets views and likes from the seed; the others start with none. Left
   * out, as in `articleSeeds`, it counts as passed.
   */
  auditState: AuditState
  /**
   * May hold several reasons in one string, parted by two commas, as in the refused draft below.
   * Left out, it is stored as an empty string.
   */
  remarks?: string
  /**
   * Set apart from the review: the passed draft has 0, while the refused one and the one in review
   * have 5. The seed takes 5 where none is given.
   */
  state: 0 | 5
}

/**
 * One draft for each state of review, so that every demo account can show all three. Owner and
 * author are left out because the same drafts are handed to more than one account.
 */
const drafts: Omit<OwnSeed, 'owner' | 'author'>[] = [
  {
    title: '顶针印怎么藏',
    type: '模具设计',
    lower: '分型与结构',
    picture: 'pins',
    hours: 30 * day,
    auditState: auditStates.passed,
    state: 0,
    text: '顶针印藏不掉，只能放在没人看的地方：骨位底下、标签位、装配后被盖住的面。\n实在没有地方，就用推板。',
  },
  {
    title: '冷却水路离型腔多远才合适',
    type: '模具设计',
    lower: '分型与结构',
    picture: 'cooling',
    hours: 2,
    auditState: auditStates.inReview,
    state: 5,
    text: '水路直径的一倍半到两倍。太近，型腔会有冷痕；太远，等于没有。\n转角的地方加一个水井，比加长一条水路有用。',
  },
  {
    title: '便宜热嘴推荐',
    type: '模具设计',
    lower: '热流道',
    picture: 'nozzle',
    hours: 3 * day,
    auditState: auditStates.refused,
    remarks: '标题有广告嫌疑，请改为介绍选型方法,,正文过短，请补充数据或案例',
    state: 5,
    text: '我用过三家的热嘴，便宜的那家也不错。',
  },
]

/**
 * Two accounts times three drafts make six articles, all of the first account's before those of
 * the second. Each gets its own object, so changing one leaves the other account's copy alone. The
 * `!` is needed because the pairs are typed as plain string arrays, whose items may be undefined
 * to the compiler.
 */
export const ownSeeds: OwnSeed[] = [
  ['1001', '林工'],
  ['2001', '林建国'],
].flatMap(([owner, author]) => drafts.map(draft => ({ ...draft, owner: owner!, author: author! })))
