/** A trade's class in the industry, and its duties and demands, as companies write them. */
export const trades = {
  设计: {
    path: '设计 其他设计 模具设计',
    duties: [
      '独立完成产品分析、拆模和2D、3D图纸',
      '与客户确认进胶、分型和顶出方案，出DFM报告',
      '跟进加工和试模，处理改模图',
    ],
    asks: ['熟练使用UG和CAD，看得懂模流报告', '做过滑块、斜顶和热流道模具', '图纸标注完整，能为钳工讲清楚'],
  },
  编程: {
    path: '服务 数控编程 数控编程',
    duties: ['型腔、型芯和电极的三轴、五轴编程', '编写加工工艺单，选刀具和切削参数', '到机台跟首件，控制余量和接刀痕'],
    asks: ['熟悉高速机和石墨电极加工', '能独立处理过切、撞刀等异常', '精度要求±0.01，责任心强'],
  },
  钳工: {
    path: '模具 注模制造 家电类',
    duties: ['注塑模具装配、飞模和配框', '试模后的修模和日常保养', '检查水路、顶出和滑块，填写出厂检查表'],
    asks: ['看得懂图纸，会用铣床和磨床', '能独立装配40吨以下的模具', '能接受两班倒，每月调班一次'],
  },
  抛光: {
    path: '加工 表面处理 抛光',
    duties: ['型腔镜面抛光，从油石到钻石膏', '晒纹前的底面处理', '擦伤、焊接后的局部修复'],
    asks: ['能做A2以上镜面，无橘皮', '自带常用工具，耗材由公司提供', '计件或计天都可以谈'],
  },
  试模: {
    path: '服务 其他服务 其他服务',
    duties: ['新模试模，记录工艺参数', '分析缩水、困气、熔接痕，提出改模意见', '陪同客户验收，寄送样件'],
    asks: ['会调海天、恩格尔等注塑机', '了解PC、PA66加玻纤等材料', '愿意学习，应届生也可以'],
  },
  销售: {
    path: '配件 热流道 热嘴',
    duties: ['开发和维护模具、注塑件客户', '跟进报价、合同和回款', '每月拜访客户，收集需求'],
    asks: ['了解模具制造流程', '会看图纸和报价单', '能适应短期出差'],
  },
  检测: {
    path: '服务 抄数测量 抄数测量',
    duties: ['零件、电极和样件的三坐标检测', '出具检测报告，跟踪不合格项', '量具校准和台账'],
    asks: ['熟悉形位公差，会编检测程序', '细心，能看懂产品图', '有海克斯康或蔡司经验优先'],
  },
  放电: {
    path: '加工 线切割加工 慢走丝',
    duties: ['慢走丝编程和操作', '镶件、滑块和顶针孔的切割', '机床日常保养，更换丝和滤芯'],
    asks: ['会用沙迪克或三菱慢走丝', '能控制割一修三的精度', '夜班有补贴'],
  },
  项目: {
    path: '模具 注模制造 汽车类',
    duties: ['从开模到量产的进度和成本', '主持评审会，协调设计、加工和试模', '每周向客户汇报，处理设变'],
    asks: ['做过保险杠、门板或仪表板项目', '熟悉APQP和PPAP', '英语能写邮件，会说更好'],
  },
  学徒: {
    path: '模具 注模制造 综合类',
    duties: ['跟师傅学习装配和修模', '清洗、打磨和搬运零件', '记录每副模具的装配过程'],
    asks: ['不怕脏不怕累，有耐心', '中专以上，机械或模具专业优先', '三个月后按技能调薪'],
  },
}
/**
 * Taken from the keys above, so a new trade is added there and nowhere else, and a misspelt one in
 * a post or an ad fails to compile instead of finding no path.
 */
export type Trade = keyof typeof trades

/** The platform's tags; companies add their own. */
export const welfareTags = [
  '五险一金',
  '包食宿',
  '技能津贴',
  '高温补贴',
  '计件奖金',
  '师徒奖',
  '夜班补贴',
  '年底双薪',
  '带薪年假',
  '免费体检',
  '生日礼金',
  '往返路费',
]

/**
 * The short form of a post. seedPost in jobPosts.ts widens it into the stored record, working out
 * the unit of pay, the tags, the dates and the description.
 */
export interface PostSeed {
  /**
   * Also serves as a key: deliveries.ts finds a post by its company and this exact text. The
   * post's intention comes from it as well, as the first known job title that it contains, or 不限
   * if there is none.
   */
  name: string
  /**
   * Picks both the industry path and the duties and demands in the description, so posts of one
   * trade share those texts.
   */
  trade: Trade
  /**
   * Either a range such as '12000,18000' or a single figure such as '350'. Only the number before
   * the comma decides whether a unit is shown: '0,0' and '0' both parse to 0 and leave the unit
   * blank.
   */
  pay: string
  /**
   * The company's number as a string. It is compared strictly with the one in a delivery, so it
   * must not become a number.
   */
  company: string
  /** Region and street. */
  place: string
  /**
   * A code, copied to the post as it stands. resumes.ts has names for 1, 2, 3, 4 and 7; the '0'
   * used by some posts is not among them.
   */
  education: string
  /**
   * Split into experienceMin and experienceMax. Apprentices and interns have [0, 0].
   */
  experience: [min: number, max: number]
  /** Minutes since it was published, and days until it ends. */
  age: number
  /**
   * A negative number puts the end in the past: -12 is a post that ended twelve days ago. Left
   * out, the end is 365 days away plus the post's place in the joined list. In both cases the time
   * is cut back to local midnight.
   */
  ends?: number
  isPartTime?: boolean
  /** Where its tags begin in the list, and how many there are. */
  welfare: [from: number, count: number]
  /**
   * The opening paragraph of the description, ahead of the lists that come from the trade.
   */
  words: string
  isClosed?: boolean
  isOutsideChain?: boolean
}

