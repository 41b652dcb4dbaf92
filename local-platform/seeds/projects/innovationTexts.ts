/*
 * Holds the wording of twenty R&D demands as plain data, which innovations.ts turns into database
 * rows. The place in the list carries meaning there: it gives the id, counted from 851, and the
 * age, 76 hours more for each step. Inserting a demand therefore renumbers and ages those after
 * it. Names of owners and applicants are resolved to account numbers at seeding time, so they have
 * to match accounts that exist by then.
 */
import type { Said } from '../talk'

/** Who offers money (0) or work (1), how he can be reached, and how many hours ago. */
type ApplicationSeed = [from: string, state: 0 | 1, investor: string, hours: number, email?: string]

/**
 * Optional fields may be left out because the seed fills in a value for each: an empty text, an
 * empty list or a flag. The three texts of about are paired by position with three fixed headings
 * and put into HTML as they stand, so their order matters and a character such as < would be read
 * as markup.
 */
interface InnovationSeed {
  /**
   * Stored unchanged as innovateTitle. It plays no part in finding a demand again; talk and
   * applications are tied to the id that comes from the position.
   */
  title: string
  /**
   * A file name without its ending, since the seed appends .svg: 'scene-scan' becomes
   * 'scene-scan.svg'. Writing the ending here would double it.
   */
  picture: string
  /**
   * Names of the class from the wider to the narrower, parted by one space, as in '橡胶塑料 塑料制品'.
   * classIdOf has to know the whole path: its result is taken as present without a check, so a
   * misspelt path would not be noticed here.
   */
  path: string
  /** How its company's name begins, or a person's name. */
  owner: string
  /** Why it is wanted, what has been tried, and what it has to reach. */
  about: [string, string, string]
  /**
   * Further pictures, again without .svg. The seed joins them with commas into one text, so
   * ['pins', 'lesson-pins'] is stored as 'pins.svg,lesson-pins.svg' and a name must not contain a
   * comma. Left out, the text is empty.
   */
  images?: string[]
  /**
   * Unlike the pictures this is a full file name with its ending, for nothing is appended to it.
   */
  video?: string
  /**
   * Remarks under the demand, each with the speaker's account number, the text and, if there are
   * any, a list of replies that again begin with an account number. The first demand shows both
   * forms, with one reply and with four. Without this field seedTalk is not called for the demand.
   */
  talk?: Said[]
  /**
   * The first name decides which account applies, while investor is stored as written and may
   * differ from it, as when a company applies through a contact. The hours also decide whether the
   * application counts as read: 30 is past the limit of 24 and read, 9 is not. Row ids run on
   * through all demands in list order: two applications on the first demand take 1 and 2, so those
   * on the third start at 3.
   */
  applications?: ApplicationSeed[]
  /**
   * Stored the other way round, as isOpen 0. The demand still gets its row and its id; leaving the
   * flag out means open.
   */
  isClosed?: boolean
  /**
   * Also stored reversed, as isChain 0, so a demand counts as on the chain unless it says
   * otherwise here.
   */
  isOffChain?: boolean
}

