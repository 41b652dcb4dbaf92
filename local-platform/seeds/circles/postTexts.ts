/*
 * Holds the posts of the circle as plain data: what persons wrote, then what companies wrote,
 * joined into one list at the end. Dates are kept as ages, and people are named only by number, so
 * nothing here is checked until the list is used. Some posts carry a red envelope, whose figures
 * have to agree: nobody opens one twice, no more people open it than `qty`, and once all have, the
 * amounts add up to `amt`. The one of 66 for six does so: 12.6 + 8.88 + 21.4 + 5.12 + 4 + 14. The
 * one of 6 for six has three shares of 1 taken and three left.
 */
import type { Said } from '../talk'

/** What somebody wrote, how many hours ago, with the photos that he took. */
export interface PostSeed {
  /**
   * The writer's number, starting with 1 in the list of persons and with 2 in that of companies.
   * It doesn't identify a post, because several writers have more than one: 1001 has three, 2001
   * has two. Commenters and openers of envelopes use the same numbers, and there the two kinds
   * mix: a company answers under a person's post and takes a share of a person's envelope.
   */
  no: string
  /**
   * An age and not a date, so a larger number means an older post. Fractions are fine: 0.1 is six
   * minutes ago, and 2.3 * day is 55.2 hours. Within each of the two lists the ages rise from top
   * to bottom; keep to that when adding a post, so that the list stays easy to read.
   */
  hours: number
  /**
   * Plain text, with \n for a new line. Unlike the articles, these use no marks for headings,
   * lists or tables; the numbered list in one of them is simply typed out.
   */
  text: string
  /**
   * Names parted by commas, with no space between and without the file ending, unlike the pictures
   * in supplies.ts, which carry theirs. The order is that of the post. The longest list has nine,
   * on the workshop's open day; a post of text alone leaves the field out.
   */
  photos?: string
  /**
   * Only how many, not who. Persons' posts go up to 48 and companies' up to 8, so a new post
   * should stay in that range unless there are enough accounts to like it.
   */
  likes?: number
  /**
   * Each item is the speaker's number, his words and, if there are any, the answers below it.
   * Answers are pairs of number and words and go no deeper, so a longer exchange is written as one
   * flat run in the order it was spoken: under the first post 1205, 1206, 1205 and 1207 follow one
   * another beneath a single comment. The writer of the post may answer too, as he does there.
   */
  said?: Said[]
  /** Its total in yuan, for how many, and who has opened it, with what came out. */
  envelope?: { amt: number; qty: number; taken: [no: string, amount: number][] }
}

/**
 * Hours in a day, since `hours` is the only unit that the posts know. Ages from two days up are
 * written with it: 6.6 * day is 158.4 hours.
 */
const day = 24