/**
 * The spaces carry meaning: the first three parts become the post's city field and what remains
 * its address. Interview addresses in deliveries.ts reuse the third part, 长安镇, with the street
 * after it.
 */
const changan = '广东省 东莞市 长安镇 振安路88号模具城A区'

/** The ones in the industry home, the latest first. */
const chainPosts: PostSeed[] = [
  {
    name: '注塑模具设计师',
    trade: '设计',
    pay: '12000,18000',
    company: '3001',
    place: '广东省 东莞市 长安镇 上沙工业区12栋',
    education: '3',
    experience: [3, 5],
    age: 20,
    welfare: [0, 6],
    words: '汽车灯具和家电外壳为主，每月出图六到八套，不打卡。',
  },
  {
    name: 'CNC编程师 会五轴优先',
    trade: '编程',
    pay: '10000,15000',
    company: '3004',
    place: '江苏省 苏州市 昆山市 玉山镇城北中路88号',
    education: '7',
    experience: [3, 8],
    age: 75,
    welfare: [1, 4],
    words: '新进两台五轴，需要会用的人来带一带。',
  },
  {
    name: '模具抛光技师',
    trade: '抛光',
    pay: '350',
    company: '3003',
    place: '浙江省 宁波市 余姚市 低塘街道模具城3区',
    education: '0',
    experience: [1, 3],
    age: 190,
    isPartTime: true,
    welfare: [1, 3],
    words: '一批镜面灯罩模具，预计做二十天。',
  },
  {
    name: '试模工程师',
    trade: '试模',
    pay: '7000,9000',
    company: '3005',
    place: '广东省 中山市 小榄镇 工业大道南36号',
    education: '2',
    experience: [0, 1],
    age: 1500,
    welfare: [0, 5],
    words: '车间有90到1300吨注塑机十二台。',
  },
  {
    name: '热流道销售工程师',
    trade: '销售',
    pay: '0,0',
    company: '3027',
    place: '广东省 深圳市 宝安区 沙井街道后亭茅洲山工业园',
    education: '3',
    experience: [2, 5],
    age: 2900,
    welfare: [0, 8],
    words: '底薪加提成，上不封顶，珠三角客户由公司分配。',
  },
  {
    name: '压铸模具设计师',
    trade: '设计',
    pay: '13000,20000',
    company: '3007',
    place: '广东省 佛山市 顺德区 大良街道五沙工业园',
    education: '4',
    experience: [5, 10],
    age: 4400,
    welfare: [2, 5],
    words: '新能源电机壳和电控箱体，最大3500吨。',
  },
  {
    name: '模具钳工 两班倒 包食宿',
    trade: '钳工',
    pay: '8000,11000',
    company: '2001',
    place: changan,
    education: '1',
    experience: [2, 6],
    age: 5800,
    welfare: [0, 7],
    words: '宿舍两人一间，有空调和热水，食堂三餐免费。',
  },
  {
    name: '三坐标检测员',
    trade: '检测',
    pay: '6000,8000',
    company: '3002',
    place: '广东省 深圳市 宝安区 福海街道桥头社区',
    education: '7',
    experience: [1, 3],
    age: 7200,
    welfare: [7, 4],
    words: '恒温检测室，长白班，周末双休。',
  },
  {
    name: '慢走丝操作师傅',
    trade: '放电',
    pay: '9000,12000',
    company: '3010',
    place: '广东省 东莞市 长安镇 乌沙江贝村',
    education: '2',
    experience: [3, 8],
    age: 8700,
    welfare: [1, 6],
    words: '一人看三台，机床都是近三年的。',
  },
  {
    name: '项目经理 汽车内外饰模具',
    trade: '项目',
    pay: '18000,28000',
    company: '3019',
    place: '广东省 广州市 番禺区 石碁镇市莲路',
    education: '4',
    experience: [8, 12],
    age: 10_100,
    welfare: [0, 8],
    words: '直接向总经理汇报，团队六人。',
  },
  {
    name: '深孔钻师傅',
    trade: '放电',
    pay: '0',
    company: '3032',
    place: '上海市 上海市 嘉定区 马陆镇丰登路',
    education: '0',
    experience: [0, 2],
    age: 11_600,
    isPartTime: true,
    welfare: [1, 3],
    words: '按米计价，水路孔为主，最深1.8米。',
  },
  {
    name: '模具装配学徒 有老师傅带',
    trade: '学徒',
    pay: '4500,6000',
    company: '3001',
    place: '广东省 东莞市 长安镇 上沙工业区12栋',
    education: '0',
    experience: [0, 0],
    age: 13_000,
    welfare: [1, 5],
    words: '师傅带满一年，公司给师徒各发一笔奖金。',
  },
  {
    name: '销售工程师 会英语',
    trade: '销售',
    pay: '8000,16000',
    company: '2001',
    place: changan,
    education: '4',
    experience: [1, 5],
    age: 14_500,
    welfare: [0, 6],
    words: '客户在德国和墨西哥，一年出差两三次。',
  },
]