/** R&D demands, newest first. */
export const innovationSeeds: InnovationSeed[] = [
  {
    title: '求薄壁件翘曲的在线补偿方案',
    picture: 'scene-scan',
    path: '橡胶塑料 塑料制品',
    owner: '深圳合隙精密模具',
    about: [
      '做平板电脑后盖，壁厚 0.8 毫米，出模后四角翘起 0.6 毫米，装配线上退回来三成。',
      '改过浇口、加过冷却水路，也试过治具定型，只能压到 0.4，节拍还多了十二秒。',
      '希望在机测出翘曲，自动改保压曲线或模温，稳定在 0.15 毫米以内，不增加节拍。',
    ],
    images: ['work-measure', 'lesson-flow'],
    video: 'film-moulding.mp4',
    talk: [
      ['1201', '先看玻纤取向，我们遇到过一样的，换进胶方向就好了一半。', [['3002', '谢谢，浇口在长边中间，改不动了']]],
      [
        '3015',
        '可以把模型发来跑一次，平台上免费。',
        [
          ['3002', '已经上传，麻烦看一下'],
          ['3015', '收到，明天出报告'],
          ['1212', '结果能公开吗？我们也想学'],
          ['3002', '可以，出来就贴在这里'],
        ],
      ],
    ],
    applications: [
      ['蒋文斌', 1, '蒋文斌', 9, 'jiang@scan.example'],
      ['东莞精锐模具', 1, '何俊', 30, 'he@jingrui.example'],
    ],
  },
  {
    title: '求顶针断裂预警装置',
    picture: 'scene-sensor',
    path: '电子及通讯 传感器',
    owner: '刘志强',
    about: [
      '多腔模有 96 支直径 1.2 毫米的顶针，断一支没人发现，就压伤型腔，一次损失两万。',
      '装过限位开关，只能知道顶板到没到位，不知道哪一支断了。',
      '要求每支都能看住，响应 50 毫秒以内，耐 120 度，装在现有模具上，单套不超过三千元。',
    ],
    images: ['pins', 'lesson-pins'],
    talk: [['1210', '声发射试过没有？断的那一下很明显。', [['1205', '试过，注塑机一合模就误报']]]],
  },
  {
    title: '求高光件熔接线消除',
    picture: 'scene-gloss',
    path: '橡胶塑料 塑料制品',
    owner: '东莞精锐模具',
    about: [
      '黑色高光装饰条中间有摄像孔，料绕过去汇合的地方有一条线，灯下看得很清楚。',
      '急冷急热能消，但要多投六十万，客户不肯加价。阀口时序也调过，线移到了边上，没有消失。',
      '在普通模温机上做到一臂距离看不见，模具改动控制在八万以内。',
    ],
    images: ['lesson-fault', 'work-press'],
    video: 'film-moulding.mp4',
    applications: [
      ['陈敏', 1, '陈敏', 3, 'chen@chengchuan.example'],
      ['青岛家电注塑', 0, '宋海涛', 7, 'song@gloss.example'],
      ['周婷', 1, '周婷', 26],
      ['深圳省模抛光', 1, '阮志鹏', 95, 'ruan@polish.example'],
    ],
    talk: [['3020', '我们做高光十几年，可以先来青岛看线。', [['2001', '好的，下周二过去']]]],
  },
  {
    title: '求压铸粘模涂层',
    picture: 'scene-coating',
    path: '机械与工程 表面处理',
    owner: '惠州恒固压铸',
    about: [
      '铝合金散热器齿片深 45 毫米，打到两千模就开始粘铝，停机抛模一次两小时。',
      '试过氮化和两种物理气相涂层，最好的一种撑到八千模就起皮。',
      '目标三万模不抛模，涂层厚度 4 微米以内，可以重涂。',
    ],
    images: ['scene-casting', 'spray'],
    applications: [['郑海峰', 1, '郑海峰', 50, 'zheng@heat.example']],
  },
  {
    title: '求医用离心管内壁零残留脱模',
    picture: 'scene-clean',
    path: '生活及医学 医疗器械',
    owner: '苏州洁净医疗注塑',
    about: [
      '做核酸提取的离心管不能用脱模剂，型芯又细又长，拔出来内壁有划痕。',
      '型芯抛到 A1，斜度放到 0.5 度，夏天还是会粘。',
      '要一种可过医用认证的型芯表面，连续五十万模不补抛。',
    ],
    images: ['work-clinic'],
  },
  {
    title: '求注塑机料筒残料快速清洗',
    picture: 'work-press',
    path: '橡胶塑料 塑料原料',
    owner: '东莞双色注塑',
    about: [
      '一天换八次颜色，每次洗料筒要 40 分钟和 15 公斤料。',
      '市面上的洗机料从黑换白还是不干净。',
      '换色 10 分钟以内，用料不超过 3 公斤，不伤螺杆。',
    ],
    images: ['barrel', 'pellets'],
    talk: [['1203', '我们换个顺序，从浅到深排产，一天只洗两次。']],
  },
  {
    title: '求大型模具吊装防碰撞提示',
    picture: 'scene-hall',
    path: '机械与工程 起重机械',
    owner: '广州保险杠注塑',
    about: [
      '三十吨的模具从机台上方吊过，去年碰坏过一次料斗，还好没有伤人。',
      '激光雷达在车间里灰大，两个月就失灵。',
      '离人和设备一米时自动减速，装在现有行车上，不改电柜。',
    ],
    images: ['scene-store'],
    applications: [['黄坤', 0, '黄坤', 70]],
  },
  {
    title: '求石墨电极防崩边刀路',
    picture: 'scene-cell',
    path: '机械与工程 数控技术',
    owner: '何永年',
    about: [
      '0.3 毫米的薄筋，铣到最后一刀就崩角，十支坏三支。',
      '降过进给，换过金刚石涂层刀，时间翻倍，还是崩。',
      '给出刀路和参数，成品率九成五以上，单支不超过 25 分钟。',
    ],
    images: ['lesson-electrode', 'lesson-toolpath'],
  },
  {
    title: '求热流道嘴尖拉丝的结构改进',
    picture: 'scene-bench',
    path: '橡胶塑料 塑料制品',
    owner: '苏州畅流热流道',
    about: [
      '尼龙加纤的小件，开模时嘴尖拉出一根丝，夹在下一模里就是废品。',
      '降温会堵嘴，升温丝更长。',
      '不改针阀，只换嘴尖，能在六种尼龙上通用。',
    ],
    images: ['nozzle', 'lesson-nozzle'],
    talk: [['3027', '嘴尖绝缘帽试一下，我们寄两个给你。']],
  },
  {
    title: '求可降解薄壁餐盒的快速冷却',
    picture: 'scene-boxes',
    path: '包装印刷 包装容器',
    owner: '宁波聚合塑胶',
    about: [
      '聚乳酸餐盒冷却要 9 秒，比聚丙烯多一倍，机台产量上不去。',
      '冷水机降到 8 度，型腔结露，产品有水印。',
      '冷却 5 秒以内，盒盖平面度 0.5 毫米。',
    ],
    images: ['cooling', 'lesson-cooling'],
  },
  {
    title: '求旧模具图纸逆向自动建模',
    picture: 'scene-renew',
    path: '电子及通讯 计算机软件',
    owner: '唐国华',
    about: [
      '翻新的旧模十副有九副没图纸，扫描出来是一团点，重画一副要三天。',
      '试过三款逆向软件，平面和孔还行，圆角和分型面全靠手工。',
      '从点云直接得到可以编辑的特征，半天一副。',
    ],
    images: ['scene-scan', 'lesson-draw'],
  },
  {
    title: '求冲压废料跳屑检测',
    picture: 'lesson-strip',
    path: '机械与工程 锻压',
    owner: '东莞锐冲五金模具',
    about: [
      '每分钟 600 次的端子模，跳上来一粒废屑，就压坏一整卷料。',
      '真空吸屑之后还有万分之三。',
      '跳屑当次停机，误停每班不超过两次。',
    ],
    images: ['lesson-gauge'],
    video: 'film-cutting.mp4',
  },
  {
    title: '求打印模芯水路内壁抛光',
    picture: 'scene-printer',
    path: '化学及冶金 粉末冶金',
    owner: '苏州砺芯模具',
    about: [
      '打印出来的水路内壁粗糙，三个月就挂满水垢，流量掉一半。',
      '磨粒流能抛直段，弯道抛不到。',
      '3 毫米弯曲水路内壁粗糙度 1.6 以内，不改变直径。',
    ],
    images: ['lesson-cores'],
  },
  {
    title: '求模温机管路漏水自动关断',
    picture: 'lesson-cooling',
    path: '机械与工程 泵与阀门',
    owner: '青岛海拓模具',
    about: [
      '夜里快插接头松了，水喷在电柜上，停产两天。',
      '流量开关反应太慢，等它动作已经漏了一桶。',
      '一秒内关断，九十度热水可用，装在快插后面。',
    ],
    images: ['fitting'],
  },
  {
    title: '求铝合金轮毂模具热裂延缓',
    picture: 'lesson-heat',
    path: '机械与工程 热处理',
    owner: '上海铸岳模具技术',
    about: [
      '轮毂模型芯四万模开始龟裂，客户要求八万模。',
      '换过两种热作钢，多花一倍的钱，多了一万模。',
      '热处理或表面方案均可，先在一副旧模上试。',
    ],
    images: ['scene-casting', 'fault-2'],
  },
  {
    title: '求车灯透镜注塑压缩工艺',
    picture: 'work-car',
    path: '电子及通讯 照明',
    owner: '蒋文斌',
    about: [
      '厚壁透镜中心缩 30 微米，光斑发散。',
      '多层注塑能解决，但是设备要四百万。',
      '在普通两板机上做注塑压缩，面形 8 微米以内。',
    ],
    images: ['lesson-parting'],
  },
  {
    title: '求嵌件注塑自动上料夹爪',
    picture: 'lesson-eject',
    path: '机械与工程 自动化装置',
    owner: '东莞精锐模具',
    about: [
      '充电枪端子座一模要放 12 个铜件，现在靠人放，一模 20 秒。',
      '做过一版气动夹爪，铜件表面有划伤。',
      '8 秒放完 12 件，位置度 0.05，不划伤镀银层。',
    ],
    images: ['scene-cell'],
    applications: [['惠州恒固压铸', 1, '邱海峰', 14, 'qiu@cell.example']],
  },
  {
    title: '求废旧油石回收再成型',
    picture: 'lesson-polish',
    path: '环境保护 资源回收',
    owner: '东莞精锐模具',
    about: [
      '抛光组一年用掉两百多公斤油石，剩下的短头全扔了。',
      '自己粘过，一用就散。',
      '把短头粉碎后压成新条，硬度均匀。',
    ],
    images: ['stone'],
    isClosed: true,
  },
  {
    title: '求模具报价自动识图',
    picture: 'lesson-draw',
    path: '电子及通讯 计算机软件',
    owner: '林工',
    about: [
      '客户发来一张图，算料、算工时要半天，报完客户已经定了别家。',
      '表格用了八年，新人还是算不准。',
      '上传三维图，十分钟给出误差一成以内的报价。',
    ],
    images: ['lesson-sheet', 'lesson-base'],
    applications: [
      ['深圳匀塑智能终端', 1, '曾一凡', 5, 'zeng@flow.example'],
      ['陈志远', 0, '陈志远', 60],
    ],
  },
  {
    title: '求线切割断丝原因记录仪',
    picture: 'lesson-spark',
    path: '机械与工程 机床',
    owner: '林工',
    about: [
      '夜里断丝没人知道，早上来一看，停了六个小时。',
      '机床自带的报警只有“断丝”两个字。',
      '记下断丝前一分钟的电流、张力和水质，发到手机上。',
    ],
    images: ['wire'],
    isOffChain: true,
  },
]