/** Of persons. */
const personal: PostSeed[] = [
  {
    no: '1205',
    hours: 0.1,
    text: '遥控器外壳模T0，试模一次出件！\n两穴走满，扣位和顶针印都在公差里。\n今晚请大家喝茶，红包自己拆。',
    photos: 'photo-shells,photo-insert,photo-press',
    likes: 26,
    envelope: { amt: 20, qty: 10, taken: [] },
    said: [
      ['1201', '一次过，刘厂长这回可以睡个整觉了。', [['1205', '先把T1的尺寸报告等出来再睡']]],
      [
        '1206',
        '样件明天能寄到吗？客户在催。',
        [
          ['1205', '上午十点的车，下午到'],
          ['1206', '好，单号发我'],
          ['1205', '已经发你了'],
          ['1207', '这一车是我拉，放心'],
        ],
      ],
      ['1204', '面上的光够不够？不够我晚上过来补一道。'],
    ],
  },
  {
    no: '1208',
    hours: 0.7,
    text: '半夜慢走丝断丝三次，最后发现是水里的电导率高了。换了树脂，一刀到底。',
    photos: 'photo-wirecut,wire',
    likes: 18,
    said: [
      ['1201', '断丝先看水，再看丝，最后才看参数。'],
      ['1309', '我们那台夜里也爱断，明天就去测电导率。'],
    ],
  },
  {
    no: '1209',
    hours: 2.2,
    text: '新车间开机第一天，三台一起跑。地上的黄线是我自己贴的。',
    photos: 'work-hall-wide',
    likes: 37,
    said: [['1211', '线贴得比我画的图还直。']],
  },
  { no: '1301', hours: 3.4, text: '披锋修了三遍，第四遍不修了，直接重配分型面。省的那半天，早晚要还。', likes: 22 },
  {
    no: '1204',
    hours: 5.2,
    text: 'A1镜面，照得见人。\n油石800起，到1500，钻石膏6微米、3微米、1微米，中间每一道都要洗干净手。',
    photos: 'photo-mirror,stone',
    likes: 41,
    said: [
      [
        '1202',
        '1微米之前用羊毛还是棉？',
        [
          ['1204', '羊毛到3微米，最后一道用脱脂棉'],
          ['1202', '记下了'],
        ],
      ],
      ['1312', '同行路过，这个面没有三天下不来。'],
    ],
  },
  {
    no: '1201',
    hours: 8.5,
    text: '今天把热流道的温控线重新理了一遍，十二区全部贴上号。以后换模不用再一根根找。',
    photos: 'heater,nozzle,controller',
    likes: 19,
  },
  {
    no: '1318',
    hours: 11,
    text: '大模今天装车，净重十一吨半。吊环用了四个M42，垫木垫了三层，到昆山大概后天早上。',
    photos: 'photo-truck,photo-crane',
    likes: 15,
    said: [['1307', '到了先别卸，等我们的行车师傅来。']],
  },
  {
    no: '1210',
    hours: 14,
    text: '春节前最后两炉真空淬火，一月五号收料。要插队的先打电话，别直接把料拉来。',
    photos: 'photo-furnace',
    likes: 12,
  },
  {
    no: '1202',
    hours: 20,
    text: '徒弟的第一个电极。\n铜公放电间隙给反了方向，大了一圈，废是废了，留着当镇纸。谁第一个没做废过？',
    photos: 'photo-copper',
    likes: 44,
    said: [
      ['1208', '我第一个是把基准面铣掉了。'],
      ['1203', '我做会计的都知道要留间隙。', [['1202', '吴会计，下次你来上机']]],
      ['1002', '给徒弟点个赞，敢发出来就是好样的。'],
    ],
  },
  {
    no: '1001',
    hours: 22,
    text: '齿轮模今天交样，圆度做到0.02。客户当场签了第二套。',
    photos: 'photo-gears,photo-bench,gear',
    likes: 33,
    said: [
      ['1002', '恭喜林工！'],
      ['1205', '用的哪家的齿形电极？', [['1001', '自己铣的，石墨']]],
    ],
  },
  {
    no: '1305',
    hours: 26,
    text: '热流道漏胶，求救！\n六点针阀，二号嘴和分流板之间往外冒PC。已经降温停机，密封圈拆出来是压扁的。先换圈，还是先查分流板的平面度？',
    photos: 'photo-leak',
    likes: 9,
    said: [
      [
        '1306',
        '先量高度。嘴子比板高出0.02到0.03才压得住。',
        [
          ['1305', '量了，只高0.005'],
          ['1306', '那就是它，垫片磨掉重配'],
          ['1305', '好，明天早上就弄'],
          ['1201', '等热透再打，冷机开注射十有八九要漏'],
        ],
      ],
      ['1309', '清胶的时候别用铜锤敲嘴头。'],
    ],
  },
  {
    no: '1207',
    hours: 30,
    text: '长安到余姚，回程空车，六米八带尾板。模具、机床配件都能拼，晚上八点走。',
    photos: 'photo-truck',
    likes: 6,
  },
  {
    no: '1002',
    hours: 33,
    text: '第一次自己调机，保压从60降到45，缩水没有了，毛边也没有了。原来少就是多。',
    photos: 'photo-press,photo-shells',
    likes: 24,
    said: [['1001', '下一课：背压。']],
  },
  {
    no: '1206',
    hours: 2 * day,
    text: '年底盘库存，翻出来一箱十年前的顶针。一根没锈，油纸包着，标签还是手写的。老仓管真讲究。',
    photos: 'pins',
    likes: 29,
  },
  {
    no: '1203',
    hours: 2.3 * day,
    text: '提醒各位老板：十二月的发票，三十号之前给我。过期不候，红包也不行。',
    likes: 31,
  },
  {
    no: '1304',
    hours: 2.6 * day,
    text: '长期收S136和NAK80的余料，厚度30以上，尺寸不限，现款。余姚、宁海可以上门。',
    photos: 'plate,block',
    likes: 4,
  },
  {
    no: '1212',
    hours: 3 * day,
    text: '灯具支架模的检具到了。五十二个点，全部绿灯，五分钟测完一件。以前靠卡尺，要四十分钟。',
    photos: 'photo-measure,gauge',
    likes: 17,
  },
  {
    no: '1308',
    hours: 3.4 * day,
    text: '面板色差这件事，说三遍：先烘料，先烘料，先烘料。',
    photos: 'pellets,housing',
    likes: 21,
    envelope: {
      amt: 6,
      qty: 6,
      taken: [
        ['1201', 1],
        ['1209', 1],
        ['1211', 1],
      ],
    },
  },
  {
    no: '1311',
    hours: 4 * day,
    text: '转让旧磨床一台，618手摇，导轨刮过，丝杆没有旷量。在城阳，看机开电，价格好商量。',
    photos: 'photo-grinder,wheel',
    likes: 8,
    said: [['1315', '哪一年的？有没有吸盘？', [['1311', '零八年的，带吸盘']]]],
  },
  {
    no: '1211',
    hours: 4.5 * day,
    text: '画了三年图，今天第一次自己拆模。才知道螺丝头藏在水路后面，是一件多么缺德的事。以后我改。',
    likes: 48,
    said: [['1201', '这句话应该贴在设计部墙上。']],
  },
  {
    no: '1201',
    hours: 5 * day,
    text: '给新来的设计师列了一张单子，出图之前自己对一遍：\n一、每个零件能不能用手拿住、能不能用扳手拧到。\n二、水路离型腔够不够近，会不会和顶针打架。\n三、斜顶走完，产品有没有真的脱开。\n四、排气开在最后走满的地方，不是开在好加工的地方。\n五、吊环孔在不在重心上。\n六、镶件装反了装不进去。\n七、易损件有没有备件，备件有没有编号。\n八、把自己当成半夜两点修模的那个人，再看一遍。',
    likes: 43,
    said: [['1302', '第八条最要紧。']],
  },
  {
    no: '1001',
    hours: 6.6 * day,
    text: '厂里十周年，谢谢一路帮忙的各位。红包不大，图个热闹。',
    photos: 'work-press-wide,photo-hall,photo-bench,photo-gears',
    likes: 39,
    envelope: {
      amt: 66,
      qty: 6,
      taken: [
        ['1002', 12.6],
        ['1201', 8.88],
        ['1202', 21.4],
        ['2101', 5.12],
        ['1203', 4],
        ['1205', 14],
      ],
    },
    said: [['1205', '十周年快乐，下个十年一起做！']],
  },
  {
    no: '1209',
    hours: 7.5 * day,
    text: '我家的猫学会了趁三坐标测完，趴在花岗岩平台上。恒温二十度，它比我会选地方。',
    photos: 'photo-measure',
    likes: 46,
    envelope: {
      amt: 10,
      qty: 3,
      taken: [
        ['1001', 3.28],
        ['1202', 4.12],
        ['1211', 2.6],
      ],
    },
  },
  {
    no: '1322',
    hours: 8 * day,
    text: '客户要的“高级灰”，第九版过了。配方和第二版一样。',
    photos: 'pellets',
    likes: 36,
  },
  {
    no: '1202',
    hours: 9.2 * day,
    text: '新到一批钨钢铣刀，从1到12都有。试刀的说一声，铣废了算我的。',
    photos: 'mill,ballmill,alumill,facemill,holder,collet',
    likes: 11,
  },
  {
    no: '1208',
    hours: 11 * day,
    text: '法兰内孔改用中走丝，光洁度一眼就看得出来。',
    photos: 'photo-chips,photo-wirecut',
    likes: 16,
  },
  {
    no: '1303',
    hours: 12 * day,
    text: '连续模又叠料，拆了一晚上，是导正钉短了半毫米。',
    photos: 'pillar',
    likes: 7,
  },
  {
    no: '1205',
    hours: 14 * day,
    text: '车间开放日，九张照片。欢迎带图纸来，也欢迎只来喝茶。',
    photos:
      'photo-hall,photo-press,photo-bench,photo-copper,photo-insert,photo-crane,photo-measure,photo-mirror,photo-gears',
    likes: 34,
    said: [['1206', '下周二带客户过来看看。']],
  },
  { no: '1003', hours: 16 * day, text: '新人报到，请各位师傅多多指教。', likes: 13 },
  {
    no: '1210',
    hours: 19 * day,
    text: '渗氮之后尺寸会长，一般单边0.01到0.02。别等装不进去再来问我。',
    likes: 27,
  },
  {
    no: '1001',
    hours: 23 * day,
    text: '办公室的图纸终于全部扫描完了。这张是第一套模，手画的。',
    photos: 'photo-bench',
    likes: 20,
  },
  {
    no: '1301',
    hours: 27 * day,
    text: '钳工台清出来了，下个月带两个徒弟。不怕慢，怕不问。',
    photos: 'vise',
    likes: 25,
  },
]

