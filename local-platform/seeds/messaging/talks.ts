/*
 * Holds the sample conversations as plain data: who talks to whom, in which kind of chat, and each
 * line with its sender and its age in minutes. Ages fall from line to line, so a talk reads from
 * oldest to newest, and the account named first in a talk also writes its first line. The short
 * talks of 1001 are built by pairing friends with ready sentences by position, and are then spread
 * into the middle of the exported list.
 */
import { friendEntity, jobEntity, shopEntity, type Entity } from '../../records/messaging/chats'
import { friendsOf1001 } from './acquaintances'

/** Two accounts, who wrote what how many minutes ago; a text in brackets wasn't read yet. */
type Talk = [entity: Entity, createNo: string, objectNo: string, lines: [from: string, text: string, ago: number][]]

/**
 * The unit is the minute, not the millisecond, so `day` is 1440 and `day + 5 * hour` is 1740.
 */
const hour = 60
const day = 24 * hour

/** What friends wrote last to 1001, and how long ago. */
const lastWords: [text: string, ago: number][] = [
  ['[B板的热流道孔位再核对一下，我这边图纸是第三版。]', 58],
  ['10mm的四刃涂层刀补货了，要留几支？', 3 * hour],
  ['发票抬头按新公司名开，税号我再核对一遍', day],
  ['型腔抛到A2，明天下午四点来取。', day + 5 * hour],
  ['试模报告看了，浇口那边还有一点缩水，周五再试一次', 2 * day],
  ['付款申请已经交了，财务说周四到账。', 3 * day],
  ['模架到长安了，叉车什么时候方便？', 4 * day],
  ['慢丝排到后天，急的话今晚加班切。', 5 * day],
  ['展会资料放您桌上了', 7 * day],
  ['S136这批硬度52到54，检测单随货。', 9 * day],
  ['谢谢林工，收到了！', 15 * day],
  ['门板件的拔模角客户同意改到1.5度。', 22 * day],
]
/**
 * One talk for each friend, in the friends' order. A friend more or less moves the talks that
 * follow these in `talks`, but not the eleven before them.
 */
const shortTalks = friendsOf1001.map(([no], index): Talk => {
  // The nth friend says the nth sentence. There are twelve, so a thirteenth friend would find none
  // and the destructuring would throw.
  const [text, ago] = lastWords[index]!
  // 1001 asks 25 minutes before the answer: the first friend answered 58 minutes ago, so the
  // question is 83 minutes old.
  const lines: Talk[3] = [
    ['1001', '你好，方便的时候回我一下。', ago + 25],
    [no, text, ago],
  ]
  return [friendEntity, '1001', no, lines]
})

/** The first ones stand where they are: their numbers follow from it. */
export const talks: Talk[] = [
  [
    friendEntity,
    '1001',
    '1002',
    [
      ['1001', '陈敏，上次那套热流道模具的试模报告出来了吗？', 1500],
      ['1002', '出来了，产品尺寸都在公差内，就是浇口附近有点流痕。', 1496],
      ['1001', '流痕可能是模温低了，把前模调到60度再试一模。', 1490],
      ['1002', '好的，今天下午安排。', 1488],
      ['1002', '调到60度以后流痕没有了，样品明天寄给你。', 42],
      ['1002', '[另外顶针有两支要换，型号发我一下。]', 41],
    ],
  ],
  [
    shopEntity,
    '1001',
    '1002',
    [
      ['1001', '你好，SKD61顶针5×150有现货吗？', 300],
      ['1002', '[有的，今天下单今天发。]', 296],
    ],
  ],
  [
    shopEntity,
    '1002',
    '2001',
    [
      ['1002', '请问标准模架CI2530多久能交货？', 1600],
      ['2001', '常规尺寸三天，加急可以两天。', 1590],
      ['1002', '[加急的话要加多少费用？]', 90],
    ],
  ],
  [
    jobEntity,
    '2001',
    '1002',
    [
      ['2001', '你好，看到你的简历，想约你聊聊模具设计的岗位。', 2900],
      ['1002', '[您好，这周四下午可以。]', 2800],
    ],
  ],
  [
    shopEntity,
    '1001',
    '2101',
    [
      ['1001', '标准导柱导套20×120，一次订两百套能优惠多少？', 4400],
      ['2101', '两百套按批发价，再包邮。', 4395],
    ],
  ],
  [
    friendEntity,
    '2101',
    '2001',
    [
      ['2101', '贵司下半年的标准件年框，我们把报价更新了一版。', 3100],
      ['2001', '收到，采购周三前回复你们。', 3050],
    ],
  ],
  [
    friendEntity,
    '2001',
    '2102',
    [
      ['2001', '硬质合金立铣刀的寿命报告能发一份吗？', 400],
      ['2102', '[报告做好了，寿命比上一批高两成。]', 35],
    ],
  ],
  [
    friendEntity,
    '2103',
    '2001',
    [
      ['2103', 'PC/ABS这个月调价，老客户按原价执行到月底。', 2 * day],
      ['2001', '先留两吨，合同走原来的模板。', 2 * day - 30],
    ],
  ],
  [
    shopEntity,
    '1001',
    '2102',
    [
      ['1001', '钨钢铣刀能铣HRC58的料吗？', 6 * day],
      ['2102', '可以，转速降两成，用油雾冷却。', 6 * day - 4],
    ],
  ],
  [
    shopEntity,
    '1206',
    '2001',
    [
      ['1206', '模架能不能带吊环一起发？', 5 * hour],
      ['2001', '可以，吊环免费配。', 5 * hour - 6],
      ['1206', '好的，那我今天下单。', 4 * hour],
    ],
  ],
  [
    shopEntity,
    '1210',
    '2001',
    [
      ['1210', '请问热处理后的模板平面度怎么保证？', 3 * day],
      ['2001', '磨床精磨到0.01，附检测报告。', 3 * day - 12],
    ],
  ],
  ...shortTalks,
  [
    friendEntity,
    '1206',
    '1002',
    [
      ['1206', '陈敏，顶针的报价单麻烦盖章回传。', 5 * hour],
      ['1002', '下午三点前发你邮箱。', 5 * hour - 4],
      ['1206', '[收到了，谢谢！]', 70],
    ],
  ],
  [
    friendEntity,
    '1002',
    '1204',
    [
      ['1002', '镜面那件要抛到多少？', day + hour],
      ['1204', 'A1，得加两天。', day],
    ],
  ],
]