/**
 * Spread at the head of each post below, so a field written in the post itself would win. The mark
 * for outside the chain ends as isChain 0; the posts of 2001 in the list above lack it and get 1.
 */
const own = { company: '2001', place: changan, isOutsideChain: true }

/** What 2001 looks for besides. */
const ownPosts: PostSeed[] = [
  {
    ...own,
    name: '双色模具设计师',
    trade: '设计',
    pay: '15000,22000',
    education: '4',
    experience: [5, 8],
    age: 4700,
    welfare: [0, 8],
    words: '转盘双色和平移双色都在做，每套模具有单独奖金。',
  },
  {
    ...own,
    name: '石墨电极编程师',
    trade: '编程',
    pay: '9000,13000',
    education: '7',
    experience: [2, 5],
    age: 8900,
    welfare: [1, 5],
    words: '电极全部走自动化线，编程和上机分开。',
  },
  {
    ...own,
    name: '镜面抛光师傅 计天',
    trade: '抛光',
    pay: '350',
    education: '0',
    experience: [3, 10],
    age: 9000,
    isPartTime: true,
    welfare: [1, 3],
    words: '灯罩和镜片模具，做满十天另加奖金。',
  },
  {
    ...own,
    name: '模具技术顾问',
    trade: '项目',
    pay: '0',
    education: '0',
    experience: [10, 20],
    age: 16_000,
    isPartTime: true,
    welfare: [10, 3],
    words: '每周来厂一到两天，帮我们看方案和疑难问题。',
  },
  {
    ...own,
    name: '夜班试模技术员',
    trade: '试模',
    pay: '7000,10000',
    education: '2',
    experience: [1, 3],
    age: 21_000,
    welfare: [0, 7],
    words: '晚八点到早八点，做四休三。',
    isClosed: true,
  },
  {
    ...own,
    name: '采购跟单 模具钢和标准件',
    trade: '销售',
    pay: '6000,8000',
    education: '3',
    experience: [1, 3],
    age: 26_000,
    welfare: [7, 4],
    words: '每天跟供应商打交道，催交期、对账、处理来料异常。',
    isClosed: true,
  },
  {
    ...own,
    name: '暑期装配实习生',
    trade: '学徒',
    pay: '180',
    education: '7',
    experience: [0, 0],
    age: 60_000,
    ends: -12,
    isPartTime: true,
    welfare: [1, 3],
    words: '七月到八月，合格的毕业后直接录用。',
  },
  {
    ...own,
    name: '汽车灯具模具项目工程师',
    trade: '项目',
    pay: '14000,20000',
    education: '4',
    experience: [3, 6],
    age: 74_000,
    ends: -3,
    welfare: [0, 8],
    words: '前大灯项目，驻客户现场约两个月。',
  },
  {
    ...own,
    name: '品质主管',
    trade: '检测',
    pay: '0,0',
    education: '3',
    experience: [5, 10],
    age: 90_000,
    welfare: [0, 6],
    words: '带五人的检测组，负责IATF 16949的年审。',
    isClosed: true,
  },
  {
    ...own,
    name: '慢走丝操作员',
    trade: '放电',
    pay: '8000,10000',
    education: '2',
    experience: [1, 5],
    age: 110_000,
    welfare: [1, 6],
    words: '两台沙迪克，一台三菱，白班夜班轮换。',
  },
]

/**
 * The order fixes the ids, counted from 7001: the thirteen chain posts take 7001 to 7013 and the
 * company's others begin at 7014. A post added to the first list moves all of the second, and also
 * shifts their default end dates by a day.
 */
export const postSeeds = [...chainPosts, ...ownPosts]

/**
 * Counts from 1 and puts no line break after the last line, so the caller sets the gaps between
 * sections. Two lines a and b become '1. a' and '2. b'.
 */
const numbered = (lines: string[]) => lines.map((line, index) => `${index + 1}. ${line}`).join('\n')

/**
 * Builds plain text with line breaks, not markup. Since the lists belong to the trade, the
 * purchasing post filed under 销售 shows the duties of a salesman, and only its opening words are
 * its own.
 */
export function describe({ trade, words }: PostSeed) {
  // Needs no fallback, as the type of trade admits only keys of the table.
  const { duties, asks } = trades[trade]
  // The double breaks leave an empty line between the words, the duties and the demands.
  return `${words}\n\n岗位职责：\n${numbered(duties)}\n\n任职要求：\n${numbered(asks)}`
}