/** Of companies. */
const ofCompanies: PostSeed[] = [
  {
    no: '2101',
    hours: 0.4,
    text: '导柱导套现货已经补齐，直径12到60，今天五点前下单，当天发出。',
    photos: 'pillar,sleeve,photo-bench',
    likes: 5,
    envelope: { amt: 30, qty: 15, taken: [['2102', 2]] },
  },
  {
    no: '2001',
    hours: 4,
    text: '保险杠模具今天T0，四千吨机台一次走满。感谢设计、加工、钳工三个组连续奋战。',
    photos: 'photo-press,photo-crane,photo-hall',
    likes: 8,
    said: [['2101', '祝贺！顶针用得还顺手吧？', [['2001', '很好，下一套还用你们的']]]],
  },
  {
    no: '2309',
    hours: 9,
    text: '双斜顶标准件新增十六个规格，图纸已经上传，可直接调用。',
    photos: 'pins,slider',
    likes: 4,
  },
  {
    no: '2307',
    hours: 19,
    text: '本周到货：S136 三十吨，NAK80 十八吨。精料加工可当天开料，附材质证明。',
    photos: 'plate,block,bar',
    likes: 3,
  },
  {
    no: '2102',
    hours: 25,
    text: '刀具以旧换新，月底截止。钨钢按公斤回收，抵新刀货款。',
    photos: 'mill,ballmill',
    likes: 5,
  },
  {
    no: '2306',
    hours: 31,
    text: '三坐标室扩建完成，新增一台两米行程的。检测报告二十四小时内出。',
    photos: 'photo-measure',
    likes: 6,
  },
  {
    no: '2002',
    hours: 2 * day,
    text: '微流控芯片注塑试产第三批，流道宽度0.1毫米，良率九成二。',
    photos: 'photo-mirror,photo-insert',
    likes: 7,
  },
  {
    no: '2313',
    hours: 2.8 * day,
    text: '热流道免费体检：一月开始，余姚、宁海每周三上门，先到先排。',
    photos: 'nozzle,heater',
    likes: 4,
  },
  {
    no: '2103',
    hours: 3.5 * day,
    text: '客户寄来的锦旗，挂在装配车间。比挂在会议室好。',
    photos: 'photo-hall',
    likes: 8,
  },
  {
    no: '2311',
    hours: 4.1 * day,
    text: '慢走丝夜班招熟手两名，会自己看图编程，包吃住。',
    photos: 'photo-wirecut',
    likes: 2,
  },
  {
    no: '2001',
    hours: 6 * day,
    text: '招钳工组长一名，要修得了热流道，也带得了徒弟。',
    photos: 'photo-bench',
    likes: 5,
  },
  {
    no: '2312',
    hours: 8 * day,
    text: '晒纹样板册更新到第七版，新增皮纹十二款，需要的把地址留下。',
    photos: 'insert',
    likes: 6,
  },
  {
    no: '2003',
    hours: 10 * day,
    text: '二十四穴瓶盖模交付，周期六秒八。',
    photos: 'photo-shells,photo-truck',
    likes: 7,
  },
  { no: '2304', hours: 15 * day, text: '吹塑模具旺季排期已到二月中旬，急单请提前说。', likes: 3 },
  {
    no: '2310',
    hours: 21 * day,
    text: '手板打样四十八小时：CNC、复模、金属打印都在一个屋檐下。',
    photos: 'photo-gears,housing,photo-copper',
    likes: 6,
  },
]

/**
 * Persons come first, 32 posts, then 15 of companies, at positions 32 to 46. The joined list isn't
 * in order of time: the last person's post is 27 days old and the company post right after it 0.4
 * hours. Whoever needs the newest first has to sort, and some ages are equal across the two lists,
 * such as the posts of 1206 and 2002 at two days. A post added to the persons moves every company
 * post one place on.
 */
export const postSeeds = [...personal, ...ofCompanies]
